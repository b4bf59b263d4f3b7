/*
 * Makes what monster skills throw, and moves it. Fans, blasts and zones all become entities with
 * MonsterBulletData, which MonsterSkillSystem_Bullet takes through waiting, appearing, and flying
 * or resting. Zones start as already shown and immovable, so they skip the wait and the flight,
 * the two steps that look up the skill by an id they don't have. DestroyBulletSystem removes only
 * what carries WaitDestroyTag.
 */
#include "battle/entities/monsters/bullets.hpp"

#include "battle/entities/world/effects.hpp"
#include "battle/templates.hpp"

// A fan around the angle. An even number gets one bullet more, so that one always flies straight.
void CreateBulletSKill(World& world, const EcsMonsterSkill& skill, Vec3 from, float angle, int damage,
                       bool goesWithBoss) {
    // For 4 or 5 bullets half is 2 and i runs from -2 to 2: at 10 degrees apart they head -20,
    // -10, 0, 10 and 20 off the angle. index counts from 0, so with an interval they appear one by
    // one from one end of the fan.
    int half = skill.bullet_num / 2, index = 0;
    for (int i = -half; i <= half; i++, index++) {
        float heading = angle + skill.bullet_ejectAngle * float(i);
        MonsterBulletData bullet{.ecsMonsterSkill = skill.skillId,
                                 .liveTime = skill.bullet_sustainTime,
                                 .delayTime = skill.bullet_ejectInterval * float(index),
                                 .moveDir = upTurned(heading),
                                 .damage = int(skill.atkRate * float(damage)),
                                 .angle = heading,
                                 .pos = from,
                                 .attackCount = skill.bullet_damageTimes};
        // The z of -100 holds only during the wait. The true place is kept in bullet.pos and set
        // when the bullet appears.
        Entity made = world.later().copy(templates.numbered("skill", skill.bullet_res), bullet,
                                         Transform{.pos = {from.x, from.y, -100}, .scale = skill.bullet_size});
        if (goesWithBoss) world.later().add(made, WaitDestroyTag{});
    }
}

void createZone(World& world, const Zone& zone) {
    MonsterBulletData bullet{.liveTime = zone.liveTime,
                             .hurtDelayTime = zone.hurtDelayTime,
                             .bMove = true,
                             .damage = zone.damage,
                             .Immovable = true,
                             .attackCount = zone.hits};
    world.later().copy(templates.numbered("skill", zone.look), bullet, Transform{.pos = zone.at, .scale = zone.scale});
}
void createBlast(World& world, const EcsMonsterSkill& skill, int look, Vec3 at, int damage) {
    // The share of the damage is cut to a whole number: a rate of 1.5 on 5 deals 7.
    createZone(world, {.look = look,
                       .at = at,
                       .scale = skill.bullet_explodeRange,
                       .damage = int(skill.atkRate * float(damage)),
                       .hits = skill.bullet_damageTimes});
}

namespace {
// Turns back at an edge of the screen. When it has just hit the hero there, it goes on from him.
void rebound(Transform& at, MonsterBulletData& bullet) {
    auto turn = [&](float& place, float& direction, float low, float high, float hero) {
        if (place >= low && place <= high) return;
        // A bullet that is outside goes back onto the edge before it turns. Left outside, it could
        // turn again in the next step and stay stuck there.
        place = bullet.playerReflect ? hero : place < low ? low : high;
        direction = -direction;
    };
    const Camera& screen = fight.self().view;
    Vec3 hero = fight.self().pos;
    turn(at.pos.x, bullet.moveDir.x, screen.left(), screen.right(), hero.x);
    turn(at.pos.y, bullet.moveDir.y, screen.bottom(), screen.top(), hero.y);
    // Cleared in each step, also without a turn, so only a hit since the last step counts.
    bullet.playerReflect = false;
}

void fly(Transform& at, MonsterBulletData& bullet, float dt) {
    const EcsMonsterSkill& skill = monsterSkill(bullet.ecsMonsterSkill);
    // The speed of the table is tripled: 2 means 6 units a second.
    float way = skill.bullet_speed * 3 * dt;
    if (skill.bullet_canTrack == 1) {
        Vec3 hero = fight.self().pos;
        at.pos += normalized(hero - at.pos) * way;
        at.turn = angleOf(hero - at.pos);
    } else {
        at.pos += bullet.moveDir * way;
    }
    if (has(skill.bullet_hitType, EF_BulletHitType::ReboundOnEdge | EF_BulletHitType::ReboundOnEdgeOrMonster))
        rebound(at, bullet);
    if (skill.bullet_rotationSpeed > 0) at.turn = angleOf(bullet.moveDir) + skill.bullet_rotationSpeed * 60 * dt;
}
}  // namespace

void MonsterSkillSystem_Bullet(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, bullet, body] : world.each<Transform, MonsterBulletData, Collider>()) {
        if (!bullet.bMove) {
            // Waiting bullets don't get as far as runsOut, so liveTime counts from the appearance.
            if ((bullet.delayTime -= dt) > 0) continue;
            bullet.bMove = true;
            at.pos = bullet.pos;
            // bullet.angle counts from straight up. The 90 degrees added are those of upTurned, so
            // the picture points along the flight.
            at.turn = monsterSkill(bullet.ecsMonsterSkill).bullet_RotateToDirection == 1 ? bullet.angle + 90 : 0;
            continue;
        }
        if (runsOut(world, self, bullet.liveTime, dt)) continue;
        // With an empty mask it touches nobody. The mask is set anew in each step, so a change
        // made elsewhere wouldn't last.
        body.mask = (bullet.hurtDelayTime -= dt) > 0 ? 0 : uint32_t(Layer::heroes);
        if (!bullet.Immovable) fly(at, bullet, dt);
    }
}

// When a boss falls or the hero is revived, other monsters' bullets vanish, too.
void DestroyBulletSystem(World& world, float) {
    // Several requests at once, as when two bosses fall together, lead to a single sweep.
    if (world.requests<DestroyBulletTag>().take().empty()) return;
    for (auto [self] : world.each<WaitDestroyTag>()) world.later().destroy(self);
}
