#pragma once
// Figures are painted once, standing. Their steps are bent out of that picture.
#include "engine/draw/bitmap.hpp"
#include "engine/draw/sheet.hpp"

struct Step {
    static constexpr int count = 8;           // in a row
    static constexpr float room = 1 / 16.0f;  // around the picture, as a part of its height: limbs reach beyond it
    Motion motion = Motion::still;
    uint8_t number = 0;
};

Bitmap bent(const Bitmap& picture, float scale, Step);
