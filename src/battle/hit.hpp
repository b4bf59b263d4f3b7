#pragma once
// How a bullet hurts a monster: it leaves one hit record on it, and the resolver does the rest in the next step.
#include <array>

#include "battle/kinds.hpp"
#include "engine/world/world.hpp"

using Int4 = std::array<int, 4>;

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

// The single hit slot of a monster: of several hits in one step the last one recorded counts. It is never removed.
struct SkillHitData {
    Entity skillEntity;    // the bullet. An attracting debuff pulls towards it
    Int4 damageBuff{};     // debuff ids, 0 for none
    Int4 damageBuffPer{};  // their chances in percent
    sEcsSkillDamageInfo skillDamageInfo;
    eSkillType skillType = SkillNone;
    eEffectType effectType = EffectCommon;
    float skillRepulseDistance = 0;  // knock-back strength
    float buffScale = 0;             // scales the range of an attracting debuff
    bool beHit = false;              // resolved already
    int playerID = 0;                // 0 the hero's hit, otherwise the opponent's
};
