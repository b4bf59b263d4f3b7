// Waves keep the number of monsters between their least and their most; bosses come first and alone.
#include <algorithm>
#include <cmath>

#include "battle/entities/monsters/hurt.hpp"
#include "battle/entities/monsters/spawn.hpp"
#include "battle/places.hpp"
#include "battle/tables.hpp"
#include "engine/core/contains.hpp"
#include "foundation/random.hpp"

// Only takes over the settings of a wave. MonsterWaveCreateSystem makes the monsters from what is
// left here in fight.waveInfo.
void MonsterWaveUpdateSystem(World& world, float) {
    if (!fight.isFightStarted || mode(E_FightModel::PvP)) return;
    for (const WaveComponent& wave : world.requests<WaveComponent>().take()) {
        sWaveInfo& info = fight.waveInfo;
        info.intervalTime = float(wave.frequency) / 1000;
        info.minMonsterCount = wave.minnum;
        info.maxMonsterCount = wave.maxnum;
        info.offsetDis = wave.bornOffset;
        // With nothing left to wait, the new wave begins at the next check instead of after an
        // interval.
        info.remainingTime = 0;
        info.poolIndex = 0;
        info.bossIds = {wave.bossId, wave.bossId2};
        info.MonsterWaveInfos = {};
        int count = 0;
        for (auto [id, percent] : wave.monsterIds) {
            // An id that is missing or was there before is left out and the rest close up, because
            // the filling loop stops at the first id 0. Counts are rounded down: 25 percent of a
            // minnum of 30 gives 7.
            if (id > 0 && !contains(info.MonsterWaveInfos, id, &sWaveInfo::Wanted::id))
                info.MonsterWaveInfos[count++] = {id, int(float(percent) / 100 * float(wave.minnum))};
        }
        // Ends the pause that spawnBoss began, so ordinary monsters may come again.
        fight.bBossing = false;
        fight.bossBianshen = wave.isBianshen;
        // loseHitPoints keeps a boss in his first form at this share of maxHP: 50 becomes 0.5, so
        // one with 1000 stops at 500.
        if (wave.isBianshen == FirstForm) fight.bossBianHpPer = float(wave.BianshenHpPer) / 100;
        if (wave.cameraControl > 0 && std::abs(wave.cameraControl - fight.zoom.size) > 0.001f)
            fight.zoom = {wave.cameraControl, 0};
        if (wave.mechanism > 0) world.requests<JiGuanCreateRequest>().push({wave.mechanism});
    }
}

namespace {
Vec3 bossPlace(float offset) {
    Vec3 hero = fight.self().pos;
    switch (fight.map.mapType) {
        case UprightStrip:
            return {0, hero.y + offset, 0};
        case ClosedArena:
            return {0, offset, 0};
        case FlatStrip:
        case HighStrip:
            // The boss is placed towards the line y = 0: with an offset of 2, a hero at 3 meets
            // him at 1, and a hero at -3 meets him at -1.
            return {hero.x, hero.y > 0 ? hero.y - offset : hero.y + offset, 0};
        default:
            return {hero.x, hero.y + offset, hero.z};
    }
}

void spawnBoss(World& world, int id, float offset) {
    NewMonster boss{
        .id = id, .at = bossPlace(offset), .waitTime = 1, .birthTime = 2, .bossBianshen = fight.bossBianshen};
    float turned = 2.9f;  // until the picture is back at the hero: then the boss begins to move
    // While this is set, MonsterWaveCreateSystem makes nothing.
    fight.bBossing = true;
    // Now: a request would be served when those who come with him are there.
    explodeBomb(world);
    if (fight.bossBianshen == SecondForm) {  // steps out of the first: seen at once, while the hero stands still
        fight.heldFor = 3;
        for (auto [self, at, first] : world.each<Transform, MonsterData>())
            if (first.bossBianshen == FirstForm) boss.at = at.pos, turned = 3.1f;  // a veil hides him for two seconds
        // Wait and birth add up to 3 seconds, the same as heldFor, so he begins to move just when
        // the hero is free again.
        boss.waitTime = 2.85f;
        boss.birthTime = 0.15f;
    } else {
        world.requests<EffectCreateRequest>().push({boss.at, BOSSCreate, 2, 1});
    }
    fight.glance = {boss.at, turned};
    if (!fight.fence.stands && fight.map.mapType != ClosedArena) {
        int room = fight.map.mapType == HighStrip ? 20 : fight.map.isStrip() ? 10 : 7;
        world.requests<BossFenceRequest>().push({boss.at, 1, room});
    }
    spawnMonster(world, boss);
}

// True when there was one: the tick ends with it. Both come together.
bool serveBossSlots(World& world) {
    bool served = false;
    for (int slot = 0; slot < 2; slot++) {
        // Emptied as it is read, so each slot is served once in a wave.
        int id = std::exchange(fight.waveInfo.bossIds[slot], 0);
        if (!id) continue;
        served = true;
        // Two bosses come at offsets 2 and 4, not on one spot. An id of another type is placed
        // like an ordinary monster and leaves bBossing alone, so the wave goes on around it.
        if (SharedStaticTool::monster(id).monsterType == Boss)
            spawnBoss(world, id, slot == 0 ? 2 : 4);
        else
            spawnMonster(world,
                         {.id = id, .at = GetSeenOutPos(fight.self().pos, fight.waveInfo.offsetDis), .waitTime = 1});
    }
    return served;
}

void spawnOutside(World& world, int id) {
    spawnMonster(world, {.id = id, .at = GetSeenOutPos(fight.self().pos, fight.waveInfo.offsetDis)});
}
}  // namespace

void MonsterWaveCreateSystem(World& world, float dt) {
    // The countdown stands still meanwhile: after a hero was down, remainingTime is what it was
    // before.
    if (dt == 0 || mode(E_FightModel::PvP) || !fight.isFightStarted || fight.bBossing || fight.self().hp < 1) return;
    sWaveInfo& info = fight.waveInfo;
    info.remainingTime -= dt;
    if (info.remainingTime > 0) return;
    info.remainingTime = info.intervalTime;
    if (serveBossSlots(world)) return;

    int count = 0;
    // present[i] belongs to the kind in MonsterWaveInfos[i], while count also takes in monsters
    // that this wave didn't ask for.
    std::array<int, 16> present{};
    for (auto [self, monster] : world.each<MonsterData>()) {
        count += monster.monsterType != 0 && monster.monsterType != WoodBoxMonster;
        for (size_t i = 0; i < present.size(); i++) present[i] += monster.monsterTypeID == info.MonsterWaveInfos[i].id;
    }
    if (count >= info.maxMonsterCount) return;
    // Below the least, each kind is filled up to its own count: 8 wanted and 5 present make 3 new
    // ones. From there to the most, a single one comes from the pool at each interval.
    if (count < info.minMonsterCount) {
        for (size_t i = 0; i < present.size() && info.MonsterWaveInfos[i].id; i++)
            for (int n = present[i]; n < info.MonsterWaveInfos[i].count; n++)
                spawnOutside(world, info.MonsterWaveInfos[i].id);
    } else if (int id = info.MonsterPool[info.poolIndex]) {  // an empty slot ends this until the next wave
        info.poolIndex = (info.poolIndex + 1) % int(info.MonsterPool.size());
        spawnOutside(world, id);
    }
}

namespace {
// A pack comes along the path, otherwise from a corner. The draw says from which side.
Vec3 packPlace(float radius, uint32_t draw) {
    // The two top bits decide. All kinds of an event share one draw, so they come from the same
    // side. A strip uses only far.
    bool far = draw >> 31, right = (draw >> 30) % 2;
    if (fight.map.isStrip()) return besideView(far, 2 + radius * battleRandom.fraction());
    Camera view = widestView();
    return {right ? view.right() + 1.5f : view.left() - 1.5f, far ? view.top() + 2 : view.bottom() - 2, 0};
}

// Each monster of a pack stands a little beside the one before, but never in sight.
Vec3 besideLast(Vec3 last, float radius) {
    if (fight.map.mapType == ClosedArena) return GetSeenOutPos(fight.self().pos, radius);  // its corners are walls
    Vec3 off{2 * battleRandom.fraction() - 1, 2 * battleRandom.fraction() - 1, 0};
    // If the step would end in sight, the opposite one is taken. From a place outside a
    // rectangular view, the two can't both lead into it.
    return isOutOfSight(last + off) ? last + off : last - off;
}
}  // namespace

// Packs come on top of the wave: neither maxMonsterCount nor bBossing holds them back.
void MonsterEventCreateSystem(World& world, float dt) {
    if (dt == 0 || mode(E_FightModel::PvP) || fight.self().hp < 1) return;
    for (const WaveEventItem& event : world.requests<WaveEventItem>().take()) {
        int kinds = int(std::count_if(event.monsterIds.begin(), event.monsterIds.end(), [](int id) { return id > 0; }));
        if (!kinds) continue;
        // The check above keeps kinds from being 0 here. The division drops the remainder: 10
        // monsters of 3 kinds make 3 of each.
        int each = event.num / kinds;
        uint32_t draw = battleRandom.next();
        for (int k = 1; k <= kinds; k++) {
            int id = event.monsterIds[k];
            if (id < 1) continue;
            Vec3 at = packPlace(event.radius, draw);
            for (int i = 0; i < each; i++) {
                // A FlowerWall stands in a ring around the hero, 8 monsters being 45 degrees
                // apart. Otherwise each place is handed on as the start for the next.
                at = event.eventType == En_EventType::FlowerWall
                         ? fight.self().pos + directionOf(360 / float(each) * float(i)) * event.radius
                         : besideLast(at, event.radius);
                // The duration is in milliseconds. If it is 0, spawnMonster falls back on the time
                // of the type.
                spawnMonster(world, {.id = id, .at = at, .deleteTime = float(event.duration) / 1000});
            }
        }
    }
}
