// Rules of single bullet kinds, with results worked out by hand.
#include <gtest/gtest.h>

#include "battle/controller/entry.hpp"
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/monsters/spawn.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/fight.hpp"
#include "battle/skills.hpp"
#include "battle/templates.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "tests/battle/autoFight.hpp"
#include "tests/folder.hpp"

// Declared here so that ACastThatThrowsNothingIsSilent can run this one system without the rest of
// a step.
void SkillEmitterSystem(World&, float dt);

namespace {
// Around an unhurt hero without skills or lucky hits stand only the monsters that a test puts there. They never fall.
struct Bullets : testing::Test {
    // horde's own folder lasts only until horde returns, while the battle goes on. This member is
    // made before the constructor's body starts the battle and goes after the destructor's body
    // has ended it, so it covers the whole test.
    OwnFolder folder;
    Bullets() { start(); }
    ~Bullets() { endBattle(); }
    static void start() {
        horde(0, 1);
        // Lucky hits would multiply the damage at random, and the tests compare it with fixed
        // numbers.
        fight.self().bigHitRate = fight.self().santHitRate = 0;
    }
    static void restart() {
        endBattle();
        start();
    }
    static void step(int count = 1) {
        for (; count > 0; count--) fight.world->step(1 / 60.0f);
    }
    static Entity spawn(Vec3 at) {
        Entity made = spawnMonster(*fight.world, {.id = 1101001, .at = at});
        // Without playBack the monster would not exist yet when find looks for it below.
        fight.world->playBack();
        MonsterData& monster = *fight.world->find<MonsterData>(made);
        // The same number as in lostHp, which measures from it. A monster with other hit points
        // would give a wrong loss there.
        monster.hp = monster.maxHP = 1 << 30;
        monster.moveSpeed = 0;
        return made;
    }
    // Works only for a living monster that began with 1 << 30. `hits` below rounds this to the
    // nearest hundred, so 285 lost count as 3 hits, and small deviations in damage don't matter.
    static int lostHp(Entity monster) { return (1 << 30) - fight.world->find<MonsterData>(monster)->hp; }
    // A hit takes about a hundred.
    static int hits(Entity monster) { return (lostHp(monster) + 50) / 100; }
    // A skill that fires as soon as it is there.
    static SkillState& learn(eSkillType type, int starLv, const EcsPetSkill& values) {
        SkillState state{.data = {values}};
        // The super level is fixed at 6, so a test gets the super form by passing starLv 6. Damage
        // 100 is what makes `hits` count hits.
        state.data.typeId = type, state.data.damage = 100, state.data.starLv = starLv, state.data.supperLv = 6;
        // Replaces whatever was learnt before, so one skill at a time is at work. The reference
        // returned is to the entry in the list: changing it changes the running skill, until the
        // list is assigned again.
        fight.skills = {state};
        return fight.skills[0];
    }
    template <class Kind>
    static int count() {
        int all = 0;
        for ([[maybe_unused]] auto [self, bullet] : fight.world->each<Kind>()) all++;
        return all;
    }
};
}  // namespace

TEST_F(Bullets, ReboundAtEveryEdgeAndAreTakenAlongByOneThatOvertakesThem) {
    fight.self().view = {.size = 8, .canvas = {0, 0, 960, 1920}};  // 4 to each side
    // One second at speed 1. From 3.5 the bullet would reach 4.5, so it is put on the edge at 4
    // and turned round. From 3 it just touches the edge and flies on. In a corner both axes turn.
    // From -6, outside, it is put on the edge but keeps its direction, which already leads
    // inwards.
    struct {
        Vec3 from, way, to, back;
    } rows[] = {
        {{0, 0, 0}, {1, 0, 0}, {1, 0, 0}, {1, 0, 0}},   {{3.5f, 0, 0}, {1, 0, 0}, {4, 0, 0}, {-1, 0, 0}},
        {{3, 0, 0}, {1, 0, 0}, {4, 0, 0}, {1, 0, 0}},   {{-3.5f, 7.5f, 0}, {-1, 1, 0}, {-4, 8, 0}, {1, -1, 0}},
        {{-6, 0, 0}, {1, 0, 0}, {-4, 0, 0}, {1, 0, 0}},
    };
    for (auto& row : rows) {
        Transform at{.pos = row.from};
        Bullet bullet;
        bullet.moveDir = row.way, bullet.speed = 1;
        rebound(at, bullet, 1);
        EXPECT_EQ(at.pos, row.to);
        EXPECT_EQ(bullet.moveDir, row.back);
    }
}

TEST_F(Bullets, AChainStrikesEachMonsterOnceAndTheSuperOneTwiceAsMany) {
    // `hits` limits the chain, and the super form doubles it: 3 reach three of eight monsters, or
    // six. With 5 hits and two monsters it ends after two, since none is struck again, and even 0
    // hits strike one.
    struct {
        int starLv, hits, monsters, struck;
    } rows[] = {{1, 3, 8, 3}, {6, 3, 8, 6}, {1, 5, 2, 2}, {1, 0, 2, 1}};
    for (auto& row : rows) {
        restart();
        std::vector<Entity> all;
        for (int i = 0; i < row.monsters; i++) all.push_back(spawn({1 + float(i), 0, 0}));
        step(2);
        learn(ShanDianLian, row.starLv,
              {.bullet_num = 1, .bullet_sustainTime = 0.3f, .bullet_damageTimes = row.hits, .coolTime = 99});
        step(60);
        for (int i = 0; i < row.monsters; i++) {
            EXPECT_NEAR(lostHp(all[size_t(i)]), i < row.struck ? 100 : 0, 5)
                << "monster " << i << " of " << row.monsters;
        }
        // After a second nothing of a chain that lasts 0.3 s may be left, neither its links nor
        // what follows them.
        EXPECT_EQ(count<SDLComponentData>(), 0);
        EXPECT_EQ(count<FollowComponentData>(), 0);
    }
}

TEST_F(Bullets, BladesStayGrowWithTheirSkillAndStrikeALoneBossAgainAndAgain) {
    Entity boss = spawn({3, 0, 0});
    // Only the size of a boss matters here; the monster type stays as it was spawned.
    fight.world->find<Collider>(boss)->radius = 1.2f;
    auto& skill =
        learn(ZuanXinDing, 6,
              {.bullet_num = 2, .bullet_size = 1, .bullet_speed = 10, .bullet_sustainTime = 1, .coolTime = 0.5f});
    // Gives the loss of the last 300 steps, five seconds, not the total: `before` lives in the
    // lambda and keeps the sum from call to call.
    auto lost = [&, before = 0]() mutable {
        step(300);
        int now = lostHp(boss);
        return now - std::exchange(before, now);
    };
    int first = lost();
    EXPECT_GT(first, 500);
    EXPECT_EQ(count<SkillHLZXJComponentData>(), 2);
    // Changed in the running skill, not learnt anew. The blades that already circle must take up
    // the new damage, as their number stays 2 through all the casts that a cool time of 0.5 s
    // allows. Ten times the damage is asked to give only more than five times the loss, which
    // leaves room for chance.
    skill.data.damage *= 10;
    EXPECT_GT(lost(), 5 * first);
    EXPECT_EQ(count<SkillHLZXJComponentData>(), 2);
}

// What makes one skill different from another: each is cast once among monsters that stand still.
TEST_F(Bullets, EachKindHasItsOwnWay) {
    // `breaksAfter` is passed as bullet_damageTimes and `seconds` as the life of the bullet;
    // `hits` lists the expected hits in the order of `monsters`. The ring shows how to read a row:
    // it strikes at x = 2, turns, strikes at x = -2 on its way back, and so never comes to the
    // monster at 3.5.
    struct {
        const char* what;
        eSkillType type;
        int starLv, bullets, breaksAfter;
        float speed, seconds;
        std::vector<Vec3> monsters;
        std::vector<int> hits;
    } rows[] = {
        {"a lance stops", HuoJianQiang, 1, 1, 1, 8, 1, {{2, 0, 0}, {4, 0, 0}}, {1, 0}},
        {"a super lance doesn't", HuoJianQiang, 6, 1, 1, 8, 1, {{2, 0, 0}, {4, 0, 0}}, {1, 1}},
        {"a volley spreads", HuoJianQiang, 6, 3, 1, 8, 1, {{3, 0, 0}, {6, 1.6f, 0}, {6, -1.6f, 0}}, {1, 1, 1}},
        {"a brick breaks", QingZhuan, 1, 1, 1, 13, 1, {{0, 1.5f, 0}, {0, 2.8f, 0}}, {1, 0}},
        {"a harder one falls back", QingZhuan, 1, 1, 9, 13, 1, {{0, 1.5f, 0}, {0, 2.8f, 0}}, {2, 1}},
        {"a ring is thrown back", QianKunQuan, 1, 1, 1, 8, 0.7f, {{2, 0, 0}, {-2, 0, 0}, {3.5f, 0, 0}}, {1, 1, 0}},
        {"a crescent isn't", XinYueFeiWu, 1, 1, 1, 8, 1, {{1, 1, 0}, {-2, -2, 0}, {3, 3, 0}}, {1, 0, 1}},
        {"a slash wave turns to its prey", ZhanLongJue, 1, 1, 1, 8, 2, {{0, 3, 0}}, {1}},
        {"lightning strikes once", ShanDian, 1, 1, 1, 8, 1, {{2, 0, 0}}, {1}},
        {"the super one twice", ShanDian, 6, 1, 1, 8, 1, {{2, 0, 0}}, {2}},
    };
    for (auto& row : rows) {
        restart();
        std::vector<Entity> all;
        for (Vec3 at : row.monsters) all.push_back(spawn(at));
        step(6);
        learn(row.type, row.starLv,
              {.bullet_num = row.bullets,
               .bullet_size = 1,
               .bullet_speed = row.speed,
               .bullet_sustainTime = row.seconds,
               .bullet_damageTimes = row.breaksAfter,
               .coolTime = 99});
        // This step casts the skill and playBack makes its bullets, so the loop below finds the
        // bricks before they have flown on.
        step();
        fight.world->playBack();
        // Bricks are tossed a little aside by chance.
        for (auto [self, brick] : fight.world->each<SkillQZComponentData>()) brick.horizontalRandom = 0;
        // With the step above 70 in all, about 1.17 s. The cool time of 99 s keeps it to a single
        // cast.
        step(69);
        std::vector<int> counted;
        for (Entity monster : all) counted.push_back(hits(monster));
        EXPECT_EQ(counted, row.hits) << row.what;
    }
}

TEST_F(Bullets, HitAsOftenOnWhicheverSide) {
    for (eSkillType type :
         {HuoJianQiang, ShanDian, BingZhui, BaoZhu, ShanDianLian, LiuShaManTian, JinGuBang, MoZhang, QiangLiChongjibo})
        for (int star : {1, 6}) {
            int onTheRight = 0;
            for (int side = 0; side < 8; side++) {
                restart();
                Entity monster = spawn(directionOf(float(side) * 45) * 2);
                // Without another one the second of the super cones would fly anywhere.
                if (type == BingZhui) spawn(directionOf(float(side) * 45) * 4);
                step(2);
                // Takes the skill as the design tables have it, where the row's id is the type
                // times 1000 plus the level. Only damage and debuffs are replaced, so that hits
                // can be counted.
                fight.skills = {{.data = ecsSkill(config().skills[type * 1000 + star])}};
                fight.skills[0].data.damage = 100;
                fight.skills[0].data.debuffs = {};  // a lucky one would burn away shares of its hit points
                step(180);
                if (side == 0) onTheRight = hits(monster);
                // Side 0, to the right, is the measure for the other seven. The tolerance is a
                // whole number: 25 hits may differ by 2, and fewer than 10 by none.
                EXPECT_NEAR(hits(monster), onTheRight, onTheRight / 10) << type << ' ' << star << " at " << side * 45;
            }
            // Without this a skill that never hits would pass, being equally useless on each side.
            EXPECT_GT(onTheRight, 0) << type << ' ' << star;
        }
}

TEST_F(Bullets, ABlastIsSeenAsFarAsItReaches) {
    for (eSkillType type : {BaoZhu, ShanDian, XiGuaZhaDan, ShuangDongXinXing})
        for (int star : {1, 5, 6}) {
            restart();
            spawn({0, 2, 0});
            step(2);
            fight.skills = {{.data = ecsSkill(config().skills[type * 1000 + star])}};
            // A range of 0 marks that no blast has been found yet. The first one found is kept and
            // later ones are ignored.
            SkillBoomComponentData first;
            Vec3 middle;
            float seen = 0;
            for (int i = 0; i < 120; i++) {
                step();
                for (auto [self, at, blast] : fight.world->each<Transform, SkillBoomComponentData>())
                    if (first.explodeRange == 0) first = blast, middle = at.pos;
                // Looks for pictures that burst within half a unit of the blast's middle. Size
                // times scale is the full width, so half of it is compared with the range; the
                // largest in two seconds counts, as a picture may grow.
                for (auto [self, at, look] : fight.world->each<Transform, Sheet>())
                    if (first.explodeRange > 0 && look.motion == Motion::burst && distance(at.pos, middle) < 0.5f)
                        seen = std::max(seen, look.size * at.scale / 2);
            }
            EXPECT_NEAR(seen, first.explodeRange, 0.1f * first.explodeRange) << type << ' ' << star;
        }
}

TEST_F(Bullets, PushBackWhomTheyHit) {
    // Spawned with speed 0, so it is the push that moves it.
    Entity monster = spawn({2, 0, 0});
    step(2);
    learn(HuoJianQiang, 1,
          {.bullet_num = 1,
           .bullet_size = 1,
           .bullet_speed = 8,
           .bullet_sustainTime = 1,
           .repulse_distance = 5,
           .bullet_damageTimes = 1,
           .coolTime = 99});
    step(60);
    EXPECT_GT(fight.world->find<Transform>(monster)->pos.x, 2.1f);
}

TEST_F(Bullets, ACastThatThrowsNothingIsSilent) {
    step();  // plays what the fight began with
    // Sets the cool time to 0 to force a cast, and runs the emitter alone so that no other system
    // adds a sound. take() empties the queue, so each call counts the sounds of its own cast.
    auto sounds = [](SkillState& skill) {
        skill.cooldown = 0;
        SkillEmitterSystem(*fight.world, 1 / 60.0f);
        fight.world->playBack();
        return fight.world->requests<AudioDataRequest>().take().size();
    };
    SkillState& blades = learn(ZuanXinDing, 6, {.bullet_num = 2});  // they are made once
    EXPECT_EQ(sounds(blades), 1u);
    // The blades of the first cast are still there, so the second adds none and must not be heard.
    EXPECT_EQ(sounds(blades), 0u);
    // No monster has been spawned in this test, so these two have nobody to aim at.
    for (eSkillType needsMonsters : {ShanDianLian, MoZhang})
        EXPECT_EQ(sounds(learn(needsMonsters, 1, {.bullet_num = 1})), 0u);
}

TEST_F(Bullets, CloudSwordsAlsoFlyAsideEveryFewCasts) {
    // In a cast with fans aside five times `main` appear, the usual ones and four more lots: 10
    // instead of 2 for both rows. The super form makes 2 out of a bullet_num of 1, and its casts
    // aside come after 4 and 6 in turn instead of after every 5.
    struct {
        int starLv, num, main;
        std::vector<int> aside;  // casts that bring four more fans
    } rows[] = {{1, 2, 2, {5, 10, 15, 20}}, {6, 1, 2, {4, 10, 14, 20}}};
    for (auto& row : rows) {
        restart();
        // No cool time is given, so each step is a cast. A life of 99 s keeps all swords to the
        // end, and the growth of the count is what the last cast threw.
        learn(NewQingYunJian, row.starLv, {.bullet_num = row.num, .bullet_size = 99, .bullet_sustainTime = 99});
        for (int cast = 1, before = 0; cast <= 20; cast++) {
            step();
            fight.world->playBack();
            int all = count<NewQYJComponentData>() + count<NewQYJ2ComponentData>() + count<NewQYJSuperComponentData>();
            bool aside = contains(row.aside, cast);
            EXPECT_EQ(all - std::exchange(before, all), aside ? 5 * row.main : row.main) << "cast " << cast;
        }
    }
}

// An arc between two places of one height takes 2 × √(2 × 2 / 19.8) = 0.9 s.
TEST_F(Bullets, ABombHopsInWholeArcsEvenOnTheSpot) {
    spawn({3, 0, 0});
    learn(XiGuaZhaDan, 1,
          {.bullet_num = 1, .bullet_size = 1, .bullet_sustainTime = 9, .bullet_damageTimes = 2, .coolTime = 99});
    // An arc takes 54 steps, and the counts are taken at 30, 84, 138 and 192, in the middle of an
    // arc and far from a landing. Two damage times allow two more hops after the first landing,
    // three blasts in all.
    for (int landed = 0; landed <= 3; landed++) {
        step(landed ? 54 : 30);
        EXPECT_EQ(count<SkillBoomComponentData>(), landed);
    }
    // Another 60 steps are longer than an arc, so a fourth hop would show here.
    step(60);
    EXPECT_EQ(count<SkillBoomComponentData>(), 3);
    EXPECT_EQ(count<XGZDComponentData>(), 0);
}

// On a long way it moves by a third of a unit in a step, past a point that it must come near.
TEST_F(Bullets, ABombLandsHoweverFarItFlies) {
    for (Vec3 far : {Vec3{9, -10, 0}, Vec3{12, -12, 0}, Vec3{13, 14, 0}, Vec3{-14, 9, 0}}) {
        restart();
        spawn(far);
        learn(XiGuaZhaDan, 1, {.bullet_num = 1, .bullet_size = 1, .bullet_sustainTime = 9, .coolTime = 99});
        // 2.7 seconds in steps as long as the longer usual frames, since a longer step carries the
        // bomb further past its goal. A bomb that missed it would still be flying, with 9 s to
        // live.
        for (int i = 0; i < 150; i++) fight.world->step(0.018f);
        EXPECT_EQ(count<SkillBoomComponentData>(), 1) << far.x << ' ' << far.y;
    }
}

TEST_F(Bullets, ABlastIsHalfAsStrongInItsOuterHalfUnlessItIsSuper) {
    // The blast below is at the first monster and reaches 4. The second is 3.5 away, in the outer
    // half that begins at 2, and the third is 7 away, out of reach.
    Entity struck[] = {spawn({5, 5, 0}), spawn({5, 8.5f, 0}), spawn({5, 12, 0})};
    step(2);
    for (bool fades : {true, false}) {
        // The same monsters take both blasts, so each loss is measured from the hit points just
        // before.
        int before[3];
        for (int i = 0; i < 3; i++) before[i] = fight.world->find<MonsterData>(struck[i])->hp;
        // Made directly, without a skill, so this blast is the only source of damage.
        fight.world->later().make(
            Transform{.pos = {5, 5, 0}},
            SkillBoomComponentData{{.damageInfo = {Common, Common, 100, 100}}, SkillNone, 4, true, fades});
        step(3);
        for (int i = 0; i < 3; i++)
            EXPECT_NEAR(before[i] - fight.world->find<MonsterData>(struck[i])->hp,
                        i == 2       ? 0
                        : i && fades ? 50
                                     : 100,
                        5)
                << i << fades;
    }
}

TEST_F(Bullets, FireworksOpenOnTheNearestMonsterOrWalkAroundTheHero) {
    spawn({2, 1, 0});
    step(6);
    // The cast of three puts one shell on the monster and the others at 30° and 60°. The casts of
    // four and five go round in steps of 30°, and each continues where the one before it ended:
    // after 120° comes 150°, and after 360° comes 30° again.
    struct {
        int number;
        std::vector<int> degrees;  // 0 for the one on the monster
    } casts[] = {{3, {0, 30, 60}}, {4, {30, 60, 90, 120}}, {4, {150, 180, 210, 240}}, {5, {270, 300, 330, 360, 30}}};
    auto& skill = learn(YanHuoZhu, 1, {.bullet_num = 0});
    for (auto& [number, degrees] : casts) {
        skill.data.bullet_num = number;
        skill.cooldown = 0;
        step();
        fight.world->playBack();
        size_t shells = 0;
        for (auto [self, shell] : fight.world->each<SkillYHZComponentData>()) {
            if (shell.bMove) continue;
            ASSERT_LT(shells, degrees.size());
            int angle = degrees[shells++];
            EXPECT_EQ(shell.isToTarget, angle == 0);
            // Shells around the hero open 3 units from him. The one for the monster is compared
            // with the monster's own place.
            EXPECT_LT(distance(shell.tangetPos, angle ? directionOf(float(angle)) * 3 : Vec3{2, 1, 0.0001f}), 0.01f)
                << number << " " << angle;
            // Removed so that the next cast finds only its own shells. The removal is queued, so
            // the loop can go on over the rest.
            fight.world->later().destroy(self);
        }
        EXPECT_EQ(shells, degrees.size());
    }
}

TEST_F(Bullets, AFireworkBurnsAsOftenOnEveryScreen) {
    // Two frame lengths used in turn: those of screens with 60 and 120 frames a second, and an
    // uneven pair.
    for (auto [one, other] : {std::pair{1 / 60.0f, 1 / 60.0f}, {1 / 120.0f, 1 / 120.0f}, {0.0151f, 0.0178f}}) {
        restart();
        Entity monster = spawn({2, 1, 0});
        step(6);
        learn(YanHuoZhu, 1,
              {.bullet_num = 1,
               .bullet_size = 1,
               .bullet_speed = 14,
               .bullet_sustainTime = 2.5f,
               .coolTime = 99,
               .hitBoxDelay = 0.5f});
        // Both steps count towards the five seconds, so each pair plays the same time in a
        // different number of steps. The number of hits must not depend on that: a burn counted in
        // frames would double at 120.
        for (float time = 0; time < 5; time += one + other) fight.world->step(one), fight.world->step(other);
        EXPECT_EQ(hits(monster), 6) << one;
    }
}

TEST_F(Bullets, OneFireAuraFollowsWhatItsSkillBecomes) {
    auto& skill = learn(ShenHuoZhao, 1, {.bullet_num = 1, .bullet_sustainTime = 99});
    // Written into the running skill one after another. The third level changes nothing but the
    // damage, and the last is the super form.
    struct {
        int star, damage;
        float size;
    } levels[] = {{1, 10, 1}, {2, 12, 1.5f}, {2, 15, 1.5f}, {6, 30, 2}};
    for (auto& [star, damage, size] : levels) {
        skill.data.starLv = star, skill.data.damage = damage, skill.data.bullet_size = size;
        step(60);
        // No cool time is given, so the skill may cast again and again during these 60 steps, and
        // still must not add a second aura. The test stops here otherwise, as one() below expects
        // a single one.
        ASSERT_EQ(count<SkillSHZComponentData>(), 1);
        auto& aura = fight.world->one<SkillSHZComponentData>();
        EXPECT_EQ(aura.damageInfo.damage, damage);
        EXPECT_EQ(aura.scale, size);
    }
}

TEST_F(Bullets, ASuperStarStrikesAroundItAndLeavesTwoEchoes) {
    // From the star at (5, 5) these are 0, 1.5, 2 and 3 away. With a scale of 2 it strikes the
    // first three, the one on the edge included.
    Entity struck[] = {spawn({5, 5, 0}), spawn({5, 6.5f, 0}), spawn({3, 5, 0}), spawn({5, 8, 0})};
    SDXXComponentData star;
    star.createPos = {5, 5, 0}, star.scale = 2, star.liveTime = 1, star.super = true;
    star.damageInfo = {Common, Common, 25, 60};
    star.landing = star.onNearest;
    // From here the first monster is the nearest, 1.4 away, so a star that lands on the nearest
    // comes down on it.
    fight.self().pos = {6, 4, 0};  // beside the first
    fight.world->later().copy(templates["ShuangDongXinXing6Entity"], star);
    step(3);
    for (Entity monster : struck) EXPECT_EQ(fight.world->has<SkillHitData>(monster), monster != struck[3]);
    // The star itself and its two echoes. Each of the three ends in a blast, counted below.
    EXPECT_EQ(count<SDXXComponentData>(), 3);
    step(90);
    EXPECT_EQ(count<SDXXComponentData>(), 0);
    ASSERT_EQ(count<SkillBoomComponentData>(), 3);
    for (auto [self, last] : fight.world->each<SkillBoomComponentData>()) {
        // Two fifths of what the star carries: 10 of 25, and 24 of 60 for a boss.
        EXPECT_EQ(last.damageInfo.damage, 10);
        EXPECT_EQ(last.damageInfo.bossDamage, 24);
    }
}

TEST_F(Bullets, StarsBringMoreForTheirOwnKindOfHero) {
    spawn({3, 0, 0});
    // Hero, stars, and the additional stars expected. Hero 1 isn't the skill's extraHeroId. Hero 2
    // gets two more with two stars, but none with six, for which the list of two skills has no
    // entry.
    for (auto [hero, stars, children] : {std::array{1, 2, 0}, {2, 2, 2}, {2, 6, 0}}) {
        fight.self().typeID = hero, fight.self().Starlvl = stars;
        auto& skill = learn(ShuangDongXinXing, 1, {.bullet_num = 2, .bullet_sustainTime = 9, .coolTime = 99});
        skill.data.extraHeroId = 2;
        skill.data.extraSkillId = Int6::FromList(std::vector{6117001, 6117002});
        for (int id : {6117001, 6117002}) fight.self().extraSkills[id] = ecsSkill(config().skills[id]);
        step(6);
        EXPECT_EQ(count<SDXXComponentData>(), 2 + children) << hero << " " << stars;
        // The rows share one battle, so the stars of this one must be gone before the next is
        // counted.
        for (auto [self, star] : fight.world->each<SDXXComponentData>()) fight.world->later().destroy(self);
        fight.world->playBack();
    }
}

TEST_F(Bullets, WheelsBurnWhatCanBeDestroyedOfWhatIsThrownAtTheHero) {
    int skills[2];
    // Finds one monster skill of each kind in the design tables, at index 1 if its bullets can be
    // destroyed and at 0 if not. The last row of a kind wins.
    for (const sm_monster_Skill& row : config().monster_Skill) skills[row.bullet_destructible] = row.skillId;
    Entity shots[2];
    for (int destructible : {0, 1}) {
        // The shots stand still at y = -2 and y = 2 and would live for 99 s, so one that is gone
        // after two seconds was burnt by the wheel.
        MonsterBulletData shot{
            .ecsMonsterSkill = skills[destructible], .liveTime = 99, .bMove = true, .Immovable = true};
        shots[destructible] =
            fight.world->later().copy(templates["skill11002"], shot, Transform{.pos = {0, destructible * 4 - 2.f, 0}});
    }
    learn(FengHuoLun, 1,
          {.bullet_num = 1, .bullet_size = 1, .bullet_speed = 360, .bullet_sustainTime = 3, .coolTime = 99});
    step(120);
    EXPECT_TRUE(fight.world->alive(shots[0]));
    EXPECT_FALSE(fight.world->alive(shots[1]));
    // Four seconds in all, past the wheel's three.
    step(120);
    EXPECT_EQ(count<SkillFHLComponentData>(), 0);
}

TEST_F(Bullets, TheSuperStaffStrikesHeavilyEveryFewSweepsInTheHandsOfItsHero) {
    // Twelve casts of two staffs are 24 sweeps. One star uses the first emit_number, 6, and gives
    // 24 / 6 = 4 strikes; three stars use the third, 2, and give 12. The other rows each lack one
    // condition: the super level, the right hero, or a star.
    struct {
        const char* what;
        int starLv, hero, stars, strikes;  // in twelve casts of two staffs
    } rows[] = {{"one star", 6, 7, 1, 4},
                {"three stars", 6, 7, 3, 12},
                {"not super yet", 5, 7, 1, 0},
                {"another hero", 6, 1, 1, 0},
                {"without a star", 6, 7, 0, 0}};
    for (auto& row : rows) {
        restart();
        spawn({3, 0, 0});
        fight.self().typeID = row.hero, fight.self().Starlvl = row.stars;
        EcsSkillMo& skill = learn(JinGuBang, row.starLv, {.bullet_num = 2, .bullet_size = 1}).data;
        skill.extraHeroId = 7;
        skill.extraSkillId = {{5099001, 5099002, 5099003}}, skill.emit_number = {{6, 4, 2}};
        for (int id : {5099001, 5099002, 5099003}) fight.self().extraSkills[id] = ecsSkill(config().skills[id]);
        int strikes = 0;
        for (int cast = 0; cast < 12; cast++) {
            int before = count<SkillJGB99ComponentData>();
            step();
            fight.world->playBack();
            strikes += count<SkillJGB99ComponentData>() - before;
        }
        EXPECT_EQ(strikes, row.strikes) << row.what;
    }
}

// The skill stands in the design tables for hero 5; its wave starts on her, and passes the monster on both ways.
TEST_F(Bullets, TheWhiteHeronsSlashHasAWaveThatComesBack) {
    Entity monster = spawn({2, 0, 0});
    step(2);
    fight.self().typeID = 5, fight.self().Starlvl = 1;
    fight.self().extraSkills[6106001] = ecsSkill(config().skills[6106001]);
    // With a bullet_num of 0 the skill itself throws nothing, so the waves counted below are those
    // of the hero's extra skill.
    EcsSkillMo& skill = learn(ZhanLongJue, 1, {.bullet_num = 0, .coolTime = 99}).data;
    skill.extraHeroId = config().skills[6006001].extraHeroId;
    skill.extraSkillId = Int6::FromList(config().skills[6006001].extraSkillId);
    float furthest = 0, last = 0;
    for (int i = 0; i < 110; i++) {
        step();
        // `last` ends as the place where the wave was last seen moving, `furthest` as its turning
        // point. Being near 0 at the end shows that it came back rather than vanished out there.
        for (auto [self, at, wave] : fight.world->each<Transform, SkillZLJComponentData>())
            if (wave.bMove) furthest = std::max(furthest, last = at.pos.x);
    }
    EXPECT_NEAR(furthest, 3.75f, 0.2f);
    EXPECT_NEAR(last, 0, 0.8f);
    EXPECT_EQ(count<SkillZLJComponentData>(), 0);
    EXPECT_GT(lostHp(monster), 0);
}

TEST_F(Bullets, AStormHitsWhoEntersAndThenOneOfThoseInsideAtATime) {
    for (int starLv : {3, 4}) {
        restart();
        std::vector<Entity> inside;
        for (int i = 0; i < 3; i++) inside.push_back(spawn({0.1f * float(i), 1, 0}));
        step(2);
        learn(LiuShaManTian, starLv,
              {.bullet_num = 1, .bullet_size = 3, .bullet_sustainTime = 1.9f, .coolTime = 99, .hitBoxDelay = 0.5f});
        int most = 0;
        for (int i = 0; i < 115; i++) step(), most = std::max(most, count<LSMTXiaoComponentData>());
        // Small storms come from level 4 on, and one at a time. The number is compared with a
        // bool, so 1 is expected for level 4 and 0 for level 3.
        EXPECT_EQ(most, starLv > 3) << "small storms";
        // The hits of a small storm would mix with those counted below.
        if (starLv > 3) continue;
        int all = 0;
        for (Entity monster : inside) all += hits(monster);
        // Each of the three is hit once on entering. After that one of them is hit every 0.5 s,
        // which fits three times into 1.9 s; if all were hit each time, it would be 12.
        EXPECT_EQ(all, 3 + 3);
    }
}

TEST_F(Bullets, AFlyingSwordGoesFromOneToTheNextAndLeavesTheScreenAlone) {
    // The third is far above the screen, where the sword must not go even though it has hits left.
    Entity left = spawn({-2, 0, 0}), right = spawn({2, 0, 0}), unseen = spawn({0, 30, 0});
    step(2);
    learn(Feijian, 1,
          {.bullet_num = 1,
           .bullet_size = 1,
           .bullet_speed = 12,
           .bullet_sustainTime = 20,
           .bullet_damageTimes = 6,
           .coolTime = 99});
    step(600);
    // The six damage times are used up within these ten seconds. The sword must then be gone,
    // although it could live for 20.
    EXPECT_EQ(hits(left) + hits(right), 6);
    EXPECT_NEAR(hits(left), 3, 1);
    EXPECT_EQ(hits(unseen), 0);
    EXPECT_EQ(count<SkillFeiJianComponentData>(), 0);
}

TEST_F(Bullets, ACompletedIceConeBreaksIntoShardsAndSendsAnotherAfterTheNextMonster) {
    // The three stages: level 1 has only the cone, level 2 adds three shards, and level 5 also
    // sends a cone to the next monster.
    for (int starLv : {1, 2, 5}) {
        restart();
        spawn({2, 0, 0});
        Entity next = spawn({3, 3, 0});
        step(2);
        learn(BingZhui, starLv,
              {.bullet_num = 1,
               .bullet_size = 1,
               .bullet_speed = 10,
               .bullet_sustainTime = 2,
               .bullet_damageTimes = 1,
               .coolTime = 99});
        int shards = 0;
        for (int i = 0; i < 60; i++) {
            // The shards don't last until the end, so their largest number is kept. Each carries a
            // third of the cone's damage, 100 / 3 = 33 as an integer.
            step(), shards = std::max(shards, count<BZ2ComponentData>());
            for (auto [self, shard] : fight.world->each<BZ2ComponentData>()) EXPECT_EQ(shard.damageInfo.damage, 33);
        }
        EXPECT_EQ(shards, starLv > 1 ? 3 : 0);
        EXPECT_EQ(lostHp(next) > 0, starLv == 5) << starLv;
    }
}

TEST_F(Bullets, OneHeroAddsABlastWithoutTheDebuffsOfHisSkills) {
    struct {
        eSkillType type;
        int hero;
        bool added;
    } rows[] = {{MoZhang, 6, true}, {MoZhang, 1, false}, {YaoHuYiHuo, 6, true}, {YaoHuYiHuo, 1, false}};
    for (auto& row : rows) {
        restart();
        spawn({2, 0, 0});
        step(2);
        fight.self().typeID = row.hero, fight.self().Starlvl = 1;
        fight.self().extraSkills[6110001] = ecsSkill(config().skills[6110001]);
        EcsSkillMo& skill = learn(row.type, 1,
                                  {.bullet_num = 1,
                                   .bullet_size = 1,
                                   .bullet_speed = row.type == MoZhang ? 10.0f : 360.0f,
                                   .bullet_sustainTime = 4,
                                   .bullet_damageTimes = 1,
                                   .coolTime = 99,
                                   .debuffs = {{{2, 100}}}})
                                .data;
        skill.extraHeroId = 6, skill.extraSkillId = {{6110001}};
        bool added = false;
        // The added blast is known by its type MoZhang, also when a fox fire has called it up. The
        // fox fire's own last blast has another type and isn't mistaken for it. The first debuff
        // must be empty, though the skill that casts was given one.
        auto look = [&] {
            step();
            for (auto [self, blast] : fight.world->each<SkillBoomComponentData>())
                if (blast.skillType == MoZhang) {
                    added = true;
                    EXPECT_EQ(blast.debuffs[0].id, 0);
                }
        };
        // 250 steps are 4.2 s, just over the life of 4 s, so the fox fire's last blast is still
        // there to be counted. Those of MoZhang are long over.
        for (int i = 0; i < 250; i++) look();
        EXPECT_EQ(added, row.added) << row.type << ' ' << row.hero;
        EXPECT_EQ(count<SkillBoomComponentData>() > 0, row.type == YaoHuYiHuo) << "a fox fire ends with a blast";
    }
}

TEST_F(Bullets, ASuperCrescentShedsEightOthersEveryTwoSeconds) {
    learn(XinYueFeiWu, 6,
          {.bullet_num = 1, .bullet_size = 1, .bullet_speed = 3, .bullet_sustainTime = 9, .coolTime = 99});
    // 115 steps are 1.9 s, just short of the first shedding, and 15 more make 2.2 s, just past it.
    step(115);
    EXPECT_EQ(count<SkillXYFWSonComponentData>(), 0);
    step(15);
    EXPECT_EQ(count<SkillXYFWSonComponentData>(), 8);
}

TEST_F(Bullets, AnAuraBurnsInTurnsAndAStormHoldsWhomItCatches) {
    Entity inside = spawn({0.8f, 0, 0});
    step(2);
    learn(ShenHuoZhao, 1, {.bullet_num = 1, .bullet_size = 2, .bullet_sustainTime = 99, .hitBoxDelay = 0.5f});
    step(180);
    // Three seconds with a turn every 0.5 s give 6; one more or less depends on when the first
    // turn falls.
    EXPECT_NEAR(hits(inside), 6, 1);
    learn(LiuShaManTian, 1,
          {.bullet_num = 1,
           .bullet_size = 1,
           .bullet_sustainTime = 3,
           .coolTime = 99,
           .debuffs = {{{6, 100}}},
           .hitBoxDelay = 1});
    int held = 0;
    // Adds up the mark of being held over 180 steps. More than 60 means that the storm keeps hold
    // of the monster and doesn't just touch it once.
    for (int i = 0; i < 180; i++) step(), held += fight.world->find<MonsterData>(inside)->attractBuff;
    EXPECT_GT(held, 60);
}

// The body of a boss is large, so a blast needs to reach only its edge.
TEST_F(Bullets, WhatTouchesABossReachesHim) {
    // Both have a body of radius 2, and the blast of radius 1 is 2.5 from their middle. Measured
    // to the edge of the body the gap is 0.5, so the boss is struck; for the small one the middle
    // counts, and it is out of reach.
    for (int type : {SmallMonster, Boss}) {
        restart();
        Entity far = spawn({5, 5, 0});
        fight.world->find<MonsterData>(far)->monsterType = type;
        fight.world->find<Collider>(far)->radius = 2;
        SDXXComponentData star;
        star.createPos = {5, 7.5f, 0}, star.scale = 1, star.liveTime = 1, star.super = true;
        star.landing = star.onCreatePos;
        star.damageInfo = {Common, Common, 100, 100};
        auto lost = [&, before = 0]() mutable {
            step(4);
            int now = lostHp(far);
            return now - std::exchange(before, now);
        };
        // The same place and reach are tried twice, first with a plain blast and then with a
        // falling star, as each finds its victims in its own way.
        fight.world->later().make(Transform{.pos = star.createPos}, SkillBoomComponentData{star, SkillNone, 1, true});
        EXPECT_NEAR(lost(), type == Boss ? 100 : 0, 5);
        fight.world->later().copy(templates["ShuangDongXinXing6Entity"], star);
        EXPECT_NEAR(lost(), type == Boss ? 100 : 0, 5);
    }
}

TEST_F(Bullets, EachLevelOfTheFireWheelsHurtsALargeMonsterThatHasReachedTheHeroMore) {
    int last = 0;
    for (int level = 1; level <= 6; level++) {
        restart();
        Entity big = spawnMonster(*fight.world, {.id = 2102003, .at = {1, 0, 0}});
        step(2);
        MonsterData& monster = *fight.world->find<MonsterData>(big);
        monster.hp = 1 << 30, monster.moveSpeed = 0;
        EcsSkillMo skill = ecsSkill(config().skills[6008000 + level]);
        // The damage as for an attack of 1000, so the levels differ by their atkRate as well as by
        // the other values of their rows.
        skill.damage = int(1000 * config().skills[6008000 + level].atkRate);
        fight.skills = {{.data = skill}};
        // A whole minute, so that many turns of the wheels even out chance. Each level must then
        // do strictly more than the one before it.
        step(60 * 60);
        EXPECT_GT(lostHp(big), last) << level;
        last = lostHp(big);
    }
}
