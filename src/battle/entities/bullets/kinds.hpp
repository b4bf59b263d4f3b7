#pragma once
// The bullet kinds: each is the shared record under its own name, with the few fields that only it has.
#include "battle/skills.hpp"

struct HJQComponentData : Bullet {};     // fire lance
struct HJQLV6ComponentData : Bullet {};  // super lance: passes through any number
struct BZComponentData : Bullet {};      // ice cone
struct BZ2ComponentData : Bullet {};     // its shards
struct BZ3ComponentData : Bullet {};     // ice cone that sends a second one after the next foe
struct BFBComponentData : Bullet {};     // ice storm bolt
struct SkillSDComponentData : Bullet {   // lightning strike
    bool super = false;                  // strikes twice
};

// An area that hurts everything in it, once or several times.
struct SkillBoomComponentData {
    float explodeRange = 0;
    sEcsSkillDamageInfo damageInfo;
    bool isDestroy = false;  // the entity ends in the first step, whatever hits are left
    int hitNum = 1;
    float hitInterval = 0, hitIntervalTime = 0;
    float repulse_distance = 0;
    eSkillType skillType = SkillNone;
    bool explosionDecay = false;  // half the damage in the outer half
    Int4 buffId{}, buffPer{};
};
