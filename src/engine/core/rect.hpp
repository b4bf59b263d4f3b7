#pragma once
// Places on the canvas: x to the right, y down, the canvas being 1080 units wide.
#include "engine/core/angle.hpp"

struct Point {
    float x = 0, y = 0;
    constexpr float& operator[](int axis) { return axis ? y : x; }
    constexpr float operator[](int axis) const { return axis ? y : x; }
    friend constexpr Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Point operator*(Point a, float k) { return {a.x * k, a.y * k}; }
    bool operator==(const Point&) const = default;
};

// A clockwise rotation around the origin. Its sine and cosine are computed once for many points.
struct Turn {
    float cosine = 1, sine = 0;
    Turn() = default;
    explicit Turn(float degrees)
        : cosine(std::cos(degrees * radiansPerDegree)), sine(std::sin(degrees * radiansPerDegree)) {}
    Point operator()(Point p) const { return {p.x * cosine - p.y * sine, p.x * sine + p.y * cosine}; }
};

struct Rect {
    float x = 0, y = 0, w = 0, h = 0;
    constexpr float right() const { return x + w; }
    constexpr float bottom() const { return y + h; }
    constexpr Point corner() const { return {x, y}; }
    constexpr Point size() const { return {w, h}; }
    constexpr Point middle() const { return {x + w / 2, y + h / 2}; }
    constexpr bool has(Point at) const { return at.x >= x && at.y >= y && at.x < right() && at.y < bottom(); }
    constexpr Rect grown(float by) const { return {x - by, y - by, w + 2 * by, h + 2 * by}; }
    friend constexpr Rect operator*(Rect r, float k) { return {r.x * k, r.y * k, r.w * k, r.h * k}; }
    bool operator==(const Rect&) const = default;
};
