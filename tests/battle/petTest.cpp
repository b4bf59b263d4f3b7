// The pet in a fight.
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/pets/pet.hpp"
#include "battle/entities/roles.hpp"
#include "battle/places.hpp"
#include "config/store/store.hpp"
#include "tests/asServer.hpp"
#include "tests/battle/rules.hpp"

// Gives the player a pet of this kind, brings it into the fight and returns its data. The new pet
// is the last in the store, so the size of the list serves as its number. That must be set before
// publishPet; two steps later the pet is there.
static PetData& takeAlong(int typeId) {
    own({{.count = 1, .typeId = typeId}});
    me.store.petUid_fight_position = int(me.store.pet.size());
    publishPet(gate.self);
    Rules::step(2);
    return fight.world->one<PetData>();
}

TEST_F(Rules, APetStraysAroundTheHeroAndRunsAfterHim) {
    PetData& pet = takeAlong(102001);
    auto away = [&] { return distance(pet.pos, fight.self().pos); };
    bool waited = false, strayed = false;
    for (int i = 0; i < 20 * 60; i++) {
        step();
        waited |= pet.state == ePetState::Idle, strayed |= pet.state == ePetState::Run;
        ASSERT_LT(away(), 2.1f);
    }
    EXPECT_TRUE(waited && strayed);
    fight.world->find<Transform>(fight.self().entity)->pos = {0, 9, 0};
    step(60);
    EXPECT_EQ(pet.state, ePetState::Follow);
    float left = away();
    step(60);
    EXPECT_NEAR(away(), left - 3, 0.1f);
}

TEST_F(Rules, APetStraysOnlyWhereItsHeroCanRaiseIt) {
    PetData& pet = takeAlong(102001);
    fight.map.mapType = UprightStrip;
    fight.joystickInput = {1, 0, 0};  // he leans on the edge of the path
    for (int i = 0; i < 60 * 60; i++) {
        step();
        // GetSceenInPos pulls a place back onto the path, so the pet may be no more than 0.2
        // beyond where the hero can walk.
        ASSERT_LT(distance(pet.pos, GetSceenInPos(pet.pos, pet.pos.z)), 0.2f) << i;
    }
}

TEST_F(Rules, AFallenPetRisesWhenTheHeroStandsBesideIt) {
    PetData& pet = takeAlong(102001);
    pet.state = ePetState::Idle, pet.moveTime = 100;  // stays where it is
    Vec3 beside = fight.world->find<Transform>(fight.self().entity)->pos = pet.pos + Vec3{0.5f, 0, 0};
    createZone(*fight.world, {.at = pet.pos, .damage = 7, .hits = 2});  // the hero takes the other one
    step(5);
    EXPECT_EQ(pet.data.hp, pet.data.hpMax - 7) << "by what a monster throws";
    MonsterData& wolf = spawn(moth, pet.pos - Vec3{0.5f, 0, 0});
    // One bite leaves 1 hit point. 33 steps after the wolf came, 0.55 s, it may not have bitten
    // again; after 53 steps, 0.88 s, the second bite has felled the pet.
    wolf.damage = pet.data.hp - 1;
    wolf.hp = 1 << 30, wolf.moveSpeed = 1;  // presses on towards the hero
    step(3);
    EXPECT_EQ(pet.data.hp, 1);
    step(30);
    EXPECT_EQ(pet.data.hp, 1) << "it hurts again after two thirds of a second";
    step(20);
    EXPECT_EQ(pet.state, ePetState::Die);
    EXPECT_EQ(fight.world->find<Sheet>(std::get<0>(*fight.world->each<PetData>().begin()))->row, rows::lying.number);
    fight.world->later().destroy(wolf.monsterEntity);
    float rest = pet.skillCD;
    // The hero has stood beside the pet since it fell, so what he has won so far is cleared.
    pet.reviveProgress = 0;
    Vec3 aside{3, 0, 0};  // where a crowd pushes it
    for (auto [self, at, fallen] : fight.world->each<Transform, PetData>()) at.pos += aside;
    beside += aside;

    auto hero = [](Vec3 at) { fight.world->find<Transform>(fight.self().entity)->pos = at; };
    hero(beside);
    step(60);
    hero({5, 5, 0});
    step(30);
    // A second beside it wins a third, and half a second away loses a sixth at the same pace, so
    // about 0.165 is left.
    EXPECT_NEAR(pet.reviveProgress, 0.33f / 2, 0.03f) << "half of what was won is lost again";
    EXPECT_EQ(pet.skillCD, rest);
    hero(beside);
    step(60 * 3);
    EXPECT_NE(pet.state, ePetState::Die);
    EXPECT_EQ(pet.data.hp, pet.data.hpMax);
}

TEST_F(Rules, EachKindOfPetHurtsMonstersAndLeavesNothingBehind) {
    for (int typeId : {102001, 102002, 102003}) {
        MonsterData& toad = spawn(moth, {2, 3, 0});
        toad.hp = 1 << 30;
        fight.isFightStarted = true;
        // Counted after the monster and before the pet, so the pet itself is the one more that may
        // remain; six seconds without casting let its shots and effects end.
        size_t before = fight.world->count();
        takeAlong(typeId);
        step(3 * 60);
        EXPECT_LT(toad.hp, 1 << 30) << typeId;
        fight.isFightStarted = false;  // it casts no more
        step(6 * 60);
        EXPECT_EQ(fight.world->count(), before + 1) << typeId;
        for (auto [self, pet] : fight.world->each<PetData>()) fight.world->later().destroy(self);
        fight.world->later().destroy(toad.monsterEntity);
        step();
    }
}

TEST(PetDamage, GrowsWithEveryFifthLevel) {
    // 200 * 1.5 = 300, and a tenth of that for each five full levels: none at 4, one at 5 for 330,
    // two at 12 for 360.
    for (auto [level, want] : {std::pair{4, 300}, {5, 330}, {12, 360}})
        EXPECT_EQ(petDamage(200, {.addDamagePer5Level = 0.1f}, {.atkRate = 1.5f}, level), want) << level;
}
