#include <algorithm>
#include <cmath>

#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/entities/world/effects.hpp"

// All bombs of a cast fly to the nearest monster. After that each one hops on by itself.
void castMelonBombs(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    bool super = data.super();
    for (int i = 0; i < data.bullet_num; i++) {
        XGZDComponentData bomb{bullet(data, hero, i)};
        bomb.targetPoint = hero.nearMonsterInfo.pos;
        bomb.super = super;
        launch(world, super ? "XiGuaZhaDanSuperEntity" : "XiGuaZhaDanEntity", bomb);
    }
}

// Firecrackers fly as a fan towards the nearest monster, the super ones to all sides.
void castFirecrackers(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    bool super = data.super();
    float base = 0;
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        SkillBZComponentData cracker{bullet(data, hero, i)};
        if (i == 0) base = aim(hero);
        point(cracker, super ? base + 360 * float(i) / float(n) : spread(base, i, n, 12));
        cracker.tangetPos = hero.pos + cracker.moveDir * 3.5f;
        cracker.explodeRange = cracker.scale;
        cracker.super = super;
        launch(world, super ? "BaoZhuLV6Entity" : "BaoZhuEntity", cracker);
    }
}

// --- What it throws ---

namespace {
constexpr float gravity = 19.8f;  // units a second, each second
constexpr float rise = 2;         // above the higher end of the arc

// The way to the target and the arc share the y axis: up above both ends, and down onto the target.
Vec3 lob(Vec3 from, Vec3 to) {
    float up = std::sqrt(2 * (std::max(to.y - from.y, 0.0f) + rise) / gravity);
    float down = std::sqrt(2 * (std::max(from.y - to.y, 0.0f) + rise) / gravity);
    return {(to.x - from.x) / (up + down), gravity * up, (to.z - from.z) / (up + down)};
}

// Goes off, and hops on to another monster while it has hops left.
void land(World& world, Entity self, const Transform& at, XGZDComponentData& bomb) {
    SkillBoomComponentData boom = blast(bomb, XiGuaZhaDan);
    boom.explosionDecay = !bomb.super;
    explode(world, "XiGuaBoomEntity", boom, at.pos, bomb.liveTime);
    const Foe* next = nullptr;
    if (++bomb.bullet_damageCount <= bomb.bullet_damageTimes) {
        next = secondNearest(owner(bomb), at.pos);
        if (!next) next = randomFoe(owner(bomb));  // the only one
    }
    if (!next) return world.later().destroy(self);
    bomb.targetPoint = next->pos;
    bomb.velocity = lob(at.pos, bomb.targetPoint);
}
}  // namespace

// Watermelon bomb: flies over everything in between and lands on its target.
void XiGuaZhaDanSystem(World& world, float dt) {
    for (auto [self, at, bomb] : world.each<Transform, XGZDComponentData>()) {
        if (!bomb.bMove) {
            if (starts(at, bomb, dt, owner(bomb).pos)) bomb.velocity = lob(at.pos, bomb.targetPoint);
            continue;
        }
        bomb.velocity.y -= gravity * dt;
        at.pos += bomb.velocity * dt;
        // Only from above: a target straight over the bomb is passed on the way up. Far ways have steps so long that it
        // may come past without having been near.
        bool isThere = distance(at.pos, bomb.targetPoint) <= 0.2f || at.pos.y < bomb.targetPoint.y;
        if (dt > 0 && bomb.velocity.y < 0 && isThere) land(world, self, at, bomb);
        ends(world, self, bomb, dt);
    }
}

// Firecracker: goes off at the first monster that it meets. The super one hurts all on its way and goes off at its end.
void SkillBZSystem(World& world, float dt) {
    for (auto [self, at, cracker] : world.each<Transform, SkillBZComponentData>()) {
        if (!flies(world, self, at, cracker, dt, cracker.createPos) || world.has<SkillBoomComponentData>(self))
            continue;
        bool goesOff =
            cracker.super && distance(cracker.createPos, at.pos) >= distance(cracker.createPos, cracker.tangetPos);
        for (Entity monster : entered(world, self)) {
            if (cracker.super)
                hit(world, monster, cracker, {BaoZhu});
            else
                goesOff = true;
        }
        if (!goesOff) continue;
        SkillBoomComponentData boom = blast(cracker, BaoZhu);
        boom.explodeRange = cracker.explodeRange;
        boom.isDestroy = true;
        world.later().add(self, boom);
        world.requests<EffectCreateRequest>().push(
            {.pos = at.pos, .type = cracker.super ? BaoZhu6Effect : BaoZhuEffect});
        world.later().copy(templates["reach"], FloatEffectEvent{},
                           Transform{.pos = at.pos, .scale = boom.explodeRange});
    }
}
