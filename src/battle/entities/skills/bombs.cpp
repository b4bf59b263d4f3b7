#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

// All bombs of a cast come down where the nearest monster stands now; their hops part them.
void castMelonBombs(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    bool super = data.super();
    for (int i = 0; i < data.bullet_num; i++) {
        XGZDComponentData bomb{bullet(data, hero, i)};
        bomb.targetPoint = hero.nearMonsterInfo.pos;
        bomb.super = super;
        world.later().copy(templates[super ? "XiGuaZhaDanSuperEntity" : "XiGuaZhaDanEntity"], bomb, parked(hero));
    }
}

// Firecrackers fly as a fan towards the nearest monster, the super ones to all sides.
void castFirecrackers(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    bool super = data.super();
    float base = 0;
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        SkillBZComponentData cracker{bullet(data, hero, i)};
        if (i == 0) base = aim(hero);
        point(cracker, super ? base + 360 * float(i) / float(n) : spread(base, i, n, 12));
        cracker.tangetPos = hero.pos + cracker.moveDir * 3.5f;
        cracker.super = super;
        world.later().copy(templates[super ? "BaoZhuLV6Entity" : "BaoZhuEntity"], cracker, parked(hero));
    }
}
