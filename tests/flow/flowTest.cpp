// What every player goes through, with the real server and all windows, as fast as possible.
#include <thread>

#include "battle/controller/gateManager.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "content/tables/items.hpp"
#include "engine/core/preferences.hpp"
#include "engine/link/host.hpp"
#include "flow/game.hpp"
#include "foundation/constants.hpp"
#include "foundation/functions.hpp"
#include "foundation/nickname.hpp"
#include "kit/levelManager.hpp"
#include "kit/localSettings.hpp"
#include "kit/sensWords.hpp"
#include "net/gameCfg.hpp"
#include "net/paidFight.hpp"
#include "net/worldBoss.hpp"
#include "sdk/sdkCallBack.hpp"
#include "sdk/standInHost.hpp"
#include "tests/flow/randomPlayer.hpp"
#include "ui/commerce/shop/shop.hpp"
#include "ui/lobby/baseMain.hpp"
#include "ui/lobby/bottomTab.hpp"

namespace {
// The tests pass this to host::say, so that a logout arrives from outside the game at a moment
// when none of its own buttons was tapped.
constexpr const char* loggedOut = R"({"action":"logoutSuccees"})";
constexpr const char *enter = "UI_LoginWindow/Root/LoginPanel/EnterButton",
                     *agree = "UI_LoginWindow/Root/LoginPanel/AgreeToggle",
                     *question = "UI_CueDialog/Panel/ContentText", *confirm = "UI_CueDialog/Panel/ConfirmButton";

// Adds whole frames to Lobby, so that a test can wait for what a player would see instead of
// counting frames. A failed ASSERT inside start, signIn or signInAgain leaves only that helper.
// The test itself goes on with its next line, where as a rule the next wait fails too.
struct Road : Lobby {
    Frame frame = gameFrame();

    // Replies take real time, but the game's clock is simulated: frames that wait for one don't count.
    template <class Condition>
    bool until(Condition reached) {
        // Adding !busy() leaves i as it is after a frame that ends with an exchange still running.
        // 6000 idle frames of 1/60 s are 100 simulated seconds, so whatever is waited for must
        // come within that time. While busy() stays true, the loop has no end of its own.
        for (int i = 0; i < 6000; i += !httpHelper().busy()) {
            // The condition is asked once before each frame. Many callers put a tap into it, which
            // is repeated until it succeeds. The first success ends the wait, so such a button
            // isn't tapped a second time.
            if (reached()) return true;
            std::this_thread::sleep_for(std::chrono::microseconds(200));
            moveControls(1 / 60.f);
            frame.run(1 / 60.f);
            layoutNow();
        }
        return false;
    }
    bool untilSeen(std::string_view path) {
        return until([=] { return shows(path); });
    }
    bool untilLevel(E_Level level) {
        // The level alone isn't enough. It counts as reached only when the login window is gone as
        // well, or the next tap could still meet that page.
        return until([=] { return LevelManager::Instance().mCurLevel == level && !findRoot("UI_LoginWindow"); });
    }
    void start() {
        startGame();
        ASSERT_TRUE(untilSeen(enter));
    }
    void signIn() {
        pass(0.5f);  // the tap before may have been there, and the second of a quick pair isn't meant
        if (!findRoot(agree).value()) {  // asked only once on each device
            ASSERT_TRUE(until([] { return tap(agree); }));
        }
        ASSERT_TRUE(until([] { return tap(enter); })) << "once the loading picture has faded";
        EXPECT_FALSE(tap("UI_LoginWindow/Root/AccountButton")) << "or another would stand in this player's lobby";
    }
    // Plays a restart within the same process: the level HotUpdate leads back to the login page.
    // What decides where the player lands afterwards, such as a kept snapshot, has to be prepared
    // before the call.
    void signInAgain() {
        LevelManager::Instance().LoadLevel(E_Level::HotUpdate);
        EXPECT_EQ(findRoot("UI_LoadingWindow/Scene/ProgressBar/Fill").amount(), 0) << "it begins anew";
        ASSERT_TRUE(untilSeen(enter));
        // A single frame of 31 seconds. The same span is used in the first test to find the
        // heartbeat of a player who is signed in, so here it would show one that had gone on after
        // him.
        frame.run(31);
        EXPECT_FALSE(httpHelper().busy()) << "nobody is there whose heart could beat";
        signIn();
    }
};
}  // namespace

// One long story in which each part starts where the one before ended: consent, film, logout
// during the film, tutorial, restart during the tutorial, restart after it, and a logout that is
// taken back. Moving a part changes what the later ones start from.
TEST_F(Road, LeadsANewPlayerIntoTheFirstFightAndLaterToTheLobby) {
    start();
    if (!findRoot(agree).value()) {
        // The tap itself has to succeed, as the button isn't locked, but without the consent no
        // request may go out.
        ASSERT_TRUE(tap(enter));
        EXPECT_FALSE(httpHelper().busy());
        pass(0.5f);  // until then it ignores a second tap
    }
    signIn();
    constexpr auto film = "NoviceTimeLineController/UICanvas/Button";
    // Asked in every frame of the login: as long as an exchange runs, the waiting window must be
    // open, so the player never looks at a page that silently does nothing.
    auto isAwaited = [] { return !httpHelper().busy() || isOpen("UI_WaitingForWindow"); };
    ASSERT_TRUE(until([=] {
        EXPECT_TRUE(isAwaited()) << "the login page seems to be stuck";
        return shows(film);
    }));
    ASSERT_TRUE(tap(film));
    pass(60);
    EXPECT_TRUE(shows("NoviceTimeLineController/UICanvas/NoviceCG/0")) << "it waits while one thinks about skipping it";
    // Requests from before have to be finished first. Otherwise busy() could be true because of
    // one of them, and the check after the long frame would prove nothing about the heartbeat.
    exchangeAll();
    frame.run(31);
    EXPECT_TRUE(httpHelper().busy()) << "his heart beats since he is signed in";
    // Going back declines to skip, and the film moves on from picture 0 to picture 1. The next tap
    // asks again, so that the logout arrives while the question is open.
    goBack();
    EXPECT_TRUE(untilSeen("NoviceTimeLineController/UICanvas/NoviceCG/1"));
    ASSERT_TRUE(tap("NoviceTimeLineController/UICanvas/Button"));
    host::say(loggedOut);
    ASSERT_TRUE(untilSeen("UI_LoadingWindow/Scene")) << "the film is another player's";
    ASSERT_TRUE(untilSeen(enter));
    signIn();
    ASSERT_TRUE(untilSeen(film));
    // This time nobody taps, and the film has to end by itself within the 100 idle seconds that
    // until allows.
    ASSERT_TRUE(until([=] { return !shows(film); }));
    EXPECT_TRUE(isAwaited()) << "the screen stays dark";
    ASSERT_TRUE(untilLevel(E_Level::Battle));
    ASSERT_TRUE(untilSeen("UI_TaskDialogWindow/Panel/CloseButton"));
    signInAgain();
    ASSERT_TRUE(untilLevel(E_Level::Battle)) << "who closes the game during the story keeps the tutorial";
    ASSERT_TRUE(until([] { return tap("UI_TaskDialogWindow/Panel/CloseButton"); })) << "once the curtain is up";
    ASSERT_TRUE(until([] { return fight.isFightStarted; }));
    EXPECT_NE(readFile(Const::LocalConfigFileName())->find("\"IsAgreementChecked\": true"), std::string::npos);
    EXPECT_EQ(FightProxy::PickCurGateId().gateId, 11000);
    EXPECT_FALSE(me.baseInfo.name.empty());

    // Two things lead a sign-in into a fight here: a tutorial that isn't marked as done, and a
    // kept snapshot. SetAnimation(1) settles the first and SSR::Clear the second, so the next
    // sign-in has to end in the lobby. Most tests below need the same pair.
    ASSERT_TRUE(resultOf(UserProxy::SetAnimation(1)));
    SSR::Clear();  // the fight is over
    signInAgain();
    ASSERT_TRUE(untilLevel(E_Level::Main));
    EXPECT_FALSE(fight.world);
    EXPECT_TRUE(until([] { return !shows("UI_LoadingWindow/Scene"); }));

    openWindow("UI_RoleInfoWindow");
    ASSERT_TRUE(until([] { return tap("UI_RoleInfoWindow/Panel/LogoutButton"); }));
    ASSERT_TRUE(untilSeen(question));
    goBack();  // he stays the guest that he was
    signIn();
    ASSERT_TRUE(untilLevel(E_Level::Main));
    // The flag is static and would outlive this test, and the next one would then start as if
    // somebody had just logged out.
    GameCfg::isRelog = false;
}

TEST_F(Road, WhoClosesThePhoneLoginCanOpenItAgain) {
    start();
    host::offer("OnLogin", {});  // without a channel, players log in with their phone number
    host::say(loggedOut);
    // The logout has opened the phone login. The first round closes it and opens it again with the
    // enter button, and the second does the same with the reopened one, so a page that works only
    // once is noticed.
    for (int i = 0; i < 2; i++) {
        pass(0.6f);  // until then the button ignores a second tap
        ASSERT_TRUE(until([] { return tap("LoginPanel/BackPanel/BackButton"); }));
        ASSERT_TRUE(until([] { return tap(enter); }));
    }
    EXPECT_TRUE(untilSeen("LoginPanel"));
}

TEST_F(Road, WhoLogsOutWhileTheServerAnswersDoesNotEnterAfterwards) {
    start();
    host::offer("OnLogin", {});
    // The two ways in: the button on the login page, and the channel's own message that a login
    // succeeded. Both must be stopped by a logout that overtakes the server's answer.
    std::function<void()> asks[] = {[this] { signIn(); },
                                    [] { host::say(R"({"action":"loginSuccees","data":"player1"})"); }};
    for (auto& ask : asks) {
        ask();
        host::say(loggedOut);
        frame.run(1 / 60.f);
        // Makes sure that the answer is still on its way when the logout has been handled. If it
        // had already come, the rest would pass without testing anything.
        ASSERT_TRUE(httpHelper().busy());
        ASSERT_TRUE(until([] { return !httpHelper().busy(); }));
        EXPECT_EQ(LevelManager::Instance().mCurLevel, E_Level::Login);
        // The first round closes the phone login and opens it again. The second only closes it, so
        // that the next way of asking starts from the bare login page.
        for (int i = 0; i < 2; i++) {
            pass(0.6f);  // until then the button ignores a second tap
            ASSERT_TRUE(until([] { return tap("LoginPanel/BackPanel/BackButton"); }));
            if (!i) ASSERT_TRUE(until([] { return tap(enter); }));
        }
    }
}

TEST_F(Road, LeadsFromTheLobbyIntoAFightAndBack) {
    start();
    signIn();
    ASSERT_TRUE(untilLevel(E_Level::Battle));
    ASSERT_TRUE(resultOf(UserProxy::SetAnimation(1)));
    // Victories are settled with the server instead of being played. With 11000 and 11001 won,
    // 11002 is the gate that the lobby has to offer.
    for (int gate : {11000, 11001})
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = gate, .seconds = 60})));
    hearNews();
    SSR::Clear();
    signInAgain();
    ASSERT_TRUE(untilSeen("UI_BaseMainWindow/StartButton"));
    ASSERT_TRUE(until([] { return !shows("UI_LoadingWindow/Scene"); }));
    // Both windows are tried in every frame, because the victories may have opened one, the other
    // or both, and either would lie over the buttons that are tapped next.
    ASSERT_TRUE(until([] {
        for (auto pop : {"UI_LevelUPWindow/ClickImage", "UI_UnlockWindow/ClickImage"}) tap(pop);
        return !isOpen("UI_LevelUPWindow") && !isOpen("UI_UnlockWindow");
    }));
    pass(3);  // the last victory lights a lamp, also after a restart
    look("lobby");
    EXPECT_FALSE(shows("UI_BaseMainWindow/SaodangNumText")) << "sweeping isn't open yet";
    EXPECT_EQ(words("UI_BaseMainWindow/HighScore"), "最高生存时间:  00:00");

    int stamina = me.CurTili(), chosenGate = me.gates.CurrentGateId;
    EXPECT_EQ(chosenGate, 11002) << "not the first card";
    // Only the value in me is emptied, to provoke the refusal. It is put back before the real
    // start, so that the comparison after the payment has its old amount to go by.
    me.baseInfo.tili = 0;
    ASSERT_TRUE(tap("UI_BaseMainWindow/StartButton"));
    ASSERT_TRUE(untilSeen(question));
    EXPECT_EQ(words(question), "体力不足");
    ASSERT_TRUE(until([] { return tap(confirm); }));
    pass(0.6f);
    EXPECT_EQ(words("UI_TipsWindow/Content/Tip/ContentText"), "点右上角的桃子，可以补充体力");
    me.baseInfo.tili = stamina;
    ASSERT_TRUE(tap("UI_BaseMainWindow/StartButton"));
    ASSERT_TRUE(untilLevel(E_Level::Battle));
    EXPECT_EQ(FightProxy::PickCurGateId().gateId, chosenGate);
    EXPECT_LT(me.CurTili(), stamina);

    // The level is reached but the fight isn't built yet: it is paid for and hasn't begun. The
    // restart is played at this very moment.
    EXPECT_FALSE(fight.world) << "the curtain falls";
    // Read again after the payment. If the restart charged a second time, the value would fall
    // below this one.
    stamina = me.CurTili();
    signInAgain();
    ASSERT_TRUE(untilLevel(E_Level::Battle)) << "he has paid for it";
    EXPECT_EQ(me.CurTili(), stamina) << "once";

    ASSERT_TRUE(until([] { return tap("UI_TaskDialogWindow/Panel/CloseButton") || fight.isFightStarted; }));
    ASSERT_TRUE(until([] { return fight.isFightStarted && gate.clock.TotalSeconds > 1; }));
    GateManager::Win();
    // Set while the fight still runs, because the lobby reads it when it opens. The player
    // therefore returns to the equipment page and not to the gates.
    UI_BottomTabWindow::chooseTab = tapEquip;
    ASSERT_TRUE(until([] { return tap("UI_BattleWinWindow/Panel/OkButton"); }));
    ASSERT_TRUE(untilLevel(E_Level::Main));
    EXPECT_EQ(me.gates.GateList.find(chosenGate)->pass, 1);
    EXPECT_TRUE(me.gates.GateList.has(chosenGate + 1)) << "the next one is open";
    ASSERT_TRUE(untilSeen("UI_EquipmentNewWindow"));
    EXPECT_FALSE(fight.world);
    EXPECT_FALSE(shows("UI_BaseMainWindow"));
    // The victory was won while another page was chosen. The gate page must still name the old
    // gate when it is first seen, and only then light the lamp. The 2.3 seconds afterwards let
    // that finish before another gate is selected.
    tell(&UI_BottomTabWindow::TabClick, int(tapGate));
    EXPECT_EQ(words("UI_BaseMainWindow/GateName"), config().gate[chosenGate].gateName.str()) << "its lamp waited";
    pass(2.3f);
    tell(&UI_BaseMainWindow::SelectGateByGateId, 11003);
    tell(&UI_BottomTabWindow::TabClick, int(tapEquip));
    tell(&UI_BottomTabWindow::TabClick, int(tapGate));
    layoutNow();
    // GateVo turns a gate id into the index of its card. After leaving the page and coming back,
    // the name and the card in the middle must both belong to CurrentGateId, wherever the list
    // stood before.
    Obj chosen =
        findRoot("UI_BaseMainWindow/GateList/Viewport/Content").child(FightProxy::GateVo(me.gates.CurrentGateId));
    EXPECT_EQ(words("UI_BaseMainWindow/GateName"), config().gate[me.gates.CurrentGateId].gateName.str());
    EXPECT_NEAR(chosen.place().x, 540, 1) << "a gate that isn't open was looked at before";
    tell(&UI_BottomTabWindow::TabClick, int(tapEquip));

    goToShop(E_ShopIndex::tongqian);
    EXPECT_TRUE(shows("UI_ShopWindow"));
    EXPECT_FALSE(shows("UI_EquipmentNewWindow"));
    // No tab has this number. The bar has to fall back to the gate page and hide the shop, instead
    // of leaving the screen empty.
    tell(&UI_BottomTabWindow::TabClick, 99);
    EXPECT_TRUE(shows("UI_BaseMainWindow"));
    EXPECT_FALSE(shows("UI_ShopWindow"));

    // Starts the way into the fight while the lobby is still on the screen. In this gap the tabs
    // must refuse taps, and a logout must win over the fight that is being loaded. findRoot also
    // finds hidden windows, so the shop has to be gone and not merely unseen.
    enterBattle({chosenGate, 0, E_FightModel::MainPlot});
    EXPECT_FALSE(tap("UI_BottomTabWindow/Buttons/ShopButton")) << "on another tab a second fight could begin";
    host::say(loggedOut);  // the channel's own button
    ASSERT_TRUE(untilSeen(enter)) << "not the fight";
    EXPECT_FALSE(findRoot("UI_ShopWindow")) << "another player may come";
}

// This player closes what opens, and taps what a guide points at. When none leads him he goes into the next fight.
TEST_F(Road, ANewPlayerLearnsOneThingBetweenTwoFights) {
    start();
    signIn();
    ASSERT_TRUE(untilLevel(E_Level::Battle));
    ASSERT_TRUE(resultOf(UserProxy::SetAnimation(1)));

    using enum E_GuideTypeState;
    std::vector<E_GuideTypeState> met;
    // Does at most one thing for the player and returns true if he was busy with a window or a
    // guide. A visible guide counts even when its target couldn't be tapped yet, so he waits for
    // it instead of walking away into a fight.
    auto isLed = [&] {
        for (auto pop : {"UI_LevelUPWindow", "UI_UnlockWindow", "UI_UnlockSkillWindow", "UI_GetRewardWindow"})
            if (tap(join(pop, "/ClickImage"))) return true;
        closeWindow("UI_FirstRechargeWindow");
        if (tap("UI_ChapterBoxlWindow/Panel/GetButton")) return true;
        if (!shows("UI_GuidWindow/Panel")) return false;
        auto guide = E_GuideTypeState(me.isTriggerGuide());
        for (const sm_guide& step : config().guide) {
            // The step in progress is recognised by its target, which then has an order of 1000 or
            // more. Targets of other steps lie lower and are skipped.
            if (step.id != int(guide) || findRoot(step.btnPath).order() < 1000) continue;
            look(join("guide ", step.id, ' ', step.stepId));
            // Several taps in a row within one guide count once: three steps of EquipWear_Guide
            // and one of GateFight_Guide give two entries. The tap comes first in the condition,
            // so it happens whether or not the guide is already noted.
            if (tap(step.btnPath) && (met.empty() || met.back() != guide)) met.push_back(guide);
        }
        return true;
    };
    // For each gate won, the guides that must appear before the next fight, in this order. The
    // empty list for 11002 is a check too: nothing may be taught after it.
    const std::pair<int, std::vector<E_GuideTypeState>> fights[] = {
        {11000, {EquipWear_Guide, GateFight_Guide}},
        {11001, {GateBoxReceived_Guide}},
        {11002, {}},
        {11003, {EquipLvUp_Guide}},
        {11004, {Qingling_Guide, Shop_Guide}},
        {11005, {MainTaskRewardReceived_Guide}},
    };
    const Items spear{{.count = 1, .typeId = equipment(1, 1, 1, 1)}};  // what a boss may leave
    for (auto& [gate, lessons] : fights) {
        ASSERT_TRUE(resultOf(
            FightProxy::settleFight({.won = true, .gateId = gate, .gold = 900, .seconds = 200, .pickups = spear})));
        SSR::Clear();
        LevelManager::Instance().LoadLevel(E_Level::Main);
        ASSERT_TRUE(untilLevel(E_Level::Main));
        met.clear();
        int alone = 0;  // frames
        ASSERT_TRUE(until([&] {
            // Counts the frames in which nothing leads the player, no curtain is down and no
            // answer is awaited. After more than 180 of them, 3 seconds, he taps the start button.
            // If it can't be tapped he goes to the gate page and counts from 0 again.
            alone = isLed() || shows("UI_LoadingWindow/Scene") ? 0 : alone + !httpHelper().busy();
            if (alone > 180 && !tap("UI_BaseMainWindow/StartButton"))
                alone = 0, tell(&UI_BottomTabWindow::TabClick, int(tapGate));
            return LevelManager::Instance().mCurLevel == E_Level::Battle;
        }));
        EXPECT_EQ(met, lessons) << "after gate " << gate;
    }
    // The guides must have led to real results, and not only have been shown: an item was raised
    // above level 1 and something was taken from the daily shop.
    EXPECT_GT(me.store.GetEquipeds().at(0).value.level, 1);
    EXPECT_EQ(me.gates.evolveMaxId_left, 1);
    EXPECT_FALSE(me.privateState.dailyShopReceived.empty());
}

// From the lobby into a fight, through its result, and back to where it was started.
TEST_F(Road, LeadsThroughEveryMode) {
    start();
    signIn();
    ASSERT_TRUE(untilLevel(E_Level::Battle));
    ASSERT_TRUE(resultOf(UserProxy::SetAnimation(1)));
    for (int gate = 11000; gate <= 11006; gate++)
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = gate, .seconds = 60})));
    hearNews();
    SSR::Clear();
    signInAgain();

    const std::string next = "UI_BaseMainWindow/StartButton", duel = "UI_BaseMainWindow/PvPButton",
                      tab = "UI_ChallengeWindow/", list = tab + "zhuXianListPanel", boss = "UI_WordBossWindow";
    // One row for each mode. The taps lead from the lobby to the fight, and each is repeated until
    // the window opened by the one before can take it. After the result, the lobby must show the
    // place where the player started.
    struct {
        E_FightModel mode;
        std::vector<std::string> taps;  // into the fight
        bool won;
        std::string back;  // what the lobby shows afterwards
    } rows[] = {
        {E_FightModel::MainPlot, {next}, false, next},
        {E_FightModel::PvP, {duel}, true, duel},
        {E_FightModel::Tower,
         {"UI_BottomTabWindow/Buttons/TiaozhanButton", tab + "Entries/TiaoZhanEntry/BGImage",
          "UI_ChallengeSkillWindow/Panel/EnterButton"},
         false,
         tab + "Entries/TiaoZhanEntry"},
        {E_FightModel::MainChallenge,
         {tab + "Entries/ZhuXianEntry/BGImage", list + "/ScrollView/Viewport/Content/Prefab/btnEnter_3",
          tab + "zhuXianStartPanel/Panel/btnStart"},
         true,
         list},
        {E_FightModel::WorldBoss, {boss + "/btn_Start"}, false, boss},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(nameOf(row.mode));
        bool ofTheRound = row.mode == E_FightModel::WorldBoss;
        if (ofTheRound && !WorldBoss::isCanFighting()) continue;  // on Sundays it is settled for a while
        if (ofTheRound) openWindow(boss);
        for (auto& button : row.taps) ASSERT_TRUE(until([&] { return tap(button); })) << button;
        ASSERT_TRUE(until([] { return fight.isFightStarted; }));
        EXPECT_EQ(fight.GameMode, row.mode);
        // 90 frames of 1/60 s are 1.5 seconds, enough to see that the fight's clock runs in this
        // mode.
        for (int i = 0; i < 90; i++) frame.run(1 / 60.f);
        EXPECT_GT(gate.clock.TotalSeconds, 0);
        row.won ? GateManager::Win() : GateManager::Fail(true);
        ASSERT_TRUE(until(
            [] { return tap("UI_BattleWinWindow/Panel/OkButton") || tap("UI_BattleFailedWindow/Panel/OkButton"); }));
        ASSERT_TRUE(untilSeen(row.back));
        ASSERT_TRUE(until([] { return !shows("UI_LoadingWindow/Scene"); }));
    }
    // The tower was entered once and lost, which still uses up one of the day's chances. The main
    // challenge was entered through its third button and won, so the third reward of gate 11001 is
    // ready.
    EXPECT_EQ(me.gates.TowerGate.TodayChanNum, config().globalsettings.tower_daily_chanceNum - 1);
    EXPECT_TRUE(FightProxy::GateInfoVo{11001}.tzCanGetReward(3));
}

// Random taps in a fight never reach anything hidden, and always lead back to the lobby.
TEST_F(Road, LeadsWhoTapsAtRandomInAFightBackToTheLobby) {
    // Tried from top to bottom in each frame, and any_of stops at the first tap that succeeds. The
    // order matters: cancelling comes before confirming, and pausing comes last, when no window is
    // left to close. The pause window then offers the way back to the lobby.
    constexpr std::string_view out[] = {"UI_CueDialog/Panel/CancelButton",
                                        "UI_CueDialog/Panel/ConfirmButton",
                                        "UI_TaskDialogWindow/Panel/CloseButton",
                                        "UI_BattlePauselWindow/Panel/ReturnToMain",
                                        "UI_ResurrectionWindow/Panel/CloseButton",
                                        "UI_BattleGetRewardWindow/Panel/ClickImage",
                                        "UI_BattleSkillBoxWindow/Panel/StartButton",
                                        "UI_BattleGoodsBoxWindow/Panel/StartButton",
                                        "UI_BattleSelectSkillWindow/Panel/Cards/Card0/ClickImage",
                                        "UI_BattleWinWindow/Panel/OkButton",
                                        "UI_BattleFailedWindow/Panel/OkButton",
                                        "UI_BattleMainWindow/TopPanel/PauseButton"};
    start();
    // A request to leave the game is answered without doing anything, so a random player who gets
    // that far doesn't end the run.
    host::offer("foceExit", [](auto&) { return ""; });
    signIn();
    ASSERT_TRUE(untilLevel(E_Level::Battle));
    ASSERT_TRUE(resultOf(UserProxy::SetAnimation(1)));
    // The first half of the games is played poor and the second rich. With 3 seeds, games 0 to 2
    // own nothing, the goods are handed out once before game 3, and they stay for games 4 and 5.
    // The players get the seeds 1 to 6, so the number in the trace is enough to repeat a failed
    // game.
    for (int game = 0; game < 2 * RandomPlayer::seeds(); game++) {
        bool rich = game >= RandomPlayer::seeds();
        SCOPED_TRACE(join(rich ? "who owns much, " : "who owns nothing, ", game));
        if (game == RandomPlayer::seeds()) own(2, 100000);
        SSR::Clear();
        FightProxy::current = {11001, 0, E_FightModel::MainPlot};
        LevelManager::Instance().LoadLevel(E_Level::Battle);
        ASSERT_TRUE(until([] { return tap("UI_TaskDialogWindow/Panel/CloseButton") || fight.isFightStarted; }));
        RandomPlayer player(game + 1);
        // One step is one act and 6 frames, 0.1 s, so 900 steps are at most 90 seconds. Experience
        // comes at steps 50, 150 and so on, a skill box at 200, 500 and 800, and a deadly blow at
        // 290, 590 and 890. Thus the random taps also meet the windows that these events open.
        for (int step = 0; step < 900 && LevelManager::Instance().mCurLevel == E_Level::Battle; step++) {
            if (fight.isFightStarted && step % 100 == 50) GateManager::AddExp(60);
            if (fight.isFightStarted && step % 300 == 200) battleScreen->PickupSkillBox();
            if (fight.isFightStarted && step % 300 == 290) GateManager::AddHp(-1e6f);
            player.act();
            EXPECT_EQ(player.unseen(), "") << "step " << step;
            for (int i = 0; i < 6; i++) moveControls(1 / 60.f), frame.run(1 / 60.f);
        }
        ASSERT_TRUE(until([&] {
            std::ranges::any_of(out, [](auto way) { return tap(way); });
            return LevelManager::Instance().mCurLevel == E_Level::Main;
        }));
        ASSERT_TRUE(until([] { return !shows("UI_LoadingWindow/Scene") && shows("UI_BottomTabWindow"); }));
        // A pause or a changed speed must not follow the player out of the fight, or the lobby
        // would stand still or run too fast.
        EXPECT_EQ(frameTime.speed, 1);
    }
}

TEST_F(Road, GoesOnAfterTheServerWasCut) {
    // The server is gone before the game starts. startGame is called directly because start()
    // would insist on reaching the login page.
    server.reset();
    startGame();
    ASSERT_TRUE(untilSeen(question));
    EXPECT_EQ(words(question), "游戏数据加载失败，请检查网络后重试。");
    server.emplace().handToClient();
    // The player's record is replaced by half a JSON object. The connection works again, so the
    // message must blame the record and not the network. Once the file is deleted, the same
    // confirm button gets him to the login page.
    std::string record = folder.path + "players/" + md5("player1") + ".json";
    writeFile(record, "{");
    ASSERT_TRUE(tap(confirm));
    ASSERT_TRUE(until([] { return words(question).starts_with("存档已损坏"); })) << "the net has no part in it";
    deleteFile(record);
    ASSERT_TRUE(until([] { return tap(confirm); }));
    ASSERT_TRUE(untilSeen(enter));

    // The second cut falls into the sign-in. When the request has failed, the enter button must be
    // free again, or only a restart would help.
    server.reset();
    signIn();
    ASSERT_TRUE(until([] { return !httpHelper().busy(); }));
    server.emplace().handToClient();
    pass(0.5f);
    ASSERT_TRUE(tap(enter)) << "the button works again";
    ASSERT_TRUE(untilLevel(E_Level::Battle));
    EXPECT_NE(faults.read(), "");
}

TEST_F(Road, LeadsFromOneAccountToAnother) {
    start();
    EXPECT_EQ(std::string(LocalSettings::DefaultUserName), "player1");
    GameCfg::isRelog = true;  // as the account window sets it at a logout
    CorvidGameSDK::Logout();
    LevelManager::Instance().LoadLevel(E_Level::Login);
    ASSERT_TRUE(untilSeen(question));
    // Cut before the second account reports in, so that its first login fails. The repetition
    // behind the confirm button must then still know that it is player2 who wants to enter.
    server.reset();
    ASSERT_TRUE(tap(confirm)) << "with a phone number";
    ASSERT_TRUE(untilSeen("LoginPanel/BackPanel"));
    closeWindow("LoginPanel");
    SDKCallBack::init({.action = "loginSuccees", .data = "player2"});
    ASSERT_TRUE(until([] { return words(question).starts_with("连接服务器失败"); }));
    pass(0.5f);  // who taps twice answers one question only
    server.emplace().handToClient();
    ASSERT_TRUE(tap(confirm));
    ASSERT_TRUE(untilSeen(enter));
    EXPECT_EQ(std::string(LocalSettings::DefaultUserName), "player2");
    GameCfg::isRelog = false;
    EXPECT_NE(faults.read(), "");
}

TEST_F(Road, GoesOnWithTheOwnInterruptedFightOnly) {
    start();
    signIn();
    ASSERT_TRUE(untilLevel(E_Level::Battle));
    ASSERT_TRUE(resultOf(UserProxy::SetAnimation(1)));
    // The interrupted fights aren't played: gate, wave and mode are written into the state and
    // saved as a snapshot. One is in the tower at wave 3, the other on the main road at wave 1.
    for (auto start : {FightGate_StartInfo{GateManager::TowerGateId(), 3, E_FightModel::Tower},
                       FightGate_StartInfo{11001, 1, E_FightModel::MainPlot}}) {
        gate.self.GateId = start.gateId;
        gate.waves.curWave.Mo.waveId = start.waveId;
        FightProxy::current = start;
        SSR::Save(gate.self);
        signInAgain();
        ASSERT_TRUE(untilLevel(E_Level::Battle));
        EXPECT_EQ(FightProxy::PickCurGateId().gateId, start.gateId);
        // Waits for either outcome, so that a wrongly opened skill choice fails at the next line
        // with its reason and not after a long wait.
        ASSERT_TRUE(until([] { return fight.isFightStarted || shows("UI_ChallengeSkillWindow"); }));
        EXPECT_TRUE(fight.isFightStarted) << "skills are chosen before the first wave only";
    }

    // Saves a snapshot under another player's id and then takes the own one back. Such a snapshot
    // must read as none at all.
    const std::string own = std::exchange(me.uid, "someone else");
    SSR::Save(gate.self);
    me.uid = own;
    EXPECT_FALSE(SSR::Value());
    SSR::Save(gate.self);
    setPreference("SSR_gathered", "[]");
    EXPECT_FALSE(SSR::Value()) << "an update may not be able to read it";
    EXPECT_NE(faults.read(), "");

    SSR::Save(gate.self);
    // The snapshot and the note of the end both belong to gate 11001, the last one of the loop.
    // The note has to outweigh the snapshot, or a finished fight would begin again.
    FightProxy::noteEnd({.gateId = 11001, .seconds = 1});
    signInAgain();
    ASSERT_TRUE(untilLevel(E_Level::Main)) << "it was over, but the game was closed before its snapshot was deleted";
}

// Uses the stand-in for the host app that the desktop game has too.
TEST_F(Road, SellsForMoneyAndPlaysAdverts) {
    start();
    // The sign-in of Lobby and not that of Road, which would go through the enter button and on
    // into the first fight.
    Lobby::signIn();
    closeWindow("UI_LoginWindow");  // on that page nothing is shown to anybody
    int cash = me.baseInfo.cash;
    auto buy = [](const char* product) {
        // Shared, because a purchase ends some frames later and some callers here drop the pointer
        // at once.
        auto done = std::make_shared<Outcome<std::monostate>>();
        keepOutcome(SDKCallBack::Pay({.productid = product, .roleid = me.uid}), done);
        return done;
    };
    auto bought = buy("8002");
    ASSERT_TRUE(untilSeen("UI_GetRewardWindow"));
    EXPECT_EQ(me.baseInfo.cash, cash + 2 * firstOf(config().shop_cash[2].reward).count)
        << "the first one counts double";
    ASSERT_TRUE(until([&] {
        tap("UI_GetRewardWindow/ClickImage");
        return bool(*bought);
    }));
    EXPECT_FALSE(shows("UI_WaitingForWindow"));
    buy("8009");
    EXPECT_TRUE(untilSeen("UI_AllActiveWindow/Panel/Content/Tongguanwendie")) << "the pass shows what it has opened";

    int watched = 0;
    auto watch = [&] {
        auto done = std::make_shared<Outcome<std::monostate>>();
        keepOutcome(SDKCallBack::GuangGao(), done);
        if (until([&] { return bool(*done); })) watched++;
    };
    // This host breaks the advert off while it is still being asked for. The outcome can therefore
    // be checked at once, without a frame in between, and must still be empty.
    host::offer("OnGuanggao", [](auto&) {
        SDKCallBack::init({.action = "guanggaoCalback", .data = "PlayAdCancel"});
        return "";
    });
    auto brokenOff = std::make_shared<Outcome<std::monostate>>();
    keepOutcome(SDKCallBack::GuangGao(), brokenOff);
    EXPECT_FALSE(*brokenOff) << "he gets nothing";
    offerStandInHost();
    watch();
    EXPECT_EQ(watched, 1);
    buy("8008");  // the card that makes adverts unnecessary
    ASSERT_TRUE(until([] { return me.privateState.honourCardShop_ts > 0; }));
    // From here on, asking the host for an advert throws. The second watch can only count if the
    // card gives the reward without asking.
    host::offer("OnGuanggao", [](auto&) -> std::string { throw std::runtime_error("no advert is played"); });
    watch();
    EXPECT_EQ(watched, 2);
}

TEST(Words, AreFoundThroughSignsAndCapitals) {
    using Found = std::map<int, int>;
    // found maps the start of each match to its length, both in characters of the text and not in
    // bytes. In "xa b-cx" the match runs from a at 1 to c at 5, so its length 5 includes the space
    // and the hyphen. A comma isn't passed over in this way. The two-letter "ab" wins over "abc",
    // but a single "a" gives way to it.
    struct {
        const char *list, *text;
        Found found;
    } rows[] = {
        {"abc", "xa b-cx", {{1, 5}}},
        {"abc", "ab,c", {}},
        {"ABC", "AbC", {{0, 3}}},
        {"ab,abc", "abc", {{0, 2}}},
        {"a", "aa", {{0, 1}, {1, 1}}},
        {"a,abc", "abca", {{0, 3}, {3, 1}}},
        {"傻瓜,abcdefghijkl", "大傻★瓜abcdefghijkl", {{1, 3}, {4, 12}}},
        {"", "abc", {}},
        {"ab", "a", {}},
    };
    for (auto& [list, text, found] : rows)
        EXPECT_EQ(IllegalWordDetection(list).DetectIllegalWords(text), found) << list << " in " << text;
    // Only the first character of the mask is used. It replaces each character of the match,
    // including the sign in between: three characters become three marks.
    EXPECT_EQ(IllegalWordDetection("傻瓜").Filter("大傻★瓜a", "＊-"), "大＊＊＊a");
}

TEST(Words, MakeNamesForNewPlayers) {
    // Only the first word of each line may become a name, so 乙 and 丙 must never appear. The
    // Windows line end and the empty line must leave no trace either.
    NameList names("甲,乙,丙\r\n\n丁\n");
    for (int i = 0; i < 50; i++) {
        std::string name = names.GetRandomName();
        // The search leaves out 0, as the number begins at 1. A name without digits makes substr
        // throw, which fails the test as well.
        size_t digits = name.find_first_of("123456789");
        int number = std::stoi(name.substr(digits));
        EXPECT_TRUE(number >= 1 && number <= 99) << name;
        EXPECT_TRUE(name.starts_with("甲") || name.starts_with("丁")) << name;
        EXPECT_EQ(name.find_first_of("\r\n"), name.npos);
    }
}
