#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

// The fire aura has no cooldown: it burns from when it is learnt, and follows what the skill becomes. The super form
// takes the plain one's place.
void burnFireAura(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    auto flame = [&](int index) {
        SkillSHZComponentData made{bullet(data, hero, index)};
        made.interval = data.hitBoxDelay;
        return made;
    };
    int form = data.super() ? 2 : 1;
    bool changed = std::exchange(skill.count, form) != form;  // here the count is the form that burns
    for (auto [burning, aura] : world.each<SkillSHZComponentData>()) {
        if (aura.playerID != skill.playerID) continue;
        if (changed) {
            world.later().destroy(burning);
        } else if (aura.damage != data.damage || aura.scale != data.bullet_size) {
            SkillSHZComponentData now = flame(0);
            now.bMove = aura.bMove;
            now.timer = aura.timer;
            aura = now;
        }
    }
    const char* look = form == 2 ? "ShiJueShenHuoZhaoEntity" : "ShenHuoZhaoEntity";
    for (int i = 0; changed && i < data.bullet_num; i++) launch(world, look, flame(i));
}

// One shock wave a cast, at once and at every level.
void castShockWaves(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    SkillZJFBComponentData wave{bullet(skill.data, hero, 0)};
    wave.damageInfo.damageType = wave.damageInfo.bossDamageType = Common;
    world.later().copy(templates["ZhongJiFengBaoEntity"], wave,
                       Transform{.pos = {hero.pos.x, hero.pos.y, 0}, .scale = 2 * wave.scale});
}

// --- What it throws ---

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
