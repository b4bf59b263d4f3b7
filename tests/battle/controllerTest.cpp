// How effects, pickups and kills change a fight: tables of cases in a quiet one.
#include <algorithm>
#include <cmath>

#include "battle/controller/offer.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/pets/pet.hpp"
#include "battle/entities/world/mechanisms.hpp"
#include "battle/entities/world/pickups.hpp"
#include "battle/tables.hpp"
#include "battle/templates.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "engine/core/worker.hpp"
#include "engine/draw/sheet.hpp"
#include "foundation/settings.hpp"
#include "net/paidFight.hpp"
#include "tests/battle/controller.hpp"

// Each of them adds half of the damage and takes off a tenth of the cool time, but only once.
TEST_F(Controller, EquipmentEvolveTreeAndPassiveSkillsMakeSkillsStronger) {
    // The first call of effect() packs the untouched config and unpacks it into tables, so it has
    // to come before the rows that are added by hand below. They would be overwritten otherwise.
    // The ids count up from 990001.
    int stronger = effect("mulDamage", "0.5"), faster = effect("mulCoolTime", "-0.1"),
        byLevel = effect("mulDamageByLevel", "3", "0.1", "0.5"), healing = effect("recoverHpOnKillNumber", "9", "0.1");
    int passive = 7999001;
    // Three nodes with one effect each. Their numbers 101 to 103 lie above those that the loop
    // below takes from the design, so raising evolveMaxId_right to 103 adds exactly these three.
    tables.add(tables.evolve, 990, sm_evolve{.typeId = 990, .specificEvolveId = 101, .specificPredicateId = stronger});
    tables.add(tables.evolve, 991, sm_evolve{.typeId = 991, .specificEvolveId = 102, .specificPredicateId = faster});
    tables.add(tables.evolve, 992, sm_evolve{.typeId = 992, .specificEvolveId = 103, .specificPredicateId = healing});
    std::string both = join(stronger, ',', faster);
    tables.add(tables.skills, passive,
               sm_skills{.skillId = passive,
                         .typeId = 7999,
                         .starLv = 1,
                         .skillType = 2,
                         .predicates = Text(std::string_view(both))});
    tables.load();
    // The side is emptied and built anew from the player, so that each source of effects is
    // measured without what the one before it left behind.
    auto again = [&] {
        side = {};
        side.fightAs(me);
        return lance();
    };
    // The tree's other nodes stay as they are.
    for (const sm_evolve& node : config().evolve)
        if (node.specificEvolveId < 101)
            me.gates.evolveMaxId_right = std::max(me.gates.evolveMaxId_right, node.specificEvolveId);
    // The yardstick already holds the tree's usual nodes, so that later differences come from the
    // added effects alone.
    EcsSkillMo plain = again();
    // The bonus is a share of attack times the row's rate, not of the damage that other bonuses
    // have already raised. With 100 attack and a rate of 1 it would be 50.
    float half = 0.5f * float(side.HeroBase.atk) * config().skills[plain.skillId].atkRate;
    auto expectMore = [&](const EcsSkillMo& skill, const char* what) {
        EXPECT_NEAR(float(skill.damage - plain.damage), half, 1.1f) << what;
        // Cool times are compared as shares of the row's own. A tenth is subtracted from that
        // share, so 1.0 becomes 0.9 and 0.8 becomes 0.7, not 0.72.
        EXPECT_NEAR(skill.coolTime / config().skills[plain.skillId].coolTime,
                    plain.coolTime / config().skills[plain.skillId].coolTime - 0.1f, 0.025f)
            << what;
    };
    auto healsByKills = [&] { return contains(side.PredicateInss, healing, &PredicateIns::tid); };

    // A copy from before the gems. Putting it back takes them off again, otherwise the tree's half
    // would come on top of theirs.
    Player naked = me;
    me.store.equip[1] = Ins_Equip{};
    // Slots 1 to 3 hold the gems with the ids 7 to 9, which are looked up in gemStore. The piece
    // itself has the id 1 and counts as worn through equipLocation.
    me.store.equip[1].gemSetSlot = {{1, 7}, {2, 8}, {3, 9}};
    me.store.gemStore[7].predicateId = stronger, me.store.gemStore[8].predicateId = faster;
    me.store.gemStore[9].predicateId = healing;
    me.store.equipLocation[E_EquipPositionNew(1)] = 1;
    expectMore(again(), "gems of a worn piece");
    EXPECT_TRUE(healsByKills());

    me = naked;
    // This reaches the new nodes 101 to 103 as well as the usual ones, which the yardstick has
    // too.
    me.gates.evolveMaxId_right = 103;
    expectMore(again(), "the evolve tree");
    EXPECT_TRUE(healsByKills());

    me = naked;
    again();
    // Nothing publishes the skills between this call and the check: learntLance() just reads what
    // the fight holds. So the choice itself has to bring the new damage into the fight.
    GateBattlingSkill::SelectOneSkill(side, passive);
    expectMore(learntLance(), "a passive skill, at once");

    again();
    // At level 30 an effect for every 3 levels counts ten times. Ten times 0.1 would be 1.0, but
    // the third parameter limits it to 0.5.
    side.gear = {&config().predicate[byLevel]}, side.CurrLevel = 30;
    EXPECT_NEAR(float(lance().damage - plain.damage), half, 1.1f) << "of ten times a tenth, half at most";

    side.HeroBase.BaseBuff.addBullet_num = 2, side.HeroBase.BaseBuff.mulAtkRange = 0.5f;
    side.skill_beidong = {7007002};  // a fifth larger
    EXPECT_EQ(lance().bullet_num, plain.bullet_num + 2);
    // The hero's half and the passive skill's fifth are multiplied, not added: 1.5 * 1.2 = 1.8
    // times the size, where a sum would give 1.7.
    EXPECT_FLOAT_EQ(lance().bullet_size, plain.bullet_size * 1.5f * 1.2f);
    // One more whole share is added to each. The checks below expect the row's own value on top of
    // the plain one, so bonuses that are already in the plain value aren't multiplied again.
    side.HeroBase.BaseBuff.mulBullet_speed += 1, side.HeroBase.BaseBuff.mulBullet_sustainTime += 1;
    const sm_skills& row = config().skills[plain.skillId];
    EXPECT_FLOAT_EQ(lance().bullet_speed, plain.bullet_speed + row.bullet_speed * row.prime_bullet_speed);
    EXPECT_FLOAT_EQ(lance().bullet_sustainTime, plain.bullet_sustainTime + row.bullet_sustainTime);
    // Choosing this skill also has to fill in the damage of 6106001, a separate entry among the
    // extra skills.
    GateBattlingSkill::SelectOneSkill(side, 6006001);
    EXPECT_GT(fight.self().extraSkills[6106001].damage, 0) << "what its hero adds to it";
}

TEST_F(Controller, AHeroOfMoreStarsBringsMoreEffects) {
    size_t before = 0;
    // The loop goes from fewer stars to more. Each hero must bring strictly more effects than the
    // one before, and the first at least one, since before starts at 0.
    for (int hero : {301, 303, 305}) {  // all his effects react to the fight
        me.heros.CurrentHeroId = me.heros.Dic[hero].Id = hero;
        side.fightAs(me);
        EXPECT_GT(side.PredicateInss.size(), before) << hero;
        before = side.PredicateInss.size();
    }
}

TEST_F(Controller, HeavyHitsAreHeavyAndNeverComeWithoutAChance) {
    EcsSkillMo skill;
    skill.damage = 100;
    sPlayerAttribute hero;
    hero.bigHitVal = 1.5f;
    // Without any chance set, the damage stays as it is, though a factor of 1.5 is already there.
    EXPECT_EQ(GetDamageInfo(skill, hero).damage, 100);
    int heavy = 0;
    hero.bigHitRate = 0.01f;
    // A hundredth of 20000 strikes is 200 on average, with a spread of about 14. The 60 that are
    // allowed are more than four times that, so chance alone hardly fails the test.
    for (int i = 0; i < 20000; i++) heavy += GetDamageInfo(skill, hero).damageType == Thump;
    EXPECT_NEAR(heavy, 200, 60);
    hero.bigHitRate = 0.12f + 0.03f;  // of floats: a little less than 0.15
    // The generator is set to 0.145 of its range, which lies in the fifteenth of a hundred parts.
    // A chance of slightly less than 0.15 that is cut down to whole hundredths would be 14 and
    // miss it.
    battleRandom.state = uint32_t(0.145 * (1ull << 32));
    EXPECT_EQ(GetDamageInfo(skill, hero).damageType, Thump) << "the fifteenth of a hundred";
    hero.bigHitRate = 1;
    EXPECT_EQ(GetDamageInfo(skill, hero).damage, 150);
    // The heavy hit is certain as well at this point. The result of 1000 is ten times the damage
    // and not 150, so the two neither multiply nor does the heavy one win.
    hero.santHitRate = 1;
    EXPECT_EQ(GetDamageInfo(skill, hero).damage, 1000) << "a holy strike comes before";
    // This one comes before both others, which are still certain. A boss is spared: his share of
    // the same strike stays at the plain 100.
    hero.instantKillMonsterRate = 100;
    EXPECT_EQ(GetDamageInfo(skill, hero).damage, 999999999);
    EXPECT_EQ(GetDamageInfo(skill, hero).bossDamage, 100);
}

TEST_F(Controller, WhatIsFoundDoesWhatItSays) {
    side.hp = 100;
    GateManager::AddItem(ChickenLeg, 1);
    // The leg heals by a percentage of the full hit points. One percent of 1000 is 10, hence the
    // factor.
    EXPECT_EQ(side.hp, 100 + 10 * config().battleItem[ChickenLeg].extends);
    GateManager::AddItem(1234, 5);
    GateManager::AddItem(BlueprintBag, 3);
    // The five of 1234 share one entry and the three bags have one each, which makes four. The leg
    // was eaten at once and isn't kept.
    EXPECT_EQ(side.item_Cache.size(), 4u);
    EXPECT_EQ(side.item_Cache[0].typeId, 1234);

    World& world = *fight.world;
    step(5);  // presents of the beginning
    // The loop is still walking over these entities, so they are only marked here and removed
    // afterwards.
    for (auto [self, item] : world.each<DroppedItemData>()) world.later().destroy(self);
    MonsterData& moth1 = spawn(moth, {4, 0, 0});
    // The entity is kept by value, because the reference to the monster's data can't be relied on
    // once the bomb has killed it.
    Entity victim = moth1.monsterEntity;
    // Both gems lie about 4.2 away from the middle, so that the magnet has something to fetch.
    for (Vec3 at : {Vec3{3, 3, 0}, Vec3{-3, 3, 0}}) found(ExpGem3, at);
    step(2);
    found(Magnet), found(Bomb), found(Gold3);
    step(120);
    EXPECT_FALSE(world.alive(victim));
    int exp = 0, gold = 0;
    for (auto& result : world.requests<EventAcceptorDataRequest>().take())
        exp += result.type == EventExp ? result.val : 0, gold += result.type == EventGold ? result.val : 0;
    // At least, and not exactly: the moth that the bomb kills may leave something of its own.
    EXPECT_GE(exp, 2 * config().battleItem[ExpGem3].extends);
    EXPECT_GE(gold, config().battleItem[Gold3].extends);

    found(WeaponBag);  // lies there with the piece that it holds
    world.requests<DroppedItemDataRequest>().push({.type = WeaponBag, .id = 5678});
    step(120);
    bool told = false;
    // Other pickups may be reported in the same list, so one match is enough. The id 5678 has to
    // come through from the request to the report unchanged.
    for (auto& result : world.requests<EventAcceptorDataRequest>().take())
        told |= result.type == EventGetItem && result.id == 5678;
    EXPECT_TRUE(told);
}

TEST_F(Controller, AWiderReachGathersGoldAndGemsAlone) {
    // The radius that he began with is 1 and the widened one 4. Things that lie 2 away are inside
    // the second but outside the first, which shows which of the two a kind of item obeys.
    fight.self().defaultCollectRadius = 1, fight.self().collectRadius = 4;
    step(5);  // presents of the beginning
    for (auto [self, item] : fight.world->each<DroppedItemData>()) fight.world->later().destroy(self);
    for (int type : {Gold1, ExpGem1, ChickenLeg}) found(type, {2, 0, 0});
    step(120);
    std::vector<int> lies;
    for (auto [self, item] : fight.world->each<DroppedItemData>()) lies.push_back(item.itemType);
    EXPECT_EQ(lies, std::vector<int>{ChickenLeg});
    // The gold and the gems now lie 6 away, beyond even the wider reach, and the magnet lies at
    // his feet. So whatever disappears was fetched by the magnet.
    for (int type : {Gold1, ExpGem1, ExpGem4, Magnet}) found(type, type == Magnet ? Vec3{} : Vec3{6, 0, 0});
    step(180);
    lies.clear();
    for (auto [self, item] : fight.world->each<DroppedItemData>()) lies.push_back(item.itemType);
    EXPECT_EQ(lies, std::vector<int>{ChickenLeg}) << "nor does a magnet take it";
}

TEST_F(Controller, GemsThatLieTogetherLookLikeOneLargerGemAndStayWhatTheyAre) {
    // A small reach keeps him from gathering the gems, which lie almost 8 away from him.
    fight.self().defaultCollectRadius = fight.self().collectRadius = 1;
    step(5);
    World& world = *fight.world;
    for (auto [self, item] : world.each<DroppedItemData>()) world.later().destroy(self);
    // Three gems lie within 0.2 of each other, and a fourth lies far off on the other side. Only
    // the look of the three may change.
    for (float x : {5.5f, 5.6f, 5.7f}) found(ExpGem1, {x, 5.6f, 0});
    found(ExpGem1, {-5.6f, 5.6f, 0});
    step(90);
    auto look = [](const char* name) { return templates[name].find<Sheet>()->picture; };
    std::vector<Picture> seen;
    for (auto [self, item, sheet] : world.each<DroppedItemData, Sheet>()) {
        // Each of the four keeps the value of a small gem, also the one that looks larger.
        // Otherwise the experience would be counted twice when they are gathered.
        EXPECT_EQ(item.value, config().battleItem[ExpGem1].extends);
        // A gem that is hidden behind another has no picture. So two pictures are expected for
        // four gems: one larger for the group, one small for the lone gem.
        if (sheet.picture) seen.push_back(sheet.picture);
    }
    EXPECT_EQ(seen, (std::vector{look("ExpGem2Entity"), look("ExpGem1Entity")}));

    found(Magnet);
    // So few frames that they are still on their way. Gems that had hidden behind another must
    // have got their own picture back by now.
    step(10);  // they move, each by itself
    for (auto [self, item, sheet] : world.each<DroppedItemData, Sheet>()) EXPECT_TRUE(sheet.picture);
}

// Gems that come to him fly a little faster than he does, however fast he is.
TEST_F(Controller, AQuickHeroIsReachedByWhatFollowsHim) {
    World& world = *fight.world;
    step(5);  // presents of the beginning
    for (auto [self, item] : world.each<DroppedItemData>()) world.later().destroy(self);
    fight.self().speed = 3, fight.self().collectRadius = 4;
    // The gem lies behind him and he walks away from it. In 150 frames of a sixtieth he gets about
    // 7.5 further at speed 3, so a gem that is slower than he is would stay behind.
    found(ExpGem1, {-2, 0, 0});
    fight.joystickInput = {1, 0, 0};
    step(150);
    EXPECT_FALSE(world.any<DroppedItemData>());
    // The thumb still pushes to the right. While he is held he must not move at all, which is why
    // the position is compared exactly.
    fight.heldFor = 1;  // a boss shows his second form
    float x = fight.self().pos.x;
    step(10);
    EXPECT_EQ(fight.self().pos.x, x);
    // More than the one second for which he is held. After that a single frame is enough to see
    // him walk again.
    GateManager::update(1.1f);
    step(1);
    EXPECT_GT(fight.self().pos.x, x);
}

// What flies to him goes along with him, but not with a thumb that moves nobody.
TEST_F(Controller, WhoLeansOnAnEdgeOrIsHeldGetsWhatFliesToHim) {
    World& world = *fight.world;
    // Two cases with the same outcome: in the first the edge of the strip stops him, in the second
    // he is held as well.
    for (bool held : {false, true}) {
        step(5);  // presents of the beginning
        for (auto [self, item] : world.each<DroppedItemData>()) world.later().destroy(self);
        fight.self().speed = 3, fight.self().collectRadius = 4;
        fight.map.mapType = UprightStrip;
        fight.joystickInput = {1, 0, 0};
        step(60);  // to the edge
        // The bool turns into seconds: 0 leaves him free, 1 holds him for one.
        fight.heldFor = held;
        // The gem lies 2 above him, inside his reach, while the thumb still points to the right.
        // If it went along with the thumb instead of with him, it would drift past him.
        found(ExpGem1, fight.self().pos + Vec3{0, 2, 0});
        step(150);
        EXPECT_FALSE(world.any<DroppedItemData>()) << held;
    }
}

TEST_F(Controller, BonusesOnGoldAndExperienceKeepTheirFractions) {
    side.HeroBase.BaseBuff.mulGainGold = 0.5f;
    EXPECT_EQ(GateManager::AddGold(100), 150);
    EXPECT_EQ(side.GoldNum, 150);
    side.HeroBase.BaseBuff.mulGainExp = 0.25f;
    side.CurrLevel = 50;
    // Eight single points with a quarter more each are 8 * 1.25 = 10. If each call dropped its
    // fraction, only 8 would arrive.
    for (int i = 0; i < 8; i++) GateManager::AddExp(1);
    EXPECT_EQ(side.ExpNum, 10);
}

TEST_F(Controller, BoxesGiveWhatTheyShow) {
    // All gold is doubled, so the box has to show the doubled sum and not that of the tables.
    side.HeroBase.BaseBuff.mulGainGold = 1;
    for (int i = 0; i < 20; i++) {
        int gold = side.GoldNum, told = 0;
        auto box = GateManager::GetFightGoldBoxOpen();
        ASSERT_FALSE(box.prizeList.empty());
        for (auto& prize : box.prizeList) told += prize.goldNum;
        EXPECT_EQ(side.GoldNum - gold, told);
        EXPECT_GT(told, 0);
    }
    for (int i = 0; i < 20; i++) {
        // The pair holds copies of both lists, so before doesn't change along with the side.
        auto owned = [&] { return std::pair(side.skill_zhudong, side.skill_beidong); };
        auto before = owned();
        int gold = side.GoldNum;
        auto box = GateBattlingSkill::GetFightSkillBoxOpen(side);
        // More gold than the box names may come in, because a prize can itself be a gift that pays
        // at once.
        EXPECT_GE(side.GoldNum - gold, box.gold);
        // A gift that works at once is not learnt, so both lists must stay the same. Any other
        // prize has to change at least one of them.
        bool learns = config().skills[box.prizeList.at(0)].skillType != int(E_SkillType::Immediate);
        EXPECT_EQ(owned() != before, learns);
        // Whatever is newly learnt must be among the prizes that the player was shown.
        for (int id : side.skill_zhudong)
            if (!contains(before.first, id)) EXPECT_TRUE(contains(box.prizeList, id)) << "hidden";
    }
}

TEST_F(Controller, OffersKeepToTheRules) {
    int sealed = 6012;
    me.privateState.skillReLocked = {sealed};
    side.skill_zhudong = {6011005};  // one before its super form, whose partner he hasn't
    const sm_skills& last = config().skills[6011005];
    // The test rests on this row of the tables. If the design changes, it stops here instead of
    // passing for no reason.
    ASSERT_EQ(last.starLv, last.supperLv - 1);
    auto offered = [&](auto what) {
        // Offers are drawn at random, so one draw proves nothing. After 200 without a hit the rule
        // counts as kept, and one hit is enough to show that a skill can be offered.
        for (int i = 0; i < 200; i++)
            for (int id : GateBattlingSkill::GetFightSelectSkill(side))
                if (what(config().skills[id])) return true;
        return false;
    };
    auto super = [&](const sm_skills& row) { return row.skillId == last.next; };
    EXPECT_FALSE(offered([&](const sm_skills& row) { return row.typeId == sealed; })) << "sealed in the skill book";
    EXPECT_FALSE(offered(super)) << "without its partner";
    // The ids are made of the kind times 1000 plus the stars, so a partner of kind 7001 becomes
    // 7001001. Its first star is already enough.
    side.skill_beidong = {*config().skills[last.next].composeSkill.begin() * 1000 + 1};
    EXPECT_TRUE(offered(super));
    // Six active and six passive skills fill all places. Those he has can only be offered with
    // more stars, so a row with one star would be a seventh skill.
    side.skill_zhudong = {6001001, 6002001, 6003001, 6004001, 6006001, 6007001};
    side.skill_beidong = {7001001, 7002001, 7003001, 7004001, 7005001, 7006001};
    EXPECT_FALSE(offered([&](const sm_skills& row) { return row.skillType < 3 && row.starLv == 1; })) << "a seventh";
}

TEST_F(Controller, ASuperFormUsesUpTheActiveSkillThatItIsMadeOf) {
    effect("none", "");  // the tables are this test's own from here on
    // One partner is active and the other passive, so that one choice shows both sides of the
    // rule.
    tables.skills.find(6011006)->composeSkill = "6012,7001";
    tables.load();
    side.skill_zhudong = {6012005, 6009001, 6011005}, side.skill_beidong = {7001001};
    GateBattlingSkill::SelectOneSkill(side, 6011006);
    // 6011005 becomes 6011006 in its place, 6012005 is gone, and 6009001, which has no part in it,
    // stays.
    EXPECT_EQ(side.skill_zhudong, (std::vector{6009001, 6011006}));
    EXPECT_EQ(side.skill_beidong, std::vector{7001001}) << "a passive one stays";
}

TEST_F(Controller, AnEffectsNewOffersComeBeforeTheUsualOnes) {
    has("extraSkillRefresh", "2");
    // The effect gives two offers. The first two draws leave the counter at 0, and the third is
    // the first to raise it to 1.
    for (int draws = 1; draws <= 3; draws++) {
        GateManager::GetFightSelectSkill_Refersh();
        EXPECT_EQ(side.skillRefreshNum, draws > 2) << draws;
    }
}

TEST_F(Controller, BothBossesOfAWaveComeTogetherAndTheBarIsTheFirstOnes) {
    std::vector<int> bosses;
    for (const sm_monster& row : config().monster)
        if (row.monsterType == Boss && bosses.size() < 2) bosses.push_back(row.id);
    ASSERT_EQ(bosses.size(), 2u);
    side.CurrLevel = 9;
    // The level is published before the bosses are made, so that their hit points and those of the
    // bar below come from the same one.
    publish(side);
    step();
    fight.world->requests<WaveComponent>().push({.bossId = bosses[0], .bossId2 = bosses[1]});
    step(5);
    std::vector<int> there, hp;
    for (auto [self, monster] : fight.world->each<MonsterData>())
        there.push_back(monster.monsterTypeID), hp.push_back(monster.hp);
    // The order counts as well: the first boss of the wave has to be made first, since hp[0] is
    // compared with the bar below.
    EXPECT_EQ(there, bosses);
    step(2 * 60);
    EXPECT_GT(fight.aside.y, 1) << "the camera pans to them";

    // The request went straight to the world, so the wave that the bar looks at has to be filled
    // in by hand.
    gate.waves.curWave.Mo.bossId = bosses[0], gate.waves.curWave.Mo.bossId2 = bosses[1];
    GateManager::InitBossHpMax(bosses[0]);
    int full = side.BossHp;
    EXPECT_EQ(full, hp[0]);
    // The second boss reports first, while the bar is still full, and must leave it so. The other
    // way round the bar would already show 7, and his report couldn't be told apart.
    for (int boss : {1, 0}) {
        fight.world->requests<EventAcceptorDataRequest>().push({.type = EventBossHp, .val = 7, .id = bosses[boss]});
        fight.world->playBack();
        applyResults(1);
        EXPECT_EQ(side.BossHp, boss ? full : 7);
    }
}

TEST_F(Controller, AtTheWorldBossAMonsterCountsWithWhatItHad) {
    fight.GameMode = E_FightModel::WorldBoss;
    MonsterData& small = spawn(moth, {5, 5, 0});
    small.hp = 80;
    // The blow is far larger than what the monster had left. Only the 80 count, otherwise small
    // monsters would fill the score.
    strike(small, 999999999);
    EXPECT_EQ(fight.skillHurt, 80);
    MonsterData& boss = spawn(moth, {5, 5, 0});
    boss.monsterType = Boss, boss.hp = 80;
    strike(boss, 5000);
    // To the 80 from before come the boss's 5000 in full, though he has just 80 hit points
    // himself. The small margin allows for rounding.
    EXPECT_NEAR(fight.skillHurt, 5080, 5);
    EXPECT_EQ(boss.hp, 80) << "he never falls";
    fight.world->goOnFrom(1020);
    // A little more than a second, so that the work that is done once a second is due.
    GateManager::update(1.01f);
    EXPECT_TRUE(FightProxy::isUnsettled()) << "who closes the game keeps what he has done by now";
}

TEST_F(Controller, KillsHealShieldAndCount) {
    has("recoverHpOnKillNumber", "50", "0.03");
    side.hp = 100;
    // One short of the 50 that the effect asks for, so nothing happens. The next one heals 0.03 of
    // 1000 hit points, which is 30. The count therefore has to last from call to call.
    kill(49);
    EXPECT_EQ(side.hp, 100);
    kill(1);
    EXPECT_EQ(side.hp, 130);
    kill(50, WoodBoxMonster);
    EXPECT_EQ(side.hp, 130) << "a box is no monster";
    EXPECT_EQ(side.killedMonsterNum, 50);

    has("addDamageOnKillNumber", "10", "0.1", "0.9");
    int damage = lance().damage;
    kill(10);
    // The stronger damage reaches the skills with the next update and not with the kill itself, so
    // learntLance() would still show the old one before this.
    GateManager::update(1.01f);
    EXPECT_NEAR(float(learntLance().damage), 1.1f * float(damage), 1) << "within a second";

    has("addSheildOnKillNumber", "10", "1");
    step();
    // Twenty kills would be enough for two shields, but they come in one call and give one. With
    // the second call that makes 2, not 3.
    kill(20);
    kill(10);
    step(2);
    EXPECT_EQ(fight.self().shieldLayers, 2) << "one for each call";
}

TEST_F(Controller, AnEffectRevivesAsOftenAsItSays) {
    // Once, with half of the hit points: 1000 * 0.5 = 500.
    has("extraReliveTime", "1", "0.5", "5");
    GateManager::AddHp(-5000);
    EXPECT_EQ(side.hp, 500);
    EXPECT_EQ(asked<BombItemData>(), 1u) << "who struck him is gone";
    EXPECT_EQ(asked<DestroyBulletTag>(), 1u) << "and what still flies";
    EXPECT_EQ(side.reliveNum, 0) << "it costs nothing";
    // Buffs from the first revival could keep the second blow from him, so they are taken away.
    side.RunTimeExtraBuffs.clear();
    GateManager::AddHp(-5000);  // without a screen he gives up then
    EXPECT_LE(side.hp, 0);
    EXPECT_TRUE(gate.ending && !gate.ending->win);
}

// Otherwise the fight would stand still for ever.
TEST_F(Controller, ARefusedPaymentLeavesTheChoiceToRevive) {
    // It stands in for the window and keeps each choice that it is asked to show, so that the test
    // can press its buttons later, even when the choice is out of date.
    struct Screen : BattleScreen {
        std::vector<Revive> asked;
        void revive(const Revive& choice) override { asked.push_back(choice); }
    } screen;
    battleScreen = &screen;
    std::string server = std::exchange(FSConfig::Ins().Server_URL, "http://127.0.0.1:1/");  // nobody answers
    GateManager::AddHp(-5000);
    ASSERT_EQ(screen.asked.size(), 1u);
    EXPECT_EQ(screen.asked[0].price, FightProxy::reviveCost(0));
    ASSERT_TRUE(SSR::Value());
    // The fight is already saved as if he had paid and stood up, while the choice is still open.
    // So the revival is counted in any case when he comes back.
    EXPECT_TRUE(SSR::Value()->reliveNum == 1 && SSR::Value()->hp == 500) << "closing the game is no better way out";
    screen.asked[0].pay();
    // The answer is awaited first and then handled here. Until runArrived() nothing of the failure
    // reaches the fight.
    awaitArrival();
    runArrived();
    FSConfig::Ins().Server_URL = server;
    // The failed payment has brought the window up a second time, and the hero is still down.
    ASSERT_EQ(screen.asked.size(), 2u);
    EXPECT_LE(side.hp, 0);
    screen.asked[1].free();
    EXPECT_EQ(side.hp, 500);
    EXPECT_EQ(side.reliveNum, 1);

    FSConfig::Ins().Server_URL = "http://127.0.0.1:1/";
    // An old choice is pressed again while the hero is on his feet. This failure must not bring up
    // a third window.
    screen.asked[0].pay();
    awaitArrival();
    runArrived();
    FSConfig::Ins().Server_URL = server;
    EXPECT_EQ(screen.asked.size(), 2u) << "he stands, perhaps in a later fight";

    GateManager::AddHp(-5000);
    ASSERT_EQ(screen.asked.size(), 3u);
    EXPECT_EQ(screen.asked[2].price, FightProxy::reviveCost(1)) << "the next one is dearer";
    screen.asked[2].free();

    side.reliveNum = side.GateMo().reliveLimit;
    // With the limit reached no choice is shown, and the fight ends as lost at once.
    GateManager::AddHp(-5000);
    EXPECT_EQ(screen.asked.size(), 3u);
    EXPECT_TRUE(gate.ending && !gate.ending->win) << "he has got up as often as he may";
}

TEST_F(Controller, EquipmentThatIsPickedUpAfterTheLastBlowCounts) {
    GateManager::Win();
    // The equipment and the bag are added to the loot after the victory. The magnet works on the
    // fight and leaves nothing to keep, so two entries are expected.
    for (int item : {1234, int(BlueprintBag), int(Magnet)}) GateManager::AddItem(item, 1);
    EXPECT_EQ(side.item_Cache.size(), 2u);
    fight.world->requests<EventAcceptorDataRequest>().push({.type = EventGetItem, .id = 1234, .num = 1});
    // The report was still waiting when this update began. It has to be taken in before the ending
    // runs out, or the piece would be lost.
    GateManager::update(2);
    EXPECT_EQ(side.item_Cache.size(), 3u) << "in the last moment";
    ASSERT_FALSE(gate.ending);
    GateManager::AddItem(1234, 1);
    EXPECT_EQ(side.item_Cache.size(), 3u) << "the result is shown";
}

// Both are reported in the same third of a second.
TEST_F(Controller, WhoFellsTheLastBossWhileHeFallsHasWon) {
    // A single wave is also the last one, so the fall of its boss decides the fight.
    gate.waves.li = {sm_waves{.waveId = 1, .monsterIds = "1101001:100", .bossId = moth}};
    gate.waves.curWave = {
        .Mo = gate.waves.li[0], .WaveConditionType = E_WaveConditionType::KillMonsterId, .ConditionValue = moth};
    gate.waves.startFight = gate.InBoss = true;
    auto& results = fight.world->requests<EventAcceptorDataRequest>();
    // The hero's death stands before the boss's fall in the same batch. If the reports simply took
    // effect one after the other, the fight would be lost before the kill is read.
    results.push({.type = EventHp, .val = -5000});
    results.push({.type = EventKillMonster, .val = 1, .id = moth, .num = 1, .isBoss = true});
    results.push({.type = EventBossHp, .val = 0, .id = moth});
    fight.world->playBack();
    applyResults(1);
    ASSERT_TRUE(gate.ending);
    EXPECT_TRUE(gate.ending->win);
}

TEST_F(Controller, WhoLeavesAfterTheLastBossHasFallenHasWonAndNothingHurtsHimAnyMore) {
    const auto& rows = *config().waves.find(11005);  // its boss has last words
    // The moments are an ordinary wave, the boss's wave before and after his fall, and the last
    // words. From the fall on the fight counts as won.
    struct {
        const sm_waves& wave;
        int fallen;
        bool won;
    } moments[] = {{rows[0], 0, false},
                   {rows[rows.size() - 2], 0, false},
                   {rows[rows.size() - 2], 1, true},
                   {rows.back(), 0, true}};
    for (auto& [wave, fallen, won] : moments)
        for (bool forceQuit : {true, false}) {
            gate.waves.li = {wave}, gate.ending = {};
            fight.isFightStarted = true;
            WaveManager::StartFight();
            // The wave waits for this monster. With a count of 0 nothing has fallen, and with 1
            // its condition is met.
            WaveManager::OnKillMonster(gate.waves.curWave.ConditionValue, fallen);
            side.hp = 500;
            // Where the fight is won the blow has no effect and he keeps his 500. In the other
            // cases he must really be hurt.
            GateManager::AddHp(-100);
            EXPECT_EQ(side.hp == 500, won) << wave.waveId;
            GateManager::Fail(forceQuit);
            // Leaving turns into a victory only if he does it himself. A failure that isn't a
            // forced leave stays one, even after the boss's fall.
            EXPECT_EQ(gate.ending->win, won && forceQuit) << wave.waveId;
            EXPECT_LE(gate.ending->left, 0.5f) << "at once";
        }

    gate.waves.li = {rows[rows.size() - 2]};
    fight.isFightStarted = true;
    WaveManager::StartFight();
    // This time the fall is merely reported, and nobody has applied it yet. Fail() has to take in
    // such reports before it decides how the fight ended.
    fight.world->requests<EventAcceptorDataRequest>().push(
        {.type = EventKillMonster, .id = gate.waves.curWave.ConditionValue, .num = 1});
    fight.world->playBack();
    GateManager::Fail(true);
    EXPECT_TRUE(gate.ending->win) << "before the fall was counted";
}

TEST_F(Controller, NoLevelDisturbsAVictory) {
    const auto& rows = *config().waves.find(11001);
    const sm_waves &boss = rows[rows.size() - 2], &treasure = rows.back();
    // Experience counts while the boss stands. It doesn't in the batch in which he falls, nor in
    // the wave after him.
    for (auto& [wave, falls, counts] : {std::tuple{boss, false, true}, {boss, true, false}, {treasure, false, false}}) {
        gate.waves.li = {wave}, side.ExpNum = 0;
        WaveManager::StartFight();
        auto& results = fight.world->requests<EventAcceptorDataRequest>();
        // The experience is reported before the fall, and even so it must not count once the same
        // batch brings the victory.
        results.push({.type = EventExp, .val = 1});
        if (falls) results.push({.type = EventKillMonster, .id = wave.bossId, .num = 1});
        fight.world->playBack();
        applyResults(1);
        EXPECT_EQ(side.ExpNum > 0, counts) << wave.waveId << ' ' << falls;
    }
}

TEST_F(Controller, ASkillThatIsSetFreeLeavesALearntOneAlone) {
    has("releaseSkillAfterEatMeat", "6011001");
    side.skill_zhudong = {6011004};
    EXPECT_EQ(lance().starLv, 4);
    GateManager::AddItem(ChickenLeg, 1);
    // Neither is the learnt skill replaced by the one with a single star, nor does a second one of
    // its kind appear beside it.
    for (const SkillState& skill : fight.skills) EXPECT_EQ(skill.data.starLv, 4);
    has("releaseSkillAfterEatMeat", "6012001");
    GateManager::AddItem(ChickenLeg, 1);
    // He hasn't learnt this one, so it is added, behind his own skills.
    EXPECT_EQ(fight.skills.back().data.typeId, BingZhui);
}

TEST_F(Controller, ASkillThatIsSetFreeGetsAndLosesBonusesLikeTheOthers) {
    has("releaseSkillAfterEatMeat", "6012001");
    publishAll(side);  // his own comes first
    auto damage = [] { return float(fight.skills.back().data.damage); };
    side.AddBuff(13);  // a fifth more for five seconds
    GateManager::AddItem(ChickenLeg, 1);
    // The damage is noted before the buff is removed, since damage() reads the skill as it is at
    // that moment.
    float angry = damage();
    side.RunTimeExtraBuffs.clear();
    publishAll(side);
    EXPECT_NEAR(angry, 1.2f * damage(), 1);
    float calm = damage();
    // This passive skill adds 0.6, and the bonus has to reach a skill that he was only lent.
    GateBattlingSkill::SelectOneSkill(side, 7001005);
    EXPECT_NEAR(damage(), 1.6f * calm, 1);
}

// The following tests start fights of their own.
TEST_F(Controller, WhoWasInterruptedGoesOnWithAllThatHeHad) {
    GateManager::StartFight();
    gate.waves.curWave.Mo.waveId = 2;
    gate.clock.TotalSeconds = 100;
    side.ExpNum = 77, side.GoldNum = 315, side.CurrLevel = 4, side.killedMonsterNum = 12, side.hp = 321;
    side.skill_beidong = {7001002}, side.SkillRandomNum = 1;
    side.skillRefreshNum = 2, side.reliveNum = 1;
    side.item_Cache = {{.count = 3, .typeId = 1234}};
    side.bossStat[moth] = 1;
    // The last argument marks the effect as used once already. If that were lost on the way, he
    // could be revived for nothing again after each restart.
    has("extraReliveTime", "1", "0.5", "5", 1);
    int effect = side.PredicateInss[0].tid;
    fight.world->goOnFrom(1100);
    side.AddBuff(5);
    fight.self().shieldLayers = 2, fight.self().usedInvincibleOnDeath = true;
    // Two seconds pass between the buff and the saving. The new fight has a clock of its own, so
    // the buff's age has to be carried over and not its starting time.
    fight.world->goOnFrom(1102);
    SSR::Save(side);

    startBattle();
    GateManager::StartFight();
    ASSERT_EQ(side.RunTimeExtraBuffs.size(), 1u);
    EXPECT_FLOAT_EQ(side.RunTimeExtraBuffs[0].LiveTime(float(fight.world->time())), 2) << "not anew, and not for ever";
    EXPECT_EQ(fight.self().shieldLayers, 2);
    EXPECT_TRUE(fight.self().usedInvincibleOnDeath);
    EXPECT_EQ(gate.waves.curWave.Mo.waveId, 2);
    EXPECT_EQ(gate.clock.TotalSeconds, 100);
    // The counter follows from the time that has passed. If it began at 0, the boxes of the first
    // 100 seconds would all come again.
    EXPECT_EQ(gate.waves.woodBoxCounter, 100 / gate.waves.woodBoxInterSecond);
    EXPECT_EQ(side.ExpNum, 77);
    EXPECT_EQ(side.GoldNum, 315);
    EXPECT_EQ(side.CurrLevel, 4);
    EXPECT_EQ(side.killedMonsterNum, 12);
    EXPECT_EQ(side.killedBossNum(), 1);
    EXPECT_EQ(side.hp, 321);
    EXPECT_EQ(side.skill_beidong, std::vector{7001002});
    EXPECT_EQ(side.skillRefreshNum, 2);
    EXPECT_EQ(side.reliveNum, 1);
    ASSERT_EQ(side.item_Cache.size(), 1u);
    EXPECT_EQ(side.item_Cache[0].ToString(), "1234,3");
    ASSERT_EQ(side.PredicateInss.size(), 1u);
    EXPECT_TRUE(side.PredicateInss[0].tid == effect && side.PredicateInss[0].effectedTimes == 1) << "used up";
    EXPECT_EQ(side.guide_skills.size(), Ints(config().glc2.guide_skillids).all().size() - 1) << "one was shown";

    // In the last wave the boss is already beaten, so going on from here has to end in a victory
    // and not in another fight.
    gate.waves.curWave.Mo.waveId = gate.waves.finalWaveId;
    SSR::Save(side, true);
    startBattle();
    GateManager::StartFight();
    EXPECT_TRUE(gate.ending && gate.ending->win) << "only the last words were left";
}

// He has paid for a gate, and no answer came. Meanwhile he does something else, or closes the game during that.
TEST_F(Controller, OnlyAFightThatCostsSomethingUsesUpAPayment) {
    using enum E_FightModel;
    constexpr int duelGate = 830011999, worldBossGate = 710011001;
    const FightGate_StartInfo paid{11001, 0, MainPlot};
    // The flag tells whether the payment outlasts the other fight. The duel, the world boss and
    // the challenge leave it alone; the tower and the paid gate itself use it up.
    const std::pair<FightGate_StartInfo, bool> rows[] = {{{duelGate, 0, PvP}, true},
                                                         {{worldBossGate, 0, WorldBoss}, true},
                                                         {{11001, 0, MainChallenge, 1}, true},
                                                         {{GateManager::TowerGateId(), 1, Tower}, false},
                                                         {paid, false}};
    for (auto& [start, isKept] : rows)
        for (bool isClosed : {false, true}) {
            FightProxy::notePayment(paid, true);
            FightProxy::current = start;
            startBattle();
            start.model == PvP ? GateManager::startDuel(me) : GateManager::StartFight();
            // Starting alone never takes the payment, in any of the five fights. That happens when
            // the fight ends or is given up.
            ASSERT_TRUE(FightProxy::paidFight());
            if (isClosed) FightProxy::current = {};
            isClosed ? SSR::Clear() : GateManager::Win();
            EXPECT_EQ(bool(FightProxy::paidFight()), isKept) << nameOf(start.model) << isClosed;
        }
    endBattle();
    // The gate is chosen but no fight has begun. Clearing what was saved must not touch the
    // payment here.
    FightProxy::current = paid;  // asked for from the lobby
    FightProxy::notePayment(paid, true);
    SSR::Clear();
    EXPECT_TRUE(FightProxy::paidFight()) << "he logs out in the lobby, and comes back to fight it";
}

// He may have closed the game beside the last boss's loot, and again right after he went on.
TEST_F(Controller, WhoWasInterruptedFindsWhatLayThere) {
    using Things = std::vector<std::tuple<int, int, float, float>>;  // kind, what it holds, and its way from the hero
    auto lies = [] {
        Things all;
        // The places are rounded, so that small movements after the landing don't matter, and the
        // list is sorted, because the order of the entities may differ after a restart.
        for (auto [self, at, item] : fight.world->each<Transform, DroppedItemData>())
            all.push_back({item.itemType, item.value, std::round(at.pos.x), std::round(at.pos.y)});
        std::ranges::sort(all);
        return all;
    };
    auto goOn = [](int frames) {
        startBattle();
        GateManager::StartFight();
        fight.skills.clear();  // a monster that falls would leave something, too
        step(frames);
    };
    step(5);
    size_t presents = lies().size();
    // Going on twice must not pile up the presents: if they were both brought back and laid anew,
    // there would be more each time.
    for (int i = 0; i < 2; i++) goOn(5);
    EXPECT_EQ(lies().size(), presents) << "the beginning lays them anew";

    for (auto [self, item] : fight.world->each<DroppedItemData>()) fight.world->later().destroy(self);
    // The hero stands far from the middle, so that the test can tell places that are kept relative
    // to him from those of the map.
    fight.world->find<Transform>(fight.self().entity)->pos = {20, 30, 0};
    found(BlueprintBag, {22, 33, 0}), found(GoldBox, {17, 30, 0});
    step(60);
    gate.clock.TotalSeconds = 100;
    // It falls in the frame in which the fight is saved.
    fight.world->requests<DroppedItemDataRequest>().push({.pos = {24, 28, 0}, .type = WeaponBag, .id = 5678});
    // No frame has run since the bag was asked for, so it exists only as a request. Saving has to
    // look there, too.
    SSR::Save(side);
    // The first time not a single frame runs before the game is closed again. What was brought
    // back must already be safe for the second start.
    for (int frames : {0, 60}) goOn(frames);
    // After going on he stands in the middle, so the places are the old ones less his own: the box
    // at 17 from 20 is -3, the bag at (24, 28) from (20, 30) is (4, -2).
    EXPECT_EQ(lies(), (Things{{GoldBox, 1, -3, 0}, {WeaponBag, 5678, 4, -2}, {BlueprintBag, 1, 2, 3}}));
}

// He closes the game as the hero falls, and again right after he went on.
TEST_F(Controller, WhoWasInterruptedStillGetsWhatWasToCome) {
    struct Screen : BattleScreen {
        int choices = 0, skillBoxes = 0, goldBoxes = 0;  // no window opens before the game is closed
        void UpGradeExp(int, Call) override { choices++; }
        void PickupSkillBox() override { skillBoxes++; }
        void PickupNormalBox() override { goldBoxes++; }
        void revive(const Revive&) override {}
    } screen;
    battleScreen = &screen;
    has("releaseSkillAfterEatMeat", "6012001");
    // Starting the fight builds the effects anew and would drop the one of this test, so they are
    // kept and put back afterwards.
    const auto effects = side.PredicateInss;
    GateManager::StartFight();
    side.PredicateInss = effects;
    GateManager::AddItem(ChickenLeg, 1);

    const sm_wave_event& shadow = *config().wave_event.begin();
    gate.waves.li_events = {{shadow, 95000, 4}};
    // The wave is marked as begun, so that going on doesn't add its events to the saved one a
    // second time.
    gate.waves.curWave.Mo.waveId = gate.waves.begun = 2;
    gate.clock.TotalSeconds = 100;
    fight.world->requests<JiGuanCreateRequest>().push({JiTan, 4, Vec3{3, 0, 0}});
    step(3);
    auto& results = fight.world->requests<EventAcceptorDataRequest>();
    // Exactly what the first level needs, so one choice of a skill is due.
    results.push({.type = EventExp, .val = config().gate_levelexp.find(1)->requiredExp});
    for (int box : {GoldBox, SkillBox, SkillBox}) results.push({.type = EventGetItem, .id = box, .num = 1});
    // The blow comes last, so the hero is down while the level and the three boxes are still
    // waiting for their windows.
    results.push({.type = EventHp, .val = -5000});
    fight.world->playBack();
    applyResults(1);
    for (int frames : {0, 3}) {
        // The counters go back to 0. Each start has to ask for everything again, because the
        // player had answered none of it.
        screen = {};
        startBattle();
        GateManager::StartFight();
        step(frames);
        EXPECT_EQ(screen.choices, 1);
        EXPECT_EQ(screen.skillBoxes, 2);
        EXPECT_EQ(screen.goldBoxes, 1);
        EXPECT_TRUE(gate.isDealingEXp);
        EXPECT_EQ(gate.waves.li_events.size(), 1u) << "those of the wave came with it";
        for (auto& [event, last, repeat] : gate.waves.li_events)
            EXPECT_TRUE(event.eventId == shadow.eventId && last == 95000 && repeat == 4);
        EXPECT_TRUE(std::ranges::any_of(fight.skills, [](auto& skill) { return skill.data.typeId == BingZhui; }));
    }
    auto& altar = fight.world->one<JiGuanData>();
    // The altar was made with 4 seconds, and only a few frames have run since. More than 3.5 left
    // shows that its time neither began anew in a wrong place nor ran out.
    EXPECT_TRUE(altar.jiguanType == JiTan && altar.curTime > 3.5f);
}

// It is reported within the third of a second before.
TEST_F(Controller, WhatHappensInTheLastMomentOfAFightCounts) {
    auto& tower = me.gates.TowerGate = {.CurLayer = 5};
    FightProxy::current = {GateManager::TowerGateId(), tower.CurLayer, E_FightModel::Tower};
    startBattle();
    GateManager::StartFight();
    WaveState& wave = gate.waves.curWave;
    ASSERT_EQ(wave.WaveConditionType, E_WaveConditionType::KillBossIdInTime);
    // One second before the end. The next update reaches the limit while the kill is still only
    // reported.
    gate.clock.TotalSeconds = wave.ConditionValue - 1;
    fight.world->requests<EventAcceptorDataRequest>().push(
        {.type = EventKillMonster, .id = wave.ConditionValue2, .num = 1, .isBoss = true});
    GateManager::update(1);
    GateManager::update(0.01f);
    EXPECT_FALSE(gate.ending);
    // The kill was counted first, so the tower goes on from floor 5 to 6 instead of ending the
    // fight.
    EXPECT_EQ(wave.Mo.waveId, 6);

    FightProxy::current = {11001, 0, E_FightModel::MainPlot};
    startBattle();
    GateManager::StartFight();
    auto& results = fight.world->requests<EventAcceptorDataRequest>();
    results.push({.type = EventGetItem, .id = 1234, .num = 1});
    results.push({.type = EventGold, .val = 100});
    // Both reports are still waiting here. They have to be applied before the result is written,
    // as the file that is read below shows.
    GateManager::Fail(true);
    EXPECT_EQ(side.item_Cache.size(), 1u);
    EXPECT_EQ(side.GoldNum, 100);
    EXPECT_NE(readFile(ownFile("fightEnd"))->find("\"gold\":100"), std::string::npos);
}

// He would pay for a fight that is over. And where the next wave begins, the fight would be saved as if he hadn't
// fallen.
TEST_F(Controller, WhoFallsAsHisTimeEndsIsNotAskedToStandUp) {
    struct Screen : BattleScreen {
        int asked = 0;
        void revive(const Revive&) override { asked++; }
    } screen;
    battleScreen = &screen;
    me.gates.TowerGate = {.CurLayer = 5};
    // In the tower the end of the time ends the fight. In the main story the same moment only
    // begins the next wave, so there he must still be asked.
    for (auto& start : {FightGate_StartInfo{GateManager::TowerGateId(), 5, E_FightModel::Tower},
                        FightGate_StartInfo{11001, 0, E_FightModel::MainPlot}}) {
        screen.asked = 0;
        FightProxy::current = start;
        startBattle();
        GateManager::StartFight();
        gate.clock.TotalSeconds = gate.waves.curWave.ConditionValue - 1;
        // Far more than he can have, so that he falls in the very update in which the time ends.
        fight.world->requests<EventAcceptorDataRequest>().push({.type = EventHp, .val = -1000000});
        GateManager::update(1);
        bool isOver = start.model == E_FightModel::Tower;
        EXPECT_EQ(bool(gate.ending), isOver);
        EXPECT_EQ(screen.asked, !isOver);
        // The saved fight holds the new wave together with the revival that has been counted for
        // it.
        if (!isOver) EXPECT_TRUE(SSR::Value()->waveId == 2 && SSR::Value()->reliveNum == 1);
    }
}

TEST_F(Controller, ChallengesMakeMonstersStronger) {
    auto hpIn = [](int difficulty) {
        FightProxy::current = {11001, 0, E_FightModel::MainChallenge, uint8_t(difficulty)};
        startBattle();
        return SharedStaticTool::monster(moth).GetHp(1);
    };
    int plain = hpIn(0);
    for (int difficulty : {2, 3}) {
        // The effects of one difficulty add up before they are applied. Their second parameter is
        // the share for hit points, while the first is the one for attack.
        float more = 0;
        for (const sm_predicate* effect : tzPredicates(config().gate[11001], difficulty))
            if (effect->actionType == "gateBuff_MulMonsterHpAtk") more += number<float>(effect->actionParam2);
        EXPECT_GT(more, 0);
        EXPECT_NEAR(hpIn(difficulty), float(plain) * (1 + more), 1) << difficulty;
        SSR::Save(side);
        auto left = SSR::unfinished();
        EXPECT_TRUE(left && left->model == E_FightModel::MainChallenge && left->difficaultIndex == difficulty)
            << "who was interrupted goes on in the same one";
    }

    std::string effects =
        join(effect("gateBuff_MulMonsterSpeed", "0.1"), ',', effect("gateBuff_MulMonsterSize", "0.2"), ',',
             effect("gateBuff_MulMonsterHpAtk", "0.3", "0.4"), ',', effect("gateBuff_addMonsterShields", "2"), ',',
             effect("gateBuff_MulMonsterNum", "0.5", "0.6"));
    // These effects replace those of the first difficulty, which is why the fight is started with
    // 1 below.
    tables.gate.find(11001)->tz_predicates1 = Text(std::string_view(effects));
    tables.load();
    hpIn(1);
    const GateBuff_Monster& now = fight.gateBuff_Monster;
    EXPECT_EQ(now.AddMonsterShields, 2);
    std::array shares{now.MulMonsterSpeed, now.MulMonsterSize,    now.MulMonsterAtk,
                      now.MulMonsterHp,    now.MulMonsterNum_min, now.MulMonsterNum_max};
    // Six different numbers, so that two parameters that were swapped on the way would show.
    EXPECT_EQ(shares, (std::array{0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f}));
}

TEST_F(Controller, OtherFightsLayDownOnlyWhatTheyPay) {
    struct {
        E_FightModel mode;
        std::vector<int> lies;
    } rows[] = {{E_FightModel::MainPlot, {Gold1, ExpGem1, ChickenLeg, GoldBox, SkillBox, BlueprintBag}},
                {E_FightModel::MainChallenge, {ExpGem1, ChickenLeg, SkillBox}},
                {E_FightModel::Tower, {ChickenLeg, SkillBox}},
                {E_FightModel::WorldBoss, {ExpGem1, ChickenLeg, SkillBox}},
                {E_FightModel::PvP, {}}};
    World& world = *fight.world;
    step(5);  // presents of the beginning
    for (auto& row : rows) {
        for (auto [self, item] : world.each<DroppedItemData>()) world.later().destroy(self);
        // The mode is changed within the same fight, so the floor has to be cleared before each
        // row.
        fight.GameMode = row.mode;
        // Far enough from the hero that nothing is gathered. What is missing afterwards was not
        // laid down at all.
        for (int type : {Gold1, ExpGem1, ChickenLeg, GoldBox, SkillBox, BlueprintBag}) found(type, {9, 9, 0});
        step(2);
        std::vector<int> lies;
        for (auto [self, item] : world.each<DroppedItemData>()) lies.push_back(item.itemType);
        EXPECT_EQ(lies, row.lies) << int(row.mode);
        EXPECT_EQ(GateManager::AddGold(10) > 0, row.mode == E_FightModel::MainPlot);
        auto gifts = GateBattlingSkill::GetSkill(side, E_SkillType::Immediate);
        // The gift of gold is among the offers only where gold can be earned.
        EXPECT_EQ(contains(gifts, int(JinBi)), row.mode == E_FightModel::MainPlot);
    }
}

TEST_F(Controller, TheTowerIsFoughtWithTheDrawnSkillsAndThePetGoesAlong) {
    own({{.count = 1, .typeId = 102001}});
    me.store.petUid_fight_position = 1;
    me.gates.TowerGate = {.CurLayer = 3};
    // The skills are stored by their place, and the fight must take them over in that order
    // instead of beginning with the hero's own.
    me.gates.TowerGate.skill_zhudong = {{0, 6012003}, {1, 6009002}};
    me.gates.TowerGate.skill_beidong = {{0, 7001002}};
    FightProxy::current = {GateManager::TowerGateId(), 3, E_FightModel::Tower};
    startBattle();
    GateManager::StartFight();
    step(2);
    EXPECT_EQ(side.skill_zhudong, (std::vector{6012003, 6009002}));
    EXPECT_EQ(side.skill_beidong, std::vector{7001002});
    EXPECT_EQ(gate.waves.curWave.Mo.waveId, 3);
    auto damageOfPet = [] {
        int damage = 0;
        for (auto [self, pet, skill] : fight.world->each<PetData, EcsPetSkill>()) damage = skill.damage;
        return damage;
    };
    int first = damageOfPet();
    EXPECT_GT(first, 50);

    FightProxy::current = {11001, 0, E_FightModel::MainPlot};
    startBattle();
    GateManager::StartFight();
    step(2);
    // The points needed at level 9 carry him past several early levels at once, so the pet's
    // damage has to have grown.
    GateManager::AddExp(config().gate_levelexp[9].requiredExp);
    step(2);
    int pets = 0;
    for (auto [self, pet] : fight.world->each<PetData>()) pets += pet.data.hp > 0;
    EXPECT_EQ(pets, 1);
    int alone = damageOfPet();
    EXPECT_GT(alone, first) << "it grows with every fifth level";

    own({{.count = 1, .typeId = 102001}, {.count = 1, .typeId = 102009}});
    me.store.petUids_supportFight_position = {{1, 2}, {2, 3}};
    // The helpers are changed during the fight, so the pet has to be published again for their
    // shares to count.
    publishPet(side);
    step(2);
    auto share = [](int place) { return config().pet_skills[me.store.supportPet(place)->supportSkillId()].atkRate; };
    // The shares must differ, otherwise counting one helper twice would give the same sum as
    // counting both.
    EXPECT_NE(share(1), share(2));
    // Both shares are added to the pet's own damage, not multiplied: with 0.1 and 0.2 it would be
    // 1.3 times as much, not 1.32.
    EXPECT_NEAR(float(damageOfPet()), float(alone) * (1 + share(1) + share(2)), 1);
}
