#pragma once
// What the player has won, and what came with it.
#include "engine/scene/obj.hpp"
#include "engine/scene/routine.hpp"
#include "player/item.hpp"

// Shows them, then all that became open with them (unlocks.hpp). Arrives when the last pop-up is closed.
Answer<> showRewards(Items);

void showContents(const Items& pack, Obj tapped);  // beside it, what is in a pack that isn't opened yet
void showPower(int old, int added);                // the fight power counts up
