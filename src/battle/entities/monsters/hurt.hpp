#pragma once
// How a monster loses hit points, whatever hurts it, and falls when none are left.
#include "battle/fight.hpp"

struct By {
    int side = 0;  // whose hit it is
    eSkillType skill = SkillNone;
    // Only a hit brings experience and monsters in a duel, and a bomb's dead don't count.
    enum { hit, fire, bomb } way = hit;
};
bool hurt(World&, MonsterData&, int64_t damage, By);  // true when it fell just now

// The world's boss can't fall: what is dealt to him is counted.
inline bool keepsHitPoints(const MonsterData& monster) { return monster.isLarge() && mode(E_FightModel::WorldBoss); }
