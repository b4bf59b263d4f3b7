#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/systems.hpp"
#include "battle/templates.hpp"

// Lightning lands where its target stood at the cast. Its size is also the reach of its blast.
void SkillSDSystem(World& world, float dt) {
    for (auto [self, at, strike] : world.each<Transform, SkillSDComponentData>()) {
        if (strike.bMove) {
            ends(world, self, strike, dt);
            continue;
        }
        waits(at, strike, dt, strike.createPos);
        if (!strike.bMove) continue;
        at.scale = 1;
        SkillBoomComponentData blast{.explodeRange = strike.scale,
                                     .damageInfo = strike.damageInfo,
                                     .hitNum = strike.super ? 2 : 1,
                                     .hitInterval = 0.2f,
                                     .hitIntervalTime = 0.2f,
                                     .repulse_distance = strike.repulse_distance,
                                     .skillType = ShanDian,
                                     .buffId = strike.buffId,
                                     .buffPer = strike.buffPer};
        world.later().copy(templates[strike.super ? "ShanDianLV6BoomEntity" : "ShanDianBoomEntity"], blast,
                           EffectDeletData{strike.liveTime}, Transform{.pos = strike.createPos, .scale = strike.scale});
    }
}
