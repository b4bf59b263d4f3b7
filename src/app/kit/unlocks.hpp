#pragma once
// What the server has noted as new and the player was not told yet.
#include "engine/scene/routine.hpp"

// A new level, then heroes, functions and skills, then the guide that waits. Arrives when the last pop-up is closed; a
// second call waits for the same ones.
Answer<> showUnlocks();

Answer<> showHero(int id);  // whom the player has just won, then the rest
