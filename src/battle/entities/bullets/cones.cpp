// Ice cones pierce some monsters. From the second level on the first hit breaks three shards off.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/places.hpp"
#include "foundation/digits.hpp"
#include "foundation/random.hpp"

// Every few casts the ice cone brings the bolts of its extra skill along, which start side by side.
static void iceStorm(World& world, SkillState& cone, const sPlayerAttribute& side) {
    // With emit_number[1] at 3, two casts only count up and the third one brings the storm.
    if (++cone.count < cone.data.emit_number[1]) return;
    cone.count = 0;
    // The count has already restarted here, so a hero without the extra skill simply begins the
    // wait again.
    const EcsSkillMo* storm = side.extraSkills.find(cone.data.extraSkillId[1]);
    if (!storm) return;
    // A quarter turn of the aim, (0, 1) to (-1, 0), taken at unit length so that the shift below
    // doesn't depend on how long the aim is.
    Vec3 aimed = side.nearMonsterInfo.dir, ahead = normalized(aimed), across{-ahead.y, ahead.x, ahead.z};
    for (int i = 0, n = storm->bullet_num; i < n; i++) {
        BFBComponentData bolt{bullet(*storm, side, i)};
        // Reaches n to either side and is halved below: with four bolts a draw of 0.75 gives 2, a
        // shift of 1. The first bolt draws as well, but stays in the middle.
        float aside = n >= 2 ? battleRandom.fraction() * float(2 * n) - float(n) : 0;
        if (i > 0) bolt.createPos += across * (aside * 0.5f);
        bolt.moveDir = aimed;
        bolt.angle = angleOf(aimed);
        launch(world, "BingFengBaoEntity", bolt);
    }
}

void castIceCones(World& world, SkillState& skill, const sPlayerAttribute& side) {
    iceStorm(world, skill, side);
    const EcsSkillMo& data = skill.data;
    const char* look = !data.super() && data.starLv < 4 ? "BingZhuiEntity" : "BingZhui3Entity";
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        BZComponentData cone{bullet(data, side, i)};
        point(cone, spread(aim(side), i, n, 5));  // each cone aims for itself
        // The component decides which system moves the cone, not the look. A cone of star 4 has
        // the later look but still runs in BZSystem; from star 5 on BZ3System takes it.
        if (data.starLv < 5)
            launch(world, look, cone);
        else
            launch(world, look, BZ3ComponentData{cone});
    }
}

// --- What it throws ---

namespace {
// Cones, shards and storm bolts share this, so the hits of the extra skill count as the cone's.
constexpr HitKind ice{BingZhui, BingZhuiEffect};

// What a cone leaves behind has no debuffs.
Bullet piece(const Bullet& cone, Vec3 here) {
    Bullet made = restarted(cone, here);
    made.debuffs = {};
    return made;
}
// Slightly less than a true third: 300 becomes 99.
int third(int damage) { return rounded(float(damage) * 0.33f); }

// The shards leave at -22.5, 0 and 22.5 degrees from the cone's course. Each gets the full number
// of hits for itself, so 2 means up to two for every shard, not two among them.
void split(World& world, const Transform& at, const Bullet& cone, int hits) {
    for (int i = 0; i < 3; i++) {
        BZ2ComponentData shard{piece(cone, at.pos)};
        point(shard, cone.angle + float(i) * 22.5f - 22.5f);
        shard.damageInfo.damage = third(cone.damageInfo.damage);
        shard.damageInfo.bossDamage = third(cone.damageInfo.bossDamage);
        shard.bullet_damageTimes = hits;
        launch(world, "BingZhui2Entity", shard, at.pos);
    }
}

// The next cone starts at the hero, and flies at the monster second nearest to where the first one broke.
void followUp(World& world, const Transform& at, const Bullet& cone) {
    // Made as the plain kind, so BZSystem moves it and it sends no further cone. That system also
    // starts it at the hero, which is why the direction is measured from him and not from the
    // break.
    BZComponentData next{piece(cone, at.pos)};
    const Foe* foe = secondNearest(owner(cone), at.pos);
    next.moveDir = foe ? normalized(foe->pos - owner(cone).pos) : anyDirection();
    next.angle = angleOf(next.moveDir);
    launch(world, "BingZhuiEntity", next, at.pos);
}
}  // namespace

// Destruction is deferred, so the loop runs on after the last hit is spent: a cone with one hit
// left that enters three monsters in one step hurts all three.
void BZSystem(World& world, float dt) {
    for (auto [self, at, cone] : world.each<Transform, BZComponentData>()) {
        if (!flies(world, self, at, cone, dt, owner(cone).pos)) continue;
        for (Entity monster : entered(world, self)) {
            hit(world, monster, cone, ice);
            // The count only rises, so this holds for the first hit alone.
            if (++cone.bullet_damageCount == 1 && cone.skillLV > 1) split(world, at, cone, 2);
            if (--cone.bullet_damageTimes < 1) world.later().destroy(self);
        }
    }
}

void BZ3System(World& world, float dt) {
    for (auto [self, at, cone] : world.each<Transform, BZ3ComponentData>()) {
        if (!flies(world, self, at, cone, dt, owner(cone).pos)) continue;
        for (Entity monster : entered(world, self)) {
            hit(world, monster, cone, ice);
            // Must come before the split, which hands on what is left: a cone with 5 hits gives
            // its shards 4 each. Shards that get 0 still hit once, since theirs are counted after
            // the hit.
            cone.bullet_damageTimes--;
            if (++cone.bullet_damageCount == 1 && cone.skillLV > 1) {
                split(world, at, cone, cone.bullet_damageTimes);
                followUp(world, at, cone);
            }
            if (cone.bullet_damageTimes < 1) world.later().destroy(self);
        }
    }
}

// Unlike cones, bolts start at their own createPos, which keeps them side by side, and they split
// at any level.
void BingFengBaoSystem(World& world, float dt) {
    for (auto [self, at, bolt] : world.each<Transform, BFBComponentData>()) {
        if (!flies(world, self, at, bolt, dt, bolt.createPos)) continue;
        for (Entity monster : entered(world, self)) {
            hit(world, monster, bolt, ice);
            if (++bolt.bullet_damageCount == 1) split(world, at, bolt, 2);
            if (--bolt.bullet_damageTimes < 1) world.later().destroy(self);
        }
    }
}

// Shards start where the cone broke and don't split again, which ends the chain.
void BZ2System(World& world, float dt) {
    for (auto [self, at, shard] : world.each<Transform, BZ2ComponentData>()) {
        if (!flies(world, self, at, shard, dt, shard.createPos)) continue;
        for (Entity monster : entered(world, self)) {
            hit(world, monster, shard, ice);
            if (--shard.bullet_damageTimes < 1) world.later().destroy(self);
        }
    }
}
