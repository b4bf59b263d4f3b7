#include "engine/draw/steps.hpp"

#include <algorithm>
#include <cmath>

#include "engine/core/angle.hpp"
#include "engine/draw/bitmap.hpp"
#include "engine/draw/sheet.hpp"

namespace {
// From 0 to 1 between the two, without a sharp bend, or contours would break.
float soft(float from, float to, float at) {
    float part = std::clamp((at - from) / (to - from), 0.0f, 1.0f);
    return part * part * (3 - 2 * part);
}

// Everybody stands in his picture in the same way: -1 to 1, y down, the head above 0.3, the hands beside the body, the
// feet 0.2 beside the middle. So a place in it says what is there, and how far that is away from where it was painted.
Point walks(Point p, float t) {
    float side = std::abs(p.x), right = soft(-0.15f, 0.15f, p.x), sign = p.x < 0 ? -1.0f : 1.0f;
    auto step = [](float t) { return Point{-0.08f * std::cos(t), -0.17f * std::max(0.0f, std::sin(t))}; };
    Point feet = step(t) * right + step(t + fullTurn / 2) * (1 - right);
    Point hands{0.07f * std::cos(t - 0.5f), 0.08f * std::sin(t) * sign};  // and what they hold
    Point tail{0, 0.06f * std::sin(2 * t - 3 * side)};                    // or scarf
    Point head{-0.05f * std::sin(t), 0};                                  // above the foot on the ground
    return feet * (soft(0.38f, 0.68f, p.y) * soft(0.75f, 0.4f, side)) +
           hands * (soft(0.3f, 0.6f, side) * soft(0.05f, 0.4f, p.y) * soft(1, 0.7f, p.y)) +
           tail * soft(0.5f, 0.9f, -p.x) + head * soft(0.35f, 0, p.y);
}

// Both sides beat, the middle stays.
Point flies(Point p, float t) { return {0, 0.24f * soft(0.12f, 1, std::abs(p.x)) * std::sin(t)}; }

// What hangs below the head trails behind.
Point floats(Point p, float t) {
    return {0.06f * std::sin(t - 1.5f * (p.y + 1)) * soft(-1, 0.8f, p.y), 0.03f * std::sin(t + 2 * p.x)};
}

// The body coils from top to bottom, legs run one after the other.
Point slides(Point p, float t) {
    float leg = soft(0.35f, 0.8f, std::abs(p.x));
    return {0.05f * std::sin(t + 3 * p.y) * (1 - leg),
            0.06f * leg * std::sin(t + 9 * p.y + (p.x < 0 ? fullTurn / 2 : 0))};
}

Point moved(Point p, Step step) {
    float t = fullTurn * float(step.number) / Step::count;
    switch (step.motion) {
        case Motion::walker:
            return walks(p, t);
        case Motion::flyer:
            return flies(p, t);
        case Motion::floater:
            return floats(p, t);
        default:
            return slides(p, t);
    }
}

// Between four pixels.
Color at(const Bitmap& from, float x, float y) {
    int left = int(std::floor(x)), top = int(std::floor(y));
    if (left < 0 || top < 0 || left + 1 >= from.w || top + 1 >= from.h) return {0, 0, 0, 0};
    const Color *upper = &from.pixels[size_t(top) * from.w + left], *lower = upper + from.w;
    int right = int((x - float(left)) * 256), down = int((y - float(top)) * 256);
    auto mean = [&](uint8_t Color::*part) {
        int above = upper[0].*part * (256 - right) + upper[1].*part * right;
        int below = lower[0].*part * (256 - right) + lower[1].*part * right;
        return uint8_t((above * (256 - down) + below * down + 32768) >> 16);
    };
    return {mean(&Color::r), mean(&Color::g), mean(&Color::b), mean(&Color::a)};
}
}  // namespace

// For each pixel it looks up where it came from: only at the corners of cells, or it would take six times as long.
Bitmap bent(const Bitmap& picture, float scale, Step step) {
    constexpr int cell = 8;
    float high = float(picture.h) * scale, room = Step::room * high;
    Bitmap frame(int(float(picture.w) * scale + 2 * room), int(high + 2 * room));
    auto origin = [&](int x, int y) {
        Point half{float(picture.w) / 2, float(picture.h) / 2};
        Point p{(float(x) + 0.5f - room) / scale - half.x, (float(y) + 0.5f - room) / scale - half.y};
        return half + p - moved(p * (1 / half.y), step) * half.y - Point{0.5f, 0.5f};
    };
    for (int top = 0; top < frame.h; top += cell)
        for (int left = 0; left < frame.w; left += cell) {
            Point a = origin(left, top), b = origin(left + cell, top), c = origin(left, top + cell),
                  d = origin(left + cell, top + cell);
            for (int y = 0; y < std::min(cell, frame.h - top); y++) {
                Point from = a + (c - a) * (float(y) / cell), to = b + (d - b) * (float(y) / cell);
                Point next = (to - from) * (1.0f / cell);
                for (int x = 0; x < std::min(cell, frame.w - left); x++, from = from + next)
                    frame.at(left + x, top + y) = at(picture, from.x, from.y);
            }
        }
    return frame;
}
