#pragma once
// The activity hub: sign-in, online gifts, passes and limited packs. Its windows list rows in the order of the tables.
#include "foundation/listTexts.hpp"

struct sm_activity {  // unused
    RECORD(sm_activity);
    FIELD(int, id);
    FIELD(int, typeId);
    FIELD(Text, name);
    FIELD(int, startts);
    FIELD(int, endts);
    FIELD(int, isNew);
    FIELD(int, inPanel);
    FIELD(int, isSelected);
    FIELD(Text, desc);
    FIELD(Text, pic);
    FIELD(Text, icon);
    FIELD(Text, hidden_plat);
    FIELD(Date, lastupdate);
};

struct sm_activity_day7 {  // seven-day sign-in, by day
    RECORD(sm_activity_day7);
    FIELD(int, tid);  // unused
    FIELD(int, day);
    FIELD(Pairs, reward);
    FIELD(Text, reward_high);  // unused
    FIELD(Text, desc);         // unused
};

struct sm_activity_day7sign_newplayer {  // the same for new players
    RECORD(sm_activity_day7sign_newplayer);
    FIELD(int, tid);  // unused
    FIELD(int, day);
    FIELD(Pairs, reward);
    FIELD(Text, desc);  // unused
};

// Boxes for days signed in. Every loop has those of 2, 4, 6 and 8 days, then the next multiple of 10.
struct sm_active_day7_accumulate {
    RECORD(sm_active_day7_accumulate);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Pairs, reward);
};

struct sm_activity_onlinegift {
    RECORD(sm_activity_onlinegift);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(int, onlineSec);  // seconds online that earn it
    FIELD(Text, name);      // unused
    FIELD(Text, icon);      // unused
    FIELD(Text, desc);      // unused
    FIELD(Pairs, rewardstr);
};

// A step of a season pass. What the player took is kept as "type-1-typeId" (free) and "type-2-typeId" (paid).
struct sm_activity_battlepass {
    RECORD(sm_activity_battlepass);
    FIELD(int, id);
    FIELD(int, type);    // E_SubFunUnlockType: 9 activity points, 10 stamina spent, 11 gates passed
    FIELD(int, typeId);  // the points or stamina that reach it; for gates the gate
    FIELD(Text, name);
    FIELD(Pairs, rewards_1);  // free
    FIELD(Pairs, rewards_2);  // for owners of the pass
};

// The same rows, grouped by pass.
struct sm_activity_battlepass_type : sm_activity_battlepass {
    RECORD(sm_activity_battlepass_type, sm_activity_battlepass);
};

struct sm_activity_cashmall {
    RECORD(sm_activity_cashmall);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Text, name);  // unused
    FIELD(Text, desc);  // unused
    FIELD(Pairs, reward);
    FIELD(int, limitNum);  // purchases a day
    FIELD(Pairs, cost);    // an amount of 0 is free
};

// Packs for a limited time. The server picks those on offer.
struct sm_activity_promopackinfo {
    RECORD(sm_activity_promopackinfo);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Text, name);  // unused
    FIELD(Text, desc);  // unused
    FIELD(int, type);   // unused
    FIELD(Pairs, reward);
    FIELD(int, limitNum);  // purchases a day
    FIELD(Pairs, cost);
};

// The same rows, grouped by type. Unused.
struct sm_activity_promopackinfo_type : sm_activity_promopackinfo {
    RECORD(sm_activity_promopackinfo_type, sm_activity_promopackinfo);
};
