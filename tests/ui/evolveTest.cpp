// The evolve tab: nodes for gold and for items, the skill book, and sealed skills.
#include "config/store/store.hpp"
#include "content/tables/items.hpp"
#include "foundation/functions.hpp"
#include "net/evolve.hpp"
#include "net/skillBook.hpp"
#include "tests/flow/lobby.hpp"

using namespace FightProxy;

namespace {
// Signs in and wins the first two stages before each test. The tests then press the nodes of the
// evolve window as a player would, and compare what the window shows with the state in `me`. The
// fixture stops short of stage four on purpose, since the first test needs the challenges that
// give stones to be locked still.
struct EvolveTab : Lobby {
    void SetUp() override {
        signIn();
        for (int gate : {11001, 11002})
            ASSERT_TRUE(resultOf(settleFight({.won = true, .gateId = gate, .seconds = 200})));
    }
};
// Rows count from 0 while node ids count from 1, so the gold node of row 0 is `evolve[1]` in the
// config. `panel` has to stay first, as the others are built from it.
const std::string panel = "UI_EvolveWindow/Panel/", rows = panel + "ScrollView/Viewport/Content/PrefabContent/",
                  buy = panel + "BuyInfoWindow";
}  // namespace

TEST_F(EvolveTab, EachTrackIsClimbedNodeByNodeAndMakesTheHeroStronger) {
    own(gold, 5000);
    me.baseInfo.level = 1;
    EXPECT_EQ(std::ranges::count_if(GetEvolveUIs(), &EvolveUI::redMark), 1);
    EXPECT_FALSE(GetEvolveUIs()[1].isExistGoldUnlockButton);
    me.baseInfo.level = 10;
    // He has exactly the price: the button to unlock is there, but the red tip stays away.
    me.baseInfo.gold = config().evolve[1].needGold_unlock;
    EXPECT_TRUE(GetEvolveUIs()[0].isExistGoldUnlockButton);
    EXPECT_FALSE(isHasRedTip_Qiling()) << "it would take all that he has";
    signIn();

    openWindow("UI_EvolveWindow");
    // Taken after the second sign-in, so that the checks below don't depend on the gold written
    // into `me` above.
    int power = me.FightPower(), owned = me.baseInfo.gold;
    press(rows + "0/Evo/ClickImage");
    look("evolve buy");
    press(buy + "/Message/BuyButton");
    EXPECT_EQ(me.gates.evolveMaxId_left, 1);
    EXPECT_EQ(me.baseInfo.gold, owned - config().evolve[1].needGold_unlock);
    EXPECT_GT(me.FightPower(), power);
    EXPECT_FALSE(shows(buy));
    EXPECT_TRUE(shows(rows + "0/Evo/Active"));
    EXPECT_EQ(me.isTriggerGuide(), int(E_GuideTypeState::Shop_Guide));
    press(rows + "0/Evo/ClickImage");
    EXPECT_TRUE(shows(panel + "InfoWindow")) << "nothing is left to buy there";
    EXPECT_FALSE(shows(panel + "InfoWindow/Message/LevelText"));
    press(panel + "InfoWindow");
    // One level short of the 5 that row 8 asks for. Its gold node also lacks the one above it, as
    // only node 1 is lit, so these cases show that the level is named first.
    me.baseInfo.level = 4;
    struct {
        std::string_view node, reason;
    } const waiting[] = {{"2/Evo", "先点亮它上面的节点"},
                         {"5/Specifc", "先点亮它上面的节点"},
                         {"8/Evo", "等级达到5级后可点亮"},
                         {"8/Specifc", "等级达到5级后可点亮"}};
    for (auto [node, reason] : waiting) {
        press(join(rows, node, "/ClickImage"));
        EXPECT_EQ(words(panel + "InfoWindow/Message/LevelText"), reason) << node;
        // Leaves out the slash, so "2/Evo" gives "evolve info 2Evo". This works for rows of one
        // digit.
        look(join("evolve info ", node.substr(0, 1), node.substr(2)));
        press(panel + "InfoWindow");
    }

    // The special node costs stones. Without them, the game says where to get some.
    press(rows + "2/Specifc/ClickImage");
    press(buy + "/Message/BuyButton");
    const std::string missing = "UI_RequiresItemDialogWindow/Panel/";
    look("no stones yet");
    EXPECT_FALSE(shows(missing + "GoButton")) << "the challenges are locked";
    EXPECT_EQ(words(missing + "GoText"), "通过第4关后，旧关挑战里能赢得");
    closeWindow("UI_RequiresItemDialogWindow");
    // The buy window stays open meanwhile, so the same button can be pressed again and now offers
    // the way to the challenges.
    for (int gate : {11003, 11004}) ASSERT_TRUE(resultOf(settleFight({.won = true, .gateId = gate, .seconds = 200})));
    press(buy + "/Message/BuyButton");
    look("no stones");
    EXPECT_TRUE(shows(missing + "GoButton"));
    closeWindow("UI_RequiresItemDialogWindow");
    own(awakeningStone, 6);
    press(buy);
    press(rows + "2/Specifc/ClickImage");
    press(buy + "/Message/BuyButton");
    EXPECT_EQ(me.gates.evolveMaxId_right, 1);
    EXPECT_EQ(me.store.items.get(awakeningStone), 1);
    EXPECT_TRUE(shows(rows + "2/LUP/Active"));

    // A refused unlock must leave the whole player as he was. Gold node 5 would skip nodes 2 to 4,
    // while item node 2 is next in turn, so only the level can stand against it.
    Player before = me;
    EXPECT_EQ(refusalOf(EvolveUnlock(Evolve::gold, 5)), ErrCode::err_illegal) << "not its turn";
    EXPECT_EQ(refusalOf(EvolveUnlock(Evolve::item, 2)), ErrCode::err_illegal) << "his level is too low";
    EXPECT_EQ(me, before);
    look("evolve");

    // Rows 1 and 2 hold nodes 2 and 3, which takes the left track from 1 to 3. The short waits are
    // those of a player who taps quickly.
    for (int node : {1, 2}) {
        press(join(rows, node, "/Evo/ClickImage"), 0.1f);
        press(buy + "/Message/BuyButton", 0.1f);
    }
    EXPECT_EQ(me.gates.evolveMaxId_left, 3) << "the next tap on the same button buys another node";
}

TEST_F(EvolveTab, SealedSkillsCountAgainstTheSealsThatWereBought) {
    openWindow("UI_EvolveWindow");
    press(panel + "EvolveType/Button_FaShuShu");
    look("skill book");
    EXPECT_EQ(size_t(findRoot(panel + "FaShuShuScrollView/Viewport/Content").count()), UI_SkillBooks::skills().size());
    press(panel + "FaShuShuScrollView/Viewport/Content/Skill/IconBG");
    EXPECT_TRUE(shows(panel + "SkillInfoPanel"));
    look("skill");
    press(panel + "SkillInfoPanel/btn_Close");
    ASSERT_TRUE(UI_SkillBooks::SkillReLockBtnEnable());

    own(cash, 500);
    press(panel + "FaShuShuScrollView/btn_FengYin");
    const std::string window = "UI_FaShuShuLockWindow/Panel/",
                      skill = window + "ScrollView/Viewport/Content/Prefab/IconBG";
    // Skills sealed now, then seals bought. With none bought, the press on a skill below must
    // change nothing.
    EXPECT_EQ(words(window + "txt_LockTip"), "已禁用:0/0");
    press(skill);
    EXPECT_EQ(UI_SkillBooks::SkillRelockedNumber(), 0);
    // The price is read before buying, so that the cash is compared with what was asked at that
    // moment.
    int owned = me.baseInfo.cash, price = UI_SkillBooks::BuySkillRelockInfo().second;
    press(window + "btn_LvUp");
    press("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_EQ(me.baseInfo.cash, owned - price);
    press(skill);
    EXPECT_EQ(words(window + "txt_LockTip"), "已禁用:1/1");
    look("seals");
    // A second press lifts the seal from the skill, but the bought seal stays: 1/1 becomes 0/1.
    press(skill);
    EXPECT_EQ(words(window + "txt_LockTip"), "已禁用:0/1");
}
