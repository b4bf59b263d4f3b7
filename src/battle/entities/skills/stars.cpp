#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

// The first frost star of a cast falls on the nearest monster, the others on any.
void CreateShuangDongXinXingSystem(World& world, float dt) {
    emitter<SkillShuangDongXinXingMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        const EcsSkillMo& data = skill.skillData;
        bool super = data.super();
        for (int i = 0; i < data.bullet_num; i++) {
            SDXXComponentData star{bullet(data, skill.playerId, hero, i)};
            star.landing = i == 0 ? star.onNearest : star.onRandom;
            star.super = super;
            star.extraSkill = extraSkill(data, fight.side(skill.playerId));
            world.later().copy(templates[super ? "ShuangDongXinXing6Entity" : "ShuangDongXinXingEntity"], star,
                               parked(hero));
        }
    });
}
