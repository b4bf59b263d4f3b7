#pragma once
#include "app/kit/buttons.hpp"
#include "app/kit/windows.hpp"
#include "net/shopProxy.hpp"

// Places in the shop's list. The month cards have a tab of their own now, and boxes in their places.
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
    void changed() override;
    void GotoShopIndex(E_ShopIndex);  // scrolls there in a moment

private:
    Routine NevigateItem();

    Tabs tabs;
    E_ShopIndex shopIdex{};
    Routine navigating;
};
void goToShop(E_ShopIndex);  // opens it there, in place of what stands over the tabs
