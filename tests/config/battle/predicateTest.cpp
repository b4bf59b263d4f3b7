/*
 * Checks how an action type decides which parameters become the numbers of a description, and how
 * these replace X, Y and Z in its words. Shares turn into percent, where mulDamage drops the sign
 * and mulDamageByLevel keeps it. Other types, such as addHp and mulAtk, show the value as it
 * stands.
 */
#include <gtest/gtest.h>

#include "config/battle/predicate.hpp"
#include "foundation/predicates.hpp"

TEST(Predicate, DescriptionsShowItsNumbers) {
    struct {
        Text action, first, second, third;
        std::array<float, 3> want;
    } rows[] = {
        {"mulDamage", "0.15", "", "", {15}},
        {"mulDamage", "0.29", "", "", {28}},  // 28.999… in double precision
        {"mulDamage", "-0.2", "", "", {20}},
        {"mulDamageByLevel", "10", "-0.05", "0.3", {10, -5, 30}},
        {"addBigHitRateAndVal", "0.035", "1.5", "", {3.5f, 150}},
        {"extraBulletNum", "6011", "30", "1,2", {30, 1, 2}},
        {"addSkillBuff", "0", "5001:30,5002:50", "", {30}},
        {"mulSkillEffect", "6011", "Damage", "-0.1", {10}},
        {"addHp", "100", "", "", {100}},
        {"mulAtk", "0.1", "", "", {0.1f}},
        {"none", "5", "", "", {}},
    };
    for (auto& [action, first, second, third, want] : rows)
        EXPECT_EQ(predicateAddNum(
                      {.actionType = action, .actionParam1 = first, .actionParam2 = second, .actionParam3 = third}),
                  want)
            << action << ' ' << first;

    // A number of 0 leaves its letter in the text: the third parameter is 0, so Z stays.
    EXPECT_EQ(getPredicateDesc({.desc = "每X级+Y%，最多Z%",
                                .actionType = "mulDamageByLevel",
                                .actionParam1 = "10",
                                .actionParam2 = "0.05",
                                .actionParam3 = "0"}),
              "每10级+5%，最多Z%");
    EXPECT_EQ(predicateDescDeal("X和X", {15.5f}), "15.5和15.5");
    // 9999 means without limit and is shown as a word in place of digits.
    EXPECT_EQ(predicateDescDeal("X次", {9999}), "无限次");
    EXPECT_EQ(getPredicateDesc({}), "");
    EXPECT_EQ(AttachedTarget({.attachTarget = "hero,gem,equip"}), EF_PredicateAttachedTarget(9));
}
