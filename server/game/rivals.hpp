#pragma once
// The other players of this server are made up. Who they are never changes; how far they are follows from the time
// since the player came, so that he always stands among people who began when he did.
#include "player/player.hpp"

namespace rivals {
const std::vector<Player>& around(const Player&);  // until the next call; they move on by the hour
// The best that he has dealt in a round of which so much has passed, 0 to 1. 0 while he hasn't come yet.
double worldBossDamage(const Player& rival, int round, double passed);
}  // namespace rivals
