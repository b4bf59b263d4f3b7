// Equipment, gems and heroes, with the taps of a player.
#include "content/tables/items.hpp"
#include "engine/core/text.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/reach.hpp"
#include "net/fightProxy.hpp"
#include "net/storeProxy.hpp"
#include "net/unlocks.hpp"
#include "player/equipment.hpp"
#include "player/heroView.hpp"
#include "tests/flow/lobby.hpp"
#include "ui/challenge/board.hpp"

namespace {
// Drives the equipment, composing, hero, bag and pet windows by tapping node paths, then compares
// what they show with the player's data in me. SetUp() signs in and find() stocks the player
// through a settled fight; a test then opens a window and lets time pass before it taps. Requests
// through StoreProxy and direct writes to me.store build states that would otherwise take many
// taps. Cells of the equipment list are named by uid, so piece() leads from a type id to the path
// of a cell.
struct Character : Lobby {
    void SetUp() override { signIn(); }

    // The items come from a fight.
    void find(const Items& pickups) {
        // The fight serves just to carry the pickups. A failed ASSERT returns from find() alone,
        // not from the test, so a failure reported here explains those that follow it in the same
        // test.
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.gateId = 11001, .seconds = 1, .pickups = pickups})));
        // Otherwise the next reward would announce new skills.
        for (int skill : UserProxy::GetSkillUnlockList())
            resultOf(UserProxy::ResetUnlockInfo(UserProxy::Told::skill, skill));
    }
    // Writes the gate straight into the player's records, without a fight. Tests use it to make
    // the hint about where a missing piece is found appear.
    static void reach(int gate) { me.gates.GateList[gate].GateId = gate; }
    int piece(int typeId) {  // the latest one
        int uid = 0;
        // The loop goes on after a match, so among several pieces of one type the last in the
        // store's order wins. Without a match the result is 0, and a path built from it finds no
        // cell of that type.
        for (auto& [each, owned] : me.store.equip)
            if (owned.typeId == typeId) uid = each;
        return uid;
    }
};
// The prefixes end in a slash so that a uid or a child's name can follow directly. Each builds on
// those before it in the same declaration, so their order matters.
const std::string screen = "UI_EquipmentNewWindow/Panel/", list = screen + "ScrollView/Viewport/Content/",
                  detail = screen + "EquipInfoPanel/", upgrade = detail + "UpgradePanel/ButtonPanel/",
                  gems = detail + "XiangqianPanel/";
}  // namespace

TEST_F(Character, APieceIsWornRaisedAndReset) {
    Items pickups{{.count = 30, .typeId = blueprint(1)},
                  {.count = 90000, .typeId = gold},
                  {.count = 2, .typeId = material(2, 4)}};
    // Four sets of six places give 24 pieces. The third argument is the quality, spread by the
    // formula: set 2, position 1 gets 1 + 3 % 4 = 4, and set 3, position 1 gets 1 + 4 % 4 = 1. The
    // type ids looked up further down must agree with it, or piece() returns 0.
    for (int set = 1; set <= 4; set++)
        for (int position = 1; position <= 6; position++)
            pickups.push_back(
                {.count = 1, .typeId = equipment(set, position, 1 + (set + position) % 4, set < 3 ? 1 : 2)});
    find(pickups);
    openWindow("UI_TopMessageWindow");
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    // The 24 pieces alone don't make 26; the two more match the count of 2 of material(2, 4).
    EXPECT_EQ(findRoot(list).count(), 26);
    look("equipment");

    press(screen + "Shaixuan");
    look("orders");
    ASSERT_TRUE(tap(findRoot(screen + "Shaixuan/Options").child(1)));  // by position
    pass(0.6f);
    // Each of the four sets has one weapon, so sorted by position the weapons fill cells 0 to 3,
    // and index 3 is the last of them. The cell's name is the uid.
    EXPECT_EQ(me.store.equip.get(number<int>(findRoot(list).child(3).name())).posId(), E_EquipPositionNew::Weapon);

    int sword = piece(equipment(2, 1, 4, 1));
    std::string cell = join(list, sword);
    press(cell + "/ClickImage");
    EXPECT_EQ(words(detail + "LVText"), "等级:1/25");
    look("upgrade");
    press(upgrade + "WearButton", 2);
    EXPECT_EQ(words("UI_PowerUpWindow/Panel/ContentText"), join(me.FightPower()));
    EXPECT_FALSE(shows(detail));
    EXPECT_TRUE(shows(cell + "/Already") && shows(screen + "EquipmentPanel/EquipItem1/ItemPrefab"));
    // A copy, because the label is compared after more taps have changed it.
    std::string attack(words(screen + "Attack/zhanli/NumText"));

    press(screen + "EquipmentPanel/EquipItem1/ItemPrefab/ClickImage");
    // The short wait brings the second tap soon after the first: level 1 becomes 2, then 3. The
    // promise is read in between, at level 2, so it must equal the attack shown at level 3, apart
    // from the arrow.
    press(upgrade + "UpgradeButton", 0.15f);
    std::string promised(words(detail + "ATK/Next"));
    press(upgrade + "UpgradeButton");
    EXPECT_EQ(words(detail + "LVText"), "等级:3/25") << "each quick tap counts";
    EXPECT_EQ(promised, join("→", words(detail + "ATK/Num")));
    // The place is computed anew at each call, so comparing two calls shows whether a button moved
    // while its neighbours changed.
    auto beside = [](std::string_view button) { return findRoot(upgrade + std::string(button)).place(); };
    Point takesOff = beside("UnWearButton");
    // Raises the piece until the blueprints no longer suffice, which is short of its highest
    // level. The button then stays where it is but takes no taps.
    press(upgrade + "OnekeyButton");
    EXPECT_TRUE(shows(detail + "UpgradePanel/NoTuzhi"));
    EXPECT_EQ(beside("UnWearButton"), takesOff) << "the next tap misses it";
    EXPECT_TRUE(findRoot(upgrade + "OnekeyButton").isInert());
    EXPECT_NE(words(screen + "Attack/zhanli/NumText"), attack);
    EXPECT_EQ(words("UI_TopMessageWindow/TopBar/Gold/Num"), join(me.baseInfo.gold));
    look("upgraded");

    press(detail + "HuishouButton");
    look("reset");
    press(screen + "HuishouPanel/JiangjiPanel/JiangjiButton", 3);
    look("refund");
    EXPECT_TRUE(isOpen("UI_GetRewardWindow"));
    // All 30 blueprints are back, so a reset returns the full cost of the single raises and of the
    // quick one.
    EXPECT_EQ(me.store.items.get(blueprint(1)), 30);
    press("UI_GetRewardWindow/ClickImage");
    EXPECT_EQ(words(detail + "LVText"), "等级:1/25");
    press(upgrade + "UnWearButton");
    EXPECT_FALSE(shows(cell + "/Already"));

    // This one has quality 1, so its limit is 10 instead of 25, and the refunded blueprints and
    // gold carry it there in one tap.
    press(join(list, piece(equipment(3, 1, 1, 2)), "/ClickImage"));
    EXPECT_TRUE(shows(detail + "UpgradePanel/Gold"));
    Obj last = findRoot(upgrade + "OnekeyButton");
    // Measured before the tap, since the button disappears at the highest level. The place is the
    // middle, so half the height less 1 is a point just inside the edge; both points are tried
    // because something else could lie under just one of them.
    Point middle = last.place(), edge = middle + Point{0, last.size().y / 2 - 1}, putsOn = beside("WearButton");
    press(upgrade + "OnekeyButton");
    EXPECT_EQ(words(detail + "LVText"), "等级:10/10");
    EXPECT_EQ(beside("WearButton"), putsOn);
    for (Point finger : {middle, edge}) EXPECT_FALSE(topmost(finger, takesTaps)) << "one tap too many does something";
    look("highest level");
    EXPECT_FALSE(shows(detail + "UpgradePanel/Gold") || shows(upgrade + "OnekeyButton")) << "no price for no level";
    EXPECT_FALSE(shows(detail + "ATK/Next"));
}

// Compares two windows for the same piece: what the equipment window says about a full piece must
// agree with the gain and the missing parts that the composing window shows.
TEST_F(Character, APieceAtItsHighestLevelTellsWhatComposingTakes) {
    constexpr int spear = equipment(1, 1, 4, 1), halberd = equipment(3, 1, 3, 2), helmet = equipment(2, 2, 4, 1);
    find({{.count = 1, .typeId = spear}, {.count = 2, .typeId = halberd}, {.count = 1, .typeId = helmet}});
    ASSERT_TRUE(resultOf(StoreProxy::Equiped(piece(spear))));
    // The weapon's place names the gate where such pieces are found. With that gate reached the
    // source may be named for the spear, while the helmet's gate stays unreached and its row
    // expects no source.
    reach(GetMoByGateNum(config().equip_position[1].position)->gateId);
    const std::string_view source = config().equip_position[1].desc;
    // Composing the halberd at quality 3 takes two others; one is owned, so one is missing. The
    // spear at quality 9 takes two billets, so 0, 1 and 2 of them leave 2, 1 and none missing.
    // Rows that leave out the source expect it to be hidden.
    struct {
        int kind, quality, billets;
        std::string missing;
        std::string_view source;
    } rows[] = {
        {halberd, 3, 0, "还差1件稀有奔雷戟"},
        {spear, 9, 0, join("还差2件传说装备，", source), source},
        {spear, 9, 1, join("还差1件传说装备，", source), source},
        {spear, 9, 2, join("该合成", config().item[spear].name, "了")},
        {helmet, 15, 0, "还差2件神话头盔"},  // he hasn't come to the gate that leaves them
        {spear, 16, 0, "品质也到顶了"},
    };
    for (auto& row : rows) {
        int uid = piece(row.kind);
        Ins_Equip& full = me.store.equip[uid];
        // The quality must be set before the level, because the limit is computed from it. At the
        // limit the window shows the Full panel instead of the price of a level.
        full.qual = row.quality, full.level = GetMaxLevel(full.Mo().rarity, full.qual, full.Mo().position);
        // Assigned rather than added, so no row inherits the billets of the one before. It has to
        // happen before the window opens and reads them.
        me.store.items[material(1, 7)] = row.billets;
        openWindow("UI_EquipmentNewWindow");
        pass(0.1f);
        press(join(list, uid, "/ClickImage"));
        std::string told(words(upgrade + "Full/Rise"));
        look(join("full ", row.missing));
        closeWindow("UI_EquipmentNewWindow");

        const std::string window = "UI_EquipmentComposeWindow/Panel/", info = window + "InfoPanel/";
        openWindow("UI_EquipmentComposeWindow");
        pass(0.1f);
        // Cells of this window are found by their index, not by uid. That works as long as the
        // window lists the pieces in the order of GetIns_Equips_Compose().
        auto pieces = me.store.GetIns_Equips_Compose(E_EquipPositionNew::None);
        auto at = itemWith(pieces, join(uid), &Ins_Equip::uid) - pieces.data();
        tap(findRoot(window + "ScrollView/Viewport/Content").child(int(at))["ClickImage"]);
        pass(0.6f);
        look(join("composing ", row.missing));
        EXPECT_EQ(shows(info + "Tip/Source") ? words(info + "Tip/Source") : "", row.source) << row.missing;
        std::string gain = join("→", words(info + "1/newText"), "，上限", words(info + "0/newText"), "级\n");
        // Up to lastComposable the text ends with the new attack, the new limit and then what is
        // missing. At quality 16 there is nothing to gain, so just the last part is expected.
        EXPECT_TRUE(told.ends_with(full.qual > lastComposable ? row.missing : gain + row.missing)) << told;
        closeWindow("UI_EquipmentComposeWindow");
    }
}

// Sorting at once after a raise would move the cell away from under the finger.
TEST_F(Character, TheListKeepsItsOrderWhileAPieceIsRaised) {
    constexpr int spear = equipment(1, 1, 1, 1), necklace = equipment(1, 5, 1, 1);
    // Three spears of quality 1 are just enough for one of quality 2, so the composing at the end
    // has something to do and a reason to change the order.
    find({{.count = 3, .typeId = spear},
          {.count = 1, .typeId = necklace},
          {.count = 9, .typeId = blueprint(1)},
          {.count = 900, .typeId = gold}});
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    auto first = [] { return me.store.equip.get(number<int>(findRoot(list).child(0).name())).posId(); };
    press(join(list, piece(spear), "/ClickImage"));
    press(upgrade + "UpgradeButton");
    EXPECT_EQ(first(), E_EquipPositionNew::Necklace);
    goBack();
    press(screen + "HechengButton");
    press("UI_EquipmentComposeWindow/Panel/btn_OneKeyHecheng");
    EXPECT_EQ(first(), E_EquipPositionNew::Weapon) << "composing sorts it anew";
}

// The best stands first.
TEST_F(Character, AListBeginsAnewWithOtherContent) {
    constexpr int spear = equipment(1, 1, 4, 1), robe = equipment(1, 3, 4, 1);
    // Sixty of each fill the list far beyond its view. Gems of kinds 1 and 3 go with the spear's
    // and the robe's positions, so each piece has 180 gems to scroll through.
    Items found{
        {.count = 60, .typeId = spear}, {.count = 60, .typeId = robe}, {.count = 3, .typeId = equipment(1, 5, 1, 1)}};
    for (int quality = 1; quality <= 6; quality++)
        for (int position : {1, 3}) found.push_back({.count = 30, .typeId = gem(position, quality)});
    find(found);
    openWindow("UI_EquipmentNewWindow");
    pass(0.5f);
    // Both handles are taken once and used after the window was closed and opened again, which
    // relies on closing to keep the nodes.
    Obj pieces = findRoot(screen + "ScrollView"), loose = findRoot(gems + "Center/ScrollView");
    // Each check for 0 needs the list to be at its end first; otherwise it would pass without
    // anything having been reset.
    toTheLast(pieces);
    press(screen + "Shaixuan");
    ASSERT_TRUE(tap(findRoot(screen + "Shaixuan/Options").child(1)));
    pass(0.5f);
    EXPECT_EQ(scrolled(pieces).y, 0) << "sorted by position";
    toTheLast(pieces);
    closeWindow("UI_EquipmentNewWindow");
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    EXPECT_EQ(scrolled(pieces).y, 0) << "when he comes back, perhaps with a better one";
    toTheLast(pieces);
    press(screen + "HechengButton");
    press("UI_EquipmentComposeWindow/Panel/btn_OneKeyHecheng", 3);
    press("UI_GetRewardWindow/ClickImage");
    closeWindow("UI_EquipmentComposeWindow");
    EXPECT_EQ(scrolled(pieces).y, 0) << "composed ones are better, too";
    // Composing raises the quality of a piece but leaves its type id, so piece() still finds a
    // spear and a robe afterwards.
    for (int each : {spear, robe}) {
        press(join(list, piece(each), "/ClickImage"));
        press(detail + "TAB/XiangqianButton");
        EXPECT_EQ(scrolled(loose).y, 0) << "another piece takes other gems";
        toTheLast(loose);
        goBack();
    }
}

// Pieces are compared as if they had the same level. A spear of quality 2 at its limit has more
// attack than a halberd of quality 4 at level 1, yet the halberd gets the mark.
TEST_F(Character, ABetterPieceIsMarkedUntilItIsWorn) {
    constexpr int spear = equipment(1, 1, 2, 1), halberd = equipment(2, 1, 4, 1);
    find({{.count = 1, .typeId = spear},
          {.count = 1, .typeId = halberd},
          {.count = 30, .typeId = blueprint(1)},
          {.count = 9000, .typeId = gold}});
    int worn = piece(spear), better = piece(halberd);
    // The order counts: the spear is put on first and raised after that, and the second request
    // isn't sent if the first fails.
    ASSERT_TRUE(resultOf(StoreProxy::Equiped(worn)) && resultOf(StoreProxy::EquipLevelUpgrade_MaxLevel(worn)));
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    auto isMarked = [](int uid) { return shows(join(list, uid, "/Better")); };
    // Checks the premise: without the lower number on the better piece, the mark would prove
    // nothing about equal levels.
    EXPECT_GT(me.store.equip.get(worn).Atk(), me.store.equip.get(better).Atk()) << "it shows the lower number";
    EXPECT_TRUE(isMarked(better) && !isMarked(worn));
    press(join(list, better, "/ClickImage"));
    EXPECT_EQ(words(detail + "UpgradePanel/Better"), "同级时，攻击比已穿的高29");
    look("better");
    press(upgrade + "WearButton", 2);
    EXPECT_FALSE(isMarked(better) || isMarked(worn));
}

// Spear and halberd fit the same place, so it carries one mark, and tapping that leads to the
// halberd, the one with the higher quality.
TEST_F(Character, AnEmptyPlaceOffersTheBestPieceForIt) {
    constexpr int spear = equipment(1, 1, 2, 1), halberd = equipment(2, 1, 4, 1), cap = equipment(1, 2, 1, 1);
    find({{.count = 1, .typeId = spear}, {.count = 1, .typeId = halberd}, {.count = 1, .typeId = cap}});
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    // Lists the marked places, such as "1,2" for weapon and cap, so that one comparison covers all
    // six places, those without a mark included.
    auto offers = [] {
        std::string places;
        for (int place = 1; place <= 6; place++)
            if (shows(join(screen, "EquipmentPanel/EquipItem", place, "/Fitting"))) append(places, ',', place);
        return places;
    };
    EXPECT_EQ(offers(), "1,2");
    press(screen + "EquipmentPanel/EquipItem1/Fitting");
    press(upgrade + "WearButton", 2);
    EXPECT_TRUE(me.store.Equip_isEquipped(piece(halberd)));
    EXPECT_EQ(offers(), "2") << "the spear is for a place that is taken";
}

TEST_F(Character, TheSixthPieceOfASetIsCelebrated) {
    Items pickups;
    for (int set = 1; set <= 4; set++)
        for (int position = 1; position <= 6; position++)
            pickups.push_back({.count = 1, .typeId = equipment(set, position, 2, set < 3 ? 1 : 2)});
    constexpr int betterShoes = equipment(4, 6, 3, 2);
    pickups.push_back({.count = 1, .typeId = betterShoes});
    find(pickups);
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    // Returns the first tip on the screen after the piece was put on, or an empty text if there is
    // none. The window is checked before its children, as it may not exist yet.
    auto wear = [&](int uid) {
        press(join(list, uid, "/ClickImage"));
        press(upgrade + "WearButton");
        Obj tips = findRoot("UI_TipsWindow/Content");
        return std::string(tips && tips.count() ? tips.child(0)["ContentText"].words() : "");
    };
    auto takeOff = [&] {
        press(screen + "EquipmentPanel/EquipItem6/ItemPrefab/ClickImage");
        press(upgrade + "UnWearButton");
    };
    int shoes = 0;
    // Each round starts with the shoes of the round before still on. Five pieces of set 2 with the
    // shoes of set 1 are no full set, so it is again the sixth piece that completes it. After the
    // last round, shoes holds those of set 4.
    for (auto [set, name] : {std::pair{1, "旅人"}, {2, "守灯人"}, {3, "奔雷"}, {4, "霜天"}}) {
        auto uid = [&](int position) { return piece(equipment(set, position, 2, set < 3 ? 1 : 2)); };
        for (int position = 1; position <= 5; position++) ASSERT_TRUE(resultOf(StoreProxy::Equiped(uid(position))));
        // Earlier tips have to be gone by now, because wear() reads the first one it finds.
        pass(5);
        EXPECT_TRUE(shows(screen + "NOSUIT") && !shows(screen + "Suit"));
        EXPECT_EQ(wear(shoes = uid(6)), join(name, "套装集齐了！"));
        EXPECT_TRUE(shows(screen + "Suit") && !shows(screen + "NOSUIT"));
        EXPECT_EQ(words(screen + "Suit/Desc"), me.store.Equip_Suit_All().at(0).predicateDesc());
        look(join("set ", set));
    }
    pass(5);
    // The better shoes belong to set 4 too, so the set stays whole while they replace the others.
    // Taking them off breaks it, and the old shoes then complete it once more.
    EXPECT_EQ(wear(piece(betterShoes)), "") << "it was complete before";
    takeOff();
    EXPECT_TRUE(shows(screen + "NOSUIT"));
    EXPECT_EQ(wear(shoes), "霜天套装集齐了！");
}

TEST_F(Character, GemsAreSetReplacedAndRefined) {
    find({{.count = 1, .typeId = equipment(1, 1, 4, 1)},
          {.count = 7, .typeId = gem(1, 1)},
          {.count = 3, .typeId = gem(1, 5)},
          {.count = 30, .typeId = refineStone},
          {.count = 500, .typeId = cash}});
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    press(join(list, piece(equipment(1, 1, 4, 1)), "/ClickImage"));
    press(detail + "TAB/XiangqianButton");
    look("gems");
    press(gems + "Center/ScrollView/Viewport/Content/ItemPrefab/ClickImage");
    look("gem");
    press(gems + "Bottom/XiangqianButton");
    EXPECT_TRUE(shows(gems + "Top/Slot1/ItemPrefab"));
    EXPECT_FALSE(shows(gems + "Bottom"));

    press(gems + "Top/Slot2/Lock");
    look("question");
    // Cancel must leave the cash untouched and Confirm must lower it, so one remembered amount
    // serves both checks.
    int owned = me.baseInfo.cash;
    press("UI_CueDialog/Panel/CancelButton");
    EXPECT_EQ(me.baseInfo.cash, owned);
    press(gems + "Top/Slot2/Lock");
    press("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_LT(me.baseInfo.cash, owned);
    EXPECT_FALSE(shows(gems + "Top/Slot2/Lock"));
    look("slots");

    press(gems + "Center/Zonglan");
    look("bonuses");
    press(detail + "ShuxingtongjiPanel/CloseButton");
    press(gems + "Center/OneKey");
    look("compose");
    press(detail + "HechengPanel/Hecheng", 3);
    look("composed");
    press("UI_GetRewardWindow/ClickImage");

    press(gems + "Top/Slot1/ItemPrefab/ClickImage");
    press(gems + "Bottom/XilianButton");
    press(screen + "XilianPanel/Propert");
    look("possible");
    press(screen + "XilianPropertPanel/CloseButton");
    // The slot holds the id of the gem that is set, which leads to its entry in gemStore. Refining
    // changes the effect of that entry, not the id, so the same id is used before and after.
    int set = me.store.equip.get(piece(equipment(1, 1, 4, 1))).gemSetSlot.get(1);
    int before = me.store.gemStore.get(set).predicateId;
    press(screen + "XilianPanel/Xilian", 3);
    float stood = 0;
    // Advances frame by frame while the panel refuses taps and measures how long the text has
    // stood unchanged; a change sets the time back to 0. More than 0.5 means over 30 frames with
    // the final effect readable before a tap counts. If the panel never refused taps, the result
    // would stay 0 and the check fail.
    for (std::string last; findRoot(screen + "XilianPanel").isInert(); pass(1 / 60.f)) {
        std::string_view now = words(screen + "XilianPanel/ContentText");
        stood = now == last ? stood + 1 / 60.f : 0;
        last = now;
    }
    look("refined");
    EXPECT_GT(stood, 0.5f) << "a tap too many would refine it away unread";
    EXPECT_NE(me.store.gemStore.get(set).predicateId, before);
    EXPECT_EQ(words(screen + "XilianPanel/ContentText"), me.store.gemStore.get(set).predicateDesc());
    // Closed with the refining panel still open, so that reopening has something to hide. The
    // check follows at once, without time for a panel to fade.
    closeWindow("UI_EquipmentNewWindow");
    openWindow("UI_EquipmentNewWindow");
    for (auto panel : {"EquipInfoPanel", "XilianPanel"})
        EXPECT_FALSE(shows(screen + panel)) << panel << " covers what a guide points at";

    const std::string seen = "UI_PlayerInfoWindow/EquipInfoPanel/Gem/";  // by others
    ASSERT_TRUE(resultOf(StoreProxy::Equiped(piece(equipment(1, 1, 4, 1)))));
    showPlayer({.uid = me.uid});
    exchangeAll();
    press("UI_PlayerInfoWindow/Panel/Equip1/ClickImage");
    look("seen by others");
    // Two slots are open by now, but one gem is set, and the view by uid shows that one.
    EXPECT_EQ(findRoot(seen + "Content").count(), 1);
    EXPECT_FALSE(shows(seen + "StaticText")) << "it denies that there are gems";
}

TEST_F(Character, ALostServerLocksNothing) {
    find({{.count = 1, .typeId = equipment(1, 1, 4, 1)},
          {.count = 9, .typeId = blueprint(1)},
          {.count = 900, .typeId = gold},
          {.count = 1, .typeId = gem(1, 5)},
          {.count = 9, .typeId = refineStone}});
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    press(join(list, piece(equipment(1, 1, 4, 1)), "/ClickImage"));
    // From here on requests get no answer. Each tap must leave the old values in place and the
    // controls usable, instead of waiting forever or pretending success.
    server.reset();
    press(upgrade + "UpgradeButton");
    EXPECT_EQ(words(detail + "LVText"), "等级:1/25");
    EXPECT_FALSE(findRoot(upgrade).isInert());
    press(detail + "TAB/XiangqianButton");
    press(gems + "Center/ScrollView/Viewport/Content/ItemPrefab/ClickImage");
    // Remembered before the refining, because the panel must end up showing this same effect
    // again.
    std::string effect(words(gems + "Bottom/DescText"));
    press(gems + "Bottom/XilianButton");
    press(screen + "XilianPanel/Xilian", 3);
    // The scale is checked in each frame while the panel is inert, since a brief swell would be
    // over by the time it takes taps again.
    for (Obj panel = findRoot(screen + "XilianPanel"); panel.isInert(); pass(1 / 60.f))
        EXPECT_EQ(panel["ContentText"].scale(), 1) << "it shines like a new one";
    EXPECT_EQ(words(screen + "XilianPanel/ContentText"), effect);
    EXPECT_FALSE(findRoot(screen + "XilianPanel/Xilian").isInert());
    EXPECT_NE(faults.read(), "");
}

TEST_F(Character, AFullPieceAsksWhatAGemReplaces) {
    find({{.count = 1, .typeId = equipment(1, 1, 4, 1)},
          {.count = 1, .typeId = gem(1, 5)},
          {.count = 1, .typeId = gem(1, 1)}});
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    press(join(list, piece(equipment(1, 1, 4, 1)), "/ClickImage"));
    press(detail + "TAB/XiangqianButton");
    // The first round fills slot 1, the one open slot, with the gem of quality 5. The second finds
    // no free slot with the gem of quality 1, so the question which gem to replace opens.
    for (int i = 0; i < 2; i++) {
        press(gems + "Center/ScrollView/Viewport/Content/ItemPrefab/ClickImage");
        press(gems + "Bottom/XiangqianButton");
    }
    look("replace");
    press(detail + "ReplaceGem/Top/Slot2/ClickImage");  // is locked
    EXPECT_TRUE(shows(detail + "ReplaceGem"));
    press(detail + "ReplaceGem/Top/Slot1/ClickImage");
    EXPECT_FALSE(shows(detail + "ReplaceGem"));
    int set = me.store.equip.get(piece(equipment(1, 1, 4, 1))).gemSetSlot.get(1);
    // Quality 1 proves the exchange: slot 1 held the gem of quality 5 before.
    EXPECT_EQ(me.store.gemStore.get(set).qual(), 1);
    press(gems + "Top/Slot1/ItemPrefab/ClickImage");
    press(gems + "Bottom/Lock");
    EXPECT_TRUE(shows(gems + "Bottom/Lock/Lock"));
    press(gems + "Bottom/XiexiaButton");
    EXPECT_FALSE(shows(gems + "Top/Slot1/ItemPrefab"));
}

TEST_F(Character, PiecesAreComposed) {
    constexpr int ring = equipment(1, 5, 2, 1), helmet = equipment(3, 2, 4, 2);
    find({{.count = 3, .typeId = ring},
          {.count = 3, .typeId = equipment(1, 3, 1, 1)},
          {.count = 2, .typeId = helmet},
          {.count = 1, .typeId = material(2, 4)},
          {.count = 1, .typeId = gem(2, 1)}});
    // Takes the piece that the composing window shows in its first row and sets a gem in it, so
    // that row 0 can be followed by its gem through composing and reset.
    int first = number<int>(me.store.GetIns_Equips_Compose(E_EquipPositionNew::None)[0].uid);
    ASSERT_TRUE(resultOf(StoreProxy::Equip_GemSet(first, me.store.gemStore.begin()->key, 1, 0)));
    auto hasGem = [](Obj cell) { return nameOf(cell["GemSlot/Gem1"].picture()) == "Gem_1_Icon"; };
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    press(screen + "HechengButton");
    const std::string window = "UI_EquipmentComposeWindow/Panel/", rows = window + "ScrollView/Viewport/Content";
    look("composing0");
    auto choose = [&](int row) {
        ASSERT_TRUE(tap(findRoot(rows).child(row)["ClickImage"])) << row;
        pass(0.6f);
    };
    const std::string source = window + "InfoPanel/Tip/Source";
    choose(0);  // a helmet: it consumes another one, or a material
    EXPECT_FALSE(shows(source)) << "nothing is missing";
    EXPECT_TRUE(findRoot(window + "btn_Hecheng").isInert());
    EXPECT_TRUE(hasGem(findRoot(window + "EquipmentPanel/EquipItem1/ItemPrefab"))) << "as if composing cost it";
    look("composing1");
    // The same row three times: chosen, taken back, chosen again. The button must follow each
    // step, and the composing after it needs the partner to be chosen.
    choose(2);
    choose(2);
    EXPECT_TRUE(findRoot(window + "btn_Hecheng").isInert()) << "it was taken back";
    choose(2);
    look("composing2");
    // Closing in the middle of the flight leaves moved and scaled cells behind, if nothing puts
    // them back. The reopened window is therefore checked for cells at rest.
    press(window + "btn_Hecheng", 0.5f);
    closeWindow("UI_EquipmentComposeWindow");  // while the pieces fly
    openWindow("UI_EquipmentComposeWindow");
    pass(2);
    choose(0);
    Obj places = findRoot(window + "EquipmentPanel"), next = places["EquipItem2/ItemPrefab"];
    EXPECT_TRUE(next.visible() && next.moved() == Point() && next.scale() == 1) << "it lies in its place";
    EXPECT_FALSE(places["EquipItem1/Rays"].visible());
    choose(0);
    EXPECT_EQ(me.store.items.get(material(2, 4)), 1) << "the other helmet was chosen";
    EXPECT_EQ(me.store.Equip_Red_CanCompose(E_EquipPositionNew::Helmet)[0].qual, 5);

    press(window + "btn_OneKeyHecheng", 3);
    look("composed1");
    // Eight pieces were found. The helmets became one, the three rings one and the three robes
    // one, which leaves 3.
    EXPECT_EQ(me.store.equip.size(), 3u);
    press("UI_GetRewardWindow/ClickImage");
    // The material is taken away for a moment so that the helmet lacks something and the hint
    // appears, which also needs the gate to be reached. It is put back because the count after the
    // reset builds on it: 1 owned and 1 returned make 2.
    int left = std::exchange(me.store.items[material(2, 4)], 0);
    reach(GetMoByGateNum(config().equip_position[2].position)->gateId);
    choose(0);
    EXPECT_TRUE(shows(source) && words(source) == config().equip_position[2].desc);
    me.store.items[material(2, 4)] = left;
    press(window + "btn_Back");
    EXPECT_EQ(findRoot(list).count(), 4);

    press(join(list, piece(helmet), "/ClickImage"));
    press(detail + "HuishouButton");
    press(screen + "HuishouPanel/TapJiangpinButton");
    EXPECT_TRUE(hasGem(findRoot(screen + "HuishouPanel/JiangpinPanel/Content").child(0)));
    press(screen + "HuishouPanel/JiangpinPanel/JiangjiButton", 3);
    EXPECT_EQ(me.store.equip.get(piece(helmet)).qual, 4);
    EXPECT_EQ(me.store.items.get(material(2, 4)), 2) << "what composing took comes back as material";
    EXPECT_TRUE(shows("UI_GetRewardWindow") && !shows("UI_GetRewardWindow/Burst")) << "he had them";
}

TEST_F(Character, TheHeroesListOpensAtTheMarkedOne) {
    // Opened once to get the handles. Each row closes it, changes the shards and opens it again,
    // since the place where the list starts is chosen on opening.
    const Obj window = openWindow("UI_SwitchRoleWindow"), view = window["Panel/ScrollView/Viewport"];
    struct {
        std::string_view who;
        int lampShards, monkeyShards;
    } rows[] = {{"侯三棒", 0, 20}, {"阿灯", 20, 0}, {"侯三棒", 20, 20}, {"阿灯", 0, 0}};
    for (auto& row : rows) {
        closeWindow("UI_SwitchRoleWindow");
        me.store.items[shard(1)] = row.lampShards, me.store.items[shard(7)] = row.monkeyShards;
        openWindow("UI_SwitchRoleWindow");
        pass(0.1f);
        look(join("heroes ", row.lampShards, ' ', row.monkeyShards));
        auto heroes = heroSort(me);
        // The heroes' order depends on the shards, so the index is looked up anew for each row.
        // The middle of that cell must lie less than half a view from the middle of the view.
        auto at = itemWith(heroes, row.who, &Vo_Hero::Name) - heroes.data();
        float away = view["Content"].child(int(at)).place().x - view.place().x;
        EXPECT_LT(std::abs(away), view.size().x / 2) << row.who;
    }
}

// Unlocked heroes stand before the others, and the one who fights stands first.
TEST_F(Character, AHeroStaysInSightWhenHeIsUnlockedAndSent) {
    find({{.count = 60, .typeId = shard(7)}});
    const Obj window = openWindow("UI_SwitchRoleWindow"), view = window["Panel/ScrollView/Viewport"];
    pass(0.1f);
    ASSERT_TRUE(tap(view["Content"].child(6)["ClickImage"]));
    pass(0.6f);
    for (auto button : {"JiesuoButton", "ChuzhanButton"}) {
        // Puts the list at the same position before each tap, so the hero can come into sight just
        // through the window's answer to the tap.
        scrollTo(window["Panel/ScrollView"], Point{1, 0});
        press(join("UI_SwitchRoleWindow/Panel/", button), 2);
        for (auto news : {"UI_UnlockRoleWindow", "UI_UnlockSkillWindow"})
            if (isOpen(news)) press(join(news, "/ClickImage"), 1);
        look(join("chosen ", button));
        Obj chosen;
        // Unlocking and sending reorder the rows, so the hero is found by his selection and not by
        // index 6.
        for (int i = 0; i < 7; i++)
            if (Obj row = view["Content"].child(i); row["Select"].active()) chosen = row;
        float away = std::abs(chosen.place().x - view.place().x);
        // Here the whole cell has to be visible, not just its middle: in a view 700 wide, a cell
        // 200 wide may be at most 250 off centre.
        EXPECT_LE(away, (view.size().x - chosen.size().x) / 2) << button;
    }
}

TEST_F(Character, HeroesAreWonRaisedAndSent) {
    find({{.count = 60, .typeId = shard(2)}});
    openWindow("UI_EquipmentNewWindow");
    pass(0.1f);
    openWindow("UI_TopMessageWindow");
    press(screen + "SelectRoleButton");
    const std::string window = "UI_SwitchRoleWindow/Panel/", rows = window + "ScrollView/Viewport/Content";
    EXPECT_EQ(words(window + "ChuzhanButton/Text"), "已出战");
    look("hero0");
    ASSERT_TRUE(tap(findRoot(rows).child(1)["ClickImage"]));
    pass(0.6f);
    look("hero1");
    std::string won(words(window + "Name/NameText"));
    // A plain tap, so that the request is still open when the next row is tapped; exchangeAll()
    // then lets the answer come.
    ASSERT_TRUE(tap(window + "JiesuoButton"));
    EXPECT_FALSE(tap(findRoot(rows).child(2)["ClickImage"])) << "the window waits for the answer";
    exchangeAll();
    pass(2);
    look("hero2");
    EXPECT_EQ(words("UI_UnlockRoleWindow/Panel/NameText"), won);
    press("UI_UnlockRoleWindow/ClickImage", 1);
    ASSERT_TRUE(tap(findRoot(rows).child(1)["ClickImage"]));
    pass(0.6f);

    press(window + "ShengxingButton", 1);
    look("hero3");
    press(window + "ShengxingPanel/ShengxingButton", 1);
    look("hero4");
    EXPECT_FALSE(shows(window + "ShengxingPanel/Star/3/Active"));
    EXPECT_TRUE(shows(window + "ShengxingPanel/Star/2/Active"));
    EXPECT_TRUE(findRoot(window + "ShengxingPanel/ShengxingButton").isInert());
    press(window + "ShengxingPanel/BackButton");
    press(window + "ChuzhanButton");
    EXPECT_EQ(me.heros.CurrentHeroId, 202);
    EXPECT_TRUE(findRoot(rows).child(0)["Active"].visible());
    Obj power = findRoot("UI_PowerUpWindow/Panel"), back = findRoot(window + "BackButton");
    // Places are middles, so half a height leads to an edge. The near edges of the two must not
    // meet. Once the hero window is closed, the message is back at its usual place.
    EXPECT_GT(power.place().y - power.size().y / 2, back.place().y + back.size().y / 2) << "it covers the way back";
    press(window + "BackButton");
    EXPECT_FALSE(isOpen("UI_SwitchRoleWindow"));
    EXPECT_EQ(power.moved().y, 0) << "it covers a piece that is worn";
}

TEST_F(Character, TheBagTellsWhatIsInIt) {
    find(
        {{.count = 3, .typeId = blueprint(1)}, {.count = 2, .typeId = gem(1, 3)}, {.count = 8, .typeId = refineStone}});
    openWindow("UI_PacketageWindow");
    pass(0.1f);
    const std::string window = "UI_PacketageWindow/Panel/", cells = window + "ScrollView/Viewport/Content";
    // The counts fit one cell for the blueprints, one for the stones and one for each of the two
    // gems, which makes 4 here and 2 under the gems' button.
    EXPECT_EQ(findRoot(cells).count(), 4);
    press(window + "ButtonsPanel/baoshi");
    EXPECT_EQ(findRoot(cells).count(), 2);
    press(cells + "/Prefab/ClickImage");
    EXPECT_EQ(words(window + "InfoWindow/txt_InfoContent"),
              join(me.store.GetGems_Store()[0].desc, "\n镶嵌在史诗品质以上的武器上"));
    look("bag gem");
    press(window + "ButtonsPanel/all");
    EXPECT_FALSE(shows(window + "InfoWindow"));
    press(cells + "/Prefab/ClickImage");
    look("bag");
}

// All that a control shows, one line for each that it holds.
static std::string seen(const Node& node) {
    // An inactive node yields nothing, nor do its children, so leftovers in hidden cells don't
    // count. What is active counts with its name, words, picture and colour, in the order of the
    // children.
    const Control& c = node.control;
    if (!node.active) return "";
    // A colour set on the control itself wins. Without one, a control with words takes the upper
    // colour of its letters and one without words takes the tint.
    Color ink = c.color.value_or(c.words.empty() ? c.style->tint : c.style->letters.color.top);
    std::string all = join(node.name, ": ", c.words, ' ', nameOf(c.picture), " #", int(ink.r), ',', int(ink.g), ',',
                           int(ink.b), ',', int(ink.a), '\n');
    for (auto& child : node.children) all += seen(*child);
    return all;
}

// Windows keep their rows and cells: nothing of what they showed before may shine through.
TEST_F(Character, WhatWasShownBeforeLeavesNoTrace) {
    auto become = [](bool strong) { resultOf(UserProxy::UserLogin(strong ? "dev-2" : "dev-1", 1, "阿灯")); };
    // These go to the player whom SetUp() signed in, the ones below to dev-2, so both have
    // something to show, but with different counts, qualities and pets.
    find({{.count = 1, .typeId = equipment(1, 1, 1, 1)},
          {.count = 2, .typeId = material(2, 4)},
          {.count = 1, .typeId = pet(1)}});
    become(true);
    find({{.count = 6, .typeId = equipment(3, 2, 4, 2)}, {.count = 1, .typeId = pet(8)}});
    // Uid 1 consumes 2, 3 consumes 4 and 5 consumes 6. Three helmets remain, one step above
    // quality 4, which shows as "+1", a label the weak player's piece has no use for.
    for (int uid : {1, 3, 5}) resultOf(StoreProxy::Equip_Compose(uid, join(uid + 1), ""));
    ASSERT_EQ(me.store.equip.get(5).qualAdd_num(), "+1");

    const std::string pets = "UI_PetMainWindow/Panel/", cells = pets + "PetListPanel/ScrollView/Viewport/Content";
    // Each window comes with the taps that fill its details; composing needs none.
    struct {
        std::string_view window;
        std::function<void()> fill;
    } ways[] = {{"UI_EquipmentNewWindow", [] { tap(findRoot(list).child(0)["ClickImage"]); }},
                {"UI_EquipmentComposeWindow", [] {}},
                {"UI_PetMainWindow", [&] {
                     press(pets + "ListButton");
                     tap(findRoot(cells).child(0)["Cell/ClickImage"]);
                 }}};
    for (auto& [window, fill] : ways)
        for (bool strong : {true, false}) {
            auto shown = [&](bool to) {
                become(to);
                openWindow(window);
                pass(0.6f);
                fill();
                exchangeAll();
                pass(0.6f);
                // Read before the window closes, and after exchangeAll() and some more time, so
                // that answers and movements are finished in each reading.
                std::string all = seen(*findRoot(window).node());
                closeWindow(window);
                return all;
            };
            // The other player goes first to leave traces. The second reading comes from the same
            // kept window, the third from one built anew after unloading, and the two must agree
            // to the letter.
            shown(!strong);
            std::string again = shown(strong);
            unloadWindows();
            EXPECT_EQ(again, shown(strong)) << window << (strong ? " after a weak player" : " after a strong one");
            unloadWindows();
        }
}
