#pragma once
#include "battle/fight.hpp"

struct DroppedItemData {
    eDroppedItemType itemType = DropNone;
    int value = 0;  // gold, experience, or an item's id
    float moveSpeed = 8;
    enum : int { lying, recoiling, homing } moveState = lying;
    float moveSign = 0;  // below 0 while it backs away
    bool useMagnet = false;
    float seen = 0;  // seconds that a gem has lain there
};

// Boxes, bags and tools are thrown out in an arc.
struct DroppedItemAnimationData {
    float aniTime = 0;  // 0 to 1
    Vec3 startPos, controlPos, endPos;
};

struct SceenTipData {  // shows where it lies while it is off the screen
    int type = 0;      // 1 a box of skills
};
struct MagnetPickupData {};
