#include <cmath>

#include "battle/entities/monsters/spawn.hpp"
#include "battle/entities/roles.hpp"
#include "battle/places.hpp"
#include "battle/systems.hpp"

namespace {
// What a monster can't do by itself, since it draws random numbers or makes and ends things.
enum class Wish : uint8_t { comeCloser, moveBox, runAway, giveWay, explode, act };

std::optional<Wish> move(const sPlayerAttribute& hero, Transform& at, MonsterData& monster,
                         RoleAnimationData& animation, Sheet& look) {
    float dt = fight.stepTime;
    if (monster.isDie || monster.skilling || monster.monsterType == 0) return {};
    Vec3 way = hero.pos - at.pos;
    float away = length(way);
    if (monster.monsterType == WoodBoxMonster) return away > 30 ? std::optional(Wish::moveBox) : std::nullopt;

    if (monster.birthTime > 0) {
        monster.birthTime -= dt;
        at.scale = monster.birthTime > 0 ? 0 : monster.initScale;
        if (monster.birthTime > 0) return {};
    }
    if (monster.waitTime > 0) {
        monster.waitTime -= dt;
        return {};
    }
    if (monster.buffUnmove || monster.unMove) {  // who rooted it lets it go; a root that froze it runs out by itself
        if (animation.pause && (monster.unmoveTime -= dt) <= 0)
            monster.buffUnmove = monster.unMove = animation.pause = false;
        return {};
    }
    if (monster.bossBianshen == 1 && fight.bossBianshen != 1) return Wish::giveWay;

    Vec3 direction = normalized(way);
    if (monster.monsterType == Runner) {
        direction = monster.targetDir;
        if ((monster.deleteTime -= dt) <= 0) return Wish::runAway;
    } else {
        if (away < monster.atkRange && monster.skillIds != Int4{}) {
            if (monster.monsterType == SelfExploding) return Wish::explode;
            return monster.hasBehavior ? std::nullopt : std::optional(Wish::act);
        }
        bool left = std::abs(way.x) >= 7.5f || std::abs(way.y) >= 12.5f;
        if (left && monster.monsterType != Boss && !mode(E_FightModel::PvP)) return Wish::comeCloser;
    }
    if (monster.roleState != Move) {
        animation = rows::moving;
        monster.roleState = Move;
    }
    walk(at, look, direction, monster.moveSpeed * dt);
    monster.pos = at.pos;
    return {};
}

// While their hero is down they stand still.
template <class Camp>
void chase(World& world, float dt, const sPlayerAttribute& side) {
    if (dt == 0 || side.HP < 1) return;
    fight.stepTime = dt;
    Vec3 hero = side.pos;
    auto follow = [&side](Entity, Transform& at, MonsterData& monster, RoleAnimationData& animation, Sheet& look) {
        return move(side, at, monster, animation, look);
    };
    for (auto [self, wish] : world.parallelEach<Transform, MonsterData, RoleAnimationData, Sheet, Camp>(follow)) {
        MonsterData& monster = *world.find<MonsterData>(self);
        Transform& at = *world.find<Transform>(self);
        switch (wish) {
            case Wish::comeCloser:
                at.pos = GetSeenOutPos(hero, 2);
                break;
            case Wish::moveBox:
                at.pos = monster.pos = GetSeenOutBoxPos(hero);  // where it is aimed at, and drops what it holds
                break;
            case Wish::runAway:
                world.later().destroy(self);
                break;
            case Wish::giveWay:
                world.later().add(self, MonsterDieData{.noDieAnimation = true});
                break;
            case Wish::explode:
                monster.unMove = true;
                world.later().remove<Collider>(self);
                if (!world.has<MonsterSelfExplosionData>(self))  // a push uproots it, but its fuse burns on
                    world.later().add(self, MonsterSelfExplosionData{1});
                break;
            case Wish::act:
                monster.hasBehavior = true;
                world.later().add(self, MonsterBehaviorData{});
                break;
        }
    }
}
}  // namespace

void MonsterMoveSystem(World& world, float dt) { chase<BuleCampData>(world, dt, fight.self()); }
void AIMonsterMoveSystem(World& world, float dt) { chase<RedCampData>(world, dt, fight.side(1)); }
