#pragma once
// News that the server has recorded and the player hasn't seen yet.
#include "engine/scene/routine.hpp"

// A new level, then heroes, functions and skills, then the guide that waits. Arrives when the last pop-up is closed; a
// second call waits for the same ones.
Answer<> showUnlocks();

Answer<> showHero(int id);  // one that the player has just won, then all other news
