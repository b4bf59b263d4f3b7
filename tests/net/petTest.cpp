// Pets with the local server.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "content/tables/items.hpp"
#include "foundation/serverClock.hpp"
#include "net/fightProxy.hpp"
#include "net/storeProxy.hpp"
#include "net/userProxy.hpp"
#include "player/pets.hpp"
#include "server/game/kit.hpp"
#include "tests/net/cutReplies.hpp"
#include "tests/net/online.hpp"

using namespace StoreProxy;

namespace {
// Adds to the signed-in player a short way to write down who stands where.
struct PetRules : SignedIn {
    // Gives the uid of the fighting pet, then those at the support places 1 and 2, with 0 for an
    // empty place. "3 1 0" means that pet 3 fights and pet 1 supports at place 1.
    std::string places() {
        auto& sides = me.store.petUids_supportFight_position;
        return join(me.store.petUid_fight_position, ' ', sides.get(1), ' ', sides.get(2));
    }
};
}  // namespace

TEST_F(PetRules, APetHoldsOnePlaceAtMost) {
    find({{.count = 3, .typeId = pet(1)}});
    // The rows build on each other, so their order matters. Pet 1 leaves its support place when it
    // fights, and the fight when it supports. The fourth row asks for place 2 while it holds place
    // 1, and it stays where it is. Then pet 3 takes over from pet 2, and pet 2 from pet 1.
    struct {
        PetRole role;
        int uid, place;
        std::string want;
    } rows[] = {{PetRole::supports, 1, 2, "0 0 1"}, {PetRole::fights, 1, 1, "1 0 0"},
                {PetRole::supports, 1, 1, "0 1 0"}, {PetRole::supports, 1, 2, "0 1 0"},
                {PetRole::fights, 2, 0, "2 1 0"},   {PetRole::fights, 3, 0, "3 1 0"},
                {PetRole::supports, 2, 1, "3 2 0"}};
    for (auto& [role, uid, place, want] : rows) {
        ASSERT_TRUE(resultOf(Pet_ChangeFightPosition(role, uid, place)));
        EXPECT_EQ(places(), want);
    }
    // An unknown pet, a third support place and a role outside the enumeration are each refused.
    // The places still stand at "3 2 0" afterwards.
    EXPECT_EQ(refusalOf(Pet_ChangeFightPosition(PetRole::fights, 9, 0)), ErrCode::user_store_NoItem);
    EXPECT_EQ(refusalOf(Pet_ChangeFightPosition(PetRole::supports, 1, 3)), ErrCode::paras_err);
    EXPECT_EQ(refusalOf(Pet_ChangeFightPosition(PetRole(7), 1, 1)), ErrCode::paras_err);
    // The argument is the pet's uid, not a place: pet 2 leaves support place 1, which turns "3 2
    // 0" into "3 0 0".
    ASSERT_TRUE(resultOf(Pet_RemoveFightPosition(2)));
    restartServer();
    ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "阿灯")));
    EXPECT_EQ(places(), "3 0 0") << "the server keeps the same places";
}

TEST_F(PetRules, GrowthAndEggsCostWhatTheyCost) {
    // The amounts are chosen so that the first level can be paid and the second can't, and so that
    // there is one egg and no cash.
    find({{.count = 2, .typeId = pet(1)}, {.count = 9, .typeId = lingzhi}, {.count = 1, .typeId = egg(3)}});
    ASSERT_TRUE(resultOf(Pet_LevelUpgrade(2)));
    EXPECT_EQ(refusalOf(Pet_LevelUpgrade(2)), ErrCode::notenough_item);
    EXPECT_EQ(refusalOf(Pet_LevelUpgrade(77)), ErrCode::user_store_NoItem);

    // The two pets become one. Pet 2 was raised to level 2 above, so it survives with its level,
    // and its quality goes from 1 to 2.
    auto made = resultOf(Pet_OnekeyCompose());
    ASSERT_TRUE(made);
    EXPECT_EQ(made->composeEquip, std::vector{2}) << "the pet with the higher level is kept";
    EXPECT_EQ(me.store.pet.find(2)->qual, 2);
    EXPECT_EQ(me.store.pet.find(2)->level, 2);
    find({{.count = 9999, .typeId = lingzhi}});
    while (me.store.pet.find(2)->level < maxLevel(*me.store.pet.find(2))) ASSERT_TRUE(resultOf(Pet_LevelUpgrade(2)));
    EXPECT_EQ(refusalOf(Pet_LevelUpgrade(2)), ErrCode::err_illegal) << "the highest level";

    // This store belongs to neither client nor server; it only feeds nextCompose. The pets 1, 2
    // and 3 have the levels 2, 3 and 1.
    Info_Store three;
    for (int level : {2, 3, 1}) {
        // The size is read before the new pet is inserted, which gives the uids 1, 2 and 3.
        int uid = int(three.pet.size()) + 1;
        Ins_Pet& each = three.pet[uid];
        each.uid = join(uid), each.typeId = pet(1), each.level = level, each.qual = 1;
    }
    EXPECT_EQ(nextCompose(three).used, std::vector{3}) << "the weakest is used up";
    // Pet 1 fights and the pets 2 and 3 support, so nobody is left to be used up. The uid 0 means
    // that there is nothing to compose.
    three.petUid_fight_position = 1, three.petUids_supportFight_position = {{1, 2}, {2, 3}};
    EXPECT_EQ(nextCompose(three).uid, 0) << "none that goes along to fights is";

    // The refusals name different obstacles: nest 2 isn't open, the player owns no such egg, and a
    // pet isn't an egg. Only then does the real egg go into nest 1.
    EXPECT_EQ(refusalOf(Pet_BreedEgg(2, egg(3))), ErrCode::err_illegal) << "a closed nest";
    EXPECT_EQ(refusalOf(Pet_BreedEgg(1, egg(1))), ErrCode::notenough_item);
    EXPECT_EQ(refusalOf(Pet_BreedEgg(1, pet(1))), ErrCode::err_illegal);
    ASSERT_TRUE(resultOf(Pet_BreedEgg(1, egg(3))));
    // The egg has just been laid in, so it can't be collected yet, and there is no cash to hurry
    // it or to open nest 2. Nest 1 is open already.
    EXPECT_EQ(refusalOf(Pet_ReceiveBreedPet(1)), ErrCode::err_illegal);
    EXPECT_EQ(refusalOf(Pet_FastBreedEgg(1)), ErrCode::notenough_cash_msg);
    EXPECT_EQ(refusalOf(Pet_UnlockBreedLocation(2)), ErrCode::notenough_cash_msg);
    EXPECT_EQ(refusalOf(Pet_UnlockBreedLocation(1)), ErrCode::err_illegal);
}

TEST_F(PetRules, WhatWasComposedComesApartAgain) {
    find({{.count = 4, .typeId = pet(7)}, {.count = 20, .typeId = lingzhi}});  // they hatch with quality 4
    ASSERT_TRUE(resultOf(Pet_LevelUpgrade(2)));
    int left = me.store.items.get(lingzhi);
    // The used pet must exist, must not be the pet that is improved, and must come in the right
    // number: one is enough here and two are refused.
    EXPECT_EQ(refusalOf(Pet_Compose(1, "9", "")), ErrCode::user_store_NoItem);
    EXPECT_EQ(refusalOf(Pet_Compose(1, "1", "")), ErrCode::err_illegal);
    EXPECT_EQ(refusalOf(Pet_Compose(1, "2,3", "")), ErrCode::notenough_item);
    EXPECT_EQ(me.store.pet.size(), 4u);
    ASSERT_TRUE(resultOf(Pet_Compose(1, "2", "")));
    EXPECT_EQ(me.store.pet.find(1)->qual, 5);
    EXPECT_EQ(refusalOf(Pet_Compose(3, "1", "")), ErrCode::err_illegal) << "only pets of the first quality are used up";
    // The price of pet 2's level returns when it is used up, so the stock is back at 20. The next
    // check makes sure that the level had cost something.
    EXPECT_EQ(me.store.items.get(lingzhi), 20) << "the used pet's level is paid back";
    EXPECT_LT(left, 20);

    ASSERT_TRUE(resultOf(Pet_LevelUpgrade(1)));
    // Taking the quality back also returns the level paid just before: four pets of quality 4 and
    // level 1, and all 20 of the material.
    ASSERT_TRUE(resultOf(Pet_DownGradingQual(1)));
    EXPECT_EQ(me.store.pet.size(), 4u);
    for (auto& [uid, each] : me.store.pet) EXPECT_EQ(join(each.qual, ' ', each.level), "4 1") << uid;
    EXPECT_EQ(me.store.items.get(lingzhi), 20);
    // Nothing is left to undo, neither a quality nor a level.
    EXPECT_EQ(refusalOf(Pet_DownGradingQual(1)), ErrCode::err_illegal);
    EXPECT_EQ(refusalOf(Pet_DownGradingLevel(1)), ErrCode::err_illegal);

    // Two compositions in a row raise pet 1 from 4 to 6, and a single step back returns both used
    // pets.
    for (const char* used : {"3", "4"}) ASSERT_TRUE(resultOf(Pet_Compose(1, used, "")));
    ASSERT_TRUE(resultOf(Pet_DownGradingQual(1)));
    EXPECT_EQ(me.store.pet.size(), 4u) << "as many as before";
    // Each composition uses up one pet and adds one quality, so four pets of quality 4 end as one
    // of quality 7.
    ASSERT_TRUE(resultOf(Pet_OnekeyCompose()));
    EXPECT_EQ(me.store.pet.size(), 1u);
    EXPECT_EQ(me.store.pet.at(0).value.qual, 7) << "a better skill";
}

// All three pets are equal, so the place in the fight decides which is kept: pet 3 takes in the
// other two and rises from quality 1 to 3.
TEST_F(PetRules, ThePetThatFightsIsRaised) {
    find({{.count = 3, .typeId = pet(1)}});
    ASSERT_TRUE(resultOf(Pet_ChangeFightPosition(PetRole::fights, 3, 0)));
    ASSERT_TRUE(resultOf(Pet_OnekeyCompose()));
    EXPECT_EQ(me.store.pet.size(), 1u);
    EXPECT_EQ(me.store.pet.get(3).qual, 3);
}

TEST_F(PetRules, ExploringNeedsAnOpenAreaAndTime) {
    find({{.count = 2, .typeId = pet(1)}});
    EXPECT_EQ(refusalOf(DispatchPet(1, {{1}})), ErrCode::gate_GateNoUnlock);
    // Area 1 opens after these five gates are won; before that the dispatch is refused.
    for (int gate = 11001; gate <= 11005; gate++)
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = gate, .seconds = 180})));
    EXPECT_EQ(refusalOf(DispatchPet(1, {{1, 2}})), ErrCode::err_illegal) << "one at most";
    ASSERT_TRUE(resultOf(DispatchPet(1, {{2}})));
    // Changes only the client's copy, like a choice that was never sent. ResetDispatchPet must
    // bring back pet 2, which the server knows.
    me.store.exploreArea.find(1)->explorePetList = {1};
    ASSERT_TRUE(resultOf(ResetDispatchPet(1)));
    EXPECT_EQ(me.store.exploreArea.find(1)->explorePetList, std::vector{2});
    // No time has passed since the dispatch, so there is nothing to collect.
    EXPECT_EQ(refusalOf(Pet_ReceiveReward(1)), ErrCode::tower_rewardNo);
    ASSERT_TRUE(resultOf(Pet_RemoveDispatchPet(1)));
    EXPECT_TRUE(me.store.exploreArea.find(1)->explorePetList.empty());

    ASSERT_TRUE(resultOf(DispatchPet(1, {{2}})));
    Answers answer;
    petAreaAnswers(answer);
    // Moves the exploration into the past on a copy of the player and collects there, so that no
    // test has to wait. Start and end move together, which keeps the length. It returns the gold
    // gained and leaves me as it was.
    auto found = [&](int quality, int away = 7200) {
        Account who{me};
        who.store.exploreArea[1].startTs -= away;
        who.store.exploreArea[1].endTs -= away;
        who.store.pet[2].qual = quality;
        answer.execute(int(CmdCode::store_pet_receiveReward), Account(who), who, {1});
        return who.baseInfo.gold - me.baseInfo.gold;
    };
    EXPECT_GT(found(1), 0);
    EXPECT_GT(found(5), found(1)) << "a better pet brings more";
    // Two days and seven days bring the same gold.
    EXPECT_EQ(found(1, 2 * 86400), found(1, 7 * 86400)) << "the hours are limited";
    // Pet 2 is now both shown and exploring when it is used up. It must vanish from both lists, or
    // a new pet with its uid would inherit its places.
    ASSERT_TRUE(resultOf(Pet_SelectShowPet(2)));
    ASSERT_TRUE(resultOf(Pet_Compose(1, "2", "")));
    find({{.count = 1, .typeId = pet(1)}});  // may get the uid 2 again
    EXPECT_TRUE(me.store.exploreArea.find(1)->explorePetList.empty());
    EXPECT_TRUE(me.store.mainShowPetList.empty());
}

TEST_F(PetRules, HatchingAtOncePaysForWholeTenMinutes) {
    // At 60 for an hour, ten minutes cost 10. With 1805 seconds left, three whole ten minutes
    // remain and cost 30; with 595 there is none, and a time already over costs nothing.
    const sm_pet_egg& row = config().pet_egg[egg(2)];  // an hour for 60
    ASSERT_EQ(row.breedTs, 3600);
    // The five seconds on either side of a full step keep the result steady if the clock moves on
    // during the test.
    for (auto [left, want] : {std::pair{1805, 30}, {595, 0}, {-5, 0}})
        EXPECT_EQ(GetFastBreedCash({.uid = 1, .eggId = egg(2), .endTs = serverNow() + left, .unlock = 1}), want)
            << left;
    // An empty nest costs nothing.
    EXPECT_EQ(GetFastBreedCash({.uid = 1}), 0);
}
