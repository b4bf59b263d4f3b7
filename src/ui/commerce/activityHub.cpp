/*
 * Shows several activities as tabs of one window, driven by a table that ties each type to a
 * button, a content and the function that attaches its behaviour. created() attaches the contents
 * once, Init() then picks the buttons on offer and opens one tab, and changed() keeps the marks up
 * to date. Daily and weekly tasks share a button and a content.
 */
#include "ui/commerce/activityHub.hpp"

#include <algorithm>

#include "app/kit/kit.hpp"
#include "engine/scene/tween.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"

namespace {
struct Activity {
    E_SubFunUnlockType type;
    const char *button, *content;
    void (*attach)(Obj);  // none: the row before has the same content
};
// Binds the type at compile time, so that attachPass() fits the table's plain pointer to a
// function of one Obj.
template <E_SubFunUnlockType type>
void withPass(Obj part) {
    attachPass(part, type);
}
using enum E_SubFunUnlockType;
constexpr Activity activities[] = {
    {AccumulateRecharge, "AccumulateRechargeButton", "AccumulateRecharge", attachTopUpRewards},
    {LimitTsSale, "LimitedTimeShopButtoon", "LimitedTimeShop", attachTodaysPacks},
    {ActivePoint_BattlePass, "WudaolichengButtoon", "Wudaolicheng", withPass<ActivePoint_BattlePass>},
    {Tili_BattleBass, "XiuxingzhiluButtoon", "Xiuxingzhilu", withPass<Tili_BattleBass>},
    {Gate_BattleBass, "TongguanwendieButtoon", "Tongguanwendie", withPass<Gate_BattleBass>},
    {Day7_Sign, "SignIn7DayButtoon", "SignIn7Day", attachSignIn},
    {Day7_Happy, "7DayButtoon", "7Day", attachSevenDays},
    {DailyTask, "MissonButtoon", "Misson", attachTasks},
    {WeekTask, "MissonButtoon", "Misson"},
};
}  // namespace

void UI_AllActiveWindow::created() {
    Obj buttons = ui["Panel/Bottom"], contents = ui["Panel/Content"];
    for (const Activity& tab : activities) {
        contents[tab.content].hide();
        // The content was attached and its button bound by the row before; doing it again would
        // double both.
        if (!tab.attach) continue;
        tab.attach(contents[tab.content]);
        onTap(buttons[tab.button], [this, type = tab.type] { SelectContent(type); });
    }
}

void UI_AllActiveWindow::Init(E_FunUnlockType type, E_SubFunUnlockType chosen) {
    Obj buttons = ui["Panel/Bottom"];
    buttons.only("");
    auto offered = UserProxy::GetSubFunUnlockInfo(type);
    // If the offer is DailyTask and WeekTask, a wish for Day7_Sign becomes DailyTask. An empty
    // offer leaves the wish as it is.
    if (!offered.empty() && !std::ranges::count(offered, chosen)) chosen = offered.front();
    for (E_SubFunUnlockType open : offered)
        for (const Activity& tab : activities)
            if (tab.type == open) buttons[tab.button].show();
    SelectContent(chosen);
}
void UI_AllActiveWindow::changed() {
    Obj buttons = ui["Panel/Bottom"];
    for (const Activity& tab : activities) {  // of two with one button, either lights it
        // As a string_view, so that the names are compared by their text and not by their
        // addresses.
        std::string_view button = tab.button;
        auto waits = [=](const Activity& each) {
            return each.button == button && UserProxy::isHasRedTip_SubFun(each.type);
        };
        buttons[button]["Tips"].show(std::ranges::any_of(activities, waits));
    }
}

void UI_AllActiveWindow::SelectContent(E_SubFunUnlockType chosen) {
    for (const Activity& tab : activities) {
        if (tab.type != chosen) continue;
        Obj buttons = ui["Panel/Bottom"], contents = ui["Panel/Content"];
        for (const Activity& each : activities)
            buttons[each.button]["Active"].show(each.button == std::string_view(tab.button));
        // Hides the open content too, so that choosing the same tab again shows it afresh and lets
        // it refill itself.
        contents.only("");
        contents.only(tab.content);
        play(contents[tab.content], "open", Clock::real);
    }
}
