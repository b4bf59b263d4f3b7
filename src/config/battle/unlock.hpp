#pragma once
// What the lobby offers: announcements, functions and the activities below them. Times are unix seconds as texts.
#include "engine/core/record.hpp"

struct sm_announcement {
    RECORD(sm_announcement);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(Text, startTs);  // the first second at which it is listed
    FIELD(Text, endTs);    // the first at which it no longer is
    FIELD(Text, content);
    FIELD(Text, image);  // unused
    FIELD(Text, url);    // unused
    FIELD(int, ison);    // unused
};

struct sm_fun_unlock {  // a main function, by E_FunUnlockType
    RECORD(sm_fun_unlock);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(Text, iconName);    // for the unlock pop-up; empty: the picture of its button
    FIELD(Text, moduleName);  // the window that holds the function's button
    FIELD(Text, cmptPath);    // the button's image below it
    // Unlocked when either condition holds: 1 gate fought, 2 gate passed, 3 owns a piece of equipment,
    // 4 player level, 5 "gate,state": the gate's challenges have got further than `state`
    FIELD(int, unlockType1);
    FIELD(Text, unlockParas1);
    FIELD(int, unlockType2);
    FIELD(Text, unlockParas2);
    FIELD(int, unlockIndex);  // order of the unlock pop-ups
    FIELD(int, unlockTip);    // unused
};

struct sm_subfun_unlock {  // a tab below a main function, by E_SubFunUnlockType
    RECORD(sm_subfun_unlock);
    FIELD(int, id);
    FIELD(Text, name);      // as players know it
    FIELD(int, funTypeId);  // its main function
    FIELD(int, type);       // open: 3, 6 from startTs on; 4 until endTs; 5, 8 always; others by their kind
    FIELD(Text, startTs);
    FIELD(Text, endTs);
    FIELD(Text, ts);          // days
    FIELD(Text, icon);        // unused
    FIELD(Text, desc);        // unused
    FIELD(int, unlockIndex);  // unused
};
