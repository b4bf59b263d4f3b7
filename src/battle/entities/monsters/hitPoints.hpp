#pragma once
#include <algorithm>
#include <limits>

#include "battle/fight.hpp"

// Whatever hurts a monster takes its hit points here. A boss in his first form keeps those at which the second one
// comes: killed before, he would leave the fight waiting for it.
inline void loseHitPoints(MonsterData& monster, int64_t damage) {
    bool transforms = monster.monsterType == Boss && monster.bossBianshen == 1;
    int64_t least = transforms ? int(fight.bossBianHpPer * float(monster.maxHP)) : std::numeric_limits<int>::min();
    monster.hp = int(std::max(monster.hp - damage, least));
}
