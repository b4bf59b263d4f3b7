/*
 * Keeps the lobby's upper bar in step with the player's record and shows what was gained.
 * refresh() writes name, level and experience, changed() decides which buttons and tips are
 * visible, and two events bring won prizes and a changed fight power. The timer flying links them:
 * gained() starts it, and refresh() leaves the purse alone while it is pending.
 */
#include "ui/lobby/topMessage.hpp"

#include "config/store/store.hpp"
#include "engine/ui/layout.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/functions.hpp"
#include "kit/kit.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "ui/commerce/shop/shop.hpp"
#include "ui/lobby/bottomTab.hpp"

void UI_TopMessageWindow::created() {
    onTap(ui["TopBar/Yuanbao/AddButton"], [] { goToShop(E_ShopIndex::yuanbao); });
    onTap(ui["TopBar/Gold/AddButton"], [] { goToShop(E_ShopIndex::tongqian); });
    onTap(ui["TopBar/Tili/AddButton"], [] { openWindow("UI_BuyTiliWindow"); });
    onTap(ui["TopBar/UserInfo/UserImg"], [] { openWindow("UI_RoleInfoWindow"); });
    EventManager::Instance().Subscribe<&UI_TopMessageWindow::ShowPower>(this);
    EventManager::Instance().Subscribe<&UI_TopMessageWindow::gained>(this);
}

// A page that opens covers the player at once.
void UI_TopMessageWindow::update(float) { ui["TopBar/UserInfo"].show(pagesOverTabs().empty()); }

// Many commands change the player's record: polling it is cheaper than events.
void UI_TopMessageWindow::refresh() {
    Obj bar = ui["TopBar"], who = bar["UserInfo"];
    // Prizes are added when they have arrived. A window that is busy may still turn a wheel towards one.
    if (!Busy::isSeen() && !isOpen("UI_GetRewardWindow") && !flying.pending()) showPurse();
    who["UserName"].text(me.baseInfo.name);
    who["UserLv"].text("Lv.", me.baseInfo.level);
    who["UserImg/Icon"].pic(me.baseInfo.headImg);
    // Both sides are cast so the fraction survives, 30 of 120 giving 0.25; a maxXp of 0 is divided
    // by as 1.
    who["ExpSlider"].amount(float(me.baseInfo.xp) / float(std::max(1, me.baseInfo.maxXp)));
}

void UI_TopMessageWindow::showPurse() {
    Obj bar = ui["TopBar"];
    bar["Yuanbao/Num"].text(me.baseInfo.cash);
    bar["Gold/Num"].text(me.baseInfo.gold);
    bar["Tili/Num"].text(me.CurTili(), '/', me.GetTili_RecoverrMax());
}

void UI_TopMessageWindow::changed() {
    // One unlock governs both buttons, ingots as well as gold.
    bool sellsGold = UserProxy::isUnlock_FunType(E_FunUnlockType::Gold_Buy);
    ui["TopBar/Yuanbao/AddButton"].show(sellsGold);
    ui["TopBar/Gold/AddButton"].show(sellsGold);
    ui["TopBar/Tili/AddButton"].show(UserProxy::isUnlock_FunType(E_FunUnlockType::Tili_Buy));
    ui["TopBar/UserInfo/UserImg/Tips"].show(UserProxy::isExistNewHeadImg());
}

void UI_TopMessageWindow::ShowPower(const FightPowerChangedEvent& power) {
    // A loss of power passes silently, and so does a gain while the bar is hidden.
    if (ui.visible() && power.ChangedValue() > 0) showPower(power.OldFightPower, power.ChangedValue());
}

void UI_TopMessageWindow::gained(const ItemsWon& won) {
    constexpr int most = 9;
    static constexpr std::string_view bar[] = {"TopBar/Gold/Icon", "TopBar/Yuanbao/Icon", "TopBar/Tili/Icon"};
    // A hidden bar can skip this, because shown() writes the purse itself.
    if (!ui.visible() || won.prizes.empty()) return;
    UIAudioManager::PlayUISound("huodeyuanbao");
    flying = after(0.6f, [this] { showPurse(); });
    // At most nine icons fly, however long the list; the purse is written in full all the same.
    // The first is given the timer's 0.6, each later one 0.05 more, so the ninth gets 1.0.
    for (int i = 0; i < std::min(most, int(won.prizes.size())); i++) {
        auto& [item, from] = won.prizes[i];
        int kind = item.ItemType();  // 1 gold, 2 ingots, 3 stamina; the rest goes into the bag
        // Kinds count from 1, so kind 2 takes bar[1], the Yuanbao icon.
        Obj place = kind >= 1 && kind <= 3 ? ui[bar[kind - 1]] : findRoot("UI_BaseMainWindow").find("BeiBao");
        // If the target is missing or hidden, the icon heads for the middle of the canvas width at
        // height canvas.y.
        Point to = place && place.visible() ? place.place() : Point{canvas.x / 2, canvas.y};
        fly(pictureOf(item.itemMo().icon), from, to, 0.6f + 0.05f * float(i));
    }
}
