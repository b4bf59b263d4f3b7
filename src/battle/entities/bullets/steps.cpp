/*
 * Blasts are queued through world.later() as copies of a template, so systems can ask for them in
 * the middle of a loop. The blast a hero adds goes the same way. The foe pickers return pointers
 * into the side's own list, to be used before that list changes.
 */
#include "battle/entities/bullets/steps.hpp"

#include <limits>

#include "battle/entities/skills/emitters.hpp"
#include "battle/entities/world/effects.hpp"
#include "foundation/random.hpp"

void explode(World& world, std::string_view look, const SkillBoomComponentData& boom, Vec3 at, float seconds) {
    world.later().copy(templates[look], boom, EffectDeletData{seconds},
                       Transform{.pos = at, .scale = boom.explodeRange});
}

void addedBlast(World& world, const Transform& at, const Bullet& from, int extraSkill) {
    if (!extraSkill) return;
    const EcsSkillMo* added = owner(from).extraSkills.find(extraSkill);
    if (!added)  // without a skill it is only an effect
        return void(world.later().copy(templates["MoZhangBoomEntity"], EffectDeletData{from.liveTime},
                                       Transform{.pos = at.pos, .scale = from.scale}));
    SkillBoomComponentData boom = blast(bullet(*added, owner(from), 0), MoZhang);
    // blast() took the range from the bullet's scale. This has to replace it before explode, which
    // also sizes the picture by it.
    boom.explodeRange = added->bullet_explodeRange;
    explode(world, "MoZhangBoomEntity", boom, at.pos, 0.5f);
}

const Foe* randomFoe(const sPlayerAttribute& side) {
    return side.foes.empty() ? nullptr : &side.foes[size_t(battleRandom.below(int(side.foes.size())))];
}

const Foe* secondNearest(const sPlayerAttribute& side, Vec3 from) {
    const Foe *nearest = nullptr, *second = nullptr;
    float least = std::numeric_limits<float>::max(), next = least;
    for (const Foe& foe : side.foes) {
        float away = distance(foe.pos, from);
        // With foes 5, 3 and 4 away, 3 pushes 5 down to second, then 4 takes its place. A tie with
        // the nearest becomes second.
        if (away < least)
            second = std::exchange(nearest, &foe), next = std::exchange(least, away);
        else if (away < next)
            second = &foe, next = away;
    }
    return second;
}
