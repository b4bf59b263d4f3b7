#pragma once
#include "app/kit/buttons.hpp"
#include "app/kit/windows.hpp"
#include "net/shopProxy.hpp"

// Places in the shop's list.
enum class E_ShopIndex { zhuangbeixiang = 5, yuanbao = 7, tongqian = 8 };  // equipment boxes, packs of cash, gold

struct UI_ShopWindow : Window<UI_ShopWindow> {
    void created() override;
    void changed() override;
    void GotoShopIndex(E_ShopIndex);  // scrolls there in a moment

private:
    Routine NevigateItem();

    Tabs tabs;
    E_ShopIndex shopIdex{};
    Routine navigating;
};
void goToShop(E_ShopIndex);  // opens it there, in place of what stands over the tabs
