#pragma once
#include "player/player.hpp"

// Looks who has earned an honour first, and ends a round of the world boss that is over. At login and after a won gate;
// the boards do it by themselves.
void renewRanks(Player&);
