#include "battle/draw/poses.hpp"

#include <algorithm>
#include <cmath>

#include "engine/core/angle.hpp"
#include "engine/scene/ease.hpp"
#include "engine/world/world.hpp"

namespace {
bool isRole(Motion motion) { return motion >= Motion::walker && motion <= Motion::hopper; }
bool isInTheAir(Motion motion) { return motion == Motion::flyer || motion == Motion::floater; }
// Whoever has wings uses them in one place, too.
bool waits(const Sheet& sheet) {
    return sheet.row == RoleRow::moving && sheet.rest > 0.1f && !isInTheAir(sheet.motion);
}

constexpr float height = 0.12f;  // of who is in the air, whatever he does there

// What is added to the steps of a figure's limbs.
Pose moving(Motion motion, float part) {
    float swing = std::sin(part * fullTurn), up = std::abs(swing);
    switch (motion) {
        case Motion::flyer:
        case Motion::floater:
            return {.lift = height - 0.05f * swing};
        case Motion::slider:
            return {.wide = 1 + 0.04f * swing, .high = 1 - 0.04f * swing};
        case Motion::hopper:  // from side to side: narrow and high in the air, wide and flat when it lands
            return {.lift = 0.11f * up, .wide = 1.06f - 0.1f * up, .high = 0.93f + 0.12f * up, .turn = 6 * swing};
        default:  // leans ahead, and falls from foot to foot
            return {.lift = 0.05f * up, .wide = 1.02f - 0.03f * up, .high = 0.98f + 0.03f * up, .turn = 4 + 2 * swing};
    }
}

// Crouches, flies in an arc, lands flat, and rises. In the last third he can be touched, so he is seen where he is.
Pose leap(float part, float above) {
    constexpr float start = 0.16f, end = 2 / 3.0f;
    float air = stretch(part, start, end), crouched = stretch(part, 0, start) - stretch(part, start, 0.25f),
          tall = stretch(part, start, 0.25f) - stretch(part, 0.88f, 0.94f),
          flat = stretch(part, 0.88f, 0.94f) - stretch(part, 0.94f, 1);
    return {.lift = above + 1.1f * air * (1 - air) * 4,
            .wide = 1 + 0.16f * crouched + 0.25f * flat,
            .high = 1 - 0.32f * crouched + 0.1f * tall - 0.27f * flat};
}

// Around its middle, where a figure would grow from its feet.
Pose grown(float size) { return {.lift = (1 - size) / 2, .wide = size, .high = size}; }

// Fades in the last fifth of its time: half clear things hide what lies below them.
Pose burst(float part) {
    Pose pose = grown(burstSize(part));
    pose.alpha = std::min(1.0f, 5 * (1 - part));
    return pose;
}

}  // namespace

bool fallsAsBoss(const Sheet& sheet) { return isRole(sheet.motion) && sheet.row == RoleRow::bossFalling; }
float burstSize(float part) { return 0.4f + 0.6f * outQuad(part); }

// Roles of a kind are out of step, or a swarm would beat its wings as one.
float partOf(const Sheet& sheet, Entity self, double time) {
    float part = std::clamp(sheet.frame / std::max<int>(sheet.columns, 1), 0.0f, 1.0f);
    if (!isRole(sheet.motion) || sheet.row != RoleRow::moving || sheet.paused) return part;
    if (isInTheAir(sheet.motion)) part = float(std::fmod(time * (sheet.motion == Motion::flyer ? 2 : 0.8), 1));
    if (waits(sheet)) part = float(std::fmod(time / 3, 1));
    return std::fmod(part + float(self.place) * 0.382f, 1.0f);
}

// A monster that falls shrinks. It is gone long before its row ends: the living matter more.
float leftOf(const Sheet& sheet, float part) {
    if (!isRole(sheet.motion) || sheet.row != RoleRow::falling) return 1;
    return std::clamp(1.43f - 3.2f * part, 0.0f, 1.0f);
}

float grownOf(const Sheet& sheet) { return sheet.shadow > 0 ? std::min(6 * sheet.age, 1.0f) : 1; }
float seenOf(const Sheet& sheet) { return std::clamp(10 * sheet.left, 0.0f, 1.0f); }

Pose poseOf(const Sheet& sheet, float part) {
    float above = isInTheAir(sheet.motion) ? height : 0;
    if (sheet.frozen) return {.lift = above};
    float swing = std::sin(part * fullTurn);
    if (isRole(sheet.motion)) {
        if (sheet.row == RoleRow::leap) return leap(part, above);
        if (sheet.row != RoleRow::moving)  // thrown over
            return {.lift = sheet.fallsFrom * (1 - part) + 0.3f * std::sin(part * fullTurn / 2),
                    .turn = -85 * std::min(1.0f, part * 1.4f),
                    .alpha = fallsAsBoss(sheet) ? 1 - part * part : 1};
        if (waits(sheet)) return {.wide = 1 + 0.015f * swing, .high = 1 - 0.03f * swing};
        return moving(sheet.motion, part);
    }
    switch (sheet.motion) {
        default:
            return {};
        case Motion::spin:
            return {.turn = part * 360};
        case Motion::pulse:
            return {.wide = 1 + 0.08f * swing, .high = 1 + 0.08f * swing};
        case Motion::flame:
            return {.wide = 1 - 0.06f * swing, .high = 1 + 0.1f * swing, .turn = 4 * std::sin(part * fullTurn * 2)};
        case Motion::burst:
            return burst(part);
        case Motion::strike:
            return {.wide = 1 + 0.25f * std::sin(part * fullTurn * 3), .alpha = std::min(1.0f, 1.6f * (1 - part))};
        case Motion::bolt:
            return {.wide = 1 + 0.25f * swing, .alpha = part < 1 ? 1.0f : 0};
        case Motion::rise:
            return {.lift = 1.3f * part, .wide = 0.5f + part / 2, .high = 0.5f + part / 2, .alpha = 1 - part};
        case Motion::grow:
            return grown(part);
        case Motion::drop: {
            float fallen = std::min(part * 2, 1.0f),
                  bounce = part > 0.5f ? std::sin((part - 0.5f) * fullTurn) * 0.12f : 0;
            return {.lift = 2 * (1 - fallen * fallen) + bounce};
        }
    }
}

// Who waits, lies, shrinks or is frozen is seen as he was painted.
Step stepOf(const Sheet& sheet, float part) {
    if (!isRole(sheet.motion) || sheet.motion == Motion::hopper || waits(sheet) || part >= 1 || sheet.frozen ||
        sheet.row == RoleRow::falling)
        return {};
    return {sheet.motion, uint8_t(part * Step::count)};
}

void SheetSystem(World& world, float dt) {
    for (auto [self, sheet] : world.each<Sheet>()) {
        sheet.age += dt;
        if (sheet.speed == 0) sheet.rest += dt;
        if (sheet.paused || sheet.speed == 0) continue;
        // What plays once begins when it shows. Only the few that do are looked up.
        const Transform* at = sheet.once ? world.find<Transform>(self) : nullptr;
        if (at && at->scale == 0) continue;
        sheet.frame += dt * sheet.speed;
        if (sheet.frame >= sheet.columns)
            sheet.frame = sheet.once ? sheet.columns : std::fmod(sheet.frame, float(sheet.columns));
    }
    for (auto [self, sheet, frames] : world.each<Sheet, Frames>())
        sheet.picture = frames.pictures[std::min(int(sheet.frame), sheet.columns - 1)];
}
