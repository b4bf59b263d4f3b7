// What touches the hero, and what protects him. His hit points are the controller's: here each wound is only reported.
#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/roles.hpp"
#include "battle/report.hpp"
#include "battle/systems.hpp"

namespace {
enum class Guard { none, spared, safe };  // this touch does no harm; nor does any other in this step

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

void touchedByMonsters(World& world, sPlayerAttribute& side) {
    if (side.isInvincible) return;
    for (const Contact& touch : world.contacts(side.entity)) {
        MonsterData* monster = touch.entered ? nullptr : world.find<MonsterData>(touch.other);
        if (!monster || monster->damage < 1 || monster->waitTime > 0) continue;
        Guard kept = guard(world, side, monster->damage);
        if (kept == Guard::safe) return;
        if (kept == Guard::none && !monster->AttackCD(world.time())) wound(world, side, monster->damage);
    }
}

void hitByBullets(World& world, sPlayerAttribute& side) {
    if (side.isInvincible) return;
    for (const Contact& touch : world.contacts(side.entity)) {
        MonsterBulletData* bullet = touch.entered ? world.find<MonsterBulletData>(touch.other) : nullptr;
        if (!bullet) continue;
        if (bullet->attackCount >= 1) {
            Guard kept = guard(world, side, bullet->damage);
            if (kept == Guard::safe) return;
            if (kept == Guard::spared) continue;
            wound(world, side, bullet->damage);
            bullet->attackCount--;
            bullet->playerReflect = true;
        }
        if (bullet->ecsMonsterSkill.bullet_hitType == EF_BulletHitType::Dispear) world.later().destroy(touch.other);
    }
}
}  // namespace

void PlayerCollisionSystem(World& world, float) { touchedByMonsters(world, fight.self()); }
void PlayerTriggerSystem(World& world, float) { hitByBullets(world, fight.self()); }
