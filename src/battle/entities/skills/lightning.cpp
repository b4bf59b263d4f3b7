/*
 * Picks the possible targets once for a cast, then lets each strike draw one of them as the place
 * where it starts.
 */
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "engine/core/random.hpp"

// Lightning strikes monsters close to the hero, else those on the screen.
void castLightning(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    std::vector<Vec3> close, seen;
    for (const Foe& foe : hero.foes) {
        if (distance(foe.pos, hero.pos) < 3) close.push_back(foe.pos);
        if (hero.view.InScreen(foe.pos)) seen.push_back(foe.pos);
    }
    const auto& targets = close.empty() ? seen : close;
    // Foes may exist but all be far and off the screen, so needsFoe in the table doesn't spare
    // this check.
    if (targets.empty()) return;
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        SkillSDComponentData strike{bullet(data, hero, i)};
        // The same foe may be drawn again.
        strike.createPos = targets[battleRandom.below(int(targets.size()))];
        strike.super = data.super();
        world.later().copy(templates[data.super() ? "ShanDianLV6Entity" : "ShanDianEntity"], strike, parked(hero));
    }
}
