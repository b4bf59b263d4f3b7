#pragma once
// Draws a fight as its camera sees it.
#include "battle/camera.hpp"

class Batch;
class World;

void drawWorld(Batch&, const Camera&, World&);  // every Sheet and Label with a Transform
