#pragma once
// Easing functions. They turn the part of the time that has passed into the part of the way, both 0 to 1.
//     tween(box, 0.3f, [=](float part) { box.scale(outBack(part)); });

constexpr float between(float from, float to, float part) { return from + (to - from) * part; }

// For a movement that takes only the time between `from` and `to`: 0 before, 1 after.
constexpr float stretch(float part, float from, float to) {
    return part <= from ? 0 : part >= to ? 1 : (part - from) / (to - from);
}

constexpr float inQuad(float t) { return t * t; }
constexpr float inBack(float t) { return t * t * (2.70158f * t - 1.70158f); }  // first goes back by a tenth
constexpr float inQuart(float t) { return t * t * t * t; }

template <float in(float)>
constexpr float out(float t) {
    return 1 - in(1 - t);
}
template <float in(float)>
constexpr float inOut(float t) {
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

constexpr float outQuad(float t) { return out<inQuad>(t); }
constexpr float inOutQuad(float t) { return inOut<inQuad>(t); }
constexpr float outBack(float t) { return out<inBack>(t); }
constexpr float outQuart(float t) { return out<inQuart>(t); }
