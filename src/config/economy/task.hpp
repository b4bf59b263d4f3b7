#pragma once
// Tasks, and the boxes that their activity points open.
#include "engine/core/enum.hpp"
#include "foundation/listTexts.hpp"

enum class Enum_ActiveType : int;

// What a task counts, or the height that something must reach. The server knows; the client shows the numbers.
ENUM(E_TaskCmd, int, Login = 1, FightGate = 2, PassGate = 3, KillMonster = 4, SpendTili = 5, Sweep = 6, Challenge = 7,
     Tower = 8, EquipUpgrade = 9, EquipCompose = 10, GemSet = 11, GemCompose = 12, Evolve = 13, HeroStar = 14,
     ShopBuy = 15, BoxOpen = 16, Lottery = 17, FlipCard = 18, OnlineGift = 19, PlayerLevel = 20)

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
