#pragma once
// The other players on the boards are invented. Who they are never changes. Their progress follows from the time since
// the player's first login, as if they had all started together.
#include "player/player.hpp"

namespace rivals {
const std::vector<Player>& around(const Player&);  // valid until the next call; they progress every hour
// A rival's best damage in a round of which the share `passed` (0 to 1) is over. 0 before the rival's first fight.
double worldBossDamage(const Player& rival, int round, double passed);
}  // namespace rivals
