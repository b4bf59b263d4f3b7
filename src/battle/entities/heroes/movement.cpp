/*
 * Moves the heroes and lists the monsters that each side fights. Both move systems send their
 * entities through step, one with the joystick's direction, the other with a steered or random
 * one, and step writes the new place back into the side. PlayerNearMonsterSystem measures its
 * distances from that side.pos.
 */
#include <algorithm>

#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/roles.hpp"
#include "battle/places.hpp"
#include "foundation/random.hpp"

namespace {
void step(sPlayerAttribute& hero, Vec3 way, Transform& at, Sheet& look, float dt) {
    play(look, hero.hp <= 0 ? rows::lying : rows::moving);
    if (hero.hp <= 0) return;
    // Standing still doesn't clear lastInputDir, so it holds the last direction that he really
    // took.
    if (way) hero.lastInputDir = way;
    walk(at, look, way, hero.MoveSpeed() * dt);
    hero.inputDir = way;
    Vec3 inside = GetSceenInPos(at.pos, 0);
    standAt(at, inside.x, inside.y);
    hero.pos = at.pos;
}
}  // namespace

void PlayerMoveSystem(World& world, float dt) {
    sPlayerAttribute& hero = fight.self();
    // Cleared before the early return, so that no old way remains while time stands still or the
    // hero is held.
    hero.way = {};
    if (dt == 0 || fight.heldFor > 0) return;
    Vec3 before = hero.pos;
    for (auto [self, at, look] : world.each<Transform, Sheet, PlayerData>())
        step(hero, fight.joystickInput, at, look, dt);
    hero.way = hero.pos - before;
}

// The opponent walks in a random direction or stands still, for one to three seconds each time.
void AIPlayerMoveSystem(World& world, float dt) {
    if (dt == 0) return;
    sPlayerAttribute& hero = fight.side(1);
    Vec3 steered = fight.wander.inputDir;
    // The timer runs only while nothing steers. Steering leaves the time and the random direction
    // as they are, and both go on afterwards.
    if (!steered && (fight.wander.moveTime -= dt) <= 0) {
        fight.wander.moveTime = battleRandom.between(1, 3);
        bool walks = battleRandom.below(2);
        fight.wander.direction = walks ? anyDirection() : Vec3{};
    }
    for (auto [self, at, look] : world.each<Transform, Sheet, AIPlayerData>())
        step(hero, steered ? steered : fight.wander.direction, at, look, dt);
}

// Lists the monsters that each side fights, and finds the nearest one.
void PlayerNearMonsterSystem(World& world, float) {
    for (sPlayerAttribute& side : fight.sides) side.foes.clear();
    for (auto [self, at, monster] : world.each<Transform, MonsterData>()) {
        if (monster.isDie) continue;
        const Collider* body = monster.isLarge() ? world.find<Collider>(self) : nullptr;
        fight.side(monster.chases)
            .foes.push_back({self, at.pos, body ? body->radius * at.scale : 0, monster.monsterType});
    }
    for (sPlayerAttribute& side : fight.sides) {
        // Reset before the search: without foes the old dir stays, the entity is empty and the
        // place is the side's own.
        sNearPositionInfo& nearest = side.nearMonsterInfo = {side.nearMonsterInfo.dir, {}, side.pos};
        auto away = [&side](const Foe& foe) { return distance(foe.pos, side.pos); };
        auto found = std::ranges::min_element(side.foes, {}, away);
        if (found != side.foes.end()) nearest = {normalized(found->pos - side.pos), found->entity, found->pos};
    }
}
