#include <algorithm>

#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

// Firework: comes down from above the screen and leaves a burning zone.
void SkillYHZSystem(World& world, float dt) {
    for (auto [self, at, shell] : world.each<Transform, SkillYHZComponentData>()) {
        if (!shell.bMove) {
            if (!starts(at, shell, dt, shell.createPos)) continue;
            at.scale = 1;  // its size is that of the zone
            if (!shell.isToTarget) shell.tangetPos += owner(shell).pos;
            point(shell, angleOf(shell.tangetPos - shell.createPos));
            continue;
        }
        at.pos += shell.moveDir * (shell.speed * dt);
        if (distance(shell.createPos, at.pos) < distance(shell.createPos, shell.tangetPos)) continue;
        world.later().destroy(self);
        SkillTrapComponentData zone{{shell}};
        zone.timer = zone.interval = shell.hitBoxDelay;
        zone.isBig = shell.super;
        world.later().copy(templates[shell.super ? "YanHuoZhuBoomLv6Entity" : "YanHuoZhuBoomEntity"], zone,
                           Transform{.pos = at.pos, .scale = shell.scale});
    }
}

// Its hits count as the fire aura's.
void SkillTrapSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, zone] : world.each<Transform, SkillTrapComponentData>()) {
        if (zone.isBig) {
            const sPlayerAttribute& hero = owner(zone);
            at.scale = std::min(at.scale + zone.speed / 100 * dt, zone.scale * 2);
            at.pos += normalized(hero.pos - at.pos) * (hero.MoveSpeed() / 10 * dt);
        }
        ends(world, self, zone, dt);  // its last step still hurts
        zone.timer += dt;
        bool due = zone.timer >= zone.interval;
        if (due) zone.timer = 0;
        burns(world, self, zone, due, {ShenHuoZhao});
    }
}
