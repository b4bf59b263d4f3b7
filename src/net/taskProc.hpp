#pragma once
// Tasks, and the boxes that their activity points open.
#include "net/command.hpp"

struct sm_activepointreward;

namespace TaskProc {

struct Task_ret : Rewarded {
    RECORD(Task_ret, Rewarded);
    FIELD(New<int>, cash);
    FIELD(New<int>, gold);
    FIELD(New<Info_Store>, store);
    FIELD(New<Info_Task>, task);
    FIELD(New<Info_Heros>, heros);
    FIELD(New<Info_PrivateState>, privateState);
    FIELD(New<int>, tili);
    FIELD(New<int>, tili_ts);
};
inline constexpr Command<Task_ret(int uid)> ActiveTaskRewardSettle{CmdCode::cmd_task_receiveActiveTaskReward};
inline constexpr Command<Task_ret(Enum_ActiveType, int pointId)> ReceiveActivePointBoxReward{
    CmdCode::cmd_task_receiveActivePointBoxReward};
inline constexpr Command<Task_ret(Enum_TaskType)> TaskPrizesAllreceived{
    CmdCode::cmd_task_prizesAllreceived};  // all that are finished

struct Ret_Task {
    RECORD(Ret_Task);
    FIELD(New<Info_Task>, task);
};
inline constexpr Command<Ret_Task()> LookGuangGao{CmdCode::cmd_task_lookGuangGao};  // an advert was watched

std::optional<Ins_TaskStep_Active> GetTaskInfo(const Player& = me);  // the main task that the player is at

struct ActivePointBoxInfo {
    const sm_activepointreward* mo = nullptr;
    float progress = 0;  // from the box before; above 1 once it is passed

    bool isCanReceived(const Player& = me) const;
    bool isHasReceived(const Player& = me) const;
};
int curActivePoint(Enum_ActiveType, const Player& = me);
std::vector<ActivePointBoxInfo> boxList(Enum_ActiveType, const Player& = me);

int64_t refershDownTs(Enum_ActiveType);  // when daily or weekly tasks begin anew

// The seven-day carnival
bool isOpenDay7_Happy(const Player& = me);
int openDays(const Player& = me);  // its days up to this one have begun, 0 to 7

// Red dots
bool isExistUnawardedBox(Enum_ActiveType);
bool isExistFinishTask(Enum_ActiveType);

}  // namespace TaskProc
