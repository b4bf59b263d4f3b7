#pragma once
// What heroes, pets and monsters have in common: how they walk, play their rows and flash.
#include <cmath>

#include "battle/draw/poses.hpp"
#include "battle/fight.hpp"

// An animation of a role.
struct Row {
    RoleRow number;
    bool once = false;  // holds the last frame
    float speed = 0;    // frames a second; 0 leaves them to the system that plays it
};
namespace rows {
inline constexpr Row moving{RoleRow::moving}, falling{RoleRow::falling, true, 12}, leap{RoleRow::leap, true},
    lying{RoleRow::lying, true, 12},  // for who may rise again
    bossFalling{RoleRow::bossFalling, true, 12};
}  // namespace rows

// Changes nothing while the same row plays. A new row also ends a pause, or a frozen monster would never fall.
inline void play(Sheet& look, const Row& row) {
    if (look.row == row.number) return;
    look.fallsFrom = poseOf(look, look.frame / float(look.columns)).lift;
    look.row = row.number, look.once = row.once, look.speed = row.speed;
    look.frame = 0;
    look.paused = false;
}

// A pulse of colour: rises to its peak and falls again within its time.
struct RoleColorData {
    Color targetColor;
    float colorTime = 0;
    float colorMultiple = 1;  // the peak; what is above 1 shines longer
    float passed = 0;
};
// One runs to its end before the next begins, or whoever is under steady fire would tremble.
inline void flash(World& world, Entity role, const RoleColorData& light) {
    if (!world.has<RoleColorData>(role)) world.later().add(role, light);
}

// Draws what stands lower on the screen in front.
inline constexpr float depthOfHeight = 0.0001f;

inline void standAt(Transform& at, float x, float y) { at.pos = {x, y, y * depthOfHeight}; }

// Steps go with the way, or feet would slide over the ground.
inline void walk(Transform& at, Sheet& look, Vec3 direction, float way) {
    if (direction && way > 0) {
        float pace = look.motion == Motion::hopper ? 6 : 15;  // frames for a way as long as it is high
        look.frame += pace * way / look.size;
        if (look.frame >= look.columns) look.frame -= look.columns;
        look.rest = 0;
    }
    // Straight up and down he keeps his side: no thumb is steady enough, and he would turn from step to step.
    constexpr float steep = 0.105f;  // six degrees
    if (std::abs(direction.x) > steep * std::abs(direction.y)) look.mirrored = direction.x < 0;
    standAt(at, at.pos.x + direction.x * way, at.pos.y + direction.y * way);
}
