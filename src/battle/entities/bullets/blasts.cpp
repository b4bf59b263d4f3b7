#include "battle/entities/bullets/steps.hpp"

namespace {
// Bullets go off at the skin of a large one, whose middle may lie out of their reach.
float distanceTo(World& world, Entity self, const MonsterData& monster, Vec3 from) {
    float away = distance(monster.pos, from);
    if (monster.monsterType != BigMonster && monster.monsterType != Boss) return away;
    const Collider* body = world.find<Collider>(self);
    const Transform* at = world.find<Transform>(self);
    return body && at ? std::max(0.0f, away - body->radius * at->scale) : away;
}
}  // namespace

// A blast waits until there is a monster at all.
void SkillBoomSystem(World& world, float dt) {
    if (dt == 0 || !world.any<MonsterData>()) return;
    for (auto [self, at, blast] : world.each<Transform, SkillBoomComponentData>()) {
        blast.hitIntervalTime += dt;
        if (blast.hitNum >= 1 && blast.hitIntervalTime >= blast.hitInterval) {
            blast.hitNum--;
            blast.hitIntervalTime = 0;
            for (auto [monster, data] : world.each<MonsterData>()) {
                float away = distanceTo(world, monster, data, at.pos);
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
