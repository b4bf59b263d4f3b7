#pragma once
// Places on the canvas: x to the right, y down, the canvas being 1080 units wide.

struct Point {
    float x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Rect {
    float x = 0, y = 0, w = 0, h = 0;
    constexpr float right() const { return x + w; }
    constexpr float bottom() const { return y + h; }
    constexpr Point middle() const { return {x + w / 2, y + h / 2}; }
    constexpr bool has(Point at) const { return at.x >= x && at.y >= y && at.x < right() && at.y < bottom(); }
    constexpr Rect grown(float by) const { return {x - by, y - by, w + 2 * by, h + 2 * by}; }
    bool operator==(const Rect&) const = default;
};
