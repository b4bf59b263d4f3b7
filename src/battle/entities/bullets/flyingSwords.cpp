// Flying swords choose their targets themselves.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "foundation/random.hpp"

// The swords aren't aimed. They leave in random directions, the super ones evenly to all sides.
void castFlyingSwords(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        Bullet sword = bullet(data, hero, i);
        if (!data.super()) {
            point(sword, battleRandom.fraction() * 360);
            launch(world, "FeiJianEntity", SkillFeiJianComponentData{sword});
        } else {
            point(sword, 360.0f / float(n) * float(i));
            launch(world, "FeiJianSuperEntity", SkillFeiJianSuperComponentData{sword});
        }
    }
}

// --- What it throws ---

namespace {
void turn(Transform& at, Bullet& sword, Vec3 towards, float most) {
    turnTowards(at, towards, most);
    point(sword, at.turn);
}
// In a duel they turn round at the edge of their half.
void glide(Transform& at, const Bullet& sword, float way) {
    at.pos += sword.moveDir * way;
    if (mode(E_FightModel::PvP)) at.pos = owner(sword).view.inside(at.pos);
    at.turn = sword.angle;
}
void brake(float& speed, float dt) { speed *= std::max(1 - 3 * dt, 0.0f); }

// The visible monster nearest to the hero, not to the sword, since swords guard him. Never the one just hit.
Entity next(const SkillFeiJianComponentData& sword) {
    const sPlayerAttribute& hero = owner(sword);
    const Foe* foe = nearestFoe(hero, hero.pos, [&](const Foe& each) {
        return each.monsterType != LeftAlone && each.entity != sword.lastTarget && hero.view.InScreen(each.pos);
    });
    return foe ? foe->entity : Entity();
}

Entity ahead(const Transform& at, const Bullet& sword, float degrees) {
    float within = std::cos(degrees * radiansPerDegree);
    for (const Foe& foe : owner(sword).foes)
        if (dot(normalized(foe.pos - at.pos), sword.moveDir) >= within) return foe.entity;
    return {};
}
}  // namespace

// It leaves the hero, slows down while it turns round, and then darts from one monster to the next.
void SkillFeiJianSystem(World& world, float dt) {
    for (auto [self, at, sword] : world.each<Transform, SkillFeiJianComponentData>()) {
        if (!sword.bMove) {
            if (starts(at, sword, dt, owner(sword).pos)) sword.cunSpeed = sword.speed * 0.5f;
            continue;
        }
        ends(world, self, sword, dt);  // its last step still hits
        sword.longUpTime += dt;
        const Transform* target = standing(world, sword.targetData);
        if (sword.longUpTime <= 0.1f) {
            glide(at, sword, sword.speed * dt);
        } else if (sword.longUpTime <= 1) {
            if (target)
                turn(at, sword, target->pos, 500 * dt), brake(sword.cunSpeed, dt);
            else
                sword.targetData = owner(sword).nearMonsterInfo.entity;
            glide(at, sword, sword.cunSpeed * dt);
        } else {
            if (!target) target = standing(world, sword.targetData = next(sword));
            if (target) turn(at, sword, target->pos, 180);
            if (!target || distance(at.pos, target->pos) > 0.1f) glide(at, sword, sword.speed * dt);
        }
        for (const Contact& touch : world.contacts(self)) {
            if (!touch.entered) {
                if ((sword.hitTime += dt) <= 0.5f) continue;
                sword.hitTime = 0;
            }
            hit(world, touch.other, sword, {ZuanXinDing});
            sword.lastTarget = touch.other, sword.targetData = {};
            sword.bullet_damageTimes--;
        }
        if (sword.bullet_damageTimes <= 0) world.later().destroy(self);
    }
}

// The super swords leave in a widening spiral, swing back to the hero, and hunt what lies ahead of them. Those that
// leave the screen come back.
void SkillFeijianSuperSystem(World& world, float dt) {
    for (auto [self, at, sword] : world.each<Transform, SkillFeiJianSuperComponentData>()) {
        if (!sword.bMove) {
            if (starts(at, sword, dt, owner(sword).pos)) sword.cunSpeed = sword.speed;
            continue;
        }
        ends(world, self, sword, dt);
        sword.longUpTime += dt;
        bool chases = sword.longUpTime > 1.5f;
        if (sword.longUpTime <= 0.5f) {
            point(sword, sword.angle + 300 * dt);
            sword.speed += sword.speed * 0.6f * dt;
        } else if (sword.longUpTime <= 1 || !owner(sword).view.InScreen(at.pos)) {
            turn(at, sword, owner(sword).pos, 300 * dt);
        } else if (const Transform* target = standing(world, sword.targetData)) {
            turn(at, sword, target->pos, 300 * dt);
            if (!chases) brake(sword.cunSpeed, dt);
        } else if ((sword.lookTime -= dt) <= 0) {
            sword.lookTime = 0.1f;
            sword.targetData = ahead(at, sword, chases ? 20 : 30);
        }
        glide(at, sword, (sword.longUpTime <= 0.5f || chases ? sword.speed : sword.cunSpeed) * dt);
        for (Entity monster : entered(world, self)) {
            hit(world, monster, sword, {ZhanLongJue});
            if (chases) sword.targetData = {};
        }
    }
}
