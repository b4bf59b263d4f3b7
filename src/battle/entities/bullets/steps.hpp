#pragma once
// The steps that bullets share. A kind is one short function over them:
//
//     for (auto [self, at, lance] : world.each<Transform, HJQComponentData>()) {
//         if (!flies(world, self, at, lance, dt, owner(lance).pos)) continue;  // waits, starts, flies, ends
//         for (Entity monster : entered(world, self)) …
//     }
#include <algorithm>
#include <cmath>
#include <limits>

#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/fight.hpp"
#include "battle/templates.hpp"

inline sPlayerAttribute& owner(const Bullet& bullet) { return fight.side(bullet.playerID); }

// A bullet with that look waits for its turn out of sight: a piece where it broke off, others with their hero.
template <class Kind>
Entity launch(World& world, std::string_view look, const Kind& bullet, Vec3 here) {
    return world.later().copy(templates[look], bullet, Transform{.pos = here, .scale = 0});
}
template <class Kind>
Entity launch(World& world, std::string_view look, const Kind& bullet) {
    const Vec3& hero = owner(bullet).pos;
    return launch(world, look, bullet, {hero.x, hero.y, -100});
}

// True in the step that its turn comes: it shows up at `from`.
inline bool starts(Transform& at, Bullet& bullet, float dt, Vec3 from) {
    bullet.delayTime -= dt;
    if (bullet.delayTime > 0 || dt == 0) return false;
    bullet.bMove = true;
    at = {from, bullet.scale, bullet.angle};
    return true;
}
// For bullets that do nothing more when they start. True while it waits, and in the step in which it starts.
inline bool waits(Transform& at, Bullet& bullet, float dt, Vec3 from) {
    if (bullet.bMove) return false;
    starts(at, bullet, dt, from);
    return true;
}
// In a duel what leaves its half has ended.
inline void keepToHalf(const Transform& at, Bullet& bullet) {
    if (mode(E_FightModel::PvP) && !owner(bullet).view.InScreen(at.pos)) bullet.liveTime = 0;
}
inline void fly(Transform& at, Bullet& bullet, float dt) {
    at.pos += bullet.moveDir * (bullet.speed * dt);
    at.turn = bullet.angle;
    keepToHalf(at, bullet);
}
// Bounces off the edges of the screen and turns to where it flies. When the camera moves past it with the hero, the
// edge takes it along.
inline void rebound(Transform& at, Bullet& bullet, float dt) {
    at.pos += bullet.moveDir * (bullet.speed * dt);
    auto keep = [](float& place, float low, float high, float& way) {
        if (place < low) place = low, way = std::abs(way);
        if (place > high) place = high, way = -std::abs(way);
    };
    const Camera& screen = owner(bullet).view;
    keep(at.pos.x, screen.left(), screen.right(), bullet.moveDir.x);
    keep(at.pos.y, screen.bottom(), screen.top(), bullet.moveDir.y);
    at.turn = bullet.angle = angleOf(bullet.moveDir);
}
// Turns the shorter way round, by at most `most` degrees.
inline void turnTowards(Transform& at, Vec3 place, float most) {
    at.turn += std::clamp(std::remainder(angleOf(place - at.pos) - at.turn, 360.0f), -most, most);
}
// True when its time is up. Most systems skip its hits in that step.
inline bool ends(World& world, Entity self, Bullet& bullet, float dt) {
    return runsOut(world, self, bullet.liveTime, dt);
}
// The same for what goes off then, or turns into something else: until that it is whole.
inline bool goesOff(World& world, Entity self, Bullet& bullet, float dt) {
    bullet.liveTime -= dt;
    if (bullet.liveTime > 0) return false;
    world.later().destroy(self);
    return true;
}
// True when its contacts count.
inline bool flies(World& world, Entity self, Transform& at, Bullet& bullet, float dt, Vec3 from) {
    if (waits(at, bullet, dt, from)) return false;
    fly(at, bullet, dt);
    return !ends(world, self, bullet, dt);
}

inline void hit(World& world, Entity monster, const Blow& blow, HitKind kind) {
    world.later().add(monster, SkillHitData{blow, kind});
}
inline void hitEntered(World& world, Entity self, const Bullet& bullet, HitKind kind) {
    for (Entity monster : entered(world, self)) hit(world, monster, bullet, kind);
}
// Thrown back by each monster that it hits.
inline void bounceOff(World& world, Entity self, const Transform& at, Bullet& bullet, HitKind kind) {
    for (Entity other : entered(world, self)) {
        const Transform* monster = world.has<MonsterData>(other) ? world.find<Transform>(other) : nullptr;
        if (!monster) continue;
        hit(world, other, bullet, kind);
        bullet.moveDir = directionOf(angleOf(monster->pos - at.pos) + 180);
    }
}

// For what flies straight through everything.
template <class Kind>
void flyThrough(World& world, float dt, HitKind kind) {
    for (auto [self, at, bullet] : world.each<Transform, Kind>())
        if (flies(world, self, at, bullet, dt, owner(bullet).pos)) hitEntered(world, self, bullet, kind);
}

// A zone hurts what enters it and, when `due`, all that stays inside. True when something that stays was hurt.
inline bool burns(World& world, Entity self, const Bullet& zone, bool due, HitKind kind) {
    bool stayed = false;
    for (const Contact& touch : world.contacts(self)) {
        if (!touch.entered && !due) continue;
        hit(world, touch.other, zone, kind);
        stayed |= !touch.entered;
    }
    return stayed;
}

// A copy of the bullet that waits for its turn and starts here.
template <class Kind>
Kind restarted(Kind bullet, Vec3 here) {
    bullet.bMove = false;
    bullet.delayTime = 0;
    bullet.createPos = here;
    bullet.bullet_damageCount = 0;
    return bullet;
}

// A blast as large as the bullet, with the bullet's damage. SkillBoomSystem strikes with it.
inline SkillBoomComponentData blast(const Bullet& bullet, eSkillType skill) { return {bullet, skill, bullet.scale}; }

void explode(World&, std::string_view look, const SkillBoomComponentData&, Vec3 at, float seconds);

// The blast that a hero adds to a skill of his own. Nothing when he has none.
void addedBlast(World&, const Transform&, const Bullet&, int extraSkill);

// Where it stands now. Null when it is gone or falling: then it has no body to be hit.
inline const Transform* standing(World& world, Entity target) {
    const MonsterData* monster = world.find<MonsterData>(target);
    return monster && !monster->isDie ? world.find<Transform>(target) : nullptr;
}
// Null without any, and then nothing is drawn.
const Foe* randomFoe(const sPlayerAttribute&);
// The nearest foe that `fits`. Null when there is none.
template <class Fits>
const Foe* nearestFoe(const sPlayerAttribute& side, Vec3 from, Fits fits) {
    const Foe* found = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const Foe& foe : side.foes)
        if (float away = distance(foe.pos, from); away < least && fits(foe)) least = away, found = &foe;
    return found;
}
// The foe that is second nearest to a place, since the nearest is the one just hit. Null with fewer than two.
const Foe* secondNearest(const sPlayerAttribute&, Vec3 from);
