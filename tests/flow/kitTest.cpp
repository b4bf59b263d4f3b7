// The windows and parts that all others use.
#include <set>

#include "content/tables/items.hpp"
#include "engine/core/contains.hpp"
#include "engine/ui/reach.hpp"
#include "engine/ui/template.hpp"
#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "kit/covers.hpp"
#include "kit/equipmentInfo.hpp"
#include "net/fightProxy.hpp"
#include "tests/asServer.hpp"
#include "tests/flow/lobby.hpp"

namespace {
// A window with a row of cells.
struct Shelf : Behaviour {
    // Each item becomes a cell under List/Content, in the order of the items, so a test finds the
    // item at index i as child(i).
    void show(const Items& items) { itemCells(*this, "List/Prefab", items); }
};

// One of each small part that windows are made of.
struct Parts : Behaviour {
    // Holds the index of the chosen tab, counted from 0, so a tap on B is heard as "tab1 ".
    Tabs tabs;
    CenterOnBig* list = nullptr;
    // A log of what the callbacks did. Each entry ends with a space, so one comparison of strings
    // checks both what happened and in which order.
    std::string heard;
    // Keeps buy() waiting until the test calls arrive() or fail(), so the test decides how long a
    // purchase takes.
    Answer<> reply;

    void created() override {
        static constexpr Feature features[] = {
            {"Tasks", E_FunUnlockType::ActiveTask, "UI_GetRewardWindow"},
            {"Pet", E_FunUnlockType::Pet, "UI_GetRewardWindow"},
        };
        showFeatures(*this, features);
        bindTabs(*this, tabs, {{"A"}, {"B"}}, [this] { heard += join("tab", tabs.chosen, ' '); });
        // A tap starts a routine that outlives it. What keeps a second purchase from starting
        // meanwhile is the Busy inside buy(), not this binding.
        onEveryTap(ui["Buy"], [this] { buy(); });
        list = &attach<CenterOnBig>("List");
        list->centred = [this](int cell) { heard += join("cell", cell, ' '); };
        for (int i = 0; i < 5; i++) ui["List"].add("Viewport/Row");
    }
    // Heard as "buy bought " if the reply arrives, and as "buy " alone if it fails, because a
    // failure leaves the routine at the co_await.
    Routine buy() {
        // Lives in the routine's own frame, so it holds through the co_await and ends however the
        // routine ends. Taken any later, the second of three quick taps would buy again.
        Busy busy(ui["Buy"]);
        heard += "buy ";
        co_await reply;
        heard += "bought ";
    }
};
// The numbers of the list belong together: a pad of 300 and half a row of 400 make 500, the middle
// of its 1000, so even the first row can be centred. From one row to the next it is 400 + 50 =
// 450.
constexpr const char* parts = R"(
col float
  over Tasks w=100 h=100
    Dot Tips
  over Pet w=100 h=100
    Dot Tips
    Dot Tips
  over A w=100 h=100
    over Select
  over B w=100 h=100
    over Select
  over Buy w=100 h=100
  text Time h=100
  scroll List across h=300 w=1000 gap=50 pad=300,0
    over Row proto w=400 h=200
)";

// A signed-out lobby with a shelf that stays empty until shelve() is called.
struct Kit : Lobby {
    Obj shelf;

    // The template must be built before Shelf is attached and shown, since show() looks up its
    // cell by path. The pass() at the end also lays everything out, so tests may read places and
    // sizes right away.
    void shelve(const Items& items) {
        shelf = makeRoot("Shelf");
        build("Shelf", "row List/Content at=mid gap=14\nItemCell List/Prefab hidden", shelf);
        attach<Shelf>(shelf).show(items);
        pass(0.1f);
    }
};
}  // namespace

TEST_F(Kit, ATappedCellTellsWhatItHolds) {
    signIn();
    // The equipment and the gem come first, then four materials and the gold, which makes child(0)
    // the equipment and child(6) the gold.
    Items items = ::own({{.count = 1, .typeId = equipment(3, 1, 4, 2)}, {.count = 1, .typeId = gem(3, 5)}}).items();
    for (int quality = 1; quality <= 4; quality++) items.push_back({.count = 5, .typeId = material(quality, 4)});
    items.push_back({.count = 1234, .typeId = gold});
    shelve(items);
    look("cells");

    ASSERT_TRUE(tap(shelf["List/Content"].child(6)["ClickImage"]));
    EXPECT_EQ(words("UI_EquipmentInfoWindow/Panel/ItemPanel/MessageWindow/Parent/NameText"), "金币");
    pass(0.5f);
    look("item");
    // Sends raw input to a point that is read once, so whatever lies on top there gets it. That is
    // how a touch meant for the first cell can meet the open tip instead.
    auto touch = [at = shelf["List/Content"].child(0).place()] {
        handle({.kind = Input::press, .at = at}), handle({.kind = Input::release, .at = at});
    };
    touch();
    EXPECT_FALSE(isOpen("UI_EquipmentInfoWindow")) << "it closes the tip, and does nothing else";
    // Without this wait the next touch would form a quick pair with the one before.
    pass(0.5f);
    // No time passes between the two: the first opens the equipment's panel, and the second must
    // leave it open.
    touch(), touch();
    EXPECT_TRUE(shows("UI_EquipmentInfoWindow/Panel/EquipInfoPanel")) << "a quick pair doesn't close what it opened";
    EXPECT_EQ(words("UI_EquipmentInfoWindow/Panel/EquipInfoPanel/LVText"), "等级:1/25");
    pass(0.5f);
    look("equipment");
    closeWindow("UI_EquipmentInfoWindow");
    ASSERT_TRUE(tap(shelf["List/Content"].child(6)["ClickImage"]));
    pass(0.5f);
    EXPECT_TRUE(tap("UI_EquipmentInfoWindow/Panel/ItemPanel/MessageWindow/Parent"));
    EXPECT_FALSE(isOpen("UI_EquipmentInfoWindow")) << "a tap on the tip itself closes it, too";
}

// What a gift holds and what an item is hide neither it nor its neighbours, and one sees whose they are.
TEST_F(Kit, ANotePointsAtItsThing) {
    signIn();
    Items items(6, {.count = 1, .typeId = cash});
    shelve(items);
    Obj thing = shelf["List/Content"].child(0);
    // `above` is indexed by isGift. True means that the note lies above the thing, with the tail
    // "Down" showing, and false that it lies below, with "Up". In the middle the two kinds go
    // opposite ways, while near the top or bottom edge both go where there is room.
    struct {
        const char* where;
        Point at;
        bool above[2];  // the item's words, the gift's contents
    } cases[] = {{"in the middle", {540, 900}, {true, false}},
                 {"at the left", {100, 900}, {true, false}},
                 {"at the right", {980, 900}, {true, false}},
                 {"at the top", {540, 100}, {false, false}},
                 {"at the bottom", {540, canvas.y - 100}, {true, true}}};
    for (auto& [where, at, above] : cases)
        for (bool isGift : {false, true}) {
            SCOPED_TRACE(join(isGift ? "gift " : "item ", where));
            // The thing has to be in its place before the note opens, as the note is placed by it.
            thing.moveTo(at);
            isGift ? showContents(items, thing) : open<UI_EquipmentInfoWindow>(items[0], thing);
            Obj window = findRoot(isGift ? "UI_IncludeItemsWindow" : "UI_EquipmentInfoWindow"),
                note = window[isGift ? "CenterWindow" : "Panel/ItemPanel/MessageWindow/Parent"],
                tail = note[above[isGift] ? "Down" : "Up"];
            pass(0.3f);
            // A place is the middle of a control, so the note is wholly on the canvas if its
            // middle is at least half its width from either side.
            float half = note.size().x / 2;
            EXPECT_TRUE(note.place().x >= half && note.place().x <= canvas.x - half);
            EXPECT_TRUE(tail.visible() && !note[above[isGift] ? "Up" : "Down"].visible());
            // Near a side the note has to move inwards, but its tail must still point at the
            // thing, at x = 100 for instance.
            EXPECT_NEAR(tail.place().x, at.x, 1);
            // The distance between the middles less half of both heights leaves the gap between
            // the edges. With heights of 200 and 100 and middles 185 apart, that is 185 - 150 =
            // 35.
            float between = std::abs(note.place().y - at.y) - (note.size().y + thing.size().y) / 2;
            EXPECT_NEAR(between, 35, 1) << "the tail's length";
            window.hide();
        }
}

// The unlock pop-up sends a picture to the button of the new function.
TEST_F(Kit, EveryFunctionHasItsButton) {
    signIn();
    // Both names are mere text in a table, so a control that is renamed or moved in its window
    // breaks no build. This lookup is what notices it.
    for (const sm_fun_unlock& function : config().fun_unlock)
        EXPECT_TRUE(openWindow(function.moduleName).find(function.cmptPath)) << function.name;
}

TEST_F(Kit, RewardsThenWhatCameWithThem) {
    signIn();
    Rewarded got = ::own({{.count = 321, .typeId = gold},
                          {.count = 9, .typeId = cash},
                          {.count = 3, .typeId = blueprint(1)},
                          {.count = 1, .typeId = gem(2, 6)},
                          {.count = 1, .typeId = equipment(1, 2, 3, 1)},
                          {.count = 1, .typeId = equipment(4, 6, 4, 2)}});
    // News of a level, a hero, a function and a skill is put straight into the player's state, so
    // that the rewards below have four more windows to bring after them.
    me.privateState.oldLevel = 3, me.privateState.upLevel = 5;
    me.heros.roleCardUnlockHeroList = {config().hero.begin()->id};
    me.privateState.funUnlockRecord = {18};
    me.privateState.skillUnlockRecord = {config().skills.begin()->typeId};
    // Gives the loop below a button that lies under the pop-ups, to try whether taps get through.
    openWindow("UI_BottomTabWindow");
    Items many;
    for (const sm_item& item : config().item)
        if (many.size() < 60) many.push_back({.count = 7, .typeId = item.typeId});
    showRewards(many);
    pass(1.5f);
    look("many");
    closeWindow("UI_GetRewardWindow");

    // The answer is kept because it must stay open for as long as news follows, and be closed once
    // the last window is gone.
    Answer<> told = showRewards(got.items());
    pass(1);
    look("rewards");
    // The order matters: each window must be open when its turn comes, which is 0.4 + 0.5 = 0.9
    // seconds after the tap on the one before, and by then that one must be gone.
    for (auto window :
         {"UI_GetRewardWindow", "UI_LevelUPWindow", "UI_UnlockRoleWindow", "UI_UnlockWindow", "UI_UnlockSkillWindow"}) {
        EXPECT_TRUE(isOpen(window)) << window;
        pass(1);
        look(window);
        tap(join(window, "/ClickImage"));
        pass(0.4f);
        look(join(window, 2));
        // The shop button is tried while the window is still closing. If the window has already
        // gone, the && stops before the tap, which would otherwise open the shop and spoil the
        // next round.
        EXPECT_FALSE(isOpen(window) && tap("UI_BottomTabWindow/Buttons/ShopButton")) << "more news may follow";
        pass(0.5f);
        EXPECT_FALSE(isOpen(window)) << window;
    }
    EXPECT_FALSE(told.open());
}

TEST_F(Kit, NothingIsShownToWhoHasLoggedOut) {
    // There is no signIn() here. The login window stands open, and a new level is waiting that
    // would otherwise be told.
    makeRoot("UI_LoginWindow");
    me.privateState.oldLevel = 3, me.privateState.upLevel = 5;
    // No time passes before the check, so the answer must be closed at once: whoever waits for it
    // isn't left hanging.
    Answer<> told = showRewards({{.count = 9, .typeId = cash}});
    EXPECT_FALSE(told.open() || isOpen("UI_GetRewardWindow") || isOpen("UI_LevelUPWindow"));
}

TEST_F(Kit, TapsWaitForTheLastAnswer) {
    // Two waits overlap, and the optionals let the test end them by hand. The one that began first
    // ends first, so the window must go by how many are left and not by which one opened it.
    auto first = std::make_optional<Waiting>(), second = std::make_optional<Waiting>();
    first.reset();
    EXPECT_TRUE(isOpen("UI_WaitingForWindow"));
    second.reset();
    EXPECT_FALSE(isOpen("UI_WaitingForWindow"));
}

TEST_F(Kit, RaysComeFromTheBestRarePrize) {
    signIn();
    const ItemVo coins{.count = 500, .typeId = gold}, ingots{.count = 5, .typeId = cash},
        shards{.count = 5, .typeId = shard(5)}, stones{.count = 3, .typeId = refineStone},
        card{.count = 1, .typeId = heroCard(2)}, animal{.count = 1, .typeId = pet(1)},
        blueArmour{.count = 1, .typeId = equipment(1, 4, 3, 1)},
        purpleArmour{.count = 1, .typeId = equipment(1, 4, 4, 1)}, purpleBillet{.count = 1, .typeId = material(2, 4)},
        purpleGem{.count = 1, .typeId = gem(1, 4)}, goldenGem{.count = 1, .typeId = gem(1, 5)};
    const Items common{coins, ingots, shards, stones, blueArmour};
    // So many coins that the list scrolls, which takes the gem in the third place out of sight.
    Items longList(45, coins);
    longList[2] = purpleGem;
    // `later` is won while the window is still open and is added behind `won`, and `lit` counts
    // through both: after {coins, purpleGem} and {ingots, goldenGem} the golden gem has index 3.
    struct {
        const char* what;
        Items won, later;
        int lit;  // none: -1
    } cases[] = {{"nothing rare", common, {}, -1},
                 {"armour", {coins, ingots, purpleArmour, shards}, {}, 2},
                 {"the first of equals", {coins, purpleBillet, purpleArmour, purpleGem}, {}, 1},
                 {"the better colour", {purpleArmour, goldenGem, purpleGem}, {}, 1},
                 {"a pet of any colour", {shards, animal}, {}, 1},
                 {"a card", {shards, card}, {}, 1},
                 {"more is won", {coins, purpleGem}, {ingots, goldenGem}, 3},
                 {"less is won", {coins, purpleGem}, common, 1},
                 {"scrolled away", longList, {}, 2},
                 {"nothing rare again", common, {}, -1}};
    // The last case repeats the first one after bursts have been lit, so a burst that is left over
    // from an earlier round would be noticed.
    for (auto& [what, won, later, lit] : cases) {
        SCOPED_TRACE(what);
        showRewards(won);
        pass(1.5f);
        if (!later.empty()) showRewards(later);
        pass(3);
        look(what);
        Obj window = findRoot("UI_GetRewardWindow"), burst = window["Burst"], list = window["Panel/ScrollView"];
        EXPECT_EQ(burst.visible(), lit >= 0);
        // One of the two is visible, and not both: the plain rays give way to the burst.
        EXPECT_NE(burst.visible(), window["Rays"].visible());
        if (lit >= 0) {
            Point cell = list["Viewport/Content"].child(lit).place(), from = burst.place();
            EXPECT_NEAR(from.x, cell.x, 1);
            // y grows downwards, so max() holds the burst at the list's upper edge when its cell
            // has been scrolled beyond it. If the edge is at 500 and the cell at 300, the burst is
            // at 500.
            EXPECT_NEAR(from.y, std::max(cell.y, list.place().y - list.size().y / 2), 1);
        }
        ASSERT_TRUE(tap(window["ClickImage"]));
        pass(0.1f);
    }
}

TEST_F(Kit, ShardsTellWhomTheyBringNearer) {
    signIn();
    const ItemVo coins{.count = 500, .typeId = gold}, lamp{.count = 5, .typeId = shard(1)},
        thunder{.count = 5, .typeId = shard(4)}, heron{.count = 5, .typeId = shard(5)},
        armour{.count = 1, .typeId = equipment(2, 4, 3, 1)}, cardOfHeron{.count = 1, .typeId = heroCard(5)};
    // The shards of one hero are told of, and the one with the fewest missing is chosen. In the
    // last row the stones of comparison are 46 of 50 and 25 of 30: 4 missing beats 5. Shards that
    // are merely owned don't count, so coins alone bring no words.
    struct {
        std::string_view want;
        Items won;
        int star, lamps, thunders, herons;  // his, with what he has won
        Items later = {};
    } rows[] = {
        {"再得15枚碎片，白鹭就能解锁", {coins, heron, armour}, 1, 0, 0, 15},
        {"", {coins}, 1, 0, 0, 15},
        {"碎片集齐，白鹭可以解锁了", {heron, coins, lamp, armour, coins}, 1, 20, 0, 30},
        {"再得15枚碎片，白鹭就能升星", {heron, cardOfHeron}, 1, 0, 0, 5},
        {"碎片集齐，阿灯可以升星了", {heron, lamp}, 1, 20, 0, 29},
        {"再得100枚碎片，阿灯就能升星", {lamp}, 4, 0, 0, 0},
        {"", {lamp}, 5, 900, 0, 30},
        {"再得25枚碎片，白鹭就能解锁", {lamp, heron}, 5, 900, 0, 5},
        {"再得4枚碎片，雷小满就能解锁", {coins, heron}, 1, 0, 46, 25, {thunder, coins, coins, coins}},
    };
    for (auto& row : rows) {
        // The id's last digit is the star: 101 has one star, and 105 has five, where more shards
        // bring nothing and the words stay empty.
        me.heros.CurrentHeroId = 100 + row.star;
        // Whoever wins the hero's card with the shards owns the hero already, so the words must
        // speak of the next star and not of unlocking.
        bool hasHeron = contains(row.won, cardOfHeron);
        // The current hero's id changes from row to row, and without this the heroes of earlier
        // rows would still be there.
        me.heros.Dic.clear();
        for (auto [id, isHis] : {std::pair{me.heros.CurrentHeroId, true}, {401, false}, {501, hasHeron}})
            me.heros.Dic[id] = {.Id = id, .isUnlock = isHis};
        // showRewards() tells of prizes and doesn't add them to the store, so the counts here
        // already include them.
        me.store.items[shard(1)] = row.lamps, me.store.items[shard(4)] = row.thunders;
        me.store.items[shard(5)] = row.herons;
        showRewards(row.won);
        pass(1.5f);
        if (!row.later.empty()) showRewards(row.later);
        pass(1.5f);
        look(join("shards ", &row - rows));
        EXPECT_EQ(words("UI_GetRewardWindow/Panel/Nearer"), row.want);
        // Names fit under up to five cells. The third row has exactly five and shows them, while
        // the last has 2 + 4 = 6 and doesn't.
        bool few = row.won.size() + row.later.size() <= 5;
        EXPECT_EQ(shows("UI_GetRewardWindow/Panel/ScrollView/Viewport/Content/ItemPrefab/Name"), few);
        ASSERT_TRUE(tap("UI_GetRewardWindow/ClickImage"));
        pass(0.5f);
    }
}

TEST_F(Kit, PrizesFlyFromWhereTheyLay) {
    signIn();
    openWindow("UI_TopMessageWindow");
    Items many;
    for (const sm_item& item : config().item)
        if (many.size() < 60) many.push_back({.count = 7, .typeId = item.typeId});
    // The first round has two prizes that are both in sight, the second so many that some rows are
    // scrolled away.
    for (const Items& won : {Items{{.count = 5, .typeId = gold}, {.count = 1, .typeId = cash}}, many}) {
        showRewards(won);
        pass(3.5f);
        // The rows' heights are noted before the tap, because that tap closes the window whose
        // cells they belong to.
        std::set<float> cells;
        Obj list = findRoot("UI_GetRewardWindow/Panel/ScrollView/Viewport");
        for (int i = 0; i < list["Content"].count(); i++) cells.insert(list["Content"].child(i).place().y);
        ASSERT_TRUE(tap("UI_GetRewardWindow/ClickImage"));
        // A single frame, so that the flights have hardly left the rows they start from. After a
        // longer time the 8 allowed below would not be enough.
        pass(0.01f);
        Obj flights = findRoot("UI_TipsWindow/Flights/Content");
        EXPECT_GE(flights.count(), 2);
        for (int i = 0; i < flights.count(); i++) {
            float y = flights.child(i).place().y;
            EXPECT_TRUE(std::ranges::any_of(cells, [y](float row) { return std::abs(row - y) < 8; }));
            // Prizes in rows outside the list's visible part must not fly, as they would come out
            // of nowhere.
            EXPECT_LT(std::abs(y - list.place().y), list.size().y / 2) << "it was seen";
        }
        look(join("prizes fly ", won.size()));
        // Lets these flights end, so that the next round doesn't count them among its own.
        pass(2);
    }
}

// Each one is a pop-up that the player must tap away before the lobby can be used.
TEST_F(Kit, AGateBringsThreeNewsAtMost) {
    signIn();
    for (const sm_gate& gate : config().gate) {
        // Gates whose gateNum is 0 are passed over, except for the first gate of all.
        if (gate.gateId != config().globalsettings.FirstGateId && !gate.gateNum) continue;
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = gate.gateId, .seconds = 200})));
        EXPECT_LE(UserProxy::GetFunUnlockList().size() + UserProxy::GetSkillUnlockList().size(), 3u) << gate.gateId;
        // Has to follow each gate: news that nobody has heard stays in the lists, and the next
        // gate's count would include it.
        hearNews();
    }
}

TEST_F(Kit, MessagesStayUntilTheyAreRead) {
    toast("元宝不足");
    toast("金币不足");
    warn("网络开小差了，请稍后再试");
    pass(1.7f);
    look("toasts");
    Obj tips = findRoot("UI_TipsWindow/Content");
    // Frames go on, but the clock that the messages live by stands still. The five seconds that
    // pass now don't count towards their time.
    frameTime.speed = 0;
    pass(5);
    EXPECT_EQ(tips.count(), 3) << "they stay while a fight is paused";
    frameTime.speed = 1;
    // That makes 1.7 + 3 = 4.7 seconds at normal speed: enough for the two short messages, but not
    // for the long one, which goes within the next second.
    pass(3);
    EXPECT_EQ(tips.count(), 1) << "longer words take longer to read";
    pass(1);
    EXPECT_EQ(tips.count(), 0);
    // The same words four times, 0.1 seconds apart, must leave a single message.
    for (int i = 0; i < 4; i++) toast("请同意用户协议与隐私政策后再登录!"), pass(0.1f);
    pass(1);
    EXPECT_EQ(tips.count(), 1) << "who taps again and again";
    toast("金币不足");
    Obj first = tips.child(0).child(0);
    float from = first.place().y, last = from, most = 0;
    for (int frame = 0; frame < 60; frame++) {
        pass(1 / 60.0f);
        // std::exchange gives the place of the frame before and stores the present one, so `most`
        // ends as the longest way made in one frame.
        most = std::max(most, std::abs(first.place().y - std::exchange(last, first.place().y)));
    }
    EXPECT_GT(from - last, first.size().y) << "the next one needs its place";
    EXPECT_LT(most, 10) << "it glides";
    pass(5);
    EXPECT_EQ(tips.count(), 0);
}

TEST_F(Kit, OnlyItsButtonsAnswerAQuestion) {
    // A question that comes while another is open is dropped, and its answer is closed at once.
    Answer<bool> asked = ask("花费 100 元宝刷新商店？", "提示"), dropped = ask("还有一个问题", "提示");
    EXPECT_FALSE(dropped.open());
    pass(0.5f);
    look("ask");
    // Read while the dialog is open, for the raw presses below that come before a new dialog has
    // been up for long.
    const Point beside = *spotOf(findRoot("UI_CueDialog/BG"));
    tap("UI_CueDialog/BG");
    EXPECT_TRUE(asked.open()) << "a tap beside a question is no answer";
    tap("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_FALSE(asked.open());
    // The press comes 0.1 seconds after the notice and the release half a second later, first
    // beside the panel and then on the button. The second notice is left open for the tap that
    // follows the loop.
    for (bool isOnButton : {false, true}) {
        ask("消息超时", "", "确定", "");
        pass(0.1f);
        Point at = isOnButton ? findRoot("UI_CueDialog/Panel/ConfirmButton").place() : beside;
        handle({.kind = Input::press, .at = at});
        pass(0.5f);
        handle({.kind = Input::release, .at = at});
        EXPECT_TRUE(isOpen("UI_CueDialog")) << "that thumb was set down for what lay there before";
        if (!isOnButton) closeWindow("UI_CueDialog");
    }
    look("notice");
    // Unlike a question, a notice has a single button, so a tap beside it may close it.
    tap("UI_CueDialog/BG");
    EXPECT_FALSE(isOpen("UI_CueDialog"));

    ask("花费 100 元宝刷新商店？", "提示");
    // Unlike a second question, this one isn't dropped but waits until the open one has been
    // answered.
    shell.fatalError("服务器维护中");
    pass(0.5f);
    tap("UI_CueDialog/Panel/CancelButton");
    pass(0.5f);
    EXPECT_EQ(words("UI_CueDialog/Panel/ContentText"), "服务器维护中") << "what ends the game isn't dropped";
    unloadWindows();  // the account changes, and the game begins anew
    pass(0.5f);
    EXPECT_FALSE(isOpen("UI_CueDialog")) << "its answer would end the next player's game";

    ask("花费 100 元宝刷新商店？", "提示");
    shell.fatalError("服务器维护中");
    unloadWindows();
    pass(0.5f);
    EXPECT_FALSE(isOpen("UI_CueDialog")) << "nor may one come that was still waiting";
}

// Otherwise a double tap buys what nobody has read.
TEST_F(Kit, ADoubleTapAnswersOneQuestion) {
    Answer<bool> first = ask("花费 100 元宝？");
    pass(0.5f);
    tap("UI_CueDialog/Panel/ConfirmButton");
    Answer<bool> second = ask("花费 1000 元宝？");
    // 0.2 seconds is too soon after the second question appeared, so the tap on the same button
    // must be ignored. After another 0.5 the same tap counts.
    pass(0.2f);
    tap("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_TRUE(!first.open() && second.open());
    pass(0.5f);
    tap("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_FALSE(second.open());
}

TEST_F(Kit, PagesWaitForATapOrTheirTime) {
    showPage("公告", "第一页");
    showPage("公告", "第二页", 1);
    EXPECT_EQ(words("UI_TipsWindow/Panel/ContentText"), "第一页");
    // Longer than the second page's one second, which must not run while that page is still
    // waiting behind the first.
    pass(2);
    look("page");
    tap("UI_TipsWindow/Panel");
    EXPECT_EQ(words("UI_TipsWindow/Panel/ContentText"), "第二页");
    pass(1.1f);
    EXPECT_FALSE(shows("UI_TipsWindow/Panel"));
    showPage("短信", "验证码");
    pass(0.5f);
    tap("UI_TipsWindow/Panel/CloseButton");
    // Comes straight after the tap on the cross, with no frame in between, so closing one page
    // must not hide the next.
    showPage("短信", "下一个验证码");
    EXPECT_TRUE(shows("UI_TipsWindow/Panel")) << "its cross doesn't keep the next page away";
    EXPECT_EQ(words("UI_TipsWindow/Panel/ContentText"), "下一个验证码");
    Answer<> gone = showFor(1, "正在拉取支付窗体,请稍等.");
    pass(0.5f);
    EXPECT_TRUE(shows("UI_TipsWindow/AutoClose") && gone.open());
    pass(0.6f);
    EXPECT_FALSE(shows("UI_TipsWindow/AutoClose") || gone.open());
}

TEST_F(Kit, SmallOnes) {
    signIn();
    shelve({{.count = 1, .typeId = cash}, {.count = 2, .typeId = gold}});
    Obj cells = shelf["List/Content"];
    showContents({{.count = 1, .typeId = cash}, {.count = 2, .typeId = gold}, {.count = 3, .typeId = stamina}},
                 cells.child(1));
    showPower(1000, 100);
    pass(0.8f);
    look("small");
    // The number climbs from 1000 to 1100 and is on its way after 0.8 seconds. Three digits are
    // compared, which allows 1060 to 1069.
    EXPECT_EQ(words("UI_PowerUpWindow/Panel/ContentText").substr(0, 3), "106");
    pass(0.8f);
    EXPECT_EQ(words("UI_PowerUpWindow/Panel/ContentText"), "1100");
    pass(1.5f);
    EXPECT_FALSE(isOpen("UI_PowerUpWindow"));
}

TEST_F(Kit, ThePartsOfAWindow) {
    signIn();
    Obj window = makeRoot("Parts");
    ASSERT_EQ(build("Parts", parts, window), Faults{});
    auto& of = attach<Parts>(window);
    pass(0.1f);
    EXPECT_TRUE(window["Tasks"].active() == false && window["Pet"].active() == false);
    // Passing this gate unlocks the tasks, but the button stays hidden until news() tells the
    // window to look again.
    me.gates.GateList[11001].pass = 1;
    news();
    pass(0.1f);
    EXPECT_TRUE(window["Tasks"].active());
    EXPECT_TRUE(tap("Parts/Tasks") && isOpen("UI_GetRewardWindow"));
    closeWindow("UI_GetRewardWindow");

    tap("Parts/B");
    EXPECT_TRUE(window["B/Select"].active() && !window["A/Select"].active());
    // Three taps give one "buy ", because the first leaves the button inert until the reply.
    for (int i = 0; i < 3; i++) tap("Parts/Buy");
    of.reply.fail();
    EXPECT_FALSE(window["Buy"].isInert());
    // A failed answer is used up. A fresh one must be in place before the next tap, since buy()
    // waits on whatever `reply` holds then.
    of.reply = {};
    tap("Parts/Buy");
    EXPECT_TRUE(window.isInert()) << "with its ways out";
    // Made inert by hand while the purchase runs. When the reply comes and Busy ends, it must not
    // undo this.
    window["Buy"].inert();
    of.reply.arrive();
    EXPECT_TRUE(window["Buy"].isInert()) << "he can't pay for another one";
    EXPECT_EQ(of.heard, "tab1 buy buy bought ");

    of.heard.clear();
    of.list->SetCenterChildIndex(2);
    pass(0.1f);
    EXPECT_NEAR(of.list->CurCenterChildItem().place().x, 540, 1);
    Point at = window["List"].place();
    handle({.kind = Input::press, .at = at});
    // Thirteen moves, one in each frame, drag the list by 600. With 450 from row to row that is a
    // step and a third, so it settles on cell 3.
    for (int x = 0; x <= 600; x += 50) handle({.kind = Input::move, .at = {at.x - float(x), at.y}}), pass(1 / 60.f);
    handle({.kind = Input::release, .at = {at.x - 600, at.y}});
    pass(1);
    EXPECT_EQ(of.heard, "cell2 cell3 ");
    EXPECT_NEAR(of.list->CurCenterChildItem().place().x, 540, 1);
    handle({.kind = Input::press, .at = at});
    // No frame passes between press and release. 300 is two thirds of a step, so the list goes on
    // to the next cell and not back.
    handle({.kind = Input::move, .at = {at.x + 300, at.y}});
    handle({.kind = Input::release, .at = {at.x + 300, at.y}});
    pass(1);
    EXPECT_EQ(of.heard, "cell2 cell3 cell2 ") << "a swipe within one frame";
    of.list->SetCenterChildIndex(0);
    pass(0.5f);
    of.list->SetCenterChildIndex(4, 0.5f);
    pass(1 / 60.f);
    // pass() would cut the time into frames of 1/60, so a single frame of 0.15 seconds is run by
    // hand in the midst of the half-second glide.
    moveControls(0.15f), Frame().run(0.15f);
    pass(1);
    EXPECT_EQ(of.list->CurCenterChildIndex(), 4) << "a long frame on the way doesn't end it";

    auto& time = attach<Countdown>(window["Time"]);
    // 3700 = 3600 + 60 + 40, an hour, a minute and 40 seconds.
    time.until(serverNow() + 3700);
    EXPECT_EQ(words("Parts/Time"), "01:01:40");
    bool ended = false;
    // A time that is already over ends at once, without a frame, and the text gets 0 rather than
    // -5.
    time.until(
        serverNow() - 5, [](int64_t left) { return join("剩余:", left); }, [&] { ended = true; });
    EXPECT_TRUE(ended);
    EXPECT_EQ(words("Parts/Time"), "剩余:0");
}
