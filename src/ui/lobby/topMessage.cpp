#include "app/kit/kit.hpp"
#include "foundation/eventManager.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "ui/commerce/shop.hpp"

// The lobby's upper bar: who plays, and what he owns.
struct UI_TopMessageWindow : Window<UI_TopMessageWindow>, Subscriber {
    void created() override {
        onTap(ui["TopBar/Yuanbao/AddButton"], [] { goToShop(E_ShopIndex::yuanbao); });
        onTap(ui["TopBar/Gold/AddButton"], [] { goToShop(E_ShopIndex::tongqian); });
        onTap(ui["TopBar/Tili/AddButton"], [] { openWindow("UI_BuyTiliWindow"); });
        if (hasWindow("UI_RoleInfoWindow"))
            onTap(ui["TopBar/UserInfo/UserImg"], [] { openWindow("UI_RoleInfoWindow"); });
        onRedDots(*this, [this] { RefreshTips(); });
        EventManager::Instance().Subscribe<&UI_TopMessageWindow::ShowPower>(this);
    }
    void shown() override { refresh(); }

    // The player's record changes from many sides; looking at it is cheaper than being told.
    void refresh() override {
        Obj bar = ui["TopBar"], who = bar["UserInfo"];
        bar["Yuanbao/Num"].text(me.baseInfo.cash);
        bar["Gold/Num"].text(me.baseInfo.gold);
        bar["Tili/Num"].text(me.CurTili(), '/', me.GetTili_RecoverrMax());
        who["UserName"].text(me.baseInfo.name);
        who["UserLv"].text("Lv.", me.baseInfo.level);
        who["UserImg/Icon"].pic(me.baseInfo.headImg);
        who["ExpSlider"].amount(float(me.baseInfo.xp) / float(std::max(1, me.baseInfo.maxXp)));
    }
    void RefreshTips() {
        bool sellsGold = UserProxy::isUnlock_FunType(E_FunUnlockType::Gold_Buy);
        ui["TopBar/Yuanbao/AddButton"].show(sellsGold);
        ui["TopBar/Gold/AddButton"].show(sellsGold);
        ui["TopBar/Tili/AddButton"].show(UserProxy::isUnlock_FunType(E_FunUnlockType::Tili_Buy));
        ui["TopBar/UserInfo/UserImg/Tips"].show(hasWindow("UI_RoleInfoWindow") && UserProxy::isExistNewHeadImg());
    }
    void ShowPower(const FightPowerChangedEvent& power) {
        if (ui.visible() && power.ChangedValue() > 0) showPower(power.OldFightPower, power.ChangedValue());
    }
};
