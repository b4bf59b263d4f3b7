#pragma once
#include "app/kit/windows.hpp"
#include "net/shopProxy.hpp"

// Places in the shop's list.
enum class E_ShopIndex { zhuangbeixiang = 5, yuanbao = 7, tongqian = 8 };  // equipment boxes, packs of cash, gold

struct UI_ShopWindow : Window<UI_ShopWindow> {
    void created() override;
    void shown() override { Init(); }
    void Init();
    void GotoShopIndex(E_ShopIndex);  // scrolls there in a moment

private:
    void chooseTab(bool monthCards);
    Routine NevigateItem();

    std::vector<struct ShopShelf*> shelves;
    E_ShopIndex shopIdex{};
    Routine navigating;
};
void goToShop(E_ShopIndex);  // opens it there, in place of the activities
