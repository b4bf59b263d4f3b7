#pragma once
// Things of the ground that charge up and then help the hero.
#include "battle/fight.hpp"

struct JiGuanData {
    int jiguanType = PenHuo;
    float curTime = 0;  // charged so far; of an open fire spout what is left
    bool open = false;  // charged
    Entity progressEntity, fullEffectEntity;
};
