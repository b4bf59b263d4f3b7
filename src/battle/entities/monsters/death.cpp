#include <algorithm>
#include <cmath>
#include <limits>

#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/monsters/hurt.hpp"
#include "battle/entities/roles.hpp"
#include "battle/report.hpp"
#include "battle/tables.hpp"

namespace {
// Gives a thrown body this velocity. Its spin stays.
struct ApplyForceComponentData {
    Vec3 Force;
};

void reward(World& world, const MonsterData& monster, By by) {
    bool story = mode(E_FightModel::MainPlot) || mode(E_FightModel::MainChallenge);
    if (story || by.cause == By::bomb) dropLoot(world, monster);
    if (by.cause == By::bomb) return;
    if (!mode(E_FightModel::PvP)) return reportKill(world, monster, by.skill, by.side);
    if (by.cause == By::fire) return;
    report(world, {.type = EventExp, .val = 3, .playerID = by.side});
    sendMonsters(world, by.side, 2);
}
}  // namespace

// A boss in its first form can't fall below the hit points at which the second one comes. If it died before, the fight
// would wait for the second form for ever.
bool hurt(World& world, MonsterData& monster, int64_t damage, By by) {
    bool boss = monster.monsterType == Boss;
    int64_t least = boss && monster.bossBianshen == FirstForm ? int(fight.bossBianHpPer * float(monster.maxHP))
                                                              : std::numeric_limits<int>::min();
    if (!keepsHitPoints(monster)) monster.hp = int(std::max(monster.hp - damage, least));
    Sheet* look = world.find<Sheet>(monster.monsterEntity);
    if (look && monster.monsterType == BigMonster) look->bar = float(monster.hp) / float(monster.maxHP);
    if (monster.isLarge())
        report(world, {.type = EventBossHp, .val = monster.hp, .id = monster.monsterTypeID, .num = monster.maxHP});
    if (monster.hp > 0 || std::exchange(monster.isDie, true)) return false;
    reward(world, monster, by);
    if (monster.monsterType == WoodBoxMonster)
        world.later().destroy(monster.monsterEntity);
    else
        world.later().add(monster.monsterEntity, MonsterDieData{.dieRepulseDistance = monster.death_repulse_distance});
    return true;
}

void explodeBomb(World& world) {
    playSound(world, {DropNone, ZhaDan, BeAttackSound});
    for (auto [self, monster] : world.each<MonsterData>())
        if (monster.monsterType < Boss) hurt(world, monster, 99999999, {.cause = By::bomb});
}
void BombBoomSystem(World& world, float) {
    if (!world.requests<BombItemData>().take().empty()) explodeBomb(world);
}

namespace {
bool bossLives(World& world) {
    for (auto [self, monster] : world.each<MonsterData>())
        if (monster.monsterType == Boss && !monster.isDie && monster.bossBianshen != FirstForm) return true;
    return false;
}

// Where the fight goes on, the next monsters come at once, and the picture stays with the hero.
void beginBossFall(World& world, const MonsterData& boss, Vec3 at) {
    if (boss.bossBianshen == FirstForm || fight.climbsOn || bossLives(world)) return;
    fight.lastBossFalls = true;
    fight.glance = {at, Glance::seconds - fight.glance.away()};
}

void endBossFight(World& world, const MonsterData& boss) {
    world.requests<DestroyBulletTag>().push({});
    if (boss.bossBianshen == FirstForm) return;  // its second form comes
    report(world, {.type = EventBossHp, .val = -1, .id = boss.monsterTypeID});
    if (bossLives(world)) return;  // the next wave's may have come meanwhile
    fight.bBossing = false;
    world.requests<BossFenceDeleteData>().push({});
}
}  // namespace

void ApplyForceSystem(World& world, float) {
    for (auto [self, body, push] : world.each<Thrown, ApplyForceComponentData>()) {
        body.velocity = push.Force;
        world.later().remove<ApplyForceComponentData>(self);
    }
}

// A dying monster slides away from the hero, ever slower, and is removed a second after its slide at the latest.
void MonsterDieSystem(World& world, float dt) {
    for (auto [self, at, look, monster, death] : world.each<Transform, Sheet, MonsterData, MonsterDieData>()) {
        world.eachChild(self, [&](Entity child) { world.later().destroy(child); });
        if (!std::exchange(death.bInitDie, true)) {
            monster.isDie = true;
            death.dieRepelTime = death.dieRepulseDistance / MonsterDieData::repelSpeed;
            world.later().remove<Collider>(self);
            if (monster.monsterType == Boss)
                beginBossFall(world, monster, at.pos);
            else
                look.depth = 0.15f;  // below whoever is still dangerous
            if (!death.noDieAnimation) play(look, monster.monsterType == Boss ? rows::bossFalling : rows::falling);
            world.requests<MonsterDieEffectRequest>().push({at.pos, 0.6f});
            Vec3 away = normalized(at.pos - fight.self().pos) * (2 * MonsterDieData::repelSpeed);
            world.later().add(self, Thrown{.damping = 3});
            world.later().add(self, ApplyForceComponentData{{away.x, away.y, away.y * depthOfHeight}});
            continue;
        }
        death.dieRepelTime -= dt;
        bool lies = death.noDieAnimation || look.frame >= look.columns;
        if ((death.dieRepelTime <= 0 && lies) || death.dieRepelTime < -1) {
            if (monster.monsterType == Boss) endBossFight(world, monster);
            world.later().destroy(self);
        }
    }
}

// The monster pulses for a second, then explodes with its first skill. It brings no loot and isn't counted as a kill.
void MonsterSelfExplosionSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, monster, fuse] : world.each<Transform, MonsterData, MonsterSelfExplosionData>()) {
        if (monster.isDie) continue;
        fuse.waitTime -= dt;
        if (fuse.waitTime > 0) {
            at.scale = 1 + 0.3f * std::sin(720 * fuse.waitTime);  // so fast that it flickers from step to step
            continue;
        }
        int id = monster.skillIds[0];  // also the number of the look
        createBlast(world, monsterSkill(id), id, at.pos, monster.damage);
        world.later().destroy(self);
    }
}
