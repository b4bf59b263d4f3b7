#include <algorithm>

#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "foundation/random.hpp"

// Up to three fireworks open on the nearest monster and beside the hero. Four or more go around him, cast after cast.
void castFireworks(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    constexpr int places = 12;
    constexpr float away = 3;
    const EcsSkillMo& data = skill.data;
    const Camera& screen = hero.view;
    bool super = data.super();
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        SkillYHZComponentData shell{bullet(data, hero, i)};
        if (n >= 4) skill.count = (skill.count + 1) % places;
        shell.isToTarget = n < 4 && i == 0;
        shell.tangetPos = shell.isToTarget ? hero.nearMonsterInfo.pos
                                           : directionOf(float(n >= 4 ? skill.count : i) * 360 / places) * away;
        shell.createPos = {battleRandom.between(screen.left(), screen.right()), screen.top() + 1, 0};
        shell.hitBoxDelay = data.hitBoxDelay;
        shell.super = super;
        launch(world, super ? "YanHuoZhuLV6Entity" : "YanHuoZhuEntity", shell);
    }
}

// --- What it throws ---

// Firework: comes down from above the screen and leaves a burning zone.
void SkillYHZSystem(World& world, float dt) {
    for (auto [self, at, shell] : world.each<Transform, SkillYHZComponentData>()) {
        if (!shell.bMove) {
            if (!starts(at, shell, dt, shell.createPos)) continue;
            at.scale = 1;  // its size is that of the zone
            if (!shell.isToTarget) shell.tangetPos += owner(shell).pos;
            point(at, shell, angleOf(shell.tangetPos - shell.createPos));
            continue;
        }
        at.pos += shell.moveDir * (shell.speed * dt);
        if (distance(shell.createPos, at.pos) < distance(shell.createPos, shell.tangetPos)) continue;
        world.later().destroy(self);
        SkillTrapComponentData zone{{shell}};
        zone.timer = zone.interval = shell.hitBoxDelay;
        zone.isBig = zone.isFollowPlay = shell.super;
        world.later().copy(templates[shell.super ? "YanHuoZhuBoomLv6Entity" : "YanHuoZhuBoomEntity"], zone,
                           Transform{.pos = at.pos, .scale = shell.scale});
    }
}

// Its hits count as the fire aura's.
void SkillTrapSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, zone] : world.each<Transform, SkillTrapComponentData>()) {
        const sPlayerAttribute& hero = owner(zone);
        if (zone.isBig) at.scale = std::min(at.scale + zone.speed / 100 * dt, zone.scale * 2);
        if (zone.isFollowPlay) at.pos += normalized(hero.pos - at.pos) * (hero.MoveSpeed() / 10 * dt);
        ends(world, self, zone, dt);  // its last step still hurts
        zone.timer += dt;
        bool due = zone.timer > zone.interval - 0.001f;  // rounding must not cost the last one
        if (due) zone.timer -= zone.interval;
        burns(world, self, zone, due, {ShenHuoZhao});
    }
}
