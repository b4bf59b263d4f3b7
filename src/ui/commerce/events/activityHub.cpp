/*
 * Runs the activity window from one table whose rows join a type, a tab and the function that
 * attaches its page. created() hands the tabs to bindTabs() in table order, so a tab's number is
 * also its row. Init() shows the buttons on offer and picks the first tab, and SelectContent()
 * turns a type into a tab number.
 */
#include "ui/commerce/events/activityHub.hpp"

#include <algorithm>

#include "engine/core/contains.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/functions.hpp"
#include "kit/kit.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"

namespace {
struct Activity {
    E_SubFunUnlockType type;
    Tab tab;
    void (*attach)(Obj page);
    E_SubFunUnlockType second = E_SubFunUnlockType::None;  // another one with the same page

    // Lets one row answer for two types: the tasks page is found by DailyTask and by WeekTask.
    bool has(E_SubFunUnlockType which) const { return which == type || which == second; }
};
// Gives attachPass() the form that the table needs, a function of the page alone, with the type
// fixed at compile time.
template <E_SubFunUnlockType type>
void pass(Obj page) {
    attachPass(page, type);
}
using enum E_SubFunUnlockType;
// clang-format off
constexpr Activity activities[] = {
    {AccumulateRecharge, {"Panel/Bottom/AccumulateRechargeButton", "Panel/Content/AccumulateRecharge"}, attachTopUpRewards},
    {LimitTsSale, {"Panel/Bottom/LimitedTimeShopButtoon", "Panel/Content/LimitedTimeShop"}, attachTodaysPacks},
    {ActivePoint_BattlePass, {"Panel/Bottom/WudaolichengButtoon", "Panel/Content/Wudaolicheng"}, pass<ActivePoint_BattlePass>},
    {Tili_BattleBass, {"Panel/Bottom/XiuxingzhiluButtoon", "Panel/Content/Xiuxingzhilu"}, pass<Tili_BattleBass>},
    {Gate_BattleBass, {"Panel/Bottom/TongguanwendieButtoon", "Panel/Content/Tongguanwendie"}, pass<Gate_BattleBass>},
    {Day7_Sign, {"Panel/Bottom/SignIn7DayButtoon", "Panel/Content/SignIn7Day"}, attachSignIn},
    {Day7_Sign_NewPlayer, {"Panel/Bottom/SignInNewPlayerButton", "Panel/Content/SignInNewPlayer"}, attachNewPlayerSignIn},
    {Day7_Happy, {"Panel/Bottom/7DayButtoon", "Panel/Content/7Day"}, attachSevenDays},
    {DailyTask, {"Panel/Bottom/MissonButtoon", "Panel/Content/Misson"}, attachTasks, WeekTask},
};
// clang-format on
}  // namespace

void UI_AllActiveWindow::created() {
    std::vector<Tab> all;
    // Keeps the order of the table, since the callback below uses tabs.chosen as an index into
    // `activities`.
    for (const Activity& activity : activities) {
        activity.attach(ui[activity.tab.page]);
        all.push_back(activity.tab);
    }
    bindTabs(*this, tabs, all, [this] { play(ui[activities[tabs.chosen].tab.page], "open"); });
}

void UI_AllActiveWindow::Init(E_FunUnlockType type, E_SubFunUnlockType chosen) {
    auto offered = UserProxy::GetSubFunUnlockInfo(type);
    for (const Activity& activity : activities)
        ui[activity.tab.button].show(std::ranges::any_of(offered, [&](auto each) { return activity.has(each); }));
    // A wish outside the offer gives way to the first one offered; with an empty offer it is kept.
    SelectContent(offered.empty() || contains(offered, chosen) ? chosen : offered.front());
}
void UI_AllActiveWindow::changed() {
    // Rows without a second type ask about None here, so None must not have a mark, or their tabs
    // would light up.
    for (const Activity& activity : activities)
        ui[activity.tab.button]["Tips"].show(UserProxy::isHasRedTip_SubFun(activity.type) ||
                                             UserProxy::isHasRedTip_SubFun(activity.second));
}

void UI_AllActiveWindow::SelectContent(E_SubFunUnlockType chosen) {
    for (int i = 0; i < int(std::size(activities)); i++)
        if (activities[i].has(chosen)) tabs.choose(i);
}
