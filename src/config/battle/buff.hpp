#pragma once
#include "engine/core/record.hpp"

// What lasts for a while after a hit, a kill or an effect.
struct sm_buff {
    RECORD(sm_buff);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(Text, desc);          // unused
    FIELD(Text, attachTarget);  // E_BuffTagetType names: big monsters and bosses only when named
    FIELD(Text, actionType);    // an E_BuffEffectType name
    // bleed: share of the monster's hit points a tick; moderate: share of speed lost; attract: pull speed;
    // regainHP: share of the hero's hit points; variable: the predicate that acts as long
    FIELD(float, actionParam1);
    FIELD(float, actionParam2);    // attract: range; regainHP: chance in percent
    FIELD(float, lifeTime);        // seconds; on a hero 0 is for ever
    FIELD(float, effectInterval);  // seconds between two bleed ticks
    FIELD(int, effectTimes);       // a hero's buff ends after more than that many effects, 0 never
    FIELD(Text, displayType);      // an E_BuffDisplayType name
};
