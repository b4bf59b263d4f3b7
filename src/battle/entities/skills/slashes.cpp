#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

// Slash waves leave all around the hero. They home in; those of the super form curl outwards.
void castSlashWaves(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        Bullet wave = bullet(data, hero, i);
        float angle = 360.0f / float(data.bullet_num) * float(i);
        point(wave, data.super() ? angle + 90 : angle);
        if (data.super())
            world.later().copy(templates["ZhanLongJueLV6Entity"], SkillZLJLV6ComponentData{wave}, parked(hero));
        else
            world.later().copy(templates["ZhanLongJueEntity"], SkillXZLJComponentData{wave}, parked(hero));
    }
}
