/*
 * Queues one parked storm for each bullet of the cast. Both forms share the same Storm base with
 * its hit box delay, and the super form differs in its component and template.
 */
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

void castSandStorms(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        Storm storm{bullet(data, hero, i)};
        storm.hitBoxDelay = data.hitBoxDelay;
        if (!data.super())
            world.later().copy(templates["LiuShaManTianEntity"], LSMTComponentData{storm}, parked(hero));
        else
            world.later().copy(templates["LiuShaManTianSuperEntity"], LSMTSuperComponentData{storm}, parked(hero));
    }
}
