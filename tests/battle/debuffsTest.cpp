// Debuffs that hits leave on monsters, and who profits from a kill.
#include "battle/entities/monsters/hurt.hpp"
#include "engine/draw/sheet.hpp"
#include "tests/battle/rules.hpp"

namespace {
// The tests put single monsters into the fixture's world and hang debuffs on them. What goes
// through world.later() is not there until a step or a playBack, so each test steps before it
// looks.
struct Debuffs : Rules {
    World& world = *fight.world;
    Entity moths(Vec3 at) { return spawn(moth, at).monsterEntity; }
    // The result of find is dereferenced unchecked, so the monster must still have its
    // MonsterData; after a kill the tests ask the world for its Sheet instead.
    MonsterData& of(Entity monster) { return *world.find<MonsterData>(monster); }
};
}  // namespace

TEST_F(Debuffs, ARootedMonsterIsNotPushedAndFallsWhenItIsKilled) {
    Entity rooted = moths({4, 0, 0});
    step();
    // A hit would set this flag along with the component. Here the component is added by hand, so
    // the flag must be too.
    of(rooted).fixationBuff = true;
    world.later().add(rooted, ImmovableBuffData{{}, 5, {4, 0, 0}, true});
    // All three crowd it from the same side, so that their shoves would add up instead of
    // cancelling out.
    for (float x : {3.9f, 3.8f, 3.95f}) spawn(moth, {x, 0.1f, 0});
    step(60);
    EXPECT_NEAR(world.find<Transform>(rooted)->pos.x, 4, 0.1f);
    EXPECT_TRUE(world.find<Sheet>(rooted)->frozen);
    strike(of(rooted), 1 << 30);
    step(2);
    EXPECT_FALSE(world.find<Sheet>(rooted)->paused || world.find<Sheet>(rooted)->frozen)
        << "or it would fall like a stone";
    step(120);  // long before the root would end
    EXPECT_FALSE(world.alive(rooted));
}

TEST_F(Debuffs, WhoIsPushedWalksOnlyAfterwards) {
    Entity pushed = moths({2, 0, 0});
    of(pushed).moveSpeed = 3;
    // 0.4 seconds at speed 5 make 2 units, from 2 to 4, and take 24 steps of a sixtieth. The 30
    // steps after that walk back 3 * 0.5 = 1.5 units, to about 2.5. Walking during the push would
    // already show in the first check.
    world.later().add(pushed, MonsterRepelData{0.4f, 5});
    step(24);
    EXPECT_NEAR(world.find<Transform>(pushed)->pos.x, 4, 0.15f);
    step(30);
    EXPECT_LT(world.find<Transform>(pushed)->pos.x, 3);
}

TEST_F(Debuffs, APushMayBeginAsAnotherOneEnds) {
    for (int steps = 8; steps < 16; steps++) {  // one of them is the first one's last
        Entity pushed = moths({2, 0, 0});
        of(pushed).repulse_distance = 1;
        // The push of 0.2 seconds lasts about 12 steps, so the second one comes before, at and
        // after its end.
        world.later().add(pushed, MonsterRepelData{0.2f, 5});
        step(steps);
        float before = world.find<Transform>(pushed)->pos.x;
        SkillHitData hit;
        hit.repulse_distance = 5;
        world.later().add(pushed, hit);
        step(30);
        // The new push takes the place of what is left of the old one. After 8 steps about 4 are
        // left, 4 * 5 / 60 = 0.33 units, and adding them would exceed the tolerance.
        EXPECT_NEAR(world.find<Transform>(pushed)->pos.x, before + 2.5f, 0.2f) << steps;
        world.later().destroy(pushed);
    }
}

TEST_F(Debuffs, APointOutOfReachFreesNobodyWhomAnotherOneHolds) {
    Entity caught = moths({4, 0, 0});
    // One point is a unit away, the other 26. The far one is made last, so if the last point
    // looked at decided alone, it could let the moth go.
    for (float x : {5.0f, 30.0f}) world.later().make(Transform{.pos = {x, 0, 0}}, AttractTag{});
    of(caught).attractBuff = true;
    world.later().add(caught, AttractBuffData{1, 3});
    step(60);
    EXPECT_TRUE(of(caught).attractBuff);
    EXPECT_GT(world.find<Transform>(caught)->pos.x, 4.1f);
}

TEST_F(Debuffs, AHitLeavesWhatItsSkillBrings) {
    bool MonsterData::*flags[] = {&MonsterData::bleedBuff, &MonsterData::moderateBuff, &MonsterData::fixationBuff,
                                  &MonsterData::attractBuff};
    struct {
        // The flag is an index into flags, or -1 where none may be set. A boss can be slowed but
        // not rooted.
        int buff, chance, flag, type = SmallMonster;
    } rows[] = {{1, 100, 0}, {2, 100, 1}, {3, 100, 2}, {6, 100, 3}, {2, 1, -1}, {3, 100, -1, Boss}, {2, 100, 1, Boss}};
    // The row with a chance of 1 has to miss, which a fixed seed makes repeatable.
    seedAll(5);
    for (auto [buff, chance, flag, type] : rows) {
        Entity hit = moths({4, 0, 0});
        of(hit).hp = 1 << 30, of(hit).monsterType = type;
        // The handle is valid for use in the next line although the entity itself comes only with
        // the step.
        Entity by = world.later().make(Transform{.pos = {5, 0, 0}});
        world.later().add(hit, SkillHitData{{.debuffs = {{{buff, chance}}}}, {.skillEntity = by, .buffScale = 1}});
        step(2);
        // All four flags are compared, so a debuff that sets another one's flag fails as well.
        for (int i = 0; i < 4; i++) EXPECT_EQ(of(hit).*flags[i], i == flag) << buff << ' ' << i << ' ' << type;
        world.later().destroy(hit);
    }
}

TEST_F(Debuffs, FireTakesItsShareAgainAndAgain) {
    Entity burning = moths({4, 0, 0});
    of(burning).hp = of(burning).maxHP = 1000;
    of(burning).bleedBuff = true;
    world.later().add(burning, BleedBuffData{{}, 0, BaoZhu, 1.9f, 0.5f, 0.1f});
    step(180);
    // Four bites of 100, a tenth of maxHP each, leave 600. A tenth of what remains each time would
    // leave 656.
    EXPECT_EQ(of(burning).hp, 600);
    EXPECT_FALSE(of(burning).bleedBuff);
}

TEST_F(Debuffs, FrostSlowsForAWhile) {
    Entity cold = moths({4, 0, 0});
    of(cold).moveSpeed = 1;
    // It takes 0.35 off the speed for 0.5 seconds: 20 steps are 0.33 seconds, still slowed, and 40
    // are 0.67, when the old speed must be back exactly.
    world.later().add(cold, ModerateBuffData{{}, 0.5f, 0.35f});
    step(20);
    EXPECT_FLOAT_EQ(of(cold).moveSpeed, 0.65f);
    step(20);
    EXPECT_FLOAT_EQ(of(cold).moveSpeed, 1);
}

TEST_F(Debuffs, WhoIsLeftBehindComesBack) {
    Entity slow = moths({40, 0, 0});
    step(3);
    // Three steps are a twentieth of a second, far too short to walk 20 units, so it has to be
    // moved at once.
    EXPECT_LT(distance(world.find<Transform>(slow)->pos, fight.self().pos), 20);
}

// Hits, fire and bombs all kill, but only some of them bring loot, experience or a counted kill.
TEST_F(Debuffs, AKillBelongsToWhomItIsAndABombsDeadDontCount) {
    using enum E_FightModel;
    struct {
        E_FightModel mode;
        decltype(By::cause) cause;
        int kills, experience;
        bool loot;
    } rows[] = {{MainPlot, By::hit, 1, 0, true}, {MainPlot, By::fire, 1, 0, true}, {MainPlot, By::bomb, 0, 0, true},
                {Tower, By::hit, 1, 0, false},   {Tower, By::fire, 1, 0, false},   {Tower, By::bomb, 0, 0, true},
                {PvP, By::hit, 0, 3, false},     {PvP, By::fire, 0, 0, false}};
    for (auto& row : rows) {
        MonsterData& monster = spawn(moth, {5, 5, 0});
        // The 0 brings nothing, which is why three ids make two drops. An id like 5678 comes as a
        // WeaponBag that carries it.
        monster.DropIds.ids = {0, ChickenLeg, 5678};
        fight.GameMode = row.mode;
        // Taking empties the queue, so that only this kill's results are counted below.
        world.requests<EventAcceptorDataRequest>().take();
        EXPECT_TRUE(hurt(world, monster, 1 << 30, {1, BaoZhu, row.cause}));
        EXPECT_FALSE(hurt(world, monster, 1 << 30, {1, BaoZhu, row.cause})) << "it falls once";
        world.playBack();
        int kills = 0, experience = 0;
        for (auto& result : world.requests<EventAcceptorDataRequest>().take()) {
            EXPECT_EQ(result.playerID, 1);
            kills += result.type == EventKillMonster && result.skillType == BaoZhu;
            experience += result.type == EventExp ? result.val : 0;
        }
        EXPECT_EQ(kills, row.kills);
        EXPECT_EQ(experience, row.experience);
        auto drops = world.requests<DroppedItemDataRequest>().take();
        // This must be an ASSERT, since the next line reads drops[1].
        ASSERT_EQ(drops.size(), row.loot ? 2u : 0u);
        if (row.loot) EXPECT_TRUE(drops[1].type == WeaponBag && drops[1].id == 5678);
        world.requests<AIMonsterCreateRequest>().take();
        // The next monster is spawned before its row sets the mode, so the mode goes back first.
        fight.GameMode = MainPlot;
    }
}

// Eight of a hundred kills heal whoever struck by two percent.
TEST_F(Debuffs, KillsGiveBackHitPointsWithALuckySkill) {
    // Two percent are 20 for one player and 40 for the other, so the amount shows whose maximum
    // was used.
    fight.self().hpMax = 1000, fight.side(1).hpMax = 2000;
    world.requests<EventAcceptorDataRequest>().take();
    int heals[2] = {};
    // Each player gets 2000 kills, and 8 percent of them are 160. The standard deviation is about
    // 12, so a tolerance of 60 is nearly five of them and chance hardly ever breaks the test.
    for (int i = 0; i < 4000; i++) {
        Entity victim = moths({4, 4, 0});
        Blow blow{.damageInfo = {Common, Common, 1 << 30, 1 << 30}, .debuffs = {{{4, 100}}}, .playerID = i % 2};
        world.later().add(victim, SkillHitData{blow});
        step();
        for (auto& result : world.requests<EventAcceptorDataRequest>().take()) {
            if (result.type != EventHp) continue;
            heals[result.playerID]++;
            EXPECT_EQ(result.val, result.playerID ? 40 : 20);
        }
        world.later().destroy(victim);
    }
    for (int count : heals) EXPECT_NEAR(count, 160, 60);
}

TEST_F(Debuffs, TheOpponentsHitsTakeHisBonus) {
    MonsterData& boss = spawn(moth, {5, 5, 0});
    boss.monsterType = BigMonster, boss.hp = boss.maxHP = 1 << 30;
    // The striker's bonus of 1 doubles 1000 to 2000. With the other player's 9 it would be 10000.
    fight.self().mulDamageOnBoss = 9, fight.side(1).mulDamageOnBoss = 1;
    world.later().add(boss.monsterEntity, SkillHitData{{.damageInfo = {Common, Common, 1000, 1000}, .playerID = 1}});
    step();
    EXPECT_NEAR((1 << 30) - boss.hp, 2000, 10);
}
