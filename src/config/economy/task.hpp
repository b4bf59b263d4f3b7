#pragma once
// Tasks, and the boxes that their activity points open.
#include "engine/core/record.hpp"

struct sm_activeTask {
    RECORD(sm_activeTask);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(int, day);      // of the seven-day carnival
    FIELD(int, type);     // Enum_TaskType
    FIELD(int, cmd);      // what counts; the server knows
    FIELD(Text, paras);   // with gotoType 1 the gate that the lobby selects
    FIELD(int, num);      // how often
    FIELD(Text, prizes);  // reward
    FIELD(Text, des);
    FIELD(Text, icon);         // unused
    FIELD(Text, etc);          // unused
    FIELD(Text, activePoint);  // reward in points, shown first
    FIELD(int, gotoType);      // Enum_GotoType
    FIELD(int, next);          // unused
};

// The same rows, grouped by type. Unused.
struct sm_activeTask_type : sm_activeTask {
    RECORD(sm_activeTask_type, sm_activeTask);
};

struct sm_activepointreward {  // by type-pointId, pointId rising along each type
    RECORD(sm_activepointreward);
    FIELD(int, id);       // unused
    FIELD(int, pointId);  // points that open it
    FIELD(int, type);     // Enum_ActiveType
    FIELD(Text, reward);
    FIELD(Text, reward_show);  // its first item is shown on the box
};

struct sm_achieve_new {  // unused
    RECORD(sm_achieve_new);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(int, type);
    FIELD(int, cmd);
    FIELD(Text, paras);
    FIELD(int, num);
    FIELD(Text, prizes);
    FIELD(Text, des);
    FIELD(Text, icon);
    FIELD(Text, etc);
};
