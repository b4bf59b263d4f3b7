#pragma once
// What heroes, pets and monsters have in common: how they walk, play their rows and flash.
#include "battle/fight.hpp"
#include "engine/draw/sheet.hpp"

// The row that a role plays. Writers replace the whole record.
struct RoleAnimationData {
    int animationIndex = 0;
    bool playOnce = false;  // holds the last frame
    bool pause = false;
    bool bLastFrame = false;  // a row played once has reached its end
    int Frame = 0;            // frames a second, 0 for 6
};
namespace rows {
inline constexpr RoleAnimationData moving{0}, falling{1, true}, waiting{2}, leap{2, true, false, false, 2};
}

// A pulse of colour: rises to its peak and falls again within its time.
struct RoleColorData {
    struct {
        float r, g, b, a;
    } targetColor{1, 1, 1, 1};
    float colorTime = 0;
    float colorMultiple = 1;  // the peak
    int sigin = 0;            // 0 not started, 1 rising, -1 falling
    float colorVal = 0, colorValMultiple = 0;
    float ColorProgress(float dt);
};

// Draws what stands lower on the screen in front.
inline constexpr float depthOfHeight = 0.0001f;

inline void standAt(Transform& at, float x, float y) { at.pos = {x, y, y * depthOfHeight}; }

inline void walk(Transform& at, Sheet& look, Vec3 direction, float way) {
    if (direction.x != 0) look.mirrored = direction.x < 0;
    standAt(at, at.pos.x + direction.x * way, at.pos.y + direction.y * way);
}
