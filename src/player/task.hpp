#pragma once
#include "player/item.hpp"

struct sm_activeTask;

struct Ins_TaskStep_Active {
    enum State { going = 2, finished, claimed };
    RECORD(Ins_TaskStep_Active);
    FIELD(int, uid);
    FIELD(int, typeId);
    FIELD(int, cur);
    FIELD(int, state);
    FIELD(int, drawTs);  // unused

    const sm_activeTask& Mo() const;
    bool isFinish() const { return state == finished; }
    int gotoType() const;  // Enum_GotoType: where its button leads; 0 once it is finished
    int max() const;
    Items reward() const;  // activity points, then prizes
};

struct Info_Task {
    using Tasks = Ordered<int, Ins_TaskStep_Active>;
    RECORD(Info_Task);
    FIELD(Tasks, activeTaskInfo);  // by uid
    FIELD(int, activeTaskLength);  // unused
    FIELD(int, day7Point);         // activity points of the seven-day carnival
    FIELD(int64_t, day7_startTs);  // 0: not open
    FIELD(int, dailyTaskPoint);
    FIELD(int, weekTaskPoint);
    FIELD(std::vector<std::string>, activePointReceived);  // claimed boxes, "Enum_ActiveType-pointId"

    // The tasks of one Enum_TaskType: claimable ones first, claimed ones last. Only the carnival uses `day`.
    std::vector<Ins_TaskStep_Active> ActiveTask_Sorted(int type, int day) const;
};
