#include "battle/entities/bullets/steps.hpp"

#include <limits>

const MonsterData* secondNearest(World& world, Vec3 from, int playerID) {
    const MonsterData *nearest = nullptr, *second = nullptr;
    float least = std::numeric_limits<float>::max(), next = least;
    auto consider = [&](const MonsterData& monster) {
        float away = distance(monster.pos, from);
        if (away < least)
            second = std::exchange(nearest, &monster), next = std::exchange(least, away);
        else if (away < next)
            second = &monster, next = away;
    };
    if (playerID)
        for (auto [self, monster] : world.each<MonsterData, RedCampData>()) consider(monster);
    else
        for (auto [self, monster] : world.each<MonsterData, BuleCampData>()) consider(monster);
    return second;
}
