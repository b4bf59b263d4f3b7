/*
 * Checks the scene layer: objects, the hooks of the behaviours on them, routines, timers, tweens,
 * animations, scene changes and the order within a frame. Hooks, handlers and routines add words
 * to one shared string; a test does something, takes the string with all() and compares it, so the
 * order of events is checked as well as the events. Time moves only when a test runs frames,
 * mostly through pass(), so waits are exact and take no real time.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/core/worker.hpp"
#include "engine/scene/behaviour.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/frame.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/scenes.hpp"
#include "engine/scene/standstill.hpp"
#include "engine/scene/tween.hpp"
#include "tests/log.hpp"

namespace {
std::string heard;  // what happened, in order
void say(std::string_view what) { heard += (heard.empty() ? "" : " ") + std::string(what); }
// Takes the words and leaves the string empty, so each check sees just what happened since the one
// before.
std::string all() { return std::exchange(heard, {}); }

// The scene, the clock and the string of words are global, so the fixture resets them around each
// test. Its destructor ends the scenes while frame and log still exist, because hooks run during
// that end.
struct Scenes : testing::Test {
    Frame frame;
    HeardLog log;
    Scenes() {
        heard.clear();
        frameTime = {};
    }
    ~Scenes() override { endScenes(); }
    void pass(float seconds, float each = 0.1f) {
        // now[1] goes on at game speed 0, so the loop also ends while the game stands still. The
        // small margin absorbs rounding: three times 0.1f is slightly less than 0.3f, and without
        // it pass(0.3f) would run a fourth frame.
        for (double until = frameTime.now[1] + seconds - 1e-4; frameTime.now[1] < until;) frame.run(each);
    }
};

// Writes down which of its hooks run.
struct Witness : Behaviour {
    std::string name;
    explicit Witness(std::string name) : name(std::move(name)) {}
    // The sign after the name tells the hook: + created, ^ shown, ! started, v hidden, -
    // destroyed.
    void created() override { say(name + "+"); }
    void shown() override { say(name + "^"); }
    void started() override { say(name + "!"); }
    void hidden() override { say(name + "v"); }
    void destroyed() override { say(name + "-"); }
};
}  // namespace

TEST_F(Scenes, HooksFollowWhatCanBeSeen) {
    Obj window = makeRoot("Window").hide(), panel = window["Panel"];
    panel.show();
    log.read();
    attach(window, std::make_unique<Witness>("W"), Create::whenSeen);
    attach<Witness>(panel, "P");
    EXPECT_EQ(all(), "P+") << "a part is created hidden or not, a window when it is first shown";
    window.show();
    // Outer objects come before inner ones. The started hooks are still missing, as they wait for
    // the next frame.
    EXPECT_EQ(all(), "W+ W^ P^");
    window.show();
    panel.hide(), panel.show();
    EXPECT_EQ(all(), "Pv P^") << "both within one frame";
    // Hiding and showing the panel inside the hidden window changes nothing that can be seen, so P
    // hears only of the window's two changes.
    window.hide(), panel.hide(), panel.show(), window.show();
    EXPECT_EQ(all(), "Wv Pv W^ P^");
    pass(0.3f);
    // Three frames pass and the objects were shown several times, yet started runs once.
    EXPECT_EQ(all(), "W! P!");
    // What is visible gets its hidden hooks first, and only when all have run do the destroyed
    // hooks follow.
    window.destroy();
    EXPECT_EQ(all(), "Wv Pv W- P-");
    EXPECT_FALSE(window || panel || findRoot("Window"));
    EXPECT_EQ(log.read(), "");
}

TEST_F(Scenes, NothingIsShownBeforeItsCreationHasEnded) {
    struct Furnished : Witness {
        using Witness::Witness;
        // Changes the scene from within its own creation. P and B are created at once, in the
        // middle of this call, but their shown hooks wait until W is created and shown; the empty
        // path means the window itself.
        void created() override {
            attach<Witness>("Panel", "P");
            attach<Witness>("", "B");
            ui["Panel"].hide(), ui["Panel"].show();
            Witness::created();
        }
    };
    Obj window = makeRoot("Window").hide();
    window.node()->add("Panel");
    attach(window, std::make_unique<Furnished>("W"), Create::whenSeen);
    window.show();
    EXPECT_EQ(all(), "P+ B+ W+ W^ B^ P^");
}

TEST_F(Scenes, HooksMayChangeTheSceneUnderThem) {
    struct Shy : Witness {
        using Witness::Witness;
        // Hides its own object in the creation that the first showing has set off, so the showing
        // must look again before it goes on.
        void created() override { Witness::created(), ui.hide(); }
    };
    struct Jealous : Witness {
        Obj other;
        Jealous(Obj other) : Witness("J"), other(other) {}
        void shown() override { Witness::shown(), other.destroy(); }
        // Destroys its object while the destruction of the window is already running its hidden
        // hooks.
        void hidden() override { Witness::hidden(), ui.destroy(); }
    };
    Obj window = makeRoot("Window").hide(), first = Obj(window.node()->add("First")),
        second = Obj(window.node()->add("Second"));
    attach(window, std::make_unique<Witness>("W"), Create::whenSeen);
    attach(first, std::make_unique<Shy>("S"), Create::whenSeen);
    attach<Witness>(second, "V");
    attach<Jealous>(first, second);
    // Drops the V+ and J+ of the attaching; J and V are created at once, W and S wait to be seen.
    all();
    window.show();
    EXPECT_EQ(all(), "W+ W^ S+ V^") << "hidden by its own creation, it was never seen, nor was what lies on it";
    first.show();
    EXPECT_EQ(all(), "S^ J^ Vv V-") << "the other one goes at once";
    window.destroy();
    // The inner destroy finishes first, which is why S- and J- come before W-.
    EXPECT_EQ(all(), "Wv Sv Jv S- J- W-") << "destroyed within its own end: each hook runs once";
    EXPECT_EQ(findRoot("Window"), Obj());
}

TEST_F(Scenes, AnExceptionEndsOnlyItsOwnCall) {
    struct Broken : Witness {
        using Witness::Witness;
        void created() override { throw std::runtime_error("created badly"); }
        // An int is no std::exception and has no text, so the log can only call it unknown.
        void update(float) override { throw 7; }
    };
    Obj window = makeRoot("Window");
    attach<Broken>(window, "B");
    attach<Witness>(window, "W");
    frame.input = [] { throw std::runtime_error("no finger"); };
    frame.run(0.1f);
    // B failed in its creation, so there is no B+, but it is still shown and started, and the
    // failing input doesn't stop the frame.
    EXPECT_EQ(all(), "B^ W+ W^ B! W!");
    EXPECT_EQ(log.read(), "Window: created badly\ninput: no finger\nWindow: unknown exception\n");
}

TEST_F(Scenes, PathsSkipNamelessControls) {
    Node& window = *makeRoot("Window").node();
    // The nameless controls lie between Window, Panel and Row, and a path passes through them as
    // if they weren't there.
    Node& row = window.add("").add("Panel").add("").add("Row");
    row.add("Text");
    window.add("Panel").add("Late");
    EXPECT_EQ(findRoot("Window/Panel/Row"), Obj(row));
    EXPECT_TRUE(findRoot("Window/Panel/Late")) << "the first Panel has none, but the second one has";
    // Text lies below Row, whose name can't be left out. An empty last part stands for the object
    // reached so far, so the trailing slash does no harm.
    EXPECT_FALSE(findRoot("Window/Text") || findRoot("Window/Panel/Row/") == Obj());
    EXPECT_EQ(log.read(), "");

    // A path that doesn't exist yields new hidden controls instead of a lost object, plus one log
    // line, so the chained call has something to work on. Here Panel/Row exists, and Icon and Dot
    // are made below it.
    Obj made = Obj(window)["Panel/Row/Icon/Dot"].text("new ", 3, '/', 4.5f);
    EXPECT_EQ(log.read(), "Window: no control Panel/Row/Icon/Dot\n");
    EXPECT_EQ(findRoot("Window/Panel/Row/Icon/Dot").words(), "new 3/4.5");
    EXPECT_FALSE(made.visible()) << "what the template lacks disturbs nothing";

    Obj gone;
    gone["Panel"].text("x").show().destroy();
    gone.fill("Prefab", std::vector{1}, [](Obj, int) { FAIL(); });
    EXPECT_EQ(log.read(), "") << "nothing happens on a lost object, not even a log line";
}

TEST_F(Scenes, ListsAreFilledFromAPrototype) {
    Node& view = makeRoot("Window").node()->add("Viewport");
    Node& row = view.add("Prefab");
    // The prototype is inactive and its copies are made active, but Mark inside them stays as it
    // was in the prototype.
    row.add("Text"), row.add("Mark").active = false, row.active = false;
    view.add("Content").add("Old");
    Obj window = findRoot("Window");
    attach<Witness>(window["Viewport/Content"], "C");
    // Filled twice, as a list that is refreshed: the count must be 3, not 6, and neither may Old
    // remain.
    for ([[maybe_unused]] int times : {0, 1})
        window.fill("Viewport/Prefab", std::vector{3, 4, 5}, [](Obj row, int n) { row["Text"].text(n); });
    Obj list = window.listOf("Viewport/Prefab");
    ASSERT_EQ(list.count(), 3);
    EXPECT_EQ(list.child(2).name(), "Prefab");
    EXPECT_EQ(list.child(2)["Text"].words(), "5");
    EXPECT_TRUE(list.child(2).visible());
    EXPECT_FALSE(list.child(2)["Mark"].visible());
    // An index outside the list, also a negative one, gives a lost object.
    EXPECT_FALSE(window["Viewport/Prefab"].active() || list.child(3) || list.child(-1));

    list.child(2).rename("First");
    // The front is the end of the list, as what comes later is drawn above. From 3 4 5, moving 4
    // gives 3 5 4, and moving 3 gives 5 4 3.
    list.child(1).toFront();
    list.child(0).toFront();
    EXPECT_EQ(join(list.child(0)["Text"].words(), list.child(1)["Text"].words(), list.child(2)["Text"].words()), "543");
    window.moveInto(list);
    EXPECT_TRUE(log.read().ends_with("Window can't be moved into itself\n"));
    // Moving into no object makes it a root, so it is then found by its new name.
    list.child(0).moveInto({}).clear();
    EXPECT_EQ(findRoot("First").count(), 0);
}

namespace {
// Tells when a routine's local variables are made and freed, which shows that a routine that is
// stopped halfway still cleans up. The constructor reads this->name because the parameter has been
// moved from.
struct Lock {
    std::string name;
    explicit Lock(std::string name) : name(std::move(name)) { say("lock" + this->name); }
    ~Lock() { say("free" + name); }
};

// Several routines may wait for it at once. It settles once, and later answers are ignored;
// assigning a fresh one gives up the old one, which refuses whoever still waits for that.
Answer<std::string> request;  // the link to a server

struct Server {
    // Stands between a routine and the request. It is static and belongs to no behaviour, so the
    // end of a window doesn't stop it. With 10 to add, "four" gives 14.
    static Answer<int> ask(int add) {
        Lock lock("S");
        std::string reply = co_await request;
        if (reply == "broken") throw std::runtime_error("a bad reply");
        co_return int(reply.size()) + add;
    }
};

struct Shop : Behaviour {
    // Waits for two kinds of things in turn, first an answer and then a clock, which a hidden
    // window treats differently.
    Routine buy(std::string what) {
        Lock lock(what);
        say(join("got", co_await Server::ask(10)));
        co_await wait(0.25f);
        say("done");
    }
    Routine careful() {
        // With outcome() a refusal comes back as a value to look at, where a plain co_await would
        // end the routine.
        auto reply = co_await Server::ask(0).outcome();
        say(reply ? join("got", *reply) : join("refused", reply.refusal.code, reply.refusal.why));
    }
    Routine list() {
        Lock lock("L");
        ui.fill("View/Prefab", co_await numbers(), [this](Obj row, int n) { row.text(ui.name(), n); });
        // Has no end of its own, so it ends only when it is stopped or when its wait is given up.
        for (int i = 0;; i++) {
            say(join("f", i));
            co_await nextFrame();
        }
    }
    Answer<std::vector<int>> numbers() {
        co_await wait(0.1f);
        co_return {1, 2};
    }
    // Destroys the object that it belongs to. It runs on to its next wait and ends there, and its
    // lock is freed.
    Routine quit() {
        Lock lock("Q");
        ui.destroy();
        say("still here");
        co_await nextFrame();
        say("never");
    }
};
}  // namespace

TEST_F(Scenes, RoutinesWaitForAnswers) {
    Obj window = makeRoot("Shop");
    Shop& shop = attach<Shop>(window);
    request = {};
    // A routine runs inside the call up to its first open wait, so both locks are taken before buy
    // returns.
    Routine routine = shop.buy("A");
    EXPECT_EQ(all(), "lockA lockS");
    window.hide();
    request.arrive("four");
    EXPECT_EQ(all(), "freeS got14 freeA")
        << "in a hidden window a routine still gets its answer, but doesn't wait for a clock";
    EXPECT_FALSE(routine.running());

    window.show();
    request = {};
    shop.buy("A"), shop.buy("B"), shop.careful();
    all();
    // The three go on in the order in which they asked. The empty reply has size 0, so the two
    // buyers get 10 and careful gets 0.
    request.arrive("");
    request.arrive("second answers count for nothing");
    EXPECT_EQ(all(), "freeS got10 freeS got10 freeS got0");
    // Just short of the 0.25 seconds; the next pass brings the time to 0.3.
    pass(0.2f);
    EXPECT_EQ(all(), "");
    pass(0.1f);
    EXPECT_EQ(all(), "done freeA done freeB");

    request = {};
    shop.buy("A"), shop.careful();
    all();
    request.fail({3015, "poor"});
    EXPECT_EQ(all(), "freeS freeA freeS refused3015poor") << "a refusal passes through the proxy and ends the routine";
    // The request stays refused, so who asks now is told at once and doesn't wait.
    shop.buy("A");
    EXPECT_EQ(all(), "lockA lockS freeS freeA") << "refused before it was asked for";

    request = {};
    shop.buy("A"), shop.careful();
    all();
    request = {};
    EXPECT_EQ(all(), "freeS freeA freeS refused0") << "nobody is left who could answer";

    shop.buy("A");
    request.arrive("broken");
    EXPECT_EQ(all(), "lockA lockS freeS freeA");
    EXPECT_EQ(log.read(), "a routine: a bad reply\n");

    request = {};
    routine = shop.buy("A");
    window.destroy();
    EXPECT_EQ(all(), "lockA lockS freeA") << "the window's own routine ends with it, the proxy still takes its reply";
    // Has nothing left to do, as the routine ended with the window.
    routine.stop();
    request.arrive("x");
    EXPECT_EQ(all(), "freeS");
}

TEST_F(Scenes, RoutinesWaitForClocks) {
    Obj window = makeRoot("Shop");
    Shop& shop = attach<Shop>(window);
    window.node()->add("View").add("Prefab");
    window["View"].node()->add("Content");
    // Waits take the real clock unless told otherwise, so this mustn't hold up the routine.
    frameTime.speed = 0;
    Routine routine = shop.list();
    pass(0.3f);
    EXPECT_EQ(all(), "lockL f0 f1 f2") << "the real clock and frames go on while the game stands still";
    EXPECT_EQ(window["View/Content"].child(1).words(), "Shop2");
    routine.stop();
    EXPECT_EQ(all(), "freeL");
    // Still waits inside numbers(), so the end has to pass from there out to list().
    shop.list();
    window.hide();
    EXPECT_EQ(all(), "lockL freeL") << "what waits for a clock ends, and with it the routine that waits for that";
    window.show();
    shop.quit();
    EXPECT_EQ(all(), "lockQ still here freeQ");
    shop.list();
    EXPECT_EQ(all(), "lockL freeL") << "on a destroyed window a routine gets as far as its first wait";
    attach<Shop>(makeRoot("Shop")).list();
    pass(0.1f);
    endScenes();
    EXPECT_EQ(all(), "lockL f0 freeL") << "at the end of the program nobody is left waiting";
}

TEST_F(Scenes, DelayedCallsAndTweens) {
    Obj window = makeRoot("Window");
    Behaviour& own = attach<Behaviour>(window);
    own.after(
        0.2f, [] { say("second"); }, Clock::game);
    // Set up after the one for 0.2 seconds but due before it; the single frame of 0.2 seconds
    // passes both times.
    own.after(
        0.15f,
        [&] {
            // Even a delay of 0 isn't served in the same frame. On the game clock it then also
            // waits while the speed is 0, and comes when the game goes on.
            say("first"), own.after(
                              0, [] { say("next"); }, Clock::game);
        },
        Clock::game);
    Timer real = own.after(0.3f, [] { say("real"); }), never = own.after(0.3f, [] { say("never"); });
    window.hide();
    never.cancel();
    EXPECT_TRUE(real.pending() && !never.pending());
    pass(0.2f, 0.2f);
    EXPECT_EQ(all(), "first second") << "in the order in which they are due, though the window is hidden";
    frameTime.speed = 0;
    pass(0.1f);
    EXPECT_EQ(all(), "real") << "at game speed 0 only the real clock goes on";
    frameTime.speed = 2;
    pass(0.1f);
    EXPECT_EQ(all(), "next");

    auto tell = [](float part) { say(join(int(part * 100))); };
    // A tween calls back with 0 at once. At speed 2 each frame of 0.1 seconds is 0.2 of the 0.4
    // seconds, hence 50 and 100.
    own.tween(window, 0.4f, tell, Clock::game);
    pass(0.2f);
    EXPECT_EQ(all(), "0 50 100");
    Answer<> ended = own.tween(window, 1, tell);
    // Stops the tween where it is: no last call with 1 follows, only the 0 from its start was
    // heard.
    stopTweens(window);
    pass(0.1f);
    EXPECT_EQ(all(), "0");
    Obj other = makeRoot("Other");
    // Runs on another object that stays, but belongs to the behaviour on window, and ends with
    // that.
    own.tween(other, 1, tell);
    own.after(0.1f, [] { say("lost"); });
    window.destroy();
    pass(0.2f);
    EXPECT_EQ(all(), "0") << "neither outlives the behaviour whose members it uses";

    for (auto ease : {inQuad, outQuad, inOutQuad, outQuart, outBack})
        EXPECT_TRUE(std::abs(ease(0)) < 1e-6f && std::abs(ease(1) - 1) < 1e-6f);
    // This curve goes beyond its goal and comes back, so parts above 1 have to be expected.
    EXPECT_GT(outBack(0.7f), 1);
}

TEST_F(Scenes, TheGameStandsStillUntilTheLastOneLetsGo) {
    auto choosing = std::make_optional<Standstill>();
    // Each copy holds the game still by itself, so giving up the first one changes nothing yet.
    auto asking = choosing;
    choosing.reset();
    EXPECT_EQ(frameTime.speed, 0);
    asking.reset();
    EXPECT_EQ(frameTime.speed, 1);

    std::optional<Standstill> paused;
    float fought = 0;
    // Each frame's input switches the pause: on in the first, off in the second. The speed is 1
    // before the first input and 1 after the second, so the world must get no time if the game
    // stood still on either side of the input.
    frame.input = [&] { paused ? paused.reset() : void(paused.emplace()); };
    frame.world = [&](float dt) { fought += dt; };
    for (int i = 0; i < 2; i++) frame.run(0.3f);
    EXPECT_EQ(fought, 0) << "nobody dies in the frame of his tap on pause, nor in that in which he goes on";
    EXPECT_EQ(frameTime.at(Clock::game), 0);
    frame.input = {};
    frame.run(0.3f);
    EXPECT_FLOAT_EQ(fought, 0.3f);
}

TEST_F(Scenes, FramesRunOnceTellTheirEndAndCanBePausedAndWoundBack) {
    Obj chest = makeRoot("Chest");
    Style style;
    // Four cells at ten per second: frames 0 to 3, and after 0.2 seconds it is frame 2.
    style.cells[0] = 4, style.pace = 10;
    Control& control = chest.node()->control;
    control.style = std::make_shared<Style>(style);
    Answer<> ended = playFrames(chest);
    EXPECT_EQ(control.frame, 0);
    pass(0.2f);
    EXPECT_EQ(control.frame, 2);
    EXPECT_TRUE(ended.open());
    stopTweens(chest);
    pass(1);
    EXPECT_EQ(control.frame, 2);
    // Starts at frame 1 and stops at the last one, 3, instead of beginning again.
    ended = playFrames(chest, 1);
    EXPECT_EQ(control.frame, 1);
    pass(1);
    EXPECT_EQ(control.frame, 3);
    EXPECT_FALSE(ended.open());
}

TEST_F(Scenes, AnimationStates) {
    // Each state calls its function with the part that has passed, from 0 to 1. One scales and the
    // other fades, so the scale still shows afterwards how far "open" got.
    static const Animation table[] = {{"open", 0.2f, [](Obj it, float part) { it.scale(part); }},
                                      {"close", 0.2f, [](Obj it, float part) { it.alpha(1 - part); }}};
    useAnimations(table);
    struct Opener : Behaviour {
        Routine open(std::string state) {
            co_await play(ui, state);
            say(state);
        }
    };
    Obj window = makeRoot("Window");
    Opener& opener = attach<Opener>(window);
    frameTime.speed = 0;
    opener.open("open");
    pass(0.1f);
    EXPECT_EQ(window.scale(), 0.5f);
    // Replaces the running state by itself; the first routine ends there and never says its word.
    opener.open("open");
    EXPECT_EQ(window.scale(), 0) << "from its start, though it was playing";
    // An unknown state has nothing to play, so its wait ends, while "open" goes on underneath to
    // 0.5. Then "close" replaces that and leaves the scale where it was.
    opener.open("unknown");
    pass(0.1f);
    opener.open("close");
    pass(0.3f);
    EXPECT_EQ(all(), "unknown close") << "a routine ends when the state that it waits for is replaced";
    EXPECT_EQ(window.scale(), 0.5f);
}

TEST_F(Scenes, LoadingAScene) {
    static const Scene table[] = {{"Lobby", [] { attach<Witness>(makeRoot("Lobby"), "L"); }},
                                  {"Battle", [] { attach<Witness>(makeRoot("Battle"), "B"); }}};
    useScenes(table);
    struct Switch : Behaviour {
        Routine go(std::string name) {
            co_await loadScene(name);
            say("in" + name);
        }
    };
    // keep() lets this object outlive the change of scenes; otherwise the routine that waits for
    // the new scene would go with the old one.
    Switch& keeper = attach<Switch>(makeRoot("Keeper").keep());
    keeper.go("Lobby");
    pass(0.1f);
    EXPECT_EQ(all(), "L+ L^ inLobby");
    keeper.go("Nowhere");
    // Holds the game still as long as it lives. It goes with the old scene, so the speed must be 1
    // afterwards without anybody releasing it.
    struct Choice : Behaviour {
        Standstill untilClosed;
    };
    attach<Choice>(makeRoot("Choice"));
    keeper.go("Battle");
    EXPECT_EQ(all(), "");
    pass(0.1f);
    // The load waits for a frame, in which L is still started before its scene ends.
    EXPECT_EQ(all(), "L! Lv L- B+ B^ inBattle") << "the old scene goes first, and stays for a name that nobody knows";
    EXPECT_EQ(log.read(), "a routine: no scene Nowhere\n");
    EXPECT_EQ(frameTime.speed, 1);
    EXPECT_TRUE(findRoot("Keeper"));
}

TEST_F(Scenes, AFrameRunsInOrder) {
    struct Updated : Behaviour {
        void changed() override { say("filled"); }
        // Adding 0.5 rounds to the nearest whole number; otherwise 0.02f times 100 could be cut
        // down to 1.
        void update(float dt) override { say(join("scene", int(dt * 100 + 0.5f))); }
    };
    Obj object = makeRoot("Object");
    attach<Updated>(object);
    // Even when called on the main thread it only puts the call in line, and the frame runs it
    // after the input.
    onMainThread([] { say("arrived"); });
    frame = {[] { say("input"); }, [](float dt) { say(join("world", int(dt * 100 + 0.5f))); }, [] { say("draw"); }};
    frame.run(0.02f);
    frameTime.speed = 0;
    frame.run(0.02f);
    // At speed 0 update still runs, with a time of 0, but changed doesn't run again as nothing has
    // changed.
    EXPECT_EQ(all(), "input arrived scene2 world2 filled draw input scene0 world0 draw");
    frameTime.speed = 1;
    for (int i = 0; i < 2; i++) {
        object.hide();
        // The world runs after the scene's update, so this object appears too late for its turn.
        // It is filled and updated with a time of 0 before the drawing, both times round.
        frame.world = [&](float) { object.show(); };
        frame.run(0.02f);
        EXPECT_EQ(all(), "input filled scene0 draw") << "its first picture has all in its place, also a later time";
    }
}

TEST_F(Scenes, PlacesAreThoseOfTheCanvas) {
    Obj window = makeRoot("Window"), icon = Obj(window.node()->add("Panel").add("Icon")).size({100, 100});
    Obj target = Obj(window.node()->add("Target")).size({20, 20}).move({200, -300});
    window["Panel"].size({400, 400}).move({30, 0}).scale(0.5f).turn(90);
    // The middle is at 540, 960, so a move by 200, -300 leads to 740, 660.
    EXPECT_EQ(target.place(), (Point{740, 660})) << "laid out just now, from the middle of the canvas";
    icon.moveTo(target.place());
    EXPECT_NEAR(icon.place().x, 740, 0.01f);
    EXPECT_NEAR(icon.place().y, 660, 0.01f);
    // The panel's middle is at 570, 960, so the target lies 170, -300 from it. The quarter turn
    // makes that -300 the panel's x, and the scale of 0.5 doubles it to -600.
    EXPECT_NEAR(icon.moved().x, -600, 0.01f) << "within a panel that is half as large and turned";
}

// Deriving from Window with its own type is all it takes: windowType then finds it by name, and
// pInit points to the living window, or to nothing.
struct UI_TestWindow : Window<UI_TestWindow> {};

TEST_F(Scenes, WindowsListThemselves) {
    ASSERT_TRUE(windowType("UI_TestWindow"));
    EXPECT_FALSE(windowType("UI_NoWindow"));
    attach(makeRoot("Window"), windowType("UI_TestWindow")(), Create::whenSeen);
    ASSERT_TRUE(UI_TestWindow::pInit);
    Obj window = UI_TestWindow::pInit->ui;
    window.destroy();
    EXPECT_FALSE(UI_TestWindow::pInit);
}

TEST_F(Scenes, HandlersDieWithTheirOwner) {
    Obj button = makeRoot("Button"), window = makeRoot("Window");
    // Acts as a finger's tap by telling the control directly.
    auto tap = [&] { button.node()->control.tell(&Touch::tapped); };
    Behaviour& binder = attach<Behaviour>(window);
    binder.onTap(button, [&] { say("tap"); });
    tap(), tap();
    pass(0.4f);
    // The taps come at 0, 0.4 and 0.6 seconds. The one at 0.4 is ignored and doesn't start the
    // half second anew, or the one at 0.6 would be lost too.
    tap();
    pass(0.2f);
    tap();
    EXPECT_EQ(all(), "tap tap") << "further taps are ignored for half a second";
    pass(0.5f);
    // Replaces itself and then still reads big, so the running handler must be kept until it
    // returns. The string is long enough to lie on the heap, where a use after its end could be
    // noticed.
    binder.onTap(button, [&, big = std::string(100, 'x')] {
        binder.onTap(button, [] { say("new"); });
        say(join("old", big.size()));
    });
    tap(), tap();
    EXPECT_EQ(all(), "old100") << "a handler may replace itself, but the second of two taps buys nothing more";
    pass(0.5f);
    tap();
    EXPECT_EQ(all(), "new");
    Obj other = makeRoot("Other");
    // Another owner binds another event of the same button; its end must take away just its own
    // handler.
    attach<Behaviour>(other).onChange(button, [&] { say("changed"); });
    other.destroy();
    pass(1);
    tap();
    EXPECT_EQ(all(), "new") << "who bound something else is gone, this one isn't";
    window.destroy();
    EXPECT_FALSE(button.node()->control.isHeard(&Touch::tapped));
    pass(1);
    tap();
    EXPECT_EQ(all(), "");
}

// Hooks, handlers and routines that change any object at any moment: memory must stay sound, and no hook may run
// out of turn.
TEST_F(Scenes, SurvivesWildHooks) {
    // These are static because the member functions of a local struct can't use the ordinary
    // variables of the function around it.
    static std::mt19937 random;
    // depth limits how far act() may call itself through the hooks that its changes set off.
    static int depth = 0, mistakes = 0;
    auto any = [](int below) { return int(random() % below); };
    static std::vector<Obj> objects;
    static std::vector<Answer<int>> answers;
    objects.clear(), answers.assign(4, {});

    struct Wild : Behaviour {
        int state = 0;  // 0 new, 1 created, 2 shown, 3 destroyed
        // Checks the state, sets the next one and only then acts, since act() may run further
        // hooks of this same object and they must find the new state.
        void expect(bool fine, int next) { mistakes += !fine, state = next, act(); }
        void created() override { expect(state == 0, 1); }
        void shown() override { expect(state == 1, 2); }
        void started() override { expect(state == 2, state); }
        void update(float) override { expect(state == 2, state); }
        void hidden() override { expect(state == 2, 1); }
        // Expects 1, so what is shown has to be hidden before it is destroyed, and what was never
        // created hears nothing.
        void destroyed() override { expect(state == 1, 3); }
        // The list is kept by value within the routine and grows after each wait, so a routine
        // whose memory was freed too early would write into it.
        Routine wander(std::vector<int> kept) {
            for (int i = 0; i < 9; i++) {
                if (i % 2) co_await nextFrame();
                Answer<int> other = echo(i);
                kept.push_back(co_await other);
                act();
            }
        }
        // Waits inside a wait: for one of the four shared answers, and for n divisible by 3 for
        // the clock before that.
        Answer<int> echo(int n) {
            if (n % 3 == 0) co_await wait(0.1f);
            co_return n + co_await answers[n % answers.size()];
        }
        void act() {
            if (depth > 5) return;
            depth++;
            // Taken by value, because nested calls can add to objects and move its elements. Both
            // may be the same object, or one that is already lost.
            Obj one = objects[random() % objects.size()], other = objects[random() % objects.size()];
            switch (random() % 16) {
                case 0:
                    one.destroy();
                    break;
                case 1:
                case 2:
                case 3:
                    one.hide();
                    break;
                case 4:
                case 5:
                case 6:
                    one.show();
                    break;
                case 7:
                    logError("quiet"), one.moveInto(other);
                    break;
                case 8:
                    objects.push_back(one.copy(other));
                    break;
                // The behaviour's own attach takes a path below ui and hides the free function,
                // hence the leading colons.
                case 9:
                    ::attach<Wild>(one);
                    break;
                case 10:
                    ::attach(one, std::make_unique<Wild>(), Create::whenSeen);
                    break;
                case 11:
                    wander({1, 2, 3});
                    break;
                case 12:
                    answers[random() % 4].arrive(1);
                    break;
                case 13:
                    // Drops an answer that routines may be waiting for, which refuses them in the
                    // middle of this hook.
                    answers[random() % 4] = {};
                    break;
                case 14:
                    after(0.1f, [this] { act(); });
                    break;
                case 15:
                    tween(one, 0.2f, [this](float) { act(); });
                    break;
            }
            depth--;
        }
    };
    for (int round = 0; round < 3000; round++) {
        if (round % 100 == 0) random.seed(unsigned(round));  // one that fails can be repeated alone
        while (objects.size() < 12) objects.push_back(makeRoot("Root"));
        ::attach<Wild>(objects[any(int(objects.size()))]).act();
        frame.run(0.05f);
        // Lost objects are sorted out between frames, when no hook is at work on the list.
        std::erase_if(objects, [](Obj object) { return !object; });
        if (objects.size() > 60) endScenes();
    }
    // The last hidden and destroyed hooks run here and can still count mistakes, so this comes
    // before the check.
    endScenes();
    answers.clear();
    EXPECT_EQ(mistakes, 0);
}
