#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

void castFireLances(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    float base = 0;
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        HJQComponentData lance{bullet(data, hero, i)};
        if (i == 0) base = aim(hero);  // the whole volley flies along one aim
        point(lance, spread(base, i, n, data.super() ? 10 : 5));
        if (data.super())
            launch(world, "HuoJianQiangLV6Entity", HJQLV6ComponentData{lance});
        else
            launch(world, "HuoJianQiangEntity", lance);
    }
}

// --- What it throws ---

// Fire lance: straight on until its hits are used up. Every monster entered in its last step is still hit.
void HKQSystem(World& world, float dt) {
    for (auto [self, at, lance] : world.each<Transform, HJQComponentData>()) {
        if (!flies(world, self, at, lance, dt, owner(lance).pos)) continue;
        for (Entity monster : entered(world, self)) {
            hit(world, monster, lance, {HuoJianQiang, HuoJianQiangEffect});
            if (--lance.bullet_damageTimes <= 0) world.later().destroy(self);
        }
    }
}

// The super lance and the seal bolt pass through everything. Both count as the brick's hits.
void HJQLV6System(World& world, float dt) { flyThrough<HJQLV6ComponentData>(world, dt, {QingZhuan}); }
void SkillSFKDYSystem(World& world, float dt) { flyThrough<SkillSFKDYComponentData>(world, dt, {QingZhuan}); }
