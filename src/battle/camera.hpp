#pragma once
// The part of the battle ground that a screen shows: world units, y up, on a canvas with y down.
#include <algorithm>

#include "engine/core/rect.hpp"
#include "engine/core/vec.hpp"

struct Camera {
    Vec3 at;
    float size = 10;    // half the height that is seen, in world units
    float figures = 1;  // enlarges what stands on the ground, for a camera that is far away
    Rect canvas{0, 0, 1080, 1920};

    float wide() const { return size * canvas.w / canvas.h; }  // half the width
    float left() const { return at.x - wide(); }
    float right() const { return at.x + wide(); }
    float bottom() const { return at.y - size; }
    float top() const { return at.y + size; }
    Vec3 inside(Vec3 p) const { return {std::clamp(p.x, left(), right()), std::clamp(p.y, bottom(), top()), p.z}; }
    bool InScreen(Vec3 p) const { return left() <= p.x && p.x <= right() && bottom() <= p.y && p.y <= top(); }
    float unit() const { return canvas.h / (2 * size); }  // canvas units of a world unit
    Point toCanvas(Vec3 p) const {
        Vec3 from = p - at;
        return {canvas.middle().x + from.x * unit(), canvas.middle().y - from.y * unit()};
    }
};
