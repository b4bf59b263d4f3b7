/*
 * Fires the ice cones of a cast, and before them, on every few casts, the bolts of a second skill.
 * The count of casts lives in the SkillState, so it lasts from cast to cast.
 */
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "engine/core/random.hpp"

// Every few casts the ice cone brings the bolts of its extra skill along, which start side by side.
static void iceStorm(World& world, SkillState& cone, const sPlayerAttribute& side) {
    // With emit_number[1] at 3, two casts return here and the third goes on.
    if (++cone.count < cone.data.emit_number[1]) return;
    cone.count = 0;
    // The side must hold the extra skill itself, or no bolts come. The count is reset either way.
    const EcsSkillMo* storm = side.extraSkills.find(cone.data.extraSkillId[1]);
    if (!storm) return;
    Vec3 aimed = side.nearMonsterInfo.dir, ahead = normalized(aimed), across{-ahead.y, ahead.x, ahead.z};
    for (int i = 0, n = storm->bullet_num; i < n; i++) {
        BFBComponentData bolt{bullet(*storm, side, i)};
        float aside = n >= 2 ? battleRandom.fraction() * float(2 * n) - float(n) : 0;
        if (i > 0) bolt.createPos += across * (aside * 0.5f);
        bolt.moveDir = aimed;
        bolt.angle = angleOf(aimed);
        world.later().copy(templates["BingFengBaoEntity"], bolt, parked(side));
    }
}

void castIceCones(World& world, SkillState& skill, const sPlayerAttribute& side) {
    iceStorm(world, skill, side);
    const EcsSkillMo& data = skill.data;
    // Look and component change at different stars: at four a cone has the new look but still
    // BZComponentData.
    const Prefab& look = templates[!data.super() && data.starLv < 4 ? "BingZhuiEntity" : "BingZhui3Entity"];
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        BZComponentData cone{bullet(data, side, i)};
        point(cone, spread(aim(side), i, n, 5));  // each cone aims for itself
        if (data.starLv < 5)
            world.later().copy(look, cone, parked(side));
        else
            world.later().copy(look, BZ3ComponentData{cone}, parked(side));
    }
}
