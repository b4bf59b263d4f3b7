/*
 * Checks the numbers derived from a player's state: strength, stamina, guide steps and the heroes'
 * order and upgrades. A test fills small design tables, and only load() makes them count, so rows
 * changed later need another load(). Then it sets up a player and compares the results with sums
 * done by hand. Times are set back from the current clock, and most of them keep some distance
 * from a limit so that a passing second doesn't matter.
 */
#include <gtest/gtest.h>

#include "engine/core/recordOps.hpp"
#include "foundation/enums.hpp"
#include "foundation/serverClock.hpp"
#include "player/guide.hpp"
#include "player/heroView.hpp"
#include "player/stamina.hpp"
#include "tests/player/tables.hpp"

namespace {
// The uid is text inside the piece but a number as key of store.equip, so callers give the same
// number twice.
Ins_Equip piece(int uid, int typeId, int qual, int level) {
    Ins_Equip made;
    made.uid = std::to_string(uid), made.typeId = typeId, made.qual = qual, made.level = level;
    return made;
}

// A player with one of each source of strength: the hero's row, equipment with a gem, a quality effect and a set, and
// evolve nodes.
struct Strong : testing::Test {
    Tables tables;
    Player player;

    Strong() {
        Tables& t = tables;
        t.globalsettings.fightPower_MulAtk = 2;
        t.globalsettings.fightPower_MulHp = 0.5f;
        t.glc2.fightPower_bitHitParas = 3;
        // Of the special predicates, 0 and "x" are passed over and 11 and 207 count. The pickup
        // radius of 2.5 ends as 2 in battle.
        t.add(t.hero, 1,
              sm_hero{.id = 1,
                      .typeID = 7,
                      .attack = 100,
                      .speed = 1,
                      .hp = 1000,
                      .bigHit_rate = 0.25f,
                      .bigHit_Val = 1,
                      .instantKillMonsterRate = 2,
                      .pickup_radius = 2.5f,
                      .special_predicate = "0,11,x,207",
                      .mulFightPower = 0.125f});
        // Pairs of quality and predicate: a piece of quality 4 reaches the 12 of quality 3 but not
        // the 13 of quality 9. The set needs two worn pieces with suitId 8.
        t.add(t.equip, 501,
              sm_equip{.typeId = 501, .rarity = 1, .position = 1, .qual_predicateId = "3,12;9,13", .suitId = 8});
        t.add(t.equip, 502, sm_equip{.typeId = 502, .rarity = 1, .position = 2, .suitId = 8});
        // The key is rarity, quality, position and level. The weapon takes only the attack of its
        // row and the helmet only the hp, so a 99 in a result would show that the wrong column was
        // read.
        t.add(t.equip_levelupgrade, "1-4-1-2", sm_equip_levelupgrade{.attckNum = 10, .hpNum = 99});
        t.add(t.equip_levelupgrade, "1-4-2-1", sm_equip_levelupgrade{.attckNum = 99, .hpNum = 20});
        // This key has no level. The two shares add up to 0.375 of the fight power.
        t.add(t.equip_power, "1-4-1", sm_equip_power{.power = 0.25f});
        t.add(t.equip_power, "1-4-2", sm_equip_power{.power = 0.125f});
        t.add(t.equip_suit, 8, sm_equip_suit{.typeId = 8, .num = 2, .effect = "15"});
        t.add(t.evolve, 1, sm_evolve{.typeId = 1, .predicateId = 16, .specificEvolveId = 1, .specificPredicateId = 17});
        // Lies beyond evolveMaxId 1 on both sides, so its 7000 attack must not appear.
        t.add(t.evolve, 2, sm_evolve{.typeId = 2, .predicateId = 13, .specificEvolveId = 0, .specificPredicateId = 13});
        effect(11, "addHp", "-20");  // the hero's own
        effect(207, "addHeroBuffOnKillNumber", "5");
        effect(12, "addEatFood", "10");      // the weapon's quality
        effect(13, "addAtk", "7000");        // out of reach
        effect(14, "mulEatFood", "0.5");     // a gem
        effect(15, "addDecDamage", "4");     // the set
        effect(16, "mulDecDamage", "0.25");  // evolve, left and right
        effect(17, "addHeroSpeed", "1");     // no such action: nothing
        effect(18, "addBigHitVal", "0.5");   // another gem
        // effect() only fills the tables, so this has to follow the last row.
        t.load();

        player.heros = {.CurrentHeroId = 1, .Dic = {{1, {.Id = 1, .isUnlock = 1}}}};
        player.gates.evolveMaxId_left = player.gates.evolveMaxId_right = 1;
        // Piece 33 is owned but not worn. Its quality of 9 would bring the 7000 attack if it
        // counted.
        player.store.equip = {{31, piece(31, 501, 4, 2)}, {32, piece(32, 502, 4, 1)}, {33, piece(33, 501, 9, 9)}};
        // Slot 1 holds a gem, slot 2 is empty, and slot 3 names a gem that isn't in the store,
        // which must be passed over.
        player.store.equip[31].gemSetSlot = {{1, 41}, {2, 0}, {3, 99}};
        player.store.gemStore[41].predicateId = 14;
        // The glove names a piece that the player doesn't own and must add nothing.
        player.store.equipLocation = {
            {E_EquipPositionNew::Weapon, 31}, {E_EquipPositionNew::Helmet, 32}, {E_EquipPositionNew::Glove, 77}};
    }
    void effect(int id, Text action, Text parameter) {
        tables.add(tables.predicate, id, sm_predicate{.id = id, .actionType = action, .actionParam1 = parameter});
    }
};
}  // namespace

TEST_F(Strong, FightPowerCountsEverySource) {
    Battle_HeroBase hero = player.BattleHero();
    // 100 from the hero and 10 from the weapon.
    EXPECT_EQ(hero.atk, 110);
    // The 20 from the helmet and the -20 of effect 11 cancel out.
    EXPECT_EQ(hero.hp, 1000);
    EXPECT_EQ(hero.speed, 1);
    EXPECT_EQ(hero.collectRadius, 2);
    EXPECT_EQ(hero.dec_damage, 4);
    EXPECT_EQ(hero.instantKillMonsterRate, 2);
    // Effect 11 has already gone into the hp, so only 207 remains as an instance.
    ASSERT_EQ(hero.PredicateInss_Special.size(), 1u);
    EXPECT_EQ(hero.PredicateInss_Special[0].tid, 207);
    EXPECT_TRUE(hero.PredicateInss_Equip.empty() && hero.PredicateInss_EnvovleR.empty());

    // 2×110 + 0.5×1000 + 3×2×1.25×2 + 0.5×10×1.5 + 0.5×4×1.25 = 745, × (1 + 0.375 + 0.125) = 1117.5
    EXPECT_EQ(player.FightPower(), 1118);
    // Swaps the gem's effect without another load(), as the gem belongs to the player and not to
    // the tables: 1 + 0.5 = 1.5.
    player.store.gemStore[41].predicateId = 18;
    EXPECT_EQ(player.BattleHero().hevHit_multy, 1.5f);
    // Without equipment the attack is 100 and the hp 980, as effect 11 still takes its 20.
    player.store.equipLocation.clear();  // 200 + 490 + 15, × 1.125 = 793.125
    EXPECT_EQ(player.FightPower(), 793);
    player.heros.CurrentHeroId = 2;
    EXPECT_EQ(player.CurHero().Id, 0);
    player.FightPower();  // without a hero the number doesn't matter, but it must not crash
}

TEST_F(Strong, HalvesGoToTheEvenNumber) {
    // 101 × 1.5 = 151.5 goes up to 152, but 67 × 1.5 = 100.5 goes down to 100. Plain rounding
    // would give 101.
    struct {
        int attack, want;
    } rows[] = {{100, 150}, {101, 152}, {67, 100}};
    for (auto [attack, want] : rows) {
        // New tables instead of the fixture's, so that none of its effects disturb the product.
        // The store is emptied for the same reason.
        Tables few;
        few.add(few.hero, 1, sm_hero{.id = 1, .attack = attack, .mul_atk = 0.5f});
        few.load();
        player.store = {};
        EXPECT_EQ(player.Atk(), want) << attack;
    }
}

TEST_F(Strong, PetsInheritWholeHundredsOfPercent) {
    // Below 100 the pet has only its own attack, 5 + 3 levels × 2 = 11. At 250 it adds the
    // player's 110 twice, and the remaining 50 percent are dropped.
    struct {
        int inherit, want;
    } rows[] = {{99, 5 + 3 * 2}, {100, 110 + 11}, {250, 220 + 11}};
    for (auto [inherit, want] : rows) {
        // A copy, so the player's attack of 110 stays and the pet's rows are added to it.
        Tables more = tables;
        more.add(more.pet, 61, sm_pet{.typeId = 61, .rarity = 2});
        more.add(more.pet_attr, "2-4", sm_pet_attr{.attack = 5, .inherit_attack = inherit, .addNum_attack = 2});
        more.load();
        Ins_Pet pet;
        pet.typeId = 61, pet.qual = 4, pet.level = 3;
        EXPECT_EQ(player.GetIns_Pet_atk(pet), want) << inherit;
    }
}

TEST(Stamina, OnlyWhatTimeRestoresIsCapped) {
    Tables tables;
    tables.globalsettings.tili_RecoverrMax = 60;
    tables.globalsettings.tili_RecoverrMax_Add_HonourCard = 30;
    tables.globalsettings.tili_RecoverTS = 1000;
    tables.load();
    Player player;
    // Stores an amount and sets its time back by the given seconds, so CurTili() has to work out
    // what was restored since.
    auto after = [&](int tili, int seconds) {
        player.baseInfo.tili = tili;
        player.baseInfo.tili_ts = deviceNow() - seconds;
        return player.CurTili();
    };
    // 100500 seconds would restore 100 points, but at most 60 are added to the 50. The cap holds
    // for the restored part, not for the total.
    EXPECT_EQ(after(50, 100500), 110);
    // Three whole steps of 1000 seconds are added even though 500 is far above the cap.
    EXPECT_EQ(after(500, 3500), 503);

    constexpr int month = 30 * 86400;
    // The card raises the cap from 60 to 90 and ends at exactly 30 days.
    struct {
        int ago, want;
    } cards[] = {{month - 10, 90}, {month, 60}, {0, 90}};
    for (auto [ago, want] : cards) {
        player.privateState.honourCardShop_ts = serverNow() - ago;
        EXPECT_EQ(player.GetTili_RecoverrMax(), want) << ago;
    }
    // A time of 0 means that there is no card.
    player.privateState.honourCardShop_ts = 0;
    EXPECT_EQ(player.GetTili_RecoverrMax(), 60);

    // With no time per point nothing is restored, and the stored 50 comes back unchanged.
    tables.globalsettings.tili_RecoverTS = 0;
    Tables again = tables;
    again.load();
    EXPECT_EQ(after(50, 100500), 50);
}

TEST(Stamina, IsSoldAndGivenForAdverts) {
    Tables tables;
    tables.globalsettings.BuyTiliCost = "50,60";
    tables.globalsettings.GuanggaoGetTili = "15";
    tables.globalsettings.GuanggaoGetTili_DailyMaxNum = "3";
    tables.globalsettings.BuyTili_DailyMaxNum = "4";
    tables.load();
    Player player;
    // More than the 3 allowed per day, so the remainder must stop at 0 instead of becoming -2.
    player.privateState.guanggaoGetTiliNum = 5;
    player.privateState.buyTiliNum = 1;
    BuyTiliVo sale = buyTili(player);
    EXPECT_EQ(sale.tili_buy_cost, 50);
    EXPECT_EQ(sale.tili_buy, 60);
    EXPECT_EQ(sale.tili_guanggao_RemainNum, 0);
    EXPECT_EQ(sale.tili_buy_RemainNum, 3);
    // The next advert is open 300 seconds after the last. A time in the future, as after a change
    // of the clock, counts as waiting.
    struct {
        int ago;
        E_ShopBuyType want;
    } rows[] = {{290, E_ShopBuyType::DownTs}, {300, E_ShopBuyType::GuangGao}, {-60, E_ShopBuyType::DownTs}};
    for (auto [ago, want] : rows) {
        player.privateState.guanggaoGetTili_ts = serverNow() - ago;
        EXPECT_EQ(buyTili(player).buyType, want) << ago;
    }
    // No advert was watched yet, so there is nothing to wait for.
    player.privateState.guanggaoGetTili_ts = 0;
    EXPECT_EQ(buyTili(player).buyType, E_ShopBuyType::GuangGao);
}

TEST(Guides, StepsKeepTheOrderOfTheTable) {
    Tables tables;
    // Step 2 is added before step 1 and must stay first. The number before the dash is the guide
    // that get(5) asks for.
    tables.add(tables.guide, "5-2", sm_guide{.stepId = 2, .arrOffsetPos = "3,-4.5", .forceSave = 1});
    tables.add(tables.guide, "5-1", sm_guide{.stepId = 1});
    tables.load();
    auto steps = GetGuides().get(5);
    ASSERT_EQ(steps.size(), 2u);
    EXPECT_EQ(steps[0].step, 2);
    EXPECT_EQ(steps[0].arrOffsetPos, (Point{3, -4.5f}));
    // The row leaves this offset out, so the default applies.
    EXPECT_EQ(steps[0].tipsOffsetPos, (Point{0, 400}));
    EXPECT_TRUE(steps[0].forceSave && !steps[0].notGoOn);
    // The guide's part of the key must be a number, otherwise reading the table throws.
    tables.add(tables.guide, "six-1", sm_guide{});
    tables.load();
    EXPECT_THROW(GetGuides(), BadData);
}

TEST(Heroes, ShardsUnlockAndRaiseThem) {
    Tables t;
    struct {
        int id, star;
        Text rarity;
    } kinds[] = {{10, 1, "S"}, {11, 2, "S"}, {20, 1, "A"}, {30, 5, "A"}, {40, 1, "B"}, {50, 1, "S"}};
    std::vector<sm_heroType_typeId> types[6];
    for (auto [id, star, rarity] : kinds) {
        sm_heroType_typeId row;
        row.id = id, row.typeID = id / 10, row.starLv = star, row.rarity = rarity,
        row.heroDebris_need = star == 2 ? "900,30" : "900,20";
        // Only the sm_hero part of the row is copied into this table, while the whole row goes
        // into the list of its type.
        t.add(t.hero, id, static_cast<sm_hero&>(row));
        types[id / 10].push_back(row);
    }
    for (int type = 1; type < 6; type++) t.add(t.heroType_typeId, type, types[type]);
    t.load();

    Player player;
    for (auto [id, unlocked] : {std::pair{50, 0}, {40, 1}, {30, 1}, {20, 0}, {10, 1}, {11, 1}})
        player.heros.Dic[id] = {.Id = id, .isUnlock = unlocked};
    player.heros.CurrentHeroId = 40;
    std::string order;
    // The current hero leads, then come the unlocked ones with S before A, and the locked ones
    // last. Among these, 20 stands before 50 in spite of its lower rarity.
    for (const Vo_Hero& hero : heroSort(player)) order += std::to_string(hero.Id) + " ";
    EXPECT_EQ(order, "40 10 11 30 20 50 ");

    // Unlocking hero 10 takes the 20 shards of its own row. Raising it takes the 30 from the row
    // of the next star, hero 11, so 29 aren't enough.
    struct {
        int id, unlocked, shards;
        bool canUnlock, canRise;
    } rows[] = {
        {10, 0, 19, false, false}, {10, 0, 20, true, false}, {10, 1, 29, false, false},
        {10, 1, 30, false, true},  {11, 1, 0, false, true},  // no next level: nothing is needed
        {30, 1, 99, false, false},                           // the top
    };
    for (auto [id, unlocked, shards, canUnlock, canRise] : rows) {
        player.store.items[900] = shards;
        Vo_Hero hero({.Id = id, .isUnlock = unlocked}, player);
        EXPECT_EQ(hero.isCanUnlock(), canUnlock) << id << ' ' << shards;
        EXPECT_EQ(hero.isCanStrengthenStar(), canRise) << id << ' ' << shards;
    }
}
