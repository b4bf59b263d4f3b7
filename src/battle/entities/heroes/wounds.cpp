// What touches the hero, and what protects him. His hit points are the controller's: here each wound is only reported.
#include "battle/entities/wounds.hpp"
#include "battle/entities/roles.hpp"
#include "battle/report.hpp"

namespace {
// Touches neither hurt him nor use up what protects him. Who is held can't step aside.
bool isSafe(const sPlayerAttribute& hero) { return hero.isInvincible || hero.hp < 1 || fight.heldFor > 0; }

// Once in a fight, a lethal wound starts a time in which lethal ones do nothing.
Guard guardOfDying(World& world, sPlayerAttribute& side, int damage) {
    double now = world.time();
    if (!side.extraInvincibleOnDeath || side.usedInvincibleOnDeath || side.hp - side.wounds - damage > 0)
        return Guard::none;
    if (side.invincibleUsedTimeOnDeath <= 0.001) side.invincibleUsedTimeOnDeath = now;
    if (now <= side.invincibleUsedTimeOnDeath + side.extraInvincibleOnDeath) return Guard::safe;
    side.usedInvincibleOnDeath = true;
    return Guard::none;
}

Guard guard(World& world, sPlayerAttribute& side, int damage) {
    double now = world.time();
    if (side.shieldLayers > 0) {
        if (--side.shieldLayers > 0) return Guard::spared;
        world.later().destroy(std::exchange(side.shieldEntity, {}));
        side.shieldInvincibleUsedTime = now;
        return Guard::spared;
    }
    if (side.sheildProtectTime > 0.001f && now <= side.shieldInvincibleUsedTime + side.sheildProtectTime)
        return Guard::safe;
    return guardOfDying(world, side, damage);
}

void wound(World& world, sPlayerAttribute& side, int damage) {
    reportWound(world, side.playerId, damage);
    side.woundedAt = world.time();
    if (side.playerId == 0) fight.playerBehit = true;
    flash(world, side.entity, {.targetColor = {255, 0, 0}, .colorTime = 0.3f, .colorMultiple = 2});
}

void meetMonsters(World& world, sPlayerAttribute& hero) {
    if (isSafe(hero)) return;
    touchedByMonsters(
        world, hero.entity, [&](int damage) { return guard(world, hero, damage); },
        [&](const MonsterData& monster) { wound(world, hero, monster.damage); });
}
void meetBullets(World& world, sPlayerAttribute& hero) {
    if (isSafe(hero)) return;
    hitByBullets(
        world, hero.entity, [&](int damage) { return guard(world, hero, damage); },
        [&](MonsterBulletData& bullet) {
            wound(world, hero, bullet.damage);
            bullet.playerReflect = true;
        });
}
}  // namespace

void PlayerCollisionSystem(World& world, float) { meetMonsters(world, fight.self()); }
void PlayerTriggerSystem(World& world, float) { meetBullets(world, fight.self()); }
void AIPlayerCollisionSystem(World& world, float) { meetMonsters(world, fight.side(1)); }
void AIPlayerTriggerSystem(World& world, float) { meetBullets(world, fight.side(1)); }
