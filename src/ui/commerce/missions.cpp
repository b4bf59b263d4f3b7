/*
 * Draws task lists with claims for single tasks, for all finished ones and for point boxes, and
 * builds the daily and weekly window and the seven-day window on them. TaskList fills a row and
 * claims it, TaskPage adds the claim-all button and the boxes, and the two windows choose which
 * tasks to list. A claim waits for the reply, shows the rewards and calls Init, which reads the
 * state anew and redraws the page. activeType selects the list, the points and the boxes, so it
 * must be right before they are drawn.
 */
#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "net/redDots.hpp"
#include "net/taskProc.hpp"
#include "ui/commerce/activityHub.hpp"
#include "ui/commerce/goTo.hpp"
#include "ui/commerce/pointBoxes.hpp"

// cells names the reward slots in order. A slot without a reward is hidden, and rewards beyond the
// named slots are not drawn.
void TaskList::showTask(Obj row, const Ins_TaskStep_Active& task, std::initializer_list<std::string_view> cells) {
    Items rewards = task.reward();
    size_t i = 0;
    for (std::string_view name : cells) {
        Obj cell = row[name].show(i < rewards.size());
        if (i < rewards.size()) itemCell(*this, cell, rewards[i]);
        i++;
    }
    row["DescText"].text(task.Mo().des);
    row["NumText"].text(task.cur, '/', task.max());
    row["Slider"].amount(float(task.cur) / float(std::max(1, task.max())));
    onTap(row["GoButton"].show(task.state == Ins_TaskStep_Active::going), [this, task] {
        leave();
        goTo(task);
    });
    Obj button = row["GetButton"].show(task.isFinish());
    onTap(button, [=, this, uid = task.uid] { claim(button, uid); });
    row["Already"].show(task.state == Ins_TaskStep_Active::claimed);
}
Routine TaskList::claim(Obj button, int task) {
    Busy busy(button);
    auto reply = co_await TaskProc::ActiveTaskRewardSettle(task);
    showRewards(reply.items());
    Init();
}

void TaskList::leave() { closeWindow("UI_AllActiveWindow"); }

void TaskPage::created() {
    onTap(ui["Panel/YijianButton"], [this] { claimAll(); });
}
void TaskPage::allowClaimAll(bool allowed) { ui["Panel/YijianButton"].grey(!allowed).inert(!allowed); }
Routine TaskPage::claimAll() {
    // Locked before the request, so that a second tap does not send another one. The outcome is
    // tested instead of assumed, and Init runs either way to set the button again from the tasks.
    allowClaimAll(false);
    auto reply = co_await TaskProc::TaskPrizesAllreceived(Enum_TaskType(activeType)).outcome();
    if (reply) showRewards(reply->items());
    Init();  // knows whether there is more
}

void TaskPage::SetHuoyuedu() {
    ui["Panel/Top/Huoyuedu/Num"].text(TaskProc::curActivePoint(activeType));
    std::vector<PointBox> boxes;
    for (auto& box : TaskProc::boxList(activeType))
        boxes.push_back({join(box.mo->pointId), box.progress, box.isCanReceived(), box.isHasReceived(),
                         ParsItemContentStr(box.mo->reward), [this, points = box.mo->pointId] { claimBox(points); },
                         ParsItemContentStr(box.mo->reward_show)});
    showBoxes(*this, ui["Panel/Top"], boxes);
}
Routine TaskPage::claimBox(int points) {
    Busy busy(ui["Panel/Top"]);
    auto reply = co_await TaskProc::ReceiveActivePointBoxReward(activeType, points);
    showRewards(reply.items());
    toast("领取宝箱成功");
    Init();
}

// --- Daily and weekly ---

void UI_MissionWindow::created() {
    TaskPage::created();
    onTap(ui["Panel/RichangButton"], [this] { choose(Enum_ActiveType::DailyTask); });
    onTap(ui["Panel/ZhouChangButton"], [this] { choose(Enum_ActiveType::weekTask); });
}
void UI_MissionWindow::Init() {
    ui["Panel/RichangButton/Tips"].show(UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::DailyTask));
    ui["Panel/ZhouChangButton/Tips"].show(UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::WeekTask));
    // Choosing the current type again keeps the player's tab through a reload.
    choose(activeType);
}
void UI_MissionWindow::choose(Enum_ActiveType type) {
    activeType = type;
    bool daily = type == Enum_ActiveType::DailyTask;
    ui["Panel/RichangButton/Active"].show(daily);
    ui["Panel/ZhouChangButton/Active"].show(!daily);
    ui["Panel/TitleImageDay"].show(daily);
    ui["Panel/TitleImageWeek"].show(!daily);
    auto tasks = me.task.ActiveTask_Sorted(int(type), 0);
    ui.fill("Panel/ScrollView/Viewport/Prefab", tasks, [this](Obj row, auto& task) {
        showTask(row, task, {"Item0", "Item1"});
    });
    // Looking at the first task is enough only if the sorted list puts finished ones in front; the
    // button relies on that order.
    allowClaimAll(!tasks.empty() && tasks.front().isFinish());
    SetHuoyuedu();
    refresh();
}
void UI_MissionWindow::refresh() {
    int64_t left = TaskProc::refershDownTs(activeType) - serverNow();
    if (left < 1) return;
    // Days are split off first: 93784 seconds give 1 day, then 7384 seconds go to hoursOf and 4
    // are printed as seconds.
    std::string days = left >= 86400 ? two(int(left / 86400)) + "天" : "";
    ui["Panel/JieshuTimerText"].text("刷新倒计时:", days, hoursOf(left % 86400), two(int(left % 60)), "秒");
}

// --- The first seven days ---

void UI_7DayWindow::shown() {
    // Starts on the day that openDays gives, and on day 1 if it gives less.
    ClickTabIndex = std::max(1, TaskProc::openDays());
    Init();
}
void UI_7DayWindow::Init() {
    int open = TaskProc::openDays();
    for (int day = 1; day <= 7; day++) {
        Obj tab = ui[join("Panel/TabPanel/", day)];
        auto tasks = me.task.ActiveTask_Sorted(int(activeType), day);
        // The mark needs an open day whose first sorted task is finished, so tasks of a later day
        // do not raise it.
        tab["Tips"].show(day <= open && !tasks.empty() && tasks.front().isFinish());
        tab["Active"].show(day <= open);
        onTap(tab["ClickImage"].show(day <= open), [=, this] { SetOneTabData(day); });
    }
    SetHuoyuedu();
    allowClaimAll(TaskProc::isExistFinishTask(activeType));
    // ClickTabIndex still holds the tab last chosen, so a claim does not throw the player back to
    // another day.
    SetOneTabData(ClickTabIndex);
    refresh();
}
void UI_7DayWindow::SetOneTabData(int chosen) {
    ClickTabIndex = chosen;
    for (int day = 1; day <= 7; day++) ui[join("Panel/TabPanel/", day, "/Active/Select")].show(day == chosen);
    ui.fill("Panel/ScrollView/Viewport/Prefab", me.task.ActiveTask_Sorted(int(activeType), chosen),
            [this](Obj row, auto& task) {
                showTask(row, task, {"ItemPrefab1", "ItemPrefab2"});
            });
}
void UI_7DayWindow::refresh() {
    int64_t left = chinaMidnight(me.task.day7_startTs, 7) - serverNow();
    if (left < 1) return;
    // 180000 seconds left are 2 days and 2 hours; below one day, days is 0 and hoursOf prints the
    // rest.
    int days = int(left / 86400), hours = int(left / 3600 % 24);
    ui["Panel/JieshuTimerText"].text("结束倒计时:", days ? join(two(days), "天", two(hours), "小时") : hoursOf(left));
}
