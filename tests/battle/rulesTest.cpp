// Single rules of a fight, with results worked out by hand.
#include <map>
#include <set>

#include "battle/controller/offer.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/monsters/hurt.hpp"
#include "battle/entities/roles.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/report.hpp"
#include "battle/templates.hpp"
#include "config/store/store.hpp"
#include "tests/battle/rules.hpp"

// Who has none would fight as somebody else.
TEST_F(Rules, HeroesPetsAndMonstersHaveTheirOwnLooks) {
    // A look is found under the kind joined with the id, and a picture that converts to false
    // counts as none. EXPECT goes on after a failure, so a single run names the rows that lack
    // one.
    auto seen = [](const char* kind, int id) { return bool(templates[join(kind, id)].find<Sheet>()->picture); };
    for (const sm_hero& row : config().hero) EXPECT_TRUE(seen("player", row.heroResID)) << row.name;
    for (const sm_pet& row : config().pet) EXPECT_TRUE(seen("pet", row.type)) << row.name;
    for (const sm_monster& row : config().monster) EXPECT_TRUE(seen("monster_", row.monsterResID)) << row.name;
}

// Strikes a fresh monster once for each row and compares what is left with two bounds, which leave
// room for a hit that varies: 95 to 105 for a damage of 100, so 895 to 905 remain of 1000. A bonus
// of half turns this into a loss of 142 to 157. The last row grows to about 1.5 billion, which
// must still fit into an int and not turn into a gain.
TEST_F(Rules, AHitTakesALayerOrHitPointsAndABossKeepsHisFloor) {
    struct {
        const char* what;
        int layers, type, bianshen, damage, least, most;
    } rows[] = {
        {"plain", 0, SmallMonster, 0, 100, 895, 905},
        {"shielded", 2, SmallMonster, 0, 100, 1000, 1000},
        {"big, with a bonus of half", 0, BigMonster, 0, 100, 1000 - 157, 1000 - 142},
        {"first form at half", 0, Boss, FirstForm, 900, 500, 500},
        {"instant kill with a bonus", 0, BigMonster, 0, 999999999, -1499999010, -1499998990},
    };
    // In spite of its name the bonus has to count for a BigMonster. The boss row ends at the floor
    // instead: 900 or more from 1000 would leave 100 at most, but 1000 * 0.5 = 500 holds while he
    // is in FirstForm.
    fight.self().mulDamageOnBoss = 0.5f;
    fight.bossBianHpPer = 0.5f;
    fight.bossBianshen = FirstForm;
    for (auto& row : rows) {
        MonsterData& monster = spawn(moth, {5, 5, 0});
        monster.hp = monster.maxHP = 1000;
        monster.shieldLayers = row.layers, monster.monsterType = row.type, monster.bossBianshen = row.bianshen;
        // The handle is kept because the world steps within strike; afterwards the component is
        // looked up anew and not read through the old reference.
        Entity self = monster.monsterEntity;
        strike(monster, row.damage);
        int hp = fight.world->find<MonsterData>(self)->hp;
        EXPECT_TRUE(hp >= row.least && hp <= row.most) << row.what << ": " << hp;
        // This is only queued. The playBack in the next spawn carries it out, so the rows don't
        // meet each other's monsters.
        fight.world->later().destroy(self);
    }
}

// Otherwise the fight would wait for the second form for ever.
TEST_F(Rules, ABossDoesNotBleedToDeathInHisFirstForm) {
    fight.bossBianHpPer = 0.5f;
    fight.bossBianshen = FirstForm;
    MonsterData& boss = spawn(moth, {5, 5, 0});
    boss.hp = boss.maxHP = 1000;
    boss.monsterType = Boss, boss.bossBianshen = FirstForm;
    Entity self = boss.monsterEntity;
    // Bleeding is a component of its own and not a SkillHitData, so the floor has to hold on this
    // way too. A hundred steps give it 1.67 seconds to go below 500.
    fight.world->later().add(self, BleedBuffData{{}, 0, BaoZhu, 2, 0.1f, 0.3f});
    step(100);
    // Asked first since the next line dereferences the component: a boss who had died would end
    // the test here.
    ASSERT_TRUE(fight.world->find<MonsterData>(self));
    EXPECT_EQ(fight.world->find<MonsterData>(self)->hp, 500);
}

TEST_F(Rules, AWoodBoxComesAlongWithTheHeroAndDropsWhereItStands) {
    World& world = *fight.world;
    world.requests<WoodBoxWave>().push({ChickenLeg});
    step(3);
    // This is about 85 away from the start, so a box that stayed behind would fail the limit of 30
    // below. The steps that follow let the box catch up with the hero.
    world.find<Transform>(fight.self().entity)->pos = {60, 60, 0};
    step(3);
    int boxes = 0;
    for (auto [self, at, box] : world.each<Transform, MonsterData>()) {
        boxes += box.monsterType == WoodBoxMonster;
        EXPECT_LT(distance(at.pos, fight.self().pos), 30);
        hurt(world, box, 1, {});
    }
    EXPECT_EQ(boxes, 1);
    // Carries out what hurt has put off, without a whole step, and then the drop is taken as a
    // request.
    world.playBack();
    auto drops = world.requests<DroppedItemDataRequest>().take();
    ASSERT_EQ(drops.size(), 1u);
    EXPECT_EQ(drops[0].type, ChickenLeg);
    world.later().make(SecretBox{60, 60, ChickenLeg});
    step(9);
    // The count goes on from 1, so 2 means that exactly one box is alive now: the secret one has
    // come and the broken one is gone.
    for (auto [self, box] : world.each<MonsterData>()) boxes += box.monsterType == WoodBoxMonster;
    EXPECT_EQ(boxes, 2) << "a secret one comes once";
}

TEST_F(Rules, AFirecrackerGoesOffOnce) {
    World& world = *fight.world;
    spawn(moth, {20, 20, 0});
    Bullet flying;
    // At speed 5 the target, 1 away, is reached after 0.2 seconds or 12 steps, long before the
    // liveTime of 3 seconds ends. The other 18 of the 30 steps would show a second burst. The
    // monster is too far off to be reached in that time.
    flying.bMove = true, flying.speed = 5, flying.moveDir = {1, 0, 0}, flying.liveTime = 3;
    SkillBZComponentData cracker{flying};
    cracker.super = true, cracker.tangetPos = {1, 0, 0};
    world.later().copy(templates["BaoZhuLV6Entity"], cracker, Transform{});
    step(30);
    int bursts = 0;
    for (auto [self, effect] : world.each<EffectDeletData>()) bursts += effect.liveTime > 0;
    EXPECT_EQ(bursts, 1);
}

// The wait of 0.1 seconds lasts six steps and the strike lands in the first of them. The hit must
// be kept until the wait is over, neither dropped nor taken at once, and the last ten steps show
// that it isn't taken again.
TEST_F(Rules, AHitOnAWaitingMonsterCountsOnceWhenItsWaitIsOver) {
    MonsterData& monster = spawn(moth, {5, 5, 0}, 0.1f);
    monster.hp = monster.maxHP = 1000;
    Entity self = monster.monsterEntity;
    strike(monster, 100);
    EXPECT_EQ(fight.world->find<MonsterData>(self)->hp, 1000);
    step(10);
    int hp = fight.world->find<MonsterData>(self)->hp;
    EXPECT_LT(hp, 1000);
    step(10);
    EXPECT_EQ(fight.world->find<MonsterData>(self)->hp, hp);
}

TEST_F(Rules, AVolleyStartsOneAfterTheOtherWhereTheHeroIsByThen) {
    EcsSkillMo skill;
    // With 0.1 seconds between them the lances are due about 0, 6 and 12 steps after the start.
    // The checks come after 1, 8 and 14 steps, a little later than each is due, so rounding of the
    // time can't upset them.
    skill.bullet_size = 1, skill.bullet_sustainTime = 5, skill.bullet_ejectInterval = 0.1f;
    std::vector<Entity> lances;
    for (int i = 0; i < 3; i++)
        lances.push_back(launch(*fight.world, "HuoJianQiangEntity", HJQComponentData{bullet(skill, fight.self(), i)}));
    // All three entities exist from the first step on; one whose turn hasn't come is hidden by a
    // scale of 0.
    auto seen = [&] {
        int count = 0;
        for (Entity lance : lances) count += fight.world->find<Transform>(lance)->scale > 0;
        return count;
    };
    step();
    EXPECT_EQ(seen(), 1);
    // The hero sets off only after the first lance has started. The second must therefore begin to
    // the right of 0; a start fixed at the launch would leave it at 0.
    fight.joystickInput = {1, 0, 0};
    step(7);
    EXPECT_EQ(seen(), 2);
    EXPECT_GT(fight.world->find<Transform>(lances[1])->pos.x, 0);
    step(6);
    EXPECT_EQ(seen(), 3);
}

TEST_F(Rules, ATouchHurtsFromTheSecondStepAndThenEveryTwoThirdsOfASecond) {
    MonsterData& monster = spawn(moth, {0.5f, 0, 0});
    monster.damage = 7, monster.moveSpeed = 1;
    monster.atkRange = 0;
    std::vector<int> at;
    // Two thirds of a second are 40 steps, and the touch comes with the one after, hence 41. Three
    // touches need at most 4 + 42 + 42 = 88 steps, so a hundred are enough.
    for (int i = 1; i <= 100; i++) {
        step();
        // Taking the requests after each step empties the list, so a touch is noted under the step
        // in which it happened and not counted again.
        for (auto& result : fight.world->requests<EventAcceptorDataRequest>().take())
            if (result.type == EventHp) at.push_back(i);
    }
    ASSERT_GE(at.size(), 3u);
    EXPECT_LE(at[0], 4);
    EXPECT_NEAR(at[1] - at[0], 41, 1);
    EXPECT_NEAR(at[2] - at[1], 41, 1);
}

TEST_F(Rules, AHeroGrimacesAfterATouchAndWhileLittleLifeIsLeft) {
    auto face = [] { return nameOf(fight.world->find<Sheet>(fight.self().entity)->picture); };
    MonsterData& monster = spawn(moth, {0.5f, 0, 0});
    monster.damage = 1, monster.moveSpeed = 1;
    EXPECT_EQ(face(), "Hero_1_Big");
    step(10);
    EXPECT_EQ(face(), "Hero_1_Hurt");
    // Without this the next touch, about 41 steps after the first, could bring the grimace back
    // while the test waits for it to pass.
    fight.world->later().destroy(monster.monsterEntity);
    step(30);
    EXPECT_EQ(face(), "Hero_1_Big");
    // Set directly, without a blow, so that the face can only come from the few hit points left.
    fight.self().hp = fight.self().hpMax / 5;
    step();
    EXPECT_EQ(face(), "Hero_1_Hurt");
}

// The only change allowed is the one from the plain face to the hurt one at the first touch. If
// the grimace ended between two touches, each further toad would add two changes.
TEST_F(Rules, AHeroKeepsHisFaceBetweenQuickTouches) {
    int faces = 0;
    for (int i = 0; i < 120; i++) {
        if (i % 12 == 0) {  // a touch each fifth of a second
            MonsterData& toad = spawn(moth, {0.3f, 0, 0});
            toad.damage = 1, toad.attackTime = 0;
        }
        Picture before = fight.world->find<Sheet>(fight.self().entity)->picture;
        step();
        faces += fight.world->find<Sheet>(fight.self().entity)->picture != before;
    }
    EXPECT_EQ(faces, 1);
}

// With no hit points left, neither the toad nor the zone may take a layer of the shield, and the
// joystick may not move him. The second half repeats the zone without a shield, since layers would
// otherwise hide whether a blow gets through to the hit points.
TEST_F(Rules, WhoLiesThereIsSafe) {
    fight.self().hp = 0;
    fight.self().shieldLayers = 2;
    spawn(moth, {0.5f, 0, 0}).damage = 7;
    createZone(*fight.world, {.damage = 7, .hits = 1});
    fight.joystickInput = {1, 0, 0};
    step(20);
    EXPECT_EQ(fight.self().pos.x, 0) << "and doesn't walk";
    EXPECT_EQ(fight.self().shieldLayers, 2);
    fight.self().shieldLayers = 0;
    createZone(*fight.world, {.damage = 7, .hits = 1});
    step(60);
    EXPECT_FALSE(fight.playerBehit);
    EXPECT_EQ(fight.self().wounds, 0);
}

// Or a boss would tremble.
TEST_F(Rules, AFlashRunsToItsEndUnderSteadyFire) {
    MonsterData& toad = spawn(moth, {2, 3, 0});
    // Enough hit points to outlive sixty strikes, so the toad and its Sheet are there until the
    // end.
    toad.hp = 1 << 30;
    int flashes = 0;
    for (int i = 0, before = 0; i < 60; i++) {
        strike(toad, 1);
        int now = fight.world->find<Sheet>(toad.monsterEntity)->flash.a;
        // A flash is counted when its alpha rises through 200. One that each hit began anew would
        // stay bright and count once. A flash of 0.15 seconds takes 9 steps and the next hit
        // starts another, so there is one every 10 steps: 60 / 10 = 6.
        flashes += before < 200 && now >= 200;
        before = now;
    }
    EXPECT_EQ(flashes, 6) << "each takes 0.15 seconds, and the next hit after it begins another";
}

// Growth reckoned from the spawning would be over after the unseen half second, and he would
// appear at full size. It has to be near its beginning in the first step with a scale above 0, and
// complete ten steps later.
TEST_F(Rules, ABossWhoComesUnseenGrowsFromTheMomentHeShows) {
    Entity boss = spawnMonster(*fight.world, {.id = moth, .at = {0, 3, 0}, .birthTime = 0.5f});
    // spawnMonster only queues the monster; it can't be found in the world before this step has
    // run.
    step();
    while (fight.world->find<Transform>(boss)->scale == 0) step();
    const Sheet& look = *fight.world->find<Sheet>(boss);
    EXPECT_LT(grownOf(look), 0.2f);
    step(10);
    EXPECT_EQ(grownOf(look), 1);
}

// Each layer takes a touch, whatever else happens to the hero meanwhile, and the last one protects him for a while.
TEST_F(Rules, EachLayerOfAShieldTakesATouchAndTheLastOneProtectsForAWhile) {
    sPlayerAttribute& hero = fight.self();
    EcsPlayerProps stats = gate.self.EcsPlayer();
    stats.sheildLayer = 2;
    fight.world->requests<EcsPlayerProps>().push(stats);
    step(2);
    // The player's stats are sent once more, which must leave the two layers as they are.
    publish(gate.self);
    step();
    EXPECT_EQ(hero.shieldLayers, 2);
    EXPECT_TRUE(hero.shieldEntity);
    MonsterData& monster = spawn(moth, {0.5f, 0, 0});
    monster.damage = 7, monster.moveSpeed = 1;
    int first = 0;
    // Traced with touches 41 steps apart: the first takes a layer at about step 1, the second the
    // last layer at about 42. Protection then lasts 60 steps, to about 102, so the touch at about
    // 83 does nothing. The one at about 124 is the first to cost hit points, close to 3 * 41 =
    // 123.
    for (int i = 1; i <= 200 && !first; i++) {
        hero.sheildProtectTime = 1;
        step();
        for (auto& result : fight.world->requests<EventAcceptorDataRequest>().take())
            if (result.type == EventHp) first = i;
    }
    EXPECT_FALSE(hero.shieldEntity);
    EXPECT_NEAR(first, 3 * 41, 5);  // two touches, and one more within the second that follows
}

TEST_F(Rules, OrdinaryNumbersAreSmallerTheMoreTellAsMuch) {
    // The numbers are 1 apart, which is just enough to keep them from being added up, and differ
    // from each other, as they are the keys of the map below. Ten of them are greater than 30, and
    // 38 are greater than 2.
    for (int i = 2; i <= 40; i++) showNumber(*fight.world, {3 + float(i), 0, 0}, Common, i);
    showNumber(*fight.world, {0, 9, 0}, Thump, 1);
    step(2);
    std::map<std::string, float> sizes;
    for (auto [self, label] : fight.world->each<Label>()) sizes[label.words] = label.size;
    EXPECT_FLOAT_EQ(sizes["30"], sizes["40"] * 0.8f) << "ten tell more";
    EXPECT_FLOAT_EQ(sizes["2"], sizes["40"] * 0.6f);
    EXPECT_GT(sizes["1"], sizes["40"]) << "a heavy hit stays";
}

TEST_F(Rules, EachPlaceHasOneNumberAndNoneHidesTheHero) {
    World& world = *fight.world;
    Vec3 hero = fight.self().pos, there = hero + Vec3{5, 0, 0};
    // Each call runs two steps before it looks, so calling it twice also lets time pass.
    auto shown = [&] {
        step(2);
        std::map<std::string, float> away;
        for (auto [self, at, label] : world.each<Transform, Label>()) away[label.words] = distance(at.pos, hero);
        return away;
    };
    // Four hits of 20, two at once and two five steps later, no more than 0.9 apart, have to
    // become a single 80.
    for (int steps : {0, 5}) {  // within the moment in which hits are added up
        step(steps);
        for (float aside : {0.0f, 0.9f}) showNumber(world, there + Vec3{aside, 0, 0}, Common, 20);
    }
    showNumber(world, hero + Vec3{1, 0, 0}, Common, 7);
    showNumber(world, hero + Vec3{0, 1, 0}, Thump, 8);
    showNumber(world, there - Vec3{0, 0.6f, 0}, Common, 5);  // numbers are wider than high
    auto first = shown();
    // These are 80, 5 and 8. The 7 isn't shown beside the heavy 8, while the 5 keeps its own place
    // though it is only 0.6 below the 80.
    EXPECT_EQ(first.size(), 3u);
    EXPECT_TRUE(first.contains("80") && first.contains("5"));
    // It was asked for at a distance of 1 from the hero and has been moved away from him.
    EXPECT_GE(first["8"], 2);
    showNumber(world, there, Thump, 9);
    auto heavier = shown();
    EXPECT_TRUE(heavier.contains("9") && heavier.size() == 2u) << "it takes the place of both";
    step(20);
    showNumber(world, there, Common, 6);
    EXPECT_TRUE(shown().contains("6") && !shown().contains("9")) << "too late to be added";
}

// The time is added up in seconds for four lengths of a step. A life counted in steps would fail:
// 0.67 seconds are about 38 steps of 1/56 but 134 of 1/200. The tolerance covers the two steps
// before the count begins.
TEST_F(Rules, NumbersStayAsLongOnEveryScreen) {
    World& world = *fight.world;
    for (auto [type, seconds] : {std::pair{Common, 0.67f}, {AddHP, 0.63f}, {Thump, 0.43f}})
        for (float dt : {1 / 56.0f, 1 / 60.0f, 1 / 110.0f, 1 / 200.0f}) {
            showNumber(world, {5, 0, 0}, type, 20);
            step(2, dt);
            float time = 0;
            // The limit of 2 seconds lets a number that stays for ever fail the test instead of
            // hanging it.
            for (; world.any<Label>() && time < 2; time += dt) step(1, dt);
            EXPECT_NEAR(time, seconds, 0.04f) << type << ' ' << dt;
        }
}

TEST_F(Rules, WoundsAreReducedButNeverHeal) {
    GateBattlingInfo& side = gate.self;
    side.HeroBase.hp = 1000;
    struct {
        float dec, mul, wound, left;
    } rows[] = {{10, 0.1f, -100, 820}, {10, 0, -5, 900}, {12.5f, 0, -100, 812}, {13.5f, 0, -100, 814}};
    // The share comes off first, then the fixed part: 100 * 0.9 - 10 = 80 leaves 820. A wound of 5
    // less 10 would be a gain and becomes 0. Halves go to the even neighbour: 900 - 87.5 = 812.5
    // gives 812, and 900 - 86.5 = 813.5 gives 814.
    for (auto [dec, mul, wound, left] : rows) {
        side.HeroBase.dec_damage = dec;
        side.HeroBase.BaseBuff.mulDecDamage = mul;
        side.hp = 900;
        GateManager::AddHp(wound);
        EXPECT_EQ(side.hp, left) << dec;
    }
}

TEST_F(Rules, ExperienceMayBringSeveralLevelsAndCountsAgainAfterTheLastChoice) {
    struct Screen : BattleScreen {
        // Keeps the calls that close a choice instead of making them, so the test decides when
        // each of the two ends.
        std::vector<Call> open;
        void UpGradeExp(int, Call closed) override { open.push_back(std::move(closed)); }
    } screen;
    battleScreen = &screen;
    gate.isDealingEXp = true;
    int exp = config().gate_levelexp[2].requiredExp;
    GateManager::AddExp(exp);
    EXPECT_EQ(gate.self.CurrLevel, 3);
    EXPECT_EQ(GateManager::curExpPercent(), 0) << "its bar begins anew";
    // Sends one point of experience the way a fight does, as a request that applyResults hands on,
    // and not by AddExp.
    auto find = [] {
        fight.world->requests<EventAcceptorDataRequest>().push({.type = EventExp, .val = 1});
        fight.world->playBack();
        applyResults(1);
        fight.world->playBack();
    };
    find();
    EXPECT_EQ(gate.self.ExpNum, exp) << "it waits";
    ASSERT_EQ(screen.open.size(), 2u);
    EXPECT_TRUE(gate.isDealingEXp);
    screen.open[0]();
    EXPECT_TRUE(gate.isDealingEXp);
    screen.open[1]();
    EXPECT_FALSE(gate.isDealingEXp);
    // The point found during the choices was put off, not lost: together with this one it makes
    // exp + 2.
    find();
    EXPECT_EQ(gate.self.ExpNum, exp + 2);
}

TEST_F(Rules, PassiveSkillsAreOfferedFromTheFifthTimeOn) {
    GateBattlingInfo& side = gate.self;
    bool passive = false;
    for (int offer = 1; offer <= 60; offer++) {
        // On odd offers a guide's card is set and must be used up; on even ones the list is
        // already empty.
        if (offer % 2) side.guide_skills = {6012001};
        auto ids = GateBattlingSkill::GetFightSelectSkill(side);
        EXPECT_TRUE(side.guide_skills.empty()) << "a guide's card comes once";
        EXPECT_LE(ids.size(), 3u);
        EXPECT_EQ(std::set(ids.begin(), ids.end()).size(), ids.size()) << "the same card twice";
        for (int id : ids) {
            bool is = config().skills[id].skillType == int(E_SkillType::Passive);
            EXPECT_FALSE(is && offer <= 4);
            passive |= is;
        }
    }
    // Without this the ban on the first four offers would also hold if passive skills were never
    // offered at all.
    EXPECT_TRUE(passive);
}

// The kills have to exceed ConditionValue, not just reach it, and they add up over several calls.
// The wave is emptied first so that nothing of the tutorial's own wave counts.
TEST_F(Rules, AWaveOfTenKillsNeedsEleven) {
    gate.waves.curWave = {};
    gate.waves.curWave.WaveConditionType = E_WaveConditionType::KillMonsterNumber;
    gate.waves.curWave.ConditionValue = 10;
    WaveManager::OnKillMonster(moth, 10);
    EXPECT_FALSE(WaveManager::HasFinishWave(0));
    WaveManager::OnKillMonster(moth, 1);
    EXPECT_TRUE(WaveManager::HasFinishWave(0));
}

TEST_F(Rules, ASnapshotIsReadBackWholeAndOnlyByItsPlayer) {
    GateBattlingInfo& side = gate.self;
    side.ExpNum = 77, side.CurrLevel = 4, side.skill_beidong = {7001001};
    SSR::Save(side);
    std::string bytes = *readFile(GetUserDataPath() + "SSR.data");
    ASSERT_EQ(bytes.size(), 112u);
    // The length is given because the bytes contain zeros, at which a string made from the bare
    // literal would end. Size and first bytes are fixed here so that a changed layout of the
    // members is noticed.
    EXPECT_EQ(bytes.substr(0, 8), std::string("\x72\x71\0\0\x18\x07\x1e\0", 8));
    ASSERT_TRUE(SSR::Value());
    EXPECT_EQ(SSR::Value()->exp, 77);
    EXPECT_EQ(SSR::Value()->skillBeidong[0], 7001001);
    setPreference("SSR_gathered", "{}");
    EXPECT_TRUE(SSR::Value()) << "as older ones are, without the members that came later";
    // Asking as somebody else has an effect of its own: it removes the file, so going back to the
    // first player finds nothing. The name is the one the fixture gave its player.
    me.uid = "another";
    EXPECT_FALSE(SSR::Value());
    me.uid = "rules";
    EXPECT_FALSE(SSR::Value()) << "it was deleted";
    writeFile(GetUserDataPath() + "SSR.data", bytes.substr(0, 60));
    EXPECT_FALSE(SSR::Value()) << "cut off";
    // One byte of a version is changed at the place the member has in the struct, as the file has
    // the same layout. Reading the unchanged bytes again afterwards shows that this byte alone was
    // the reason for the refusal.
    for (size_t version : {offsetof(SSR, cfgVer), offsetof(SSR, ClientVer)}) {
        std::string other = bytes;
        other[version]++;
        writeFile(GetUserDataPath() + "SSR.data", other);
        EXPECT_FALSE(SSR::Value()) << "from before an update";
        writeFile(GetUserDataPath() + "SSR.data", bytes);
        EXPECT_TRUE(SSR::Value());
    }
}

// A boss's last wounds and death are reported when the bar shows the next one already.
TEST_F(Rules, ABossLeavesTheBarOfTheNextOneAlone) {
    MonsterData& last = spawn(moth, {5, 5, 0});
    last.monsterType = Boss, last.hp = last.maxHP = 1000;
    Entity self = last.monsterEntity;
    gate.InBoss = true;
    // The bar now belongs to another id than that of the monster struck below, and 5000 is a value
    // that no wound of his may change.
    gate.waves.curWave.Mo.bossId = moth + 1;
    gate.self.BossHp = 5000;
    strike(last, 100);
    step();
    applyResults(1);
    EXPECT_EQ(gate.self.BossHp, 5000) << "wounded";
    strike(*fight.world->find<MonsterData>(self), 2000);
    // A fallen boss stays in the world for a while; the steps let him go before his death is
    // applied.
    step(200);
    ASSERT_FALSE(fight.world->find<MonsterData>(self));
    applyResults(1);
    EXPECT_EQ(gate.self.BossHp, 5000) << "dead";
}

// Otherwise the horde would come back, and the fence fall, while the next boss is fought.
TEST_F(Rules, WhileAnotherBossLivesTheArenaStays) {
    Entity bosses[2];
    for (Entity& boss : bosses) {
        MonsterData& made = spawn(moth, {5, 5, 0});
        made.monsterType = Boss, made.hp = made.maxHP = 1000;
        boss = made.monsterEntity;
    }
    fight.bBossing = true;
    fight.world->requests<BossFenceRequest>().push({{}, 1, 7});
    step();
    // The second round matters most: one boss is dead by then, and the arena must still stand.
    // Only after the loop, with both gone, may it end.
    for (Entity boss : bosses) {
        EXPECT_TRUE(fight.bBossing && fight.fence.stands);
        strike(*fight.world->find<MonsterData>(boss), 2000);
        step(200);
        ASSERT_FALSE(fight.world->find<MonsterData>(boss));
    }
    EXPECT_FALSE(fight.bBossing || fight.fence.stands);
}

// Blasts and lightning reach it without touching it.
TEST_F(Rules, AHitDoesNotLightTheFuseOfASelfExploderAnew) {
    MonsterData& monster = spawn(moth, {2, 0, 0});
    monster.monsterType = SelfExploding, monster.atkRange = 5, monster.skillIds = {9001};
    monster.hp = monster.maxHP = 1000, monster.repulse_distance = 1;
    Entity self = monster.monsterEntity;
    step(3);
    // Hits come 20 steps apart, and a fuse lit anew by each would outlast them. Four of 10 can't
    // use up 1000 hit points, so if it is gone, its own blast was the cause. The loop asks for it
    // each time since it may go off between two hits.
    for (int i = 0; i < 4 && fight.world->find<MonsterData>(self); i++) {
        strike(*fight.world->find<MonsterData>(self), 10);
        step(19);
    }
    EXPECT_FALSE(fight.world->find<MonsterData>(self));
    EXPECT_TRUE(fight.world->any<MonsterBulletData>()) << "its blast";
}

TEST_F(Rules, AMonstersNumbersFollowItsRowTheHeroAndTheChallenge) {
    MonsterComponent row{{.scale = 1, .attack = 100, .speed = 2, .hp = 50, .shieldLayers = 1}};
    GateBuff_Monster& harder = fight.gateBuff_Monster;
    harder.AddMonsterShields = 1, harder.MulMonsterSize = 0.25f;
    harder.MulMonsterAtk = harder.MulMonsterSpeed = 0.5f, harder.MulMonsterHp = 1;
    // The challenge adds shares to 1: 50 * (1 + 1) = 100, 100 * 1.5 = 150, 2 * 1.5 = 3. Shields
    // are added as a number, 1 + 1 = 2.
    EXPECT_EQ(row.GetHp(9), 100);
    EXPECT_EQ(row.GetAtk(1000), 150);
    EXPECT_EQ(row.GetSpeed(), 3);
    EXPECT_EQ(row.GetShieldLayers(), 2);
    EXPECT_EQ(row.GetScale(), 1.25f);
    EXPECT_EQ(spawn(moth, {9, 9, 0}).shieldLayers, 1);
    // Hit points become 50 * 9 * 2 = 900. The attack is 2 percent of 1000, and the challenge's
    // half isn't added to it, or it would be 30.
    row.isVarHp = 1, row.damageByPercent = 2;
    EXPECT_EQ(row.GetHp(9), 900) << "grows with the hero's level";
    EXPECT_EQ(row.GetAtk(1000), 20) << "a share of the hero's hit points";
    // Both gems have a chance of 100, so no luck is involved: a small monster leaves the second
    // place at 0, a big one fills it.
    row.DropItems = {{ExpGem1, 100}, {ExpGem2, 100}};
    for (int type : {SmallMonster, BigMonster}) {
        row.monsterType = type;
        EXPECT_EQ(row.GetDropItems()[1], type == SmallMonster ? 0 : int(ExpGem2));
    }
}

TEST_F(Rules, ARunnerKeepsItsWayAndNobodyWalksWhileTheHeroIsDown) {
    World& world = *fight.world;
    int runner = 0;
    for (const sm_monster& row : config().monster)
        if (row.monsterType == Runner) runner = row.id;
    // Spawned directly, because the fixture's spawn would set its speed to 0.
    Entity deer = spawnMonster(world, {.id = runner, .at = {5, 0, 0}});
    step(2);
    // By now the runner has taken its way along the x axis towards the hero at the start. Had it
    // followed him to his new place, its y would rise above 0.05.
    world.find<Transform>(fight.self().entity)->pos = {0, 6, 0};
    step(20);
    EXPECT_NEAR(world.find<Transform>(deer)->pos.y, 0, 0.05f);
    float x = world.find<Transform>(deer)->pos.x;
    EXPECT_LT(x, 4.5f);
    fight.self().hp = 0;
    step(20);
    EXPECT_EQ(world.find<Transform>(deer)->pos.x, x);
}
