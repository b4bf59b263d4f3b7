/*
 * Checks how text becomes numbers, lists, pairs, fixed arrays and enumeration values. The rule
 * they share is that bad text yields a default instead of an error: a number is read whole or
 * gives zero, a list drops the item it can't read, and an array ignores places it doesn't have.
 * The cases stand in tables of texts with their expected results, and the test of the enumerations
 * also listens to the log.
 */
#include <gtest/gtest.h>

#include <clocale>

#include "foundation/enums.hpp"
#include "foundation/fixedArrays.hpp"
#include "foundation/listTexts.hpp"
#include "foundation/predicates.hpp"
#include "tests/log.hpp"

using Pair = std::pair<int, int>;

TEST(Texts, NumbersAreReadWholeOrNotAtAll) {
    struct {
        const char* text;
        int whole;
        double decimal;
    } rows[] = {{"12", 12, 12},
                {" 12 ", 12, 12},
                {"+7", 7, 7},
                {"-3", -3, -3},
                {"", 0, 0},
                {"1.5", 0, 1.5},
                {".5", 0, 0.5},
                {"2,5", 0, 0},
                {"1e3", 0, 1000},
                {"12a", 0, 0},
                {"+-1", 0, 0},
                {"1.2.3", 0, 0},
                {"-0.1", 0, -0.1},
                {"1e", 0, 0},
                {".", 0, 0},
                {"2147483648", 0, 2147483648.0},
                {"0.30000001", 0, 0.30000001},
                {"nan", 0, 0},
                {"1e-3", 0, 0.001}};
    std::setlocale(LC_ALL, "de_DE.UTF-8");  // reads "1,5" where it is installed
    for (auto [text, whole, decimal] : rows) {
        EXPECT_EQ(number<int>(text), whole) << text;
        EXPECT_EQ(number<double>(text), decimal) << text;
        EXPECT_EQ(number<float>(text), float(decimal)) << text;
    }
    std::setlocale(LC_ALL, "C");
    EXPECT_EQ(number<int64_t>("2147483648"), 2147483648);
    // 1e39 is beyond the largest float, about 3.4e38, and 1e999 beyond any double. Both must be
    // refused rather than become infinity.
    EXPECT_FALSE(readNumber<float>("1e39"));
    EXPECT_FALSE(readNumber<double>("1e999"));
}

TEST(Texts, ListsReadThemselvesAndSkipBadItems) {
    EXPECT_EQ(Ints("1, 2,,x,3").all(), (std::vector{1, 2, 3}));
    EXPECT_EQ(Ints("").all(), std::vector<int>{});
    EXPECT_EQ(Ints().all(), std::vector<int>{});
    EXPECT_EQ(Floats("0.5,2").all(), (std::vector{0.5f, 2.f}));
    EXPECT_EQ(UnderscoreInts("1.5_2").all(), (std::vector{2}));
    EXPECT_EQ(underscoreFloats("1.5_2_ 3"), (std::vector{2.f, 3.f}));
    EXPECT_EQ(CommaEnum<E_FightModel>("Tower,,what, 1"), (std::vector{E_FightModel::Tower, E_FightModel::MainPlot}));
    for (auto yes : {"true", " TRUE "}) EXPECT_TRUE(readBool(yes));
    for (auto no : {"", "1", "yes", "truer"}) EXPECT_FALSE(readBool(no)) << no;
    EXPECT_EQ(RegReplace("狼王(第二形态)", R"(\(.*\))", ""), "狼王");
    EXPECT_EQ(Words("1,, 2").all(), (std::vector<std::string_view>{"1", "", " 2"}));
    EXPECT_EQ(Words("").all(), std::vector<std::string_view>{""});
    // An item needs exactly two numbers: "7" has one, "5,5,5" three and "8," an empty second, so
    // two pairs are left.
    EXPECT_EQ(Pairs("3,1;;4,2;7;5,5,5;8,").all(), (std::vector<Pair>{{3, 1}, {4, 2}}));
    EXPECT_EQ(Chances("1:2:3,4:5").all(), (std::vector<Pair>{{4, 5}}));
    EXPECT_EQ(FloatPairs("0.5,1;2,2.5").all(), (std::vector<std::pair<float, float>>{{0.5f, 1}, {2, 2.5f}}));
    using Names = ListText<std::pair<int, std::string_view>, ';', ':'>;
    EXPECT_EQ(Names("1:白;2:绿").all()[1].second, "绿");
}

TEST(Texts, FixedArraysNeverFail) {
    Int6 six = Int6::FromList(std::vector{1, 2, 3, 4, 5, 6, 7, 8});
    // Places count from 1 here: set(2, 20) changes the second number, while 0 and 7 lie outside
    // and change nothing. Reading outside gives 0.
    six.set(0, 9);
    six.set(7, 9);
    six.set(2, 20);
    EXPECT_EQ(std::vector(six.begin(), six.end()), (std::vector{1, 20, 3, 4, 5, 6}));
    EXPECT_EQ(six[0] + six[7] + six[-1], 0);

    struct {
        const char* text;
        std::vector<Int2> first;
    } rows[] = {{"5,6,7", {{5, 33}, {6, 33}, {7, 33}, {}}},
                {"5:10,6", {{5, 10}, {6, 50}, {}}},
                {"", {{0, 100}, {}}},
                {"1:2:3", {{1, 2}, {}}},
                {"a:b", {{0, 0}}},
                {"1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16,17,18,19,20", {{1, 5}}}};
    for (auto& [text, first] : rows) {
        auto shares = Fixed16Int2s::Parse(text);
        EXPECT_TRUE(std::equal(first.begin(), first.end(), shares.begin())) << text;
    }
}

TEST(Texts, EnumerationsKnowTheirNames) {
    EXPECT_EQ(nameOf(E_FightModel::Tower), "Tower");
    EXPECT_EQ(nameOf(E_FightModel(3)), "");
    EXPECT_EQ(named<EnumItemType>("LingSheGuo"), EnumItemType::LingSheGuo);  // comments stand between the values
    EXPECT_EQ(named<E_PredicateActionType>(" gateBuff_MulMonsterNum "), E_PredicateActionType(408));
    EXPECT_EQ(named<E_FightModel>("44"), E_FightModel(44));
    EXPECT_FALSE(named<E_FightModel>("300"));  // doesn't fit
    EXPECT_FALSE(named<E_FightModel>("tower"));
    EXPECT_FALSE(named<E_FightModel>(""));
    EXPECT_TRUE(7 == E_FightModel::WorldBoss);

    HeardLog log;
    struct {
        const char* text;
        // The names stand for bits, so PassThrough (4) and Repulse (8) make 12. An unknown name in
        // first place turns the whole text into 1; further back it is skipped, as in 8 + 2 = 10.
        int types;
    } rows[] = {{"PassThrough,Repulse", 12}, {"", 1}, {"Repulse", 8}, {"4,8", 12}, {"what,Repulse", 1},
                {"Repulse,what,BlowUp", 10}};
    for (auto [text, types] : rows) EXPECT_EQ(int(parseAsBulletHitType(text)), types) << text;
    std::string warnings = log.read();
    // Two of the texts hold an unknown name, yet the log gets a single line for them.
    EXPECT_EQ(std::ranges::count(warnings, '\n'), 1) << warnings;
}
