/*
 * Queues the bolts of one cast, marking the super ones, which also take another template.
 */
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

// Without any monster near, the cast is lost.
void castLightningChains(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    // The table of emitters doesn't set needsFoe for this skill, so its cooldown is already spent
    // here.
    if (hero.foes.empty()) return;
    for (int i = 0; i < data.bullet_num; i++) {
        SDLComponentData bolt{bullet(data, hero, i)};
        bolt.super = data.super();
        world.later().copy(templates[bolt.super ? "ShanDianLianSuperEntity" : "ShanDianLianEntity"], bolt,
                           parked(hero));
    }
}
