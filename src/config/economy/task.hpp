#pragma once
// Tasks, and the boxes that their activity points open.
#include "foundation/listTexts.hpp"

enum class Enum_ActiveType : int;

struct sm_activeTask {
    RECORD(sm_activeTask);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(int, day);       // of the seven-day carnival
    FIELD(int, type);      // Enum_TaskType
    FIELD(int, cmd);       // E_TaskCmd
    FIELD(Text, paras);    // of gates the one that counts, and that the lobby selects with gotoType 1; empty: any
    FIELD(int, num);       // how often
    FIELD(Pairs, prizes);  // reward
    FIELD(Text, des);
    FIELD(Text, icon);          // unused
    FIELD(Text, etc);           // unused
    FIELD(Pairs, activePoint);  // reward in points, shown first
    FIELD(int, gotoType);       // Enum_GotoType
    FIELD(int, next);           // unused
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
    FIELD(Pairs, reward);
    FIELD(Pairs, reward_show);  // its first item is shown on the box

    static std::vector<const sm_activepointreward*> GetTypePointList(Enum_ActiveType);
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
