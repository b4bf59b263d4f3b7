// Skills that move the monster itself. While one runs, it neither walks nor casts.
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/roles.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/monsterSkills.hpp"
#include "battle/places.hpp"
#include "battle/templates.hpp"

namespace {
void setOff(World& world, const MonsterData& monster, const EcsMonsterSkill& skill, Vec3 at, float angle) {
    switch (skill.skillType) {
        case Fan:
            CreateBulletSKill(world, skill, at, angle, monster.damage, false);
            break;
        case Lightning:
            createLightningSeries(
                world, {.ecsMonsterSkill = skill.skillId, .damage = monster.damage, .playerID = monster.chases}, false);
            break;
    }
}
}  // namespace

void MonsterSkillSystem_Charge(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, look, monster, charge] :
         world.each<Transform, Sheet, MonsterData, MonsterSkillData_Charge>()) {
        if (monster.isDie) continue;
        keepMark(world, charge.mark);
        if (charge.bWarning) {  // the lane leads from the runner to the hero, also while ice delays the run
            charge.moveDir = normalized(chased(monster).pos - at.pos);
            if (Transform* lane = world.find<Transform>(charge.mark))
                lane->pos = at.pos, lane->turn = aimAngle({}, charge.moveDir);
        }
        if (monster.buffUnmove) continue;
        charge.chargeTime -= dt;
        monster.skilling = charge.chargeTime > 0;
        if (!monster.skilling) {
            world.later().remove<MonsterSkillData_Charge>(self);
            continue;
        }
        if (charge.bWarning && !charge.mark)
            charge.mark = announce(world, "WarningCubeEntity", {at.pos, charge.warningSize}, charge.warningTime, 1);
        if ((charge.warningTime -= dt) > 0) {
            walk(at, look, charge.moveDir, 0);  // it looks where it will run
            continue;
        }
        charge.bWarning = false;

        const EcsMonsterSkill& then = monsterSkill(charge.subEcsMonsterSkill);
        if (charge.subWaveCount >= 1 && (charge.subWaveCD -= dt) <= 0) {
            charge.subWaveCD = then.waveInterval;
            charge.subWaveCount--;
            setOff(world, monster, then, at.pos, float(charge.subWaveCount * then.waveAngle));
        }
        Vec3 before = at.pos;
        walk(at, look, charge.moveDir, charge.moveSpeed * dt);
        // Where the hero couldn't follow it runs along the edge, and ends when that hardly brings it on.
        Vec3 inside = GetSceenInPos(at.pos, at.pos.z);
        if (monster.monsterType == Boss) inside = insideFence(inside);
        if (inside == at.pos) continue;
        standAt(at, inside.x, inside.y);
        if (distance(before, at.pos) < charge.moveSpeed * dt / 2) charge.chargeTime = 0;
    }
}

namespace {
// A pack that leaps to nearly one place lands on one mark: many would hide the ground like a red wall, and who leaves a
// mark is to be safe from all.
void markLanding(World& world, const MonsterData& monster, MonsterSkillData_JumpAttack& jump) {
    std::string_view look = monster.isLarge() ? "LeapEntity" : "SmallLeapEntity";
    for (auto [self, at, earlier] : world.each<Transform, WarningData>()) {
        bool covers = !earlier.warningType && at.scale >= jump.warningSize &&
                      distance(at.pos, jump.targetPos) < 0.8f * jump.warningSize;
        if (!covers) continue;
        earlier.liveTime = std::max(earlier.liveTime, jump.warningTime);
        jump.targetPos = at.pos;
        if (!world.has<MarkData>(earlier.mark))  // whoever kept it has fallen
            earlier.mark = world.later().copy(templates[look], at, MarkData{true});
        jump.mark = earlier.mark;
        return keepMark(world, jump.mark);
    }
    jump.mark = announce(world, look, {jump.targetPos, jump.warningSize}, jump.warningTime);
}

void rise(World& world, const MonsterData& monster, Collider& body, Sheet& look, MonsterSkillData_JumpAttack& jump) {
    jump.collidesWith = std::exchange(body.mask, 0u);
    play(look, rows::leap);
    markLanding(world, monster, jump);
}

// Others may have pushed him aside, but his blast falls where its mark lies.
void land(World& world, Entity self, const Transform& at, MonsterData& monster, Sheet& look,
          const MonsterSkillData_JumpAttack& jump) {
    const EcsMonsterSkill& then = monsterSkill(jump.subEcsMonsterSkill);
    if (then.skillType == Blast)
        createBlast(world, then, then.bullet_res, jump.targetPos, monster.damage);
    else
        setOff(world, monster, then, at.pos, float(then.waveAngle));
    world.later().copy(templates["BossZaDi"], FloatEffectEvent{},
                       Transform{.pos = at.pos, .scale = at.scale * signSize(look)});
    play(look, rows::moving);
    monster.skilling = false;
    world.later().remove<MonsterSkillData_JumpAttack>(self);
}
}  // namespace

void MonsterSkillSystem_JumpAttack(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, look, monster, body, jump] :
         world.each<Transform, Sheet, MonsterData, Collider, MonsterSkillData_JumpAttack>()) {
        if (monster.isDie) continue;
        monster.skilling = true;
        if ((jump.JumpTime -= dt) <= 0) {
            land(world, self, at, monster, look, jump);
            continue;
        }
        keepMark(world, jump.mark);
        if (jump.mark) look.frame = (1 - jump.JumpTime / jump.whole) * float(look.columns);
        if (jump.bWarning) {
            if (!jump.mark) rise(world, monster, body, look, jump);
            at.scale += (1.5f * monster.initScale - at.scale) * dt * 3;
            at.pos += (jump.jumpPos - at.pos) * (dt * 3);
        }
        if ((jump.warningTime -= dt) > 0) continue;
        if (std::exchange(jump.bWarning, false)) body.mask = jump.collidesWith;
        at.scale += (monster.initScale - at.scale) * dt * 5;
        at.pos += (jump.targetPos - at.pos) * (dt * 5);
    }
}
