// What strikes a place after a notice: lightning, and bullets that rest where they land.
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/monsterSkills.hpp"
#include "battle/places.hpp"
#include "battle/report.hpp"
#include "battle/templates.hpp"

// It starts with scale 0, so nothing shows until MonsterSkillSystem_ShanDian has let delayTime run
// out.
void createLightning(World& world, const MonsterShanDianData& lightning, Vec3 at, bool goesWithBoss) {
    Entity made = world.later().copy(templates["WarningSphereEntity"], lightning, Transform{.pos = at, .scale = 0});
    if (goesWithBoss) world.later().add(made, WaitDestroyTag{});
}

void createLightningSeries(World& world, const MonsterShanDianData& lightning, bool goesWithBoss) {
    const EcsMonsterSkill& skill = monsterSkill(lightning.ecsMonsterSkill);
    for (int i = 0; i < skill.bullet_num; i++) {
        Vec3 at = fight.side(lightning.playerID).pos;
        // A circle that tracks keeps the hero's own place here, and takes it again when it shows.
        if (!skill.bullet_canTrack) at = somewhereAround(at, 1.5f, 4);
        MonsterShanDianData one = lightning;
        // The circles show one after another: with 3 bullets and an interval of 0.5 the delays are
        // 0, 0.5 and 1.
        one.delayTime = skill.bullet_ejectInterval * float(i);
        createLightning(world, one, at, goesWithBoss);
    }
}

// A circle that follows the hero jumps onto him when it shows. Then it stays: he has a second to leave it.
void MonsterSkillSystem_ShanDian(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, lightning] : world.each<Transform, MonsterShanDianData>()) {
        const EcsMonsterSkill& skill = monsterSkill(lightning.ecsMonsterSkill);
        // bMove parts the two phases: before it the delay runs, after it the warning. The tick
        // that shows the circle ends here, so the warning loses nothing to it.
        if (!lightning.bMove) {
            if ((lightning.delayTime -= dt) > 0) continue;
            lightning.bMove = true;
            at.scale = skill.warning_size;
            if (skill.bullet_canTrack == 1) at.pos = fight.side(lightning.playerID).pos;
            continue;
        }
        if ((lightning.waringTime -= dt) > 0) continue;
        // The damage is rounded down: an atkRate of 1.5 and a damage of 15 give 22.
        createZone(world, {.look = skill.bullet_res,
                           .at = at.pos,
                           .scale = skill.bullet_size,
                           .damage = int(skill.atkRate * float(lightning.damage)),
                           .hits = skill.bullet_damageTimes,
                           .liveTime = skill.bullet_sustainTime,
                           .hurtDelayTime = lightning.hurtDelayTime});
        world.later().destroy(self);
    }
}

namespace {
// The skillType of the second skill decides what happens where the bullet goes off: a Fan scatters
// balls, a Burst wounds at once, and a Blast is left to createBlast. With another type nothing
// follows.
void land(World& world, Vec3 at, const MonsterSkillData_DelayBullet& bullet) {
    const EcsMonsterSkill& then = monsterSkill(bullet.subEcsMonsterSkill);
    // One that only scatters balls hurts nobody where it goes off.
    float reach = then.skillType == Burst ? then.bullet_explodeRange : 0.85f;
    if (then.skillType == Fan || then.skillType == Burst)
        world.requests<EffectCreateRequest>().push({.pos = at, .type = LanternEffect, .scale = reach});
    if (then.skillType == Fan) CreateBulletSKill(world, then, at, bullet.angle, bullet.attack, true);
    // The hero is measured now, not when the bullet was sent, so he can walk out of reach in time.
    if (then.skillType == Burst && fight.self().hp >= 1 && distance(fight.self().pos, at) <= reach)
        reportWound(world, 0, int(then.atkRate * float(bullet.attack)));  // no shield helps
    if (then.skillType == Blast) createBlast(world, then, then.bullet_res, at, bullet.attack);
}
}  // namespace

// Three stages follow one another: waitTime before the start, the flight, and delayTime at rest.
// Each continue keeps the next stage from running early.
void MonsterSkillSystem_DelayBullet(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, bullet] : world.each<Transform, MonsterSkillData_DelayBullet>()) {
        if ((bullet.waitTime -= dt) > 0) continue;
        float left = distance(at.pos, bullet.targetPos);
        if (left > 0.1f) {  // a long step ends on the target instead of passing it
            // moveDir isn't corrected on the way, so it has to point at targetPos from the start.
            // With speed 10 and a dt of 0.05 a step is 0.5, but with 0.3 left it is 0.3.
            at.pos += bullet.moveDir * std::min(bullet.moveSpeed * dt, left);
            at.scale = bullet.scale;
            continue;
        }
        const EcsMonsterSkill& then = monsterSkill(bullet.subEcsMonsterSkill);
        // Announced once, since bullet.mark is set from then on, and for delayTime, which is just
        // the time that the bullet rests.
        if (!bullet.mark && then.skillType == Blast && then.warning_show)
            bullet.mark =
                announce(world, "WarningSphereEntity", {bullet.targetPos, then.warning_size}, bullet.delayTime);
        keepMark(world, bullet.mark);
        if ((bullet.delayTime -= dt) > 0) continue;
        land(world, at.pos, bullet);
        world.later().destroy(self);
    }
}
