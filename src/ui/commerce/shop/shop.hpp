#pragma once
#include "kit/buttons.hpp"
#include "kit/windows.hpp"
#include "net/shopProxy.hpp"

// Places in the shop's list. Those of the month cards, which have their own tab, are empty.
enum class E_ShopIndex {
    TopImage,
    zhangjielibao,  // packs of the chapters
    ziyuanyueka,
    tequanyueka,
    meirishangdian,  // today's goods
    zhuangbeixiang,  // equipment boxes
    baoshixiang,     // gem boxes
    yuanbao,         // packs of cash
    tongqian,        // gold
    BottomImage = 7
};

struct UI_ShopWindow : Window<UI_ShopWindow> {
    void created() override;
    void shown() override;
    void changed() override;
    void GotoShopIndex(E_ShopIndex);  // scrolls there after a moment

private:
    Routine NevigateItem();

    Tabs tabs;
    E_ShopIndex shopIdex{};
    Routine navigating;
};
void goToShop(E_ShopIndex);  // opens it there, and closes pages that cover the tabs
