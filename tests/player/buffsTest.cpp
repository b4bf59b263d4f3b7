/*
 * Checks how rows of the predicate and buff tables turn into the numbers that change a hero.
 * AddBuffEffect and Buffs add up plain effects, Inss keeps those that act later as instances, and
 * Ins_Buff watches time and use. The first two tests use rows made here, while the last runs over
 * the real design tables to find effects that do nothing.
 */
#include <gtest/gtest.h>

#include "engine/core/recordOps.hpp"
#include "foundation/enums.hpp"
#include "player/skillItem.hpp"
#include "tests/player/tables.hpp"

TEST(Buffs, PredicatesAddToTheirOwnNumbers) {
    using Set = ECSAttrBuffInfo;
    // Whole sets are compared, so an action that also changes a foreign number fails. A fraction
    // such as "1.5" adds nothing to the whole number addBullet_num.
    struct {
        Text action, first, second;
        Set want;
    } rows[] = {
        {"mulDamage", "0.25", "9", {.mulDamage = 0.25f}},
        {"addMoveSpeed", "2", "", {.addHeroSpeed = 2}},
        {"addBigHitRateAndVal", "0.125", "0.5", {.addBigHitRate = 0.125f, .addBigHitVal = 0.5f}},
        {"mulEquipBasicProps", "0.5", "0.25", {.mulEquipAtk = 0.5f, .mulEquipHp = 0.25f}},
        {"addBullet_num", "2", "", {.addBullet_num = 2}},
        {"addBullet_num", "1.5", "", {}},
        {"andHp", "5", "", {}},
        {"recoverHpOnKillNumber", "5", "", {}},
        {"whatever", "5", "", {}},
        {"312", "1", "", {.mulDamageOnMonster = 1}},
    };
    Set sum;
    for (auto& [action, first, second, want] : rows) {
        Set set;
        AddBuffEffect({.actionType = action, .actionParam1 = first, .actionParam2 = second}, set);
        EXPECT_EQ(set, want) << action;
        sum = sum + set;
    }
    EXPECT_EQ(sum.addBullet_num, 2);
    EXPECT_EQ((sum + sum).addBullet_num, 4);
    EXPECT_EQ((sum + sum).mulDamage, 0.5f);
}

TEST(Buffs, EventsLiveOnAndTimedOnesEnd) {
    sm_predicate kinds[] = {{.id = 1, .actionType = "199"},
                            {.id = 2, .actionType = "200"},
                            {.id = 3, .actionType = "399"},
                            {.id = 4, .actionType = "400"}};
    // Only action types from 200 to 399 become instances, so the rows just outside, 199 and 400,
    // drop out.
    std::vector<PredicateIns> live = Inss({&kinds[0], &kinds[1], &kinds[2], &kinds[3]});
    ASSERT_EQ(live.size(), 2u);
    EXPECT_EQ(live[0].tid, 2);
    EXPECT_EQ(live[1].tid, 3);
    EXPECT_EQ(live[1].uid, live[0].uid + 1);

    Tables t;
    t.add(t.buff, 1, sm_buff{.actionType = "variable", .actionParam1 = 5001.9f, .lifeTime = 3});
    t.add(t.buff, 2, sm_buff{.actionType = "invincible", .actionParam1 = 5001, .effectTimes = 2});
    t.add(t.buff, 3, sm_buff{.actionType = "sleep"});
    t.add(t.predicate, 5001, sm_predicate{.id = 5001, .actionType = "mulAtk", .actionParam1 = "0.5"});
    t.load();
    Ins_Buff timed(1, 10), counted(2, 10);
    // Both buffs point to predicate 5001, the first after cutting 5001.9, but only "variable" adds
    // it. Otherwise the sum would be 1.
    EXPECT_EQ(Buffs(std::vector{timed, counted}).mulAtk, 0.5f);
    // Started at 10 with a life of 3, the buff still counts at exactly 13.
    EXPECT_FALSE(timed.isExpired(13));
    EXPECT_TRUE(timed.isExpired(13.01f));
    counted.effectedTimes = 2;
    EXPECT_FALSE(counted.isFinish());
    counted.effectedTimes = 3;
    EXPECT_TRUE(counted.isFinish());
    EXPECT_THROW(Ins_Buff(3, 10), BadData);
}

TEST(Buffs, EvolveTreeAndPassiveSkillsMakeADifference) {
    loadDesignTables();
    // An id of 0 means that the node has no such effect.
    for (const sm_evolve& row : config().evolve)
        for (int effect : {row.predicateId, row.specificPredicateId})
            if (effect) EXPECT_NE(Buffs(Predicates{&config().predicate[effect]}), ECSAttrBuffInfo()) << effect;
    for (const sm_skills& skill : config().skills)
        for (const sm_predicate* effect : GetPredicates(skill))
            EXPECT_TRUE(Buffs(Predicates{effect}) != ECSAttrBuffInfo() ||
                        SkillItemVo{skill.skillId}.PredicateInss().has(effect->id))
                << skill.name << ": only equipment and the like bring " << effect->actionType;
}
