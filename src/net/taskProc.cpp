/*
 * Answers questions about tasks and the boxes opened with activity points. activePoints maps a
 * type to its counter, and the box list and its checks all read points through that mapping. The
 * red-tip checks at the end build on the same lists, and first make sure that the seven-day event
 * is open.
 */
#include "net/taskProc.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"

std::optional<Ins_TaskStep_Active> TaskProc::GetTaskInfo(const Player& player) {
    for (auto& [_, task] : player.task.activeTaskInfo)
        if (Enum_TaskType::MainTask == task.Mo().type) {
            // The search ends at the first main task, so a claimed one gives an empty result
            // instead of moving on to another.
            if (task.state == Ins_TaskStep_Active::claimed) return {};
            return task;
        }
    return {};
}

// Returns a pointer to a member, or null for a type without a counter; test it before use, as
// curActivePoint does.
int Info_Task::*TaskProc::activePoints(Enum_ActiveType type) {
    if (type == Enum_ActiveType::happy_Day7) return &Info_Task::day7Point;
    if (type == Enum_ActiveType::DailyTask) return &Info_Task::dailyTaskPoint;
    if (type == Enum_ActiveType::weekTask) return &Info_Task::weekTaskPoint;
    return nullptr;
}
int TaskProc::curActivePoint(Enum_ActiveType type, const Player& player) {
    auto points = activePoints(type);
    return points ? player.task.*points : 0;
}
std::vector<TaskProc::ActivePointBoxInfo> TaskProc::boxList(Enum_ActiveType type, const Player& player) {
    std::vector<ActivePointBoxInfo> boxes;
    int points = curActivePoint(type, player), before = 0;
    for (const sm_activepointreward* row : sm_activepointreward::GetTypePointList(type)) {
        // Each box measures progress from the one before, so the rows must come in rising order.
        // With boxes at 20 and 40 and 30 points, the second is measured from 20 to 40.
        boxes.push_back({row, wayBetween(before, row->pointId, points)});
        before = row->pointId;
    }
    return boxes;
}
// This text is what activePointReceived stores: type 2 with 60 points gives "2-60".
std::string TaskProc::ActivePointBoxInfo::key() const { return join(mo->type, '-', mo->pointId); }
bool TaskProc::ActivePointBoxInfo::isCanReceived(const Player& player) const {
    return curActivePoint(Enum_ActiveType(mo->type), player) >= mo->pointId;
}
bool TaskProc::ActivePointBoxInfo::isHasReceived(const Player& player) const {
    return contains(player.task.activePointReceived, key());
}

int64_t TaskProc::refershDownTs(Enum_ActiveType type) {
    int64_t now = serverNow();
    // Types other than DailyTask, the seven-day one included, take the Monday branch.
    return type == Enum_ActiveType::DailyTask ? chinaMidnight(now, 1) : chinaMonday(now, 1);
}

// Open until the end of the seventh day after its first one, in China's time.
bool TaskProc::isOpenDay7_Happy(const Player& player) {
    int64_t start = player.task.day7_startTs;
    // Compares day numbers, so the hour of the start doesn't matter: a start on day 100 stays open
    // through day 107. A start of 0 means closed.
    return start && tsDay(start + 7 * 86400) >= tsDay(serverNow());
}
int TaskProc::openDays(const Player& player) {
    int64_t start = player.task.day7_startTs, now = serverNow();
    // The first day counts as 1. For a start on day 100, day 102 gives 3, and day 107 is held at
    // 7.
    return start > 0 && start < now ? std::clamp(tsDay(now) - tsDay(start) + 1, 0, 7) : 0;
}

static bool isOpen(Enum_ActiveType type) { return type != Enum_ActiveType::happy_Day7 || TaskProc::isOpenDay7_Happy(); }
bool TaskProc::isExistUnawardedBox(Enum_ActiveType type) {
    return isOpen(type) && std::ranges::any_of(boxList(type), [](auto& box) { return box.isWaiting(); });
}
bool TaskProc::isExistFinishTask(Enum_ActiveType type) {
    if (!isOpen(type)) return false;
    // The seven-day event checks each day opened so far, other types just day 1.
    for (int day = 1, days = type == Enum_ActiveType::happy_Day7 ? openDays() : 1; day <= days; day++) {
        auto tasks = me.task.ActiveTask_Sorted(int(type), day);
        // Looks only at the first task, so it relies on the sorting to put finished ones in front.
        if (!tasks.empty() && tasks.front().isFinish()) return true;
    }
    return false;
}
