#pragma once
#include "engine/core/enum.hpp"
#include "foundation/listTexts.hpp"

// What ends a wave, and the values that stand behind it.
ENUM(E_WaveConditionType, int, None = 0,
     KillMonsterNumber = 1,  // monsters
     CountSeconds = 2,       // seconds
     KillMonsterId = 3,      // a monster, which may be the boss
     KillBossIdInTime = 4,   // seconds, boss
     BossHpLittleThanX = 5)  // percent

struct sm_waves {
    RECORD(sm_waves);
    FIELD(int, gateId);       // the waves of gate 1 serve every gate without its own
    FIELD(int, waveId);       // order; in the tower the layer
    FIELD(Text, monsterIds);  // monster:percent,…
    FIELD(int, minnum);       // while fewer are alive, each kind is filled up to its share of this
    FIELD(int, maxnum);       // while this many are alive, none comes
    FIELD(int, frequency);    // milliseconds between two spawns
    FIELD(int, mechanism);    // on the ground: 2 altar, 3 gold mine, others above 0 a fire spout
    FIELD(Ints, events);      // wave events
    FIELD(int, bossId);
    FIELD(int, bossId2);
    FIELD(int, isBianshen);  // form of the boss: 1 first, held at the condition's percent, 2 second
    FIELD(Text, condition);  // type:v1,v2 that ends the wave: an E_WaveConditionType
    FIELD(Text, rewards);    // of a tower layer
    FIELD(Text, rewardGem);  // unused, and so on to rewardTuZhi
    FIELD(Text, rewardItem);
    FIELD(int, rewardGold);
    FIELD(int, rewardExp);
    FIELD(Text, rewardTuZhi);
    FIELD(float, cameraControl);  // half the height of the view, in world units
    FIELD(int, warning);          // 1 many monsters, 2 boss
    FIELD(float, bornOffset);     // how far beyond the edge of the view monsters appear
    FIELD(int, boom);             // 1: clears the screen when the wave begins
    FIELD(Ints, plots);           // stories at its start, middle and end: three stages, 0 none
    FIELD(int, minTs);            // unused
};

struct sm_wave_event {
    RECORD(sm_wave_event);
    FIELD(int, eventId);
    FIELD(Text, eventType);  // WaveComing: a pack from one side; FlowerWall: a ring around the hero
    FIELD(Ints, monsterIds);
    FIELD(int, num);       // shared equally among the monsters
    FIELD(int, delay);     // milliseconds: from the start of the fight, then from the last time
    FIELD(int, repeat);    // times in all
    FIELD(int, chance);    // percent; 0 and 100 are always
    FIELD(int, duration);  // milliseconds that a runner lives
    FIELD(float, radius);  // of the ring; of a pack its depth
};
