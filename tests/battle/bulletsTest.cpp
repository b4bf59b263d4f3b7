// Rules of single bullet kinds, with results worked out by hand.
#include <gtest/gtest.h>

#include "battle/controller/entry.hpp"
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/monsters/spawn.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/fight.hpp"
#include "battle/skills.hpp"
#include "tests/battle/autoFight.hpp"
#include "tests/folder.hpp"

namespace {
// Around an unhurt hero without skills stand only the monsters that a test puts there. They never fall.
struct Bullets : testing::Test {
    OwnFolder folder;
    Bullets() { horde(0, 1); }
    ~Bullets() { endBattle(); }
    static void anew() {
        endBattle();
        horde(0, 1);
    }
    static void step(int count = 1) {
        for (; count > 0; count--) fight.world->step(1 / 60.0f);
    }
    static Entity spawn(Vec3 at) {
        Entity made = spawnMonster(*fight.world, {.id = 1101001, .at = at});
        fight.world->playBack();
        MonsterData& monster = *fight.world->find<MonsterData>(made);
        monster.hp = monster.maxHP = 1 << 30;
        monster.moveSpeed = 0;
        return made;
    }
    // A skill that fires as soon as it is there.
    template <class State>
    static State& learn(int starLv, const EcsPetSkill& values) {
        State state;
        EcsSkillMo& skill = state.skillData = {values};
        skill.typeId = State::type, skill.damage = 100, skill.starLv = starLv, skill.supperLv = 6;
        Entity owner = fight.world->later().copy({}, state);
        fight.world->playBack();
        return *fight.world->find<State>(owner);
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
    fight.camera = {.screenLeft = -4, .screenRight = 4, .screenBottom = -8, .screenTop = 8};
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
    struct {
        int starLv, hits, monsters, struck;
    } rows[] = {{1, 3, 8, 3}, {6, 3, 8, 6}, {1, 5, 2, 2}, {1, 0, 2, 1}};
    for (auto& row : rows) {
        anew();
        std::vector<Entity> all;
        for (int i = 0; i < row.monsters; i++) all.push_back(spawn({2 + float(i), 0, 0}));
        step(2);
        learn<SkillShanDianLianMo>(
            row.starLv, {.bullet_num = 1, .bullet_sustainTime = 0.3f, .bullet_damageTimes = row.hits, .coolTime = 99});
        step(60);
        for (int i = 0; i < row.monsters; i++) {
            int lost = (1 << 30) - fight.world->find<MonsterData>(all[size_t(i)])->hp;
            EXPECT_NEAR(lost, i < row.struck ? 100 : 0, 5) << "monster " << i << " of " << row.monsters;
        }
        EXPECT_EQ(count<SDLComponentData>(), 0);
        EXPECT_EQ(count<FollowComponentData>(), 0);
    }
}

TEST_F(Bullets, BladesStayGrowWithTheirSkillAndStrikeALoneBossAgainAndAgain) {
    Entity boss = spawn({3, 0, 0});
    fight.world->find<Collider>(boss)->radius = 1.2f;
    auto& skill = learn<SkillZuanXinDingMo>(
        6, {.bullet_num = 2, .bullet_size = 1, .bullet_speed = 10, .bullet_sustainTime = 1, .coolTime = 0.5f});
    auto lost = [&, before = 1 << 30]() mutable {
        step(300);
        int hp = fight.world->find<MonsterData>(boss)->hp;
        return std::exchange(before, hp) - hp;
    };
    int first = lost();
    EXPECT_GT(first, 500);
    EXPECT_EQ(count<SkillHLZXJComponentData>(), 2);
    skill.skillData.damage *= 10;
    EXPECT_GT(lost(), 5 * first);
    EXPECT_EQ(count<SkillHLZXJComponentData>(), 2);
}

TEST_F(Bullets, CloudSwordsAlsoFlyAsideEveryFewCasts) {
    struct {
        int starLv, num, main;
        std::vector<int> aside;  // casts that bring four more fans
    } rows[] = {{1, 2, 2, {5, 10, 15, 20}}, {6, 1, 2, {4, 10, 14, 20}}};
    for (auto& row : rows) {
        anew();
        learn<SkillNewQingYunJianMo>(row.starLv, {.bullet_num = row.num, .bullet_size = 99, .bullet_sustainTime = 99});
        for (int cast = 1, before = 0; cast <= 20; cast++) {
            step();
            fight.world->playBack();
            int all = count<NewQYJComponentData>();
            bool aside = std::ranges::count(row.aside, cast);
            EXPECT_EQ(all - std::exchange(before, all), aside ? 5 * row.main : row.main) << "cast " << cast;
        }
    }
}
