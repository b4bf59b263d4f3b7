#include "battle/entities/bullets/steps.hpp"
#include "battle/systems.hpp"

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

// Super lance: passes through everything. Its hits count as the brick's.
void HJQLV6System(World& world, float dt) {
    for (auto [self, at, lance] : world.each<Transform, HJQLV6ComponentData>()) {
        if (!flies(world, self, at, lance, dt, owner(lance).pos)) continue;
        for (Entity monster : entered(world, self)) hit(world, monster, lance, {QingZhuan});
    }
}
