#pragma once
// Draws a fight as its camera sees it.
#include "battle/camera.hpp"

class Batch;
class World;

// Every Sheet and Label with a Transform. Away from the lamp the ground lies in the night.
void drawWorld(Batch&, const Camera&, World&, const Vec3* lamp = nullptr);
