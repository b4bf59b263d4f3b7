#include "battle/entities/bullets/steps.hpp"

#include <limits>

#include "battle/entities/skills/emitters.hpp"
#include "battle/entities/world/effects.hpp"
#include "engine/core/random.hpp"

void addedBlast(World& world, const Transform& at, const Bullet& from, int extraSkill) {
    const EcsSkillMo* added = owner(from).extraSkills.find(extraSkill);
    if (!added) return;
    SkillBoomComponentData boom = blast(bullet(*added, owner(from), 0), MoZhang);
    boom.explodeRange = added->bullet_explodeRange;
    world.later().copy(templates["MoZhangBoomEntity"], boom, EffectDeletData{0.5f},
                       Transform{.pos = at.pos, .scale = boom.explodeRange});
}

const Foe* randomFoe(const sPlayerAttribute& side) {
    return side.foes.empty() ? nullptr : &side.foes[size_t(battleRandom.below(int(side.foes.size())))];
}

const Foe* secondNearest(const sPlayerAttribute& side, Vec3 from) {
    const Foe *nearest = nullptr, *second = nullptr;
    float least = std::numeric_limits<float>::max(), next = least;
    for (const Foe& foe : side.foes) {
        float away = distance(foe.pos, from);
        if (away < least)
            second = std::exchange(nearest, &foe), next = std::exchange(least, away);
        else if (away < next)
            second = &foe, next = away;
    }
    return second;
}
