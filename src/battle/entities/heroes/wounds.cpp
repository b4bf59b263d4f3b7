// What touches the hero, and what protects him. His hit points are the controller's: here each wound is only reported.
#include "battle/entities/wounds.hpp"
#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/roles.hpp"
#include "battle/report.hpp"
#include "battle/systems.hpp"

namespace {
Guard guard(World& world, sPlayerAttribute& side, int damage) {
    double now = world.time();
    if (--side.shieldLayers <= 0 && side.showShield) {
        world.later().destroy(std::exchange(side.shieldEntity, {}));
        side.showShield = false;
        if (side.shieldInvincibleTime > 0.001f) side.shieldInvincibleUsedTime = now;
        return Guard::spared;
    }
    if (side.shieldInvincibleTime > 0.001f && now <= side.shieldInvincibleUsedTime + side.shieldInvincibleTime)
        return Guard::safe;
    if (side.invincibleTimeOnDeath > 0.001f && !side.usedInvincibleOnDeath && side.HP - damage <= 0) {
        if (side.invincibleUsedTimeOnDeath <= 0.001) side.invincibleUsedTimeOnDeath = now;
        if (now <= side.invincibleUsedTimeOnDeath + side.invincibleTimeOnDeath) return Guard::safe;
        side.usedInvincibleOnDeath = true;
    }
    return Guard::none;
}

void wound(World& world, const sPlayerAttribute& side, int damage) {
    if (side.playerID == 0) fight.playerBehit = true;
    report(world, {.type = EventHp, .val = -damage, .playerID = side.playerID});
    world.later().add(side.entity, RoleColorData{.targetColor = {1, 0, 0, 1}, .colorTime = 0.3f, .colorMultiple = 2});
}
}  // namespace

void PlayerCollisionSystem(World& world, float) {
    sPlayerAttribute& hero = fight.self();
    if (hero.isInvincible) return;
    touchedByMonsters(
        world, hero.entity, [&](int damage) { return guard(world, hero, damage); },
        [&](const MonsterData& monster) { wound(world, hero, monster.damage); });
}
void PlayerTriggerSystem(World& world, float) {
    sPlayerAttribute& hero = fight.self();
    if (hero.isInvincible) return;
    hitByBullets(
        world, hero.entity, [&](int damage) { return guard(world, hero, damage); },
        [&](MonsterBulletData& bullet) {
            wound(world, hero, bullet.damage);
            bullet.playerReflect = true;
        });
}
