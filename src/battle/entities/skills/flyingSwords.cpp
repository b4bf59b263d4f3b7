/*
 * Queues the swords of one cast, with a component and a template of their own for the super form.
 */
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "engine/core/random.hpp"

// Nobody aims the swords: they leave anywhere, the super ones evenly to all sides.
void castFlyingSwords(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        Bullet sword = bullet(data, hero, i);
        if (!data.super()) {
            // Drawn after the damage roll in bullet; swapping them would change what battleRandom
            // yields for both.
            point(sword, battleRandom.fraction() * 360);
            world.later().copy(templates["FeiJianEntity"], SkillFeiJianComponentData{sword}, parked(hero));
        } else {
            // Four swords leave at 0, 90, 180 and 270 degrees.
            point(sword, 360.0f / float(n) * float(i));
            world.later().copy(templates["FeiJianSuperEntity"], SkillFeiJianSuperComponentData{sword}, parked(hero));
        }
    }
}
