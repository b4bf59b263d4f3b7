/*
 * Shows lists of tasks with their rewards: a daily and weekly page, and one for a player's first
 * seven days. Both build on TaskPage, which adds the point boxes and the button that claims
 * everything. showTask() fills the common part of a row and also serves the card lottery.
 * activeType decides which tasks, points and boxes a page reads, and the pages put these together
 * in changed().
 */
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"
#include "foundation/taskCmd.hpp"
#include "kit/kit.hpp"
#include "net/redDots.hpp"
#include "net/taskProc.hpp"
#include "net/unlocks.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/commerce/events/pointBoxes.hpp"
#include "ui/commerce/events/taskList.hpp"

// The button for sweeps comes later than the task for them.
static std::string wordsOf(const sm_activeTask& task) {
    constexpr auto sweeps = E_FunUnlockType::SweepBotton;
    // Only a sweep task whose button is still locked gets the extra line; it names the gate to
    // pass first.
    if (int(E_TaskCmd::Sweep) != task.cmd || UserProxy::isUnlock_FunType(sweeps)) return task.des.str();
    return join(task.des, "\n通过第", UserProxy::gateBefore(sweeps), "关后开放");
}

// The state picks the control: a way to the task while it is going, the claim button when it is
// finished, a mark once it is claimed. An unfinished task that leads nowhere shows none of them.
void TaskList::showTask(Obj row, const Ins_TaskStep_Active& task) {
    row["DescText"].text(wordsOf(task.Mo()));
    row["NumText"].text(task.cur, '/', task.max());
    // The lower bound of 1 avoids a division by zero; 3 of 4 gives 0.75.
    row["Slider"].amount(float(task.cur) / float(std::max(1, task.max())));
    bool leadsThere = Enum_GotoType::Unknown != task.gotoType();
    // Keeps a copy of the task, so a tap doesn't depend on the list that filled the row.
    onTap(row["GoButton"].show(task.state == Ins_TaskStep_Active::going && leadsThere), [this, task] {
        windowOf(ui).hide();
        goTo(task);
    });
    onAsk(*this, row["GetButton"].show(task.isFinish()),
          [uid = task.uid] { return TaskProc::ActiveTaskRewardSettle(uid); });
    row["Already"].show(task.state == Ins_TaskStep_Active::claimed);
}

namespace {
// A list of tasks, with boxes that are opened by their points.
struct TaskPage : TaskList {
    Enum_ActiveType activeType;

    explicit TaskPage(Enum_ActiveType type) : activeType(type) {}
    void created() override {
        onAsk(*this, ui["Panel/YijianButton"],
              [this] { return TaskProc::TaskPrizesAllreceived(Enum_TaskType(activeType)); });
    }
    void allowClaimAll(bool allowed) { ui["Panel/YijianButton"].grey(!allowed).inert(!allowed); }

    // Fills the points and boxes of the current activeType, so it has to run again whenever that
    // changes. Each box remembers its points, by which claimBox() names it to the server.
    void SetHuoyuedu() {
        ui["Panel/Top/Huoyuedu/Num"].text(TaskProc::curActivePoint(activeType));
        std::vector<PointBox> boxes;
        for (auto& box : TaskProc::boxList(activeType))
            boxes.push_back({join(box.mo->pointId), box.progress, box.isCanReceived(), box.isHasReceived(),
                             ParsItemContentStr(box.mo->reward), [this, points = box.mo->pointId] { claimBox(points); },
                             ParsItemContentStr(box.mo->reward_show)});
        showBoxes(*this, ui["Panel/Top"], boxes);
    }
    void claimBox(int points) {
        receive(ui, TaskProc::ReceiveActivePointBoxReward(activeType, points), [] { toast("领取宝箱成功"); });
    }
};

// --- Daily and weekly ---

struct UI_MissionWindow : TaskPage {
    Tabs tabs;

    UI_MissionWindow() : TaskPage(Enum_ActiveType::DailyTask) {}

    void created() override {
        // The override replaces the base version, which connects the claim button, so it must be
        // called here.
        TaskPage::created();
        bindTabs(*this, tabs,
                 {{"Panel/RichangButton", "Panel/TitleImageDay"}, {"Panel/ZhouChangButton", "Panel/TitleImageWeek"}},
                 [this] {
                     // Tab 0 is daily and the other weekly. The list then returns to its start, as
                     // the old scroll position belongs to other tasks.
                     activeType = tabs.chosen == 0 ? Enum_ActiveType::DailyTask : Enum_ActiveType::weekTask;
                     scrollTo(ui["Panel/ScrollView"], Point{});
                 });
    }
    // Chooses the current tab again, so the window reopens where the player left it.
    void shown() override { tabs.choose(tabs.chosen); }
    void changed() override {
        ui["Panel/RichangButton/Tips"].show(UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::DailyTask));
        ui["Panel/ZhouChangButton/Tips"].show(UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::WeekTask));
        auto tasks = me.task.ActiveTask_Sorted(int(activeType), 0);
        ui.fill("Panel/ScrollView/Viewport/Prefab", tasks, [this](Obj row, auto& task) {
            showTask(row, task);
            itemSlots(*this, row, "Item", task.reward());
        });
        // Looks at the first task alone, which relies on the sorted list putting finished tasks
        // first.
        allowClaimAll(!tasks.empty() && tasks.front().isFinish());
        SetHuoyuedu();
        countTo(ui["Panel/JieshuTimerText"], TaskProc::refershDownTs(activeType), [](int64_t left) {
            // With 93784 seconds left, the day part is 1, hoursOf() gets the remaining 7384 and
            // the seconds are 4. Below 86400 the day part is empty.
            std::string days = left >= 86400 ? two(int(left / 86400)) + "天" : "";
            return join("刷新倒计时:", days, hoursOf(left % 86400), two(int(left % 60)), "秒");
        });
    }
};

// --- The first seven days ---

struct UI_7DayWindow : TaskPage {
    Tabs days;

    UI_7DayWindow() : TaskPage(Enum_ActiveType::happy_Day7) {}
    void created() override {
        TaskPage::created();
        bindTabs(*this, days,  // a day that hasn't come shows only its lock
                 {{"Panel/TabPanel/1/Active"},
                  {"Panel/TabPanel/2/Active"},
                  {"Panel/TabPanel/3/Active"},
                  {"Panel/TabPanel/4/Active"},
                  {"Panel/TabPanel/5/Active"},
                  {"Panel/TabPanel/6/Active"},
                  {"Panel/TabPanel/7/Active"}},
                 [this] { scrollTo(ui["Panel/ScrollView"], Point{}); });
    }
    // Opens the latest day that has come: 3 open days give tab 2, as tabs count from 0. With 0
    // open days it is still tab 0.
    void shown() override { days.choose(std::max(1, TaskProc::openDays()) - 1); }
    void changed() override {
        int open = TaskProc::openDays();
        for (int day = 1; day <= 7; day++) {
            Obj tab = ui[join("Panel/TabPanel/", day)];
            auto tasks = me.task.ActiveTask_Sorted(int(activeType), day);
            // A finished task of a day that hasn't come lights no dot.
            tab["Tips"].show(day <= open && !tasks.empty() && tasks.front().isFinish());
            tab["Active"].show(day <= open);
        }
        SetHuoyuedu();
        // Asks about the whole activity and not the list below, since that holds just the chosen
        // day while the button claims for all of them.
        allowClaimAll(TaskProc::isExistFinishTask(activeType));
        ui.fill("Panel/ScrollView/Viewport/Prefab", me.task.ActiveTask_Sorted(int(activeType), days.chosen + 1),
                [this](Obj row, auto& task) {
                    showTask(row, task);
                    itemSlots(*this, row, "ItemPrefab", task.reward(), 1);
                });
        countTo(ui["Panel/JieshuTimerText"], chinaMidnight(me.task.day7_startTs, 7), [](int64_t left) {
            // 93784 seconds give 1 day and 26 % 24 = 2 hours. On the last day hoursOf() takes
            // over.
            int days = int(left / 86400), hours = int(left / 3600 % 24);
            return join("结束倒计时:", days ? join(two(days), "天", two(hours), "小时") : hoursOf(left));
        });
    }
};
}  // namespace

void attachTasks(Obj part) { attach<UI_MissionWindow>(part); }
void attachSevenDays(Obj part) { attach<UI_7DayWindow>(part); }
