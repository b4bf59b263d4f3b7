#pragma once
// How the figures and things of a fight move: each is one painted picture, which is lifted, squashed, turned and bent.
#include "engine/draw/sheet.hpp"
#include "engine/draw/steps.hpp"
#include "engine/world/entity.hpp"

class World;

// What a figure does: a row of its Sheet.
enum class RoleRow : uint8_t {
    moving,   // or waiting, while it doesn't get on
    falling,  // over, and shrinking to nothing: the living matter
    leap,
    lying,        // falls over, and stays
    bossFalling,  // over, and fading, while a ring of light spreads from it
};
bool fallsAsBoss(const Sheet&);

// How a moment of the row differs from the picture. Lengths are parts of its height; it is squashed towards its feet.
struct Pose {
    float lift = 0, wide = 1, high = 1, turn = 0, alpha = 1;
};
Pose poseOf(const Sheet&, float part);
Step stepOf(const Sheet&, float part);
float partOf(const Sheet&, Entity self, double time);  // of its row, 0 to 1
float leftOf(const Sheet&, float part);                // of its size
// Nobody comes or goes within one frame. These count for all that somebody wears, too.
float grownOf(const Sheet&);  // the part of his size that who stands on the ground has when he comes
float seenOf(const Sheet&);   // the alpha of what its time ends
float burstSize(float part);  // of what grows ever slower

void SheetSystem(World&, float dt);  // the frames of sheets that have a speed
