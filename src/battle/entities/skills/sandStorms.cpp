#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

void CreateLiuShaManTianSystem(World& world, float dt) {
    emitter<SkillLiuShaManTianMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        const EcsSkillMo& data = skill.skillData;
        for (int i = 0; i < data.bullet_num; i++) {
            Storm storm{bullet(data, skill.playerId, hero, i)};
            storm.hitBoxDelay = data.hitBoxDelay;
            if (!data.super())
                world.later().copy(templates["LiuShaManTianEntity"], LSMTComponentData{storm}, parked(hero));
            else
                world.later().copy(templates["LiuShaManTianSuperEntity"], LSMTSuperComponentData{storm}, parked(hero));
        }
    });
}
