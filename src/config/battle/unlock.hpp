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
    enum Condition {    // and its parameter
        gateFought = 1,
        gatePassed = 2,
        ownsEquipment = 3,
        playerLevel = 4,
        challengeBeyond = 5  // "gate,state": the gate's challenges have got further than `state`
    };
    RECORD(sm_fun_unlock);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(Text, iconName);    // for the unlock pop-up; empty: the picture of its button
    FIELD(Text, moduleName);  // the window that holds the function's button
    FIELD(Text, cmptPath);    // the button's image below it
    FIELD(int, unlockType1);  // unlocked when either condition holds
    FIELD(Text, unlockParas1);
    FIELD(int, unlockType2);
    FIELD(Text, unlockParas2);
    FIELD(int, unlockIndex);  // order of the unlock pop-ups
    FIELD(int, unlockTip);    // unused
};

struct sm_subfun_unlock {  // a tab below a main function, by E_SubFunUnlockType
    enum Open {
        inFirstDays = 1,  // of a new player
        whileGiftsWait = 2,
        fromStart = 3,  // from startTs on
        untilEnd = 4,   // from startTs until endTs
        always = 5,
        fromStart2 = 6,
        whilePrizesWait = 7,
        always2 = 8
    };
    RECORD(sm_subfun_unlock);
    FIELD(int, id);
    FIELD(Text, name);      // as players know it
    FIELD(int, funTypeId);  // its main function
    FIELD(int, type);       // when it is open
    FIELD(Text, startTs);
    FIELD(Text, endTs);
    FIELD(Text, ts);          // days
    FIELD(Text, icon);        // unused
    FIELD(Text, desc);        // unused
    FIELD(int, unlockIndex);  // unused
};
