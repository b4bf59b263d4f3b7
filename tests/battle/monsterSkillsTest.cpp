// Skills of monsters, with places and times worked out by hand.
#include <cmath>
#include <set>

#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/monsterSkills.hpp"
#include "battle/places.hpp"
#include "battle/templates.hpp"
#include "engine/draw/batch.hpp"
#include "engine/draw/page.hpp"
#include "tests/battle/controller.hpp"

namespace {
// Lets monsters use their skills against a hero who can be hurt, and compares places, wounds and
// pictures at given times. A test hands a skill component to a spawned monster through later(),
// which the next steps carry out. until runs the fight by a clock that starts at begin and
// collects wounds on the way; step alone adds none to them. skill adds rows to the design tables,
// and isSeen draws the battle and searches the result.
struct MonsterSkills : Controller {
    int wounds = 0;  // of the hero, so far
    MonsterSkills() { fight.self().isInvincible = false; }
    // Adds one to the design tables for this test.
    int skill(sm_monster_Skill row) {
        // The first call packs the tables as they are and unpacks them into tables; later calls go
        // on with those, so rows added earlier in the test stay.
        if (before.empty()) unpack(before = pack(config()), tables);
        row.skillId = ++next;
        tables.add(tables.monster_Skill, next, row);
        tables.load();
        SharedStaticTool::build();
        return next;
    }
    // Until this time of the test.
    void until(float seconds) {
        // A time already past makes no step. Tests that set begin anew to world.time() count from
        // there, and set wounds to zero themselves where they need it.
        for (; world.time() < begin + seconds; step())
            for (auto& result : world.requests<EventAcceptorDataRequest>().take()) wounds += result.type == EventHp;
    }
    // Whether a picture about as high as that, in world units, is drawn around this place.
    bool isSeen(Vec3 at, float high) {
        batch.begin({0, 0, 1080, 1920}, 1);
        drawBattle(batch);
        Camera view = fight.drawn(0);
        Point middle = view.toCanvas(at);
        high *= view.unit();
        auto& corners = batch.vertices();  // four for each picture
        for (size_t i = 0; i + 3 < corners.size(); i += 4) {
            Point from = corners[i].at, to = corners[i + 2].at, aside = (from + to) * 0.5f - middle;
            // The shift aside, the shift up or down and the error in height count together: for a
            // height of 2 units the root of their squares must stay below 0.9.
            if (std::hypot(aside.x, aside.y, to.y - from.y - high) < 0.45f * high) return true;
        }
        return false;
    }
    // Takes bitmaps and does nothing with them, as only the corners are looked at. It must stand
    // before batch, and world before begin, since members are initialised in this order.
    Page page{[](const Spot&, const Bitmap&) {}};
    Batch batch{page};
    World& world = *fight.world;
    // Half a step late, so that rounding doesn't decide whether a time of a whole number of steps
    // has been reached.
    double begin = world.time() + 0.5 / 60;
};
}  // namespace

TEST_F(MonsterSkills, ADashRunsWhereTheHeroStandsWhenItsNoticeEnds) {
    struct {
        bool announced;
        Vec3 end;
    } rows[] = {{true, {3, 0, 0}}, {false, {5, 2, 0}}};  // 0.75 s, less the half second of notice, at 8 a second
    // Announced, he drops the given way for the one to the hero: a quarter second at 8 takes him
    // from 5 to 3. Unannounced he keeps {0, 1, 0} and ends at {5, 2, 0}.
    for (auto& [announced, end] : rows) {
        Entity self = spawn(moth, {5, 0, 0}).monsterEntity;
        world.later().add(self, MonsterSkillData_Charge{
                                    .moveSpeed = 8, .chargeTime = 0.75f, .bWarning = announced, .moveDir = {0, 1, 0}});
        step(15);
        int lanes = 0;
        for (auto [lane, at, notice] : world.each<Transform, WarningData>())
            lanes += dot(upTurned(at.turn), {-1, 0, 0}) > 0.99f;
        EXPECT_EQ(lanes, announced) << "towards the hero";
        step(15);
        EXPECT_NEAR(world.find<Transform>(self)->pos.x, 5, 0.2f);
        EXPECT_TRUE(world.find<MonsterData>(self)->skilling);
        step(30);
        EXPECT_NEAR(distance(world.find<Transform>(self)->pos, end), 0, 0.2f) << announced;
        EXPECT_FALSE(world.find<MonsterData>(self)->skilling);
        EXPECT_FALSE(world.has<MonsterSkillData_Charge>(self));
        world.later().destroy(self);
    }
}

TEST_F(MonsterSkills, WhoDashesRunsAlongHisLane) {
    Entity self = spawn(moth, {1, 0, 0}).monsterEntity;
    world.later().add(self, MonsterSkillData_Charge{.moveSpeed = 8, .chargeTime = 2, .bWarning = true});
    fight.joystickInput = {0, 1, 0};  // the hero walks past
    step(15);
    EXPECT_TRUE(world.find<Sheet>(self)->mirrored) << "he looks to the left, where he will run";
    world.find<Transform>(self)->pos.x = 1.5f;  // others push him
    step(30);
    // 0.75 s have passed, a quarter second of them running. Both the way he runs and the line from
    // the lane's place to his own must agree with the lane's turn, so neither the push nor the
    // hero's walk may leave the lane behind.
    const auto& run = *world.find<MonsterSkillData_Charge>(self);
    const Transform &lane = *world.find<Transform>(run.mark), &at = *world.find<Transform>(self);
    // remainder folds whole turns away: 359 and -1 differ by 360, which counts as 0.
    for (float way : {aimAngle({}, run.moveDir), aimAngle(lane.pos, at.pos)})
        EXPECT_NEAR(std::remainder(lane.turn - way, 360), 0, 1);
}

TEST_F(MonsterSkills, ABossDashesNoFurtherThanHisFenceButAlongIt) {
    fight.fence = {true, {5, 0, 0}, 2.5f, 4};
    struct {
        // He stops one unit short of the fence's numbers: 5 - (2.5 - 1) = 3.5 and 4 - 1 = 3. The
        // slanting dash reaches 3.5 first, then slides up until 3 stops it too.
        Vec3 way, end;
        float seconds;  // he stands for the first half
    } rows[] = {{{-1, 0, 0}, {3.5f, 0, 0}, 0.8f}, {{-0.8f, 0.6f, 0}, {3.5f, 3, 0}, 1.3f}};
    for (auto& [way, end, seconds] : rows) {
        MonsterData& boss = spawn(moth, {5, 0, 0});
        boss.monsterType = Boss;
        Entity self = boss.monsterEntity;
        world.later().add(self, MonsterSkillData_Charge{.moveSpeed = 8, .chargeTime = 2, .moveDir = way});
        step(int(seconds * 60));
        EXPECT_NEAR(distance(world.find<Transform>(self)->pos, end), 0, 0.1f) << way.y;
        EXPECT_FALSE(world.has<MonsterSkillData_Charge>(self)) << way.y;
        world.later().destroy(self);
    }
}

// On a path others may push him a little aside.
TEST_F(MonsterSkills, WhoDashesAlongTheEdgeOfTheGroundStaysOnIt) {
    fight.map.mapType = UprightStrip;
    // A place far outside is pulled back to the edge, which gives its x.
    float edge = GetSceenInPos({99, 0, 0}, 0).x;
    Entity self = spawn(moth, {edge + 0.1f, 0, 0}).monsterEntity;
    // Half a second of running at 8 makes 4 units: 2.4 to the side, which the edge swallows, and
    // 3.2 up, which remain.
    world.later().add(self, MonsterSkillData_Charge{.moveSpeed = 8, .chargeTime = 1, .moveDir = {0.6f, 0.8f, 0}});
    step(60);
    EXPECT_NEAR(distance(world.find<Transform>(self)->pos, {edge, 3.2f, 0}), 0, 0.2f);
}

TEST_F(MonsterSkills, FrostLiesWhereTheElkHasRun) {
    constexpr int frostDash = 213;
    const EcsMonsterSkill& frosts = monsterSkill(monsterSkill(frostDash).subSkill);
    Entity elk = spawn(moth, {5, 0, 0}).monsterEntity;
    world.later().add(elk, MonsterBehaviorData{.ecsMonsterSkill = frostDash, .waveCount = 1});
    auto frost = [this] {
        std::set<long> places;  // tenths, from the left
        // Rounded to tenths, so that two looks at the same piece give the same number; pieces in
        // the same tenth count once.
        for (auto [self, at, piece] : world.each<Transform, MonsterBulletData>())
            places.insert(std::lround(at.pos.x * 10));
        return places;
    };
    until(2);
    world.later().destroy(elk);
    auto lies = frost();
    EXPECT_EQ(int(lies.size()), frosts.waves - wounds);  // who steps on a piece breaks it
    // Without a wound the subtraction above would prove nothing.
    EXPECT_GT(wounds, 0);
    // The first piece was laid after begin, so none may be gone yet. The last was laid within two
    // seconds, so two seconds more must clear them all.
    until(frosts.bullet_sustainTime);
    EXPECT_EQ(frost(), lies);
    until(frosts.bullet_sustainTime + 2);
    EXPECT_TRUE(frost().empty());
}

TEST_F(MonsterSkills, OneMarkStaysWhileOthersLeapOntoIt) {
    auto marks = [this] {
        int count = 0;
        for ([[maybe_unused]] auto [self, mark] : world.each<WarningData>()) count++;
        return count;
    };
    // 0.5 is near enough to the mark at 0 to share it, and the leaper's target is moved onto it; 2
    // is too far and gets a mark of its own.
    for (Vec3 to : {Vec3{}, {0.5f, 0, 0}, {2, 0, 0}}) {
        Entity self = spawn(moth, {5, 0, 0}).monsterEntity;
        world.later().add(self, MonsterSkillData_JumpAttack{.bWarning = true, .targetPos = to, .jumpPos = {5, 3, 0}});
        step(30);
        EXPECT_EQ(marks(), to.x < 1 ? 1 : 2) << to.x;
        EXPECT_EQ(world.find<MonsterSkillData_JumpAttack>(self)->targetPos.x, to.x < 1 ? 0 : 2) << "he lands beside it";
    }
    step(25);
    EXPECT_EQ(marks(), 1) << "until the last one there has landed";
}

TEST_F(MonsterSkills, AMarkIsSeenUntilTheLastOneThereHasLandedOrFallen) {
    constexpr float size = 2;
    Vec3 to{3, 0, 0};
    struct {
        float seconds;  // until so many have fallen: in the air, or on their way down
        int fallen;
    } rows[] = {{1.2f, 0}, {0.6f, 1}, {1.2f, 1}, {0.6f, 2}, {1.2f, 2}};
    for (auto [seconds, fallen] : rows) {
        begin = world.time();
        std::vector<Entity> leapers;
        for (Vec3 from : {Vec3{2, -3, 0}, {4, -3, 0}}) {
            leapers.push_back(spawn(moth, from).monsterEntity);
            world.later().add(leapers.back(), MonsterSkillData_JumpAttack{
                                                  .bWarning = true, .targetPos = to, .jumpPos = from + Vec3{0, 3, 0}});
            step(2);
        }
        for (float part : {0.1f, 0.9f, 1.0f}) {
            until(part * seconds);
            EXPECT_TRUE(isSeen(to, size)) << part * seconds;
        }
        // A blow of 1 << 30 kills. With one of the two fallen the mark must outlast him, with both
        // fallen it must be gone a tenth of a second later.
        for (int i = 0; i < fallen; i++) strike(*world.find<MonsterData>(leapers[i]), 1 << 30);
        for (float later : {seconds + 0.1f, 1.45f}) {
            until(later);
            EXPECT_EQ(isSeen(to, size), fallen < 2) << fallen << " at " << later;
        }
        // The second leaper started two steps later, and a leap takes about a second and a half,
        // so by 1.7 both have landed.
        until(1.7f);
        EXPECT_FALSE(isSeen(to, size)) << fallen;
        for (Entity one : leapers) world.later().destroy(one);
    }
}

TEST_F(MonsterSkills, WhoLeapsOntoAMarkIsAnnouncedEvenIfTheOtherOneFallsAroundThen) {
    for (int later : {-5, 0, 1, 2}) {  // steps after the second one has been told to leap
        MonsterSkillData_JumpAttack leap{.bWarning = true, .targetPos = {3, 0, 0}, .jumpPos = {4, 0, 0}};
        Entity first = spawn(moth, {4, -3, 0}).monsterEntity, second = spawn(moth, {2, -3, 0}).monsterEntity;
        world.later().add(first, leap);
        step(30);
        auto fall = [&] { strike(*world.find<MonsterData>(first), 1 << 30); };
        // For -5 the first falls five steps before the second is told; from 0 on he falls that
        // many steps after, with 0 while the order still waits in later().
        if (later < 0) fall(), step(-later);
        world.later().add(second, leap);
        if (later >= 0) step(later), fall();
        step(30);
        EXPECT_TRUE(isSeen(leap.targetPos, 2)) << later;
        world.later().destroy(second);
        // Lets the mark go, so that the next round can't take it for its own.
        step(60);
    }
}

TEST_F(MonsterSkills, WhoLeapsIsSeenWhereHeCanBeTouched) {
    constexpr int toad = 1103001;
    Entity self = spawn(toad, {3, -2, 0}).monsterEntity;
    world.later().add(self,
                      MonsterSkillData_JumpAttack{.bWarning = true, .targetPos = {-3, 1, 0}, .jumpPos = {3, 1, 0}});
    int touchable = 0;
    for (step(2); world.has<MonsterSkillData_JumpAttack>(self); step()) {
        // With an empty mask nothing can touch him, so where he is drawn then doesn't matter here.
        if (!world.find<Collider>(self)->mask) continue;
        const Transform& at = *world.find<Transform>(self);
        EXPECT_TRUE(isSeen(at.pos, world.find<Sheet>(self)->size * at.scale)) << touchable;
        touchable++;
    }
    // Guards against a loop that skipped its steps and so compared nothing.
    EXPECT_GT(touchable, 20);
}

TEST_F(MonsterSkills, ALeapIsOutOfReachForASecondAndLandsWithItsBlast) {
    Entity self = spawn(moth, {3, 0, 0}).monsterEntity;
    uint32_t touched = world.find<Collider>(self)->mask;
    int blast = skill({.skillType = Blast, .atkRate = 1, .bullet_explodeRange = 2, .bullet_damageTimes = 1});
    world.later().add(self,
                      MonsterSkillData_JumpAttack{.bWarning = true, .jumpPos = {3, 3, 0}, .subEcsMonsterSkill = blast});
    until(0.9f);
    EXPECT_EQ(world.find<Collider>(self)->mask, 0u);
    EXPECT_EQ(wounds, 0);
    until(1.1f);
    EXPECT_EQ(world.find<Collider>(self)->mask, touched);
    until(1.48f);
    // Just before the landing at a second and a half he is pushed to 0.9; the blast must still
    // come at 0.
    world.find<Transform>(self)->pos = {0.9f, 0, 0};  // others push him
    until(1.6f);
    EXPECT_LT(length(world.find<Transform>(self)->pos), 1);
    EXPECT_FALSE(world.find<MonsterData>(self)->skilling);
    EXPECT_TRUE(world.any<MonsterBulletData>());
    for (auto [self, at, blast] : world.each<Transform, MonsterBulletData>()) EXPECT_EQ(at.pos, Vec3{}) << "its mark";
    until(2.2f);
    EXPECT_FALSE(world.any<MonsterBulletData>());
    EXPECT_GE(wounds, 1);
}

TEST_F(MonsterSkills, LightningStrikesWhereTheHeroStoodASecondBefore) {
    sm_monster_Skill row{.warning_size = 1.5f,
                         .skillType = Lightning,
                         .atkRate = 1,
                         .bullet_num = 1,
                         .bullet_size = 1.5f,
                         .bullet_sustainTime = 0.5f,
                         .bullet_damageTimes = 1,
                         .bullet_canTrack = 1};
    int single = skill(row);
    for (bool leaves : {false, true}) {
        wounds = 0;
        begin = world.time();
        createLightningSeries(world, {.ecsMonsterSkill = single, .damage = 10}, true);
        // By 0.2 s the place is fixed, so a hero who walks off now gets away, while one who stays
        // is hit between 0.95 and 2.
        until(0.2f);
        fight.joystickInput = {leaves ? 1.0f : 0.0f, 0, 0};
        until(0.95f);
        EXPECT_EQ(wounds, 0);
        until(2);
        EXPECT_EQ(wounds, leaves ? 0 : 1);
    }
    // Its circle shows where he is by then.
    wounds = 0;
    begin = world.time();
    // {99, 9, 0} is far from the hero, so a wound proves that the strike was placed anew, at him,
    // once the 0.3 s were over.
    createLightning(world, {.ecsMonsterSkill = single, .delayTime = 0.3f, .damage = 10}, {99, 9, 0}, true);
    fight.joystickInput = {};
    until(2.2f);
    EXPECT_EQ(wounds, 1);
    // Of a series one strikes after the other.
    row.bullet_num = 3, row.bullet_ejectInterval = 0.6f;
    wounds = 0;
    begin = world.time();
    createLightningSeries(world, {.ecsMonsterSkill = skill(row), .damage = 10}, true);
    for (int strikes : {1, 2, 3}) {
        // Strikes fall near 1, 1.6 and 2.2 s, so the looks at 1.4, 2 and 2.6 lie between them.
        until(0.8f + 0.6f * float(strikes));
        EXPECT_EQ(wounds, strikes);
    }
}

TEST_F(MonsterSkills, ADelayedBulletRestsBeforeItActs) {
    int fan = skill({.skillType = Fan, .bullet_num = 4, .bullet_sustainTime = 1}),
        blast = skill({.skillType = Blast, .atkRate = 1, .bullet_explodeRange = 1, .bullet_damageTimes = 1}),
        burst = skill({.skillType = Burst, .atkRate = 1, .bullet_explodeRange = 1});
    constexpr int leaves = 221;  // the willow witch's: thorns grow where they rest
    int thorns = monsterSkill(leaves).subSkill;
    // The fan gives one bullet more than its bullet_num of 4, the blast and the thorns stay as one
    // piece, and the burst hurts without leaving a bullet. Its range is 1, so from 1.1 away it
    // misses.
    struct {
        int then;
        int bullets, wounds;
        Vec3 at{};
    } rows[] = {{fan, 5, 0}, {blast, 1, 1}, {thorns, 1, 1}, {burst, 0, 1}, {burst, 0, 0, {1.1f, 0, 0}}};
    for (auto& row : rows) {
        wounds = 0;
        begin = world.time();
        // Half a second for 3.7 units that no number of steps divides, then half a second of rest.
        world.later().copy(templates["skill11003"],
                           MonsterSkillData_DelayBullet{.moveSpeed = 7.4f,
                                                        .delayTime = 0.5f,
                                                        .targetPos = row.at,
                                                        .moveDir = {-1, 0, 0},
                                                        .attack = 10,
                                                        .subEcsMonsterSkill = row.then},
                           WaitDestroyTag{}, Transform{.pos = row.at + Vec3{3.7f, 0, 0}, .scale = 0});
        until(0.9f);
        EXPECT_FALSE(world.any<MonsterBulletData>());
        EXPECT_EQ(wounds, 0);
        // Of these only the thorns show their size on the ground while the bullet rests; for the
        // others marked stays 0.
        float marked = 0;
        for (auto [self, at, mark] : world.each<Transform, MarkData>()) marked = at.scale;
        EXPECT_EQ(marked, row.then == thorns ? monsterSkill(thorns).bullet_explodeRange : 0);
        until(1.1f);
        int bullets = 0;
        for ([[maybe_unused]] auto one : world.each<MonsterBulletData>()) bullets++;
        EXPECT_EQ(bullets, row.bullets) << monsterSkill(row.then).skillType;
        EXPECT_EQ(wounds, row.wounds) << monsterSkill(row.then).skillType;
        EXPECT_FALSE(world.any<MonsterSkillData_DelayBullet>());
        // Time for the bullets to vanish, as the next row begins by expecting none.
        until(3);
    }
}

TEST_F(MonsterSkills, WhatHurtsIsSeenAsFarAndAsLongAsItDoes) {
    for (const sm_monster_Skill& row : config().monster_Skill) {
        // Lightning, and a blast without a range, last for bullet_sustainTime; what explodes
        // otherwise lasts half a second. Bursts are left out, since they leave no bullet.
        bool explodes = row.bullet_explodeRange > 0 && row.skillType != Burst,
             strikes = row.skillType == Lightning || (row.skillType == Blast && !explodes);
        if (!strikes && !explodes) continue;
        float seconds = strikes ? row.bullet_sustainTime : 0.5f;
        createZone(world, {.look = row.bullet_res, .at = {9, 0, 0}, .liveTime = seconds});
        // Three steps before the end, 27 of 30 for half a second, both the body that hurts and its
        // picture must still be there.
        step(int(seconds * 60) - 3);
        float hurts = 0, seen = 0;
        for (auto [self, at, look] : world.each<Transform, Sheet>()) {
            if (at.pos.x != 9) continue;
            if (const Collider* body = world.find<Collider>(self)) hurts = body->radius;
            // A picture that plays once and is past its last column is no longer seen. size is the
            // whole width, so half of it compares with a radius.
            if (!look.once || look.frame < look.columns) seen = std::max(seen, look.size / 2);
        }
        EXPECT_GT(hurts, 0) << row.skillId;
        EXPECT_GE(seen, hurts) << row.skillId;
        // Goes past the end of this zone, or the next row would find it at 9 as well.
        step(9);
    }
}

TEST_F(MonsterSkills, WhatExplodesWithoutAMarkIsSeenAsFarAsItHurts) {
    constexpr int cracker = 9001, lantern = 120;
    for (int blast : {cracker, lantern}) {
        if (blast == cracker)
            createBlast(world, monsterSkill(blast), blast, {9, 0, 0}, 10);
        else
            world.later().copy(templates["skill11015"],
                               MonsterSkillData_DelayBullet{.targetPos = {9, 0, 0}, .subEcsMonsterSkill = blast},
                               Transform{.pos = {9, 0, 0}});
        float seen = 0;
        // The largest size of the whole run counts, as one step alone may show the picture
        // smaller.
        for (int i = 0; i < 40; i++, step())
            for (auto [self, at, look] : world.each<Transform, Sheet>())
                if (at.pos.x == 9 && look.motion == Motion::burst) seen = std::max(seen, look.size * at.scale / 2);
        EXPECT_NEAR(seen, monsterSkill(blast).bullet_explodeRange, 0.1f) << blast;
    }
}

TEST_F(MonsterSkills, AStrikeMayBeSeenBeforeItHurts) {
    createZone(world, {.look = 11013, .damage = 10, .hits = 1, .liveTime = 1, .hurtDelayTime = 0.3f});
    until(0.25f);
    EXPECT_TRUE(world.any<MonsterBulletData>());
    EXPECT_EQ(wounds, 0);
    until(0.9f);
    EXPECT_EQ(wounds, 1);
    fight.self().isInvincible = true;
    createZone(world, {.look = 11013, .damage = 10, .hits = 1, .liveTime = 1});
    until(1.5f);
    EXPECT_EQ(wounds, 1);
}

TEST_F(MonsterSkills, EachWaveIsTurnedAndSomeVanishAfterTheFirst) {
    // Three waves take 0.3 s of the half second; a coolTime of 99 keeps a second round out, and a
    // bullet_sustainTime of 9 keeps the shots there to be counted.
    int fan = skill({.skillType = Fan, .bullet_sustainTime = 9, .waveAngle = 30, .waveInterval = 0.1f, .coolTime = 99});
    for (int type : {SmallMonster, CastAndVanish}) {
        MonsterData& monster = spawn(moth, {5, 0, 0});
        monster.monsterType = type;
        Entity self = monster.monsterEntity;
        world.later().add(self, MonsterBehaviorData{.ecsMonsterSkill = fan, .waveCount = 3});
        step(30);
        std::vector<long> angles;  // straight at the hero it would be 90
        for (auto [shot, bullet] : world.each<MonsterBulletData>())
            angles.push_back(std::lround(bullet.angle)), world.later().destroy(shot);
        // A wave is turned by waveAngle for each one still to come: 90 + 2 * 30 = 150, then 120,
        // then 90. CastAndVanish is gone after the first.
        EXPECT_EQ(angles, type == SmallMonster ? (std::vector<long>{150, 120, 90}) : std::vector<long>{150});
        EXPECT_EQ(world.alive(self), type == SmallMonster);
    }
}

TEST_F(MonsterSkills, ABossUsesAllOfHis) {
    MonsterData& boss = spawn(moth, {5, 0, 0});
    boss.skillIds = {101, 102, 103};
    Entity self = boss.monsterEntity;
    world.later().add(self, MonsterBehaviorData{});
    std::set<int> used;
    for (int i = 0; i < 60 * 200 && used.size() < 3; i++) {
        step();
        // Looked at after a step, when a skill has been chosen; an id not yet set would end up
        // among the three.
        used.insert(world.find<MonsterBehaviorData>(self)->ecsMonsterSkill);
    }
    EXPECT_EQ(used, (std::set{101, 102, 103}));
}

TEST_F(MonsterSkills, WhatIsThrownPointsWhereItFlies) {
    for (int follows : {0, 1})
        for (int side = 0; side < 8; side++) {
            Vec3 from = directionOf(float(side) * 45) * 5;
            int thrown = skill({.bullet_res = 11003,
                                .bullet_num = 3,
                                .bullet_size = 1,
                                .bullet_speed = 1,
                                .bullet_ejectAngle = 30,
                                .bullet_sustainTime = 0.5f,
                                .bullet_canTrack = follows,
                                .bullet_RotateToDirection = 1});
            CreateBulletSKill(world, monsterSkill(thrown), from, aimAngle(from, {}), 10, false);
            step(3);
            std::vector<std::pair<Entity, Vec3>> before;
            for (auto [self, at, ball] : world.each<Transform, MonsterBulletData>()) before.push_back({self, at.pos});
            EXPECT_EQ(before.size(), 3u);
            step(3);
            for (auto [ball, was] : before) {
                const Transform& at = *world.find<Transform>(ball);
                EXPECT_NEAR(dot(directionOf(at.turn), normalized(at.pos - was)), 1, 0.001f) << follows << side * 45;
            }
            // 46 steps outlast the half second of bullet_sustainTime, so the next round counts
            // only its own three.
            step(40);
        }
}

// The first turns back where the screen ends, the second follows who steps aside.
TEST_F(MonsterSkills, SomeBulletsComeBackAndSomeFollow) {
    struct {
        Text hits;
        int follows;
        bool wounded;
    } rows[] = {{"Dispear", 0, false}, {"ReboundOnEdge", 0, true}, {"Dispear", 1, true}};
    for (auto& row : rows) {
        wounds = 0;
        begin = world.time();
        int thrown = skill({.atkRate = 1,
                            .bullet_res = 11002,
                            .bullet_num = 1,
                            .bullet_size = 1,
                            .bullet_speed = 2,
                            .bullet_sustainTime = 3,
                            .bullet_hitType = row.hits,
                            .bullet_damageTimes = 1,
                            .bullet_canTrack = row.follows});
        // It has 3 s at 2 a second, 6 units in all, to reach him. Straight on it can't, so a wound
        // needs the turn at the edge or the following.
        CreateBulletSKill(world, monsterSkill(thrown), {2, 0, 0}, -90, 10, false);  // away from him
        until(3.5f);
        EXPECT_EQ(wounds > 0, row.wounded) << row.hits << row.follows;
    }
}
