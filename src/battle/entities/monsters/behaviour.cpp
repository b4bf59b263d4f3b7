// The skill cycle of a monster that has reached the hero: it casts a skill in waves, rests while walking on, and
// chooses the next.
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/roles.hpp"
#include "battle/monsterSkills.hpp"
#include "battle/templates.hpp"
#include "foundation/random.hpp"

namespace {
// The ids fill their places from the first on.
void choose(const MonsterData& monster, MonsterBehaviorData& acting) {
    // With the ids 7, 9 and 0, known is 2 and the draw falls on the first or second place. A gap
    // before a valid id would make a 0 eligible and the last id unreachable. At least one id must
    // be set.
    int known = 0;
    for (int id : monster.skillIds) known += id > 0;
    acting.ecsMonsterSkill = monster.skillIds[battleRandom.below(known)];
    const EcsMonsterSkill& skill = monsterSkill(acting.ecsMonsterSkill);
    acting.waveCD = skill.waveInterval;
    acting.waveCount = skill.waves;
}

// True when it is time for a cast.
bool ready(const sPlayerAttribute& foe, Transform& at, Sheet& look, MonsterData& monster, MonsterBehaviorData& acting,
           float dt) {
    // Only before the very first skill. The choice sets waveCD, so the first cast comes one
    // waveInterval later.
    if (!acting.ecsMonsterSkill) choose(monster, acting);
    // With 3 waves, an interval of 0.5 and a coolTime of 4, the casts come at 0.5, 1 and 1.5
    // seconds. The interval after the last wave still passes, so the rest lasts from 2 to about 6.
    if ((acting.waveCD -= dt) > 0) return false;
    if (acting.waveCount < 1) {
        if ((acting.curCD -= dt) > 0) {
            walk(at, look, normalized(foe.pos - at.pos), monster.moveSpeed * dt);  // even while it is pushed
            return false;
        }
        // No return here: the new skill's first wave is cast in this same step, without waiting
        // for the waveCD just set.
        choose(monster, acting);
    }
    const EcsMonsterSkill& skill = monsterSkill(acting.ecsMonsterSkill);
    // Lowered before the cast, which turns a fan by the waves still left. Three waves with a
    // waveAngle of 10 are turned by 20, 10 and 0 degrees, so the last one is centred on the hero.
    acting.waveCount--;
    acting.waveCD = skill.waveInterval;
    acting.curCD = skill.coolTime;
    return true;
}

// Unlike the fan of CreateBulletSKill, this one isn't centred: the first bullet goes straight at
// the hero and the others open to one side. Three bullets 15 degrees apart head 0, 15 and 30
// degrees off the aim.
void throwDelayed(World& world, Vec3 from, float aim, const MonsterData& monster, const EcsMonsterSkill& skill) {
    for (int i = 0; i < skill.bullet_num; i++) {
        float angle = aim + skill.bullet_ejectAngle * float(i);
        Vec3 way = upTurned(angle);
        // bullet_sustainTime is used twice, for the rest and for the distance: speed 4 and 1.5
        // seconds put the target 6 units away.
        MonsterSkillData_DelayBullet bullet{.moveSpeed = skill.bullet_speed,
                                            .delayTime = skill.bullet_sustainTime,
                                            .targetPos = from + way * (skill.bullet_speed * skill.bullet_sustainTime),
                                            .moveDir = way,
                                            .attack = monster.damage,
                                            .waitTime = skill.bullet_ejectInterval * float(i),
                                            .angle = angle,
                                            .scale = skill.bullet_size,
                                            .subEcsMonsterSkill = skill.subSkill};
        // Made with scale 0, so it can't be seen yet. The size it is to have travels in
        // bullet.scale.
        world.later().copy(templates.numbered("skill", skill.bullet_res), bullet, WaitDestroyTag{},
                           Transform{.pos = from, .scale = 0});
    }
}

void cast(World& world, Entity self, Vec3 from, MonsterData& monster, const MonsterBehaviorData& acting) {
    const EcsMonsterSkill& skill = monsterSkill(acting.ecsMonsterSkill);
    const sPlayerAttribute& foe = chased(monster);
    float aim = aimAngle(from, foe.pos);
    MonsterShanDianData lightning{.ecsMonsterSkill = skill.skillId,
                                  .hurtDelayTime = skill.damageDelay,
                                  .damage = monster.damage,
                                  .playerID = foe.playerId};
    switch (MonsterSkillType(skill.skillType)) {  // so that the compiler names a type without a case
        case Fan:
            CreateBulletSKill(world, skill, from, aim + float(acting.waveCount * skill.waveAngle), monster.damage,
                              true);
            break;
        case Dash:
            // chargeTime includes the half second of warningTime, even when no lane shows. A
            // bullet_size of 9 at speed 6 gives 1.5 seconds, of which one is the run. Speed 0
            // gives 0, which avoids the division and ends the charge in its first step.
            world.later().add(self,
                              MonsterSkillData_Charge{
                                  .moveSpeed = skill.bullet_speed,
                                  .chargeTime = skill.bullet_speed > 0 ? skill.bullet_size / skill.bullet_speed : 0,
                                  .warningSize = skill.warning_size,
                                  .bWarning = skill.warning_show != 0,
                                  .moveDir = normalized(foe.pos - from),
                                  .subEcsMonsterSkill = skill.subSkill,
                                  .subWaveCount = monsterSkill(skill.subSkill).waves});
            break;
        case Leap:
            // The hero's place is taken once, at the cast, so he can walk out of the landing. A
            // skill that doesn't track comes down where the monster stood.
            world.later().add(self, MonsterSkillData_JumpAttack{.bWarning = skill.warning_show != 0,
                                                                .warningSize = skill.warning_size,
                                                                .targetPos = skill.bullet_canTrack ? foe.pos : from,
                                                                .jumpPos = from + Vec3{0, 3, 0},
                                                                .subEcsMonsterSkill = skill.subSkill});
            break;
        case DelayBullets:
            throwDelayed(world, from, aim, monster, skill);
            break;
        case Blast:
            monster.waitTime = 1.5f;
            // The blast falls on the monster's own place, and only this case sets a delay before
            // the circle shows.
            lightning.delayTime = skill.bullet_ejectInterval;
            createLightning(world, lightning, from, false);
            break;
        case Lightning:
            createLightningSeries(world, lightning, true);
            break;
        case Burst:  // only as a second skill
            break;
    }
}
}  // namespace

void MonsterBehaviorSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, look, monster, acting] : world.each<Transform, Sheet, MonsterData, MonsterBehaviorData>()) {
        // mayCast comes first, so a monster that may not cast doesn't run down its waves and rest
        // either.
        if (!monster.mayCast() || !ready(chased(monster), at, look, monster, acting, dt)) continue;
        cast(world, self, at.pos, monster, acting);
        if (monster.monsterType != CastAndVanish) continue;
        world.later().copy(templates["MonsterXiaoShi"], Transform{.pos = at.pos});
        // Its first cast is its last. This death doesn't go through hurt, so it calls no reward.
        world.later().add(self, MonsterDieData{.noDieAnimation = true});
    }
}
