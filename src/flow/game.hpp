#pragma once
// The game without its screen: the program, headless runs and tests share it.
#include "engine/scene/frame.hpp"

Frame gameFrame();  // without input and drawing
void startGame();   // with the loading screen; the server must be known by now
void endGame();
