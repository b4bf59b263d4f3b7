#pragma once
// How a monster loses hit points, whatever hurts it, and falls when none are left.
#include "battle/fight.hpp"

struct By {
    int side = 0;  // whose hit it is
    eSkillType skill = SkillNone;
    // In a duel only a hit brings experience and sends monsters. Kills by a bomb are never counted.
    enum { hit, fire, bomb } cause = hit;
};
bool hurt(World&, MonsterData&, int64_t damage, By);  // true when it fell just now

// Kills small and big monsters. They drop their loot, but don't count as kills.
void explodeBomb(World&);

// The world boss can't be killed: only the damage dealt counts.
inline bool keepsHitPoints(const MonsterData& monster) { return monster.isLarge() && mode(E_FightModel::WorldBoss); }
