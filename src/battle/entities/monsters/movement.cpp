/*
 * Walks monsters towards the hero they chase and, in a second system, pushes them away from him.
 * On each tick a monster passes a chain of checks, and what applies first mostly ends its turn:
 * death, giving way to the second form, birth, waiting, being held, and at last acting or walking.
 * Both systems share unMove: act sets it when a fuse is lit, while a push sets it as long as it
 * lasts and clears it at its end.
 */
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/roles.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/places.hpp"

namespace {
void act(World& world, Entity self, MonsterData& monster, const Sheet& look) {
    if (monster.monsterType == SelfExploding) {
        // Set again on each call, because MonsterRepelSystem clears it when a push ends.
        monster.unMove = true;
        world.later().remove<Collider>(self);
        if (world.has<MonsterSelfExplosionData>(self)) return;  // a push lets it move again, but its fuse burns on
        world.later().add(self, MonsterSelfExplosionData{1});
        turnInto(world, monster.fuseEntity, "litFuse", signSize(look));
    } else if (!world.has<MonsterBehaviorData>(self)) {
        world.later().add(self, MonsterBehaviorData{});
    }
}

void move(World& world, float dt, Vec3 hero, Entity self, Transform& at, MonsterData& monster, Sheet& look) {
    if (monster.isDie || monster.monsterType == 0) return;
    // Gives way to the second form at once: a leap or dash would still reach the hero, who has to stand still.
    if (monster.bossBianshen == FirstForm && fight.bossBianshen != FirstForm)
        return world.later().add(self, MonsterDieData{.noDieAnimation = true});
    Vec3 way = hero - at.pos;
    float away = length(way);
    if (monster.monsterType == WoodBoxMonster) {  // it moves along with a hero who walks away
        if (away > 30) at.pos = GetSeenOutBoxPos(hero);
        return;
    }
    // The tick that ends the birth goes on to the wait below, so the two times add up: a birth of
    // 2 and a wait of 1 make 3 seconds before the first step.
    if (monster.birthTime > 0) {
        monster.birthTime -= dt;
        at.scale = monster.birthTime > 0 ? 0 : monster.initScale;
        look.age = 0;
        if (monster.birthTime > 0) return;
    }
    if (monster.waitTime > 0) {
        monster.waitTime -= dt;
        return walk(at, look, way, 0);  // it only looks at the hero
    }
    if (!monster.mayWalk()) return;

    Vec3 direction = normalized(way);
    if (monster.monsterType == Runner) {
        // It keeps the direction it was made with and skips the range check, so it can run past
        // the hero and never acts.
        direction = monster.targetDir;
        if (runsOut(world, self, monster.deleteTime, dt)) return;
    } else {
        bool hasSkill = monster.skillIds != std::array<int, 4>{};
        // Within range only a monster with a skill stops to act. One without walks on towards the
        // hero.
        if (away < monster.atkRange && hasSkill) return act(world, self, monster, look);
        if (monster.monsterType != Boss && !mode(E_FightModel::PvP) && isLeftBehind(at.pos)) {
            at.pos = GetSeenOutPos(hero, 2);
            return;
        }
    }
    play(look, rows::moving);
    walk(at, look, direction, monster.moveSpeed * dt);
}
}  // namespace

// Monsters stand still while their hero is down.
void MonsterMoveSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, monster, look] : world.each<Transform, MonsterData, Sheet>())
        if (const sPlayerAttribute& hero = chased(monster); hero.hp >= 1)
            move(world, dt, hero.pos, self, at, monster, look);
}

void MonsterRepelSystem(World& world, float dt) {
    if (dt == 0 || mode(E_FightModel::PvP)) return;
    for (auto [self, at, monster, push] : world.each<Transform, MonsterData, MonsterRepelData>()) {
        push.repelTime -= dt;
        monster.unMove = push.repelTime > 0;
        if (!monster.unMove) {
            world.later().remove<MonsterRepelData>(self);
            continue;
        }
        // With a positive repelSpeed the push goes straight away from the hero for a repelSign of
        // 1, and towards him for -1.
        Vec3 towards = normalized(fight.self().pos - at.pos);
        Vec3 end = heldInside(at.pos, at.pos - towards * (push.repelSpeed * float(push.repelSign) * dt));
        standAt(at, end.x, end.y);
    }
}
