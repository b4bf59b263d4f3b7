// A control that the code asks for and the template lacks is logged, and fails the test.
#include <set>

#include "battle/controller/waves.hpp"
#include "content/tables/items.hpp"
#include "engine/link/host.hpp"
#include "engine/ui/reach.hpp"
#include "engine/ui/taps.hpp"
#include "foundation/audioControl.hpp"
#include "kit/questions.hpp"
#include "net/fightProxy.hpp"
#include "net/worldBoss.hpp"
#include "tests/flow/randomPlayer.hpp"
#include "ui/challenge/challenge.hpp"
#include "ui/lobby/bottomTab.hpp"

namespace {
// The gates are 11001 to 11012, won in rising order. Callers sign in first.
void ownMuch() {
    for (int item : {int(EnumItemType::Gold), int(EnumItemType::Cash)}) Lobby::own(item, 1000000);
    for (int number = 1; number <= 12; number++)
        resultOf(FightProxy::settleFight({.won = true, .gateId = 11000 + number, .seconds = 300}));
    for (int position = 1; position <= 6; position++)
        Lobby::own(equipment(1, position, 4, 1), 3), Lobby::own(gem(position, 2), 9);
}

// The test framework builds a new fixture for each test, so the static subWindow is emptied before
// each body runs.
struct FreshLobby : Lobby {
    FreshLobby() { UI_ChallengeWindow::subWindow = {}; }  // or an earlier test's fight leads back to its window
};

// Only the vertical distance between the places of row and viewport counts: in a viewport 600
// high, a row less than 300 off is in view.
bool isInView(std::string_view list, int row) {
    Obj view = findRoot(join(list, "/Viewport")), shown = view["Content"].child(row);
    return std::abs(shown.place().y - view.place().y) < view.size().y / 2;
}
}  // namespace

// The poor round closes each window but keeps its root, so the rich round opens the same window
// again and then unloads it. Both ways of closing and reopening are covered.
TEST_F(Lobby, EveryWindowOpensAndCloses) {
    signIn();
    for (bool rich : {false, true}) {
        if (rich) ownMuch();
        for (std::string_view window : windowTypes()) {
            SCOPED_TRACE(window);
            openWindow("UI_TopMessageWindow");
            EXPECT_TRUE(openWindow(window));
            // Time passes before the exchange so that the window can send its requests, and after
            // it so that the answers can show.
            pass(0.2f);
            exchangeAll();
            pass(0.2f);
            if (rich) look(window);
            closeWindow(window, rich);
            pass(0.1f);
            EXPECT_FALSE(isOpen(window));
            EXPECT_EQ(bool(findRoot(window)), !rich) << "unloaded";
            // Read within the loop, so that a fault is reported under the trace of the window that
            // caused it.
            EXPECT_EQ(faults.read(), "");
        }
    }
}

// The back key closes a window of the lobby, or asks whether to leave the game where there is nothing to close.
TEST_F(FreshLobby, TheBackKeyLeadsOut) {
    signIn();
    hearNews();
    // These close by themselves.
    const std::set<std::string_view> stay = {"LoginSueccesPanel", "UI_UnlockWindow", "UI_WaitingForWindow"};
    for (std::string_view window : windowTypes()) {
        // These belong to a fight, so the back key of the lobby isn't tried on them.
        if (window.starts_with("UI_Battle") || window == "UI_ChallengeSkillWindow") continue;
        SCOPED_TRACE(window);
        openWindow(window);
        pass(1);
        exchangeAll();
        if (window == "UI_LoginWindow") {  // once it has loaded, the form for the account may lie over it
            // The window's content arrives at its own pace, so this waits for its root to show
            // instead of for a fixed time.
            for (; !shows("UI_LoginWindow/Root"); pass(0.1f)) awaitArrival();
            if (isOpen("LoginPanel")) goBack();
        }
        goBack();
        // Back either closes the window or brings up the question. In the second case the game
        // stands still, and a second back must take the question away and set the speed to 1
        // again.
        bool asks = isOpen("UI_CueDialog");
        if (asks) {
            EXPECT_EQ(frameTime.speed, 0) << "no film plays on below the question";
            goBack();
        }
        EXPECT_FALSE(isOpen("UI_CueDialog"));
        EXPECT_EQ(frameTime.speed, 1);
        // One of three must hold: the question came, the window closed, or it is one of those in
        // stay.
        EXPECT_TRUE(asks || !isOpen(window) || stay.contains(window));
        // Whatever the window opened besides itself is closed too, or the next round's back key
        // would meet it first.
        for (std::string_view each : windowTypes()) closeWindow(each);
    }
}

TEST_F(FreshLobby, APanelThatATapClosesPopsUp) {
    signIn();
    openWindow("UI_ChallengeWindow");
    Obj rules = findRoot("UI_ChallengeWindow/rulePanel"), paper = rules.child(0);
    // The first two rounds are cut off after 0.05 s, when the paper is still small, so each
    // reopening must start the growth again. Only the last round gets 0.35 s in all and reaches
    // full size.
    for (int time = 0; time < 3; time++) {
        rules.show();
        pass(0.05f);
        EXPECT_LT(paper.scale(), 1);
        if (time == 2) pass(0.3f);
        closeAround(rules);  // at once, and opened again
        EXPECT_FALSE(rules.active());
    }
    EXPECT_EQ(paper.scale(), 1);
}

// Random taps break nothing and never reach anything hidden, and the back key leads to the lobby.
TEST_F(Lobby, WhoTapsAtRandomFindsBack) {
    // They lead out of the lobby.
    constexpr std::string_view ways[] = {
        "UI_BaseMainWindow/StartButton",
        "UI_BaseMainWindow/PvPButton",
        "UI_ChallengeWindow/Entries/TiaoZhanEntry/BGImage",
        "UI_ChallengeWindow/zhuXianStartPanel/Panel/btnStart",
        "UI_WordBossWindow/btn_Start",
        "UI_RoleInfoWindow/Panel/LogoutButton",
        "UI_RoleInfoWindow/Panel/DelButton",
    };
    // Taps can reach these calls to the host. Here they get an empty answer, which is replaced by
    // {} at the end so that later tests don't inherit it.
    for (auto outside : {"openUrl", "foceExit"}) host::offer(outside, [](auto&) { return ""; });
    host::offer("OnGuanggao", {});
    signIn();
    // The first half of the games is played poor, the second rich, all under one sign-in. With 3
    // seeds, games 0 to 2 own nothing and 3 to 5 own much. The trace names the game, and with it
    // the player's number 7 + game.
    for (int game = 0; game < 2 * RandomPlayer::seeds(); game++) {
        bool rich = game >= RandomPlayer::seeds();
        SCOPED_TRACE(join(rich ? "who owns much, " : "who owns nothing, ", game));
        if (game == RandomPlayer::seeds()) ownMuch();
        for (auto window : {"UI_TopMessageWindow", "UI_BottomTabWindow"}) openWindow(window);
        tell(&UI_BottomTabWindow::OpenTab);
        std::set<std::string_view> seen;
        RandomPlayer player(7 + game);
        for (int step = 0; step < 1500; step++) {
            // Repeated before every step, since a window may have been made since the last one,
            // and its button would be live. One that isn't made yet has no root and is passed
            // over.
            for (auto way : ways)
                if (Obj button = findRoot(way)) button.inert();
            player.act();
            EXPECT_EQ(player.unseen(), "") << "step " << step;
            pass(0.1f);
            if (step % 3 == 0) exchangeAll();
            for (auto window : windowTypes())
                if (isOpen(window)) seen.insert(window);
            // Ends the whole test at the first fault, as further steps would only pile up others
            // that follow from it.
            ASSERT_EQ(faults.read(), "") << "step " << step;
        }
        // Other questions use the same dialog, so its text must show that this one asks about
        // leaving the game.
        auto asks = [] { return words("UI_CueDialog/Panel/ContentText").find("退出游戏") != std::string_view::npos; };
        int steps = 0;  // a page may have opened below the question
        // Each back is followed by 2 s, so that closing windows are gone before the next look. The
        // way out is found when the question about leaving is up and no page lies over the tabs.
        // Reaching 40 steps means that the player is stuck.
        for (; steps < 40 && !(isOpen("UI_CueDialog") && asks() && pagesOverTabs().empty()); steps++) goBack(), pass(2);
        EXPECT_LT(steps, 40);
        // Guards against a game that finds no faults only because its taps led nowhere.
        EXPECT_GT(seen.size(), 12u);
        closeWindow("UI_CueDialog");
    }
    for (auto outside : {"openUrl", "foceExit"}) host::offer(outside, {});
}

// Back is never a yes: that may cost something. A question that must be answered waits for the one before it.
TEST_F(Lobby, TheBackKeyAnswersNo) {
    signIn();
    // Both routines run at once up to their co_await, so two questions are pending together. The
    // co_await binds tighter than the ?:, so the awaited answer picks the word.
    struct Asker : Behaviour {
        std::string heard;
        Routine buy() {
            auto yes = ask("买吗？");
            heard += co_await yes ? "yes " : "no ";
        }
        Routine settle() {
            auto again = mustAsk("重试吗？");
            heard += co_await again ? "again " : "never ";
        }
    };
    auto& asker = attach<Asker>(makeRoot("Asker"));
    asker.buy(), asker.settle();
    // Answers the first question with no, which resumes buy. The second question isn't answered by
    // it.
    goBack();
    EXPECT_EQ(asker.heard, "no ");
    // Gives the second question time to come up in the same dialog before its button is pressed.
    pass(0.5f);
    press("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_EQ(asker.heard, "no again ");
}

// It waits until the loading picture has faded. Only then may that time cost taps.
TEST_F(Lobby, NewsOfAFightIsSeenFromItsBeginning) {
    signIn();
    constexpr const char *levelUp = "UI_LevelUPWindow", *start = "UI_BaseMainWindow/StartButton";
    // The fight isn't won, but its kills are enough for a new level, which is the news that the
    // lobby then has to show.
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.gateId = 11001, .seconds = 200, .killed = 1200})));
    openWindow("UI_BaseMainWindow");
    pass(0.3f);
    // At 0.3 s the picture still covers the lobby: the news hasn't opened, and no tap reaches the
    // start button. At 0.4 s the news is there.
    EXPECT_FALSE(isOpen(levelUp) || spotOf(findRoot(start)));
    pass(0.1f);
    EXPECT_TRUE(isOpen(levelUp));
    closeWindow(levelUp, true);
    closeWindow("UI_BaseMainWindow", true);
    // With no news left, the lobby opened afresh must take taps after 0.02 s already, so waiting
    // costs nothing when there is nothing to wait for.
    hearNews();
    openWindow("UI_BaseMainWindow");
    pass(0.02f);
    EXPECT_TRUE(spotOf(findRoot(start)));
}

// After a fight of the challenges it opens there, and the window with most of the buttons isn't made yet.
TEST_F(Lobby, NewsOfAButtonWaitsForItsWindow) {
    signIn();
    int first = FightProxy::GetGateVo()[0].gateId;
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = first, .seconds = 200})));
    // The victory left a lamp to light, which would hold back the news in the lobby. Zero clears
    // it, so that only the missing window can delay the unlock.
    FightProxy::setGateToLight(0);
    openWindow("UI_ChallengeWindow");
    size_t due = UserProxy::GetFunUnlockList().size();
    ASSERT_GT(due, 0u);
    // Goes on for 2 s, since one piece of news may follow another. UI_UnlockWindow is left out on
    // purpose, as its opening is what the test looks for.
    auto closeNews = [this] {
        for (int i = 0; i < 20; i++, pass(0.1f), exchangeAll())
            for (auto news : {"UI_LevelUPWindow", "UI_UnlockSkillWindow"}) closeWindow(news);
    };
    showUnlocks();
    closeNews();
    // Nothing may be taken off the list while the button's window isn't made, or the news would be
    // lost.
    EXPECT_EQ(UserProxy::GetFunUnlockList().size(), due);
    openWindow("UI_BaseMainWindow");
    closeNews();
    EXPECT_TRUE(isOpen("UI_UnlockWindow"));
}

TEST_F(Lobby, TabsOpenWithTheirFunctions) {
    signIn();
    openWindow("UI_BottomTabWindow");
    UI_BottomTabWindow::chooseTab = tapGate;
    // Waits a moment for the button to follow the state, and checks that the lock is drawn exactly
    // when the button takes no taps.
    auto isLocked = [this] {
        pass(0.1f);
        Obj button = findRoot("UI_BottomTabWindow/Buttons/TiaozhanButton");
        EXPECT_EQ(button.isInert(), button["Lock"].active());
        return button.isInert();
    };
    EXPECT_TRUE(isLocked());
    for (int number = 0; number <= 12; number++)
        resultOf(FightProxy::settleFight({.won = true, .gateId = 11000 + number, .seconds = 300}));
    EXPECT_FALSE(isLocked());
    EXPECT_TRUE(shows("UI_BottomTabWindow/Buttons/TiaozhanButton/Tips"));
    ASSERT_TRUE(tap("UI_BottomTabWindow/Buttons/TiaozhanButton"));
    EXPECT_FALSE(shows("UI_BottomTabWindow/Buttons/TiaozhanButton/Tips")) << "the player looks at it";
}

TEST_F(FreshLobby, TheListOfChallengesOpensWhereAPrizeIsLeft) {
    signIn();
    auto gates = FightProxy::GetGateVo();
    // Every gate starts as won with its three prizes taken, one bit each. Two gates then lose
    // their highest bit, so with 9 gates 27 - 2 = 25 prizes are taken, which the entry shows as
    // 25/27.
    for (auto& gate : gates)
        me.gates.GateList[gate.gateId] = {.GateId = gate.gateId, .pass = 1, .tz_state = 3, .tz_rewards = 0b111};
    constexpr int toWin = 1, waits = 7;
    Ins_GateInfo &unwon = *me.gates.GateList.find(gates[toWin].gateId),
                 &won = *me.gates.GateList.find(gates[waits].gateId);
    // Row 1 still has to be won for its last prize, while row 7 has been won and its prize can be
    // claimed.
    unwon.tz_state = 2, unwon.tz_rewards = 0b011, won.tz_rewards = 0b011;
    const std::string tab = "UI_ChallengeWindow/", entry = tab + "Entries/ZhuXianEntry/",
                      list = tab + "zhuXianListPanel/ScrollView";
    openWindow("UI_ChallengeWindow");
    pass(0.1f);
    EXPECT_EQ(words(entry + "CountText"), "首胜奖励:25/27");
    // Joins the names of the active parts in a fixed order, so that one comparison covers what is
    // shown and what is hidden.
    auto shown = [&](int row) {
        Obj button = findRoot(list + "/Viewport/Content").child(row)["btnEnter_3"];
        std::string parts;
        for (auto part : {"Prize", "Box", "Geted"})
            if (button[part].active()) parts += part;
        return parts;
    };
    press(entry + "BGImage");
    // A prize that can be claimed comes before one that must still be won, although row 1 is
    // higher up.
    EXPECT_TRUE(isInView(list, waits) && !isInView(list, toWin));
    // Row 1 gives "Prize" and row 7 gives "Box".
    EXPECT_EQ(shown(toWin) + shown(waits), "PrizeBox") << "before it is won one sees what it pays";
    look("challenge to claim");
    won.tz_rewards = 0b111;
    hearNews();
    pass(0.5f);
    // Claiming must not move the open list. Only the next opening looks for a new row, and then
    // finds row 1.
    EXPECT_TRUE(isInView(list, waits) && shown(waits) == "PrizeGeted") << "it was claimed";
    press(tab + "zhuXianListPanel/Close");
    press(entry + "BGImage");
    EXPECT_TRUE(isInView(list, toWin) && !isInView(list, waits));

    look("challenge to win");

    // Now both rows can be claimed, and the gate of the current fight decides between them, not
    // the order in the list.
    unwon.tz_state = 3, won.tz_rewards = 0b011;
    FightProxy::current.gateId = won.GateId;
    press(tab + "zhuXianListPanel/Close");
    press(entry + "BGImage");
    EXPECT_TRUE(isInView(list, waits) && !isInView(list, toWin)) << "both wait, and here he has just fought";
}

TEST_F(FreshLobby, TheTowersCardShowsTheNextRarePrize) {
    signIn();
    ownMuch();
    const std::string rare = "UI_ChallengeWindow/Entries/TiaoZhanEntry/Rare";
    openWindow("UI_ChallengeWindow");
    // Gives the layer on the card, or 0 if the card is hidden. The number stands behind 第, whose
    // bytes are skipped: "第30" gives 30.
    auto next = [&](int from) {
        me.gates.TowerGate.CurLayer = from;
        news();
        pass(0.01f);
        return shows(rare) ? std::atoi(words(rare + "/Layer").data() + strlen("第")) : 0;
    };
    int last = 0;
    // Walks from prize to prize until the card hides. If they lay at 10 and 20, next(1) gives 10,
    // next(10) still 10, next(11) gives 20 and next(21) gives 0. The strict growth keeps the loop
    // from running forever.
    for (int layer; (layer = next(last + 1)); last = layer) {
        ASSERT_GT(layer, last);
        EXPECT_EQ(next(layer), layer) << "it is still to be climbed";
    }
    EXPECT_GT(last, 0);
    EXPECT_EQ(next(MaxTowerLayer() + 1), 0);
    next(1);
    EXPECT_FALSE(topmost(findRoot(rare + "/Layer").place(), takesTaps)) << "who misses the prize starts no climb";
}

TEST_F(FreshLobby, TheWorldBossesPrizesOpenAtTheFirstThatIsLeft) {
    signIn();
    const std::string page = "UI_WordBossWindow", prizes = "UI_WordBossPrizeWindow",
                      list = prizes + "/Panel/ScrollView";
    // The texts give what is missing to the next prize: 1200.5K and 799.5K make 2000K. At 14000000
    // there is no further prize, so the line is hidden.
    struct {
        int damage, left;  // the first that isn't taken
        std::string next;
    } rows[] = {{0, 0, "离下一份奖励还差20K"}, {1200500, 4, "离下一份奖励还差799.5K"}, {14000000, 11, ""}};
    for (auto& row : rows) {
        SCOPED_TRACE(row.damage);
        ASSERT_TRUE(resultOf(FightProxy::WorldBoss_settle(row.damage)));
        auto all = WorldBoss::damageReward(row.damage);
        // Asks only for prizes in the state Finish and passes over the others, since the rows
        // share one sign-in and the claims of earlier rows still count.
        auto claim = [&](int prize) {
            if (all[prize].type == Enum_RewardReceiveType::Finish)
                EXPECT_TRUE(resultOf(FightProxy::WorldBoss_ClaimRewards(all[prize].damageNum)));
        };
        for (int prize = 0; prize < row.left; prize++) claim(prize);
        openWindow(page);
        pass(0.1f);
        exchangeAll();
        pass(0.1f);
        EXPECT_EQ(shows(page + "/NextPrize") ? words(page + "/NextPrize") : "", row.next);
        openWindow(prizes);
        pass(0.5f);
        EXPECT_TRUE(isInView(list, row.left));
        // The top of the list may be in view only if nothing has been taken, so this fails for a
        // list that never scrolls.
        EXPECT_EQ(isInView(list, 0), !row.left);
        float at = scrolled(findRoot(list)).y;
        claim(row.left);
        pass(0.1f);
        EXPECT_EQ(scrolled(findRoot(list)).y, at) << "it stays under the finger";
        look(join("damage prizes ", row.damage));
        closeWindow(prizes);
        look(join("world boss ", row.damage));
        closeWindow(page);
    }
}

TEST_F(Lobby, SettingsDoWhatTheySay) {
    const std::string lines = "UI_SettingWindow/Panel/";
    openWindow("UI_SettingWindow");
    // Each press flips a switch, and all three begin switched on, so the first round turns them
    // off and the second on again.
    for (bool off : {true, false}) {
        for (auto line : {"Sound", "Music", "Story"}) press(join(lines, line, "/Switch"));
        EXPECT_EQ(SharedStaticAudioControl::GetSoundMute() != 0, off);
        EXPECT_EQ(SharedStaticAudioControl::GetMusicMute() != 0, off);
        EXPECT_EQ(storySkip, int(off));
    }
    // Unloaded, so that the window has to read the changed storySkip when it opens again.
    closeWindow("UI_SettingWindow", true);
    // Any value but 0 skips the stories, so the switch must show -1 as off. One press must then
    // lead to 0, not to 1.
    storySkip = -1;  // a tap in a fight has done it
    openWindow("UI_SettingWindow");
    EXPECT_EQ(findRoot(lines + "Story/Switch").value(), 0);
    press(lines + "Story/Switch");
    EXPECT_EQ(storySkip, 0) << "one tap brings the stories back";
}

TEST_F(Lobby, APlaceLiesDarkUntilItsGateIsWon) {
    signIn();
    hearNews();
    auto gates = FightProxy::GetGateVo();
    int count = int(gates.size());
    for (int won : {0, 1, count - 1, count}) {
        me.gates.GateList = {};
        // Gates before won are passed, the gate at won is reached but not passed, and later ones
        // have no entry. With won = 1, gate 0 is passed and gate 1 is open. With won = count, no
        // gate is left open.
        for (int i = 0; i < count && i <= won; i++)
            me.gates.GateList[gates[i].gateId] = {.GateId = gates[i].gateId, .pass = i < won};
        openWindow("UI_BaseMainWindow");
        openWindow("UI_SelectGateWindow");
        Obj views = findRoot("UI_BaseMainWindow/Views/Content"),
            cards = findRoot("UI_SelectGateWindow/Panel/ScrollView/Viewport/Content");
        ASSERT_TRUE(views.count() == count && cards.count() == count);
        for (int i = 0; i < count; i++) {
            SCOPED_TRACE(join(won, " are won, gate ", i));
            const Control &view = views.child(i).node()->control, &card = cards.child(i)["Icon"].node()->control;
            // Three looks follow: a gate that is won is bright, the next one is dark with a tinted
            // card, and those behind it are dark and grey.
            EXPECT_EQ(view.picture, pictureOf(join("View_", gates[i].gateId, i < won ? "" : "_Dark")));
            // Two missing pictures could compare equal, so the picture must also exist.
            EXPECT_TRUE(isThere(view.picture));
            EXPECT_EQ(card.color == Color(0x80, 0x90, 0xd0), i == won);
            EXPECT_TRUE(view.grey == (i > won) && card.grey == (i > won));
        }
        closeWindow("UI_SelectGateWindow", true);
        closeWindow("UI_BaseMainWindow", true);
    }
}

// The lobby opens after each of these fights.
TEST_F(Lobby, ALampCatchesFireAfterTheFirstVictoryOnly) {
    signIn();
    const std::string lobby = "UI_BaseMainWindow", name = lobby + "/GateName", levelUp = "UI_LevelUPWindow";
    auto gates = FightProxy::GetGateVo();
    // First closes the news of the last fight for 1 s, then unloads the lobby so that it opens as
    // after a real fight. The levels are set by hand, so a level-up is due each time, whatever the
    // fight earned. A failed ASSERT leaves only this lambda.
    auto after = [&](int gate, bool won) {
        for (int i = 0; i < 20; i++, pass(0.05f), exchangeAll())
            for (auto news : {"UI_LevelUPWindow", "UI_UnlockWindow", "UI_UnlockSkillWindow"}) closeWindow(news);
        closeWindow(lobby, true);
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = won, .gateId = gate, .seconds = 200})));
        me.privateState.oldLevel = 1, me.privateState.upLevel = 2;
        openWindow(lobby);
        pass(0.1f);
    };
    // While one picture fades into the other, the Dark child lies over the view, so the upper
    // active one is what the player sees. The view must also lie within 60 of the middle.
    auto isAt = [&](int gate, bool lit) {
        int index = FightProxy::GateVo(gate);
        Obj view = findRoot(lobby + "/Views/Content").child(index), above = view["Dark"];
        EXPECT_EQ(words(name), config().gate[gate].gateName.str());
        EXPECT_NEAR(view.place().x, canvas.x / 2, 60);
        Obj seen = above.active() ? above : view;
        EXPECT_EQ(seen.picture(), pictureOf(join("View_", gate, lit ? "" : "_Dark")));
    };
    const int first = gates[0].gateId, second = gates[1].gateId, third = gates[2].gateId;

    after(first, false);
    isAt(first, false);
    pass(0.4f);
    EXPECT_TRUE(isOpen(levelUp)) << "nothing is delayed";

    // The lobby opens at the gate just won, still dark. It is lit by 1.1 s, still in the middle at
    // 1.85 s, and has given way to the next gate by 2.35 s. The level-up waits for all this and is
    // open by 2.55 s.
    after(first, true);
    isAt(first, false);
    EXPECT_EQ(me.gates.CurrentGateId, second) << "the chosen one all along";
    EXPECT_TRUE(spotOf(findRoot(lobby + "/StartButton")));
    pass(1);
    isAt(first, true);
    pass(0.75f);
    isAt(first, true);
    pass(0.5f);
    isAt(second, false);
    EXPECT_FALSE(isOpen(levelUp));
    pass(0.2f);
    EXPECT_TRUE(isOpen(levelUp));

    // A gate that was won before has no lamp to light, so the lobby opens at the next gate and the
    // news comes without delay.
    after(first, true);
    isAt(second, false);
    pass(0.4f);
    EXPECT_TRUE(isOpen(levelUp)) << "it burns already";

    after(second, true);
    pass(1);
    openWindow("UI_ChapterBoxlWindow");
    pass(0.3f);
    ASSERT_TRUE(tap("UI_ChapterBoxlWindow/Panel/GetButton"));
    exchangeAll();
    pass(2);
    EXPECT_FALSE(isOpen(levelUp)) << "not over the chests that he opens";
    closeWindow("UI_ChapterBoxlWindow");
    pass(0.2f);
    EXPECT_TRUE(isOpen(levelUp));

    after(third, true);
    {
        // Held until the block ends. While the lobby is busy the lamp doesn't burn, and the gate
        // stays noted for later.
        Busy starting(findRoot(lobby));
        pass(1);
        EXPECT_EQ(FightProxy::gateToLight(), third) << "who leaves before it burns sees it at his next visit";
    }
    pass(1.7f);
    ASSERT_TRUE(tap(lobby + "/StartButton"));
    exchangeAll();
    // Leaving during the scene already starts the gate after the one just won.
    EXPECT_EQ(FightProxy::PickCurGateId().gateId, gates[3].gateId);
    pass(0.6f);
    EXPECT_FALSE(isOpen(levelUp)) << "while the curtain falls";
    // The level-up isn't lost but kept for the next visit.
    EXPECT_TRUE(UserProxy::isNewsDue());
}

// Wherever a finger pulls them, also beyond the first and the last gate.
TEST_F(Lobby, LandscapesFillTheScreenWhileOneSwipes) {
    signIn();
    hearNews();
    openWindow("UI_BaseMainWindow");
    Obj views = findRoot("UI_BaseMainWindow/Views/Content");
    for (int i = 0; i < views.count(); i++) EXPECT_FALSE(views.child(i).active()) << "the first frame unpacks them all";
    pass(1);
    // Follows the covered stretch from left to right, which needs the views in that order. On a
    // canvas 720 wide, views at x 160 and 880 cover -200 to 520 and 520 to 1240, so it is full.
    // The slack of 1 allows for rounding.
    auto filled = [&] {
        float to = 0;  // from the left edge on
        for (int i = 0; i < views.count(); i++) {
            float left = views.child(i).place().x - canvas.x / 2;
            if (views.child(i).visible() && left < to + 1) to = std::max(to, left + canvas.x);
        }
        return to > canvas.x - 1;
    };
    auto watch = [&](int frames) {
        for (; frames > 0; frames--) {
            pass(1 / 60.f);
            EXPECT_TRUE(filled()) << words("UI_BaseMainWindow/GateName");
        }
    };
    std::set<std::string> seen;
    // Swipe 0 pulls right, beyond the first gate. The others pull left, one more than is needed to
    // reach the last gate, so the final one pulls beyond it. Each gate's name must turn up on the
    // way.
    for (int swipe = 0; swipe <= views.count(); swipe++) {
        Point at{canvas.x / 2, 800};
        handle({.kind = Input::press, .at = at});
        for (int step = 0; step < 10; step++) {
            at.x += swipe ? -50 : 50;
            handle({.kind = Input::move, .at = at});
            // Checked after every single move, as a gap may last only one frame.
            watch(1);
        }
        handle({.kind = Input::release, .at = at});
        watch(40);
        seen.emplace(words("UI_BaseMainWindow/GateName"));
    }
    EXPECT_EQ(int(seen.size()), views.count());
}
