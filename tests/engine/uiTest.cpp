/*
 * Builds windows from template texts and plays a player's fingers and keys on them. handle() takes
 * the inputs, layoutNow() gives the controls their places, and paint() fills a batch whose
 * vertices can be looked at without a window. Time stands still unless a test moves it: pass()
 * lets controls glide and spring, while later() sets the clock by which taps are told apart. A
 * Listener writes what the handlers hear into one shared string, which taken() returns and
 * empties, so the order of events is checked too.
 */
#include <gtest/gtest.h>

#include <random>
#include <thread>

#include "engine/core/files.hpp"
#include "engine/core/text.hpp"
#include "engine/draw/batch.hpp"
#include "engine/draw/page.hpp"
#include "engine/draw/screen.hpp"
#include "engine/link/host.hpp"
#include "engine/scene/behaviour.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/scenes.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/paint.hpp"
#include "engine/ui/scroll.hpp"
#include "engine/ui/stick.hpp"
#include "engine/ui/template.hpp"
#include "tests/log.hpp"

namespace {
std::string heard;  // what the player's fingers did, in order

// Binds controls, and writes down what the player does with them.
struct Listener : Behaviour {
    // Writes the last part of the path and a sign: "A " for a tap, "A~ " for a change and "A. "
    // for a finished text.
    void to(std::string path) {
        auto say = [path = path.substr(path.rfind('/') + 1)](std::string what) {
            return [=] { heard += path + what + " "; };
        };
        onEveryTap(ui[path], say(""));
        onChange(ui[path], say("~"));
        onEdited(ui[path], say("."));
        // A list is known by its Viewport. The phase of a drag picks its sign, so "S< " begins
        // one, "S- " goes on and "S> " ends it.
        if (ui[path].find("Viewport")) onDrag(ui[path], [=](Drag drag) { say(std::string(1, "<->"[drag.phase]))(); });
    }
};

struct Controls : testing::Test {
    Obj window;
    Listener* listener = nullptr;

    Controls() {  // the last test's tap and this one's first are no quick pair
        // Static, so it grows from test to test although each has a fixture of its own.
        static double begin = 0;
        frameTime.now[int(Clock::real)] = begin += 1000;
    }
    ~Controls() override { endScenes(); }
    // Builds the window W, demands that the template has no faults, and binds the controls whose
    // paths are given with spaces between them. What was heard before is dropped.
    void open(std::string_view text, std::string_view bound = "") {
        window = makeRoot("W");
        EXPECT_EQ(build("W", text, window), Faults{});
        listener = &attach<Listener>(window);
        while (!bound.empty()) listener->to(std::string(cut(bound, ' ')));
        heard.clear();
    }
    // Moves the controls in steps of a sixtieth of a second, as frames would. The clock stays
    // where it is.
    static void pass(float seconds) {
        for (; seconds > 0; seconds -= 1 / 60.f) moveControls(1 / 60.f);
    }
    static void later(double seconds = 1) { frameTime.now[int(Clock::real)] += seconds; }
    // Moves the finger in equal steps with a frame after each one. With no steps the loop is left
    // out, and press and release make a tap.
    static void drag(Point from, Point to, int steps = 5) {
        handle({.kind = Input::press, .at = from});
        for (int i = 1; i <= steps; i++) {
            handle({.kind = Input::move, .at = from + (to - from) * (float(i) / steps)});
            moveControls(1 / 60.f);
        }
        handle({.kind = Input::release, .at = to});
    }
    static std::string taken() { return std::exchange(heard, {}); }
    // "left,top width,height" on the canvas
    std::string placeOf(std::string_view path) {
        // Changes take effect at the next layout, so it must be made before a place is read.
        // place() is the middle of a control, hence the half size below.
        layoutNow();
        Obj control = window[path];
        Point middle = control.place(), size = control.size();
        return join(std::lround(middle.x - size.x / 2), ",", std::lround(middle.y - size.y / 2), " ",
                    std::lround(size.x), ",", std::lround(size.y));
    }
};
}  // namespace

TEST_F(Controls, LayoutSharesTheRoom) {
    // In the first row 500 - 90 - 2 * 10 = 390 are left for B and C. They share them one to two,
    // so B gets 130 and C 260, beginning at 90 + 10 + 130 + 10 = 240. C is 40 high in a row of
    // 100, so it lies 30 down.
    struct {
        // The place is what placeOf() returns. In the grid of 330 with gaps of 15, a column is
        // (330 - 30) / 3 = 100 wide. The hidden cell takes no room, so A comes first in the second
        // line, at 50 + 15 = 65.
        const char *text, *control, *place;
    } rows[] = {
        {"row w=500 h=100 at=topleft gap=10\n  over A w=90\n  over B grow\n  over C grow=2 h=40", "B", "100,0 130,100"},
        {"row w=500 h=100 at=topleft gap=10\n  over A w=90\n  over B grow\n  over C grow=2 h=40", "C", "240,30 260,40"},
        {"row w=500 h=100 at=topleft\n  over A grow\n    over w=300\n  over B grow", "A",
         "0,0 300,100"},  // needs more than its share
        {"row w=300 h=100 at=topleft\n  over A w=200\n  over B\n    over w=300", "B",
         "200,0 100,100"},  // the soft one gives way
        {"row w=500 at=topleft pack=end\n  over w=90 hidden\n  over A w=50 h=60", "A", "450,0 50,60"},
        {"col at=mid pad=10,20,30,45 gap=5\n  over w=100 h=50\n  over A h=50", "A", "480,950 100,50"},
        {"over w=400 h=400 at=bottomright\n  over A at=topright x=22 y=-22 w=88 h=88", "A", "1014,1498 88,88"},
        {"over w=400 h=400 at=topleft pad=50,50\n  over A float h=420 y=-5", "A", "0,-15 400,420"},
        {"grid w=330 at=topleft cols=3 gap=15\n  over 1..3 h=50\n  over x hidden h=50\n  over A h=80\n  over w=60 h=20",
         "A", "0,65 100,80"},
        {"grid w=320 at=topleft gap=10\n  over 1..3 w=100 h=50\n  over A w=100 h=80", "A", "0,60 100,80"},
        {"row at=topleft\n  img A 🪙 w=48\n  over h=100", "A", "0,26 48,48"},
        {"scroll S w=300 h=200 at=topleft gap=10 pad=5,5\n  over 1..4 h=100\n  over A h=100", "S/Viewport/Content",
         "0,0 300,550"},
        {"col w=300 h=500 at=topleft pack=center\n  col A\n    scroll\n      over 1..2 h=100", "A",
         "0,150 300,200"},  // as high as its list
        {"col w=300 h=500 at=topleft\n  over\n    over h=40\n  over\n    scroll A\n      over 1..9 h=100", "A",
         "0,40 300,460"},  // only the list gives way
    };
    // Each window is destroyed before the next one of the same name is opened.
    for (auto [text, control, place] : rows) {
        open(text);
        EXPECT_EQ(placeOf(control), place) << text;
        window.destroy();
    }
}

TEST_F(Controls, ChangesAreLaidOutAgain) {
    open("col at=topleft w=300\n  text T size=30\n  over A h=10\n  over hidden\n    over B w=20 h=20");
    EXPECT_EQ(placeOf("A"), "0,0 300,10");
    // Fourteen signs of 30 need 420, but there are only 300, so the text takes two lines of 36.
    window["T"].text("三百个单位里放不下这么多的字");
    EXPECT_EQ(placeOf("A"), "0,72 300,10") << "two lines of text above";
    window["B"].size({40, 50});
    // Hidden, B took no room. Now it is centred at (300 - 40) / 2 = 130, below the text's 72 and
    // A's 10.
    window["B"].parent().show();
    EXPECT_EQ(placeOf("B"), "130,82 40,50") << "changed while it was hidden";
    window["T"].hide();
    EXPECT_EQ(placeOf("B"), "130,10 40,50");
    window["T"].show().text("长").size({200, -1});
    // The natural size is that of the words alone, here one sign of 30 in a line of 36, not the
    // 200 that were set.
    EXPECT_EQ(window["T"].natural(), (Point{30, 36})) << "whatever size the control has";
}

TEST_F(Controls, WordsBreakWhereTheyMay) {
    // Writes the broken text as one string: "|" before each line, "*" after a coloured run and "@"
    // with the size after one that isn't 10. The first line gets its "|" too, as its height is
    // compared with 0.
    auto lines = [](std::string words, float room, bool plain = false, float align = 0) {
        Style style;
        style.letters.size = 10, style.plain = plain, style.align = align;
        std::string all;
        float y = 0;
        for (const ::Run& run : breakWords(words, style, room).runs) {
            if (run.left.y > y + 5) all += "|";
            y = run.left.y;
            all += words.substr(run.from, run.length);
            if (run.color) all += "*";
            if (run.size != 10) all += join("@", run.size);
        }
        return all;
    };
    EXPECT_EQ(lines("造成180%伤害，并回复", 42), "|造成|180%伤|害，|并回复")
        << "numbers stay whole, no line begins with a comma";
    // Seven signs of 10 fit into a line. Eight need two lines anyway, so the break can go back to
    // the comma.
    EXPECT_EQ(lines("山海的灯，全灭了", 70), "|山海的灯，|全灭了")
        << "after a phrase, where that needs no further line";
    // Thirteen signs fit into two full lines. A break at the comma would leave eight for the
    // second one, and so need a third.
    EXPECT_EQ(lines("山海的灯，全都在一夜里灭了", 70), "|山海的灯，全都|在一夜里灭了");
    EXPECT_EQ(lines("落地无声，收剑有霜。没人见过她第二次出手。", 150, false, 0.5f),
              "|落地无声，收剑有霜。|没人见过她第二次出手。")
        << "centred lines are equally long, but not at a phrase's cost";
    EXPECT_EQ(lines("one two three", 45), "|one two|three");
    EXPECT_EQ(lines("abcdefghijklmnop", 30), "|abcde|fghijk|lmno|p") << "a word longer than the line";
    EXPECT_EQ(lines("a<color=#ff0000>b</color><size=20>c</size>\nd", 900), "|ab*c@20|d");
    EXPECT_EQ(lines("<color=#ff0000>b</color>", 900, true), "|<color=#ff0000>b</color>");
    for (const char* broken : {"<color=#zz0000>b", "<size=x>", "<size=-4>", "<", "<b>", "a<color"})
        EXPECT_EQ(lines(broken, 900), std::string("|") + broken) << "shown as it is";
    // Without its tag the size stays 10, so no "@" is written.
    EXPECT_EQ(lines(withoutTags("<size=90>我"), 900).find("@"), std::string::npos) << "a player's name changes nothing";
}

TEST_F(Controls, TemplatesAreMadeOfPieces) {
    // A piece is a pattern whose $ words are filled in where it is used: the picture and the text
    // by what they are, wide by its name. In the numbered row $n is the number of the copy.
    // Children below a use are added to it, and set changes one that the piece brought along.
    open(
        "colors my=#102030\n"
        "style big size=80 color=my\n"
        "piece Purse kind=row gap=8\n"
        "  img pic=$pic w=$wide\n"
        "  text Num .big \"$text\"\n"
        "# two of them\n"
        "Purse Gold 🪙 \"12 个\" wide=48 gap=10\n"
        "  over Extra\n"
        "  set Num size=20 hidden\n"
        "over 1..3 h=$n\n"
        "over a/b/C\n");
    EXPECT_EQ(window["Gold/Num"].words(), "12 个");
    EXPECT_FALSE(window["Gold/Num"].active());
    // The set in Gold wins over the 80 of the style, while the colour below still comes from the
    // style.
    EXPECT_EQ(window["Gold/Num"].node()->control.style->letters.size, 20);
    EXPECT_EQ(window["Gold/Num"].node()->control.style->letters.color.top, (Color{0x10, 0x20, 0x30}));
    EXPECT_EQ(window["Gold"].child(0).picture(), pictureOf("🪙"));
    EXPECT_EQ(window["Gold"].child(0).node()->control.style->size[0], 48);
    // A path as a name makes the controls on the way as well.
    EXPECT_TRUE(window.find("Gold/Extra") && window.find("a/b/C"));
    EXPECT_EQ(window["3"].node()->control.style->size[1], 3);
}

TEST_F(Controls, FaultsOfATemplateAreToldByLine) {
    // Faults of indenting and of an open quote, W:4 and W:7, are told before the others, so the
    // list doesn't follow the text. W:6 has two wrong words but gives one fault. A piece that
    // contains itself is told where it is used, W:10, and not where it is described.
    Faults faults = build("W",
                          "over A w=ten\n"
                          "row B\n"
                          "    text C .nostyle\n"
                          "  text D\n"
                          "colum E\n"
                          "over F color=nocolor gaap=3\n"
                          "over G \"open\n"
                          "over H I at=nowhere\n"
                          "piece Loop kind=Loop\n"
                          "Loop\n"
                          "over J5..2\n"
                          "set K hidden\n"
                          "over Fine\n",
                          makeRoot("W"));
    std::string lines;
    // Keeps only the place, so the wording of a fault may change.
    for (auto& fault : faults) lines += fault.substr(0, fault.find(' ')) + " ";
    EXPECT_EQ(lines, "W:4: W:7: W:1: W:3: W:5: W:6: W:8: W:10: W:11: W:12: ");
    EXPECT_TRUE(findRoot("W/Fine")) << "what can be read is there";
}

TEST_F(Controls, BrokenTemplatesDoNoHarm) {
    HeardLog log;
    // A fixed seed gives the same broken texts in every run, so a failure can be repeated.
    std::mt19937 random(7);
    for (const char* name : {"UI_ShopWindow", "UI_MailWindow", "UI_BattleSelectSkillWindow"}) {
        std::string whole = readFile(GetStreamingPath() + "ui/" + name + ".ui").value();
        for (int i = 0; i < 60; i++) {
            std::string text = whole;
            for (int cuts = 0; cuts < 8; cuts++) {
                // Cuts out up to eight bytes, which may split a sign in two, or puts in one of
                // nine characters, most of which mean something in a template.
                size_t at = random() % text.size();
                random() % 2 ? text.erase(at, random() % 9) : text.insert(at, 1, " \n.=\"$,/#"[random() % 9]);
            }
            Obj window = makeRoot("Broken");
            build("broken", text, window);
            // Nothing is expected of the result. Building, laying out and destroying only have to
            // come to an end without a crash.
            layoutNow();
            window.destroy();
            freeDestroyed();
        }
    }
}

TEST_F(Controls, TapsGoToTheTopmostThatIsBound) {
    open(
        "over Below float\n"
        "over Card w=600 h=400 at=mid\n"
        "  over Label float\n"
        "  over Button w=100 h=100 at=topleft\n"
        "over Panel solid w=200 h=200 at=bottom\n"
        "over Gone float hidden\n",
        "Below Card Card/Button Gone");
    // Lets a second pass first, so that no two taps are taken for a quick pair.
    auto tapAt = [&](float x, float y) {
        later();
        drag({x, y}, {x, y}, 0);
        return taken();
    };
    EXPECT_EQ(tapAt(540, 960), "Card ") << "through its label";
    // The card reaches from 240, 760 to 840, 1160, so 250, 770 is just inside the button in its
    // corner.
    EXPECT_EQ(tapAt(250, 770), "Button ");
    EXPECT_EQ(tapAt(5, 5), "Below ");
    // Pressed on the button and lifted on the card: neither is tapped.
    drag({250, 770}, {540, 960});
    EXPECT_EQ(taken(), "") << "the finger has left the button";
    EXPECT_EQ(tapAt(540, 1800), "") << "a panel stops it";
    window["Card/Button"].inert();
    EXPECT_EQ(tapAt(250, 770), "") << "an inert one keeps it";
    window["Card/Button"].inert(false);
    // At half its size the card begins at 390, so 250 lies beside it.
    window["Card"].scale(0.5f);
    EXPECT_EQ(tapAt(250, 770), "Below ") << "the card has shrunk";
    window["Card"].scale(1);

    // A root that is made later lies in front, and its solid veil stops all taps although nothing
    // is bound to it.
    Obj front = makeRoot("Front");
    build("Front", "over Veil float solid", front);
    EXPECT_EQ(tapAt(540, 960), "");
    EXPECT_FALSE(tap("W/Card/Button"));
    window["Card/Button"].order(1002);
    later();
    EXPECT_TRUE(tap("W/Card/Button")) << "lifted above the later window";
    // Without an order of its own the button goes back behind the veil with its window.
    window["Card/Button"].order({});
    EXPECT_FALSE(tap("W/Card/Button"));
    front.order(-1);
    EXPECT_TRUE(tap("W/Card/Button"));
    // Two taps came through. The refused ones wrote nothing.
    EXPECT_EQ(taken(), "Button Button ");
}

TEST_F(Controls, SmallButtonsAreEasyToHit) {
    // A ends at 540 and B begins at 570. Taps beside a button count up to a certain distance and
    // go to the nearer one: 552 is 12 from A and 18 from B, and 558 is the other way round. 455 is
    // 45 from A, which is too far.
    open("over A at=topleft x=500 y=500 w=40 h=40\nover B at=topleft x=570 y=500 w=40 h=40", "A B");
    struct {
        Point down, up;
        const char* taps;
    } rows[] = {
        {{520, 520}, {520, 520}, "A "},  // on it
        {{465, 520}, {460, 520}, "A "},  // beside it
        {{552, 520}, {552, 520}, "A "},  // between both, nearer to the one that lies behind
        {{558, 520}, {558, 520}, "B "}, {{455, 520}, {455, 520}, ""},
        {{520, 520}, {400, 520}, ""},  // the finger has left it
    };
    for (auto [down, up, taps] : rows) {
        later();
        drag(down, up, 1);
        EXPECT_EQ(taken(), taps) << down.x;
    }
}

// Otherwise a double tap that closes a pop-up buys what lay below it.
TEST_F(Controls, AQuickPairOfTapsMeansOneControl) {
    open("over Shop float\nover Prize float hidden closes", "Shop");
    auto tapAt = [&](Point at) {
        drag(at, at, 0);
        return taken();
    };
    window["Prize"].show();
    later();
    tapAt({540, 960});
    ASSERT_FALSE(window["Prize"].active());
    // 0.2 seconds after the tap that closed the prize, and about 36 units beside it: still the
    // same pair, so the shop hears nothing.
    later(0.2);
    EXPECT_EQ(tapAt({560, 990}), "") << "a finger never hits the same spot twice";
    // The prize comes back before the pair is over. It must not be closed by a tap that was meant
    // for the one before.
    window["Prize"].show();
    tapAt({540, 960});
    EXPECT_TRUE(window["Prize"].active()) << "the next prize is seen, too";
    window["Prize"].hide();
    EXPECT_EQ(tapAt({540, 1200}), "Shop ") << "somewhere else";
    EXPECT_EQ(tapAt({540, 1200}), "Shop ") << "the same control";
    window["Prize"].show();
    later();
    tapAt({540, 960});
    // The first tap comes 0.2 seconds after the one that counted and is ignored, the second after
    // 0.4 and counts. If the ignored one began a new pair, the second would be lost as well.
    for (const char* taps : {"", "Shop "}) {
        later(0.2);
        EXPECT_EQ(tapAt({540, 960}), taps) << "an ignored tap doesn't make it longer";
    }
    window["Prize"].show();
    later();
    tapAt({540, 960});
    later(1 / 3.0);
    EXPECT_EQ(tapAt({540, 960}), "") << "also after the longest frame, which hid what the first has done";
}

// Otherwise it buys once more.
TEST_F(Controls, ASecondFingerDoesNothingBelowAPrize) {
    open("over Shop float\nover Prize float hidden closes", "Shop");
    // Both fingers are set down on the shop before the prize is there.
    for (int finger : {1, 2}) later(), handle({.kind = Input::press, .at = {540, 960}, .finger = finger});
    handle({.kind = Input::release, .at = {540, 960}, .finger = 1});
    // Shown by the test, as the shop's handler would after the first finger's tap. The second
    // finger is then lifted over another control than the one it pressed.
    window["Prize"].show();
    later();
    handle({.kind = Input::release, .at = {540, 960}, .finger = 2});
    EXPECT_EQ(taken(), "Shop ");
}

TEST_F(Controls, TapFindsAFreeSpot) {
    open("over A w=400 h=400 at=mid\nover B w=300 h=500 at=mid x=-40\nover C w=400 h=400 at=mid hidden", "A B");
    // B reaches from 350 to 650 and covers A's middle at 540. A goes on to 740, so tap() has to
    // look for a spot there.
    EXPECT_TRUE(tap("W/A"));
    EXPECT_EQ(taken(), "A ") << "beside what covers its middle";
    window["C"].node()->control.touch = nullptr;
    EXPECT_FALSE(tap("W/C") || tap("W/Nothing"));
    // Now B reaches from 50 to 950 and covers A wholly, so no finger could reach it.
    window["B"].size({900, 900});
    EXPECT_FALSE(tap("W/A"));
}

TEST_F(Controls, AHandlerMayCloseItsWindow) {
    open("over A float", "");
    struct Closer : Behaviour {
        void created() override {
            // Called with false as the finger is lifted, before the tap is told. The window is
            // gone by then, so the handler below must not run, and whoever called must not use the
            // control any more.
            onPress(ui["A"], [this](bool down) { down ? void() : ui.destroy(); });
            onTap(ui["A"], [] { heard += "late "; });
        }
    };
    attach<Closer>(window);
    EXPECT_TRUE(tap("W/A"));
    EXPECT_EQ(taken(), "");
    // An Obj whose control was destroyed counts as false.
    EXPECT_FALSE(window);
}

TEST_F(Controls, ListsFollowTheFinger) {
    open("scroll S w=400 h=500 at=topleft\n  over Row0..19 h=100",
         "S S/Viewport/Content/Row3 S/Viewport/Content/Row19");
    Obj list = window["S"];
    // From here on window means the content of the list, so rows can be named without their path.
    window = list["Viewport/Content"];
    // Five units are too little for a drag, so the row at 300 to 400 is tapped.
    drag({200, 350}, {200, 345});
    EXPECT_EQ(taken(), "Row3 ");
    drag({200, 350}, {200, 150});
    EXPECT_EQ(taken().substr(0, 6), "S< S~ ") << "a drag is no tap";
    float lifted = scrolled(list).y;
    // 20 rows in a view of 500 leave 1500 to scroll, and the finger went 200 of them, about 0.13.
    // The bound is lower, as the first bit of a drag may be lost.
    EXPECT_GT(lifted, 0.08f);
    pass(0.1f);
    EXPECT_GT(scrolled(list).y, lifted) << "it glides on";
    // A touch catches the gliding list, which must then stay where it is.
    handle({.kind = Input::press, .at = {200, 350}}), handle({.kind = Input::release, .at = {200, 350}});
    float caught = scrolled(list).y;
    pass(1);
    EXPECT_EQ(scrolled(list).y, caught);
    drag({200, 50}, {200, 1900});
    EXPECT_GT(window["Row0"].place().y, 51) << "pulled beyond its beginning";
    pass(2);
    EXPECT_EQ(window["Row0"].place().y, 50) << "and sprung back";

    taken();
    // The second part is the way down from 0 to 1. At 1 the last row ends with the view, so its
    // middle is at 450.
    scrollTo(list, {0, 1});
    EXPECT_EQ(window["Row19"].place().y, 450);
    // Brings the middle of the row to the middle of the view, 250, within 0.3 seconds.
    scrollTo(list, window["Row10"], 0.3f);
    pass(1.5f);
    EXPECT_NEAR(window["Row10"].place().y, 250, 1);
    // A window that pops up is small for a moment. The distance must be measured in the list's own
    // units, or the row would be off once the scale is 1 again.
    list.scale(0.8f);
    scrollTo(list, window["Row12"], 0);
    list.scale(1);
    EXPECT_NEAR(window["Row12"].place().y, 250, 1) << "also while it pops up";
    scrollTo(list, {0, 0});
    // A wheel event has the turning in its at, not a place, so the move before it tells which list
    // is meant.
    handle({.kind = Input::move, .at = {200, 200}});
    handle({.kind = Input::wheel, .at = {0, -1}});
    pass(0.5f);
    EXPECT_GT(scrolled(list).y, 0) << "a wheel that is turned towards the player leads down";
    EXPECT_TRUE(tap(window["Row19"])) << "scrolled to, as a player would";
    // Five rows of 100 are left, just as high as the view, so the list has to go back to its
    // beginning.
    for (int i = 5; i < 20; i++) window[join("Row", i)].hide();
    EXPECT_EQ(placeOf("Row0"), "0,0 400,100") << "a shorter list shows its rows";
    handle({.kind = Input::move, .at = {200, 200}});
    handle({.kind = Input::wheel, .at = {0, -1}});
    pass(0.5f);
    EXPECT_EQ(scrolled(list).y, 0) << "the whole list is visible already";

    for (int i = 5; i < 20; i++) window[join("Row", i)].show();
    // The tip is a root of its own in front of the list, so the drag belongs to it.
    build("Tip", "over Ground float closes", makeRoot("Tip"));
    drag({200, 350}, {200, 150});
    EXPECT_EQ(scrolled(list).y, 0) << "a tip lies over it";
}

TEST_F(Controls, ListsAreThrownAsFastAsTheFingerMoves) {
    open("scroll S w=1080 h=1000 at=topleft\n  over 1..99 h=100");
    Obj row = window["S/Viewport/Content/1"];
    constexpr float frame = 1 / 60.f;
    constexpr Point upwards{0, -40}, aslant{50, -40}, level{40, -3};
    struct {
        const char* frames;  // how many movements come in each; the finger is lifted at the end of the last one
        Point movement;
        float speed;  // movements a frame
    } rows[] = {
        {"5", upwards, 5},     {"33333", upwards, 3},      {"33330", upwards, 3},
        {"33331", upwards, 3}, {"33033", upwards, 3},      {"33333", aslant, 3},
        {"5", aslant, 5},      {"3333000000", upwards, 0}, {"5", level, 0},
    };
    for (auto& [frames, movement, speed] : rows) {
        later();
        // Each throw begins at the top, with the first row in sight.
        scrollTo(window["S"], {0, 0});
        Point at{100, 950};
        handle({.kind = Input::press, .at = at});
        // Each figure is one frame with that many movements. No frame passes after the last
        // figure, so the finger is lifted before the list has moved for it.
        for (const char* moves = frames; *moves; moves++) {
            if (moves != frames) moveControls(frame);
            for (int i = '0'; i < *moves; i++) handle({.kind = Input::move, .at = at = at + movement});
        }
        handle({.kind = Input::release, .at = at});
        float lifted = row.place().y;
        moveControls(frame);
        // One frame of gliding, counted in movements. For "33333" upwards that is 3 * 40 = 120
        // units, give or take 0.55 of a movement. An empty frame just before the release doesn't
        // slow the throw, but six of them mean that the finger has stopped.
        EXPECT_NEAR((row.place().y - lifted) / movement.y, speed, 0.15f * speed + 0.1f) << frames;
    }
}

TEST_F(Controls, WhoStopsAListMeansOnlyWhatLiesOverIt) {
    open(
        "over Ground float\n"
        "scroll List w=1080 h=1000 at=topleft\n"
        "  over Row0..99 h=100\n"
        "over Button w=200 h=200 at=topleft",
        "Ground Button List/Viewport/Content/Row0");
    for (int i = 1; i < 100; i++) listener->to(join("List/Viewport/Content/Row", i));
    struct {
        Point at;
        const char* taps;
    } rows[] = {{{100, 100}, "Button "}, {{600, 500}, ""}, {{1000, 1200}, "Ground "}};
    // Each round throws the list and presses while it glides. The button lies over the list and
    // 1200 lies below it, so both are tapped. On the list itself the press only stops it.
    for (auto& [at, taps] : rows) {
        later();
        drag({600, 900}, {600, 500});
        taken();
        handle({.kind = Input::press, .at = at});
        handle({.kind = Input::release, .at = at});
        EXPECT_EQ(taken(), taps) << at.x;
        // Lets the list come to rest, so the next throw begins from a still one.
        pass(5);
    }
    // A ground shows between the rows, and a tap there would close a list of prizes.
    scrollTo(window["List"], {0, 0});
    // Invisible rows aren't hit, so without the list's own claim the tap would go to the ground.
    for (int i = 0; i < 100; i++) window["List/Viewport/Content"][join("Row", i)].alpha(0);
    drag({600, 900}, {600, 500});
    taken();
    handle({.kind = Input::press, .at = {600, 500}});
    handle({.kind = Input::release, .at = {600, 500}});
    EXPECT_EQ(taken(), "");
}

TEST_F(Controls, ListsWithinListsShareTheDirections) {
    open("scroll Down float\n  scroll Across across h=300\n    over 1..9 w=300\n  over 10..29 h=300", "");
    Obj across = window["Down/Viewport/Content/Across"];
    // Goes 400 to the side and 50 up, so the inner list takes it and the outer one stays at 0.
    drag({800, 150}, {400, 100});
    EXPECT_GT(scrolled(across).x, 0);
    EXPECT_EQ(scrolled(window["Down"]).y, 0);
    float before = scrolled(across).x;
    // The inner list glides on after its drag. It has to rest before its place is remembered, or
    // the comparison below would fail.
    pass(2);
    before = scrolled(across).x;
    // Begins on the inner list but goes up, so it moves the outer one alone.
    drag({500, 250}, {510, 50});
    EXPECT_EQ(scrolled(across).x, before);
    EXPECT_GT(scrolled(window["Down"]).y, 0);
    drag({500, 1000}, {700, 1000});  // stops it and slips aside
    pass(1);
    // Only the inner list of 300 is left in a view of 1920, so the outer one has to return to its
    // top.
    for (int i = 10; i < 30; i++) window["Down/Viewport/Content"][join(i)].hide();
    EXPECT_EQ(placeOf("Down/Viewport/Content/Across"), "0,0 1080,300") << "a shorter list shows its rows";
}

TEST_F(Controls, ValuesChangeUnderTheFinger) {
    open(
        "col float gap=10\n"
        "  toggle T h=100 value=1\n"
        "    over On\n"
        "    over Off\n"
        "  slider S h=100 range=1,10,1\n"
        "    bar Fill float\n"
        "    over Knob at=left w=80 h=80 slides\n"
        "  choice C h=100\n"
        "    text Label\n"
        "    col Options at=topfill y=100 hidden\n"
        "      text a h=100 \"建议\"\n"
        "      text b h=100 \"问题\"\n",
        "T S C");
    EXPECT_TRUE(window["T/On"].active() && !window["T/Off"].active());
    EXPECT_TRUE(tap("W/T"));
    EXPECT_EQ(window["T"].value(), 0);
    EXPECT_TRUE(window["T/Off"].active());
    // The change is told before the tap, so a tap handler already finds the new value.
    EXPECT_EQ(taken(), "T~ T ");
    // Values out of range are brought back into it: 99 becomes 10, and 7 becomes the last of the
    // two choices, which are counted from 0.
    window["T"].value(1), window["S"].value(99), window["C"].value(7);
    EXPECT_EQ(taken(), "") << "changes by the game call no handler";
    EXPECT_EQ(window["S"].value(), 10);
    // At the highest value the knob touches the right end: 1080 - 80 = 1000. The slider begins at
    // 100 + 10, and the knob is centred in it.
    EXPECT_EQ(placeOf("S/Knob"), "1000,120 80,80");
    EXPECT_EQ(window["C/Label"].words(), "问题");

    drag({1000, 150}, {540, 150});
    EXPECT_EQ(window["S"].value(), 6);
    // The bar shows the part of the range that is reached: (6 - 1) / (10 - 1).
    EXPECT_NEAR(window["S/Fill"].amount(), 5 / 9.f, 1e-5);
    taken();
    // The first tap folds the options out. Tapping one chooses it by its index, writes its words
    // on the label and folds them in.
    EXPECT_TRUE(tap("W/C"));
    EXPECT_TRUE(tap("W/C/Options/a"));
    EXPECT_EQ(window["C"].value(), 0);
    EXPECT_EQ(window["C/Label"].words(), "建议");
    EXPECT_FALSE(window["C/Options"].active());
    EXPECT_EQ(taken(), "C C~ ");
    EXPECT_TRUE(tap("W/C") && window["C/Options"].active());
    EXPECT_TRUE(tap("W/C") && !window["C/Options"].active()) << "a second tap folds it up again";
    EXPECT_TRUE(tap("W/C") && handle({.kind = Input::keyDown, .key = Key::back}));
    EXPECT_TRUE(!window["C/Options"].active() && window["C"].value() == 0) << "and so does the back key";
    // False says that nobody used the key.
    EXPECT_FALSE(handle({.kind = Input::keyDown, .key = Key::back})) << "which then leads on";
}

TEST_F(Controls, TextFieldsAreWrittenIn) {
    open("col float\n  field F h=100 limit=5\n    text Hint float \"…\"\n  field P h=100 masked\n  over Else h=100",
         "F P Else");
    auto key = [](Key key) { handle({.kind = Input::keyDown, .key = key}); };
    auto write = [](std::string words) { handle({.kind = Input::text, .words = std::move(words)}); };
    // No field is open yet, so the words must not turn up in one later.
    write("lost");
    EXPECT_TRUE(tap("W/F") && isTyping());
    window["F"].text("旧");
    EXPECT_EQ(taken(), "F ") << "changes by the game call no handler";
    // The old sign is erased first. Of the new words the line break is dropped, and the five signs
    // that fit leave no room for the emoji.
    key(Key::end), key(Key::erase), write("你好\n<b>🧙‍♂️");
    EXPECT_EQ(window["F"].words(), "你好<b>") << "five signs, no line break";
    // Left and erase take out the b, home and remove the first sign. Of the bytes written then,
    // the two that aren't valid UTF-8 are dropped, and the sign between them stays.
    key(Key::left), key(Key::erase), key(Key::home), key(Key::remove), write("\xff您\x80");
    EXPECT_EQ(window["F"].words(), "您好<>");
    // One for each call that changed the words: two before and three here. Moving the caret is no
    // change.
    EXPECT_EQ(taken(), "F~ F~ F~ F~ F~ ");
    EXPECT_TRUE(tap("W/P"));
    EXPECT_EQ(taken(), "F. P ") << "the first is finished before the next";
    write("密码");
    EXPECT_EQ(window["P"].words(), "") << "dots would hide that an input method writes other words";
    write("geｈeim");
    // The wide h was turned into a plain one. The words before it were refused as a whole.
    EXPECT_EQ(window["P"].words(), "geheim");
    EXPECT_EQ(shownWords(window["P"].node()->control), "●●●●●●");
    std::string copied;
    // Stands in for the host's clipboard. A masked field must not give its words away, so copied
    // stays empty.
    host::offer("CopyTextToClipboard", [&](const host::Texts& texts) { return copied = texts.at(0); });
    key(Key::copy);
    EXPECT_EQ(copied, "");
    // Takes the function back, as it refers to a variable that ends with this test.
    host::offer("CopyTextToClipboard", {});
    key(Key::enter);
    EXPECT_FALSE(isTyping());
    // Only one change, as the refused words didn't count as one.
    EXPECT_EQ(taken(), "P~ P. ");
}

TEST_F(Controls, LongTextsStayInTheirField) {
    open(
        "col float\n  field One h=100 pad=20,10 size=30\n  field Many lines h=200 pad=20,10 size=30\n  field Phone "
        "code limit=11");
    auto write = [](std::string words) { handle({.kind = Input::text, .words = std::move(words)}); };
    for (const char* name : {"One", "Many"}) {
        ASSERT_TRUE(tap(join("W/", name)));
        // Where the caret stands in the empty field, which is where home has to bring it back.
        Point first = caretOnCanvas()->corner();
        // Far too wide for the one field and too high for the other, so both have to scroll to
        // keep the caret in sight.
        write(std::string(900, 'w') + "\n\n\n\n\n\n\n");
        Obj field = window[name];
        Point middle = field.place(), half = field.size() * 0.5f;
        Rect room{middle.x - half.x, middle.y - half.y, 2 * half.x, 2 * half.y};
        Rect caret = *caretOnCanvas();
        EXPECT_TRUE(room.has(caret.corner()) && room.has({caret.right(), caret.bottom()})) << name;
        // Leads to the beginning of the whole text. In the field with lines the caret would
        // otherwise stay at the last one.
        handle({.kind = Input::keyDown, .key = Key::home});
        EXPECT_EQ(caretOnCanvas()->corner(), first) << name;
    }
    ASSERT_TRUE(tap("W/Phone"));
    // Blanks and dashes are dropped before the limit is counted, and wide figures become plain
    // ones, so all eleven fit.
    write("138 0013-８０００");
    EXPECT_EQ(window["Phone"].words(), "13800138000");
}

TEST_F(Controls, TheCaretGoesWhereThePlayerWants) {
    open(
        "col float\n"
        "  field One limit=99 h=100 size=40\n"
        "  over\n"
        "    field Many lines h=300 size=40\n"
        "  field Gone h=100 hidden\n"
        "  field Last masked h=100 size=40",
        "One Many Last");
    auto write = [](std::string words) { handle({.kind = Input::text, .words = std::move(words)}); };
    auto key = [](Key key) { handle({.kind = Input::keyDown, .key = key}); };
    auto tapAt = [](Point at) { later(), drag(at, at, 0); };
    tapAt({500, 50});
    write("一二三四五");
    // Signs are 40 wide, so 85 is nearest to the gap after the second one.
    tapAt({85, 50});
    write("a");
    EXPECT_EQ(window["One"].words(), "一二a三四五");
    write(std::string(60, 'w'));
    layoutNow();
    Rect before = *caretOnCanvas();
    // The field has scrolled to its end by now. The tap must only move the caret, without
    // scrolling the words away under the finger.
    tapAt({before.x - 200, 50});
    EXPECT_NEAR(caretOnCanvas()->x, before.x - 200, 20) << "the words stay where they are";
    write("w");
    EXPECT_NEAR(caretOnCanvas()->x, before.x - 180, 40) << "also while he writes";

    key(Key::tab);
    write("一二三\n四五六\n七八九");
    // Up from the end of the third line leads to the end of the second, where the a goes. On the
    // first line another up changes nothing, so b follows at its end. Two downs lead back to the
    // last line, left goes before its last sign, and a down there changes nothing either.
    key(Key::up), write("a"), key(Key::up), key(Key::up), write("b");
    key(Key::down), key(Key::down), key(Key::left), key(Key::down), write("c");
    EXPECT_EQ(window["Many"].words(), "一二三b\n四五六a\n七八c九");

    // The next field is hidden, so tab passes over it.
    key(Key::tab);
    write("12");
    // The left edge would put the caret before the 12. In a masked field it stays at the end.
    tapAt({5, 450});
    write("3");
    EXPECT_EQ(window["Last"].words(), "123") << "nobody sees where he taps";
    taken();
    key(Key::tab);
    EXPECT_EQ(taken(), "Last. ");
    key(Key::end), write("!");
    EXPECT_EQ(window["One"].words().back(), '!') << "from the last field to the first";
}

TEST_F(Controls, SticksAndKeysSteer) {
    open(
        "stick J float\n  over Foot at=bottom y=-100 w=300 h=300\n    over Knob at=mid w=100 h=100\nover B at=mid "
        "w=200 h=100\nover Cover float solid hidden\n  over Card at=top w=900 h=800",
        "B Cover/Card");
    Obj stick = window["J"];
    // A reference, so each check reads how visible the foot is at that moment.
    const float& seen = stick["Foot"].node()->control.alpha;
    EXPECT_EQ(steering(stick), Vec3{});
    EXPECT_EQ(seen, 1);
    handle({.kind = Input::keyDown, .key = Key::up});
    EXPECT_EQ(steering(stick), (Vec3{0, 1, 0}));
    handle({.kind = Input::keyDown, .key = Key::right});
    EXPECT_FLOAT_EQ(length(steering(stick)), 1) << "two keys are no faster than one";
    handle({.kind = Input::keyUp, .key = Key::right});
    EXPECT_TRUE(tap("W/B")) << "a button over the stick's room";
    EXPECT_EQ(seen, 0) << "keys need no stick";
    handle({.kind = Input::press, .at = {300, 1200}, .finger = 1});
    EXPECT_EQ(seen, 1) << "a finger does";
    EXPECT_EQ(window["J/Foot"].place(), (Point{300, 1200})) << "it comes to the finger";
    handle({.kind = Input::move, .at = {700, 1200}, .finger = 1});
    EXPECT_EQ(steering(stick), (Vec3{1, 0, 0}));
    // The foot is 300 wide and keeps the finger on its edge: 700 - 150 = 550.
    EXPECT_EQ(window["J/Foot"].place(), (Point{550, 1200})) << "and follows";
    handle({.kind = Input::release, .at = {700, 1200}, .finger = 1});
    EXPECT_EQ(steering(stick), (Vec3{0, 1, 0})) << "the key is still held";
    handle({.kind = Input::press, .at = {300, 1200}, .finger = 1});
    handle({.kind = Input::move, .at = {200, 1200}, .finger = 1});
    handle({.kind = Input::press, .at = {800, 1200}, .finger = 2});
    // Only about seven units, which is too little to take the stick from the first finger.
    handle({.kind = Input::move, .at = {805, 1205}, .finger = 2});
    EXPECT_EQ(steering(stick), (Vec3{-1, 0, 0})) << "another hand rests there";
    for (float x : {850, 900}) handle({.kind = Input::move, .at = {x, 1200}, .finger = 2});
    EXPECT_EQ(steering(stick), (Vec3{1, 0, 0})) << "it takes over";
    for (float x : {150, 100}) handle({.kind = Input::move, .at = {x, 1200}, .finger = 1});
    EXPECT_EQ(steering(stick), (Vec3{-1, 0, 0})) << "and back";
    // The finger that is lifted no longer steers, so the other one goes on.
    handle({.kind = Input::release, .at = {900, 1205}, .finger = 2});
    EXPECT_EQ(steering(stick), (Vec3{-1, 0, 0}));
    handle({.kind = Input::release, .at = {100, 1200}, .finger = 1});
    handle({.kind = Input::press, .at = {300, 1200}});
    handle({.kind = Input::move, .at = {200, 1200}});
    // The up key has been held since the beginning of the test, so it has to be forgotten along
    // with the finger.
    handle({.kind = Input::asleep});
    EXPECT_EQ(steering(stick), Vec3{}) << "nobody reports the fingers and keys that are lifted meanwhile";

    handle({.kind = Input::press, .at = {300, 1200}, .finger = 1});
    handle({.kind = Input::move, .at = {306, 1206}, .finger = 1});
    EXPECT_EQ(steering(stick), Vec3{}) << "a thumb rolls as it is set down";
    handle({.kind = Input::press, .at = {800, 1200}, .finger = 2});
    handle({.kind = Input::move, .at = {900, 1200}, .finger = 2});
    // It moves, but only ten units to either side of where it was set down.
    for (float x : {290, 310}) handle({.kind = Input::move, .at = {x, 1200}, .finger = 1});
    EXPECT_EQ(steering(stick), (Vec3{1, 0, 0})) << "one that only trembles doesn't take the stick back";
    handle({.kind = Input::asleep});

    window["Cover"].show();
    handle({.kind = Input::press, .at = {300, 1200}, .finger = 1});
    // Thirty units would steer, but the finger was set down on a solid cover that is still there.
    handle({.kind = Input::move, .at = {330, 1200}, .finger = 1});
    EXPECT_EQ(steering(stick), Vec3{}) << "it lies on the cover";
    window["Cover"].hide();
    handle({.kind = Input::move, .at = {340, 1200}, .finger = 1});
    EXPECT_EQ(steering(stick), (Vec3{1, 0, 0})) << "which has gone";
    handle({.kind = Input::asleep});

    window["Cover"].show();
    handle({.kind = Input::press, .at = {540, 400}, .finger = 1});
    // This time the finger lay on a bound card, which might keep it for a tap or a drag. Once the
    // card is gone, the stick gets it.
    window["Cover"].hide();
    for (float x : {560, 600}) handle({.kind = Input::move, .at = {x, 400}, .finger = 1});
    EXPECT_EQ(steering(stick), (Vec3{1, 0, 0})) << "also from a card that lay on it";
    handle({.kind = Input::asleep});
}

TEST_F(Controls, TheBackKeyBelongsToTheFrontWindow) {
    open("over A float", "A");
    struct Backer : Behaviour {
        void created() override {
            onBack(ui, [] { heard += "back "; });
        }
    };
    attach<Backer>(window);
    // An empty root in front has no use for the back key, so the key goes on to the window behind
    // it.
    makeRoot("Front");
    EXPECT_TRUE(handle({.kind = Input::keyDown, .key = Key::back}));
    window.hide();
    EXPECT_FALSE(handle({.kind = Input::keyDown, .key = Key::back}));
    EXPECT_EQ(taken(), "back ");
}

// A tap on a closing button and the back key do the same: they close the panel around it, and only then the window.
TEST_F(Controls, ClosingButtonsCloseThePanelAroundThem) {
    open(
        "over Veil float solid closes\n"
        "over Page at=mid w=600 h=600 solid\n"
        "  over Cross at=topright w=90 h=90 closes\n"
        "  over Pop float solid hidden closes\n"
        "    over Inner at=mid w=300 h=300 solid\n"
        "      over Done w=90 h=90 closes",
        "Veil");
    auto back = [] { return handle({.kind = Input::keyDown, .key = Key::back}); };
    Obj pop = window["Page/Pop"];
    // A closing button inside the panel and the panel's own ground both close it. For the latter,
    // tap() has to find a spot beside Inner.
    for (const char* way : {"W/Page/Pop/Inner/Done", "W/Page/Pop"}) {
        pop.show();
        EXPECT_FALSE(tap("W/Page/Cross")) << "is covered";
        later();
        EXPECT_TRUE(tap(way));
        EXPECT_FALSE(pop.active()) << way;
    }
    pop.show();
    // While it is busy the panel takes the key, so that the window behind it isn't closed instead,
    // but it stays open.
    pop.busy(1);
    EXPECT_TRUE(back());
    EXPECT_TRUE(pop.active()) << "something in it is under way";
    pop.busy(-1);
    EXPECT_TRUE(back());
    EXPECT_FALSE(pop.active());
    EXPECT_TRUE(window.active());

    Behaviour& binder = ::attach<Behaviour>(window);
    // Writes whether the window is still open when the handler is called. It must be closed by
    // then, as "closed " is expected below.
    binder.onTap(window["Page/Cross"], [&] { heard += window.active() ? "open " : "closed "; });
    // With no way out in sight the key is still used up and nothing closes.
    window["Page/Cross"].hide(), window["Veil"].hide();
    EXPECT_TRUE(back());
    EXPECT_TRUE(window.active()) << "no closing button is visible yet";
    window["Page/Cross"].show();
    Obj cover = makeRoot("Cover");
    build("cover", "over Ground float solid", cover);
    EXPECT_FALSE(back());
    EXPECT_TRUE(window.active()) << "can't be seen";
    cover.destroy();
    // The cover is gone, so the key taps the cross, which closes the window itself, as no panel
    // lies between them.
    EXPECT_TRUE(back());
    EXPECT_FALSE(window.active());
    EXPECT_EQ(taken(), "closed ");
    EXPECT_FALSE(back());
}

// Rows out of sight cost nothing, and a list cuts its rows.
TEST_F(Controls, WindowsArePainted) {
    // The page hands its pictures to a function that does nothing, so painting needs no window.
    Page page([](const Spot&, const Bitmap&) {});
    Batch batch(page);
    auto painted = [&] {
        batch.begin({0, 0, 1080, 1920}, 1);
        layoutNow();
        paint(batch);
        return batch.vertices().size();
    };
    open("scroll S w=400 h=500 at=topleft\n  over Row0..199 h=100 fill=#ffffff r=20 edge=4,bark\n    text \"行\"");
    size_t some = painted();
    EXPECT_GT(some, 0u);
    for (const Vertex& corner : batch.vertices()) ASSERT_LE(corner.at.y, 500.5f);
    // The rows from the 21st on begin at 2000, far below the view. Hiding them may not change the
    // number of vertices, or they would have been painted.
    for (int i = 20; i < 200; i++) window["S/Viewport/Content"].child(i).hide();
    EXPECT_EQ(painted(), some);
    window.alpha(0);
    EXPECT_EQ(painted(), 0u);
}

TEST_F(Controls, PicturesTakeTurns) {
    Page page([](const Spot&, const Bitmap&) {});
    Batch batch(page);
    // Sets the clock, paints once and takes the first vertex, which is enough to tell the pictures
    // apart.
    auto seen = [&](double seconds) {  // the place on the page of what the control shows then
        frameTime.now[int(Clock::real)] = seconds;
        batch.begin({0, 0, 1080, 1920}, 1);
        layoutNow();
        paint(batch);
        return batch.vertices()[0].on;
    };
    for (const char* what : {"img A frames=🌑,🌒,🌓,🌔 pace=2 w=90 h=90", "img A 🐺 cells=2,2 pace=2 w=90 h=90"}) {
        open(what);
        Point first = seen(0), second = seen(0.5);
        EXPECT_FALSE(first == second);
        // Four pictures at two a second take turns every 2 seconds. At 2.9 it is 0.9 into the next
        // turn, which is the second picture.
        EXPECT_EQ(seen(2), first);
        EXPECT_EQ(seen(2.9), second);
        window["A"].frame(7);
        EXPECT_EQ(seen(0), seen(0.5)) << "held";
        Point last = seen(0);
        window["A"].frame({});
        // Held at 7 it showed the same as at 1.5 seconds, the last of the four.
        EXPECT_EQ(seen(1.5), last);
        window.destroy();
    }
    open("img A frames=🌑,🌒,🌓 pace=-1 w=90 h=90");
    Point first = seen(0), last = seen(0.5);
    EXPECT_EQ(seen(3), first);
    // Backwards the count is rounded down: -0.5 becomes -1, the last of three, and -2.5 becomes
    // -3, the first one again.
    EXPECT_EQ(seen(2.5), first) << "backwards";
    EXPECT_FALSE(first == last);
    frameTime.now[int(Clock::real)] = 0;
}
// Equal frames aren't drawn: without a graphics card a page at rest would take half a core.
TEST_F(Controls, WhatMovesSlowlyChangesEveryOtherFrame) {
    Page page([](const Spot&, const Bitmap&) {});
    Batch batch(page);
    auto changesASecond = [&](const char* what) {
        open(what);
        // Begins at -1 because the first frame always differs from the empty list. The 60 frames
        // after it are the ones that count.
        int changes = -1;
        std::vector<Vertex> before;
        for (int i = 0; i <= 60; i++) {
            frameTime.now[int(Clock::real)] = 9 + i / 60.0;
            batch.begin({0, 0, 1080, 1920}, 1);
            layoutNow();
            paint(batch);
            changes += batch.vertices() != before;
            before = batch.vertices();
        }
        window.destroy();
        return changes;
    };
    for (auto what :
         {"img A 🐺 w=90 h=90 moves=breathes", "img A 🐺 w=90 h=90 moves=rocks", "img A 🐺 w=90 h=90 moves=turns",
          "img A 🐺 w=90 h=90 runs=.02,0", "img A 🐺 w=900 h=900 falling=9,-60"})
        EXPECT_NEAR(changesASecond(what), 30, 1) << what;
    // This moves so far from frame to frame that leaving out every other one would be seen.
    EXPECT_EQ(changesASecond("img A 🐺 w=900 h=900 falling=9,1900"), 60) << "rain";
}

// A player's screen unpacks large pictures in the background.
TEST_F(Controls, NobodyVanishesWhileHeBlinksGrowsOrIsReplaced) {
    int uploads = 0;
    Page page([&](const Spot&, const Bitmap&) { uploads++; });
    // Patient, the page doesn't wait for a picture but goes on without it until it is unpacked.
    page.patient = true;
    Batch batch(page);
    open("img A pic=Hero_1_Big blink=Hero_1_Blink w=250 h=250");
    auto isSeen = [&] {
        batch.begin({0, 0, 1080, 1920}, 1);
        layoutNow();
        paint(batch);
        return !batch.vertices().empty();
    };
    // Paints once a millisecond until that many pictures have arrived, for 5000 tries at most.
    // With always, something has to be seen in each frame meanwhile.
    auto until = [&](int made, bool always) {
        for (int i = 0; i < 5000 && uploads < made; i++) {
            EXPECT_TRUE(isSeen() || !always) << made;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_EQ(uploads, made);
    };
    frameTime.now[int(Clock::real)] = 1;
    // Nothing can be shown before the first picture is there. From then on the old one has to stay
    // until the new one is ready.
    until(1, false);
    window["A"].scale(3);
    until(2, true);
    frameTime.now[int(Clock::real)] = 3;
    until(3, true);
    for (auto next : {"Hero_2_Big", "Hero_3_Big"}) {
        window["A"].pic(next).blink("");
        EXPECT_TRUE(isSeen());
    }
    // Two pictures were asked for but the count goes up by one, so the first was given up.
    until(4, true);  // nobody waits for the first of them any more

    // When the page is emptied he stays where he is. The second time he is unpacked again at once.
    for (int unpacked : {0, 1}) {
        // Five large discs of different sizes are more than the page can hold, so it is emptied.
        for (int i = 0; i < 5; i++) page.disc(1000 - float(i), 1000, 1);
        // Set after the discs, so that only the hero's own uploads are counted.
        uploads = 0;
        EXPECT_TRUE(isSeen());
        EXPECT_EQ(uploads, unpacked);
    }
    frameTime.now[int(Clock::real)] = 0;
}
