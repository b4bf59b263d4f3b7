#include <algorithm>

#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/roles.hpp"
#include "battle/places.hpp"
#include "engine/core/random.hpp"

namespace {
// False when the hero is down.
bool step(sPlayerAttribute& hero, Vec3 way, Transform& at, Sheet& look, float dt) {
    play(look, hero.hp <= 0 ? rows::falling : way ? rows::moving : rows::waiting);
    if (hero.hp <= 0) return false;
    if (way) hero.lastInputDir = way;
    walk(at, look, way, hero.MoveSpeed() * dt);
    hero.inputDir = way;
    return true;
}
void stay(sPlayerAttribute& hero, Transform& at, Vec3 inside) {
    standAt(at, inside.x, inside.y);
    hero.pos = at.pos;
}
}  // namespace

void PlayerMoveSystem(World& world, float dt) {
    if (dt == 0 || !fight.canMove) return;
    sPlayerAttribute& hero = fight.self();
    for (auto [self, at, look] : world.each<Transform, Sheet, PlayerData>())
        if (step(hero, fight.joystickInput, at, look, dt)) stay(hero, at, GetSceenInPos(at.pos, 0));
}

// The opponent walks somewhere for one to three seconds, or stands as long, and begins anew.
void AIPlayerMoveSystem(World& world, float dt) {
    if (dt == 0) return;
    sPlayerAttribute& hero = fight.side(1);
    if ((fight.wander.moveTime -= dt) <= 0) {
        fight.wander.moveTime = battleRandom.between(1, 3);
        bool walks = battleRandom.below(2);
        fight.wander.direction = walks ? anyDirection() : Vec3{};
    }
    for (auto [self, at, look] : world.each<Transform, Sheet, AIPlayerData>())
        if (step(hero, fight.wander.direction, at, look, dt))
            stay(hero, at, {std::clamp(at.pos.x, -8.6f, 8.6f), std::clamp(at.pos.y, 21.5f, 38.0f), 0});
}

// Kept when no monster is left: skills then go on along the last direction.
template <class Camp>
static void findNearest(World& world, sPlayerAttribute& hero) {
    if (hero.hp < 1) return;
    const MonsterData* nearest = nullptr;
    float least = 999;
    for (auto [self, monster] : world.each<MonsterData, Camp>()) {
        float away = distance(hero.pos, monster.pos);
        if (away < least) least = away, nearest = &monster;
    }
    if (nearest) hero.nearMonsterInfo = {normalized(nearest->pos - hero.pos), least, nearest->monsterEntity, *nearest};
}
void PlayerNearMonsterSystem(World& world, float) {
    findNearest<BuleCampData>(world, fight.self());
    if (mode(E_FightModel::PvP)) findNearest<RedCampData>(world, fight.side(1));
}
