/*
 * Both casts divide the full circle by the number of bullets and keep the angle in the component,
 * while the entities themselves are parked at the hero.
 */
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

// Wheels and fox fires start evenly around the hero.
void castFireWheels(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    const Prefab& look = templates[data.super() ? "FengHuoLunLV6Entity" : "FengHuoLunEntity"];
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        SkillFHLComponentData wheel{bullet(data, hero, i)};
        wheel.angle = 360.0f / float(n) * float(i);
        world.later().copy(look, wheel, parked(hero));
    }
}

void castFoxFires(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    const Prefab& look = templates[data.super() ? "YaoHuYiHuoLV6Entity" : "YaoHuYiHuoEntity"];
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        SkillYHYHComponentData fire{bullet(data, hero, i)};
        // Counts from i + 1, so three fires get 120, 240 and 360 degrees where three wheels get 0,
        // 120 and 240.
        fire.angle = 360.0f / float(n) * float(i + 1);
        fire.extraSkill = extraSkill(data, hero);
        world.later().copy(look, fire, parked(hero));
    }
}
