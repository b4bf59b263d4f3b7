#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/templates.hpp"

// Lightning lands where its target stood at the cast. Its size is also the reach of its blast.
void SkillSDSystem(World& world, float dt) {
    for (auto [self, at, strike] : world.each<Transform, SkillSDComponentData>()) {
        if (strike.bMove) {
            ends(world, self, strike, dt);
            continue;
        }
        if (!starts(at, strike, dt, strike.createPos)) continue;
        at.scale = 1;
        SkillBoomComponentData boom = blast(strike, ShanDian);
        boom.hitNum = strike.super ? 2 : 1;
        boom.hitInterval = boom.hitIntervalTime = 0.2f;
        explode(world, strike.super ? "ShanDianLV6BoomEntity" : "ShanDianBoomEntity", boom, at.pos, strike.liveTime);
    }
}
