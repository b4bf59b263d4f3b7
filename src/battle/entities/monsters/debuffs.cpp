// What hits leave on monsters.
#include <algorithm>

#include "battle/entities/monsters/hurt.hpp"
#include "battle/entities/roles.hpp"
#include "battle/report.hpp"

// Pulls monsters towards the bullets that marked them, slower the nearer they are.
void AttractBuffSystem(World& world, float dt) {
    if (dt == 0 || !world.any<AttractBuffData>()) return;
    // Gathered before the monsters are moved, so that each is measured against the same marks.
    std::vector<Vec3> points;
    for (auto [self, at] : world.each<Transform, AttractTag>()) points.push_back(at.pos);
    for (auto [self, at, monster, pull] : world.each<Transform, MonsterData, AttractBuffData>()) {
        if (monster.isDie) continue;
        bool held = false;
        for (Vec3 point : points) {
            Vec3 way = point - at.pos;
            // A range near zero is turned away first, since the step below divides by it. Such a
            // buff finds no hold and is taken off.
            if (pull.attractRange < 0.01f || length(way) > pull.attractRange) continue;
            held = true;
            // At the full range a monster is pulled with attractSpeed, nearer by its share of the
            // distance: with range 4 and speed 2 it does 2 a second at distance 4, but 0.5 at
            // distance 1.
            Vec3 step = way * (pull.attractSpeed * dt / pull.attractRange);
            standAt(at, at.pos.x + step.x, at.pos.y + step.y);
        }
        if (held) continue;
        monster.attractBuff = false;
        world.later().remove<AttractBuffData>(self);
    }
}

void BleedBuffSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, monster, bleed] : world.each<Transform, MonsterData, BleedBuffData>()) {
        if ((bleed.liveTime -= dt) <= 0) {
            monster.bleedBuff = false;
            world.later().destroy(bleed.effectEntity);
            world.later().remove<BleedBuffData>(self);
            continue;
        }
        if ((bleed.curIntervalTime -= dt) > 0) continue;
        // The interval starts anew from here, so a long tick gives one hit, not several.
        bleed.curIntervalTime = bleed.intervalTime;
        // A share of the full hit points, not of those left, and at least 1: 0.02 of 30 is 0.6,
        // which int alone would make 0.
        int damage = std::max(1, int(bleed.damagePercentage * float(monster.maxHP)));
        showNumber(world, at.pos, Common, damage);
        hurt(world, monster, damage, {bleed.playerID, bleed.skillType, By::fire});
    }
}

// A rooted monster stays in its place even when others push it. When it is killed, the root ends at once.
void ImmovableBuffSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, look, monster, root] : world.each<Transform, Sheet, MonsterData, ImmovableBuffData>()) {
        bool holds = (root.liveTime -= dt) > 0 && !monster.isDie;
        if (holds) at.pos = root.pos;
        monster.buffUnmove = look.paused = holds;
        look.frozen = holds && root.freezes;
        if (holds) continue;
        monster.fixationBuff = false;
        world.later().destroy(root.effectEntity);
        world.later().remove<ImmovableBuffData>(self);
    }
}

void ModerateBuffSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, monster, slow] : world.each<MonsterData, ModerateBuffData>()) {
        // The speed is noted once, before it is first lowered. Each tick reckons from this value,
        // so the slowing doesn't pile up: 2 with a valPercentage of 0.25 is 1.5 on each tick, and
        // 2 again at the end.
        if (slow.originalVal < 0.001f) slow.originalVal = monster.moveSpeed;
        bool holds = (slow.liveTime -= dt) > 0;
        monster.moveSpeed = slow.originalVal * (holds ? 1 - slow.valPercentage : 1);
        if (holds) continue;
        monster.moderateBuff = false;
        world.later().destroy(slow.effectEntity);
        world.later().remove<ModerateBuffData>(self);
    }
}
