#include <algorithm>

#include "battle/entities/roles.hpp"

float RoleColorData::ColorProgress(float dt) {
    float before = colorVal;
    if (sigin == 0) {
        colorValMultiple = 2 * colorMultiple / colorTime;
        before = 0.1f * colorTime;
        sigin = 1;
    }
    colorVal = before + colorValMultiple * dt * float(sigin);
    if (colorVal >= colorMultiple) sigin = -1;
    return colorVal = std::clamp(colorVal, 0.0f, colorMultiple);
}

void RoleAnimationSwitchSystem(World& world, float dt) {
    for (auto [self, role, look] : world.each<RoleAnimationData, Sheet>()) {
        if (role.pause) continue;
        look.row = uint8_t(role.animationIndex);  // the new row goes on at the frame of the old one
        look.once = role.playOnce;
        look.frame += dt * float(role.Frame ? role.Frame : 6);
        if (look.frame < look.columns) continue;
        look.frame = role.playOnce ? float(look.columns - 1) : 0;
        role.bLastFrame |= role.playOnce;
    }
}

void RoleColorSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, flash, look] : world.each<RoleColorData, Sheet>()) {
        flash.colorTime -= dt;
        float strength = flash.colorTime > 0 ? flash.ColorProgress(dt) : 0;
        auto part = [strength](float channel) { return uint8_t(std::min(channel * strength, 1.0f) * 255); };
        look.flash = {part(flash.targetColor.r), part(flash.targetColor.g), part(flash.targetColor.b),
                      part(flash.targetColor.a)};
        if (flash.colorTime <= 0) world.later().remove<RoleColorData>(self);
    }
}
