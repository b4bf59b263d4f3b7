// Altars, gold mines and fire spouts.
#include "battle/entities/world/mechanisms.hpp"
#include "battle/templates.hpp"
#include "tests/battle/rules.hpp"

namespace {
// Puts altars, mines and spouts near the hero or away from him, lets time pass and counts what
// they pay. make asks for a mechanism and moves it, and wait steps the fight and adds up the
// rewards requested meanwhile, so rewards are counted only while wait runs.
struct Mechanisms : Rules {
    World& world = *fight.world;
    int legs = 0, coins = 0;

    Entity make(int kind, Vec3 at) {
        world.requests<JiGuanCreateRequest>().push({kind});
        step(2);
        Entity made;
        // It moves all there are and returns the last, so a test with two must give both the same
        // place. With none, made stays empty.
        for (auto [self, place, mechanism] : world.each<Transform, JiGuanData>()) place.pos = at, made = self;
        return made;
    }
    void wait(float seconds) {
        for (int i = 0; i < seconds * 60; i++) {
            step();
            for (auto& result : world.requests<EventAcceptorDataRequest>().take()) {
                legs += result.type == EventGetItem && result.id == ChickenLeg;
                coins += result.type == EventGold ? result.val : 0;
            }
        }
    }
};
}  // namespace

TEST_F(Mechanisms, AnAltarChargesOnlyUnderTheHeroAndPaysAgainAndAgain) {
    Entity altar = make(JiTan, {0.5f, 0, 0});
    wait(4);
    world.find<Transform>(altar)->pos.x = 9;
    wait(2);  // falls back to two seconds
    EXPECT_NEAR(world.find<JiGuanData>(altar)->curTime, 2, 0.1f);
    world.find<Transform>(altar)->pos.x = 0.5f;
    // The charge is full after about nine seconds: 2 + 6.8 = 8.8 pay nothing, 9.2 pay a leg, and
    // 9.1 more pay the next.
    wait(6.8f);
    EXPECT_EQ(legs, 0);
    wait(0.4f);
    EXPECT_EQ(legs, 1);
    wait(9.1f);
    EXPECT_EQ(legs, 2);
}

TEST_F(Mechanisms, AGoldMineFillsByItselfAndPaysWhenTouched) {
    Entity mine = make(JinKuang, {9, 0, 0});
    wait(25);
    EXPECT_EQ(coins, 0);
    world.find<Transform>(mine)->pos.x = 0.5f;
    wait(1);
    EXPECT_EQ(coins, 100);
}

TEST_F(Mechanisms, OnlyTheHeroCharges) {
    Entity altar = make(JiTan, {9, 0, 0}), mine = make(JinKuang, {9, 0, 0});
    for (int i = 0; i < 3; i++)  // what circles him touches the ring as he would
        world.later().copy(templates["FengHuoLunEntity"], Transform{.pos = {9, 0, 0}});
    // 22 seconds open the mine by themselves, so a ring that counted as the hero would bring its
    // coins.
    wait(22);
    EXPECT_EQ(world.find<JiGuanData>(altar)->curTime, 0);
    EXPECT_TRUE(world.find<JiGuanData>(mine)->open);
    EXPECT_EQ(coins, 0);
}

TEST_F(Mechanisms, AFireSpoutBurnsWhatItsFlamesTouchAndIsGoneAfterwards) {
    MonsterData& monster = spawn(moth, {0.5f, 1.8f, 0});  // in the ring's reach, but not touching the hero
    monster.hp = monster.maxHP = 1 << 30;
    Entity foe = monster.monsterEntity, spout = make(PenHuo, {0.5f, 0, 0});
    wait(2.4f);
    EXPECT_EQ(world.find<MonsterData>(foe)->hp, 1 << 30);
    wait(8.5f);
    // One burn takes ten times the hero's attack, so the lost hit points divided by that give the
    // number of burns.
    int burns = int(std::lround(double((1 << 30) - world.find<MonsterData>(foe)->hp) / (10 * fight.self().atk)));
    EXPECT_GE(burns, 4);  // four flames, a turn in three seconds
    EXPECT_LE(burns, 27);
    EXPECT_FALSE(world.alive(spout));
}

TEST_F(Mechanisms, ADuelHasNone) {
    fight.GameMode = E_FightModel::PvP;
    EXPECT_FALSE(make(JiTan, {}));
}
