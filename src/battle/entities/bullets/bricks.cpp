#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "engine/world/body.hpp"
#include "foundation/random.hpp"

// Bricks are tossed up one after another, a little to this or that side. The super form sends seal bolts all around.
void castBricks(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        if (data.super()) {
            SkillSFKDYComponentData bolt{bullet(data, hero, i)};
            point(bolt, 360.0f / float(data.bullet_num) * float(i));
            launch(world, "SiFangKongDongYinEntity", bolt);
        } else {
            SkillQZComponentData brick{bullet(data, hero, i + 1)};
            brick.horizontalRandom = battleRandom.below(6) - 3;
            brick.angularRandom = battleRandom.below(10) - 5;
            launch(world, "QingZhuanEntity", brick);
        }
    }
}

// --- What it throws ---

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
