// What the server lets a player do with his pets.
#include <gtest/gtest.h>

#include "content/tables/items.hpp"
#include "foundation/serverClock.hpp"
#include "net/fightProxy.hpp"
#include "net/storeProxy.hpp"
#include "net/userProxy.hpp"
#include "player/pets.hpp"
#include "tests/net/online.hpp"

using namespace StoreProxy;

namespace {
struct PetRules : testing::Test, Online {
    void SetUp() override { ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "阿灯"))); }
    void find(const Items& pickups) {
        ASSERT_TRUE(resultOf(FightProxy::Settle({.gateId = 11001, .seconds = 1, .pickups = pickups})));
    }
    std::string places() {
        auto& sides = me.store.petUids_supportFight_position;
        return join(me.store.petUid_fight_position, ' ', sides.get(1), ' ', sides.get(2));
    }
};
}  // namespace

TEST_F(PetRules, APetHoldsOnePlaceAtMost) {
    find({{.count = 3, .typeId = pet(1)}});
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
    EXPECT_EQ(refusalOf(Pet_ChangeFightPosition(PetRole::fights, 9, 0)), ErrCode::user_store_NoItem);
    EXPECT_EQ(refusalOf(Pet_ChangeFightPosition(PetRole::supports, 1, 3)), ErrCode::paras_err);
    EXPECT_EQ(refusalOf(Pet_ChangeFightPosition(PetRole(7), 1, 1)), ErrCode::paras_err);
    ASSERT_TRUE(resultOf(Pet_RemoveFightPosition(2)));
    restartServer();
    ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "阿灯")));
    EXPECT_EQ(places(), "3 0 0") << "the server keeps the same places";
}

TEST_F(PetRules, GrowthAndEggsCostWhatTheyCost) {
    find({{.count = 2, .typeId = pet(1)}, {.count = 9, .typeId = lingzhi}, {.count = 1, .typeId = egg(3)}});
    ASSERT_TRUE(resultOf(Pet_LevelUpgrade(2)));
    EXPECT_EQ(refusalOf(Pet_LevelUpgrade(2)), ErrCode::notenough_item);
    EXPECT_EQ(refusalOf(Pet_LevelUpgrade(77)), ErrCode::user_store_NoItem);

    auto made = resultOf(Pet_OnekeyCompose());
    ASSERT_TRUE(made);
    EXPECT_EQ(made->composeEquip, std::vector{2}) << "the one that has grown stays";
    EXPECT_EQ(me.store.pet.find(2)->qual, 2);
    EXPECT_EQ(me.store.pet.find(2)->level, 2);

    EXPECT_EQ(refusalOf(Pet_BreedEgg(2, egg(3))), ErrCode::err_illegal) << "a closed nest";
    EXPECT_EQ(refusalOf(Pet_BreedEgg(1, egg(1))), ErrCode::notenough_item);
    EXPECT_EQ(refusalOf(Pet_BreedEgg(1, pet(1))), ErrCode::err_illegal);
    ASSERT_TRUE(resultOf(Pet_BreedEgg(1, egg(3))));
    EXPECT_EQ(refusalOf(Pet_ReceiveBreedPet(1)), ErrCode::err_illegal);
    EXPECT_EQ(refusalOf(Pet_FastBreedEgg(1)), ErrCode::notenough_cash_msg);
    EXPECT_EQ(refusalOf(Pet_UnlockBreedLocation(2)), ErrCode::notenough_cash_msg);
    EXPECT_EQ(refusalOf(Pet_UnlockBreedLocation(1)), ErrCode::err_illegal);
}

TEST_F(PetRules, HatchingAtOncePaysForWholeTenMinutes) {
    const sm_pet_egg& row = config().pet_egg[egg(2)];  // an hour for 60
    ASSERT_EQ(row.breedTs, 3600);
    for (auto [left, want] : {std::pair{1805, 30}, {595, 0}, {-5, 0}})
        EXPECT_EQ(GetFastBreedCash({.uid = 1, .eggId = egg(2), .endTs = int(serverNow()) + left, .unlock = 1}), want)
            << left;
    EXPECT_EQ(GetFastBreedCash({.uid = 1}), 0);
}
