#pragma once
// What the player has won, and what came with it.
#include "engine/scene/routine.hpp"
#include "player/item.hpp"

// Shows them, then all that became open with them (unlocks.hpp). Arrives when the last pop-up is closed.
Answer<> showRewards(Items);
