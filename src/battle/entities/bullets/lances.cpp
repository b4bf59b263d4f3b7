#include "battle/entities/bullets/steps.hpp"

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
