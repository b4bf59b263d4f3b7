#include "server/game/tasks.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "net/taskProc.hpp"
#include "server/game/answers.hpp"
#include "server/game/give.hpp"

using namespace TaskProc;
using Step = Ins_TaskStep_Active;

namespace {
void count(const Player& who, Step& task, int times) {
    if (task.state != Step::going) return;
    const sm_activeTask& row = task.Mo();
    // A player's level counts as it is, also when it was reached before the task began.
    if (int(E_TaskCmd::PlayerLevel) == row.cmd) task.cur = 0, times = who.baseInfo.level;
    task.cur = std::min(task.cur + times, row.num);
    if (task.cur >= row.num) task.state = Step::finished;
}

void begin(Player& who, const sm_activeTask& row) {
    Step& task = who.task.activeTaskInfo[row.id];
    task = {.uid = row.id, .typeId = row.id, .state = Step::going};
    const Ins_GateInfo* gate = who.gates.GateList.find(number<int>(row.paras));
    count(who, task, int(E_TaskCmd::PassGate) == row.cmd && gate && gate->pass);
}
void beginAll(Player& who, Enum_TaskType type) {
    for (const sm_activeTask& row : config().activeTask)
        if (type == row.type) begin(who, row);
}

void beginNextMain(Player& who, int after) {
    for (const sm_activeTask& row : config().activeTask)
        if (Enum_TaskType::MainTask == row.type && row.id > after) {
            who.task.activeTaskInfo.erase(after);
            return begin(who, row);
        }
}

int* pointsOf(Info_Task& task, int type) {
    return Enum_TaskType::Day7_Sign == type   ? &task.day7Point
           : Enum_TaskType::DailyTask == type ? &task.dailyTaskPoint
           : Enum_TaskType::WeekTask == type  ? &task.weekTaskPoint
                                              : nullptr;
}
void restart(Player& who, Enum_TaskType type) {
    if (int* points = pointsOf(who.task, int(type))) *points = 0;
    std::erase_if(who.task.activePointReceived, [&](auto& box) { return box.starts_with(join(int(type), '-')); });
    beginAll(who, type);
}

void claim(Player& who, Step task, Rewarded& reply) {
    const sm_activeTask& row = task.Mo();
    for (const ItemVo& points : ParsItemContentStr(row.activePoint)) {
        if (int* sum = pointsOf(who.task, row.type)) *sum += points.count;
        if (Enum_TaskType::Day7_Sign != row.type) who.privateState.battlePass_taskPoint += points.count;
        reply.reward.push_back(points.ToString());
    }
    give(who, reply, ParsItemContentStr(row.prizes));
    who.task.activeTaskInfo[task.uid].state = Step::claimed;
    if (Enum_TaskType::MainTask == row.type) beginNextMain(who, task.uid);
}
bool begun(const Player& who, const Step& task) {
    const sm_activeTask& row = task.Mo();
    return Enum_TaskType::Day7_Sign != row.type || (isOpenDay7_Happy(who) && row.day <= openDays(who));
}
}  // namespace

void happened(Player& who, E_TaskCmd what, int times, int gate) {
    for (auto& [_, task] : who.task.activeTaskInfo) {
        const sm_activeTask& row = task.Mo();
        if (int(what) == row.cmd && (row.paras.empty() || number<int>(row.paras) == gate)) count(who, task, times);
    }
}

void renewTasks(Player& who, bool newWeek) {
    bool first = who.task.activeTaskInfo.empty();
    if (first) {
        beginAll(who, Enum_TaskType::Day7_Sign);
        beginNextMain(who, 0);
    }
    restart(who, Enum_TaskType::DailyTask);
    restart(who, Enum_TaskType::FlipCardLotteryTask);
    if (first || newWeek) restart(who, Enum_TaskType::WeekTask);
}

void taskAnswers(Answers& answer) {
    answer(LookGuangGao);
    answer(ActiveTaskRewardSettle, [](Player& who, int uid) {
        const Step* task = who.task.activeTaskInfo.find(uid);
        if (!task || !begun(who, *task)) throw Refused{ErrCode::task_NoExist};
        if (task->state == Step::claimed) throw Refused{ErrCode::task_PriceRepeatReviced};
        if (!task->isFinish()) throw Refused{ErrCode::task_CanotPriceReviced};
        Task_ret reply;
        claim(who, *task, reply);
        return reply;
    });
    answer(TaskPrizesAllreceived, [](Player& who, Enum_TaskType type) {
        Task_ret reply;
        auto tasks = who.task.activeTaskInfo;
        for (auto& [_, task] : tasks)
            if (int(type) == task.Mo().type && task.isFinish() && begun(who, task)) claim(who, task, reply);
        if (reply.reward.empty()) throw Refused{ErrCode::task_CanotPriceReviced};
        return reply;
    });
    answer(ReceiveActivePointBoxReward, [](Player& who, Enum_ActiveType type, int points) {
        for (auto& box : boxList(type, who)) {
            if (box.mo->pointId != points) continue;
            if (!box.isCanReceived(who)) throw Refused{ErrCode::task_CanotPriceReviced};
            if (box.isHasReceived(who)) throw Refused{ErrCode::task_PriceRepeatReviced};
            who.task.activePointReceived.push_back(join(int(type), '-', points));
            Task_ret reply;
            give(who, reply, ParsItemContentStr(box.mo->reward));
            return reply;
        }
        throw Refused{ErrCode::task_NoExist};
    });
}
