#include "battle/entities/bullets/steps.hpp"
#include "engine/world/body.hpp"

// A brick is thrown up and falls. It breaks when its hits are used up.
void SkillQZSystem(World& world, float dt) {
    for (auto [self, at, brick] : world.each<Transform, SkillQZComponentData>()) {
        if (!brick.bMove) {
            if (starts(at, brick, dt, owner(brick).pos))
                world.later().add(self, Thrown{.velocity = {float(brick.horizontalRandom), brick.speed, 0},
                                               .spin = float(brick.angularRandom) * degreesPerRadian,
                                               .gravity = 3});
            continue;
        }
        keepToHalf(at, brick);
        ends(world, self, brick, dt);
        for (Entity monster : entered(world, self)) {
            hit(world, monster, brick, {QingZhuan});
            if (--brick.bullet_damageTimes > 0) continue;
            world.requests<EffectCreateRequest>().push({at.pos, QingZhuanPoSuiEffect, 1, 1});
            world.later().destroy(self);
        }
    }
}
