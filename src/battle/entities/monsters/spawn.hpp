#pragma once
// The one recipe by which waves, events and duels make their monsters.
#include "battle/fight.hpp"

struct NewMonster {
    int id = 0;
    Vec3 at;
    float waitTime = 0;
    float birthTime = 0;   // seconds until it is visible
    float deleteTime = 0;  // 0: what its type has
    int bossBianshen = OnlyForm;
    int chases = 0;  // the side that it fights
};
Entity spawnMonster(World&, const NewMonster&);
