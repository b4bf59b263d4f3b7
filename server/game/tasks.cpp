/*
 * Begins tasks, counts what the player does towards them and pays for them. A task goes from going
 * to finished to claimed: `happened` passes events to `count`, which makes the first step, and
 * `claim` or `claimTasks` the second. Daily, weekly and card tasks are begun anew by `renewTasks`;
 * main tasks follow one another, each begun when the one before is claimed. `who.mainTasks`
 * remembers the claimed ones, and the next is chosen by it.
 */
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "net/taskProc.hpp"
#include "server/game/kit.hpp"

using namespace TaskProc;
using Step = Ins_TaskStep_Active;

namespace {
// Finished and claimed tasks no longer change. For a level task the progress is replaced, not
// added to: at level 12 a goal of 20 stands at 12, and a goal of 10 is finished.
void count(const Player& who, Step& task, int times) {
    if (task.state != Step::going) return;
    const sm_activeTask& row = task.Mo();
    // For the player's level the present value counts, even if it was reached before the task began.
    if (int(E_TaskCmd::PlayerLevel) == row.cmd) task.cur = 0, times = who.baseInfo.level;
    // Capped at the goal, so 8 + 10 towards 10 is shown as 10.
    task.cur = std::min(task.cur + times, row.num);
    if (task.cur >= row.num) task.state = Step::finished;
}

// What may have been done for good before the task began: a gate is won once, a challenge pays once, and nodes, towers,
// stars and slots have an end. A day has only some climbs, so today's count as well.
int doneEarlier(const Player& who, const sm_activeTask& row) {
    const Ins_GateInfo* gate = who.gates.GateList.find(number<int>(row.paras));
    switch (E_TaskCmd(row.cmd)) {
        case E_TaskCmd::PassGate:
            // Yes or no becomes 1 or 0, as for gems and stars below.
            return gate && gate->pass;
        case E_TaskCmd::Challenge: {
            int won = 0;
            for (auto& [_, each] : who.gates.GateList) won += each.tz_state;
            return won;
        }
        case E_TaskCmd::Tower:  // who has climbed all of it can't do so again
            if (who.gates.TowerGate.CurLayer > MaxTowerLayer()) return row.num;
            // `TodayChanNum` is what is left: with 5 chances a day and 3 left, 2 climbs count.
            return config().globalsettings.tower_daily_chanceNum - who.gates.TowerGate.TodayChanNum;
        case E_TaskCmd::Evolve:  // each branch of the tree counts its nodes from 1
            return who.gates.evolveMaxId_left + who.gates.evolveMaxId_right;
        case E_TaskCmd::GemSet:
            return std::ranges::any_of(who.store.gemStore, [&](auto& gem) { return who.store.isGemSetd(gem.value); });
        case E_TaskCmd::HeroStar:
            return std::ranges::any_of(who.heros.Dic, [](auto& hero) { return hero.value.Mo().starLv > 1; });
        default:
            return 0;
    }
}
// Adds only what is missing: 5 done and 3 counted add 2, and a second call adds nothing. Progress
// never falls by it. `count` must be called even with 0, since it also reads the level and
// finishes a task that has reached its goal.
void countEarlier(const Player& who, Step& task) {
    count(who, task, std::max(0, doneEarlier(who, task.Mo()) - task.cur));
}

void begin(Account& who, const sm_activeTask& row) {
    // The row's id is the key, so beginning a task again overwrites it, progress and claim
    // included. `restart` relies on that.
    Step& task = who.task.activeTaskInfo[row.id];
    task = {.uid = row.id, .typeId = row.id, .state = Step::going};
    countEarlier(who, task);
}
void beginAll(Account& who, Enum_TaskType type) {
    for (const sm_activeTask& row : config().activeTask)
        if (type == row.type) begin(who, row);
}

// The first in the table that he hasn't claimed yet: an update may add some, and move others.
void beginNextMain(Account& who) {
    auto isNext = [&](auto& row) { return Enum_TaskType::MainTask == row.type && !contains(who.mainTasks, row.id); };
    // The order of the table decides, not the ids. When all are claimed, he has no main task until
    // the table gets another.
    if (auto next = itemThat(config().activeTask, isNext)) begin(who, *next);
}

void endMain(Account& who, int uid) {
    // Must be noted before the next is sought, or the same task would be found again.
    who.mainTasks.push_back(uid);
    who.task.activeTaskInfo.erase(uid);
    beginNextMain(who);
}

// Older saves have only the present one. Up to 4017 they came by their numbers then.
std::vector<int> mainTasksBefore(int now) {
    constexpr int lastByNumber = 4017;
    std::vector<int> before;
    for (const sm_activeTask& row : config().activeTask) {
        // For 4020 this collects the main tasks above it in the table; for 4010 those with a lower
        // id, wherever they stand.
        if (now > lastByNumber && row.id == now) break;
        if (Enum_TaskType::MainTask == row.type && (now > lastByNumber || row.id < now)) before.push_back(row.id);
    }
    return before;
}

void restart(Account& who, Enum_TaskType type) {
    // Some types may have no sum of points, hence the check. The two enums must agree in their
    // numbers for the cast.
    if (auto points = activePoints(Enum_ActiveType(type))) who.task.*points = 0;
    // Forgets the claimed boxes of this type, so they can be claimed again. The dash keeps type 1
    // from also erasing the keys of type 11.
    std::erase_if(who.task.activePointReceived, [&](auto& box) { return box.starts_with(join(int(type), '-')); });
    beginAll(who, type);
}

// One claim feeds up to two sums: that of the task's type, if it has one, and the battle pass,
// except for the seven-day tasks. The points also go into the reply's rewards.
void countPoints(Account& who, const sm_activeTask& row) {
    auto sum = activePoints(Enum_ActiveType(row.type));
    for (const ItemVo& points : ParsItemContentStr(row.activePoint)) {
        if (sum) who.task.*sum += points.count;
        if (Enum_TaskType::Day7_Sign != row.type) who.privateState.battlePass_taskPoint += points.count;
        who.got.reward.push_back(points.ToString());
    }
}
void claim(Account& who, Step task) {
    const sm_activeTask& row = task.Mo();
    countPoints(who, row);
    give(who, ParsItemContentStr(row.prizes));
    // `task` is a copy, so the stored one is marked by its uid. This must precede `endMain`, which
    // erases it: `[]` would put an empty entry back.
    who.task.activeTaskInfo[task.uid].state = Step::claimed;
    if (Enum_TaskType::MainTask == row.type) endMain(who, task.uid);
}
// The seven-day tasks all begin together and count from then on, but one of day 3 can't be claimed
// on day 2, nor after the event has closed.
bool begun(const Player& who, const Step& task) {
    const sm_activeTask& row = task.Mo();
    return Enum_TaskType::Day7_Sign != row.type || (isOpenDay7_Happy(who) && row.day <= openDays(who));
}
}  // namespace

void happened(Account& who, E_TaskCmd what, int times, int gate) {
    for (auto& [_, task] : who.task.activeTaskInfo) {
        const sm_activeTask& row = task.Mo();
        // A task without `paras` counts every gate. One that names gate 12 ignores events for
        // others, and those that pass no gate.
        if (int(what) == row.cmd && (row.paras.empty() || number<int>(row.paras) == gate)) count(who, task, times);
    }
}

// Marks finished tasks and waiting boxes as claimed but only returns their prizes; the caller has
// to hand them out. It must run before `restart`, which overwrites the tasks. Main tasks don't
// move on here, unlike in `claim`.
std::vector<std::string> claimTasks(Account& who, Enum_TaskType type) {
    std::vector<std::string> rewards;
    for (auto& [_, task] : who.task.activeTaskInfo) {
        const sm_activeTask& row = task.Mo();
        if (type != row.type || !task.isFinish()) continue;
        countPoints(who, row);
        task.state = Step::claimed;
        rewards.push_back(row.prizes.str());
    }
    // Boxes come after the tasks, whose points may just have filled them.
    for (auto& box : boxList(Enum_ActiveType(type), who)) {
        if (!box.isWaiting(who)) continue;
        who.task.activePointReceived.push_back(box.key());
        rewards.push_back(box.mo->reward.str());
    }
    return rewards;
}

void renewTasks(Account& who, bool newWeek) {
    // Kept in a variable, because the map is no longer empty once the first tasks have begun.
    bool first = who.task.activeTaskInfo.empty();
    if (first) {
        beginAll(who, Enum_TaskType::Day7_Sign);
        beginNextMain(who);
    }
    restart(who, Enum_TaskType::DailyTask);
    restart(who, Enum_TaskType::FlipCardLotteryTask);
    if (first || newWeek) restart(who, Enum_TaskType::WeekTask);
}

void continueTasks(Account& who) {
    auto isMain = [](auto& task) { return Enum_TaskType::MainTask == task.value.Mo().type; };
    auto main = itemThat(who.task.activeTaskInfo, isMain);
    // Reached also by who had claimed all main tasks before the table grew.
    if (!main) return beginNextMain(who);
    Step& task = main->value;
    if (who.mainTasks.empty()) who.mainTasks = mainTasksBefore(task.typeId);
    if (task.state == Step::claimed) return endMain(who, task.uid);
    // An update may have put another task in its place.
    task.cur = task.isFinish() ? task.Mo().num : std::min(task.cur, task.Mo().num);
    // Also finishes a task whose goal has shrunk: 8 done of a goal that is now 5 is cut to 5, and
    // `count` then ends it even with 0 added.
    countEarlier(who, task);
}

void taskAnswers(Answers& answer) {
    answer(LookGuangGao);
    answer(ActiveTaskRewardSettle, [](Account& who, int uid) {
        const Step* task = who.task.activeTaskInfo.find(uid);
        // A task whose day hasn't come is treated like one that doesn't exist.
        if (!task || !begun(who, *task)) throw Refused{ErrCode::task_NoExist};
        if (task->state == Step::claimed) throw Refused{ErrCode::task_PriceRepeatReviced};
        if (!task->isFinish()) throw Refused{ErrCode::task_CanotPriceReviced};
        claim(who, *task);
    });
    answer(TaskPrizesAllreceived, [](Account& who, Enum_TaskType type) {
        // A copy, because claiming a main task erases it from the map and adds the next during the
        // loop. That next one waits for another request, even if it is finished at once.
        auto tasks = who.task.activeTaskInfo;
        for (auto& [_, task] : tasks)
            if (int(type) == task.Mo().type && task.isFinish() && begun(who, task)) claim(who, task);
        // The reply's reward list serves as the sign that something was claimed.
        if (who.got.reward.empty()) throw Refused{ErrCode::task_CanotPriceReviced};
    });
    answer(ReceiveActivePointBoxReward, [](Account& who, Enum_ActiveType type, int points) {
        for (auto& box : boxList(type, who)) {
            if (box.mo->pointId != points) continue;
            if (!box.isCanReceived(who)) throw Refused{ErrCode::task_CanotPriceReviced};
            if (box.isHasReceived(who)) throw Refused{ErrCode::task_PriceRepeatReviced};
            // Noted by its key, which `restart` looks for when the points begin at 0 again.
            who.task.activePointReceived.push_back(box.key());
            return give(who, ParsItemContentStr(box.mo->reward));
        }
        throw Refused{ErrCode::task_NoExist};
    });
}
