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

std::vector<const MonsterData*> foes(World& world, int playerID) {
    std::vector<const MonsterData*> all;
    auto add = [&all](const MonsterData& monster) {
        if (!monster.isDie) all.push_back(&monster);
    };
    if (playerID)
        for (auto [self, monster] : world.each<MonsterData, RedCampData>()) add(monster);
    else
        for (auto [self, monster] : world.each<MonsterData, BuleCampData>()) add(monster);
    return all;
}

const MonsterData* randomFoe(World& world, int playerID) {
    auto all = foes(world, playerID);
    return all.empty() ? nullptr : all[size_t(battleRandom.below(int(all.size())))];
}

const MonsterData* secondNearest(World& world, Vec3 from, int playerID) {
    const MonsterData *nearest = nullptr, *second = nullptr;
    float least = std::numeric_limits<float>::max(), next = least;
    for (const MonsterData* monster : foes(world, playerID)) {
        float away = distance(monster->pos, from);
        if (away < least)
            second = std::exchange(nearest, monster), next = std::exchange(least, away);
        else if (away < next)
            second = monster, next = away;
    }
    return second;
}
