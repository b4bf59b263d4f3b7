// Effects on the hero himself, and the rules of waves and monsters.
#include "battle/controller/offer.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/monsters/hurt.hpp"
#include "battle/entities/world/pickups.hpp"
#include "engine/core/contains.hpp"
#include "net/paidFight.hpp"
#include "tests/battle/controller.hpp"

// Follows the hero's values between the controller, which keeps them in side, and the fight, which
// gets a copy through publish and sends wounds, heals and kills back as requests. The tests on
// Controller use both halves and must pass on or apply the changes before they look at the other
// one. Those on Rules step the world alone and read monsters, wounds and requests directly from
// it. The first half is about effects, waves and the tower, the second about touches, protection,
// bosses and the behaviour of monsters.
TEST_F(Controller, WhatMakesHimStrongerReachesTheFight) {
    side.HeroBase.BaseBuff.mulSpecialAndBossDamage = 0.3f;
    side.HeroBase.hevHit_rate = 0.1f, side.HeroBase.hevHit_multy = 2.5f;
    side.HeroBase.sentHit_rate = 0.2f, side.HeroBase.instantKillMonsterRate = 7;
    side.HeroBase.collectRadius = 9, side.HeroBase.speed = 2;
    publish(side);
    step();
    const sPlayerAttribute& hero = fight.self();
    std::array is{hero.mulDamageOnBoss,        hero.bigHitRate,    hero.bigHitVal, hero.santHitRate,
                  hero.instantKillMonsterRate, hero.collectRadius, hero.speed};
    // The seven values all differ, so two that were mixed up on the way would show.
    EXPECT_EQ(is, (std::array{0.3f, 0.1f, 2.5f, 0.2f, 7.0f, 9.0f, 2.0f}));
    fight.joystickInput = {1, 0, 0};
    step(60);
    // Sixty steps at speed 2 bring him 6 units to the right, three for each point of speed.
    EXPECT_NEAR(hero.pos.x, 6, 0.1f);
}

TEST_F(Controller, NothingHurtsWhileHeGathersWhatFell) {
    side.hp = 450;
    gate.waves.curWave.Mo.waveId = 9;  // a wave without monsters, for gathering the loot
    GateManager::AddHp(-100);
    EXPECT_EQ(side.hp, 450);
}

TEST_F(Controller, MoreHitPointsComeFilledAndHealsEndWhenTheyAreFull) {
    // The five levels of one skill are taken in turn. Each raises the maximum, and the hit points
    // must rise with it to the full.
    for (int skill = 7004001; skill <= 7004005; skill++) {
        float before = side.hpMax();
        GateBattlingSkill::SelectOneSkill(side, skill);
        EXPECT_GT(side.hpMax(), before);
        EXPECT_FLOAT_EQ(side.hp, side.hpMax()) << skill;
    }
    side.hp -= 100;
    // Fifty more than he lacks, which must be lost and not stored above the maximum.
    GateManager::AddHp(150);
    EXPECT_FLOAT_EQ(side.hp, side.hpMax());
    // Less than one whole point is left. The fight must see 0 then, or he would go on fighting
    // there with hit points that the controller no longer counts.
    side.hp = 0.7f;
    EXPECT_EQ(side.EcsPlayer().hp, 0) << "he falls when he counts as dead";
}

TEST_F(Controller, TimedEffectsActForTheirTime) {
    // Moves both clocks together, since timed effects end by the time of the world but are looked
    // after in the controller's update.
    auto wait = [](int seconds) {
        for (; seconds > 0; seconds--) {
            fight.world->goOnFrom(fight.world->time() + 1);
            GateManager::update(1.01f);
        }
    };
    int heals = effect("recoverHpPerSecs", "2.5", "0.1");
    // A timed effect made for this test: for five seconds it lends him the healing effect whose id
    // stands in its parameter.
    tables.add(tables.buff, 990,
               sm_buff{.id = 990, .actionType = "variable", .actionParam1 = float(heals), .lifeTime = 5});
    has("addBuffAfterHurt", "5,12,990");
    float speed = side.EcsPlayer().speed;
    // The two wounds of 1 bring him to exactly 500. One heal is 0.1 of his thousand with a bonus
    // of 0.2, so 120.
    side.hp = 502, side.HeroBase.BaseBuff.mulHpRecover = 0.2f;
    for (int i = 0; i < 2; i++) GateManager::AddHp(-1);  // the second one renews them
    EXPECT_TRUE(side.EcsPlayer().isInvincible);
    EXPECT_FLOAT_EQ(side.EcsPlayer().speed, speed * 1.2f);
    wait(2);
    // One heal has come: 500 + 120. Had the second wound added the effects again instead of
    // renewing them, two heals would make it 740 already.
    EXPECT_EQ(side.hp, 620);
    EXPECT_TRUE(side.EcsPlayer().isInvincible);
    wait(10);
    // Twelve seconds have passed but the effect lasted five, so just one more heal of 120 came
    // before it ended.
    EXPECT_EQ(side.hp, 740);
    EXPECT_FALSE(side.EcsPlayer().isInvincible);
    EXPECT_FLOAT_EQ(side.EcsPlayer().speed, speed);
}

// The released skill recalculates the passive skills' effects while these are still healing.
TEST_F(Controller, HealingByAndByMaySetASkillFree) {
    has("releaseSkillAfterRecoverHP", "6012001");
    side.skill_beidong = {7010001, 7010002};
    side.RecalculateSkillInfo();
    // Nearly empty, so that the heals aren't cut off at the maximum and really count as heals.
    side.hp = 1;
    for (int second = 0; second < 6; second++) GateManager::update(1.01f);
    EXPECT_GT(side.hp, 1);
    EXPECT_TRUE(std::ranges::any_of(fight.skills, [](auto& skill) { return skill.data.typeId == BingZhui; }));
}

TEST_F(Controller, KillsAndLevelsSetOffWhatTheyPromise) {
    int large = 0;
    for (const sm_monster& row : config().monster)
        if (row.monsterType == BigMonster) large = row.id;
    // Hands over the number of timed effects and empties the list in one go, so each check counts
    // only what came since the last one.
    auto timed = [&] { return std::exchange(side.RunTimeExtraBuffs, {}).size(); };
    has("addHeroBuffOnKillBossOrSpecial", "12");
    kill(20);
    EXPECT_EQ(timed(), 0u);
    kill(1, large);
    EXPECT_EQ(timed(), 1u);
    has("addHeroBuffOnKillNumber", "10", "13");
    // The 21 kills above must not count for an effect that is new: a running total would reach 30
    // with the ninth kill and set it off too early.
    kill(9);
    EXPECT_EQ(timed(), 0u);
    kill(1);
    EXPECT_EQ(timed(), 1u);

    has("recoverHPOnLevelUP", "0.1");
    asked<EventAcceptorDataRequest>();
    GateManager::AddExp(config().gate_levelexp[1].requiredExp);
    fight.world->playBack();
    int healed = 0;
    // The heal of a level comes as requests of the world and not as a change of side.hp, so their
    // values are added up: 0.1 of a thousand is 100.
    for (auto& result : fight.world->requests<EventAcceptorDataRequest>().take()) healed += result.val;
    EXPECT_EQ(healed, 100);
}

TEST_F(Controller, AChickenLegHealsWithHisBonusAndStrengthensLaterHeals) {
    has("mulRecoverHpAfterEatMeat", "0.1", "0.3");
    side.HeroBase.BaseBuff.mulEatFood = 0.5f;
    side.hp = 100;
    GateManager::AddItem(ChickenLeg, 1);
    // The bonus of 0.5 for food turns 10 points for each unit of extends into 15. The 0.1 that the
    // leg gives for heals isn't in this sum, as it begins after the leg itself.
    EXPECT_EQ(side.hp, 100 + 15 * config().battleItem[ChickenLeg].extends);
    side.hp = 100;
    GateManager::AddHp(100);
    // Now the leg's 0.1 counts: 100 + 100 * 1.1 = 210.
    EXPECT_EQ(side.hp, 210);
    side.hp = 100;
    GateBattlingSkill::SelectOneSkill(side, 8002001);  // the leg that is offered in place of a skill
    EXPECT_GT(side.hp, 100);
    GateBattlingSkill::SelectOneSkill(side, 8001001);
    EXPECT_GT(side.GoldNum, 0) << "or gold";
}

TEST_F(Controller, WornGearGivesSkillsItsDebuffs) {
    int burns = effect("addSkillBuff", "6011", "10:50"), others = effect("addSkillBuff", "6012", "11:50");
    // Must come before the next line, which takes pointers to rows of the loaded tables.
    tables.load();
    side.gear = {&config().predicate[burns], &config().predicate[others]};
    // Keeps its own copy of the debuffs, so both questions are put to the same state of the lance.
    auto brings = [debuffs = lance().debuffs](int id) { return contains(debuffs, id, &Debuff::id); };
    EXPECT_EQ(brings(10), 1);
    EXPECT_EQ(brings(11), 0);
}

TEST_F(Controller, AFightBeginsWithItsEventsAndTheSkillsThatAreGivenAway) {
    struct Screen : BattleScreen {
        int offers = 0;
        void UpGradeExp(int, Call closed) override { offers++, closed(); }
    } screen;
    battleScreen = &screen;
    int gift = effect("extraSkillSelect", "2");
    tables.load();
    // The fight is begun anew after the tables were loaded, and the gift is put on him before
    // StartFight, which is the moment when it acts.
    startBattle();
    side.PredicateInss = {{.tid = gift}};
    GateManager::StartFight();
    EXPECT_EQ(screen.offers, 2);

    Text events = config().gate[side.GateId].gateEvents;
    ASSERT_FALSE(events.empty());
    size_t there = 0;
    // Counted before and after playBack into one sum: the events are made as deferred changes, and
    // one that stood there too early would be counted twice.
    for ([[maybe_unused]] auto event : fight.world->each<EcsGateEvent>()) there++;
    fight.world->playBack();
    for ([[maybe_unused]] auto event : fight.world->each<EcsGateEvent>()) there++;
    EXPECT_EQ(there, split(events, '|').size());
    step(5);
    int boxes = 0;
    for (auto [self, item] : fight.world->each<DroppedItemData>()) boxes += item.itemType == GoldBox;
    EXPECT_EQ(boxes, 1) << "a present for the beginning";
}

TEST_F(Controller, EachKindOfWaveHasItsBarAndItsClock) {
    struct {
        Text condition;
        int boss;
        bool bar, clockStops;
    } rows[] = {{"2:30", 0, false, false},
                {"3:1101001", moth, true, true},
                {"4:60,1101001", moth, true, false},
                {"5:50", moth, true, true}};
    // Half as many monsters again, so the wave's minimum of 10 must arrive in the fight as 15.
    fight.gateBuff_Monster.MulMonsterNum_min = 0.5f;
    for (auto& row : rows) {
        // A boss wave leaves its bar on and may leave the clock stopped, so both are set back
        // before the next row.
        gate.InBoss = false;
        TimeManager::Resume();
        gate.waves.li = {sm_waves{.waveId = 1,
                                  .monsterIds = "1101001:100",
                                  .minnum = 10,
                                  .maxnum = 20,
                                  .bossId = row.boss,
                                  .condition = row.condition}};
        WaveManager::StartFight();
        EXPECT_EQ(gate.InBoss, row.bar) << row.condition;
        EXPECT_EQ(gate.clock.Pausing, row.clockStops) << row.condition;
        // The wave is asked for as a deferred request, which can be taken only after this.
        fight.world->playBack();
        auto waves = fight.world->requests<WaveComponent>().take();
        ASSERT_EQ(waves.size(), 1u);
        EXPECT_EQ(waves[0].minnum, 15) << "a challenge has more";
    }
    side.BossHpMax = 1000;
    // The wave of the last row, 5:50, is still the current one and ends at 50 percent of the
    // boss's hit points. In whole percents 511 of 1000 is 51 and 509 is 50, so only the second
    // ends it.
    for (int hp : {511, 509}) {  // his second form comes
        side.BossHp = hp;
        EXPECT_EQ(WaveManager::HasFinishWave(0), hp == 509);
    }
}

TEST_F(Controller, ATowerRunClimbsTwentyLayersAlsoAfterABreak) {
    me.gates.TowerGate = {.CurLayer = 3};
    FightProxy::current = {GateManager::TowerGateId(), 3, E_FightModel::Tower};
    startBattle();
    // Twenty layers from the third on: 3 to 22.
    EXPECT_EQ(gate.waves.li.size(), 20u);
    EXPECT_EQ(gate.waves.finalWaveId, 22);
    gate.waves.curWave.Mo.waveId = 10;
    SSR::Save(side);
    startBattle();
    // The saved fight goes on at layer 10, and the goal stays where it was: 10 to 22 are 13
    // layers, not twenty new ones.
    EXPECT_EQ(gate.waves.li.size(), 13u);
    EXPECT_EQ(gate.waves.finalWaveId, 22);
}

TEST_F(Controller, ALayerOfTheTowerCountsAsSoonAsItIsDone) {
    me.gates.TowerGate = {.CurLayer = 3};
    FightProxy::current = {GateManager::TowerGateId(), 3, E_FightModel::Tower};
    struct {
        int layer, killed;
        bool isThrough;
        int reached;
    } rows[] = {{22, 10, false, 22},
                {22, 11, true, 23},
                {5, 10, false, 5},
                {5, 11, false, 6}};  // he gives up before the second in which the next one begins
    for (auto& row : rows) {
        startBattle();
        // Without these the controller would not take the fight for one that is running, as no
        // real beginning has gone before.
        fight.isFightStarted = gate.waves.startFight = true;
        // A reference, so the lines below change the current wave itself, and the check of its
        // kills reads what the controller has counted.
        WaveState& last = gate.waves.curWave;
        last.Mo = *itemWith(gate.waves.li, row.layer, &sm_waves::waveId);
        // Ten kills are asked for, and the rows show where the border lies: with 10 the layer
        // isn't done yet, with 11 it is.
        last.WaveConditionType = E_WaveConditionType::KillMonsterNumber, last.ConditionValue = 10;
        // Values that are easy to tell apart, as they are looked for again in the note about the
        // end: half the hit points as hpPercent 50, the two kills of moth as bossesKilled.
        side.hp = side.hpMax() / 2, side.CurrLevel = 4, side.reliveNum = 1, side.GoldNum = 70, side.bossStat[moth] = 2;
        gate.clock.TotalSeconds = 90, fight.skillHurt = 5000;
        fight.world->requests<EventAcceptorDataRequest>().push(
            {.type = EventKillMonster, .id = moth, .num = row.killed});
        fight.world->playBack();
        // With a win the kills are counted before the end, as in the second in which the layer is
        // seen to be done. Giving up leaves them waiting as requests, and Fail has to count them
        // itself or layer 5 would not become 6.
        row.isThrough ? WaveManager::countKills(), GateManager::Win() : GateManager::Fail(true);
        for (int i = 0; i < 3; i++) GateManager::update(1);
        // The updates after the end must not count the same kills again.
        EXPECT_EQ(last.curKilledMonsterNums, row.killed) << "once";
        auto noted = readFile(ownFile("fightEnd"));
        ASSERT_TRUE(noted);
        for (auto part : {join(R"("gold":70,"seconds":90,)"), join(R"("waveId":)", row.reached, R"(,"hpPercent":50,)"),
                          join(R"("killed":)", row.killed, R"(,"bossesKilled":2,"level":4,"revives":1,)"),
                          join(R"("damage":5000)")})
            EXPECT_NE(noted->find(part), std::string::npos) << part << " in " << *noted;
    }
}

// --- Monsters ---

TEST_F(Rules, ALethalWoundIsSparedForAWhileOnce) {
    sPlayerAttribute& hero = fight.self();
    // A touch of 7 is more than the 5 he has left, so the first one is lethal and sets off the
    // second of protection.
    hero.extraInvincibleOnDeath = 1, hero.hp = 5;
    MonsterData& monster = spawn(moth, {0.5f, 0, 0});
    monster.damage = 7, monster.moveSpeed = 1;
    std::vector<int> at;
    for (int i = 1; i <= 150; i++) {
        step();
        for (auto& result : fight.world->requests<EventAcceptorDataRequest>().take())
            if (result.type == EventHp) at.push_back(i);
    }
    ASSERT_EQ(at.size(), 2u);
    // Touches come about 41 steps apart, near the steps 3, 44, 85 and 126. The first is spared,
    // the one at 44 falls into the sixty protected steps, and 85 is the first to hurt. With the
    // one at 126 that makes two wounds in 150 steps, as sparing happens once.
    EXPECT_NEAR(at[0], 2 * 41 + 3, 4);
}

TEST_F(Controller, WhatProtectsHimTakesTheVeryNextTouch) {
    struct {
        const char *effect, *first, *second, *third;
        std::function<void()> begins;
        // The damage that still gets through, which is 0 where the protection has begun in time.
        int wound = 0;
    } rows[] = {{"addSheildOnKillNumber", "2", "1", "", [] { kill(1); }, 7},  // not yet
                {"addSheildOnKillNumber", "1", "1", "", [] { kill(1); }},
                {"addHeroBuffOnKillNumber", "1", "5", "", [] { kill(1); }},
                {"extraReliveTime", "1", "0.5", "5", [] { GateManager::AddHp(-5000); }}};
    for (auto& row : rows) {
        has(row.effect, row.first, row.second, row.third);
        MonsterData& monster = spawn(moth, fight.self().pos + Vec3{0.5f, 0, 0});
        monster.damage = 7;
        step();  // a touch hurts from its second step on
        // The protection is given by the controller between two steps, and the touch of the next
        // one must already find it.
        row.begins();
        fight.self().wounds = 0;
        step();
        EXPECT_EQ(fight.self().wounds, row.wound) << row.effect;
        fight.world->later().destroy(monster.monsterEntity);
        // Resets just the part of the hero that holds his protection and leaves the rest. The
        // timed effects are emptied and published too, so that no row protects the next.
        static_cast<Protection&>(fight.self()) = {};
        side.RunTimeExtraBuffs.clear();
        publish(side);
    }
}

// There no single touch takes all that the hero has left, but the touches of a third of a second do.
TEST_F(Controller, ALethalWoundIsSparedInACrowdToo) {
    for (int crowd : {10, 30, 60, 100}) {
        // The crowd before may have ended the fight, and a fight that is over would take no more
        // wounds.
        fight.isFightStarted = true, gate.ending = {};
        has("extraInvincibleOnDeath", "2");
        side.hp = 1000;
        static_cast<Protection&>(fight.self()) = {};
        publish(side);
        for (auto [self, monster] : fight.world->each<MonsterData>()) fight.world->later().destroy(self);
        step();
        for (int i = 0; i < crowd; i++) {
            // Turning by 137.5 degrees from one to the next spreads them evenly around him, from
            // 0.3 to about 2.3 units away for a hundred of them.
            MonsterData& monster = spawn(moth, directionOf(float(i) * 137.5f) * (0.3f + 0.02f * float(i)));
            // They can't be killed in the time of the test, so the crowd keeps its size.
            monster.damage = 30, monster.moveSpeed = 1, monster.hp = 1 << 30;
        }
        // Runs the world and the controller together, for twenty seconds at the most or until he
        // counts as dead. Single touches of 30 never equal his thousand, so the sparing must look
        // at the sum of what is on its way.
        for (int i = 0; i < 60 * 20 && side.hp >= 1; i++) updateBattle(1 / 60.0f);
        EXPECT_TRUE(fight.self().invincibleUsedTimeOnDeath) << crowd;
    }
}

// The controller takes the wounds of earlier steps while the last one is still on its way to it.
TEST_F(Controller, ALethalWoundIsSparedAlsoRightAfterAnother) {
    has("extraInvincibleOnDeath", "2");
    side.hp = 100;
    publish(side);
    for (int i = 0; i < 10; i++) {
        // Two touches of 60 reach him one step apart. After the first he has 40, so the second is
        // lethal and must be spared. Judged by the 100 that the controller had last published, it
        // would look harmless and bring him to -20.
        if (i < 2) spawn(moth, {0.3f, 0, 0}).damage = 60;
        step();
        applyResults(1);
    }
    EXPECT_EQ(side.hp, 40);
}

// What the first form threw as it landed is still on its way then.
TEST_F(Rules, NothingHurtsAHeroWhoIsHeldWhileABossChanges) {
    for (bool held : {false, true}) {
        // True becomes one second, longer than the 40 steps in which the zone hits him when he
        // isn't held.
        fight.heldFor = held;
        fight.self().wounds = 0;
        createZone(*fight.world, {.look = 9001, .at = fight.self().pos, .damage = 7, .hits = 1});
        step(40);
        EXPECT_EQ(fight.self().wounds, held ? 0 : 7);
    }
}

TEST_F(Rules, WhoFallsIsNobodysFoeAndIsPushedAwayFromTheHero) {
    MonsterData& monster = spawn(moth, {4, 0, 0});
    monster.hp = monster.maxHP = 1000, monster.repulse_distance = 1, monster.damage = 7;
    // The entity is kept, as it can still be asked about when the monster and its data are gone.
    Entity self = monster.monsterEntity;
    fight.world->later().add(self, SkillHitData{{.repulse_distance = 5}});
    step(40);
    // The hero stands at 0 and the monster at 4, so away from him means a greater x.
    EXPECT_NEAR(fight.world->find<Transform>(self)->pos.x, 6.4f, 0.3f);
    EXPECT_EQ(fight.self().foes.size(), 1u);
    strike(monster, 5000);
    float x = fight.world->find<Transform>(self)->pos.x;
    step(20);
    // Here alive says that the entity still exists. He has no hit points left but stays to be seen
    // flying back, and must no longer be a target or hurt anyone.
    ASSERT_TRUE(fight.world->alive(self));
    EXPECT_TRUE(fight.self().foes.empty());
    EXPECT_GT(fight.world->find<Transform>(self)->pos.x, x + 0.5f);
    fight.world->find<Transform>(self)->pos = {};
    step(5);
    EXPECT_FALSE(fight.playerBehit) << "his touch hurts nobody";
    step(60);
    EXPECT_FALSE(fight.world->alive(self));
}

TEST_F(Rules, APackHasAsManyOfEachKind) {
    constexpr int rat = 1102001;
    // Six monsters for two kinds, so three of each.
    fight.world->requests<WaveEventItem>().push({.monsterIds = {{moth, rat}}, .num = 6, .radius = 2});
    step(3);
    int moths = 0, rats = 0;
    for (auto [self, monster] : fight.world->each<MonsterData>())
        moths += monster.monsterTypeID == moth, rats += monster.monsterTypeID == rat;
    EXPECT_EQ(moths, 3);
    EXPECT_EQ(rats, 3);

    for (auto [self, monster] : fight.world->each<MonsterData>()) fight.world->later().destroy(self);
    fight.world->requests<WaveEventItem>().push(
        {.eventType = En_EventType::FlowerWall, .monsterIds = {{moth}}, .num = 6, .radius = 5});
    // One step and the deferred spawning, and no more: the ring is measured before they walk
    // towards the hero and it shrinks.
    step(1);
    fight.world->playBack();
    int ring = 0;
    for (auto [self, at, monster] : fight.world->each<Transform, MonsterData>())
        ring += std::abs(distance(at.pos, fight.self().pos) - 5) < 0.2f;
    EXPECT_EQ(ring, 6) << "or all around the hero";
}

TEST_F(Rules, AWaveKeepsItsNumberOfMonstersAndABossComesAlone) {
    World& world = *fight.world;
    auto standing = [&world](int type) {
        int count = 0;
        for (auto [self, monster] : world.each<MonsterData>()) count += !monster.isDie && monster.monsterType == type;
        return count;
    };
    constexpr int rat = 1102001;
    // Shares of 75 and 25: of the first 4 monsters one is a rat, and of the 8 of the full wave
    // two.
    WaveComponent wave{
        .monsterIds = Fixed16Int2s::Parse("1101001:75,1102001:25"), .minnum = 4, .maxnum = 8, .frequency = 100};
    world.requests<WaveComponent>().push(wave);
    fight.waveInfo.MonsterPool.fill(moth);
    fight.waveInfo.MonsterPool[1] = rat;
    step(3);
    EXPECT_EQ(standing(SmallMonster), 4);
    auto rats = [&world] {
        int count = 0;
        for (auto [self, monster] : world.each<MonsterData>()) count += monster.monsterTypeID == rat;
        return count;
    };
    EXPECT_EQ(rats(), 1);
    step(300);
    // Three hundred steps fill the wave up to its maximum, where it has to stop.
    EXPECT_EQ(standing(SmallMonster), 8);
    EXPECT_EQ(rats(), 2) << "the others come in their order";

    for (const sm_monster& row : config().monster)
        if (row.monsterType == Boss) wave.bossId = row.id;
    // The first form leaves at half its hit points. The boss's wave must clear away the small
    // monsters and put up the fence.
    wave.isBianshen = FirstForm, wave.BianshenHpPer = 50;
    world.requests<WaveComponent>().push(wave);
    step(60);
    EXPECT_EQ(standing(SmallMonster), 0);
    ASSERT_EQ(standing(Boss), 1);
    EXPECT_TRUE(fight.fence.stands);

    // His second form steps out of the first, and what he had thrown goes with him.
    Entity first;
    for (auto [self, monster] : world.each<MonsterData>())
        if (monster.monsterType == Boss) first = self;
    world.find<Transform>(first)->pos = {1, 2, 0};
    world.find<MonsterData>(first)->skilling = true;  // in the middle of a leap
    // Stands for something the first form has thrown, so that its disappearance can be checked at
    // the end.
    Entity thrown = world.later().make(Transform{}, WaitDestroyTag{});
    wave.isBianshen = SecondForm, wave.BianshenHpPer = 3113009;  // that wave ends with his death: this is no share
    world.requests<WaveComponent>().push(wave);
    step(3);
    MonsterData& leaving = *world.find<MonsterData>(first);
    int hp = leaving.hp;
    hurt(world, leaving, 10, {});
    // The number in BianshenHpPer must not hold up or change a wound of the one who is leaving: he
    // loses exactly these 10.
    EXPECT_EQ(leaving.hp, hp - 10);
    for (auto [self, at, monster] : world.each<Transform, MonsterData>())
        if (monster.bossBianshen == SecondForm) EXPECT_LT(distance(at.pos, {1, 2, 0}), 0.2f);
    EXPECT_NEAR(fight.heldFor, 3, 0.1f) << "the hero stands still, but not for ever";
    // From here on the steps follow the three seconds of the change: the veil, the turn of the
    // picture to the boss, and with 183 steps in all the moment just after its end, when the first
    // form is gone.
    step(90);
    EXPECT_EQ(fight.aside.y, 0) << "a veil hides him";
    step(40);
    EXPECT_GT(fight.aside.y, 0.5f) << "the picture turns to him";
    step(50);
    EXPECT_FALSE(world.alive(first));
    EXPECT_FALSE(world.alive(thrown));
    EXPECT_EQ(standing(Boss), 1);
}

TEST_F(Rules, ARunnerIsGoneAfterItsTimeAndWhoIsHeldDoesNothing) {
    World& world = *fight.world;
    int runner = 0;
    for (const sm_monster& row : config().monster)
        if (row.monsterType == Runner) runner = row.id;
    Entity deer = spawnMonster(world, {.id = runner, .at = {5, 5, 0}, .deleteTime = 1});
    MonsterData& snake = spawn(moth, {2, 0, 0});
    // The hero is within its range and it has a skill, so only buffUnmove keeps it from acting;
    // far below is out of reach and would walk.
    snake.atkRange = 5, snake.skillIds = {101}, snake.moveSpeed = 3;
    snake.buffUnmove = true;
    Entity held = snake.monsterEntity;
    MonsterData& far = spawn(moth, {0, 6, 0});  // it would walk, not act
    far.moveSpeed = 3, far.buffUnmove = true;
    Entity rooted = far.monsterEntity;
    world.later().add(held, MonsterBehaviorData{});
    // The runner has one second: it is still there after 50 steps and gone after 70.
    step(50);
    EXPECT_TRUE(world.alive(deer));
    step(20);
    EXPECT_FALSE(world.alive(deer));
    // Compared exactly, as one who is held may not move even a little.
    EXPECT_EQ(world.find<Transform>(held)->pos.x, 2);
    EXPECT_EQ(world.find<Transform>(rooted)->pos.y, 6);
    world.later().destroy(rooted);
    EXPECT_FALSE(world.any<MonsterBulletData>());
    world.find<MonsterData>(held)->buffUnmove = false;
    int casts = 0;
    for (int i = 0; i < 60 * 6; i++) {
        // A bullet has its full time only in the step in which it appears, so it is counted once
        // however long it flies.
        step();
        for (auto [self, bullet] : world.each<MonsterBulletData>())  // in its first step
            casts += bullet.liveTime == monsterSkill(bullet.ecsMonsterSkill).bullet_sustainTime;
    }
    EXPECT_TRUE(casts >= 2 && casts <= 4) << casts << ": it rests 2.4 seconds between two";
}

TEST_F(Rules, ASkillFiresWithItsCoolTimeWhileItsHeroStands) {
    spawn(moth, {9, 0, 0});
    EcsSkillMo lance;
    lance.typeId = HuoJianQiang, lance.bullet_num = 1, lance.coolTime = 0.5f, lance.bullet_sustainTime = 100;
    learn(0, lance);
    int casts = 0;
    auto count = [&](int steps) {
        int before = casts;
        for (; steps > 0; steps--) {
            // The rest time falls from step to step and rises only when the skill fires, so a rise
            // is counted as a cast.
            float rest = fight.skills[0].cooldown;
            step();
            casts += fight.skills[0].cooldown > rest;
        }
        return casts - before;
    };
    // 125 steps are a little over two seconds: casts at about 0, 0.5, 1, 1.5 and 2 seconds make
    // five.
    EXPECT_EQ(count(125), 5);
    fight.self().hp = 0;
    EXPECT_EQ(count(125), 0);
}
