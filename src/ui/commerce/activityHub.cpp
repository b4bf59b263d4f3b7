#include "ui/commerce/activityHub.hpp"

#include <algorithm>

#include "app/kit/kit.hpp"
#include "engine/scene/tween.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"

namespace {
struct Tab {
    E_SubFunUnlockType type;
    const char *button, *content;
    void (*attach)(Obj);  // none: the row before has the same content
};
template <class Content>
void with(Obj content) {
    attach<Content>(content);
}
template <E_SubFunUnlockType type>
void withPass(Obj content) {
    attach<PassPanel>(content, type);
}
using enum E_SubFunUnlockType;
constexpr Tab tabs[] = {
    {AccumulateRecharge, "AccumulateRechargeButton", "AccumulateRecharge", with<::AccumulateRecharge>},
    {LimitTsSale, "LimitedTimeShopButtoon", "LimitedTimeShop", with<LimitedTimeShop>},
    {ActivePoint_BattlePass, "WudaolichengButtoon", "Wudaolicheng", withPass<ActivePoint_BattlePass>},
    {Tili_BattleBass, "XiuxingzhiluButtoon", "Xiuxingzhilu", withPass<Tili_BattleBass>},
    {Gate_BattleBass, "TongguanwendieButtoon", "Tongguanwendie", withPass<Gate_BattleBass>},
    {Day7_Sign, "SignIn7DayButtoon", "SignIn7Day", with<SignIn7Day>},
    {Day7_Happy, "7DayButtoon", "7Day", with<UI_7DayWindow>},
    {DailyTask, "MissonButtoon", "Misson", with<UI_MissionWindow>},
    {WeekTask, "MissonButtoon", "Misson"},
};
}  // namespace

void UI_AllActiveWindow::created() {
    Obj buttons = ui["Panel/Bottom"], contents = ui["Panel/Content"];
    for (const Tab& tab : tabs) {
        contents[tab.content].hide();
        if (!tab.attach) continue;
        tab.attach(contents[tab.content]);
        onTap(buttons[tab.button], [this, type = tab.type] { SelectContent(type); });
    }
    onRedDots(*this, [this] { RefreshTips(); });
}

void UI_AllActiveWindow::Init(E_FunUnlockType type, E_SubFunUnlockType chosen) {
    Obj buttons = ui["Panel/Bottom"];
    buttons.only("");
    for (E_SubFunUnlockType open : UserProxy::GetSubFunUnlockInfo(type))
        for (const Tab& tab : tabs)
            if (tab.type == open) buttons[tab.button].show();
    RefreshTips();
    SelectContent(chosen);
}
void UI_AllActiveWindow::RefreshTips() {
    Obj buttons = ui["Panel/Bottom"];
    for (const Tab& tab : tabs) {  // of two with one button, either lights it
        std::string_view button = tab.button;
        auto waits = [=](const Tab& each) { return each.button == button && UserProxy::isHasRedTip_SubFun(each.type); };
        buttons[button]["Tips"].show(std::ranges::any_of(tabs, waits));
    }
}

void UI_AllActiveWindow::SelectContent(E_SubFunUnlockType chosen) {
    for (const Tab& tab : tabs) {
        if (tab.type != chosen) continue;
        Obj buttons = ui["Panel/Bottom"], contents = ui["Panel/Content"];
        for (const Tab& each : tabs) buttons[each.button]["Active"].show(each.button == std::string_view(tab.button));
        contents.only("");
        contents.only(tab.content);
        play(contents[tab.content], "open", Clock::real);
    }
}
