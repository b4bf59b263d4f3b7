#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "foundation/random.hpp"

// Lightning strikes monsters close to the hero, else those on the screen.
void castLightning(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    std::vector<Vec3> close, seen;
    for (const Foe& foe : hero.foes) {
        if (distance(foe.pos, hero.pos) < 3) close.push_back(foe.pos);
        if (hero.view.InScreen(foe.pos)) seen.push_back(foe.pos);
    }
    const auto& targets = close.empty() ? seen : close;
    if (targets.empty()) return;
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        SkillSDComponentData strike{bullet(data, hero, i)};
        strike.createPos = targets[battleRandom.below(int(targets.size()))];
        strike.super = data.super();
        launch(world, data.super() ? "ShanDianLV6Entity" : "ShanDianEntity", strike);
    }
}

// --- What it throws ---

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
