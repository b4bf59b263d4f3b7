/*
 * Runs the shop window, with its list of shelves and the separate month card tab, and the purchase
 * routine that shelves share. created() attaches the shelves, and Init is passed on to each of
 * them. goToShop opens the window from elsewhere and sends it the place to scroll to. A purchase
 * ends by initialising the whole window again, since it can change cash and keys that other
 * shelves show.
 */
#include "ui/commerce/shop.hpp"

#include "app/kit/kit.hpp"
#include "engine/link/host.hpp"
#include "sdk/sdkCallBack.hpp"
#include "ui/commerce/activityHub.hpp"
#include "ui/commerce/shelves.hpp"
#include "ui/lobby/bottomTab.hpp"

void UI_ShopWindow::created() {
    Obj list = ui["Panel/ScrollView/Viewport/Content"], cards = ui["Panel/MoonCardPanel"];
    shelves = {&::attach<UI_ShopZhangjielibao>(list["zhangjielibao"]),
               &::attach<UI_ShopMeirishangdian>(list["meirishangdian"]),
               &::attach<UI_ShopSjunbei>(list["sjunbei"]),
               &::attach<UI_ShopBujixiang>(list["bujixiang"]),
               &::attach<UI_ShopBox>(list["baoshixiang"], EnumShopGift::GemBox_Shop),
               &::attach<UI_ShopBox>(list["zhuangBeiXiang"], EnumShopGift::EquipBox_Shop),
               &::attach<UI_ShopTongqian>(list["tongqian"]),
               &::attach<UI_ShopYuanbao>(list["yuanbao"]),
               &::attach<UI_ShopMonthCard>(cards["ziyuanyueka"], 1),
               &::attach<UI_ShopMonthCard>(cards["tequanyueka"], 2)};
    onTap(ui["Panel/TabPanel/UpgradeButton"], [this] { chooseTab(false); });
    onTap(ui["Panel/TabPanel/MoonCardButton"], [this] { chooseTab(true); });
    chooseTab(false);
}
void UI_ShopWindow::chooseTab(bool monthCards) {
    ui["Panel/TabPanel/UpgradeButton/Active"].show(!monthCards);
    ui["Panel/TabPanel/MoonCardButton/Active"].show(monthCards);
    ui["Panel/ScrollView"].show(!monthCards);
    ui["Panel/MoonCardPanel"].show(monthCards);
}

void UI_ShopWindow::Init() {
    for (ShopShelf* shelf : shelves) shelf->Init();
}

void UI_ShopWindow::GotoShopIndex(E_ShopIndex index) {
    // A routine that is still waiting reads shopIdex when its wait ends, so a second call within
    // that time only changes the target.
    shopIdex = index;
    chooseTab(false);
    if (!navigating.running()) navigating = NevigateItem();
}
Routine UI_ShopWindow::NevigateItem() {
    co_await wait(0.4f, Clock::real);
    Obj list = ui["Panel/ScrollView"];
    // The enumerator's number is used as the child index, so E_ShopIndex and the children of
    // Content have to agree in order.
    scrollTo(list, list["Viewport/Content"].child(int(shopIdex)), 0.5f);
}

void goToShop(E_ShopIndex index) {
    closeWindow("UI_AllActiveWindow");
    openWindow("UI_ShopWindow");
    tell(&UI_BottomTabWindow::TabClick, tabShop);
    tell(&UI_ShopWindow::GotoShopIndex, index);
}

Routine ShopShelf::buy(Obj button, Purchase what, Shows show) {
    Busy busy(button);
    // A purchase that names an advert waits for the advert and reports it; BuyGift is sent only
    // after that.
    if (!what.advert.empty()) {
        co_await SDKCallBack::GuangGao();
        host::call("onEvent", {"ClickAD", what.advert, join(what.typeId)});
    }
    auto reply = co_await ShopProxy::BuyGift(what.shelf, what.typeId, what.count);
    show(reply.items());
    tell(&UI_ShopWindow::Init);
}
