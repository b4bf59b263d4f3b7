#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "engine/core/random.hpp"

// Bricks are tossed up one after another, a little to this or that side. The super form sends seal bolts all around.
void castBricks(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        if (data.super()) {
            SkillSFKDYComponentData bolt{bullet(data, hero, i)};
            point(bolt, 360.0f / float(data.bullet_num) * float(i));
            world.later().copy(templates["SiFangKongDongYinEntity"], bolt, parked(hero));
        } else {
            SkillQZComponentData brick{bullet(data, hero, i + 1)};
            brick.horizontalRandom = battleRandom.below(6) - 3;
            brick.angularRandom = battleRandom.below(10) - 5;
            world.later().copy(templates["QingZhuanEntity"], brick, parked(hero));
        }
    }
}
