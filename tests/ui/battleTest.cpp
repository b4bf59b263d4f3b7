// The screen of a fight and its pop-ups, in a real fight.
#include <filesystem>
#include <set>

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/monsters/hurt.hpp"
#include "battle/entities/monsters/spawn.hpp"
#include "battle/entities/world/pickups.hpp"
#include "battle/fight.hpp"
#include "battle/report.hpp"
#include "battle/tables.hpp"
#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "content/tables/items.hpp"
#include "engine/audio/sound.hpp"
#include "engine/core/contains.hpp"
#include "engine/draw/batch.hpp"
#include "engine/draw/page.hpp"
#include "engine/link/host.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/standstill.hpp"
#include "foundation/digits.hpp"
#include "kit/levelManager.hpp"
#include "net/storeProxy.hpp"
#include "net/worldBoss.hpp"
#include "sdk/sdkCallBack.hpp"
#include "tests/flow/lobby.hpp"
#include "ui/battle/battleMain.hpp"
#include "ui/battle/popUps.hpp"

namespace {
constexpr int gateId = 11000;
const std::string choice = "UI_BattleSelectSkillWindow", pauses = "UI_BattlePauselWindow",
                  revives = "UI_ResurrectionWindow", tale = "UI_TaskDialogWindow/Panel",
                  box = "UI_BattleSkillBoxWindow", supplies = "UI_BattleGoodsBoxWindow", won = "UI_BattleWinWindow",
                  lost = "UI_BattleFailedWindow";
}  // namespace

// Each test begins inside a running story fight: SetUp signs in, loads the battle scene, lets the
// screen start the fight and closes the opening story. play() then moves windows, requests and
// world together. TearDown leaves the scenes before it ends the battle, and Lobby cleans up last.
struct BattleWindows : Lobby {
    void SetUp() override {
        static const Scene scenes[] = {{"3Battle", [] { openWindow("UI_BattleMainWindow"), startBattle(); }},
                                       {"2Main", [] { endBattle(); }}};
        useScenes(scenes);
        signIn();
        SharedStaticTool::build();
        SSR::Clear();
        // Must be set before the scene is loaded, because the battle starts from it.
        FightProxy::current = {gateId, 0, E_FightModel::MainPlot};
        loadScene("3Battle");
        play(0.1f);
        // The fight begins with Init and not with the loading of the scene. After it the opening
        // story comes up and would hold the game, so it is closed below.
        battleScreen->Init();
        play(0.5f);
        ASSERT_TRUE(tap(tale + "/CloseButton"));
        play(0.5f);
    }
    void TearDown() override {
        endScenes();
        endBattle();
        // A hold on the time that outlives its window would stop the clock for the tests that
        // follow.
        EXPECT_EQ(frameTime.speed, 1);
        Lobby::TearDown();
    }
    // No monsters come, so nothing hurts the hero or gives experience.
    void play(float seconds) {
        // Requests are exchanged as the input of a frame, so answers from the server arrive while
        // play() runs, and no test has to fetch them by hand.
        Frame frame{.input = exchangeAll, .world = updateBattle};
        // Steps of a sixtieth until nothing is left: play(1 / 60.f) is exactly one frame, which
        // several tests rely on to look at a single picture.
        for (; seconds > 0; seconds -= 1 / 60.f) {
            if (fight.world) {
                fight.world->playBack();  // or a wave that a tap has just begun would be missed
                fight.world->requests<WaveComponent>().take();
            }
            frame.run(1 / 60.f);
        }
        // Places and sizes are computed by the layout, so it is brought up to date before a test
        // reads them.
        layoutNow();
    }
    // A hidden control counts as 0, whatever its own alpha is. Thus one number tells both whether
    // something is shown and how far it has faded in.
    static float opacity(std::string_view path) {
        Obj control = findRoot(path);
        return control.visible() ? control.node()->control.alpha : 0;
    }
    // Judges by what is painted and not by the state of the button: the screen is drawn into a
    // batch, and a corner within the button's area must have more than twice as much green as
    // blue.
    static bool isGreen(Obj button) {
        Page page([](const Spot&, const Bitmap&) {});
        Batch batch(page);
        batch.begin({0, 0, canvas.x, canvas.y}, 1);
        paint(batch);
        Point middle = button.place(), half = button.size() * 0.5f;
        return std::ranges::any_of(batch.vertices(), [&](const Vertex& corner) {
            Point away = corner.at - middle;
            return std::abs(away.x) < half.x && std::abs(away.y) < half.y && corner.color.g > 2 * corner.color.b;
        });
    }
};

TEST_F(BattleWindows, EachNewLevelOffersAChoiceAndTheGameWaitsForIt) {
    Obj bar = findRoot("UI_BattleMainWindow/TopPanel/ExpBar/Fill");
    // One point short of the first threshold, so the bar is nearly full but no choice comes yet.
    GateManager::AddExp(config().gate_levelexp[1].requiredExp - 1);
    play(0.5f);
    EXPECT_GT(bar.amount(), 0.5f);
    // Adds the difference to a chosen total: past the threshold of level 2 and half of what level
    // 3 needs. Two levels are won at one stroke, which gives two choices, and the bar has to stand
    // at about 0.5 in the end.
    GateManager::AddExp(config().gate_levelexp[2].requiredExp + config().gate_levelexp[3].needExp / 2 -
                        gate.self.ExpNum);
    EXPECT_EQ(gate.self.CurrLevel, 3);
    battleScreen->PickupSkillBox();  // waits behind them
    play(0.1f);
    EXPECT_LT(opacity(choice + "/Veil"), 0.8f) << "the fight grows dark slowly";
    // One round per level won. The level shown is 3 in both, as the experience is counted at once;
    // only the hint that two choices are left disappears in the second round.
    for (std::string card : {"/Panel/Cards/Card1", "/Panel/Cards/Card2"}) {
        play(1);
        ASSERT_TRUE(isOpen(choice)) << card;
        EXPECT_EQ(frameTime.speed, 0);
        EXPECT_EQ(words(choice + "/Panel/LevelText"), "3");
        EXPECT_EQ(shows(choice + "/Panel/Choices") ? words(choice + "/Panel/Choices") : "",
                  card.ends_with('1') ? "还能选2次" : "");
        EXPECT_EQ(bar.amount(), 0) << "the level has come";
        look("skill choice");
        EXPECT_FALSE(isOpen(box));
        std::string wanted(words(choice + card + "/TitleText"));
        auto before = gate.self.skill_zhudong;
        ASSERT_TRUE(tap(choice + card + "/ClickImage"));
        // Compares with the skills from before the tap and looks for a new one that bears the name
        // on the card.
        EXPECT_TRUE(std::ranges::any_of(gate.self.skill_zhudong, [&](int id) {  // the box that follows may bring others
            return !contains(before, id) && config().skills[id].name == wanted;
        })) << wanted;
        // Exactly one of the two windows must be open: the next choice after the first card, and
        // the waiting box after the second.
        EXPECT_NE(isOpen(choice), isOpen(box)) << "or the bright fight flashes up between two of them";
        if (isOpen(choice)) EXPECT_EQ(opacity(choice + "/Veil"), 1) << "it stays dark";
        EXPECT_EQ(frameTime.speed, 0) << "or the hero may die between two of them";
    }
    EXPECT_FALSE(gate.isDealingEXp);
    EXPECT_TRUE(isOpen(box));
    closeWindow(box, true);
    play(0.5f);
    EXPECT_NEAR(bar.amount(), 0.5f, 0.1f) << "it fills again";
}

TEST_F(BattleWindows, NothingOpensForAPlayerWhoseAccountChanges) {
    // The first box opens its window and the second waits behind it. When the windows are
    // unloaded, the closing of the first must not bring up the second.
    for (int i = 0; i < 2; i++) battleScreen->PickupNormalBox();
    play(0.5f);
    ASSERT_TRUE(isOpen(supplies));
    unloadWindows();
    EXPECT_FALSE(isOpen(supplies));
}

TEST_F(BattleWindows, WhoGivesUpChoosesNoMoreSkills) {
    GateManager::AddExp(config().gate_levelexp[2].requiredExp);
    play(1);
    ASSERT_TRUE(isOpen(choice));
    // The pause is opened over the choice that is still unanswered. Giving up has to drop that
    // choice, or it would come back over the result.
    UI_BattleMainWindow::pInit->paused();
    // A window takes no tap in its first moments, so tests wait 0.6 seconds before they press a
    // button of the pause.
    play(0.6f);
    look("pause");
    ASSERT_TRUE(tap(pauses + "/Panel/ReturnToMain"));
    play(0.1f);
    EXPECT_EQ(opacity(lost), 1) << "no blow has to be seen before";
    play(1);
    EXPECT_FALSE(isOpen(choice));
    EXPECT_TRUE(isOpen(lost));
    play(2);
    look("lost");
}

TEST_F(BattleWindows, TheHeroGoesWhereTheThumbPulls) {
    const Point thumb = findRoot("UI_BattleMainWindow/Joystick").place();
    const float from = fight.self().pos.y;
    handle({.kind = Input::press, .at = thumb});
    // On the canvas y grows downwards and in the world upwards, so pulling the thumb 100 up must
    // increase the hero's y.
    handle({.kind = Input::move, .at = thumb - Point{0, 100}});
    play(0.5f);
    EXPECT_GT(fight.self().pos.y, from + 1);
    handle({.kind = Input::release, .at = thumb});
}

TEST_F(BattleWindows, NoFrameShowsTheFightBetweenThePauseAndItsResult) {
    ASSERT_TRUE(tap("UI_BattleMainWindow/TopPanel/PauseButton"));
    play(0.6f);
    ASSERT_TRUE(tap(pauses + "/Panel/ReturnToMain"));
    // A single frame. The pause has gone, and the result must be there already, or the fight would
    // be seen for a moment.
    play(1 / 60.f);
    EXPECT_TRUE(isOpen(lost));
}

TEST_F(BattleWindows, WhoGivesUpTwiceSeesHisResult) {
    // Two seconds of warning leave room for giving up twice: the rounds end after 0.7 and 1.4
    // seconds, both before the result. The second time must neither fail nor lose the result that
    // is waiting.
    battleScreen->warn(2);  // it delays the result
    for (int i = 0; i < 2; i++) {
        UI_BattleMainWindow::pInit->paused();
        play(0.6f);
        ASSERT_TRUE(tap(pauses + "/Panel/ReturnToMain"));
        play(0.1f);
        EXPECT_FALSE(isOpen(lost));
    }
    play(2);
    EXPECT_TRUE(isOpen(lost));
}

TEST_F(BattleWindows, AFightWaitsForWhoIsAway) {
    // What the system reports when the player leaves the app.
    auto leave = [] { handle({.kind = Input::asleep}); };
    leave();
    play(0.1f);
    EXPECT_TRUE(isOpen(pauses));
    EXPECT_EQ(frameTime.speed, 0);
    EXPECT_FALSE(tap(pauses + "/Panel/ReturnToMain")) << "the finger may still be on the stick";
    play(0.5f);
    ASSERT_TRUE(tap(pauses + "/Panel/CloseButton"));
    play(1);
    EXPECT_FALSE(isOpen(pauses));
    EXPECT_EQ(frameTime.speed, 1);

    // Now a choice holds the time before he leaves. A pause on top of it would be one window too
    // many, and after his choice the game must simply go on.
    battleScreen->UpGradeExp(2, [] {});
    play(1);
    leave();
    play(1);
    EXPECT_FALSE(isOpen(pauses)) << "time stands still already";
    ASSERT_TRUE(tap(choice + "/Panel/Cards/Card0/ClickImage"));
    play(1);
    EXPECT_FALSE(isOpen(pauses)) << "he is back";
    EXPECT_EQ(frameTime.speed, 1);

    battleScreen->UpGradeExp(2, [] {});
    play(1);
    leave();
    // The choice ends while he is still away, so nothing would hold the fight any more, and the
    // pause has to step in.
    closeWindow(choice);
    play(0.1f);
    EXPECT_TRUE(isOpen(pauses)) << "what held the time has ended without him";
}

TEST_F(BattleWindows, WhoFallsWithALevelWonIsRaisedBeforeHeChooses) {
    // Item 2 is the cash that the second way of reviving costs.
    own(2, 10000);
    for (auto way : {"/Panel/Free", "/Panel/Buy"}) {
        // Adds exactly what is missing up to the threshold of the current level. The level is thus
        // won in the same moment in which the blow below fells him, and two windows compete.
        GateManager::AddExp(config().gate_levelexp[gate.self.CurrLevel].requiredExp - gate.self.ExpNum);
        GateManager::AddHp(-1e6f);
        play(1);
        ASSERT_TRUE(isOpen(revives));
        EXPECT_FALSE(isOpen(choice));
        ASSERT_TRUE(tap(revives + way));
        // Looks at single frames while the answer is on its way: as long as he has no hit points
        // the choice must stay closed.
        for (int i = 0; i < 3; i++) {  // the server may take its time
            pass(1 / 60.f);
            EXPECT_TRUE(gate.self.hp > 0 || !isOpen(choice));
        }
        play(0.1f);
        EXPECT_TRUE(isOpen(choice));
        EXPECT_EQ(frameTime.speed, 0);
        play(1);
        ASSERT_TRUE(tap(choice + "/Panel/Cards/Card0/ClickImage"));
    }
}

TEST_F(BattleWindows, AFightThatWaitsForTheServerShowsIt) {
    const std::string waits = "UI_WaitingForWindow";
    own(2, 10000);
    GateManager::AddHp(-1e6f);
    play(1);
    ASSERT_TRUE(tap(revives + "/Panel/Buy"));
    EXPECT_TRUE(isOpen(waits)) << "or the picture stands still for no reason";
    play(0.5f);
    EXPECT_FALSE(isOpen(waits));
    GateManager::Fail(true);
    // Stops at the first frame that shows the result. A longer wait would let the answer arrive,
    // and the sign of waiting would be gone before it could be seen.
    for (int i = 0; i < 100 && !isOpen(lost); i++) play(1 / 60.f);
    EXPECT_TRUE(isOpen(waits)) << "its button comes with the answer";
    play(0.5f);
    EXPECT_FALSE(isOpen(waits));
}

TEST_F(BattleWindows, AWarningIsSeenBeforeAChoice) {
    battleScreen->warn(2);
    // The level is won while the warning still runs. Time stops at once, but the window has to
    // wait for the two seconds of the warning: after one it is closed, after three it is open.
    battleScreen->UpGradeExp(2, [] {});
    play(1);
    EXPECT_FALSE(isOpen(choice));
    EXPECT_EQ(frameTime.speed, 0);
    play(2);
    EXPECT_TRUE(isOpen(choice));
}

TEST_F(BattleWindows, AnOfferCanBeDrawnAnewUntilNoneIsLeft) {
    battleScreen->UpGradeExp(2, [] {});
    play(0.3f);
    EXPECT_FALSE(tap(choice + "/Panel/RefreshButton")) << "the finger may still be on the stick";
    play(0.7f);
    int drawn = 0, adverts = 0;
    // Plays the part of the channel that shows adverts: it counts the call and reports success at
    // once, so a paid draw needs no real advert.
    host::offer("OnGuanggao", [&](auto&) {
        adverts++;
        SDKCallBack::init({.action = "guanggaoCalback", .data = "PlayAdSuccess"});
        return "";
    });
    // True for an icon that is visible but not opaque at this moment, which is how a flashing one
    // looks.
    auto flashes = [](std::string_view icon) { return shows(icon) && findRoot(icon).node()->control.alpha < 1; };
    std::string left;
    for (; drawn < 20 && shows(choice + "/Panel/RefreshButton"); drawn++) {
        left += words(choice + "/Panel/RefreshButton/Left");
        // The hero gets other skills before each draw: the last digit runs from 1 to 5 and begins
        // again, so draw 7 has 6011003. That way many pairs of skill and partner are met.
        gate.self.skill_zhudong = {6011001 + drawn % 5, 6009001 + drawn % 5, 6005001};
        gate.self.skill_beidong = {7001001, 7002001, 7005001, 7009001};
        ASSERT_TRUE(tap(choice + "/Panel/RefreshButton"));
        play(1.1f);
        bool owned = false, offered = false;
        for (int i = 0; i < 6; i++)
            for (auto strip : {"ActiveSkills", "PassiveSkills"})
                owned |= flashes(join(choice, "/Panel/", strip, '/', i, "/Icon"));
        for (int card = 0; card < 3; card++)
            for (int i : {1, 2}) offered |= flashes(join(choice, "/Panel/Cards/Card", card, "/ComboxSkill", i));
        // The icon among the owned skills and the one on the offered card flash together or not at
        // all.
        EXPECT_EQ(owned, offered) << drawn;
    }
    auto& limits = config().globalsettings;
    // The button must vanish after the free draws and those for adverts are used up. The limit of
    // 20 in the loop only keeps a button that stays from running on.
    EXPECT_EQ(drawn, limits.skillRefreshNum_Limit + limits.skillRefreshNum_Limit_Guanggao);
    EXPECT_EQ(adverts, limits.skillRefreshNum_Limit_Guanggao);
    std::string counted;
    // The labels are expected to count down, the free draws first. With a limit of 2 that part
    // reads "免费，本场剩2次免费，本场剩1次".
    for (int n = limits.skillRefreshNum_Limit; n > 0; n--) counted += join("免费，本场剩", n, "次");
    for (int n = adverts; n > 0; n--) counted += join("本场剩", n, "次");
    EXPECT_EQ(left, counted);
    // The handler refers to a local counter, so it has to go before the test ends.
    host::offer("OnGuanggao", {});
}

TEST_F(BattleWindows, SuperFormsHaveGoldenCards) {
    // Guided skills would take a card for themselves, so the list is emptied to let the hero's own
    // skills decide what is offered.
    gate.self.guide_skills.clear();
    gate.self.skill_zhudong = {6003005, 6008005, 6009005, 6016005, 6011005, 6001005};
    gate.self.skill_beidong = {7005005, 7003005, 7001005, 7002005, 7006005, 7007005};  // nothing else is left to learn
    battleScreen->UpGradeExp(2, [] {});
    // The first round offers super forms on the three cards. Then the hero is set back to a single
    // skill, and a new draw must not show any.
    for (bool super : {true, false}) {
        play(1.1f);
        look(super ? "super forms" : "no super forms");
        for (int i = 0; i < 3; i++) {
            std::string card = join(choice, "/Panel/Cards/Card", i, '/');
            EXPECT_EQ(shows(card + "Kind/Super"), super) << i;
            // The two flags are added up: a plain card shows exactly one of the kinds, a super
            // form neither. With both visible the sum would be 2 and the check would fail.
            EXPECT_EQ(shows(card + "Kind/Active") + shows(card + "Kind/Passive"), !super) << i;
            // Coloured numbers mark what has changed since the level before, which neither a super
            // form nor a new skill has to show.
            if (super || shows(card + "New"))
                EXPECT_EQ(words(card + "DescText").find("<color"), std::string_view::npos);
        }
        gate.self.skill_zhudong = {6011001}, gate.self.skill_beidong = {};
        ASSERT_TRUE(tap(choice + "/Panel/RefreshButton"));
    }
}

TEST_F(BattleWindows, ACardShowsWhatIsBetterAndThePartnerThatTheHeroHas) {
    gate.self.guide_skills.clear();
    gate.self.skill_zhudong = {6011002, 6005002, 6003006, 6008006, 6009006, 6016006};  // only two can still grow
    battleScreen->UpGradeExp(2, [] {});
    play(1.1f);
    // Each passive skill is the partner of one of the two cards: 7001005 of the first, 7009005 of
    // the second. The other five stay the same, so only this one moves the mark.
    for (int owned : {7001005, 7009005}) {
        gate.self.skill_beidong = {owned, 7003005, 7004005, 7005005, 7006005, 7007005};
        ASSERT_TRUE(tap(choice + "/Panel/RefreshButton"));
        play(1.1f);
        look(join("partner ", owned));
        for (int i : {0, 1}) {
            std::string card = join(choice, "/Panel/Cards/Card", i, '/');
            EXPECT_EQ(shows(card + "Partner"), owned == (i ? 7009005 : 7001005)) << i;
            EXPECT_FALSE(shows(card + "staticText")) << "only passive skills name all that they combine with";
            EXPECT_NE(words(card + "DescText").find("<color"), std::string_view::npos);
        }
    }
}

// The colour tags are turned into brackets to make the expected texts readable. A percent sign
// belongs to the marked number, a unit such as 秒 doesn't. In the third row "再蹦1次" is new, so its
// number is marked as well, and equal texts stay unmarked.
TEST(SkillCards, MarkTheNumbersThatTheLevelBeforeHasOtherwise) {
    struct {
        std::string_view before, now, marked;
    } rows[] = {
        {"1支，贯穿3个，伤害90%", "2支，贯穿3个，伤害115%", "[2]支，贯穿3个，伤害[115%]"},
        {"灼烧2.5秒，伤害90%。", "灼烧3秒，伤害90%。", "灼烧[3]秒，伤害90%。"},
        {"伤害90%", "伤害100%，再蹦1次", "伤害[100%]，再蹦[1]次"},
        {"伤害9%", "伤害9%", "伤害9%"},
    };
    for (auto& row : rows) {
        std::string marked = RegReplace(markChanges(row.now, row.before), "<color=#d2450f>", "[");
        EXPECT_EQ(RegReplace(marked, "</color>", "]"), row.marked);
    }
}

TEST_F(BattleWindows, APartnerThatCannotComeHasAPadlock) {
    constexpr int oil = 7001001, spear = 6011, brick = 6001;  // the last one isn't unlocked yet
    // The partners come in the order in which the card shows them: number i stands at ComboxSkill
    // i + 1.
    auto partners = SkillItemVo{.typeId = oil}.composeSkill({});
    ASSERT_EQ(partners.size(), 2u);
    struct {
        std::vector<int> sealed, owned;
        // The spear has a padlock only while it is sealed and not in the hero's hands: the third
        // row seals it too, but he already carries it in this fight. The brick is locked in each
        // row.
        bool isSpearLocked;
    } rows[] = {{{}, {}, false}, {{spear}, {}, true}, {{spear}, {6011001}, false}};
    for (auto& row : rows) {
        me.privateState.skillReLocked = row.sealed, gate.self.skill_zhudong = row.owned;
        // A guided skill is put on the first card, so the test knows where to look.
        gate.self.guide_skills = {oil};
        open<UI_BattleSelectSkillWindow>();
        play(1.1f);
        look(join("padlocks ", row.sealed.size(), row.owned.size()));
        for (int i : {0, 1}) {
            ASSERT_TRUE(contains(std::array{spear, brick}, partners[i].type));
            std::string lock = join(choice, "/Panel/Cards/Card0/ComboxSkill", i + 1, "/Lock");
            EXPECT_EQ(shows(lock), partners[i].type == brick || row.isSpearLocked) << row.sealed.size();
        }
        closeWindow(choice);
    }
}

TEST_F(BattleWindows, OnlyActiveSkillsBreakThrough) {
    Obj card = openWindow(choice)["Panel/Cards/Card0"];
    // The last entry in the list is the highest level of the active skill, the one that may carry
    // the star.
    showStars(card, {.typeId = GetSkillListByTypeId(6004).back()->skillId});
    EXPECT_TRUE(card["SuperStar"].active());
    constexpr int gold = 8001001;  // a gift when nothing is left to learn
    showStars(card, {.typeId = gold});
    EXPECT_FALSE(card["SuperStar"].active());
}

TEST_F(BattleWindows, PausingOverAChoiceKeepsTheGameStopped) {
    UI_BattleMainWindow& screen = *UI_BattleMainWindow::pInit;
    screen.paused();
    // The level is won under an open pause. Its choice comes only after the pause, and between the
    // two the time must not run, which is why the speed is read before the next frame.
    battleScreen->UpGradeExp(2, [] {});
    play(1);
    EXPECT_FALSE(isOpen(choice)) << "waits for the pause to end";
    ASSERT_TRUE(tap(pauses + "/Panel/CloseButton"));
    EXPECT_EQ(frameTime.speed, 0);
    play(1);
    ASSERT_TRUE(isOpen(choice));
    // The other way round: the pause lies over an open choice. Closing it ends only its own hold,
    // and the choice keeps the game stopped.
    screen.paused();
    play(0.6f);
    ASSERT_TRUE(tap(pauses + "/Panel/CloseButton"));
    EXPECT_EQ(frameTime.speed, 0);
}

TEST_F(BattleWindows, AFallenHeroPaysOrTakesHalfOrGivesUp) {
    // Without cash the paid way stays shut even after the waiting time, which sets it apart from
    // the free one.
    me.baseInfo.cash = 0;
    gate.self.HeroBase.HeroId = 201;
    GateManager::AddHp(-1e6f);
    // The free way is tried at 0.3, 0.7 and 0.8 seconds after the fall. The first two come too
    // early, though the button already looks usable at the second, and the third one counts.
    play(0.3f);
    ASSERT_TRUE(isOpen(revives));
    EXPECT_EQ(findRoot(revives + "/Panel/HeroImage").picture(), pictureOf(join(config().hero[201].img, "_Hurt")));
    EXPECT_FALSE(tap(revives + "/Panel/Free")) << "his finger was on the stick just now";
    play(0.4f);
    EXPECT_FALSE(tap(revives + "/Panel/Free")) << "nor has he read what it costs";
    EXPECT_TRUE(isGreen(findRoot(revives + "/Panel/Free"))) << "he may choose soon";
    play(0.1f);
    EXPECT_FALSE(tap(revives + "/Panel/Buy")) << "too dear";
    look("revive");
    // A reference into the node, so the later lines read the alpha of that moment and not a copy.
    // The main window has to stay loaded meanwhile.
    const float& stick = findRoot("UI_BattleMainWindow/Joystick").node()->control.alpha;
    EXPECT_EQ(stick, 0) << "it would shine through";
    ASSERT_TRUE(tap(revives + "/Panel/Free"));
    EXPECT_FLOAT_EQ(gate.self.hp, gate.self.hpMax() / 2);
    EXPECT_EQ(frameTime.speed, 1);
    play(0.1f);
    EXPECT_EQ(stick, 1);
    // The second fall tries the third way out: closing the offer means giving up, and the result
    // follows.
    GateManager::AddHp(-1e6f);
    play(1);
    ASSERT_TRUE(tap(revives + "/Panel/CloseButton"));
    play(1);
    EXPECT_TRUE(isOpen(lost));
}

TEST_F(BattleWindows, TheLastBlowIsSeenBeforeAWindowCoversIt) {
    // Three falls in a row. Two can be answered with a revive, and the third leads to the result,
    // so both kinds of window are checked for the same delay.
    for (const std::string& window : {revives, revives, lost}) {
        battleScreen->warn(2);
        play(0.5f);
        GateManager::AddHp(-1e6f);
        // A quarter of a second after the blow the red frame glows and the window is still unseen,
        // while time already stands. After 0.85 seconds it must be opaque and at full size.
        play(0.25f);
        EXPECT_LT(opacity(window), 0.01f);
        EXPECT_GT(opacity("UI_BattleMainWindow/shoushang"), 0.2f) << "the red frame of a wound";
        EXPECT_FALSE(isOpen("UI_BattleBossWarningWindow")) << "it would glide on";
        EXPECT_EQ(frameTime.speed, 0);
        EXPECT_FALSE(tap("UI_BattleMainWindow/TopPanel/PauseButton"));
        play(0.6f);
        EXPECT_EQ(opacity(window), 1);
        EXPECT_EQ(findRoot(window)["Panel"].scale(), 1) << "it has popped up";
        // Revives him for the next round. In the last one there is no such window, so the answer
        // isn't checked.
        tap(revives + "/Panel/Free");
    }
}

TEST_F(BattleWindows, TheRedFrameIsAsBrightAsTheBlowWasHeavy) {
    // The rows build on each other. In the fourth, a scratch of 0.01 follows a blow of 0.3: the
    // frame has faded from 0.8 to 0.6 and doesn't fall to the 0.24 of a lone scratch. In the last,
    // 0.28 less 0.04 leaves 0.24, so a small wound shines as brightly as a heavy one.
    struct {
        float left, lost, bright;  // parts of his hit points, and of the light a tenth of a second later
    } rows[] = {{0.9f, 0.01f, 0.24f},
                {0.9f, 0.05f, 0.4f},
                {0.9f, 0.3f, 0.8f},
                {0.9f, 0.01f, 0.6f},    // a scratch doesn't dim it
                {0.28f, 0.04f, 0.8f}};  // less than a quarter is left
    for (auto& row : rows) {
        gate.self.hp = row.left * gate.self.hpMax();
        reportWound(*fight.world, 0, int(row.lost * gate.self.hpMax()));
        fight.playerBehit = true;
        play(0.05f);
        // Makes the next report due at once, so the reading a tenth of a second after the wound
        // doesn't depend on the rhythm of the reports.
        gate.nextReport = 0;
        play(0.05f);
        EXPECT_NEAR(opacity("UI_BattleMainWindow/shoushang"), row.bright, 0.05f) << row.left << ' ' << row.lost;
    }
}

TEST_F(BattleWindows, EachPaidReviveHealsWholeAndCostsMoreUntilNoneIsLeft) {
    constexpr int cash = 2;
    own(cash, 10000);
    // `before` is the number of revives already paid, and the price is taken from it.
    for (int before = 0; before < gate.self.GateMo().reliveLimit; before++) {
        int owned = me.baseInfo.cash;
        GateManager::AddHp(-1e6f);
        play(0.8f);
        ASSERT_TRUE(tap(revives + "/Panel/Buy")) << before;
        // The payment is still on its way and the hero lies on the ground, so the button of the
        // pause must have no effect now.
        tap("UI_BattleMainWindow/TopPanel/PauseButton");
        EXPECT_FALSE(isOpen(pauses)) << "or the game goes on without the hero";
        play(0.5f);
        EXPECT_EQ(me.baseInfo.cash, owned - FightProxy::reviveCost(before));
        EXPECT_FLOAT_EQ(gate.self.hp, gate.self.hpMax());
    }
    EXPECT_GT(FightProxy::reviveCost(1), FightProxy::reviveCost(0));
    // One fall more than the gate allows. There is still cash, but the offer must not come again,
    // and the fight is lost.
    GateManager::AddHp(-1e6f);
    play(0.5f);
    EXPECT_FALSE(isOpen(revives));
    EXPECT_TRUE(isOpen(lost));
}

TEST_F(BattleWindows, AQuestionHoldsTheFightWhileAReviveIsPaid) {
    own(2, 10000);
    GateManager::AddHp(-1e6f);
    play(0.8f);
    ASSERT_TRUE(tap(revives + "/Panel/Buy"));
    // A second hold on the time, set while the first waits for the answer. The revive goes through
    // beneath the question, but only its own button lets the fight run on.
    askToLeave();  // the channel has a button of its own
    play(0.5f);
    EXPECT_FLOAT_EQ(gate.self.hp, gate.self.hpMax());
    EXPECT_EQ(frameTime.speed, 0) << "he still thinks of leaving";
    ASSERT_TRUE(tap("UI_CueDialog/Panel/CancelButton"));
    EXPECT_EQ(frameTime.speed, 1);
}

// It comes by itself, and lies over the stick: the hero would fall while one reads, and the fight be lost.
TEST_F(BattleWindows, AMessageThatEndsTheGameHoldsTheFight) {
    shell.fatalError("服务器维护中");
    play(0.5f);
    ASSERT_TRUE(isOpen("UI_CueDialog"));
    EXPECT_EQ(frameTime.speed, 0);
    // With the windows goes the hold of the message. If it stayed, the next player would find the
    // clock standing.
    unloadWindows();  // another account comes
    play(0.1f);
    EXPECT_EQ(frameTime.speed, 1);
}

TEST_F(BattleWindows, BarsAndNumbersFollowTheFight) {
    gate.self.hp = gate.self.hpMax() / 4;
    publish(gate.self);
    // 30 of 100 gives the 0.3 expected below. The experience is set likewise, a quarter into level
    // 2, since the bar shows the part of the current level and not of the total.
    gate.self.BossHpMax = 100, gate.self.BossHp = 30;
    gate.self.GoldNum = 4321;
    gate.self.CurrLevel = 2;
    gate.self.ExpNum = config().gate_levelexp[1].requiredExp + config().gate_levelexp[2].needExp / 4;
    battleScreen->IncreasesExp();
    play(0.5f);
    Obj screen = findRoot("UI_BattleMainWindow");
    EXPECT_NEAR(screen["PLayerHPCD/imgHP"].amount(), 0.25f, 0.01f);
    // A fifth of the hit points brings the sign of weakness, a third doesn't, and it must also go
    // away again after healing.
    for (bool weak : {false, true, false}) {
        gate.self.hp = gate.self.hpMax() / (weak ? 5 : 3);
        publish(gate.self);
        play(0.1f);
        EXPECT_EQ(shows("UI_BattleMainWindow/PLayerHPCD/imgWeak"), weak);
    }
    EXPECT_NEAR(screen["TopPanel/BossBar/Fill"].amount(), 0.3f, 0.01f);
    EXPECT_EQ(screen["TopPanel/GoldPill/Num"].words(), "4321");
    EXPECT_NEAR(screen["TopPanel/ExpBar/Fill"].amount(), 0.25f, 0.05f) << "each level begins anew";

    // Two made-up waves: the first ends with the death of monster 1101001, the second after six
    // seconds. They carry the fight from the boss bar to the treasure bar.
    gate.waves.li = {{.waveId = 1, .monsterIds = "1101001:100", .bossId = 1101001, .condition = "3:1101001"},
                     {.waveId = 2, .condition = "2:6"}};
    WaveManager::StartFight();
    // Read without a frame in between, so a bar that slowly fills up or still shows the 0.3 from
    // before would be noticed.
    EXPECT_EQ(screen["TopPanel/BossBar/Fill"].amount(), 1) << "from the first frame";
    EXPECT_EQ(screen["TopPanel/BossBar/BossNameText"].words(), GateManager::GetBossName());

    float below = screen["PLayerHPCD"].place().y;
    // Halfway through the glance at the boss the picture is moved, and the hero with his bar
    // slides down the screen.
    fight.glance = {{0, 9, 0}, Glance::seconds};
    play(Glance::seconds / 2);
    look("a boss comes");
    EXPECT_GT(screen["PLayerHPCD"].place().y, below + 100) << "with the hero, when the picture moves to a boss";

    Obj treasure = screen["TopPanel/TreasureBar"];
    EXPECT_FALSE(treasure.active());
    gate.isDealingEXp = true;  // no new level holds the game
    // Reports the kill that ends the first wave. Three of the six seconds later the bar of the
    // treasure is half empty.
    WaveManager::OnKillMonster(1101001, 1);
    play(3);
    look("treasure");
    EXPECT_FALSE(screen["TopPanel/BossBar"].active());
    EXPECT_NEAR(treasure["Fill"].amount(), 0.5f, 0.1f);
    // Four seconds of standstill change nothing. Then the hold is released at the end of the
    // round, and with four seconds of play there are seven in all, more than the six it lasts.
    for (bool stands : {true, false}) {
        std::optional<Standstill> pause;
        if (stands) pause.emplace();
        play(4);
        EXPECT_EQ(treasure.active(), stands) << "it lies there for six seconds of the game";
    }
}

TEST_F(BattleWindows, TheLastBossFallsInSlowTimeAndThePictureTurnsToHim) {
    gate.isDealingEXp = true;  // no new level holds the game
    std::vector<Entity> bosses;
    for (float x : {-2, 0}) bosses.push_back(spawnMonster(*fight.world, {.id = 1101001, .at = {x, 5, 0}}));
    // New entities are only queued when they are spawned; playBack makes them real, so that find
    // can return them below.
    fight.world->playBack();
    for (Entity boss : bosses) {
        MonsterData& monster = *fight.world->find<MonsterData>(boss);
        monster.monsterType = Boss, monster.hp = 1 << 30;  // the hero's own skill doesn't fell them
    }
    for (Entity boss : bosses) {
        // Read before each blow. The fall of the first boss must not slow the time, as the second
        // still stands.
        EXPECT_EQ(fight.slowTime.pace(), 1) << "another one lives";
        hurt(*fight.world, *fight.world->find<MonsterData>(boss), 1 << 30, {});
        play(0.1f);
    }
    double fell = fight.world->time();
    // The stored values claim a full boss, but he is dead, so the bar has to show nothing.
    gate.self.BossHp = gate.self.BossHpMax = 100;  // his last wounds aren't reported yet
    play(0.3f);
    EXPECT_EQ(findRoot("UI_BattleMainWindow/TopPanel/BossBar/Fill").amount(), 0);
    // 0.3 seconds on the screen have moved the world by less than 0.2, while the picture has
    // turned to him at its usual speed.
    EXPECT_LT(fight.world->time() - fell, 0.2f);
    EXPECT_GT(fight.aside.y, 3) << "the picture isn't slowed";
    float pace = fight.slowTime.pace();
    {
        // A hold on the game also stops the return from slow to normal time.
        Standstill pause;
        play(1);
        EXPECT_EQ(fight.slowTime.pace(), pace);
    }
    EXPECT_LT(pace, 0.9f);
    loadScene("3Battle");
    play(0.1f);
    EXPECT_EQ(fight.slowTime.pace(), 1) << "he left";
}

TEST_F(BattleWindows, TheWeatherStandsStillWithTheFight) {
    battleScreen->ShowTianQi(3);
    closeWindow("UI_NewbieStickWindow");
    Page page([](const Spot&, const Bitmap&) {});
    // Hides the children of the screen except the rain and returns its corners as painted. Two
    // equal lists mean that not a drop has moved.
    auto rain = [&] {
        Obj screen = findRoot("UI_BattleMainWindow");
        for (int i = 0; i < screen.count(); i++) screen.child(i).show(screen.child(i).name() == "xiayu");
        Batch batch(page);
        batch.begin({0, 0, canvas.x, canvas.y}, 1);
        paint(batch);
        return batch.vertices();
    };
    // Runs free first, to show that the comparison notices motion, and then under a hold.
    for (bool stands : {false, true}) {
        std::optional<Standstill> pause;
        if (stands) pause.emplace();
        auto before = rain();
        play(0.3f);
        EXPECT_EQ(rain() == before, stands);
    }
}

// The second time it must not begin as faded as it ended.
TEST_F(BattleWindows, AVeilHidesHowABossChangesAndFadesWhenHeIsShown) {
    fight.isFightStarted = false;  // so no new level holds the game
    for (int i = 0; i < 2; i++) {
        bool ended = false;
        battleScreen->BossBianShen([&] { ended = true; });
        fight.heldFor = 3;
        // 1.9 seconds of play and one second of standstill, which doesn't count: the veil is still
        // dense. At 2.5 it has half faded and at 3.1 it is gone, so the fading takes the third
        // second.
        play(1.9f);
        std::optional<Standstill> pause(std::in_place);
        play(1);
        pause.reset();
        EXPECT_EQ(opacity("UI_BattleMainWindow/Boss_bianshen"), 1);
        play(0.6f);
        EXPECT_NEAR(opacity("UI_BattleMainWindow/Boss_bianshen"), 0.5f, 0.05f);
        EXPECT_FALSE(ended);
        EXPECT_GT(fight.heldFor, 0) << "the hero walks before the boss";
        play(0.6f);
        EXPECT_EQ(opacity("UI_BattleMainWindow/Boss_bianshen"), 0);
        EXPECT_TRUE(ended);
    }
}

TEST_F(BattleWindows, AStoryIsToldLineByLineAndHoldsTheGame) {
    // Works on a copy of the tables and loads it in packed form. The last line becomes a key line,
    // and the fourth is spoken by the placeholder that stands for the player's name.
    GameConfigData tables = config();
    auto& lines = *tables.plot.find(join(gateId, "-1"));
    lines.back().isKeyOrder = true;
    lines[3].dialogue = "NickName:我只管走？";
    GameConfigData::InitMsgp(pack(tables));
    bool over = false;
    me.baseInfo.name = "NickName";  // the story's placeholder for the name
    battleScreen->ShowPlot(gateId, 1, [&] { over = true; });
    play(0.5f);
    EXPECT_FALSE(findRoot("UI_TaskDialogWindow/Veil").active()) << "the fight grows dark slowly";
    EXPECT_FALSE(tap("UI_BattleMainWindow/TopPanel/PauseButton"));
    play(0.7f);
    Obj told = findRoot(tale + "/ContentText");
    std::string_view first = GetDialog(gateId, 1, 1)->dialogue;
    // The table writes the speaker before a colon, and the window shows him in a box of his own,
    // so only the rest is compared.
    cut(first, ':');  // the speaker
    std::string all(first);
    // The label holds the whole text from the beginning, and its amount tells how much of it has
    // been revealed.
    EXPECT_EQ(told.words(), all);
    EXPECT_LT(told.amount(), 1);
    ASSERT_TRUE(tap(tale + "/ClickImage"));
    EXPECT_EQ(told.amount(), 1) << "the first tap completes the line";
    for (int line = 2; line <= 5; line++) {
        // A line takes two taps, one to complete it and one to go on. The first line was completed
        // above, so a single tap leads from it to the second.
        for (int taps = line == 2 ? 1 : 2; taps > 0; taps--) tap(tale + "/ClickImage");
        if (line == 4) EXPECT_EQ(words(tale + "/NameBox/Right/NameText"), "NickName");
    }
    EXPECT_FALSE(over);
    play(3);
    EXPECT_EQ(words(tale + "/NameBox/Left/NameText"), "渡娘");
    ASSERT_TRUE(tap(tale + "/ClickImage"));
    EXPECT_TRUE(findRoot(tale).visible()) << "a key line takes one tap more";
    tap(tale + "/ClickImage");
    const char* black = "UI_BattleMainWindow/Black";
    EXPECT_EQ(opacity(black), 0);
    play(1.1f);
    EXPECT_TRUE(over);
    EXPECT_FALSE(isOpen("UI_TaskDialogWindow"));
    EXPECT_GT(opacity(black), 0.6f) << "the fight comes out of the black slowly";
    play(0.5f);
    EXPECT_EQ(opacity(black), 0);
}

// An opening is known once he has lasted some seconds at the gate, an ending only after a victory.
// The rows meet both cases of both, and each is tried with the switch at 0, 1 and -1.
TEST_F(BattleWindows, OnlyAKnownStoryCanBeTurnedOff) {
    constexpr int opening = 1, ending = 2;
    struct {
        bool isWon;
        int seconds, stage;  // how long he has lasted there
        bool isKnown;
    } rows[] = {
        {false, 0, opening, false}, {false, 9, opening, true}, {false, 9, ending, false}, {true, 9, ending, true}};
    for (auto [isWon, seconds, stage, isKnown] : rows)
        for (int off : {0, 1, -1}) {
            SCOPED_TRACE(join(isWon ? "won " : "new ", seconds, ' ', stage, ' ', off));
            Ins_GateInfo& fought = me.gates.GateList[gateId];
            fought.pass = isWon, fought.MaxSeconds = seconds, storySkip = off;
            bool over = false;
            battleScreen->ShowPlot(gateId, stage, [&] { over = true; });
            play(0.6f);
            EXPECT_EQ(isOpen("UI_TaskDialogWindow"), !(isKnown && off));
            EXPECT_EQ(shows(tale + "/CanBeOff"), isKnown && !off) << "it says what skipping does";
            // Skips the story if there is one. Where it was turned off no window is open, so the
            // answer isn't checked.
            tap(tale + "/CloseButton");
            play(0.1f);
            EXPECT_TRUE(over) << "the fight goes on, and a boss takes his second form";
            // Closing a known story while the switch is at 0 sets it to -1. An unknown one leaves
            // the switch alone, as does a value that was already chosen.
            EXPECT_EQ(storySkip, isKnown && !off ? -1 : off);
            EXPECT_EQ(opacity("UI_BattleMainWindow/Black"), 0) << "it was never black";
        }
    // The switch is shared by the whole program, so it goes back for the tests that follow.
    storySkip = 0;
}

TEST_F(BattleWindows, AStoryWithoutAFirstLineHoldsNobody) {
    bool over = false;
    // There is no stage 99. The callback has to come at once, within the call, because the fight
    // waits for it; the missing line is reported as a fault.
    battleScreen->ShowPlot(gateId, 99, [&] { over = true; });
    EXPECT_TRUE(over);
    EXPECT_FALSE(isOpen("UI_TaskDialogWindow"));
    EXPECT_EQ(frameTime.speed, 1);
    EXPECT_NE(faults.read(), "");
}

TEST_F(BattleWindows, TheVictoryFollowsItsStoryWithoutABrightFrame) {
    Obj story = findRoot("UI_TaskDialogWindow");
    GateManager::Win();
    for (int i = 0; i < 100 && !story.active(); i++) play(0.1f);
    play(1.1f);
    // Goes through the lines until the table has no further one. Each takes two taps, and the last
    // tap ends the story.
    for (int line = 1; GetDialog(gateId, 2, line); line++)
        for (int taps : {1, 2}) EXPECT_TRUE(tap(tale + "/ClickImage")) << "line " << line << ", tap " << taps;
    // Single frames until the story is gone. In that very frame the victory must be open.
    for (int i = 0; i < 100 && story.active(); i++) play(1 / 60.f);
    EXPECT_FALSE(story.active()) << "it waits for one more tap";
    EXPECT_TRUE(isOpen(won));
}

TEST_F(BattleWindows, ALotteryStopsAtWhatWasWon) {
    auto before = gate.self.skill_zhudong;
    battleScreen->PickupSkillBox();
    play(0.5f);
    ASSERT_TRUE(isOpen(box));
    // The prizes are the hero's as soon as the box is picked up, and the wheel only shows them.
    // That is why the purse has to keep its old number until the windows are closed.
    EXPECT_NE(gate.self.skill_zhudong, before);
    Obj slots = findRoot(box + "/Panel/ChouJiang");
    const std::string purse = "UI_BattleMainWindow/TopPanel/GoldPill/Num";
    EXPECT_EQ(words(purse), "0") << "it would tell what comes";
    for (int i = 0; i < slots.count(); i++)
        EXPECT_NE(slots.child(i)["Skill/Active"].visible(), slots.child(i)["Skill/Passive"].visible()) << i;
    ASSERT_TRUE(tap(box + "/Panel/StartButton"));
    play(5);
    // The button is there only while something is left to skip, so it is looked for first.
    if (shows(box + "/Panel/SkipButton")) tap(box + "/Panel/SkipButton");
    look("lottery");
    play(12);
    look("lottery prizes");
    ASSERT_TRUE(tap("UI_BattleGetRewardWindow/Panel/ClickImage"));
    EXPECT_FALSE(isOpen(box));
    EXPECT_EQ(frameTime.speed, 1);
    play(0.3f);
    EXPECT_EQ(words(purse), join(gate.self.GoldNum));
    EXPECT_GT(gate.self.GoldNum, 0);
}

TEST_F(BattleWindows, ALotterysTuneEndsWithItsWindow) {
    battleScreen->PickupSkillBox();
    play(0.5f);
    EXPECT_TRUE(hasMusic(Track::window));
    // The second box waits behind the first. Closing that one opens it within the call, and the
    // music must pass over without a gap.
    battleScreen->PickupNormalBox();
    play(0.1f);
    closeWindow(box);
    ASSERT_TRUE(isOpen(supplies));
    EXPECT_TRUE(hasMusic(Track::window)) << "the next one has it, too";
    unloadWindows();  // another account comes
    EXPECT_FALSE(hasMusic(Track::window));
}

TEST_F(BattleWindows, ALotteryCanBeSkippedUntilItsLastPrize) {
    const std::string wheel = "UI_BattleGoodsBoxWindow", skip = wheel + "/Panel/SkipButton";
    std::vector<BoxPrize> prizes(3, {.icon = "🪙", .name = "金币"});
    prizes[1] = {.icon = "⚡", .name = "万钧雷狱", .desc = "召来6道落雷", .skill = 6009006};
    openWindow(wheel);
    // The ring gets its prizes from the test and not from a draw, so it is known that the second
    // of the three is a super form.
    UI_BattleGoodsBoxWindow::pInit->ring->begin(prizes, prizes, 0);
    ASSERT_TRUE(tap(wheel + "/Panel/StartButton"));
    Obj slots = findRoot(wheel + "/Panel/ChouJiang");
    auto stopped = [&] {
        int lit = 0;
        for (int i = 0; i < slots.count(); i++) lit += slots.child(i)["Reward"].active();
        return lit;
    };
    // At most twenty seconds. While one or two prizes have stopped, the rest can be skipped; after
    // the third the button has no purpose and must be hidden.
    for (int i = 0; i < 200 && stopped() < 3; i++) {
        if (stopped()) EXPECT_TRUE(shows(skip)) << stopped();
        play(0.1f);
    }
    EXPECT_EQ(stopped(), 3);
    EXPECT_FALSE(shows(skip));
    play(4);
    Obj cards = findRoot("UI_BattleGetRewardWindow/Panel/ParentPanel");
    ASSERT_EQ(cards.count(), 3);
    // The cards stand one below the other without touching: y grows downwards, and the distance
    // must exceed the height of a card.
    for (int i : {1, 2})
        EXPECT_GT(cards.child(i).place().y, cards.child(i - 1).place().y + cards.child(i).size().y) << i;
    for (int i = 0; i < 3; i++) EXPECT_EQ(cards.child(i)["Super"].active(), i == 1) << "golden for a super form";
    look("super prize");
}

TEST_F(BattleWindows, ATapOnTheRingSkipsADrawThatHasBegun) {
    const std::string ring = supplies + "/Panel/ChouJiang", prizes = "UI_BattleGetRewardWindow";
    openWindow(supplies);
    std::vector<BoxPrize> five(5, {.icon = "🪙", .name = "金币"});
    UI_BattleGoodsBoxWindow::pInit->ring->begin(five, five, 0);
    // Too early: the draw hasn't begun, and this tap must not be remembered. The one 0.4 seconds
    // after the start is refused too, and the one after two seconds counts.
    tap(ring);
    ASSERT_TRUE(tap(supplies + "/Panel/StartButton"));
    play(0.4f);
    EXPECT_FALSE(tap(ring)) << "the second of two taps on the button";
    play(1.6f);
    EXPECT_FALSE(isOpen(prizes)) << "a tap before the start";
    EXPECT_TRUE(tap(ring));
    play(2);
    EXPECT_TRUE(isOpen(prizes));
}

TEST_F(BattleWindows, AWonFightIsSettledOnceAndLeadsToTheLobby) {
    constexpr int found = 301;
    int gold = me.baseInfo.gold, owned = me.store.items.get(found);
    // Known amounts in the purse and in the bag make visible whether the fight is paid, and
    // whether it is paid once.
    gate.self.GoldNum = 7777;
    gate.self.item_Cache = {{.count = 3, .typeId = found}};
    GateManager::Win();
    // Tries to spoil the victory: he gives up in the pause, and then the end is reported twice
    // more, once as lost. The first result has to stand.
    UI_BattleMainWindow::pInit->paused();
    play(0.6f);
    ASSERT_TRUE(tap(pauses + "/Panel/ReturnToMain")) << "leads to the prizes, not past them";
    battleScreen->GameOver(true);
    battleScreen->GameOver(false);
    // Gathers where the first prize stood in the frames without an open request. The later prizes
    // may join it, but the spread has to stay under 5.
    std::set<float> places;  // of the first prize
    for (int i = 0; i < 80 && !shows(won + "/Panel/OkButton"); i++) {
        play(0.1f);
        if (!isOpen(won) || httpHelper().busy()) continue;
        ASSERT_TRUE(shows(won + "/Panel/Rewards")) << "the panel would grow when they come";
        places.insert(findRoot(won + "/Panel/Rewards/Viewport/Content").child(0).place().x);
    }
    ASSERT_TRUE(isOpen(won));
    EXPECT_FALSE(isOpen(lost));
    look("won");
    EXPECT_LT(*places.rbegin() - *places.begin(), 5) << "the next ones shoved it aside";
    // The settlement may add gold of its own, so this is a lower bound. The row of prizes must
    // name the whole difference, while the item comes exactly three times and not six.
    EXPECT_GE(me.baseInfo.gold, gold + 7777);
    Obj rewards = findRoot(won + "/Panel/Rewards/Viewport/Content");
    std::vector<std::string_view> counts;
    for (int i = 0; i < rewards.count(); i++) counts.push_back(rewards.child(i)["Num"].words());
    EXPECT_TRUE(contains(counts, join('X', me.baseInfo.gold - gold))) << "all the gold that came";
    EXPECT_EQ(me.store.items.get(found), owned + 3);
    EXPECT_TRUE(me.gates.GateList.find(gateId)->pass);
    ASSERT_TRUE(tap(won + "/Panel/OkButton"));
    play(3);
    EXPECT_EQ(LevelManager::Instance().mCurLevel, E_Level::Main);
    EXPECT_FALSE(isOpen(won));
}

TEST_F(BattleWindows, AResultTellsWhatWasFoughtAndWhatCounts) {
    using enum E_FightModel;
    // A name may contain markup. It has to appear as it is written instead of changing the size of
    // the text.
    gate.opponent.baseInfo.name = "<size=90>七盏灯的点灯人";
    std::string name = config().gate[gateId].gateName.str();
    // `facts` lists the panels that must be visible, in the order of the loop below. The same gate
    // thus shows the record only in a lost story fight, and the damage only against the world
    // boss.
    struct {
        E_FightModel mode;
        int difficulty;
        bool isWon;
        std::string title, facts;
    } rows[] = {{MainPlot, 0, true, name, "KillPanel TimeText ExpText "},
                {MainPlot, 0, false, name, "KillPanel TimeText BestText ExpText "},
                {MainChallenge, 1, true, name + "<color=#a6e352> 普通</color>", "KillPanel TimeText "},
                {MainChallenge, 2, false, name + "<color=#ffdc62> 困难</color>", "KillPanel TimeText "},
                {MainChallenge, 3, true, name + "<color=#ff7050> 噩梦</color>", "KillPanel TimeText "},
                {MainChallenge, 3, false, name + "<color=#ff7050> 噩梦</color>", "KillPanel TimeText "},
                {Tower, 0, true, name + " 第1层", "KillPanel TimeText "},
                {WorldBoss, 0, true, "世界BOSS", "HurtPanel BestText "},
                {PvP, 0, true, name, "KillPanel TimeText "},
                {PvP, 0, false, name, "TimeText "}};
    for (auto& row : rows) {
        fight.GameMode = row.mode, FightProxy::current.difficaultIndex = uint8_t(row.difficulty);
        fight.skillHurt = 9444;
        row.isWon ? open<UI_BattleWinWindow>() : open<UI_BattleFailedWindow>();
        play(2);
        Obj panel = findRoot(row.isWon ? won : lost)["Panel"];
        std::string picture = join("result ", int(row.mode), row.difficulty, row.isWon ? " won" : " lost"), facts;
        look(picture);
        EXPECT_EQ(panel["GateNumText"].words(), row.title) << picture;
        // A window may lack a panel altogether, so the result of find is tested before its
        // visibility.
        for (auto fact : {"KillPanel", "HurtPanel", "TimeText", "BestText", "ExpText"})
            if (Obj seen = panel.find(fact); seen && seen.visible()) facts += join(fact, ' ');
        EXPECT_EQ(facts, row.facts) << picture;
        if (row.isWon && row.mode == PvP) EXPECT_EQ(panel["KillPanel/MonsterNum"].words(), gate.opponent.baseInfo.name);
        if (row.isWon) EXPECT_EQ(shows(won + "/Glory"), row.mode != Tower) << "no layer was climbed";
        if (row.isWon) EXPECT_EQ(shows(won + "/Panel/Advice/Tower"), row.mode == Tower) << picture;
        closeWindow(row.isWon ? won : lost);
    }
}

TEST_F(BattleWindows, ALostFightTellsHowNearItWas) {
    constexpr int wolves = gateId + 3, peak = gateId + 9;  // with a companion; with two forms
    const int tower = GateManager::TowerGateId();
    using enum E_FightModel;
    // The boss comes with wave 4. The lengths of the waves before it are taken from the time
    // passed, and the negative rest is what he still has to last. If waves 2 and 3 took 30 and 40
    // seconds, 7 passed would give 7 - 30 - 40 = -63, so 63 seconds.
    auto soon = [](int from, int passed) {
        for (int wave = from; wave < 4; wave++)
            passed -= Ints(split(config().waves[gateId][wave - 1].condition, ':')[1]).all()[0];
        return join("还差", -passed, "秒，首领就会现身");
    };
    // Percentages are cut off and not rounded, so 575 of 1000 is 57, but a boss who lives has at
    // least 1: 4 of 1000 would be 0. In the tower 7 of 20 seconds leave 13.
    struct {
        E_FightModel mode;
        int gate, wave, seconds, bossHp;
        std::string want;
        int killed = 0, climbed = 0;  // since the last settlement
    } rows[] = {{MainPlot, gateId, 1, 0, 0, soon(1, 0)},
                {MainPlot, gateId, 2, 7, 0, soon(2, 7)},
                {MainPlot, gateId, 3, 9, 0, soon(3, 9)},
                {MainPlot, gateId, 4, 0, 575, "雾柳姥姥还剩57%的生命"},
                {MainChallenge, wolves, 8, 0, 1000, "啸月狼王还剩100%的生命"},
                {MainChallenge, peak, 8, 0, 400, "吞灯兽还剩40%的生命"},
                {MainChallenge, peak, 9, 0, 4, "吞灯兽（真身）还剩1%的生命"},
                {PvP, gateId, 4, 0, 575, ""},
                {Tower, tower, 2, 9, 0, "再击败123个，就能登上下一层", 188, 1},
                {Tower, tower, 3, 7, 0, "再坚持13秒，就能登上下一层", 0, 1},
                {Tower, tower, 5, 7, 444, "吞月蛙还剩44%的生命", 0, 2},
                {Tower, tower, 6, 9, 0, "", 331, 2}};  // the last layer of a climb was won
    for (auto& row : rows) {
        fight.GameMode = row.mode, gate.self.GateId = row.gate;
        // Only the wave in question is left, so the fight starts in the middle of the gate. Time,
        // kills and hit points are then set by hand.
        gate.waves.li = {config().waves[row.gate][row.wave - 1]}, gate.waves.finalWaveId = 6;
        WaveManager::StartFight();
        gate.self.BossHpMax = 1000, gate.self.BossHp = row.bossHp;
        gate.clock.TotalSeconds += row.seconds;
        WaveManager::OnKillMonster(0, row.killed);
        GateManager::DropFight();
        // A climb ends in the window of victory even when he falls, since the layers below count
        // as won.
        row.mode == Tower ? open<UI_BattleWinWindow>() : open<UI_BattleFailedWindow>();
        play(2);
        look(join("near ", int(row.mode), ' ', row.gate, ' ', row.wave));
        std::string window = row.mode == Tower ? won : lost;
        EXPECT_EQ(shows(window + "/Panel/HowNear") ? words(window + "/Panel/HowNear") : "", row.want);
        // After a climb the title ends with the number of layers won and the closing colour tag,
        // and in a tower without one just with the word for layer. Other modes have no such
        // ending, and any text ends with an empty one.
        std::string news = row.climbed ? join("又登", row.climbed, "层</color>") : row.mode == Tower ? "层" : "";
        EXPECT_TRUE(words(window + "/Panel/GateNumText").ends_with(news)) << row.want;
        if (row.mode == Tower) EXPECT_TRUE(shows(won + "/Glory") && !shows(won + "/Panel/Advice")) << row.want;
        closeWindow(window);
    }
}

TEST_F(BattleWindows, AWonChallengeShowsWhatItsListPays) {
    constexpr int wolves = 11003;
    fight.GameMode = E_FightModel::MainChallenge, FightProxy::current.gateId = wolves;
    // `before` is the hardest level won so far. From 0 to 3 the prizes of three levels come
    // together, and a win at or below the old level, as in the last two rows, pays nothing.
    struct {
        int before, difficulty, kinds;
    } rows[] = {{0, 1, 2}, {1, 3, 3}, {0, 3, 4}, {2, 2, 0}, {3, 1, 0}};
    for (auto& [before, difficulty, kinds] : rows) {
        me.gates.GateList[wolves] = {.GateId = wolves, .pass = 1, .tz_state = before};
        FightProxy::current.difficaultIndex = uint8_t(difficulty);
        open<UI_BattleWinWindow>();
        play(0.1f);
        std::string name = join("won challenge ", before, difficulty);
        look(name);
        EXPECT_EQ(shows(won + "/Panel/HowNear"), kinds > 0) << name;
        // The first `kinds` places are filled from the left, and the others must be hidden.
        for (int i = 0; i < 4; i++) EXPECT_EQ(shows(join(won, "/Panel/FirstWins/", i)), i < kinds) << name;
        int gold = 0;  // a harder win has won the easier prizes, too
        // Adds up the gold of the levels newly won. From 1 to 3 these are levels 2 and 3.
        for (int level = before + 1; level <= difficulty; level++)
            gold += FightProxy::GateInfoVo{wolves}.tzReward(level)[0].count;
        if (kinds) EXPECT_EQ(words(won + "/Panel/FirstWins/0/Num"), join('X', gold)) << name;
        EXPECT_EQ(shows(won + "/Panel/Nearer"), difficulty == 3) << name << ": only the hardest pays shards";
        closeWindow(won);
    }
    // They aren't his before he takes them from the list.
    me.gates.GateList[wolves].tz_state = 2, FightProxy::current.difficaultIndex = 3;
    // The same prize is measured against three stocks of shards: with 5 it still leaves 5 to find,
    // with 10 it fills the number exactly, and with 20 he doesn't need it.
    for (auto [owned, told] : {std::pair{5, "再得5枚碎片，侯三棒就能解锁"},
                               {10, "领取后，侯三棒就能解锁"},
                               {20, "碎片集齐，侯三棒可以解锁了"}}) {
        me.store.items[shard(7)] = owned;
        open<UI_BattleWinWindow>();
        play(0.1f);
        EXPECT_EQ(words(won + "/Panel/Nearer"), told);
        closeWindow(won);
    }
}

TEST_F(BattleWindows, WhoLostReadsWhichPieceWaitsForAnEmptyPlace) {
    // Opens the lost result in the given mode and returns its hint, or an empty text if none is
    // shown. A duel has advice of its own instead.
    auto tells = [&](E_FightModel mode) -> std::string {
        fight.GameMode = mode;
        open<UI_BattleFailedWindow>();
        play(3);
        look(join("lost ", int(mode), " with ", me.store.equip.size()));
        EXPECT_EQ(shows(lost + "/Panel/Advice/Duel"), mode == E_FightModel::PvP);
        std::string told(shows(lost + "/Panel/Next") ? words(lost + "/Panel/Next") : "");
        closeWindow(lost);
        return told;
    };
    EXPECT_EQ(tells(E_FightModel::MainPlot), "");
    own(equipment(1, 2, 2, 1), 1);
    EXPECT_EQ(tells(E_FightModel::PvP), "");
    EXPECT_EQ(tells(E_FightModel::MainPlot), "背包里的精良旅人斗笠还没穿上");
    // With the hat on his head the place is filled. The better hat that comes next has level 1 and
    // doesn't lead to a hint.
    ASSERT_TRUE(resultOf(StoreProxy::Equiped(me.store.equip.begin()->key)));
    own(equipment(1, 2, 3, 1), 1);
    EXPECT_EQ(tells(E_FightModel::MainPlot), "") << "a better one of level 1 would make him weaker";
}

TEST_F(BattleWindows, WhoLostWithFullPiecesReadsWhatComesNext) {
    Info_Store full;
    // Puts on a piece at the highest level of its quality, so that levels offer nothing more. The
    // id is taken for quality 4 at most, while the piece itself keeps the higher one.
    auto wear = [&](int position, int quality) {
        Ins_Equip& piece = full.equip[position];
        piece.uid = join(position), piece.typeId = equipment(2, position, std::min(quality, 4), 1);
        piece.qual = quality, piece.level = GetMaxLevel(1, quality, position);
        full.equipLocation[E_EquipPositionNew(position)] = position;
    };
    const sm_equip_position& weapons = config().equip_position[1];
    const int source = GetMoByGateNum(weapons.position)->gateId;
    auto told = [&](std::string_view name) -> std::string {
        // Restored before each window, because the settlement of the one before has replaced the
        // store with the server's.
        me.store = full;
        me.gates.GateList[source].GateId = source;
        open<UI_BattleFailedWindow>();
        layoutNow();  // the settlement brings back what the server knows
        look(join("full pieces, ", name));
        std::string next(shows(lost + "/Panel/Next") ? words(lost + "/Panel/Next") : "");
        EXPECT_EQ(shows(lost + "/Panel/Advice"), next.empty()) << "it would tell him to do what he has done";
        closeWindow(lost);
        return next;
    };
    for (int position = 1; position <= 5; position++) wear(position, 9);
    EXPECT_EQ(told("one place is empty"), "");
    // From here on the six places are filled and each case adds to the one before. When the pieces
    // lack the same, the hint speaks of equipment in general; a single material puts the gloves
    // ahead, and two make the weapon ready.
    wear(6, 16);
    EXPECT_EQ(told("all alike"), join("还差2件传说装备，", weapons.desc));
    full.items[material(3, 7)] = 1;
    EXPECT_EQ(told("one lacks less"), "还差1件传说手套");
    full.items[material(1, 7)] = 2;
    EXPECT_EQ(told("one is ready"), "该合成守灯人长枪了");
    // One level less on a single piece, and there is something simpler to do than composing, so
    // the general advice returns.
    full.equip[4].level--;
    EXPECT_EQ(told("one can gain a level"), "");
}

TEST_F(BattleWindows, NoSecondPassesBetweenTheLastBlowAndTheResult) {
    fight.GameMode = E_FightModel::Tower, gate.self.GateId = GateManager::TowerGateId();
    gate.waves.li = {config().waves[gate.self.GateId][2]};  // a layer that lasts for twenty seconds
    WaveManager::StartFight();
    // 19.9 of the twenty seconds. If the clock ran on until the window opens, the layer would
    // count as won; instead one second is still missing.
    gate.clock.TotalSeconds += 19, gate.clock.fTime = 0.9f;
    GateManager::Fail(false);
    play(3);  // the warning of the layer passes by first
    EXPECT_EQ(words(won + "/Panel/HowNear"), "再坚持1秒，就能登上下一层");
    EXPECT_TRUE(shows(won + "/Panel/HowNear")) << "or it would count as climbed";
}

TEST_F(BattleWindows, TheWorldBossTellsOfARecordOrHowNearItWas) {
    fight.GameMode = E_FightModel::WorldBoss;
    // The order matters, as each row sets the record for the next: 5000 again is neither a record
    // nor short of one, and 4900 lacks 100. The 60000 pass two prize marks at once.
    struct {
        int damage;
        std::string want;
    } rows[] = {{5000, "新纪录！"},
                {5000, ""},
                {4900, "离最高伤害还差100"},
                {60000, "新纪录！赢得2份伤害奖励"},
                {700000, "新纪录！赢得3份伤害奖励"}};
    for (auto& row : rows) {
        fight.skillHurt = row.damage;
        open<UI_BattleWinWindow>();
        play(2);
        EXPECT_EQ(shows(won + "/Panel/HowNear") ? words(won + "/Panel/HowNear") : "", row.want);
        closeWindow(won);
    }
}

TEST_F(BattleWindows, TheWorldBossesNextPrizeIsThatBeyondTheRoundsBest) {
    FightProxy::current.model = E_FightModel::WorldBoss;
    // The better of the two numbers counts. 19999.9 is still below the mark and 20000 has reached
    // it, so the next one is named. With 699999 from before, a weaker fight now still points to
    // 700K, and beyond the last mark the line is hidden.
    struct {
        double before, now;
        std::string want;
    } rows[] = {{0, 0, "达到20K可领奖励"},
                {0, 19999.9, "达到20K可领奖励"},
                {0, 20000, "达到60K可领奖励"},
                {699999, 20000, "达到700K可领奖励"},
                {699999, 14e6, ""}};
    Obj prize = findRoot("UI_BattleMainWindow/WorldBossPanel/NextPrize");
    for (auto& row : rows) {
        WorldBoss::ownDamage = row.before, fight.skillHurt = row.now;
        UI_BattleMainWindow::pInit->refresh();
        EXPECT_EQ(prize.active() ? prize.words() : "", row.want) << row.before << ' ' << row.now;
    }
    // The value outlives the window, so it is set back for the tests that follow.
    WorldBoss::ownDamage = 0;
}

TEST_F(BattleWindows, AVictoryTookTheTimeWithItsBossToo) {
    // 90 seconds on the clock, which then stands while the boss arrives. The victory adds the two
    // whole seconds of the 2.5 and shows 01:32; the defeat keeps to the clock.
    gate.clock.TotalSeconds = 90;
    TimeManager::Pause();  // he comes
    play(2.5f);
    open<UI_BattleWinWindow>();
    EXPECT_EQ(words(won + "/Panel/TimeText"), "01:32");
    closeWindow(won);
    open<UI_BattleFailedWindow>();
    EXPECT_EQ(words(lost + "/Panel/TimeText"), "01:30") << "a record leaves it out";
}

TEST_F(BattleWindows, OnlyALongerFightInTheStoryIsARecord) {
    // The rows follow each other with one stored record: 90 sets it, 80 falls short, 100 beats it.
    // The other modes last longer still, but don't count.
    struct {
        E_FightModel mode;
        int seconds;
        bool record;
    } rows[] = {{E_FightModel::MainPlot, 90, true},
                {E_FightModel::MainPlot, 80, false},
                {E_FightModel::MainPlot, 100, true},
                {E_FightModel::MainChallenge, 200, false},
                {E_FightModel::PvP, 300, false}};
    for (auto& row : rows) {
        fight.GameMode = row.mode;
        gate.clock.TotalSeconds = row.seconds;
        open<UI_BattleFailedWindow>();
        play(2);
        EXPECT_EQ(shows(lost + "/Panel/NewBest"), row.record) << int(row.mode) << ' ' << row.seconds;
        closeWindow(lost);
    }
}

// The server's payment depends on it.
TEST_F(BattleWindows, TowerAndWorldBossAreSettledWithWhatWasReached) {
    fight.GameMode = E_FightModel::WorldBoss;
    fight.skillHurt = 12345;
    ASSERT_TRUE(resultOf(GateManager::GetFightSettle(true)));
    EXPECT_EQ(resultOf(FightProxy::WorldBoss_GetSelfRank())->selfRank.score, 12345);

    fight.GameMode = E_FightModel::Tower;
    gate.self.GateId = GateManager::TowerGateId();
    int from = me.gates.TowerGate.CurLayer;
    // Pretends that he stands two layers higher, so the layers `from` and `from + 1` have to be
    // paid.
    gate.waves.curWave.Mo.waveId = from + 2;
    auto settled = resultOf(GateManager::GetFightSettle(true));
    ASSERT_TRUE(settled);
    EXPECT_EQ(me.gates.TowerGate.CurLayer, from + 2);
    Items paid;
    // Works out the pay from the tables: layers count from 1 and the list from 0. Only gold, item
    // 1, is compared, as a sum, since it may be spread over several entries.
    for (int layer : {from, from + 1})
        for (const ItemVo& item : ParsItemContentStr(config().waves[gate.self.GateId][layer - 1].rewards))
            paid.push_back(item);
    int gold = 0, shown = 0;
    for (const ItemVo& item : paid) gold += item.typeId == 1 ? item.count : 0;
    for (const ItemVo& item : settled->pickedUpItems) shown += item.typeId == 1 ? item.count : 0;
    EXPECT_TRUE(gold > 0 && shown == gold) << shown;
}

TEST_F(BattleWindows, AFailedSettlementLeavesAWayOut) {
    // Puts a directory, and not an empty one, where the server writes the new copy of the player's
    // record, so saving fails as it does on a full disk.
    std::filesystem::create_directories(join(folder.path, "players/", md5(me.uid), ".json.new/full"));
    GateManager::Fail(false);
    play(3);
    EXPECT_TRUE(words("UI_CueDialog/Panel/ContentText").starts_with("请腾出磁盘空间"));
    // Without a server the second attempt gets no answer at all. The player must still be able to
    // cancel and reach the lobby.
    server.reset();
    ASSERT_TRUE(tap("UI_CueDialog/Panel/ConfirmButton")) << "tries again";
    EXPECT_TRUE(isOpen("UI_WaitingForWindow")) << "or the tap seems to do nothing";
    play(1);
    ASSERT_TRUE(tap("UI_CueDialog/Panel/CancelButton"));
    play(3);
    EXPECT_EQ(LevelManager::Instance().mCurLevel, E_Level::Main);
    EXPECT_NE(faults.read(), "");
}

TEST_F(BattleWindows, ASettlementThatWorksAtLastShowsItsPrizes) {
    const std::string full = join(folder.path, "players/", md5(me.uid), ".json.new");
    std::filesystem::create_directories(full + "/full");
    GateManager::Fail(false);
    play(3);
    // The obstacle goes away while the question is open, so the same button now succeeds and the
    // result becomes usable.
    std::filesystem::remove_all(full);
    ASSERT_TRUE(tap("UI_CueDialog/Panel/ConfirmButton"));
    play(3);
    EXPECT_TRUE(tap(lost + "/Panel/OkButton"));
    EXPECT_NE(faults.read(), "");
}

TEST_F(BattleWindows, EveryWindowOpensInAFight) {
    for (std::string_view name : windowTypes()) {
        // The main window is open already, and types without a layout file can't be opened.
        if (name == "UI_BattleMainWindow" || !fileExists(join(GetStreamingPath(), "ui/", name, ".ui"))) continue;
        openWindow(name);
        play(0.2f);
        closeWindow(name, true);
    }
    EXPECT_TRUE(fight.isFightStarted);
}

TEST_F(BattleWindows, ADuelBeginsOnceItsOpponentIsThereAndCanBeLeftBefore) {
    FightProxy::current = {830011999, 0, E_FightModel::PvP};
    // The scene is loaded twice, once with an opponent and once without. Init starts the fight
    // only in the first case, so the second round leaves a duel that hasn't begun, and giving up
    // there leads to the lobby without a result.
    for (bool found : {true, false}) {
        loadScene("3Battle");
        play(0.1f);
        if (found) GateManager::findOpponent();
        play(0.5f);
        EXPECT_FALSE(fight.isFightStarted) << "behind the curtain";
        battleScreen->Init();
        play(0.1f);
        EXPECT_EQ(fight.isFightStarted, found);
    }
    ASSERT_TRUE(tap("UI_BattleMainWindow/PvpPanel/PauseButton"));
    play(0.6f);
    ASSERT_TRUE(tap(pauses + "/Panel/ReturnToMain"));
    play(1);
    EXPECT_EQ(LevelManager::Instance().mCurLevel, E_Level::Main);
}

TEST_F(BattleWindows, WhatIsSeenBeforeAFightBeginsIsTrue) {
    FightProxy::current = {830011999, 0, E_FightModel::PvP};
    loadScene("3Battle");
    for (int frame = 0; frame < 40; frame++) {
        play(1 / 60.f);
        // The curtain rises in the middle of the watched frames, so a bar that is empty before the
        // start, or drops as the opponent arrives, would be caught.
        if (frame == 15) GateManager::findOpponent(), battleScreen->Init();
        for (auto bar : {"SelfHp", "EnemyHp"})
            EXPECT_GT(findRoot("UI_BattleMainWindow/PvpPanel")[bar].amount(), 0.9f) << bar << frame;
    }
    EXPECT_TRUE(fight.isFightStarted);

    // The middle value is the layer where the climb begins, and the label must show it in the
    // first frame.
    FightProxy::current = {GateManager::TowerGateId(), 27, E_FightModel::Tower};
    loadScene("3Battle");
    play(1 / 60.f);
    EXPECT_EQ(words("UI_BattleMainWindow/TopPanel/ExpBar/LevelText"), "27层") << "while he chooses his skills";

    FightProxy::current = {config().worldboss_turnnum.begin()->gateId, 0, E_FightModel::WorldBoss};
    loadScene("3Battle");
    play(1 / 60.f);
    Obj screen = findRoot("UI_BattleMainWindow"), bar = screen["WorldBossPanel/Bar0"];
    // Remembered before the fight starts, because the name of the boss that comes later must not
    // push the bar.
    const float below = bar.place().y;
    EXPECT_EQ(screen["TopPanel/TimeText"].words(), "") << "it counts down from two minutes";
    play(0.3f);
    battleScreen->Init();
    play(1.5f);
    EXPECT_NE(screen["WorldBossPanel/BossNameText"].words(), "");
    EXPECT_EQ(bar.place().y, below);
    EXPECT_EQ(screen["TopPanel/TimeText"].words(), "01:59");
}

TEST_F(BattleWindows, PointersShowWhereBoxesLie) {
    // Twelve boxes for ten pointers, with the hero far below them. The ten are all in use, and the
    // two boxes too many must do no harm.
    for (int i = 0; i < 12; i++)
        fight.world->later().make(Transform{.pos = fight.self().pos + Vec3{0, 30, 0}}, SceenTipData{1});
    play(0.2f);
    Obj tips = findRoot("UI_BattleMainWindow/BoxTipsPanel/Tips");
    for (int i = 0; i < 10; i++) EXPECT_TRUE(tips.child(i).active()) << i;
    // Straight up from the hero, which is negative on the canvas.
    EXPECT_NEAR(tips.child(0).moved().y, -500, 1);
    EXPECT_TRUE(tips.child(0)["arrow/1"].active());
    EXPECT_EQ(tips.alpha() * tips.child(0).alpha(), 1);
}

TEST_F(BattleWindows, PointersToWhatIsOutOfReachAreFaint) {
    fight.world->later().make(Transform{.pos = fight.self().pos + Vec3{0, 12, 0}}, SceenTipData{});
    fight.world->later().make(Transform{.pos = fight.self().pos + Vec3{0, 60, 0}}, SceenTipData{});
    play(0.2f);
    Obj tips = findRoot("UI_BattleMainWindow/BoxTipsPanel/Tips"), near = tips.child(0), far = tips.child(1);
    EXPECT_EQ(far.alpha(), 1);
    EXPECT_LT(far.scale(), near.scale());
    // A wave that ends six seconds from now. The box at a distance of 12 can be reached by then,
    // the one at 60 can't, and only the latter fades; before this wave it was merely smaller.
    gate.waves.curWave = {.Mo = {.waveId = 9},
                          .WaveConditionType = E_WaveConditionType::CountSeconds,
                          .ConditionValue = 6,
                          .startTs = gate.clock.TotalSeconds};
    play(0.1f);
    EXPECT_EQ(near.alpha(), 1);
    EXPECT_LT(far.alpha(), 0.5f);
}

TEST(BattleTexts, ClockAndDamage) {
    // Up to 9999 the number is written out, and from 10000 on it is shortened with one decimal,
    // which is left away when it is zero.
    struct {
        double hurt;
        const char* want;
    } rows[] = {{0, "0"},        {9999, "9999"}, {10000, "10K"}, {15849, "15.8K"},
                {2.5e6, "2.5M"}, {3e9, "3B"},    {1e13, "10T"}};
    for (auto& [hurt, want] : rows) EXPECT_EQ(GetStringHurt(hurt), want);
    // 3725 seconds are an hour, two minutes and five seconds; the short form drops the hour.
    EXPECT_EQ(shortClockOf(3725), "02:05");
}
