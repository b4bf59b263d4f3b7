#pragma once
// How a bullet hurts a monster: it leaves one hit record on it, and the resolver does the rest in the next step.
#include <array>

#include "battle/kinds.hpp"
#include "engine/world/world.hpp"

// One damage roll, carried unchanged from the emitter through the bullet into the hit.
struct sEcsSkillDamageInfo {
    eDamageType damageType = Common;
    eDamageType bossDamageType = Common;  // an instant kill deals a boss the plain damage
    int damage = 0;
    int bossDamage = 0;
    int GetDamage(int monsterType) const { return monsterType == Boss ? bossDamage : damage; }
    sEcsSkillDamageInfo part(float share) const {
        return {damageType, bossDamageType, int(float(damage) * share), int(float(bossDamage) * share)};
    }
    eDamageType GetDamageType(int monsterType) const { return monsterType == Boss ? bossDamageType : damageType; }
};

struct Debuff {
    int id = 0;       // 0 for none
    int percent = 0;  // its chance; 0: always, but never for what a kill heals
};

// What all that strikes carries: bullets, blasts, hits.
struct Blow {
    sEcsSkillDamageInfo damageInfo;
    float repulse_distance = 0;  // knock-back strength
    std::array<Debuff, 4> debuffs;
    int playerID = 0;  // 0 the hero's, otherwise the opponent's
};

struct HitKind {
    eSkillType skillType = SkillNone;
    eEffectType effectType = EffectCommon;
    Entity skillEntity;   // an attracting debuff pulls towards it
    float buffScale = 0;  // scales the range of its pull
};

// The single hit slot of a monster: of several hits in one step the last one recorded counts. It is never removed.
struct SkillHitData : Blow, HitKind {
    bool beHit = false;  // resolved already
};
