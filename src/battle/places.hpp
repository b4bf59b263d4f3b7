#pragma once
// Places by the shape of the ground: an open field, an upright strip, a closed arena, or strips to left and right.
#include "battle/fight.hpp"

Vec3 anyDirection();
Vec3 somewhereAround(Vec3 middle, float least, float most);

Vec3 GetSceenInPos(Vec3, float z);               // kept within the playable area
Vec3 GetSeenOutPos(Vec3 hero, float offsetDis);  // where a monster appears: just outside the view
Vec3 GetSeenOutBoxPos(Vec3 hero);                // where a wood box appears
