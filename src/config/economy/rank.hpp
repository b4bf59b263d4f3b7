#pragma once
// The honour boards and the world boss.
#include "foundation/listTexts.hpp"

struct sm_rank_fightpowerreward {
    RECORD(sm_rank_fightpowerreward);
    FIELD(int, id);          // unused
    FIELD(int, fightPower);  // the first player to reach it is named on the board, then everybody may claim
    FIELD(Text, name);
    FIELD(Pairs, reward);
};

struct sm_rank_passgatereward {
    RECORD(sm_rank_passgatereward);
    FIELD(int, id);  // unused
    FIELD(int, passGateId);
    FIELD(Text, name);
    FIELD(Pairs, reward);
};

struct sm_worldboss_turnnum {  // a round
    RECORD(sm_worldboss_turnnum);
    FIELD(int, turnId);
    FIELD(Text, startTs);  // unix seconds
    FIELD(Text, endTs);
    FIELD(int, gateId);
    FIELD(int, bossId);   // monster
    FIELD(int, orderId);  // its milestones
};

struct sm_worldboss_demagereward {  // milestones of damage in one round, rising
    RECORD(sm_worldboss_demagereward);
    FIELD(int, id);           // unused
    FIELD(int, demageValId);  // damage
    FIELD(Pairs, reward);
    FIELD(int, orderId);
};

struct sm_worldboss_rankreward {
    RECORD(sm_worldboss_rankreward);
    FIELD(int, id);
    FIELD(int, rank_start);  // both ranks are included
    FIELD(int, rank_end);
    FIELD(Pairs, reward);
};
