// Every active skill of the tables does what a player learns it for.
#include <gtest/gtest.h>

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/monsters/spawn.hpp"
#include "battle/fight.hpp"
#include "battle/templates.hpp"
#include "config/store/store.hpp"
#include "tests/battle/autoFight.hpp"

TEST(ActiveSkills, HurtAHordeWithinTenSecondsAtEveryLevel) {
    loadDesignTables();
    for (const sm_skills& row : config().skills) {
        if (row.skillType != 1 || !row.rarety) continue;  // without a weight it is another skill's extra
        horde(100, 0.8f);
        fight.isFightStarted = true;
        gate.self.skill_zhudong = {row.skillId};
        publishAll(gate.self);
        for (int step = 0; step < 600; step++) fight.world->step(1 / 60.0f);
        EXPECT_GT(fight.skillHurt, 0) << row.name << " " << row.skillId;
        endBattle();
    }
}

namespace {
// A fight without monsters but those that a test sets: what happens is what its skills do.
struct Skills : testing::Test {
    Skills() { horde(0, 1); }
    ~Skills() { endBattle(); }
    static World& world() { return *fight.world; }
    static void seconds(float time) {
        for (int steps = int(std::lround(time * 60)); steps > 0; steps--) world().step(1 / 60.0f);
    }
    static Entity monster(Vec3 at) {
        Entity made = spawnMonster(world(), {.id = 1101001, .at = at});
        world().playBack();
        MonsterData& data = *world().find<MonsterData>(made);
        data.moveSpeed = 0;
        data.hp = 1 << 30;
        return made;
    }
    template <class Skill>
    static Skill& learn(const EcsSkillMo& values) {
        Skill skill;
        skill.skillData = values;
        Entity made = world().later().make(skill);
        world().playBack();
        return *world().find<Skill>(made);
    }
    template <class Component>
    static int count() {
        int all = 0;
        for ([[maybe_unused]] auto one : world().each<Component>()) all++;
        return all;
    }
    static EcsSkillMo values(int star, int number) {
        EcsSkillMo made;
        made.starLv = star, made.supperLv = 6, made.bullet_num = number;
        made.damage = 10, made.bullet_size = 1, made.bullet_sustainTime = 10, made.coolTime = 1000;
        return made;
    }
};
}  // namespace

// An arc between two places of one height takes 2 × √(2 × 2 / 19.8) = 0.9 s.
TEST_F(Skills, ABombHopsInWholeArcsEvenOnTheSpot) {
    monster({3, 0, 0});
    EcsSkillMo bomb = values(1, 1);
    bomb.bullet_damageTimes = 2;
    learn<SkillXiGuaZhaDanMo>(bomb);
    for (int landed = 0; landed <= 3; landed++) {
        seconds(landed ? 0.9f : 0.5f);
        EXPECT_EQ(count<SkillBoomComponentData>(), landed);
    }
    seconds(1);
    EXPECT_EQ(count<SkillBoomComponentData>(), 3);
    EXPECT_EQ(count<XGZDComponentData>(), 0);
}

TEST_F(Skills, FireworksOpenOnTheNearestMonsterOrWalkAroundTheHero) {
    monster({2, 1, 0});
    seconds(0.1f);
    struct {
        int number;
        std::vector<int> degrees;  // 0 for the one on the monster
    } casts[] = {{3, {0, 30, 60}}, {4, {30, 60, 90, 120}}, {4, {150, 180, 210, 240}}, {5, {270, 300, 330, 360, 30}}};
    auto& skill = learn<SkillYanHuoZhuMo>(values(1, 0));
    for (auto& [number, degrees] : casts) {
        skill.skillData.bullet_num = number;
        skill.skillCD = 0;
        world().step(1 / 60.0f);
        world().playBack();
        size_t shells = 0;
        for (auto [self, shell] : world().each<SkillYHZComponentData>()) {
            if (shell.bMove) continue;
            ASSERT_LT(shells, degrees.size());
            int angle = degrees[shells++];
            EXPECT_EQ(shell.isToTarget, angle == 0);
            EXPECT_LT(distance(shell.tangetPos, angle ? directionOf(float(angle)) * 3 : Vec3{2, 1, 0.0001f}), 0.01f)
                << number << " " << angle;
            world().later().destroy(self);
        }
        EXPECT_EQ(shells, degrees.size());
    }
}

TEST_F(Skills, OneFireAuraFollowsWhatItsSkillBecomes) {
    auto& skill = learn<SkillShenHuoZhaoMo>(values(1, 1));
    struct {
        int star, damage;
        float size;
    } levels[] = {{1, 10, 1}, {2, 12, 1.5f}, {2, 15, 1.5f}, {6, 30, 2}};
    for (auto& [star, damage, size] : levels) {
        skill.skillData.starLv = star, skill.skillData.damage = damage, skill.skillData.bullet_size = size;
        seconds(1);
        ASSERT_EQ(count<SkillSHZComponentData>(), 1);
        auto& aura = world().one<SkillSHZComponentData>();
        EXPECT_EQ(aura.damageInfo.damage, damage);
        EXPECT_EQ(aura.scale, size);
    }
}

TEST_F(Skills, ASuperStarStrikesAroundItAndLeavesTwoEchoes) {
    Entity struck[] = {monster({5, 5, 0}), monster({5, 6.5f, 0}), monster({3, 5, 0}), monster({5, 8, 0})};
    SDXXComponentData star;
    star.createPos = {5, 5, 0}, star.scale = 2, star.liveTime = 1, star.super = true;
    star.damageInfo = {Common, Common, 25, 60};
    star.landing = star.onNearest;
    fight.self().nearMonsterInfo.monsterData.pos = star.createPos;
    world().later().copy(templates["ShuangDongXinXing6Entity"], star);
    seconds(0.05f);
    for (Entity monster : struck) EXPECT_EQ(world().has<SkillHitData>(monster), monster != struck[3]);
    EXPECT_EQ(count<SDXXComponentData>(), 3);
    seconds(1.5f);
    EXPECT_EQ(count<SDXXComponentData>(), 0);
    ASSERT_EQ(count<SkillBoomComponentData>(), 3);
    for (auto [self, last] : world().each<SkillBoomComponentData>()) {
        EXPECT_EQ(last.damageInfo.damage, 10);
        EXPECT_EQ(last.damageInfo.bossDamage, 24);
    }
}

TEST_F(Skills, StarsBringMoreForTheirOwnKindOfHero) {
    monster({3, 0, 0});
    EcsSkillMo skill = values(1, 2);
    skill.extraHeroId = 2;
    skill.extraSkillId = Int6::FromList(std::vector{6117001, 6117002});
    for (auto [hero, stars, children] : {std::array{1, 2, 0}, {2, 2, 2}, {2, 6, 0}}) {
        fight.self().playerTypeID = hero, fight.self().starLV = stars;
        learn<SkillShuangDongXinXingMo>(skill);
        seconds(0.1f);
        EXPECT_EQ(count<SDXXComponentData>(), 2 + children) << hero << " " << stars;
        for (auto [self, star] : world().each<SDXXComponentData>()) world().later().destroy(self);
        world().playBack();
    }
}
