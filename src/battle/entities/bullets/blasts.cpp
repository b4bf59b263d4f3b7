#include <limits>

#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/systems.hpp"

// A blast waits until there is a monster at all.
void SkillBoomSystem(World& world, float dt) {
    if (dt == 0 || !world.any<MonsterData>()) return;
    for (auto [self, at, blast] : world.each<Transform, SkillBoomComponentData>()) {
        blast.hitIntervalTime += dt;
        if (blast.hitNum >= 1 && blast.hitIntervalTime >= blast.hitInterval) {
            blast.hitNum--;
            blast.hitIntervalTime = 0;
            for (auto [monster, data] : world.each<MonsterData>()) {
                float away = distance(data.pos, at.pos);
                if (away > blast.explodeRange) continue;
                SkillHitData hit{.damageBuff = blast.buffId,
                                 .damageBuffPer = blast.buffPer,
                                 .skillDamageInfo = blast.damageInfo,
                                 .skillType = blast.skillType,
                                 .skillRepulseDistance = blast.repulse_distance};
                if (blast.explosionDecay && away > blast.explodeRange * 0.5f)
                    hit.skillDamageInfo.damage /= 2, hit.skillDamageInfo.bossDamage /= 2;
                world.later().add(monster, hit);
            }
        }
        if (blast.isDestroy) world.later().destroy(self);
    }
}

// Lightning lands where its target stood at the cast. Its size is also the reach of its blast.
void SkillSDSystem(World& world, float dt) {
    for (auto [self, at, strike] : world.each<Transform, SkillSDComponentData>()) {
        if (strike.bMove) {
            ends(world, self, strike, dt);
            continue;
        }
        waits(at, strike, dt, strike.createPos);
        if (!strike.bMove) continue;
        at.scale = 1;
        SkillBoomComponentData blast{.explodeRange = strike.scale,
                                     .damageInfo = strike.damageInfo,
                                     .hitNum = strike.super ? 2 : 1,
                                     .hitInterval = 0.2f,
                                     .hitIntervalTime = 0.2f,
                                     .repulse_distance = strike.repulse_distance,
                                     .skillType = ShanDian,
                                     .buffId = strike.buffId,
                                     .buffPer = strike.buffPer};
        world.later().copy(templates[strike.super ? "ShanDianLV6BoomEntity" : "ShanDianBoomEntity"], blast,
                           EffectDeletData{strike.liveTime}, Transform{.pos = strike.createPos, .scale = strike.scale});
    }
}

const MonsterData* secondNearest(World& world, Vec3 from, int playerID) {
    const MonsterData *nearest = nullptr, *second = nullptr;
    float least = std::numeric_limits<float>::max(), next = least;
    auto consider = [&](const MonsterData& monster) {
        float away = distance(monster.pos, from);
        if (away < least)
            second = std::exchange(nearest, &monster), next = std::exchange(least, away);
        else if (away < next)
            second = &monster, next = away;
    };
    if (playerID)
        for (auto [self, monster] : world.each<MonsterData, RedCampData>()) consider(monster);
    else
        for (auto [self, monster] : world.each<MonsterData, BuleCampData>()) consider(monster);
    return second;
}
