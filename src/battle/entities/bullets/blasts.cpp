/*
 * Deals the damage of explosions in rounds: while the caster's side has foes, each blast counts up
 * its time, and whenever hitInterval is reached and hits are left, it strikes all foes in reach at
 * once.
 */
#include "battle/entities/bullets/steps.hpp"

// A blast waits until there is a monster at all.
void SkillBoomSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, blast] : world.each<Transform, SkillBoomComponentData>()) {
        const auto& foes = fight.side(blast.playerID).foes;
        if (foes.empty()) continue;
        blast.hitIntervalTime += dt;
        if (blast.hitNum >= 1 && blast.hitIntervalTime >= blast.hitInterval) {
            blast.hitNum--;
            blast.hitIntervalTime = 0;
            for (const Foe& foe : foes) {
                // Measured to the foe's skin, and 0 when the blast lies inside it.
                float away = std::max(distance(foe.pos, at.pos) - foe.skin, 0.0f);
                if (away > blast.explodeRange) continue;
                Blow blow = blast;
                // With a range of 4, a foe 2 away takes full damage, one 3 away half.
                if (blast.explosionDecay && away > blast.explodeRange * 0.5f)
                    blow.damageInfo.damage /= 2, blow.damageInfo.bossDamage /= 2;
                hit(world, foe.entity, blow, {blast.skillType});
            }
        }
        if (blast.isDestroy) world.later().destroy(self);
    }
}
