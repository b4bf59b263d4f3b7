// A duel: each side's kills send monsters at the other one.
#include "battle/controller/offer.hpp"
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/templates.hpp"
#include "config/store/store.hpp"
#include "engine/draw/sheet.hpp"
#include "tests/battle/rules.hpp"

namespace {
// Sets two sides against each other on a battle without a screen and watches the monsters, bullets
// and hit points of both. The tests move the world by fixed steps of a sixtieth of a second; the
// controller, GateManager, runs only where a test calls it, so its own clock stands still
// otherwise. Hits, bombs and monsters go in as deferred changes or requests, which is why some
// steps lie between a cause and its check. Side 0 is the hero and side 1 the opponent, whose
// values are kept in gate.ai.
struct Duel : testing::Test {
    OwnFolder folder;
    Duel() {
        newPlayer("duel", 5);
        frameTime = {};
        FightProxy::current = {830011999, 0, E_FightModel::PvP, 0};
        startBattle();
        GateManager::startDuel(me);
        steps(2);
    }
    ~Duel() { endBattle(); }
    static void steps(int count) {
        for (; count > 0; count--) fight.world->step(1 / 60.0f);
    }
    static std::vector<Entity> sentAt(int side) {
        std::vector<Entity> all;
        for (auto [self, monster] : fight.world->each<MonsterData>())
            if (!monster.isDie && monster.chases == side) all.push_back(self);
        return all;
    }
    // Puts a hit far above the hit points of a monster on it in the name of a side. The hit is
    // deferred, so three steps pass until the monster is dead and those it sends stand on the
    // other side.
    static void kill(Entity monster, int by) {
        fight.world->later().add(monster,
                                 SkillHitData{{.damageInfo = {Seckill, Seckill, 1 << 30, 1 << 30}, .playerID = by}});
        steps(3);
    }
};
}  // namespace

TEST_F(Duel, BeginsWithOneMonsterForEachAndEveryKillSendsTwoMore) {
    steps(3);
    ASSERT_EQ(sentAt(0).size(), 1u);
    ASSERT_EQ(sentAt(1).size(), 1u);
    float away = distance(fight.world->find<Transform>(sentAt(1)[0])->pos, opponentsGround);
    EXPECT_TRUE(away >= 1.9f && away <= 4.1f) << away;
    steps(70);  // they stand for a second, and can't be hurt meanwhile
    // The hero's only monster dies, so his side is empty and the other has 1 + 2 = 3. The
    // opponent's kill below then brings the hero from 0 to 2.
    kill(sentAt(0)[0], 0);
    EXPECT_EQ(sentAt(0).size(), 0u);
    EXPECT_EQ(sentAt(1).size(), 3u);
    kill(sentAt(1)[0], 1);
    EXPECT_EQ(sentAt(0).size(), 2u);
}

TEST_F(Duel, BothHeroesDrawBackAndThenLeanForwardAsTheirOwnSkillsFire) {
    for (sPlayerAttribute& side : fight.sides) {
        float back = 0, ahead = 0, lean = 0;
        auto pass = [&](int count) {
            // The foes are put back beside him before each step, on the same side and in reach, so
            // that his skills keep firing and the lean has one sign for each movement.
            for (; count > 0; count--) {
                for (Entity foe : sentAt(side.playerId))
                    fight.world->find<Transform>(foe)->pos = side.pos + Vec3{3, 0, 0};
                steps(1);
                lean = fight.world->find<Sheet>(side.entity)->lean;
                back = std::min(back, lean), ahead = std::max(ahead, lean);
            }
        };
        pass(120);
        EXPECT_NEAR(back, -9, 1) << side.playerId;
        EXPECT_NEAR(ahead, 16, 1) << side.playerId;
        // Waits up to four seconds for a moment in which he is drawing back again, so that the
        // fall below interrupts the movement and the lean must still return to 0.
        for (int left = 240; left > 0 && lean > -5; left--) pass(1);
        side.hp = 0;
        pass(30);
        EXPECT_EQ(lean, 0) << "he has fallen as he drew back";
    }
}

TEST_F(Duel, EachSideHasItsOwnSkillsAndThrowsThemOnItsOwnGround) {
    // The fixture has already taken two steps. A new battle lets the opponent choose his skills
    // before the first one, so that his very first bombs are the ones looked at.
    endBattle();
    startBattle();
    GateManager::startDuel(me);
    GateBattlingSkill::SelectOneSkill(gate.ai, 6014001);
    GateBattlingSkill::SelectOneSkill(gate.ai, 6011002);
    steps(3);
    ASSERT_TRUE(fight.world->any<XGZDComponentData>());
    for (auto [self, bomb] : fight.world->each<XGZDComponentData>())
        EXPECT_LT(distance(bomb.targetPoint, opponentsGround), 5) << "though he comes only now";
    // The hero keeps his lance at level 1 while the opponent has taken 6011002, level 2: 1 +
    // playerID gives both. Skills that were shared between the sides would show the same level
    // twice.
    for (const SkillState& skill : fight.skills)
        if (skill.data.typeId == HuoJianQiang) EXPECT_EQ(skill.data.starLv, 1 + skill.playerID);
}

TEST_F(Duel, GoesOnAfterABomb) {
    steps(10);
    fight.world->requests<BombItemData>().push({});
    steps(1);
    // What the step has deferred is carried out here, since the sound is looked for before another
    // step would do so.
    fight.world->playBack();
    auto sounds = fight.world->requests<AudioDataRequest>().take();
    EXPECT_EQ(std::ranges::count(sounds, ZhaDan, &AudioDataRequest::skill), 1);
    // Kills send the next monsters, so a bomb that left both sides empty would end the exchange. A
    // second and a half later each has one again.
    steps(90);
    EXPECT_EQ(sentAt(0).size(), 1u);
    EXPECT_EQ(sentAt(1).size(), 1u);
}

TEST_F(Duel, TheOpponentStaysOnHisGroundAndHisFallIsAWin) {
    EXPECT_EQ(fight.side(1).hpMax, 100 * fight.self().hpMax);
    // 2000 steps are 33 seconds, enough for many changes of direction, and the bounds are checked
    // after each step and not just at the end.
    for (int i = 0; i < 2000; i++) {
        steps(1);
        Vec3 at = fight.side(1).pos;
        ASSERT_TRUE(std::abs(at.x) <= 8.6f && at.y >= 21.5f && at.y <= 38) << at.x << ' ' << at.y;
    }
    GateManager::AddAIHp(-1e9f);
    ASSERT_TRUE(gate.ending);
    EXPECT_TRUE(gate.ending->win);
}

// Twelve units lie between the two halves. A bullet that flies into them would soon hit in the other half.
TEST_F(Duel, AllThatIsFiredStaysInItsHalf) {
    fight.wander = {.moveTime = 1e9f, .direction = {0, -1, 0}};  // the opponent stands at the edge of his half
    for (const sm_skills& row : config().skills) {
        if (row.skillType != int(E_SkillType::Auto) || !row.rarety) continue;
        for (int side : {0, 1}) {
            EcsSkillMo skill = ecsSkill(row);
            // A small equal damage for all rows, given to both sides, so that bullets fly both
            // ways across the gap.
            skill.damage = 10;
            learn(side, skill);
        }
        bool strays = false;
        for (int i = 0; i < 300; i++) {
            // The first 100 steps clear the field every third step, which leaves bullets in flight
            // without a target; the other 200 let them find foes again.
            if (i < 100 && i % 3 == 0) fight.world->requests<BombItemData>().push({});  // nobody is left to turn to
            steps(1);
            for (auto [self, at, body] : fight.world->each<Transform, Collider>())
                if (at.scale > 0 && at.pos.z > -50 && body.layers & uint32_t(Layer::heroBullets))
                    strays |= at.pos.y > 12 && at.pos.y < 18;
        }
        EXPECT_FALSE(strays) << row.name << ' ' << row.skillId;
        // The skills of this row must not fire during the next one, or a stray would be blamed on
        // the wrong row.
        fight.skills.clear();
        fight.world->requests<BombItemData>().push({});  // each kill has sent two more: thousands would stand here
    }
}

TEST_F(Duel, TheOpponentLearnsAndIsSparedAndRevivedByHisEffectsToo) {
    GateBattlingInfo& side = gate.ai;
    auto before = side.skill_zhudong;
    // Just the experience that the first level asks for, so the change in his skills comes from
    // one level.
    GateManager::AddExpAi(config().gate_levelexp[1].requiredExp);
    EXPECT_NE(side.skill_zhudong, before);
    side.hp = side.hpMax();
    side.HeroBase.dec_damage = 30;
    GateManager::AddAIHp(-100);
    // Of the 100 points 70 arrive, as dec_damage is 30. He was filled up first, so the difference
    // to the maximum is the wound itself.
    EXPECT_NEAR(side.hpMax() - side.hp, 70, 1);
    for (const sm_predicate& effect : config().predicate)
        if (effect.actionType == "extraReliveTime") side.PredicateInss = {PredicateIns::From_sm(effect)};
    ASSERT_EQ(side.PredicateInss.at(0).Mo().actionType, "extraReliveTime");
    // Far more than he has, so without the effect this would end the fight as a win.
    GateManager::AddAIHp(-1e9f);
    EXPECT_GT(side.hp, 0);
    EXPECT_FALSE(gate.ending);
}

// Otherwise an opponent who is revived by an effect would stay invincible for ever.
TEST_F(Duel, TheOpponentsTimedEffectsEndAndHisSkillsFollowHisCounts) {
    gate.ai.AddBuff(5);
    publish(gate.ai);
    steps(2);
    EXPECT_TRUE(fight.side(1).isInvincible);
    // The world's clock jumps a minute, past the end of the effect, but nothing is taken from him
    // until the controller's update below looks at it.
    fight.world->goOnFrom(fight.world->time() + 60);
    gate.ai.HeroBase.atk *= 10;
    int before = 0, now = 0;
    // Multiplying by playerID drops the hero's skills, as his is 0, and counts the opponent's
    // once.
    for (const SkillState& skill : fight.skills) before += skill.playerID * skill.data.damage;
    ASSERT_GT(before, 0);
    // A little more than a second, so that the controller's work of each second is done once. It
    // ends the effect and brings the tenfold attack into skills that are already in the fight.
    GateManager::update(1.01f);
    steps(2);
    for (const SkillState& skill : fight.skills) now += skill.playerID * skill.data.damage;
    EXPECT_FALSE(fight.side(1).isInvincible);
    EXPECT_NEAR(now, 10 * before, 5);
}
