#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

// The first frost star of a cast falls on the nearest monster, the others on any.
void castFrostStars(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    bool super = data.super();
    for (int i = 0; i < data.bullet_num; i++) {
        SDXXComponentData star{bullet(data, hero, i)};
        star.landing = i == 0 ? star.onNearest : star.onRandom;
        star.super = super;
        star.extraSkill = extraSkill(data, hero);
        world.later().copy(templates[super ? "ShuangDongXinXing6Entity" : "ShuangDongXinXingEntity"], star,
                           parked(hero));
    }
}
