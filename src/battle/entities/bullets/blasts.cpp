#include "battle/entities/bullets/steps.hpp"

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
