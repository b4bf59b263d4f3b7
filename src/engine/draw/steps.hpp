#pragma once
// Figures are painted once, standing. Their steps are bent out of that picture.
#include <cmath>
#include <cstdint>

struct Bitmap;
enum class Motion : uint8_t;  // of a Sheet, which windows needn't know

struct Step {
    static constexpr int count = 8;           // in a row
    static constexpr float room = 1 / 16.0f;  // around the picture, as a part of its height: limbs reach beyond it
    Motion motion{};                          // still
    uint8_t number = 0;
};

Bitmap bent(const Bitmap& picture, float scale, Step);

// They close their eyes for a moment every three seconds.
inline bool blinks(double time) { return std::fmod(time, 3) < 0.12; }
