#pragma once
// The steps that bullets share. A kind is one short function over them:
//
//     for (auto [self, at, lance] : world.each<Transform, HJQComponentData>()) {
//         if (!flies(world, self, at, lance, dt, owner(lance).pos)) continue;  // waits, starts, flies, ends
//         for (Entity monster : entered(world, self)) …
//     }
#include "battle/entities/bullets/kinds.hpp"
#include "battle/fight.hpp"

inline sPlayerAttribute& owner(const Bullet& bullet) { return fight.side(bullet.playerID); }

// True while the bullet waits for its turn, and in the step that its turn comes: then it shows up at `from`.
inline bool waits(Transform& at, Bullet& bullet, float dt, Vec3 from) {
    if (bullet.bMove) return false;
    bullet.delayTime -= dt;
    if (bullet.delayTime <= 0 && dt > 0) {
        bullet.bMove = true;
        at.pos = from;
        at.scale = bullet.scale;
    }
    return true;
}
inline void fly(Transform& at, const Bullet& bullet, float dt) {
    at.pos += bullet.moveDir * (bullet.speed * dt);
    at.turn = bullet.angle;
}
// Its last step gives no hits.
inline bool ends(World& world, Entity self, Bullet& bullet, float dt) {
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

// What the bullet began to touch in this step.
struct Entered {
    std::span<const Contact> all;
    struct Walk {
        const Contact *at, *end;
        Walk& operator++() { return ++at, skip(); }
        Walk& skip() {
            while (at != end && !at->entered) ++at;
            return *this;
        }
        Entity operator*() const { return at->other; }
        bool operator!=(const Walk& other) const { return at != other.at; }
    };
    Walk begin() const { return Walk{all.data(), all.data() + all.size()}.skip(); }
    Walk end() const { return {all.data() + all.size(), all.data() + all.size()}; }
};
inline Entered entered(const World& world, Entity self) { return {world.contacts(self)}; }

struct HitKind {
    eSkillType skill;
    eEffectType effect = EffectCommon;
};
inline void hit(World& world, Entity monster, const Bullet& bullet, HitKind kind) {
    world.later().add(monster, SkillHitData{.damageBuff = bullet.buffId,
                                            .damageBuffPer = bullet.buffPer,
                                            .skillDamageInfo = bullet.damageInfo,
                                            .skillType = kind.skill,
                                            .effectType = kind.effect,
                                            .skillRepulseDistance = bullet.repulse_distance,
                                            .playerID = bullet.playerID});
}

// The foe that is second nearest to a place, since the nearest is the one just hit. Null with fewer than two.
const MonsterData* secondNearest(World&, Vec3 from, int playerID);
