#include <algorithm>

#include "battle/entities/roles.hpp"
#include "engine/core/text.hpp"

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

// A hero grimaces while a hit flashes, and as long as little life is left.
void HeroMoodSystem(World& world, float) {
    for (const sPlayerAttribute& side : fight.sides) {
        Sheet* look = world.find<Sheet>(side.entity);
        if (!look) continue;
        bool hurts = world.find<RoleColorData>(side.entity) || side.hp * 4 < side.hpMax;
        look->picture = pictureOf(join("Hero_", side.ReseId, hurts ? "_Hurt" : "_Big"));
    }
}
