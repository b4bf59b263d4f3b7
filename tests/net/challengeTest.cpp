// The tower's skills, the boards and the world boss, with the local server.
#include <gtest/gtest.h>

#include <set>

#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "net/fightProxy.hpp"
#include "net/mailProxy.hpp"
#include "net/redDots.hpp"
#include "net/towerSkills.hpp"
#include "net/userProxy.hpp"
#include "net/worldBoss.hpp"
#include "player/equipment.hpp"
#include "player/heroView.hpp"
#include "server/game/kit.hpp"
#include "server/game/rivals.hpp"
#include "tests/calendar.hpp"
#include "tests/net/online.hpp"

using namespace FightProxy;

namespace {
// Each test starts with a player who has just signed in. If that fails, the assertion in SetUp()
// keeps the test's body from running.
struct Challenges : testing::Test, Online {
    void SetUp() override { ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "阿灯"))); }
    // Zero stands for an empty place and has no row in the table, so it is answered before the
    // lookup.
    static int typeId(int skill) { return skill ? config().skills[skill].typeId : 0; }
    // Settles a won fight without playing it. A failed assertion ends this helper, not the test
    // that called it.
    void win(int gate) {
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = gate, .seconds = 200, .killed = 600})));
    }
};
}  // namespace

TEST_F(Challenges, LockedTowerSkillsStayWhenTheOthersAreDrawnAgain) {
    // Tells whether a draw keeps the rules: six passive skills of different kinds, no active kind
    // twice, and an active skill in its super form exactly when one of the drawn passives combines
    // with it.
    auto fits = [](const ChallengeStateSkillInfo& info) {
        std::set<int> passives, actives;
        for (auto& skill : info.beidongSkillList) passives.insert(typeId(skill.typeId));
        EXPECT_EQ(passives.size(), 6u);
        for (auto& skill : info.zhudongSkillList) {
            if (!skill.typeId) continue;  // nothing was left to draw
            EXPECT_TRUE(actives.insert(typeId(skill.typeId)).second);
            auto levels = GetSkillListByTypeId(typeId(skill.typeId));
            bool combines = false;
            for (int partner : levels.front()->composeSkill) combines |= passives.contains(partner);
            // The super form is the last of a skill's levels. With six levels, a matching passive
            // demands levels[5], and without one the skill stops at levels[4].
            EXPECT_EQ(skill.typeId, levels[levels.size() - (combines ? 1 : 2)]->skillId);
        }
    };
    auto own = [] { return typeId(me.CurHero().Mo().skillId); };
    auto first = GetTowerGateSkillInfo();
    exchangeAll();
    fits(first);
    EXPECT_EQ(typeId(first.zhudongSkillList[0].typeId), own());
    EXPECT_TRUE(first.zhudongSkillList[0].isLock);
    EXPECT_EQ(first.remainTime, config().globalsettings.tower_daily_refreshChanceNum);

    int kept = first.beidongSkillList[3].typeId;
    auto locked = resultOf(ChangeTowerGateSkillLock(kept));
    ASSERT_TRUE(locked && locked->beidongSkillList[3].isLock);
    // Uses up the free draws. Whatever else changes, the locked passive and the kind of the hero's
    // own skill must survive each of them, and the count must fall by one.
    for (int left = first.remainTime; left > 0; left--) {
        auto drawn = resultOf(TowerRefreshSkills(true));
        ASSERT_TRUE(drawn);
        fits(*drawn);
        EXPECT_EQ(drawn->remainTime, left - 1);
        EXPECT_EQ(drawn->beidongSkillList[3].typeId, kept);
        EXPECT_EQ(typeId(drawn->zhudongSkillList[0].typeId), own());
    }

    // The copy is taken when no free draw is left and there isn't enough cash for a paid one. Both
    // ways are then refused, and comparing the whole player shows that nothing was booked before
    // the refusal.
    Player before = me;
    EXPECT_EQ(refusalOf(TowerRefreshSkills(true)), ErrCode::tower_refreshNo);
    EXPECT_EQ(refusalOf(TowerRefreshSkills(false)), ErrCode::notenough_cash_msg);
    EXPECT_EQ(me, before) << "a refused draw changes nothing";
    resultOf(MailProxy::SendTestingItems("2", "100"));
    ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    int cash = me.baseInfo.cash;
    ASSERT_TRUE(resultOf(TowerRefreshSkills(false)));
    EXPECT_EQ(me.baseInfo.cash, cash - towerRefreshPrice().count);

    for (const sm_hero& hero : config().hero)  // switches to a hero with another skill
        if (typeId(hero.skillId) != own() && hero.starLv == 1) {
            me.heros.Dic[hero.id] = {.Id = hero.id, .isUnlock = 1};
            me.heros.CurrentHeroId = hero.id;
            break;
        }
    auto changed = GetTowerGateSkillInfo();
    // The hero's own skill is locked in the first place, but it belongs to the hero: after the
    // switch the place must hold the new hero's skill, and the rest must still fit.
    EXPECT_EQ(typeId(changed.zhudongSkillList[0].typeId), own());
    fits(changed);
    exchangeAll();
}

TEST_F(Challenges, OnlyAPassiveSkillThatASuperFormNeedsIsItsPartner) {
    // The first two are levels of one active skill, below its super form and at it. The passive
    // counts as a partner for the super form alone, and an empty place (0) has none.
    constexpr int strong = 6011005, super = 6011006, partner = 7001005, other = 7003005;
    struct {
        int active, passive;
        bool isPartner;
    } rows[] = {{super, partner, true}, {super, other, false}, {strong, partner, false}, {0, partner, false}};
    for (auto& row : rows) {
        ChallengeStateSkillInfo info{.zhudongSkillList = {{.typeId = row.active}}};
        EXPECT_EQ(info.isPartner({.typeId = row.passive}), row.isPartner) << row.active << ' ' << row.passive;
    }
    constexpr int chosen = 6005006, needed = 7009005;  // the hero's own skill is locked anyway
    GetTowerGateSkillInfo();
    exchangeAll();
    // Place 0 belongs to the hero's own skill, so the chosen one goes to place 1. Of the two
    // passives only the second is needed by its super form, which is why the lock must reach that
    // one and leave the first open.
    me.gates.TowerGate.skill_zhudong[1] = chosen;
    me.gates.TowerGate.skill_beidong = {{0, other}, {1, needed}};
    auto kept = resultOf(ChangeTowerGateSkillLock(chosen));
    ASSERT_TRUE(kept && kept->zhudongSkillList[1].isLock);
    EXPECT_TRUE(kept->beidongSkillList[1].isLock && !kept->beidongSkillList[0].isLock) << "both are locked together";
}

TEST_F(Challenges, ThePlayerStandsAmongOthersAndClaimsEachHonourOnce) {
    auto start = resultOf(GetRankInfo(Board::gates));
    ASSERT_TRUE(start);
    EXPECT_FALSE(start->selfIsHasRank);
    win(11001);
    win(11002);
    for (Board board : {Board::gates, Board::fightPower}) {
        auto info = resultOf(GetRankInfo(board));
        ASSERT_TRUE(info && info->selfIsHasRank);
        ASSERT_EQ(info->rankInfo.size(), size_t(config().globalsettings.Rank_FightPower_ShowRank));
        std::set<std::string> names;
        for (size_t i = 0; i < info->rankInfo.size(); i++) {
            const Ins_rank& each = info->rankInfo[i];
            EXPECT_EQ(each.rank, int(i) + 1);
            // Scores may be equal but must not rise on the way down. The first row has nothing
            // above it to compare with.
            EXPECT_TRUE(!i || each.score <= info->rankInfo[i - 1].score);
            names.insert(each.name);
        }
        EXPECT_GT(names.size(), 40u) << "hardly anybody shares a name";
        EXPECT_EQ(info->selfRank.score, board == Board::gates ? 2 : me.FightPower());
        // The profile behind a row must tell the same as the board: the gates passed on one, the
        // fight power on the other. Otherwise a look at a rival would contradict his rank.
        auto seen = resultOf(GetUidEquipInfo(info->rankInfo[0].uid));
        ASSERT_TRUE(seen);
        EXPECT_EQ(board == Board::gates ? seen->gates.maxPassGateNumId() : seen->FightPower(),
                  int(info->rankInfo[0].score));
    }

    auto rows = honours(Board::gates, *resultOf(GetMainGateRankRewardInfo()));
    // Finish marks a reward that waits to be claimed, Draw one that has been taken. The same row
    // is read again below, after the claims.
    EXPECT_EQ(rows[0].type, Enum_RankRewardReceiveType::Finish);
    EXPECT_EQ(rows.back().type, Enum_RankRewardReceiveType::NotCompleted) << "no player can have got that far yet";
    EXPECT_TRUE(isHasRedTip_Rank());
    int cash = me.baseInfo.cash;
    ASSERT_TRUE(resultOf(ReceiveRankReward_MainGate(rows[0].key)));
    EXPECT_EQ(me.baseInfo.cash, cash + rows[0].reward[0].count);
    EXPECT_EQ(refusalOf(ReceiveRankReward_MainGate(rows[0].key)), ErrCode::rankReward_HasReceive);
    // A reward that hasn't been reached is refused with the same code as one that was already
    // claimed.
    EXPECT_EQ(refusalOf(ReceiveRankReward_MainGate(rows.back().key)), ErrCode::rankReward_HasReceive);
    // The dot covers both boards, so it goes out when the rewards of both are claimed.
    for (Board board : {Board::gates, Board::fightPower}) ASSERT_TRUE(resultOf(ReceiveRankReward(board)));
    EXPECT_FALSE(isHasRedTip_Rank());
    EXPECT_EQ(honours(Board::gates, *resultOf(GetMainGateRankRewardInfo()))[0].type, Enum_RankRewardReceiveType::Draw);
    EXPECT_FALSE(resultOf(GetUidEquipInfo("nobody")));
}

TEST_F(Challenges, TheBestDamageOfARoundCountsForThatRoundOnly) {
    auto own = [] { return resultOf(WorldBoss_GetSelfRank())->selfRank; };
    EXPECT_EQ(own().rank, 0);
    // The best single damage counts, not the sum: after 25000, neither 3000 nor -5 changes the
    // score.
    for (int damage : {25000, 3000, -5}) ASSERT_TRUE(resultOf(WorldBoss_settle(damage)));
    for (int rank : {1, 2, 50, 5000}) EXPECT_FALSE(WorldBoss::rewardsOf(rank).empty()) << rank;
    EXPECT_EQ(own().score, 25000);
    EXPECT_GT(own().rank, 0);
    EXPECT_TRUE(WorldBoss::isRedTip_DamageReward(25000));

    int gold = me.baseInfo.gold;
    auto milestones = WorldBoss::damageReward(25000);
    for (auto& milestone : milestones) {
        bool reached = milestone.damageNum <= 25000;
        // The first claim succeeds exactly for milestones up to 25000. The second must fail for
        // each, whether it was paid or never reached.
        EXPECT_EQ(bool(resultOf(WorldBoss_ClaimRewards(milestone.damageNum))), reached) << milestone.damageNum;
        EXPECT_FALSE(resultOf(WorldBoss_ClaimRewards(milestone.damageNum))) << "twice";
    }
    EXPECT_GT(me.baseInfo.gold, gold);
    EXPECT_FALSE(WorldBoss::isRedTip_DamageReward(25000));

    // Counted before the clock jumps a week. In the next round the rank and the claimed milestones
    // start from nothing, and the old rank is paid by one more mail.
    size_t mails = resultOf(MailProxy::QueryMyMails())->mailQueue.size();
    serverTSDiff = 7 * 86400;  // the next reply corrects it
    EXPECT_EQ(own().rank, 0);
    EXPECT_TRUE(me.privateState.worldBoss_received.empty());
    EXPECT_EQ(resultOf(MailProxy::QueryMyMails())->mailQueue.size(), mails + 1) << "the rank's reward";
}

// The game stays open over the night from Sunday to Monday.
TEST_F(Challenges, TheWorldBossHasNoDotForTheLastRound) {
    for (int gate = 11001; gate <= 11008; gate++) win(gate);
    ASSERT_TRUE(resultOf(WorldBoss_settle(25000)));
    ASSERT_TRUE(resultOf(WorldBoss_GetSelfRank()));
    EXPECT_TRUE(UserProxy::isHasRedTip_Fun(E_FunUnlockType::WorldBoss));
    constexpr int week = 7 * 86400;
    ahead += week;
    ASSERT_TRUE(resultOf(UserProxy::signInAgain()));
    EXPECT_FALSE(UserProxy::isHasRedTip_Fun(E_FunUnlockType::WorldBoss));
    ahead -= week;
}

TEST_F(Challenges, RivalsGrowForYearsAsFarAsThereAreLevels) {
    std::vector<Player> before;
    for (int days : {0, 10, 60, 1000}) {
        Player who = me;
        // An account's age is what the rivals grow with, so an earlier first sign-in stands for
        // the days played. The span of 1000 days is there to reach the ends of the tables.
        who.baseInfo.firstLogin = deviceNow() - days * 86400;
        const std::vector<Player>& now = rivals::around(who);
        for (size_t i = 0; i < now.size(); i++) {
            const Player& rival = now[i];
            EXPECT_TRUE(config().player_level.has(rival.baseInfo.level));
            EXPECT_TRUE(config().hero.has(rival.heros.CurrentHeroId));
            EXPECT_EQ(rival.store.GetEquipeds().size(), 6u);
            for (auto& [place, piece] : rival.store.GetEquipeds())
                EXPECT_LE(piece.level, Equip_levelUpGradeVo(piece, rival).maxLevel) << days;
            if (before.empty()) continue;
            EXPECT_EQ(rival.baseInfo.name, before[i].baseInfo.name) << "saves know them";
            EXPECT_GE(rival.FightPower(), before[i].FightPower()) << rival.baseInfo.name << " after " << days;
        }
        before = now;
    }
}

// Rivals are as old as the player, and stronger from day to day.
TEST_F(Challenges, WhoComesBackLateHasTheRankOfTheRoundsEnd) {
    constexpr int age = 5 * 86400;
    const int round = WorldBoss::round()->turnId - 3;
    Account who{me};
    // With this age the strongest rival's damage in the old round is found. Below, the account is
    // made exactly as old at that round's end, so this damage must give rank 1. Rivals of today's
    // strength would push it down.
    who.baseInfo.firstLogin = deviceNow() - age;
    double most = 0;
    for (const Player& rival : rivals::around(who)) most = std::max(most, rivals::worldBossDamage(rival, round, 1));

    who.baseInfo.firstLogin = number<int64_t>(config().worldboss_turnnum[round].endTs) - age;
    who.worldBoss.round = round, who.worldBoss.damage = int64_t(most);
    renewRanks(who);
    ASSERT_FALSE(who.mails.empty());
    const std::string& told = who.mails.back().content;
    EXPECT_NE(told.find("第1名"), told.npos) << told;
    const Items prizes = who.mails.back().rewardList();
    // More prizes than rank 1 brings prove that unclaimed milestones came along. Each kind may
    // appear once, so equal items must have been added up.
    EXPECT_GT(prizes.size(), WorldBoss::rewardsOf(1).size()) << "and what he hadn't claimed";
    std::set<int> kinds;
    for (const ItemVo& prize : prizes) EXPECT_TRUE(kinds.insert(prize.typeId).second) << "the mail shows sums";
}

TEST_F(Challenges, ARoundOfTheWorldBossEndsWithItsSettling) {
    const sm_worldboss_turnnum& round = *config().worldboss_turnnum.begin();
    int64_t end = number<int64_t>(round.endTs);
    struct {
        int64_t at;
        int turn;
        // Fights close 600 seconds before the end, while milestones can be claimed until the end
        // itself. That last second still belongs to turn 1, and turn 2 begins one second later.
        // Before the first start there is no round, shown as 0.
        bool open, milestones;
    } rows[] = {{end - 601, 1, true, true}, {end - 600, 1, false, true},
                {end - 1, 1, false, true},  {end, 1, false, false},
                {end + 1, 2, true, true},   {number<int64_t>(round.startTs) - 1, 0, false, false}};
    for (auto& row : rows) {
        // Shifts the server's time so that it is row.at now. The shift is global and is set back
        // to zero after the loop.
        serverTSDiff = row.at - deviceNow();
        const sm_worldboss_turnnum* now = WorldBoss::round();
        EXPECT_EQ(now ? now->turnId : 0, row.turn) << row.at - end;
        EXPECT_EQ(WorldBoss::isCanFighting(), row.open) << row.at - end;
        EXPECT_EQ(!WorldBoss::damageReward(0).empty(), row.milestones) << row.at - end;
    }
    serverTSDiff = 0;
}
