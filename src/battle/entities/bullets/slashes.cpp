// Slash waves, and the blades that never leave.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/systems.hpp"

// What the bullet is after. A step without a target is spent looking for one: the first on the screen, and not the last
// one again if there is another. Each bullet begins elsewhere, or all would soon fly as one.
static const MonsterData* chased(World& world, Entity self, Chaser& bullet) {
    if (bullet.target) {
        const MonsterData* monster = world.find<MonsterData>(bullet.target);
        if (monster && !monster->isDie) return monster;  // who falls has no body to be hit
        bullet.target = {};
        return nullptr;
    }
    bullet.findCount++;
    auto all = foes(world, bullet.playerID);
    for (size_t i = 0; i < all.size(); i++) {
        const MonsterData* monster = all[(self.place + i) % all.size()];
        if (monster->isDie || !fight.camera.InScreen(monster->pos)) continue;
        if (monster->monsterEntity == bullet.lastTarget && bullet.findCount < 2) continue;
        bullet.target = bullet.lastTarget = monster->monsterEntity;
        bullet.findCount = 0;
        break;
    }
    return nullptr;
}

// Homes in until its last second, which it flies straight.
void SkillXZLJSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, wave] : world.each<Transform, SkillXZLJComponentData>()) {
        if (waits(at, wave, dt, owner(wave).pos)) continue;
        if (wave.liveTime > 1) {
            if (const MonsterData* monster = chased(world, self, wave)) {
                turnTowards(at, monster->pos, 300 * dt);
                wave.moveDir = directionOf(at.turn);
            }
            rebound(at, wave, dt);
        } else {
            fly(at, wave, dt);
        }
        if (ends(world, self, wave, dt)) continue;
        for (Entity monster : entered(world, self)) hit(world, monster, wave, {ZhanLongJue, ZhanLongJueEffect});
    }
}

// Curls outwards, ever faster.
void SkillZLJLV6System(World& world, float dt) {
    for (auto [self, at, wave] : world.each<Transform, SkillZLJLV6ComponentData>()) {
        if (waits(at, wave, dt, owner(wave).pos)) continue;
        point(wave, wave.angle + 300 * dt);
        wave.speed *= std::pow(1.82f, dt);
        fly(at, wave, dt);
        ends(world, self, wave, dt);
        for (Entity monster : entered(world, self)) hit(world, monster, wave, {ZhanLongJue});
    }
}

// Hurries from foe to foe for the rest of the fight, and stands still while it looks for the next.
void SkillHLZXJSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, blade] : world.each<Transform, SkillHLZXJComponentData>()) {
        if (waits(at, blade, dt, owner(blade).pos)) continue;
        at.scale = blade.scale;
        if (const MonsterData* monster = chased(world, self, blade)) {
            turnTowards(at, monster->pos, 4000 * dt);
            at.pos += directionOf(at.turn) * (blade.speed * dt);
        }
        for (Entity monster : entered(world, self)) {
            hit(world, monster, blade, {ZuanXinDing});
            blade.target = {};
        }
    }
}
