/*
 * Fires a volley of lances as a fan around one aim; the super form doubles the width and takes
 * another component and template.
 */
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

void castFireLances(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    float base = 0;
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        HJQComponentData lance{bullet(data, hero, i)};
        if (i == 0) base = aim(hero);  // the whole volley flies along one aim
        // Two lances lie at -5 and 0 degrees from the aim, two super ones at -10 and 0.
        point(lance, spread(base, i, n, data.super() ? 10 : 5));
        if (data.super())
            world.later().copy(templates["HuoJianQiangLV6Entity"], HJQLV6ComponentData{lance}, parked(hero));
        else
            world.later().copy(templates["HuoJianQiangEntity"], lance, parked(hero));
    }
}
