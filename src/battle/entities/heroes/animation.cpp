#include <algorithm>
#include <cmath>

#include "battle/entities/roles.hpp"

void RoleColorSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, flash, look] : world.each<RoleColorData, Sheet>()) {
        flash.passed += dt;
        float strength = flash.colorMultiple * (1 - std::abs(2 * flash.passed / flash.colorTime - 1));
        look.flash = mix(transparent, flash.targetColor, std::clamp(strength, 0.0f, 1.0f));
        if (flash.passed >= flash.colorTime) world.later().remove<RoleColorData>(self);
    }
}

// A hero grimaces for a moment after each wound, and as long as little life is left.
void HeroMoodSystem(World& world, float) {
    for (const sPlayerAttribute& side : fight.sides) {
        Sheet* look = world.find<Sheet>(side.entity);
        if (!look) continue;
        bool hurts = world.time() < side.woundedAt + 0.3 || side.isWeak();
        look->picture = pictureOf(join("Hero_", side.ReseId, hurts ? "_Hurt" : "_Big"));
        look->blink = hurts ? Picture() : pictureOf(join("Hero_", side.ReseId, "_Blink"));
    }
}

// He draws back before his own skill fires. From the throw he rises again.
void HeroLeanSystem(World& world, float dt) {
    constexpr float drawsBack = 0.12f, pace = 70;  // seconds before it, and degrees a second
    for (const sPlayerAttribute& side : fight.sides) {
        Sheet* look = world.find<Sheet>(side.entity);
        if (!look) continue;
        bool isAbout = std::ranges::any_of(fight.skills, [&](const SkillState& skill) {
            return skill.playerID == side.playerId && skill.data.typeId == side.skillId && skill.cooldown < drawsBack;
        });
        float wanted = isAbout && side.hp > 0 && !side.foes.empty() ? -9 * side.nearMonsterInfo.dir.x : 0;
        look->lean += std::clamp(wanted - look->lean, -pace * dt, pace * dt);
    }
}
