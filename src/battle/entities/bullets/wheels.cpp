// Wheels and fox fires circle the hero. They burn monsters, and some of their bullets.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/skills/emitters.hpp"

// Wheels and fox fires start evenly around the hero.
void castFireWheels(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    const char* look = data.super() ? "FengHuoLunLV6Entity" : "FengHuoLunEntity";
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        SkillFHLComponentData wheel{bullet(data, hero, i)};
        wheel.angle = 360.0f / float(n) * float(i);
        launch(world, look, wheel);
    }
}

void castFoxFires(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    const char* look = data.super() ? "YaoHuYiHuoLV6Entity" : "YaoHuYiHuoEntity";
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        SkillYHYHComponentData fire{bullet(data, hero, i)};
        fire.angle = 360.0f / float(n) * float(i + 1);
        fire.extraSkill = extraSkill(data, hero);
        launch(world, look, fire);
    }
}

// --- What it throws ---

namespace {
// Radius of the wheels' ring, whatever their size: further out they would pass behind those who touch the hero. Fox
// fires wander out by their size.
constexpr float orbit = 2;

bool appears(Transform& at, Bullet& bullet, float dt) {
    if (bullet.bMove) return false;
    if (starts(at, bullet, dt, owner(bullet).pos)) at.scale = 0.1f;
    return true;
}

void circle(Transform& at, Bullet& bullet, float radius, float dt) {
    point(bullet, bullet.angle + bullet.speed * dt);  // its speed is in degrees
    at.pos = owner(bullet).pos + bullet.moveDir * radius;
    at.turn = bullet.angle;
}

void grow(Transform& at, const Bullet& bullet, float dt) {
    at.scale = std::min(at.scale + bullet.scale * 4 * dt, bullet.scale);
}

void burn(World& world, Entity other, const Bullet& bullet) {
    if (const auto* shot = world.find<MonsterBulletData>(other)) {
        if (monsterSkill(shot->ecsMonsterSkill).bullet_destructible) world.later().destroy(other);
    } else if (world.has<MonsterData>(other)) {
        hit(world, other, bullet, {FengHuoLun, FengHuoLunEffect});
    }
}
}  // namespace

// Fire wheels shrink away when their time is over, and burn until they are gone.
void SkillFHLSystem(World& world, float dt) {
    for (auto [self, at, wheel] : world.each<Transform, SkillFHLComponentData>()) {
        if (appears(at, wheel, dt)) continue;
        circle(at, wheel, orbit, dt);
        if ((wheel.liveTime -= dt) > 0)
            grow(at, wheel, dt);
        else if ((at.scale -= 2 * dt) < 0.1f) {
            world.later().destroy(self);
            continue;
        }
        for (Entity other : entered(world, self)) burn(world, other, wheel);
    }
}

// Fox fires wander outwards, and end with a blast.
void SkillYHYHSystem(World& world, float dt) {
    for (auto [self, at, fire] : world.each<Transform, SkillYHYHComponentData>()) {
        if (appears(at, fire, dt)) continue;
        circle(at, fire, fire.canRadius, dt);
        fire.canRadius = std::min(fire.canRadius + fire.speed * 0.002f * dt, orbit * fire.scale);
        if (goesOff(world, self, fire, dt)) {
            SkillBoomComponentData boom = blast(fire, ShuangDongXinXing);
            boom.damageInfo = boom.damageInfo.part(0.4f);
            explode(world, "YaoHuYiHuoBoomEntity", boom, at.pos, 5);
            continue;
        }
        grow(at, fire, dt);
        for (Entity other : entered(world, self)) {
            if (world.has<MonsterData>(other)) addedBlast(world, at, fire, fire.extraSkill);
            burn(world, other, fire);
        }
    }
}
