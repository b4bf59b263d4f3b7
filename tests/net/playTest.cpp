// Login, fights, prizes and profile with the local server, over the real transport.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "content/tables/items.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/contains.hpp"
#include "engine/scene/frame.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"
#include "net/activeProc.hpp"
#include "net/evolve.hpp"
#include "net/mailProxy.hpp"
#include "net/paidFight.hpp"
#include "net/shopProxy.hpp"
#include "net/skillBook.hpp"
#include "net/storeProxy.hpp"
#include "net/systemProxy.hpp"
#include "net/taskProc.hpp"
#include "net/towerSkills.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "tests/calendar.hpp"
#include "tests/net/cutReplies.hpp"
#include "tests/net/online.hpp"

namespace {
// Gives the tests a client with its own server, and short ways to sign in, to win a gate and to
// check what was paid.
struct Evening : testing::Test, Online {
    // An ASSERT leaves only the function it stands in, so after a failed login the test itself
    // goes on.
    void signIn(const std::string& uid = "dev-1") { ASSERT_TRUE(resultOf(UserProxy::UserLogin(uid, 1, "阿灯"))); }
    // Only the settlement has to succeed. The result of the start isn't checked, so a test can
    // call this again and again without counting stamina.
    void win(int gate, int seconds = 200) {
        resultOf(FightProxy::StartFight({.gateId = gate, .model = E_FightModel::MainPlot}));
        ASSERT_TRUE(resultOf(
            FightProxy::settleFight({.won = true, .gateId = gate, .gold = 321, .seconds = seconds, .killed = 900})));
    }
    // Since `before`, the player has got exactly these rewards and those of each new level.
    static void expectPaid(const Player& before, std::string rewards) {
        // A fight may raise the level several times, and each new level pays its own reward. From
        // level 1 to 3 the rewards of 2 and 3 are added, each behind a ';' that keeps the list
        // readable for ParsItemContentStr.
        for (int level = before.baseInfo.level + 1; level <= me.baseInfo.level; level++)
            rewards += join(';', config().player_level[level].reward);
        // Sums by type, since gold may appear in the fight's reward and in those of the levels.
        // Only gold and cash are compared.
        std::map<int, int> paid;
        for (const ItemVo& item : ParsItemContentStr(rewards)) paid[item.typeId] += item.count;
        EXPECT_EQ(me.baseInfo.gold, before.baseInfo.gold + paid[gold]) << rewards;
        EXPECT_EQ(me.baseInfo.cash, before.baseInfo.cash + paid[cash]) << rewards;
    }
};
}  // namespace

TEST_F(Evening, AWonGateLastsBeyondTheServersRestart) {
    auto zones = resultOf(UserProxy::GetZoneList("dev-1", true));
    ASSERT_TRUE(zones);
    EXPECT_TRUE(zones->isNewUser);
    EXPECT_EQ(zones->zonelist.at(0).Status(), "hot");

    signIn();
    EXPECT_EQ(me.baseInfo.name, "阿灯");
    EXPECT_EQ(me.baseInfo.level, 1);
    // Gate, stamina and price are read before the fight, since the replies change me.
    int gate = me.gates.CurrentGateId, tili = me.CurTili(), cost = config().gate[gate].cost_tili;
    const Player atFirst = me;
    EXPECT_EQ(gate, 11001);
    EXPECT_TRUE(me.gates.IsFirstFight());

    auto left = resultOf(FightProxy::StartFight({.gateId = gate, .model = E_FightModel::MainPlot}));
    ASSERT_TRUE(left);
    // The reply carries the stamina that is left, and the amount spent is also counted for the
    // battle pass.
    EXPECT_EQ(*left, tili - cost);
    EXPECT_EQ(me.privateState.battlePass_tili, cost);
    EXPECT_EQ(FightProxy::PickCurGateId().gateId, gate);

    auto end = resultOf(FightProxy::settleFight({.won = true,
                                                 .gateId = gate,
                                                 .gold = 321,
                                                 .seconds = 1800,
                                                 .pickups = {{.count = 2, .typeId = 1001}},
                                                 .killed = 900}));
    ASSERT_TRUE(end);
    EXPECT_EQ(end->gold, 321);
    EXPECT_TRUE(end->settleType && end->isNewTs());
    EXPECT_EQ(end->pickedUpItems.back().ToString(), "1001,2");
    EXPECT_GT(me.baseInfo.level, 1);
    // The 321 gold picked up in the fight and the gate's own reward are both due, and expectPaid
    // adds those of the levels.
    expectPaid(atFirst, join(gold, ",321;", config().gate[gate].reward_win));
    EXPECT_EQ(UserProxy::GetLevelUpgradeVo()->newLevel, me.baseInfo.level);
    EXPECT_EQ(me.gates.GateList.find(gate)->pass, 1);
    EXPECT_EQ(me.gates.CurrentGateId, 11002);
    EXPECT_TRUE(UserProxy::isUnlock_FunType(E_FunUnlockType::ActiveTask));
    EXPECT_TRUE(contains(UserProxy::GetFunUnlockList(), int(E_FunUnlockType::ActiveTask)));

    Player before = me;
    // The new server knows no session, so the old token is refused like a login from elsewhere.
    // Only the new login gets a valid one.
    restartServer();
    EXPECT_EQ(refusalOf(FightProxy::selectGate(gate)), ErrCode::err_anotherlogin);
    signIn();
    EXPECT_NE(me.TK, before.TK);
    // Token and online time differ by nature, so they are evened out. Everything else must have
    // survived the restart unchanged.
    before.TK = me.TK;
    before.privateState.onlineGiftts = me.privateState.onlineGiftts;  // runs on
    EXPECT_EQ(me, before);
    // Online puts a '!' before messages that end the game, so exactly one such message and no
    // other has been shown.
    EXPECT_TRUE(shown.size() == 1 && shown[0][0] == '!') << shown.size();
}

// Who hurries into the next fight hears of both rises at once.
TEST_F(Evening, ALevelThatWasntToldYetIsToldWithTheNext) {
    signIn();
    win(11001), win(11002);
    ASSERT_GT(me.baseInfo.level, 2);
    // Both fights have raised the level and nothing was told in between, so the news must start at
    // level 1 and not at the level after the first win.
    auto told = UserProxy::GetLevelUpgradeVo();
    EXPECT_EQ(told->oldLevel, 1);
    EXPECT_EQ(told->newLevel, me.baseInfo.level);
    // Marks the news as told. The next rise therefore counts from the present level.
    ASSERT_TRUE(resultOf(UserProxy::ResetUnlockInfo(UserProxy::Told::level, 0)));
    int before = me.baseInfo.level;
    while (me.baseInfo.level == before) win(11002);
    EXPECT_EQ(UserProxy::GetLevelUpgradeVo()->oldLevel, before);
}

TEST_F(Evening, TheServerRefusesWhatAClientMustNotDo) {
    using namespace FightProxy;
    signIn();
    win(11001);
    // The commands of the rows are started while the table is built; the loop below only collects
    // their answers.
    struct {
        const char* what;
        Answer<Ret_null> answer;
        ErrCode want;
    } rows[] = {
        {"a locked gate", selectGate(11009), ErrCode::gate_GateNoUnlock},
        {"a revive without cash", ReliveCost(4), ErrCode::notenough_cash_msg},
        {"seals without cash", BuySkillLockerCount(1), ErrCode::notenough_cash_msg},
        {"a number that is not for sale", BuySkillLockerCount(9), ErrCode::err_illegal},
        {"the second seal without the first", BuySkillLockerCount(2), ErrCode::err_illegal},
        {"someone else's picture", UserProxy::ReplaceHeadImg("👑"), ErrCode::err_illegal},
    };
    Player before = me;
    for (auto& [what, answer, want] : rows) EXPECT_EQ(refusalOf(answer), want) << what;
    EXPECT_EQ(refusalOf(PassGateTsPrizeReceive(11002, 1)), ErrCode::tower_rewardNo);
    EXPECT_EQ(refusalOf(PassMainTZ(11001, 4, 0, 0)), ErrCode::gate_GateNoUnlock);
    EXPECT_EQ(refusalOf(GetMainTZReward(11001, 1)), ErrCode::gate_GateNoUnlock);
    EXPECT_EQ(refusalOf(startFight(11009, 0)), ErrCode::gate_GateNoUnlock);
    // 30000 times 100000 is 3000000000, more than an int can hold (2147483647). The sum must be
    // refused and must not wrap around.
    EXPECT_EQ(refusalOf(settleFight({.gateId = 11001, .pickups = Items(30000, {.count = 100000, .typeId = 3})})),
              ErrCode::paras_err);
    // A refused command leaves the player exactly as he was.
    EXPECT_EQ(me, before);
    // Six refusals from the table and five single ones make eleven, so each has shown one message.
    EXPECT_EQ(shown.size(), 11u);

    while (me.CurTili() >= config().gate[11002].cost_tili) ASSERT_TRUE(resultOf(startFight(11002, 0)));
    // The loop above has fought until the stamina no longer covers the price.
    EXPECT_EQ(refusalOf(startFight(11002, 0)), ErrCode::notenough_tili);
    // With a token that the server didn't issue, even a gate that is allowed gets refused.
    me.TK = "guessed";
    EXPECT_EQ(refusalOf(selectGate(11001)), ErrCode::err_anotherlogin);
}

// Takes a payment through two kinds of interruption, once for a main gate and once for the tower:
// the server can't be reached, or it has taken the payment and the client never hears of it.
TEST_F(Evening, AFightIsPaidForOnceWhereverTheGameIsClosed) {
    using namespace FightProxy;
    signIn();
    int tower = config().globalsettings.TowerGateId, layer = me.gates.TowerGate.CurLayer;
    for (auto& fight : {FightGate_StartInfo{.gateId = 11001, .model = E_FightModel::MainPlot},
                        FightGate_StartInfo{tower, layer, E_FightModel::Tower}}) {
        // Without a server the start must fail. After the next login no payment may be left over,
        // since none was made.
        server.reset();
        EXPECT_FALSE(resultOf(StartFight(fight)));
        server.emplace().handToClient();
        signIn();
        EXPECT_FALSE(paidFight()) << "the payment never reached the server";
        const Player before = me;
        ASSERT_TRUE(resultOf(StartFight(fight)));
        // Changes a daily counter by hand, as a new day would. The payment must still be
        // recognised.
        me.gates.fightSweepNum++;
        EXPECT_TRUE(paidFight()) << "midnight changes what is counted";
        // Puts the client back to before the payment and notes the fight as unconfirmed, while the
        // server has already charged for it.
        me = before, notePayment(fight, false);  // as if the reply had been lost
        server.reset();
        server.emplace().handToClient();
        // The first attempt meets a new server with an old token. Only the login after it shows
        // that the fight is paid.
        EXPECT_EQ(resultOf(StartFight(fight)).refusal.code, int(ErrCode::err_anotherlogin));
        signIn();
        ASSERT_TRUE(paidFight()) << "paid before the server was restarted";
        EXPECT_EQ(paidFight()->gateId, fight.gateId);
        ASSERT_TRUE(resultOf(StartFight(fight))) << "the same fight, started from the lobby";
        // Two successful starts, but only one price: the second start uses the payment that was
        // already made.
        EXPECT_EQ(me.CurTili(), before.CurTili() - config().gate[fight.gateId].cost_tili);
        // The comparison counts as 1 for the tower and 0 for the main gate, so only the tower uses
        // up one of the day's attempts.
        EXPECT_EQ(me.gates.TowerGate.TodayChanNum, before.gates.TowerGate.TodayChanNum - (fight.gateId == tower));
    }
    // A noted payment belongs to one player and must not serve another.
    me.uid = "another";
    EXPECT_FALSE(paidFight());
}

// A gateway that answers a command with errors for a while, although the server has executed it, and sends each one
// again after the next. Whoever taps again neither pays nor wins twice.
TEST_F(Evening, EachFightIsPaidAndSettledOnceBehindABadGateway) {
    signIn();
    constexpr int fights = 8, gate = 11001;
    const int cost = config().gate[gate].cost_tili;
    // Sends exactly the stamina for eight fights by mail, on top of what a new player has.
    resultOf(MailProxy::SendTestingItems(join(stamina), join(fights * cost)));
    ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    const std::string direct = FSConfig::Ins().Server_URL;
    int errors = 0, kind = 0, left = 0;  // how many commands still get errors, and how many answers follow
    // The fixed seed gives the same sequence of errors in each run, so a failure can be repeated.
    std::mt19937 random(1);
    auto below = [&](int end) { return int(random() % end); };
    std::string before = deflated("{}");
    std::optional<Road> road{std::in_place, [&](const std::string& request, const std::string& reply, auto& response) {
                                 // Sends the previous request to the server once more before the
                                 // present answer is dealt with, and keeps the present one for
                                 // next time. The server thus sees old requests again after newer
                                 // ones.
                                 HttpClient().post(direct, std::exchange(before, request));
                                 // When the counted answers are used up, a new phase is drawn: 1
                                 // to 6 answers that get through, 0 to 11 errors before them, and
                                 // one of four kinds of error.
                                 if (left-- <= 0) left = 1 + below(6), errors = below(12), kind = below(4);
                                 if (errors-- <= 0) return response.set_content(reply, "");
                                 // Evens out the count taken two lines above, so that a run of
                                 // errors doesn't use up the answers that are to get through.
                                 left++;
                                 // Kind 0 is an error status, 1 a page in place of an answer and 2
                                 // a broken connection. Kind 3 leaves the response as it is.
                                 if (kind == 0) response.status = 502;
                                 if (kind == 1) response.set_content("<html>", "");
                                 if (kind == 2) Road::cutOff(response);
                             }};
    // The client mustn't repeat commands by itself here, so that each tap is a single attempt.
    std::optional<OneTry> once{std::in_place};
    // This switch is shared by all tests in the program, so it is set back before the test ends.
    comparesRecords = false;  // what is unclear isn't known here yet
    // Taps until it works, at most 100 times. After about one failed tap in three a heartbeat goes
    // out, so other commands come between two attempts at the same one.
    auto untilDone = [&](auto does) {
        for (int taps = 0; taps < 100 && !does(); taps++)
            if (!below(3)) resultOf(SystemProxy::Heartbeat());
    };
    for (int i = 0; i < fights; i++) {
        untilDone([&] { return bool(resultOf(FightProxy::StartFight({gate, 0, E_FightModel::MainPlot}))); });
        // The end is noted before it is sent. It stays noted through the failed attempts, and
        // settleNoted can send it again until isUnsettled says no.
        FightProxy::noteEnd({.won = true, .gateId = gate, .gold = 1, .seconds = 60, .killed = 1});
        FightProxy::forgetPaidFight();
        untilDone([&] { return resultOf(FightProxy::settleNoted()) && !FightProxy::isUnsettled(); });
    }
    // The usual retries come back and the bad road is taken away before the final login, which has
    // to show the server's own record.
    once.reset();
    road.reset();
    FSConfig::Ins().Server_URL = direct;
    comparesRecords = true;
    signIn();
    // Eight fights must have cost eight times the price and count as eight, however often their
    // commands arrived.
    EXPECT_EQ(me.privateState.battlePass_tili, fights * cost);
    EXPECT_EQ(me.gates.GateList.find(gate)->fightNum, fights);
}

// The server did what was asked, and no reply came. Before the player tries again a heartbeat gets through, or the
// lobby asks for something.
TEST_F(Evening, WhatIsSentBetweenTwoTriesCostsNothing) {
    signIn();
    resultOf(MailProxy::SendTestingItems(join(cash), "1000"));
    ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    const Player before = me;
    bool isLost = false;
    // The reply is dropped only after the server has produced it, so the command has taken effect
    // although the client sees a failure.
    Road road([&](const std::string&, const std::string& reply, httplib::Response& response) {
        isLost ? Road::cutOff(response) : response.set_content(reply, "");
    });
    comparesRecords = false;  // what is unclear isn't known here yet
    // Each command goes through two rounds: once a heartbeat and a request are answered between
    // the attempts, and once a question is only started and travels along with the second attempt.
    auto tryTwice = [&](auto does) {
        for (bool asks : {false, true}) {
            isLost = true;
            // The temporary OneTry lives until the end of this expression, so retries are off for
            // just this attempt.
            EXPECT_FALSE((OneTry(), resultOf(does())));
            isLost = false;
            if (asks) {
                ActiveProc::GetOnlineInfo();
            } else {
                EXPECT_TRUE(resultOf(SystemProxy::Heartbeat()));
                EXPECT_TRUE(resultOf(SystemProxy::Request(0)));
            }
            EXPECT_TRUE(resultOf(does())) << asks;
        }
    };
    tryTwice([] { return FightProxy::ReliveCost(0); });
    tryTwice([] { return FightProxy::settleFight({.gateId = 11001, .gold = 7, .seconds = 1}); });
    // The first skills have to be there before a refresh is tried, or the first one would be
    // confused with the free draw.
    FightProxy::GetTowerGateSkillInfo(), exchangeAll();  // his first ones, which cost nothing
    tryTwice([] { return FightProxy::TowerRefreshSkills(false); });
    comparesRecords = true;
    signIn();
    // Each command ran in two rounds with two attempts each. Two prices are due for each, not
    // four, and likewise 2 times 7 gold and two more fights.
    EXPECT_EQ(me.baseInfo.cash,
              before.baseInfo.cash - 2 * (FightProxy::reviveCost(0) + FightProxy::towerRefreshPrice().count));
    EXPECT_EQ(me.baseInfo.gold, before.baseInfo.gold + 2 * 7);
    EXPECT_EQ(me.gates.GateList.find(11001)->fightNum, before.gates.GateList.find(11001)->fightNum + 2);
}

// The connection is lost while he buys. The new day's sign-in finds none either, or is on its way when he taps again.
TEST_F(Evening, ASignInBetweenTwoTriesCostsNothing) {
    signIn();
    resultOf(MailProxy::SendTestingItems(join(cash), "1000"));
    ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    const int before = me.baseInfo.cash;
    comparesRecords = false;  // what is unclear isn't known here yet
    const std::string direct = FSConfig::Ins().Server_URL;
    for (bool connected : {false, true}) {
        {
            // Cuts off every reply. The revive is therefore charged by the server, and the client
            // doesn't learn of it.
            Road road([](auto&, auto&, httplib::Response& response) { Road::cutOff(response); });
            EXPECT_FALSE((OneTry(), resultOf(FightProxy::ReliveCost(0))));
        }
        // In the first round the address leads to a port where nobody is expected to answer, so
        // that the sign-in fails.
        FSConfig::Ins().Server_URL = connected ? direct : "http://127.0.0.1:1/";
        Answer<> signedIn = UserProxy::signInAgain();
        // Without a connection the sign-in is over before the second attempt. With one it is still
        // under way when the revive is tapped again.
        if (!connected) exchangeAll();
        FSConfig::Ins().Server_URL = direct;
        EXPECT_TRUE(resultOf(FightProxy::ReliveCost(0)));
        EXPECT_EQ(bool(resultOf(signedIn)), connected);
    }
    comparesRecords = true;
    signIn();
    // Two rounds, two revives paid, although each took two attempts.
    EXPECT_EQ(me.baseInfo.cash, before - 2 * FightProxy::reviveCost(0));
}

TEST_F(Evening, AFinishedFightWaitsForItsPlayerAndTheDisk) {
    using namespace FightProxy;
    // Leaves a finished fight behind without settling it, as if the game had been closed right
    // after the fight.
    auto finish = [&](const char* uid) {
        signIn(uid);
        noteEnd({.won = true, .gateId = 11001, .seconds = 60});
    };
    // Settles what the last session left behind and tells how many fights the gate then counts.
    auto settledFights = [&](const char* uid) {
        signIn(uid);
        EXPECT_TRUE(resultOf(settleLeft()));
        EXPECT_FALSE(isUnsettled());
        return me.gates.GateList.find(11001)->fightNum;
    };
    finish("dev-1");
    finish("dev-2");
    // A directory with something in it takes the name of the new file, so writing the note must
    // fail.
    std::filesystem::create_directories(ownFile("fightEnd") + ".new/full");  // nothing can be written there
    finish("dev-2");
    EXPECT_TRUE(isUnsettled());
    // Both players find their own fight, though the other one played in between. For dev-2 it
    // counts once, although he noted an end twice.
    for (auto uid : {"dev-1", "dev-2"}) EXPECT_EQ(settledFights(uid), 1) << uid;

    shown.clear();
    // The same gold leads to two messages: the main fight's reward has arrived, while the boss
    // fight is only reported as settled.
    for (auto model : {E_FightModel::MainPlot, E_FightModel::WorldBoss}) {
        noteEnd({.gateId = 11001, .gold = 7, .model = model});
        EXPECT_TRUE(resultOf(settleLeft()));
    }
    EXPECT_EQ(shown, (std::vector<std::string>{"上一场战斗的奖励已到账", "上一场战斗已结算"}))
        << "a boss's prizes are claimed";

    // Notes a payment that isn't confirmed yet. The stamina that the sweep then takes must not be
    // read as its confirmation.
    notePayment({.gateId = 11001, .model = E_FightModel::MainPlot}, false);
    ASSERT_TRUE(resultOf(FightSweep()));
    EXPECT_FALSE(paidFight()) << "a sweep costs as much, but doesn't pay for the fight";
}

TEST_F(Evening, AFinishedFightIsGivenUpOnlyIfTheServerRefusesTheFightItself) {
    using enum ErrCode;
    signIn();
    comparesRecords = false;  // the player never hears what the server has done
    ErrCode answer{};
    // Every request gets the error number that answer holds at that moment, because the lambda
    // refers to the variable.
    std::optional<Road> road{std::in_place, [&](auto&, auto&, httplib::Response& response) {
                                 response.set_content(deflated(join(R"({"err":)", int(answer), "}")), "");
                             }};
    const FightEnd won{.won = true, .gateId = 11001, .seconds = 60};
    // The second value tells whether the fight keeps waiting. Refusals about the server, the
    // session or the time leave it noted; those about the gate or the numbers of the fight drop
    // it.
    constexpr std::pair<ErrCode, bool> rows[] = {{err_server_maintaining, true},
                                                 {err_server_updating, true},
                                                 {err_signo, true},
                                                 {err_outtime, true},
                                                 {err_anotherlogin, true},
                                                 {err_db, true},
                                                 {err_retry, true},
                                                 {gate_GateNoUnlock, false},
                                                 {paras_err, false}};
    for (auto [refusal, waits] : rows) {
        // Notes the fight anew in each round, since a final refusal has removed it.
        FightProxy::noteEnd(won);
        answer = refusal;
        EXPECT_EQ(refusalOf(FightProxy::settleNoted()), refusal);
        EXPECT_EQ(FightProxy::isUnsettled(), waits) << int(refusal);
    }
    comparesRecords = true;
}

TEST_F(Evening, WhoClosesTheGameWhileAFightIsBeingSettledKeepsItsPrizes) {
    signIn();
    FightProxy::noteEnd({.won = true, .gateId = 11001, .seconds = 60});
    // The settlement is started and not awaited, so the game closes in the middle of it.
    auto settling = FightProxy::settleNoted();
    endBackground();
    // Destroys the HTTP helper and builds it again in the same place, as a closed and reopened
    // game would. References to it stay usable.
    std::destroy_at(&httpHelper()), std::construct_at(&httpHelper());
    EXPECT_FALSE(settling.open());
    // The answer is lost, but the note of the fight remains. Whether or not the server had already
    // settled it, the gate counts one fight in the end.
    EXPECT_TRUE(FightProxy::isUnsettled());
    signIn();
    EXPECT_TRUE(resultOf(FightProxy::settleLeft()));
    EXPECT_FALSE(FightProxy::isUnsettled());
    EXPECT_EQ(me.gates.GateList.find(11001)->fightNum, 1);
}

TEST_F(Evening, ADuelFindsEveryOtherPlayer) {
    // dev-3 signs in last and is therefore the one who looks for an opponent. The names equal the
    // uids, because a reply doesn't reveal the opponent's uid.
    for (auto uid : {"dev-1", "dev-2", "dev-3"}) {
        signIn(uid);
        ASSERT_TRUE(resultOf(UserProxy::SetUserNickName(uid)));
    }
    std::set<std::string> found;
    // Fifty draws make it very unlikely that one of the two others is missed by chance. The player
    // himself must not turn up.
    for (int i = 0; i < 50; i++) found.insert(resultOf(FightProxy::PvPmatchOnePlayer())->baseInfo.name);
    EXPECT_EQ(found, (std::set<std::string>{"dev-1", "dev-2"}));
}

TEST_F(Evening, PrizesAreClaimedOnce) {
    using namespace FightProxy;
    signIn();
    // The gate and its boxes are asked before and after a reply without being built anew, so they
    // have to look at the current player each time.
    GateInfoVo gate{11001};
    ASSERT_TRUE(resultOf(settleFight({.gateId = 11001, .seconds = 50})));
    EXPECT_EQ(gate.gateInfo()->fightNum_fail, 1) << "it may open a skill";
    EXPECT_FALSE(gate.GetGateBoxVos()[0].IsSatisfyCondition()) << "that wants minutes";
    win(11001);
    EXPECT_TRUE(gate.isPass() && !gate.tzCanGetReward(1));
    for (auto& box : gate.GetGateBoxVos()) {
        EXPECT_TRUE(box.IsSatisfyCondition() && !box.isReviced());
        auto reply = resultOf(PassGateTsPrizeReceive(11001, box.index));
        ASSERT_TRUE(reply);
        EXPECT_FALSE(reply->items().empty());
        EXPECT_TRUE(box.isReviced());
        // A second claim of the same box is refused with a code of its own and brings nothing.
        EXPECT_EQ(resultOf(PassGateTsPrizeReceive(11001, box.index)).refusal.code,
                  int(ErrCode::gate_GatePriceHasReceive));
    }
    EXPECT_FALSE(me.store.equip.empty());
    EXPECT_FALSE(me.store.gemStore.empty());

    // The levels 1, 2 and 1 are passed in this order, and the state stays at the highest, 2.
    ASSERT_TRUE(resultOf(PassMainTZ(11001, 1, 10, 1)));
    ASSERT_TRUE(resultOf(PassMainTZ(11001, 2, 10, 1)));
    ASSERT_TRUE(resultOf(PassMainTZ(11001, 1, 10, 1)));
    EXPECT_EQ(gate.gateInfo()->tz_state, 2) << "an easier one doesn't lower it";
    int cash = me.baseInfo.cash;
    // Claiming level 1 leaves the prize of level 2 open.
    ASSERT_TRUE(resultOf(GetMainTZReward(11001, 1)));
    EXPECT_TRUE(gate.tzRewarded(1) && !gate.tzRewarded(2));
    EXPECT_GT(me.baseInfo.cash, cash);

    ASSERT_TRUE(resultOf(selectGate(11002))) << "a gate not passed yet doesn't keep from sweeping the last one";
    int free = config().globalsettings.sweepMaxNum;
    ASSERT_TRUE(resultOf(ShopProxy::BuyTili(ShopProxy::TiliFor::advert)));  // one more sweep than a full bar pays for
    // Runs one sweep more than sweepMaxNum, because the last one is granted for an advert.
    for (int i = 0; i <= free; i++) {
        const Player before = me;
        ASSERT_TRUE(resultOf(FightSweep())) << i;
        EXPECT_EQ(me.CurTili(), before.CurTili() - config().globalsettings.sweep_cost_tili);
        EXPECT_EQ(me.privateState.battlePass_tili,
                  before.privateState.battlePass_tili + config().globalsettings.sweep_cost_tili);
        // The reward is that of gate 11001, the last one passed, though 11002 is selected.
        expectPaid(before, config().gate[11001].reward_win.str());
    }
    EXPECT_EQ(me.gates.fightSweepNum, free + 1) << "the last one for an advert";
    const Player below = me;
    int tower = config().globalsettings.TowerGateId;
    auto climbed = resultOf(settleFight({.gateId = tower, .waveId = 3, .model = E_FightModel::Tower}));
    ASSERT_TRUE(climbed);
    EXPECT_FALSE(climbed->pickedUpItems.empty());
    auto& layers = config().waves[tower];
    // Whoever reaches wave 3 is paid for the two waves before it, whose rewards are at index 0 and
    // 1.
    expectPaid(below, join(layers[0].rewards, ';', layers[1].rewards));
    EXPECT_EQ(GateVo(11001), 0);
    EXPECT_EQ(GateVo(11002), 1);
}

TEST_F(Evening, ARequestCantEndTheServer) {
    signIn();
    // A hundred thousand nested brackets would exhaust the stack of a parser that calls itself for
    // each level.
    std::string deep = std::string(100000, '[') + std::string(100000, ']');
    // Writes the request by hand and posts it directly, so that identity and parameters can take
    // forms that the client wouldn't send.
    auto answer = [&](const Identity& who) {
        std::string request = commandDetail::requestText(who, CmdCode::user_setAnimation, deep);
        return inflated(HttpClient().post(FSConfig::Ins().Server_URL, deflated(request)).body);
    };
    EXPECT_NE(answer({me.uid, 1, me.TK}).find("\"err\":1212"), std::string::npos);
    std::string port = server->url() + "qvtm2024server/Gameserver/App/";
    EXPECT_EQ(HttpClient().post(port, deflated("{}")).status, 403) << "other users of the machine know the port only";
    EXPECT_NE(answer({me.uid, 1, "guessed"}).find("\"err\":1303"), std::string::npos);
    // A uid of 101 characters is refused with its own error.
    EXPECT_NE(answer({std::string(101, 'u'), 1, ""}).find("\"err\":3101"), std::string::npos);
    // After all these requests an ordinary login must still work.
    signIn();
}

// What a winner learns is tested with the windows of the lobby.
TEST_F(Evening, WhoLosesLearnsSoonerAndWhoHasFoundOutNeedsNoLesson) {
    using enum E_GuideTypeState;
    using Lessons = std::vector<E_GuideTypeState>;
    // Settles one fight, then follows the guides until none is left, and returns them in the order
    // they came. The loop ends only when isTriggerGuide gives 0, so each guide has to be completed
    // before the next question.
    auto fight = [](int gate, bool won) {  // and does what the guides say
        EXPECT_TRUE(resultOf(FightProxy::settleFight({.won = won, .gateId = gate, .gold = 900, .seconds = 100})));
        Lessons met;
        while (int guide = me.isTriggerGuide()) {
            met.push_back(E_GuideTypeState(guide));
            if (met.back() == GateBoxReceived_Guide) resultOf(FightProxy::PassGateTsPrizeReceive(11001, 1));
            if (met.back() == Qingling_Guide) resultOf(FightProxy::EvolveUnlock(FightProxy::Evolve::gold, 1));
            EXPECT_TRUE(resultOf(UserProxy::CompleteNewbieGuide(guide, true)));
        }
        return met;
    };
    signIn("loser");
    EXPECT_EQ(fight(11000, true), Lessons({EquipWear_Guide, GateFight_Guide}));
    // The first defeat shows the box, and the second brings three lessons at once. After that,
    // losing teaches nothing more.
    EXPECT_EQ(fight(11001, false), Lessons{GateBoxReceived_Guide});
    EXPECT_EQ(fight(11001, false), Lessons({EquipLvUp_Guide, Qingling_Guide, Shop_Guide}));
    for (int i = 0; i < 3; i++) EXPECT_EQ(fight(11001, false), Lessons());

    signIn("keen");
    // This player wears a piece, raises it, buys in the shop and unlocks a skill before his first
    // fight. The guides for these things must then stay away.
    for (int item : {equipment(1, 2, 1, 1), blueprint(2)}) resultOf(MailProxy::SendTestingItems(join(item), "9"));
    ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    ASSERT_TRUE(resultOf(StoreProxy::Equiped(1)));
    ASSERT_TRUE(resultOf(StoreProxy::EquipLevelUpgrade(1)));
    ASSERT_TRUE(resultOf(ShopProxy::BuyGift(EnumShopGift::Daily_Shop, me.privateState.dailyShopRandItems[0], 0)));
    ASSERT_TRUE(resultOf(FightProxy::EvolveUnlock(FightProxy::Evolve::gold, 1)));
    EXPECT_EQ(fight(11000, true), Lessons{GateFight_Guide});
    EXPECT_EQ(fight(11001, true), Lessons{GateBoxReceived_Guide});
    ASSERT_TRUE(resultOf(TaskProc::ActiveTaskRewardSettle(TaskProc::GetTaskInfo()->uid)));
    // Three more levels finish the next task as well, and even a waiting prize must not call a
    // guide.
    for (int i = 0; i < 3; i++) ASSERT_TRUE(resultOf(StoreProxy::EquipLevelUpgrade(1)));
    EXPECT_TRUE(TaskProc::GetTaskInfo()->isFinish()) << "the next prize waits, too";
    for (int i = 0; i < 5; i++) EXPECT_EQ(fight(11002, true), Lessons());
}

TEST_F(Evening, WhoSignsInAsADayEndsHearsThatItHasEnded) {
    int64_t midnight = chinaMidnight(deviceNow(), 1);
    // Sets the clock to one second before midnight in China, so that the day ends during the
    // logins that follow.
    ahead += midnight - 1 - deviceNow();
    while (deviceNow() < midnight) signIn();  // the last time, the day ends meanwhile
    ahead += 12 * 3600;
    // Either the last login already belongs to the new day, and its nextDayLogin lies beyond this
    // midnight, or the client must notice the new day by itself.
    EXPECT_TRUE(me.privateState.nextDayLogin > midnight || UserProxy::isNewDay());
}

// Only a sign-in brings the whole record, whatever else a reply tells of the new day.
TEST_F(Evening, WhoWinsAsADayEndsHearsThatItHasEnded) {
    signIn();
    win(11001);
    EXPECT_FALSE(UserProxy::isNewDay());
    // Moves the clock to nine seconds after midnight.
    ahead += chinaMidnight(deviceNow(), 1) - deviceNow() + 9;  // the two clocks may be a second apart
    // This reply comes on the new day but must not pass for a sign-in: isNewDay has to stay true
    // until signInAgain has brought the record.
    ASSERT_TRUE(resultOf(FightProxy::PassMainTZ(11001, 1, 900, 1)));
    EXPECT_TRUE(UserProxy::isNewDay());
    ASSERT_TRUE(resultOf(UserProxy::signInAgain()));
    // The end of the day comes from the server's nextDayLogin and not from the client's own
    // midnight.
    me.privateState.nextDayLogin += 3600;  // a distant server's day ends at another hour
    EXPECT_FALSE(UserProxy::isNewDay());
}

TEST_F(Evening, ProfileAndGuidesAreKept) {
    using namespace UserProxy;
    signIn();
    ASSERT_TRUE(resultOf(SetAnimation(0)));
    EXPECT_EQ(me.baseInfo.animation, 0);
    ASSERT_TRUE(resultOf(SetAnimation(1)));
    // The name consists of a wide space and a zero-width space, so nothing of it could be seen.
    EXPECT_FALSE(resultOf(SetUserNickName("　\u200B")));
    std::string families;
    // Each family is four figures and three joiners, which makes 25 bytes; six of them are 150
    // bytes. The name must be kept whole and not be cut inside a figure.
    for (int i = 0; i < 6; i++) families += "👨‍👩‍👧‍👦";
    ASSERT_TRUE(resultOf(SetUserNickName(families)));
    EXPECT_EQ(me.baseInfo.name, families);
    EXPECT_GT(renameTerms().cost, 0) << "only the first one is free";
    EXPECT_NEAR(double(renameTerms().CountDownSeconds), 86400, 2);
    // The day of waiting has only just begun, so a second change is refused.
    EXPECT_FALSE(resultOf(SetUserNickName("又一个")));
    constexpr int guide = int(E_GuideTypeState::GateFight_Guide);
    EXPECT_EQ(me.isTriggerGuide(), 0) << "the tutorial comes first";
    // Settling the first gate ends the tutorial even without a win, and the next guide appears.
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.gateId = 11000})));
    EXPECT_EQ(me.isTriggerGuide(), guide);
    ASSERT_TRUE(resultOf(CompleteNewbieGuide(guide, true)));
    EXPECT_EQ(me.isTriggerGuide(), 0);
    EXPECT_EQ(me.baseInfo.guide_type, guide);
    SystemProxy::startHeartbeat();
    Frame frame;
    for (int beat = 0; beat < 2; beat++) {
        // For 29 seconds nothing may be sent, and within the two after them a heartbeat must go
        // out. The second round shows that it repeats.
        for (int second = 0; second < 29; second++) frame.run(1);
        EXPECT_FALSE(httpHelper().busy());
        for (int i = 0; i < 2 && !httpHelper().busy(); i++) frame.run(1);  // a reply may have come within one frame
        EXPECT_TRUE(httpHelper().busy()) << "what he gets for being online stops without it";
        exchangeAll();
    }
    // Otherwise the heartbeat would go on and mix with the commands below.
    SystemProxy::stopHeartbeat();

    signIn();
    EXPECT_EQ(me.baseInfo.name, families);
    EXPECT_EQ(me.baseInfo.animation, 1);
    // Nobody else has signed in to this server, and still an opponent is found.
    auto opponent = resultOf(FightProxy::PvPmatchOnePlayer());
    ASSERT_TRUE(opponent);
    EXPECT_EQ(opponent->TK, "");
    EXPECT_EQ(opponent->uid, "") << "anyone who knows it could log in as that player";
    EXPECT_GT(opponent->FightPower(), 0);
    // After the deletion, a login with the same uid starts a new player, so the chosen name is
    // gone.
    ASSERT_TRUE(resultOf(DelUserUid()));
    signIn();
    EXPECT_EQ(me.baseInfo.name, "阿灯");
}
