#pragma once
// Places by the shape of the ground: an open field, an upright strip, a closed arena, or strips to left and right.
#include "battle/fight.hpp"

Vec3 anyDirection();
Vec3 somewhereAround(Vec3 middle, float least, float most);

Vec3 GetSceenInPos(Vec3, float z);    // kept within the playable area
Vec3 heldInside(Vec3 from, Vec3 to);  // pushes don't leave the playable area, but may enter it
Vec3 insideFence(Vec3);               // of a boss, if there is one

// Places outside the hero's view.
Camera widestView();  // at its final size: what appears now must still be out of sight when the view has grown
// Where a monster appears: half a unit behind the edge, and up to `offsetDis` further.
Vec3 GetSeenOutPos(Vec3 hero, float offsetDis);
bool isOutOfSight(Vec3 monster);           // all of it, unless it is large
bool isLeftBehind(Vec3 monster);           // further out than most monsters appear
Vec3 besideView(bool farSide, float out);  // on a strip: ahead of the hero or behind him
Vec3 GetSeenOutBoxPos(Vec3 hero);          // where a wood box appears
