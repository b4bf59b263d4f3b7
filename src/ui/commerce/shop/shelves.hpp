#pragma once
// The shelves of the shop. shop.cpp attaches each to its control.
#include "net/shopProxy.hpp"
#include "ui/commerce/shop/shop.hpp"

struct ShopShelf : Behaviour {
protected:
    struct Purchase {
        EnumShopGift shelf{};
        int typeId = 0;
        int count = 0;
        std::string advert;         // to be watched first: its name in the statistics
        std::string counted = "1";  // what stands there beside the name
    };
    using Shows = std::function<void(const Items&)>;
    Routine buy(Obj button, Purchase, Shows);
    Routine pay(Obj button, int product, int yuan, std::string name);  // real money
};

// Today's goods: one that is free or costs an advert, and five to buy.
struct UI_ShopMeirishangdian : ShopShelf {
    void changed() override;
    void refresh() override;

private:
    void showFree(Obj slot, ShopProxy::ShopUIData_Daily);
    void tapped(Obj slot, ShopProxy::ShopUIData_Daily);
    void OpenBuyEquipPanel(ShopProxy::ShopUIData_Daily);
    Obj buyitemPanel;
};

struct UI_ShopTongqian : ShopShelf {  // gold
    void changed() override;
    void refresh() override;
};

// A pack for each chapter, one at a time.
struct UI_ShopZhangjielibao : ShopShelf {
    void shown() override;
    void changed() override;

private:
    void turnTo(int gift);
    int gateIndex = 0;
};

struct UI_ShopBox : ShopShelf {  // two boxes of gems, or of equipment
    EnumShopGift shelf;
    explicit UI_ShopBox(EnumShopGift shelf) : shelf(shelf) {}
    void changed() override;
    void refresh() override;

private:
    std::vector<ShopProxy::ShopUIData_GemBox> boxes() const;
};

struct UI_ShopSjunbei : ShopShelf {  // armament of rarity S
    void changed() override;
};

struct UI_ShopBujixiang : ShopShelf {  // supplies, for keys only
    void changed() override;
};

// For real money.
struct UI_ShopYuanbao : ShopShelf {  // packs of cash
    void changed() override;
};
struct UI_ShopMonthCard : ShopShelf {
    int card;  // 1 brings items every day, 2 privileges
    explicit UI_ShopMonthCard(int card) : card(card) {}
    void changed() override;
};
