#include "battle/entities/bullets/steps.hpp"

// Fire aura: goes where its hero goes.
void SkillSHZSystem(World& world, float dt) {
    for (auto [self, at, aura] : world.each<Transform, SkillSHZComponentData>()) {
        if (waits(at, aura, dt, owner(aura).pos)) continue;
        at.pos = owner(aura).pos;
        at.scale = aura.scale;
        if (ends(world, self, aura, dt)) continue;
        aura.timer += dt;
        if (burns(world, self, aura, aura.timer >= aura.interval, {ShenHuoZhao})) aura.timer = 0;
    }
}

// Shock wave: stays where it was cast, and hits what it reaches once.
void SkillZJFBSystem(World& world, float dt) {
    for (auto [self, wave] : world.each<SkillZJFBComponentData>()) {
        if (ends(world, self, wave, dt)) continue;
        hitEntered(world, self, wave, {QiangLiChongjibo});
    }
}
