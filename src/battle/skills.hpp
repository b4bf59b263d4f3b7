#pragma once
// What a side owns of each active skill, and the records that all bullets share.
#include "battle/hit.hpp"
#include "battle/tables.hpp"

// Its emitter (entities/skills) counts it down and fires.
struct SkillState {
    int playerID = 0;  // 0 the hero, 1 the duel's opponent
    EcsSkillMo data;
    float cooldown = 0;  // 0: a new skill fires at once
    int count = 0;       // what its emitter counts: casts, swords, places
    bool alternate = false;
};

// What every bullet of a hero skill carries; a kind derives its component from it and adds its few fields.
struct Bullet {
    bool bMove = false;  // false: waits, hidden, for its turn in the volley
    float scale = 1;     // taken when it starts
    float speed = 0;
    Vec3 moveDir;
    float angle = 0;      // degrees
    float liveTime = 0;   // seconds of flight
    float delayTime = 0;  // seconds until it starts
    Vec3 createPos;
    int damage = 0;  // before the roll
    float repulse_distance = 0;
    sEcsSkillDamageInfo damageInfo;
    Int4 buffId{};
    Int4 buffPer{};
    int bullet_damageTimes = 0;  // hits left
    int bullet_damageCount = 0;  // hits dealt
    int skillLV = 0;
    int playerID = 0;
};
