// Pets between fights, with the taps of a player.
#include "content/tables/items.hpp"
#include "net/fightProxy.hpp"
#include "tests/flow/lobby.hpp"

namespace {
// Gives the player pets and items as pickups of a settled fight, so they come to him through the
// server and not by writing into `me`. The tests then tap through the pet window and check the
// store by uid, the number of a single pet, which is not its kind.
struct Pets : Lobby {
    void SetUp() override { signIn(); }
    void find(const Items& pickups) {
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.gateId = 11001, .seconds = 1, .pickups = pickups})));
    }
    // The uid must belong to a pet he still has, as the result of the search is used unchecked.
    int grown(int uid) { return me.store.pet.find(uid)->level; }
};
const std::string window = "UI_PetMainWindow/Panel/", list = window + "PetListPanel/",
                  one = window + "PetPreprotyPanel/", cells = list + "ScrollView/Viewport/Content/";
}  // namespace

TEST_F(Pets, AreDeployedReplacedRestedAndRaised) {
    find({{.count = 1, .typeId = pet(1)},
          {.count = 1, .typeId = pet(3)},
          {.count = 1, .typeId = pet(8)},
          {.count = 10, .typeId = lingzhi}});
    openWindow("UI_PetMainWindow");
    pass(0.5f);
    look("pets-empty");
    press(window + "Chuzhan/ADD");
    EXPECT_EQ(findRoot(cells).count(), 3);
    look("pets-list");
    ASSERT_TRUE(tap(findRoot(cells).child(0)["Cell/ClickImage"]));
    // What the tap has set off must be over before the panel is read, and so must the time it
    // takes to open.
    exchangeAll();
    pass(0.6f);
    look("pet");
    EXPECT_EQ(words(one + "TitleImage/Name"), "九尾狐") << "the best quality comes first";
    EXPECT_EQ(words(one + "TitleImage/Quality"), "史诗");
    EXPECT_FALSE(me.store.pet.find(3)->isNew);
    press(one + "ChuzhanButton");
    EXPECT_EQ(me.store.petUid_fight_position, 3);
    EXPECT_FALSE(shows(one) || shows(list));

    press(window + "ListButton");
    ASSERT_TRUE(tap(findRoot(cells).child(1)["Cell/ClickImage"]));
    exchangeAll();
    pass(0.6f);
    press(one + "ShangzhenButton");
    look("pet-places");
    press(one + "ShangzhenPanel/Pos3");
    // Two different numbers: the third place has index 2, and the pet standing there has uid 2.
    EXPECT_EQ(me.store.petUids_supportFight_position.get(2), 2);
    look("pets");

    press(window + "Chuzhan/IconImage");
    press(one + "ShengjiButton");
    EXPECT_EQ(grown(3), 2);
    // The 2 that are left don't pay for another level, so the button goes inert.
    EXPECT_EQ(me.store.items.get(lingzhi), 2);
    EXPECT_TRUE(findRoot(one + "ShengjiButton").isInert());
    press(one + "XiuxiButton");
    // 0 means that no pet is deployed.
    EXPECT_EQ(me.store.petUid_fight_position, 0);
    EXPECT_TRUE(shows(window + "Chuzhan/ADD"));
}

TEST_F(Pets, AreOfferedFromTheBestOneOn) {
    // 120 pets make the list long enough to scroll.
    find({{.count = 60, .typeId = pet(1)}, {.count = 60, .typeId = pet(3)}});
    openWindow("UI_PetMainWindow");
    Obj all = findRoot(list + "ScrollView");
    for (auto& again : {window + "Chuzhan/ADD", list + "TAB/1", list + "TAB/0"}) {
        press(again);
        EXPECT_EQ(scrolled(all).y, 0) << again;
        // Leaves the list at its end, so the next way of opening it has to bring it back to the
        // top. The last round does this for the check after the loop.
        toTheLast(all);
    }
    goBack();
    press(window + "Zhuzhan1/ADD");
    EXPECT_EQ(scrolled(all).y, 0) << "for another place";
}

TEST_F(Pets, GrowWithEachQuickTap) {
    find({{.count = 1, .typeId = pet(3)}, {.count = 999, .typeId = lingzhi}});
    openWindow("UI_PetMainWindow");
    press(window + "ListButton");
    ASSERT_TRUE(tap(findRoot(cells).child(0)["Cell/ClickImage"]));
    exchangeAll();
    pass(0.6f);
    // Seven taps lead from level 1 to 8. Each must count exactly once, though the next follows
    // after 0.15 seconds.
    for (int level = 2; level < 9; level++) {
        press(one + "ShengjiButton", 0.15f);
        EXPECT_EQ(grown(1), level);
    }
}

TEST_F(Pets, HatchAndGrowByOthersOfTheirKind) {
    find({{.count = 2, .typeId = egg(1)}, {.count = 3, .typeId = pet(2)}, {.count = 500, .typeId = cash}});
    hearNews();
    openWindow("UI_PetMainWindow");
    pass(0.5f);
    look("pets-nests");
    press(window + "JinhuaButton");
    EXPECT_TRUE(isOpen("UI_GetRewardWindow"));
    look("pets-composed");
    EXPECT_EQ(me.store.pet.size(), 1u) << "it has eaten both others";
    closeWindow("UI_GetRewardWindow");

    press(window + "Fuhuadian0");
    EXPECT_EQ(me.store.items.get(egg(1)), 1);
    look("pets-hatching");
    // One coin pays neither for the egg in the first nest nor for the second nest. The price is
    // read now, while the nest still shows its lock, and the cash is put back before anything is
    // bought.
    int left = std::exchange(me.baseInfo.cash, 1), price = number<int>(words(window + "Fuhuadian1/Lock/Price/Num"));
    for (auto nest : {"Fuhuadian0", "Fuhuadian1"}) {
        press(window + nest);
        EXPECT_TRUE(isOpen("UI_RequiresItemDialogWindow")) << nest << " asks for what he can't pay";
        look(join("poor ", nest));
        closeWindow("UI_RequiresItemDialogWindow");
    }
    me.baseInfo.cash = left;
    press(window + "Fuhuadian1");
    press("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_EQ(me.baseInfo.cash, left - price) << "a further nest";
    // The first press only bought the nest; this one lays the last egg in it.
    press(window + "Fuhuadian1");
    EXPECT_FALSE(me.store.items.has(egg(1)));

    press(window + "Fuhuadian0");
    // The wait is short because the loop below wants to see the egg still closed.
    press("UI_CueDialog/Panel/ConfirmButton", 0.2f);
    EXPECT_EQ(me.store.pet.size(), 2u);
    // What hatches meanwhile has its turn after it.
    const Ins_Pet other = me.store.pet.at(0).value, hatched = me.store.pet.at(1).value;
    reveal({other}, pictureOf("🪺"));
    // From here on `egg` is a path and hides the function used above, so `egg(1)` can't be called
    // any more in this test.
    const std::string hatching = "UI_BoxRewardShowWindow/", egg = hatching + "AnimatorPanel/OpenBox1";
    for (auto [shell, pet] : {std::pair{"🥚", hatched}, {"🪺", other}}) {
        look(join("egg ", shell));
        EXPECT_EQ(nameOf(findRoot(egg).picture()), shell);
        EXPECT_FALSE(shows(hatching + "Panel"));
        // The shell is open after 1.6 seconds, but a tap closes the window only after a further
        // 0.8. The brief wait after that tap lets the next round find its own egg unopened.
        pass(1.6f);
        look(join("hatched ", shell));
        EXPECT_EQ(nameOf(findRoot(egg).picture()), join("Open", shell));
        EXPECT_EQ(words(hatching + "Panel/OnePanel/NameText"), pet.name());
        EXPECT_FALSE(tap(hatching + "Panel/ClickImage")) << "it is hardly seen yet";
        pass(0.8f);
        press(hatching + "Panel/ClickImage", 0.2f);
    }
    EXPECT_FALSE(isOpen("UI_BoxRewardShowWindow"));
}
