// What hits leave on monsters, and what it keeps them from.
#include "tests/battle/rules.hpp"

namespace {
struct Debuffs : Rules {
    World& world = *fight.world;
    Entity moths(Vec3 at) { return spawn(moth, at).monsterEntity; }
    MonsterData& of(Entity monster) { return *world.find<MonsterData>(monster); }
};
}  // namespace

TEST_F(Debuffs, ARootedMonsterIsNotPushedAndFallsWhenItIsKilled) {
    Entity rooted = moths({4, 0, 0});
    step();
    of(rooted).fixationBuff = true;
    world.later().add(rooted, ImmovableBuffData{{}, 5, {4, 0, 0}});
    for (float x : {3.9f, 3.8f, 3.95f}) spawn(moth, {x, 0.1f, 0});
    step(60);
    EXPECT_NEAR(world.find<Transform>(rooted)->pos.x, 4, 0.1f);
    strike(of(rooted), 1 << 30);
    step(120);  // long before the root would end
    EXPECT_FALSE(world.alive(rooted));
}

TEST_F(Debuffs, APointOutOfReachFreesNobodyWhomAnotherOneHolds) {
    Entity caught = moths({4, 0, 0});
    for (float x : {5.0f, 30.0f}) world.later().make(Transform{.pos = {x, 0, 0}}, AttractTag{});
    of(caught).attractBuff = true;
    world.later().add(caught, AttractBuffData{1, 3});
    step(60);
    EXPECT_TRUE(of(caught).attractBuff);
    EXPECT_GT(world.find<Transform>(caught)->pos.x, 4.1f);
}
