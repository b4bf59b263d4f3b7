#pragma once
// Tasks, and the boxes that their activity points open.
#include "net/command.hpp"

struct sm_activepointreward;

namespace TaskProc {

inline constexpr Command<Rewarded(int uid)> ActiveTaskRewardSettle{CmdCode::cmd_task_receiveActiveTaskReward,
                                                                   gifts | "privateState"};
inline constexpr Command<Rewarded(Enum_ActiveType, int pointId)> ReceiveActivePointBoxReward{
    CmdCode::cmd_task_receiveActivePointBoxReward, gifts | "privateState"};
inline constexpr Command<Rewarded(Enum_TaskType)> TaskPrizesAllreceived{
    CmdCode::cmd_task_prizesAllreceived, gifts | "privateState"};  // all that are finished

inline constexpr Command<Ret_null()> LookGuangGao{CmdCode::cmd_task_lookGuangGao, "task"};  // an advert was watched

std::optional<Ins_TaskStep_Active> GetTaskInfo(const Player& = mine());  // the player's current main task

// How far `points` lie on the way from one box to the next: 0 before the first one, above 1 beyond the second.
inline float wayBetween(int box, int next, int points) {
    return points > box ? float(points - box) / float(next - box) : 0;
}

struct ActivePointBoxInfo {
    const sm_activepointreward* mo = nullptr;
    float progress = 0;  // on the way from the previous box; above 1 beyond this one

    std::string key() const;  // its name in the player's record, once it is claimed
    bool isCanReceived(const Player& = mine()) const;
    bool isHasReceived(const Player& = mine()) const;
    bool isWaiting(const Player& who = mine()) const { return isCanReceived(who) && !isHasReceived(who); }
};
int Info_Task::*activePoints(Enum_ActiveType);  // the player's sum of them; null for other tasks
int curActivePoint(Enum_ActiveType, const Player& = mine());
std::vector<ActivePointBoxInfo> boxList(Enum_ActiveType, const Player& = mine());

int64_t refershDownTs(Enum_ActiveType);  // when the daily or weekly tasks start again

// The seven-day carnival
bool isOpenDay7_Happy(const Player& = mine());
int openDays(const Player& = mine());  // how many of its days have begun, 0 to 7

// Red dots
bool isExistUnawardedBox(Enum_ActiveType);
bool isExistFinishTask(Enum_ActiveType);

}  // namespace TaskProc
