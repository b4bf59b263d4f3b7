#pragma once
#include "engine/core/record.hpp"

namespace story {
struct NoKey {
    RECORD(NoKey);
};
struct Id {
    RECORD(Id);
    FIELD(int, id);
};

// A line of a full-screen story, or of speech during a fight.
template <class Key>
struct Line : Key {
    RECORD(Line, Key);
    FIELD(int, gateId);
    FIELD(int, stage);
    FIELD(int, order);        // from 1
    FIELD(bool, isKeyOrder);  // the last line asks for one more click
    FIELD(int, position);     // unused
    FIELD(int, fireTs);       // speech: due from this wave on
    FIELD(int, leftright);    // ETaskDialogPosType
    FIELD(Text, icon);        // unused
    FIELD(Text, speakerRes);  // portrait; in speech none is the current hero
    FIELD(Text, speakerAnim);
    FIELD(Text, backgroundRes);
    FIELD(Text, backgroundAnim);
    FIELD(int, shake);         // unused
    FIELD(Text, dialogue);     // name:words; "NickName" is the player's name
    FIELD(Text, presentItem);  // unused, and so on to recycleEffect
    FIELD(Text, presentEffect);
    FIELD(Text, havingItem);
    FIELD(Text, recycleItem);
    FIELD(Text, recycleEffect);
    FIELD(float, printTime);         // seconds a character
    FIELD(int, AnimLoop);            // unused
    FIELD(Text, selectOrder);        // unused
    FIELD(int, nextOrder);           // unused
    FIELD(int, selectType);          // unused
    FIELD(Text, changeEffectStart);  // unused
    FIELD(Text, changeEffectEnd);    // two characters or more: the words appear at once
    FIELD(Text, enableSpawnerId);    // not empty: as isKeyOrder
};
}  // namespace story

// A full-screen story of a gate: stage 1 before the fight, 2 after a won one, others when a wave asks for them.
struct sm_plot : story::Line<story::NoKey> {
    RECORD(sm_plot, story::Line<story::NoKey>);
};

// Words in a bubble while the fight goes on, of stages above 2.
struct sm_plots : story::Line<story::Id> {
    RECORD(sm_plots, story::Line<story::Id>);
};

const sm_plot* GetDialog(int gateId, int stageIndex, int num);  // a line of a story, none after the last
