// What the lobby offers, with tables that are small enough to follow by hand.
#include <gtest/gtest.h>

#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "net/activeProc.hpp"
#include "net/skillBook.hpp"
#include "net/systemProxy.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "tests/player/tables.hpp"

namespace {
// The player state me is global, so each test starts from an empty one and leaves an empty one
// behind. The tables in t are built before the constructor body clears me, and me is cleared again
// before t is destroyed.
struct Lobby : testing::Test {
    Tables t;
    Lobby() { me = {}; }
    ~Lobby() override { me = {}; }
};
// Every id is followed by a space, the last one too, which is why the expected lists end in a
// blank; {1, 2} gives "1 2 " and an empty list gives "".
std::string show(const std::vector<int>& ids) {
    std::string all;
    for (int id : ids) all += join(id, ' ');
    return all;
}
}  // namespace

TEST_F(Lobby, FunctionsUnlockByEitherCondition) {
    // Each row holds two conditions as a kind and its value. Row 4 opens through its second one:
    // gate 11009 is not in the player's list, but level 3 meets "3". Row 10 stays shut because its
    // first kind is 0, although the same 1 with "11000" opens row 1 when it stands first.
    struct {
        int type, first, second;
        Text firstValue, secondValue;
    } rows[] = {{1, 1, 0, "11000"}, {2, 1, 0, "11001"},   {3, 2, 0, "11001"},   {4, 2, 4, "11009", "3"},
                {7, 3, 0, "0"},     {8, 5, 0, "11001,1"}, {9, 5, 0, "11001,2"}, {10, 0, 1, "", "11000"},
                {5, 1, 0, "11000"}, {16, 9, 9, "1", "1"}};
    for (auto& [type, first, second, firstValue, secondValue] : rows)
        t.add(t.fun_unlock, type,
              sm_fun_unlock{.id = type,
                            .unlockType1 = first,
                            .unlockParas1 = firstValue,
                            .unlockType2 = second,
                            .unlockParas2 = secondValue});
    t.load();
    // Asks for all numbers from 0 to 26, so the expected string also says that types without a
    // row, such as 6, are closed.
    auto open = [] {
        std::vector<int> types;
        for (int type = 0; type <= 26; type++)
            if (UserProxy::isUnlock_FunType(E_FunUnlockType(type))) types.push_back(type);
        return show(types);
    };
    EXPECT_EQ(open(), "1 ");
    me.gates.GateList[11001] = {.GateId = 11001, .pass = 1, .fightNum = 1, .tz_state = 2};
    me.baseInfo.level = 3;
    me.store.equip[1];
    EXPECT_EQ(open(), "1 2 3 4 7 8 ");
    // The record opens 16, whose two conditions of kind 9 did not. It is not enough for 5, which
    // needs at least one tab row pointing to it through funTypeId; the row for tab 4 supplies
    // that.
    me.privateState.funUnlockRecord_2 = {16, 5};
    EXPECT_EQ(open(), "1 2 3 4 7 8 16 ") << "5 consists of tabs only";
    t.add(t.subfun_unlock, 4, sm_subfun_unlock{.id = 4, .funTypeId = 5, .type = 5});
    t.load();
    EXPECT_EQ(open(), "1 2 3 4 5 7 8 16 ");

    t.add(t.subfun_unlock, 9, sm_subfun_unlock{.id = 9, .funTypeId = 16, .type = 5});
    t.load();
    EXPECT_EQ(UserProxy::GetSubFunUnlockInfo(E_FunUnlockType(16)).size(), 1u);
    // The row for tab 9 is still in the table, so the empty result comes from function 16 being
    // locked again.
    me.privateState.funUnlockRecord_2 = {};
    EXPECT_TRUE(UserProxy::GetSubFunUnlockInfo(E_FunUnlockType(16)).empty()) << "nothing is open in a locked function";
}

TEST_F(Lobby, TabsOpenByTimeAndByWhatIsLeft) {
    using enum E_SubFunUnlockType;
    int64_t now = serverNow();
    // A margin of 100 seconds either way keeps a clock tick during the test from changing which
    // side of now a limit lies on.
    std::string past = std::to_string(now - 100), soon = std::to_string(now + 100);
    Text before{std::string_view(past)}, after{std::string_view(soon)};
    struct {
        E_SubFunUnlockType tab;
        int type;
        Text from, until, days;
        bool open;
    } rows[] = {
        {AccumulateRecharge, 3, before, "", "", true},
        {Day7_Sign, 6, after, "", "", false},
        {DailyTask, 4, before, after, "", true},
        {WeekTask, 4, before, before, "", false},
        {Lottory, 8, after, "", "", true},
        {LimitTsSale, 9, before, "", "", false},
        {Day7_Sign_NewPlayer, 1, "", "", "8", true},
        {Day7_Happy, 1, "", "", "", true},
        {OnlineInfos, 2, "", "", "", true},
        {FirstRecharge, 7, "", "", "", true},
        {Gate_BattleBass, 7, "", "", "", true},
    };
    for (auto& [tab, type, from, until, days, open] : rows)
        t.add(t.subfun_unlock, int(tab),
              sm_subfun_unlock{.id = int(tab), .type = type, .startTs = from, .endTs = until, .ts = days});
    t.add(t.activity_onlinegift, 1, sm_activity_onlinegift{.typeId = 1, .onlineSec = 600});
    t.add(t.firstrecharge_reward, 1, sm_firstrecharge_reward{.day = 1});
    sm_activity_battlepass_type step;
    // The received keys below join type, a 1 or 2, and typeId, so this step is done when both
    // "11-1-3" and "11-2-3" are present. With the first alone the tab stays open.
    step.type = 11, step.typeId = 3;
    t.add(t.activity_battlepass_type, 11, std::vector{step});
    t.load();
    me.privateState.day7_drawed_newPlayer_startTs = now - 7 * 86400;
    me.task.day7_startTs = now;
    for (auto& row : rows) EXPECT_EQ(UserProxy::isUnlock_SubFun(row.tab), row.open) << nameOf(row.tab);

    // The new player tab has "8" as its days: a start 7 days back left it open, and exactly 8 days
    // back closes it. The other tabs close because their time is over or their last reward is
    // taken.
    me.privateState.day7_drawed_newPlayer_startTs = now - 8 * 86400;
    me.task.day7_startTs = now - 9 * 86400;
    me.privateState.onlineGiftIDs = {1};
    me.privateState.firstRechargeRewardRecord = {1};
    me.privateState.battlePass_gate_cost_ts = 1;
    me.privateState.battlePassRewardReceived = {"11-1-3"};
    EXPECT_TRUE(UserProxy::isUnlock_SubFun(Gate_BattleBass));
    me.privateState.battlePassRewardReceived = {"11-1-3", "11-2-3"};
    for (auto tab : {Day7_Sign_NewPlayer, Day7_Happy, OnlineInfos, FirstRecharge, Gate_BattleBass})
        EXPECT_FALSE(UserProxy::isUnlock_SubFun(tab)) << nameOf(tab);
}

TEST_F(Lobby, NewsWaitInOrder) {
    // 5 and 9 share place 2, so the list also shows how a tie comes out: 5 before 9.
    for (auto [id, place] : {std::pair{3, 1}, {5, 2}, {9, 2}})
        t.add(t.fun_unlock, id, sm_fun_unlock{.id = id, .unlockIndex = place});
    for (int level = 3; level <= 5; level++)
        t.add(t.player_level, level, sm_player_level{.reward = level == 4 ? "1,5" : "1,2;2,1"});
    t.load();
    me.privateState.funUnlockRecord = {5, 3, 9};
    EXPECT_EQ(show(UserProxy::GetFunUnlockList()), "3 5 9 ");
    EXPECT_FALSE(UserProxy::GetLevelUpgradeVo());
    // Rising from 3 to 5 merges two reward rows by their first number. For 1 that is 5 from level
    // 4 plus 2 from one other row, giving "1,7"; adding all three rows would give 9.
    me.privateState.oldLevel = 3, me.privateState.upLevel = 5;
    auto up = UserProxy::GetLevelUpgradeVo();
    // ASSERT ends the test here if there is no value, since the next lines dereference it.
    ASSERT_TRUE(up);
    ASSERT_EQ(up->reward.size(), 2u);
    EXPECT_EQ(up->reward[0].ToString(), "1,7");
}

TEST_F(Lobby, TheSkillBookListsTypesByTheirRules) {
    // The book shows one skill per type, sorted by order. Type 1 shows 10 and not 11, though 11
    // has the lower order; type 2 passes over 20 with "0:0" and shows 21. Types 5 and 7, with
    // "4:1" and "8:1", are left out altogether.
    struct {
        int id, type, order;
        const char* rule;
    } rows[] = {{10, 1, 5, ""},    {11, 1, 1, ""},    {20, 2, 4, "0:0"}, {21, 2, 4, "0:1"}, {30, 3, 3, "1:2"},
                {40, 4, 2, "3:2"}, {50, 5, 1, "4:1"}, {60, 6, 0, "5:9"}, {70, 7, 0, "8:1"}, {80, 8, 9, "2:7"}};
    for (auto& [id, type, order, rule] : rows) {
        sm_skills skill{.skillId = id, .typeId = type, .unlock_order = order};
        skill.unlock_acc_id_new = Text(rule);
        t.add(t.skills, id, skill);
    }
    t.add(t.hero, 71, sm_hero{.id = 71, .typeID = 7, .name = "霜娘", .skillId = 30});
    // The prices are out of order on purpose of the lookup: with one lock owned the next is number
    // 2 at 200, found by its key and not by position. With three owned there is no entry for 4,
    // and the answer is the pair of zeros.
    t.globalsettings.Skill_LockBtn_BuyCount_Cost = "3:300,1:100,2:200";
    t.globalsettings.Skill_LockBtn_EnableCount = 3;
    t.load();
    auto list = [](const std::vector<UI_SkillBooks::SkillInfo>& skills) {
        std::vector<int> ids;
        for (auto& skill : skills) ids.push_back(skill.skillId);
        return show(ids);
    };
    EXPECT_EQ(list(UI_SkillBooks::skills()), "60 40 30 21 10 80 ");
    EXPECT_EQ(list(UI_SkillBooks::UnlockedSkills()), "21 10 ");
    EXPECT_EQ((UI_SkillBooks::SkillInfo{80}.UnlockCondition()), "获得霜娘解锁");
    EXPECT_EQ((UI_SkillBooks::SkillInfo{30}.SpecialHero()->id), 71);
    // The owned lock does not count yet, because two skills are unlocked and the setting asks for
    // 3. Once 40 and 80 join them, four are unlocked and the lock counts.
    me.privateState.skillLockerNumber = 1;
    EXPECT_EQ(UI_SkillBooks::SkillRelockerMaxCount(), 0);
    me.gates.GateList[1].fightNum_fail = 2;
    me.heros.Dic[71] = {.Id = 71, .isUnlock = 1};
    EXPECT_EQ(list(UI_SkillBooks::UnlockedSkills()), "40 21 10 80 ");
    EXPECT_EQ(UI_SkillBooks::SkillRelockerMaxCount(), 1);
    EXPECT_EQ(UI_SkillBooks::BuySkillRelockInfo(), std::pair(2, 200));
    me.privateState.skillLockerNumber = 3;
    EXPECT_EQ(UI_SkillBooks::BuySkillRelockInfo(), std::pair(0, 0));
}

TEST_F(Lobby, NoticesAndPicturesAreOfTheMoment) {
    int64_t now = serverNow();
    // Row 2 starts at now and is shown, while row 3 ends at now and is not: the start is inclusive
    // and the end exclusive. Row 4 has yet to start.
    std::string times[] = {std::to_string(now - 1), std::to_string(now), std::to_string(now + 100)};
    auto at = [&](int i) { return Text(std::string_view(times[i])); };
    for (auto [id, from, until] : {std::tuple{1, 0, 2}, {2, 1, 2}, {3, 0, 1}, {4, 2, 2}})
        t.add(t.announcement, id, sm_announcement{.id = id, .startTs = at(from), .endTs = at(until)});
    for (int id : {1, 2, 3}) t.add(t.hero, id, sm_hero{.id = id, .img = id == 2 ? "b" : "a"});
    t.load();
    me.privateState.announcement_drawed = {2};
    auto current = UserProxy::GetAnnouncement();
    ASSERT_EQ(current.size(), 2u);
    EXPECT_TRUE(current[0].id == 1 && !current[0].isRead && current[1].isRead);
    EXPECT_TRUE(UserProxy::isExistRed_Announcement());

    // The used and new picture of hero 2 comes first, then unlocked hero 1, then locked hero 3.
    // Heroes 1 and 3 share picture "a" and still get an entry each.
    me.heros.Dic = {{3, {.Id = 3}}, {1, {.Id = 1, .isUnlock = 1}}, {2, {.Id = 2, .isUnlock = 1, .isNewHeadImgTip = 1}}};
    me.heros.CurrentHeroId = 2;
    me.baseInfo.headImg = "b";
    auto images = UserProxy::GetHeadImgList();
    EXPECT_TRUE(images[0].heroId == 2 && images[0].isNew && images[0].isUsed);
    EXPECT_TRUE(images[1].heroId == 1 && images[2].heroId == 3);
}

TEST_F(Lobby, BroadcastsTellWhoGotWhat) {
    // Types 6 and 0 get the same words as type 4, so their empty text is due to the type alone. A
    // negative type and a list with too few words also give an empty text.
    struct {
        int type;
        std::vector<std::string> words;
        const char* want;
    } rows[] = {{1,
                 {"阿灯", "雾柳村", "武器宝石", "6"},
                 "恭喜玩家<color=#e68a5a>阿灯</color>雾柳村,获得了<color=#d95e51>武器宝石</color>宝石！"},
                {4,
                 {"阿灯", "武器", "7"},
                 "恭喜玩家<color=#e68a5a>阿灯</color> 通过璀璨宝箱获得了 <color=#ecb443>武器</color>宝石！"},
                {3, {"阿灯", "武器", "4"}, "恭喜玩家<color=#e68a5a>阿灯</color>在活动中获得了武器宝石！"},
                {6, {"阿灯", "武器", "7"}, ""},
                {0, {"阿灯", "武器", "7"}, ""},
                {-3, {}, ""},
                {2, {"阿灯"}, ""}};
    for (auto& [type, words, want] : rows)
        EXPECT_EQ((SystemProxy::SystemMessageVo{.type = type, .datas = words}.GetMsg()), want) << type;
}

TEST_F(Lobby, OnlineTimeGoesOnBetweenReports) {
    t.add(t.activity_onlinegift, 1, sm_activity_onlinegift{.typeId = 1, .onlineSec = 620});
    t.load();
    me.privateState.onlineGiftts = 600;
    // This call has to come before the clock is moved: it is where the reported 600 is first seen,
    // and later time is counted from there.
    EXPECT_EQ(ActiveProc::onlineGiftts(), 600);
    serverTSDiff += 30;
    EXPECT_NEAR(double(ActiveProc::onlineGiftts()), 630, 1);
    EXPECT_TRUE(ActiveProc::GetOnlineGift_UIVOs()[0].CanDraw());
    // A jump of two hours is not counted as time online, so the value falls back to the reported
    // 600. The next report of 610 then leaves 620 - 610 = 10 seconds.
    serverTSDiff += 7200;
    EXPECT_EQ(ActiveProc::onlineGiftts(), 600) << "the game was suspended";
    me.privateState.onlineGiftts = 610;
    EXPECT_EQ(ActiveProc::GetOnlineGift_UIVOs()[0].remainTs(), 10);
    // The clock offset is global and not part of me, so the fixture does not reset it. The checks
    // above are EXPECT, which lets the test reach this line even when one fails.
    serverTSDiff = 0;
}
