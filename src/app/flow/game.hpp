#pragma once
// The game as its window, a headless run and the tests share it.
#include "engine/scene/frame.hpp"

Frame gameFrame();  // without a player and a picture
void startGame();   // with the loading screen; the server must be known by now
void endGame();
