// The shared windows, as a player meets them.
#include <filesystem>

#include "content/tables/items.hpp"
#include "engine/ui/template.hpp"
#include "server/game/give.hpp"
#include "tests/app/lobby.hpp"

namespace {
// A window with a row of cells.
struct Shelf : Behaviour {
    void show(const Items& items) { itemCells(*this, "List/Prefab", items); }
};

// A signed-in lobby is not enough to see bare cells, so shelve() builds a root of its own and
// fills it through itemCells. The tests then reach the cells as children of List/Content, in the
// order of the items.
struct Kit : Lobby {
    Obj shelf;

    void shelve(const Items& items) {
        shelf = makeRoot("Shelf");
        build("Shelf", "row List/Content at=mid gap=30\nItemCell List/Prefab hidden", shelf);
        attach<Shelf>(shelf).show(items);
        pass(0.1f);
    }
};
}  // namespace

// A control that its template lacks is logged, and fails here.
TEST_F(Kit, EveryWindowWithATemplateOpensAndCloses) {
    signIn();
    // Goes through the registered windows, so a new one is tested as soon as its template lies in
    // the ui folder; those without a template are skipped.
    for (std::string_view name : windowTypes()) {
        if (!std::filesystem::exists(join(GetStreamingPath(), "ui/", name, ".ui"))) continue;
        // Emptied for each window, so that a fault is reported under the name of the one that
        // caused it.
        faults.clear();
        openWindow(name);
        pass(0.5f);
        EXPECT_TRUE(findRoot(name)) << name;
        closeWindow(name);
        EXPECT_FALSE(isOpen(name)) << name;
        // Opened a second time because the two ways of closing differ in what is expected: after
        // the plain one the window must no longer be open, after the one with true its root must
        // be gone as well.
        openWindow(name);
        closeWindow(name, true);
        EXPECT_FALSE(findRoot(name)) << name;
        EXPECT_EQ(faults, "") << name;
    }
}

TEST_F(Kit, ATappedCellTellsWhatItHolds) {
    signIn();
    Rewarded got;
    give(me, got, {{.count = 1, .typeId = equipment(3, 1, 4, 2)}, {.count = 1, .typeId = gem(3, 5)}});
    Items items = got.items();
    for (int quality = 1; quality <= 4; quality++) items.push_back({.count = 5, .typeId = material(quality, 4)});
    items.push_back({.count = 1234, .typeId = gold});
    shelve(items);
    look("cells");

    // The equipment and the gem are cells 0 and 1, the four materials 2 to 5, so the gold is cell
    // 6.
    ASSERT_TRUE(tap(shelf["List/Content"].child(6)["ClickImage"]));
    EXPECT_EQ(words("UI_EquipmentInfoWindow/Panel/ItemPanel/MessageWindow/Parent/NameText"), "金币");
    pass(0.5f);
    look("item");
    tap("UI_EquipmentInfoWindow/Panel/ClickImage");
    EXPECT_FALSE(isOpen("UI_EquipmentInfoWindow"));

    pass(0.6f);
    ASSERT_TRUE(tap(shelf["List/Content"].child(0)["ClickImage"]));
    EXPECT_EQ(words("UI_EquipmentInfoWindow/Panel/EquipInfoPanel/LVText"), "等级:1/25");
    pass(0.5f);
    look("equipment");
}

TEST_F(Kit, RewardsThenWhatCameWithThem) {
    signIn();
    Rewarded got;
    give(me, got, {{.count = 321, .typeId = gold}, {.count = 9, .typeId = cash}, {.count = 3, .typeId = scroll(1)}, {.count = 1, .typeId = gem(2, 6)},
                  {.count = 1, .typeId = equipment(1, 2, 3, 1)}, {.count = 1, .typeId = equipment(4, 6, 4, 2)}});
    // These records are planted by hand, so that a level-up, a role and a skill have something to
    // announce after the prizes.
    me.privateState.oldLevel = 3, me.privateState.upLevel = 5;
    me.heros.roleCardUnlockHeroList = {config().hero.begin()->id};
    me.privateState.funUnlockRecord = {13};
    me.privateState.skillUnlockRecord = {config().skills.begin()->typeId};
    Answer<> told = showRewards(got.items());
    pass(1);
    look("rewards");
    // The order matters: each window must be open once the one before it has been tapped away, and
    // the answer from showRewards must be settled after the last.
    for (auto window : {"UI_GetRewardWindow", "UI_LevelUPWindow", "UI_UnlockRoleWindow", "UI_UnlockSkillWindow"}) {
        EXPECT_TRUE(isOpen(window)) << window;
        pass(1);
        look(window);
        tap(join(window, "/ClickImage"));
        EXPECT_FALSE(isOpen(window)) << window;
    }
    EXPECT_FALSE(told.open());
}

TEST_F(Kit, Messages) {
    toast("元宝不足");
    toast("金币不足");
    warn("网络开小差了，请稍后再试");
    pass(1.7f);
    look("toasts");
    // The second question comes while the first is still unanswered. It is dropped, which settles
    // its answer at once, whereas the first is settled by the tap on ConfirmButton.
    Answer<bool> asked = ask("花费 100 元宝刷新商店？", "提示"), dropped = ask("还有一个问题", "提示");
    EXPECT_FALSE(dropped.open());
    pass(0.5f);
    look("ask");
    tap("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_FALSE(asked.open());
    ask("消息超时", "", "确定", "");
    pass(0.5f);
    look("notice");
    // This notice is closed by a tap on its background instead of a button.
    tap("UI_CueDialog/BG");
    EXPECT_FALSE(isOpen("UI_CueDialog"));
}
