// What is computed from the rows of tables.
#include <gtest/gtest.h>

#include <set>

#include "foundation/enums.hpp"
#include "foundation/random.hpp"
#include "tests/player/tables.hpp"

// The rows go in as 3, 1, 2 and come out with level 1 first. The super form is the row of the same
// type whose starLv equals supperLv. Rows must be added before load, as in the other tests here.
TEST(Skills, KnowTheirTypesLevelsAndModifiers) {
    Tables t;
    for (int level : {3, 1, 2})
        t.add(t.skills, 6011000 + level,
              sm_skills{.skillId = 6011000 + level, .typeId = 6011, .starLv = level, .supperLv = 3});
    // Of these six, 0, -3 and the unreadable x name nothing and 13 has no row; 12 stays both
    // times.
    t.add(t.skills, 7001001,
          sm_skills{.skillId = 7001001, .typeId = 7001, .starLv = 99, .supperLv = 99, .predicates = "0,-3,x,12,12,13"});
    t.add(t.predicate, 12, sm_predicate{.id = 12});
    t.load();

    auto levels = GetSkillListByTypeId(6011);
    ASSERT_EQ(levels.size(), 3u);
    EXPECT_EQ(levels[0]->starLv, 1);
    EXPECT_EQ(SuperSkill(*levels[0]), levels[2]);
    EXPECT_EQ(SuperSkill(config().skills[7001001]), nullptr) << "99 is none, even with a row of that level";
    // By its numbers level 3 is its own super form. Printing has to stop there, or it would follow
    // the row into itself for ever.
    std::ostringstream shown;
    shown << *levels[0];
    EXPECT_NE(shown.str().find("SuperSkill = sm_skills { "), std::string::npos) << "a super form isn't its own";
    EXPECT_EQ(GetPredicates(config().skills[7001001]).size(), 2u) << "twice the one that is there";

    using enum EF_BuffEffectType;
    struct {
        Ints numbers;
        EF_BuffEffectType wanted;
        bool can;
    } rows[] = {{"1,2,5", Atk | CoolDown | BulletSubstanTime, true},
                {"1", Atk | CoolDown, false},
                {"", None, true},
                {"0,9", Atk, false},
                {"33", Atk, true},
                {"x,3", AtkRange_or_BulletSize, true}};
    // The list must cover every wanted bit: 1 alone isn't enough for Atk | CoolDown, while wanting
    // None is met by an empty list. x is passed over, and 33 still reaches Atk.
    for (auto& [numbers, wanted, can] : rows)
        EXPECT_EQ(CanEffectedByBuffType({.buffEffectTabel = numbers}, wanted), can) << numbers;
}

TEST(Gates, AreFoundByTheirPlaceInTheStory) {
    Tables t;
    // Both gates have gateNum 5, and the one of the tower comes first; the search must pass it
    // over and find 11005.
    t.add(t.gate, 940011999, sm_gate{.gateId = 940011999, .gateNum = 5});
    t.add(t.gate, 11005, sm_gate{.gateId = 11005, .gateNum = 5, .tz_predicates2 = "7,8"});
    t.add(t.predicate, 8, sm_predicate{.id = 8});
    t.load();
    EXPECT_EQ(gateType(config().gate[940011999]), int(E_FightModel::Tower));
    ASSERT_TRUE(GetMoByGateNum(5));
    EXPECT_EQ(GetMoByGateNum(5)->gateId, 11005);
    EXPECT_FALSE(GetMoByGateNum(6));
    // The second argument picks the column, 2 for tz_predicates2. 7 has no row and is left out,
    // and there is no list 4.
    EXPECT_EQ(tzPredicates(*GetMoByGateNum(5), 2), std::vector{&config().predicate[8]});
    EXPECT_TRUE(tzPredicates(*GetMoByGateNum(5), 4).empty());
}

TEST(Boxes, DropByTheirShares) {
    seedAll(7);
    struct {
        Text text;
        int low, high;
    } rows[] = {{"7:10", 7, 7}, {"3:0,4:5", 4, 4}, {"3:0,4:0", 0, 0}, {"", 0, 0}, {"1:5,1:9,2:5", 1, 2}};
    // The numbers after the colons are weights, not percent: a weight of 0 is not drawn, and a sum
    // of 0 gives 0. 100 draws are enough to meet both ends of the last row.
    for (auto& [text, low, high] : rows) {
        std::set<int> drawn;
        for (int i = 0; i < 100; i++) drawn.insert(DropId({.sboxId = text}));
        EXPECT_EQ(*drawn.begin(), low) << text;
        EXPECT_EQ(*drawn.rbegin(), high) << text;
    }

    int first = 0, none = 0, rare = 0;
    for (int i = 0; i < 4000; i++) {
        // Here the numbers are percent: 30 and 50 leave 20 for nothing, about 800 of 4000, and 9
        // has no share. In the second text 99 and 1 make a full hundred, and the third number of 7
        // doesn't count.
        int item = rollDropstr("7:30,8:50,9");
        first += item == 7;
        none += item == 0;
        item = rollDropstr("7:99:5,8:1");
        EXPECT_NE(item, 0) << "a hundred leaves nothing out";
        rare += item == 8;
    }
    EXPECT_NEAR(first, 1200, 150);
    EXPECT_NEAR(none, 800, 150) << "the rest gives nothing";
    EXPECT_NEAR(rare, 40, 25);
    // Before the bar stands how many prizes there are, after it what they can be. Halving as
    // integers turns 4 and 5 both into 2, so either passes.
    auto prizes = GetGoldBoxBoomItems({.extends = "2:100|4:50,5:50"});
    EXPECT_TRUE(prizes.size() == 2 && prizes[0] / 2 == 2 && prizes[1] / 2 == 2);
    EXPECT_TRUE(GetGoldBoxBoomItems({.extends = "2:100"}).empty());
    for (int i = 0; i < 100; i++) {
        // Each entry is a number of skills, its share, and the least and greatest gold. The
        // greatest is left out of the range, except that 30:30 gives exactly 30.
        auto [skills, gold] = GetSkillBoxBoomIds({.extends = "1:50:10:20,2:50:30:30"});
        EXPECT_TRUE(skills == 1 ? gold >= 10 && gold < 20 : skills == 2 && gold == 30) << skills << ' ' << gold;
    }
}

TEST(Tables, AnswerWhatWindowsAsk) {
    Tables t;
    for (Text key : {"2-3-1-1", "2-3-1-2", "2-3-1-5"})
        t.add(t.equip_levelupgrade, key, sm_equip_levelupgrade{.rarity = 2, .qual = 3, .posId = 1});
    t.add(t.gem, 1, sm_gem{.typeId = 1, .position = 2, .qual = 1, .synthesis = ""});
    t.add(t.gem, 2, sm_gem{.typeId = 2, .position = 2, .qual = 4, .synthesis = "2_3_3"});
    t.add(t.gem, 3, sm_gem{.typeId = 3, .position = 2, .qual = 3, .synthesis = "2_2_3"});
    t.add(t.gem, 4, sm_gem{.typeId = 4, .position = 2, .qual = 3, .synthesis = "2_2_5"});
    t.load();
    EXPECT_EQ(GetMaxLevel(2, 3, 1), 3) << "rows count, not the levels that they name";
    EXPECT_EQ(GetMaxLevel(2, 4, 1), 0);
    std::vector<int> targets;
    // Gem 1 can't be composed from anything and is left out. Gems 3 and 4 share quality 3, so the
    // first one stands for it, ahead of gem 2 with quality 4.
    for (auto [quality, gem] : GetGemConfInfo(2)) targets.push_back(gem->typeId);
    EXPECT_EQ(targets, (std::vector{3, 2})) << "by quality, the first row of each";
}
