/*
 * Puts the shop together: created() attaches a shelf to each control and binds the two tabs.
 * goToShop() opens the window before it sends the place to it, and GotoShopIndex() keeps that
 * place for a routine that scrolls a little later. ShopShelf::buy() is the common path for
 * purchases that take no real money.
 */
#include "ui/commerce/shop/shop.hpp"

#include "engine/link/host.hpp"
#include "kit/kit.hpp"
#include "sdk/sdkCallBack.hpp"
#include "ui/commerce/shop/shelves.hpp"
#include "ui/lobby/bottomTab.hpp"

void UI_ShopWindow::created() {
    Obj list = ui["Panel/ScrollView/Viewport/Content"], cards = ui["Panel/MoonCardPanel"];
    ::attach<UI_ShopZhangjielibao>(list["zhangjielibao"]);
    ::attach<UI_ShopMeirishangdian>(list["meirishangdian"]);
    ::attach<UI_ShopSjunbei>(list["sjunbei"]);
    ::attach<UI_ShopBujixiang>(list["bujixiang"]);
    ::attach<UI_ShopBox>(list["baoshixiang"], EnumShopGift::GemBox_Shop);
    ::attach<UI_ShopBox>(list["zhuangBeiXiang"], EnumShopGift::EquipBox_Shop);
    ::attach<UI_ShopTongqian>(list["tongqian"]);
    ::attach<UI_ShopYuanbao>(list["yuanbao"]);
    ::attach<UI_ShopMonthCard>(cards["ziyuanyueka"], 1);
    ::attach<UI_ShopMonthCard>(cards["tequanyueka"], 2);
    bindTabs(*this, tabs,
             {{"Panel/TabPanel/UpgradeButton", "Panel/ScrollView"},
              {"Panel/TabPanel/MoonCardButton", "Panel/MoonCardPanel"}});
    tabs.choose(0);
}
void UI_ShopWindow::shown() {  // who left a question open comes for something else now
    for (auto panel : {"Panel/GailvPanel", "Panel/BuyItemPanel"}) ui[panel].hide();
}
void UI_ShopWindow::changed() {  // a shelf without goods isn't there
    ui["Panel/ScrollView/Viewport/Content/zhangjielibao"].show(!ShopProxy::ShopUIData_GateGiftList().empty());
}

void UI_ShopWindow::GotoShopIndex(E_ShopIndex index) {
    shopIdex = index;
    shown();  // the upper bar also leads here from an open question
    tabs.choose(0);
    // A second call during the wait starts no other routine. It only changes shopIdex, which is
    // read after the wait, so the latest place wins.
    if (!navigating.running()) navigating = NevigateItem();
}
Routine UI_ShopWindow::NevigateItem() {
    co_await wait(0.4f);
    Obj list = ui["Panel/ScrollView"];
    // The value of the enum is used as the number of the child, so its order must match the list:
    // 4 is the fifth child.
    scrollTo(list, list["Viewport/Content"].child(int(shopIdex)), 0.5f);
}

void goToShop(E_ShopIndex index) {
    openWindow("UI_ShopWindow");
    tell(&UI_BottomTabWindow::TabClick, tabShop);
    tell(&UI_ShopWindow::GotoShopIndex, index);
}

// The purchase is taken by value because the routine still needs it after the caller has gone on.
Routine ShopShelf::buy(Obj button, Purchase what, Shows show) {
    Busy busy(button);
    if (!what.advert.empty()) {
        // The goods are asked for, and the advert is counted, only after this wait has ended.
        co_await SDKCallBack::GuangGao();
        host::call("onEvent", {"ClickAD", what.advert, what.counted});
    }
    auto reply = co_await ShopProxy::BuyGift(what.shelf, what.typeId, what.count);
    show(reply.items());
}
