// What a player uses between two fights: mail, shop, tasks, passes, lotteries, gates.
#include <thread>

#include "content/tables/economy/economy.hpp"
#include "engine/link/host.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/reach.hpp"
#include "engine/ui/template.hpp"
#include "foundation/functions.hpp"
#include "foundation/taskCmd.hpp"
#include "kit/levelManager.hpp"
#include "net/fightProxy.hpp"
#include "net/heroProxy.hpp"
#include "net/lotteries.hpp"
#include "net/mailProxy.hpp"
#include "net/payProxy.hpp"
#include "net/seasonPass.hpp"
#include "net/worldBoss.hpp"
#include "sdk/corvidGameSDK.hpp"
#include "sdk/sdkCallBack.hpp"
#include "sdk/standInHost.hpp"
#include "tests/flow/lobby.hpp"
#include "ui/challenge/board.hpp"
#include "ui/challenge/challenge.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/commerce/shop/shop.hpp"
#include "ui/lobby/baseMain.hpp"

namespace {
// The player these tests start from is signed in and has won gate 11001, and several of them count
// on that: the gift list, the gate boxes and the honours all draw on this victory. A fatal failure
// in SetUp makes gtest skip the test body, so no test runs on a half-prepared player.
struct Commerce : Lobby {
    void SetUp() override {
        UI_ChallengeWindow::subWindow = {};  // or an earlier test's fight leads back to its window
        signIn();
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = 11001, .seconds = 200, .killed = 600})));
        hearNews();
    }
    // For the case where one reward window must be open. It gives the window three seconds before
    // the tap and expects that single tap to close it. A failed ASSERT leaves this helper but not
    // the test that called it, so the lines after the call still run.
    void closeRewards() {
        ASSERT_TRUE(isOpen("UI_GetRewardWindow"));
        pass(3);
        press("UI_GetRewardWindow/ClickImage");
        EXPECT_FALSE(isOpen("UI_GetRewardWindow"));
    }
    // Unlike closeRewards it accepts that no window is open, and it goes on when closing one
    // reward uncovers another. Use it where the number of rewards depends on what was drawn.
    void closeAllRewards() {  // for a card, then for boxes and lines
        while (isOpen("UI_GetRewardWindow")) {
            pass(3);
            press("UI_GetRewardWindow/ClickImage");
        }
    }
};
// The paths end in a slash so that a child's name can be appended directly. daily and gemBox are
// built from shelves, so shelves has to stay first in this declaration.
const std::string shelves = "UI_ShopWindow/Panel/ScrollView/Viewport/Content/", daily = shelves + "meirishangdian/",
                  gemBox = shelves + "baoshixiang/Box0/";

// Opening the shop isn't part of SetUp because the tests first give the player cash and keys. The
// order is own, then enter, then bring for a shelf further down.
struct Shopping : Commerce {
    void enter() {
        openWindow("UI_ShopWindow");
        exchangeAll();
        pass(0.5f);
    }
    // Looked up at each call instead of being stored, so it also fits a shop that was closed and
    // opened again within a test.
    Obj list() { return findRoot("UI_ShopWindow/Panel/ScrollView"); }
    // Scrolls the named shelf to the start of the view, because a press further on needs its
    // button within reach. The shop must be open already; call enter first.
    void bring(std::string_view shelf) {
        scrollTo(list(), list()["Viewport/Content"][shelf], 0);
        pass(0.1f);
    }
};
}  // namespace

TEST_F(Commerce, MailsAreReadTakenAndCleared) {
    const std::string mails = "UI_MailWindow/Panel/ScrollView/Viewport/Content",
                      open = "UI_MailWindow/Panel/ReadMailPanel";
    // Three mails with 7 pieces each. The blueprint is sent last and is expected on top, which is
    // why the first mail opened below raises blueprint(1) to 7.
    for (int item : {gem(2, 5), gemKey, blueprint(1)}) resultOf(MailProxy::SendTestingItems(std::to_string(item), "7"));
    openWindow("UI_MailWindow");
    exchangeAll();
    pass(0.5f);
    Obj list = findRoot(mails);
    // The three mails sent above and one more that the player already had.
    ASSERT_EQ(list.count(), 4);
    EXPECT_TRUE(list.child(0)["Tips"].visible());
    EXPECT_TRUE(list.child(0)["GuoqiText"].words().ends_with("小时后过期."));
    look("mail");

    // Rows share the name Prefab, and a path by name reaches the first of them, the same row that
    // child(0) gives.
    press(mails + "/Prefab/ClickImage");
    EXPECT_FALSE(list.child(0)["Tips"].visible());
    EXPECT_TRUE(list.child(0)["IconBroder/Read"].visible());
    EXPECT_EQ(words(open + "/MailCotent/TitleImage/TitleText"), "测试物品");
    look("mail open");
    press(open + "/MailCotent/Reward/GetButton");
    EXPECT_EQ(me.store.items.get(blueprint(1)), 7);
    closeRewards();
    EXPECT_FALSE(shows(open));
    EXPECT_TRUE(list.child(0)["Box/Open"].visible());

    // Takes what the other mails still hold in one go. Gems don't stack: the 7 from one mail
    // become 7 entries in gemStore, while the blueprints above were a single count in items.
    press("UI_MailWindow/Panel/GetButton");
    closeRewards();
    EXPECT_EQ(me.store.gemStore.size(), 7u);
    // Deleting comes after both claims. By now no mail holds a prize that wasn't taken, so the
    // list has to empty completely and the notice for an empty box has to appear.
    press("UI_MailWindow/Panel/DelButton");
    EXPECT_EQ(list.count(), 0);
    EXPECT_TRUE(shows("UI_MailWindow/Panel/NoMail"));
    press("UI_MailWindow/Panel/CloseButton");
    EXPECT_FALSE(isOpen("UI_MailWindow"));
}

TEST_F(Commerce, TheShopIsSeenFromEndToEnd) {
    own(cash, 5000);
    own(gemKey, 3);
    own(equipKey, 12);
    own(supplyKey, 2);
    openWindow("UI_ShopWindow");
    exchangeAll();
    pass(0.5f);
    Obj list = findRoot("UI_ShopWindow/Panel/ScrollView");
    // Six pictures from top to bottom, a fifth of the way apart: part 0 is the start, part 3 gives
    // 0.6 and part 5 gives 1. The division needs 5.f, since whole numbers would give 0 for the
    // first five parts.
    for (int part = 0; part <= 5; part++) {
        scrollTo(list, {0, part / 5.f});
        pass(0.1f);
        look(join("shop ", part));
    }
    press("UI_ShopWindow/Panel/TabPanel/MoonCardButton");
    look("shop cards");
    // The shelf's node name is written beside the enum value because the two don't agree
    // everywhere: zhuangbeixiang belongs to the node zhuangBeiXiang. A name derived from the enum
    // would miss that shelf.
    constexpr std::pair<E_ShopIndex, const char*> places[] = {{E_ShopIndex::meirishangdian, "meirishangdian"},
                                                              {E_ShopIndex::zhuangbeixiang, "zhuangBeiXiang"},
                                                              {E_ShopIndex::baoshixiang, "baoshixiang"},
                                                              {E_ShopIndex::yuanbao, "yuanbao"},
                                                              {E_ShopIndex::tongqian, "tongqian"}};
    for (auto [place, shelf] : places) {
        // Going back to the same other shelf first makes each jump a real one. Without it a shelf
        // still in view from the jump before could pass although GotoShopIndex had done nothing.
        UI_ShopWindow::pInit->GotoShopIndex(E_ShopIndex::zhangjielibao);
        UI_ShopWindow::pInit->GotoShopIndex(place);
        pass(1.2f);
        // A jump is right when the shelf's y lies within 5 units of the viewport's. Scrolling
        // takes time, hence the 1.2 seconds before this check.
        EXPECT_NEAR(findRoot(shelves + shelf).place().y, list["Viewport"].place().y, 5) << shelf;
    }
}

TEST_F(Shopping, TheFirstGoodIsFreeThenForAnAdvert) {
    enter();
    bring("meirishangdian");
    // The prize is read before the first purchase, so both purchases are measured against the same
    // gift: once its count after the free one, twice after the advert.
    ItemVo gift = ShopProxy::shopUIData_DailyList()[0].prize();
    int before = purseOf(me, gift);
    press(daily + "Item0/ClickImage");
    EXPECT_EQ(purseOf(me, gift), before + gift.count);
    closeRewards();
    EXPECT_EQ(words(daily + "Item0/Price/Num"), "广告免费");
    host::Texts counted;
    // Offered only after the free purchase, so that what is recorded belongs to the advert. The
    // handler writes to a local variable and is therefore withdrawn right after the press.
    host::offer("onEvent", [&](auto& event) {
        counted = event;
        return "";
    });
    press(daily + "Item0/ClickImage");
    host::offer("onEvent", {});
    EXPECT_EQ(counted, host::Texts({"ClickAD", "ClickAD_YuanBao", "1"}));
    EXPECT_EQ(purseOf(me, gift), before + 2 * gift.count);
    closeRewards();
    EXPECT_FALSE(shows(daily + "Item0/Tips"));
}

TEST_F(Shopping, AGoodIsPaidOnceByWhoCanAndConfirms) {
    own(cash, 2000);
    own(gold, 5000);
    enter();
    bring("meirishangdian");
    std::string asked = daily + "Item3/ClickImage";
    auto good = ShopProxy::shopUIData_DailyList()[3];
    // What the fourth good costs may be gold or cash. The test follows either: purse refers to the
    // matching number, and the shelf it expects to be led to is chosen by the same flag.
    bool forGold = EnumShopCost(good.Mo().costType) == EnumShopCost::Gold;
    int& purse = forGold ? me.baseInfo.gold : me.baseInfo.cash;
    // Leaves the player exactly 7 short and keeps the real sum in owned. For a price of 100 the
    // purse holds 93, and the dialog has to name the missing 7 between the brackets of its text
    // markup. This changes the client's number alone; news lets the windows show it.
    int owned = std::exchange(purse, good.Mo().costNum - 7);
    news();
    pass(0.1f);
    press(asked);
    look("missing");
    EXPECT_NE(words("UI_RequiresItemDialogWindow/Panel/ContentText").find(">7<"), std::string::npos);
    press("UI_RequiresItemDialogWindow/Panel/GoButton");
    pass(1);
    EXPECT_TRUE(spotOf(findRoot(shelves + (forGold ? "tongqian/Box0" : "yuanbao/Item0") + "/BuyButton")))
        << "it leads to the shelf that sells it";
    // The full sum comes back before the purchase proper, so the client's number again agrees with
    // what the server has for this player.
    purse = owned;
    news();
    pass(0.1f);
    bring("meirishangdian");
    press(asked);
    look("confirm");
    const std::string buy = "UI_ShopWindow/Panel/BuyItemPanel/BuyItemPanel/BuyButton";
    // Two ways of leaving the question open follow: closing the shop, and moving to another shelf.
    // After each one the panel must be gone, and the good is pressed again to bring up a new
    // question.
    closeWindow("UI_ShopWindow");
    openWindow("UI_ShopWindow");
    pass(0.6f);
    EXPECT_FALSE(shows(buy)) << "who left without an answer isn't asked again";
    press(asked);
    goToShop(E_ShopIndex::meirishangdian);
    pass(1.2f);
    EXPECT_FALSE(shows(buy)) << "nor is who went to another shelf";
    press(asked);
    // tap instead of press, because the answer has to stay outstanding until exchangeAll. In
    // between, the second tap must be refused, or the good would be paid for twice.
    ASSERT_TRUE(tap(buy));
    pass(0.6f);
    EXPECT_FALSE(tap(buy)) << "until the server has answered";
    exchangeAll();
    // The price has gone once. With 5000 owned and a price of 100, 4900 remain; 4800 would mean
    // that the second tap had counted too.
    EXPECT_EQ(purse, owned - good.Mo().costNum);
    closeRewards();
    EXPECT_TRUE(shows(daily + "Item3/duigou"));
}

TEST_F(Shopping, OneBoxOpensWithAKeyAndTenForCash) {
    own(cash, 2000);
    own(gemKey, 1);
    enter();
    bring("baoshixiang");
    press(gemBox + "Tips");
    look("chances");
    press("UI_ShopWindow/Panel/GailvPanel/CloseButton");
    // The label reads what one owns over what one box takes, so with one key it is 1/1.
    EXPECT_EQ(words(gemBox + "BuyOneButton/NumText"), join(me.store.items.get(gemKey), "/1"));
    // Both numbers are taken before the first box. Cash must stay the same after the box that is
    // opened with the key, and the gems are compared at the very end, after both purchases.
    int owned = me.baseInfo.cash;
    size_t gems = me.store.gemStore.size();
    press(gemBox + "BuyOneButton");
    pass(0.8f);
    look("box opens");
    pass(1.5f);
    look("box");
    // The prize window has to show the gem chest, and in its opened state. This is checked 2.3
    // seconds after the press, when the opening is over.
    EXPECT_EQ(nameOf(findRoot("UI_BoxRewardShowWindow/AnimatorPanel/OpenBox1").picture()), "OpenJadeChest");
    press("UI_BoxRewardShowWindow/Panel/OnePanel/Item0/ClickImage");
    EXPECT_TRUE(isOpen("UI_EquipmentInfoWindow")) << "a prize tells what it is";
    goBack();
    press("UI_BoxRewardShowWindow/Panel/ClickImage");
    EXPECT_EQ(me.baseInfo.cash, owned);
    press(gemBox + "BuyTenButton");
    // The cash is gone as soon as the press has been answered, long before the ten prizes are
    // turned up. That takes up to 17 seconds more.
    EXPECT_EQ(me.baseInfo.cash, owned - config().shop_box[1].cost_ten);
    pass(3);
    look("ten turn");
    pass(14);
    look("ten");
    // child(9) is the tenth prize, so this also shows that the last one has been turned up and
    // takes a tap.
    ASSERT_TRUE(tap(findRoot("UI_RewardShowWindow/Panel/ParentPanel").child(9)["Icon/ClickImage"]));
    EXPECT_TRUE(isOpen("UI_EquipmentInfoWindow"));
    goBack();
    press("UI_RewardShowWindow/Panel/ClickImage");
    EXPECT_FALSE(isOpen("UI_RewardShowWindow"));
    // One gem from the single box and ten from the others make 11.
    EXPECT_EQ(me.store.gemStore.size(), gems + 11);
}

TEST_F(Shopping, EachButtonTakesWhatStandsOnIt) {
    own(cash, 90000);
    own(supplyKey, 2);
    enter();
    openWindow("UI_BuyTiliWindow");
    const std::string stamina = "UI_BuyTiliWindow/Panel/Buy/Button";
    // A row names a button, the label on it that states the price, and what is paid with; cash
    // unless said otherwise. The stamina button comes first because its window stands open in
    // front of the shop and is closed at the end of that row.
    struct {
        std::string button, price;
        int currency = cash;
    } rows[] = {{stamina, "/CostText"},
                {shelves + "sjunbei/BuyOneButton", "/NumText"},
                {shelves + "sjunbei/BuytTenButton", "/NumText"},
                {shelves + "zhuangBeiXiang/Box1/BuyOneButton", "/NumText"},
                {shelves + "tongqian/Box2/BuyButton", "/Price/Num"},
                {shelves + "bujixiang/Box0/BuyButton", "/NumText", supplyKey}};
    for (auto& row : rows) {
        auto owned = [&] { return row.currency == cash ? me.baseInfo.cash : me.store.items.get(row.currency); };
        const int before = owned();
        // Some labels put an X before the number: X300 becomes 300. starts_with gives 0 or 1,
        // which is just the length to remove, so labels without the X stay whole.
        std::string_view price = words(row.button + row.price);
        price.remove_prefix(price.starts_with('X'));
        // Read before the press, since a purchase may change the label. atoi gives 0 for text
        // without a number, and the check for more than 0 below keeps such a label from agreeing
        // with a purchase that took nothing.
        const int stated = std::atoi(std::string(price).c_str());
        press(row.button);
        EXPECT_GT(stated, 0) << row.button;
        EXPECT_EQ(owned(), before - stated) << row.button;
        // Which window shows the prize differs from row to row, so each one that could stand
        // before the next button is closed.
        for (auto prize : {"UI_BuyTiliWindow", "UI_GetRewardWindow", "UI_BoxRewardShowWindow", "UI_RewardShowWindow"})
            closeWindow(prize);
    }
}

TEST_F(Commerce, WhoTapsOnWhileBoxesOpenSeesTheLastPrize) {
    const ItemVo coins{.count = 5, .typeId = int(EnumItemType::Gold)};
    // One box and ten boxes use different windows, and each of them is tried with taps and with
    // the back key: four runs in all.
    for (auto [window, boxes] : {std::pair{"UI_BoxRewardShowWindow", 1}, {"UI_RewardShowWindow", 10}})
        for (bool byKey : {false, true}) {
            SCOPED_TRACE(join(window, byKey ? ", back key" : ", taps"));
            reveal(Items(boxes, coins), pictureOf("WoodChest"));
            Obj panel = findRoot(window)["Panel"];
            Obj last = boxes == 1 ? panel["OnePanel"] : panel["ParentPanel"].child(boxes - 1)["Icon"];
            int seen = 0;
            // Input comes in every frame, as fast as it can. The limit of 600 frames, ten seconds
            // at 60 a second, ends the loop if the window doesn't close, and the check after it
            // then fails.
            for (int frame = 0; frame < 600 && isOpen(window); frame++) {
                const Point at{canvas.x / 2, canvas.y - 130};
                if (byKey)
                    handle({.kind = Input::keyDown, .key = Key::back});
                else
                    handle({.kind = Input::press, .at = at}), handle({.kind = Input::release, .at = at});
                pass(1 / 60.f);
                seen += last.visible();
            }
            EXPECT_FALSE(isOpen(window));
            // Frames last a 60th of a second, so 48 to 72 of them are 0.8 to 1.2 seconds. Hurrying
            // on may skip the opening, but the last prize has to stay for about a second, neither
            // flashing by nor holding the player up.
            EXPECT_GE(seen, 48) << "frames";
            EXPECT_LE(seen, 72) << "frames";
        }
}

TEST_F(Shopping, WhoCantPayGetsNothing) {
    enter();
    const size_t gems = me.store.gemStore.size();
    bring("zhuangBeiXiang");
    me.baseInfo.cash = 99999;  // the server knows better
    // The client believes in its 99999 and sends the request, so the refusal comes from the
    // server. The second round presses the same button in whatever state the first refusal has
    // left it.
    for (int refused = 1; refused <= 2; refused++) {
        press(shelves + "zhuangBeiXiang/Box1/BuyTenButton");
        EXPECT_FALSE(isOpen("UI_RewardShowWindow"));
    }
    bring("baoshixiang");
    // Now the client itself knows that the purse is empty. The gems counted at the start must be
    // unchanged after both kinds of refusal.
    me.baseInfo.cash = 0;
    press(gemBox + "BuyTenButton");
    EXPECT_EQ(me.store.gemStore.size(), gems);
}

// Its state is shown anew only every 11th frame.
TEST_F(Shopping, GoldIsPaidForOnlyOnceItsPriceIsSeen) {
    own(cash, 100);
    enter();
    bring("tongqian");
    const std::string button = shelves + "tongqian/Box0/BuyButton";
    Info_PrivateState& state = me.privateState;
    state.goldShopReceived = {1}, state.goldShop_GuangGaoNum = 1;  // the free one and the one for an advert
    // The cooldown starts now, so the label shows a time with a colon instead of a price.
    state.goldShop_CoolDownTs_1 = serverNow();
    news();
    pass(0.1f);
    EXPECT_NE(words(button + "/Price/Num").find(':'), std::string_view::npos) << "it counts down";
    // A minute less ends the countdown in the data, but the label still shows the time. A tap at
    // this moment would spend cash on a price that nobody has read, so it has to be refused.
    state.goldShop_CoolDownTs_1 -= 60;
    EXPECT_FALSE(tap(button)) << "one sees no price yet";
    // At 60 frames a second this is 18 frames, more than the 11 between two showings, so the price
    // of 40 is there before the next tap.
    pass(0.3f);
    EXPECT_EQ(words(button + "/Price/Num"), "40");
    ASSERT_TRUE(tap(button));
    // A request under way is the proof that this tap was accepted. The test doesn't wait for the
    // answer.
    EXPECT_TRUE(httpHelper().busy());
}

TEST_F(Commerce, TheChapterThatIsShownIsBought) {
    for (int gate : {11002, 11003})
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = gate, .seconds = 200})));
    hearNews();
    own(cash, 5000);
    openWindow("UI_ShopWindow");
    pass(0.1f);
    const std::string gift = shelves + "zhangjielibao/";
    // Both ids are taken before the purchase, so the checks below don't depend on what the list
    // holds afterwards. The gates won here and in SetUp provide the three gifts this needs.
    int second = ShopProxy::ShopUIData_GateGiftList()[1].typeId;
    int third = ShopProxy::ShopUIData_GateGiftList()[2].typeId;
    press(gift + "Right");
    EXPECT_EQ(words(gift + "TitleText"), config().shop_gategift[second].name);
    press(gift + "BuyButton");
    closeRewards();
    EXPECT_EQ(me.privateState.gateGiftReceived, std::vector{second});
    // The gift that was bought makes room for the next one without another press on Right.
    EXPECT_EQ(words(gift + "TitleText"), config().shop_gategift[third].name);
    closeWindow("UI_ShopWindow");
    openWindow("UI_ShopWindow");
    pass(0.1f);
    EXPECT_EQ(words(gift + "TitleText"), config().shop_gategift[third].name) << "it opens with what was seen last";
}

TEST_F(Commerce, MoneyBuysCashAndCards) {
    offerStandInHost();
    // What the host reports goes to the same entry that the game uses, so the whole way from the
    // button through payment to delivery is covered.
    host::listen(CorvidGameSDK::OnSDKCallBack);
    openWindow("UI_ShopWindow");
    // Buys one item for money and closes its reward. The wait for the scrolling shelf is harmless
    // for the card, whose panel doesn't lie in the list. A failed ASSERT inside ends this lambda
    // alone.
    auto buy = [&](const std::string& item) {
        pass(0.6f);
        Obj list = findRoot("UI_ShopWindow/Panel/ScrollView");
        scrollTo(list, list["Viewport/Content/yuanbao"], 0);
        pass(0.1f);
        ASSERT_TRUE(tap(item + "/BuyButton"));
        // The payment isn't finished within the tap. Each round gives the host a millisecond of
        // real time and the game one frame, for up to 3000 rounds: at least 3 real seconds and 50
        // of game time.
        for (int i = 0; i < 3000 && !isOpen("UI_GetRewardWindow"); i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            pass(1 / 60.f);
        }
        closeRewards();
    };
    const std::string pack = shelves + "yuanbao/Item1", card = "UI_ShopWindow/Panel/MoonCardPanel/ziyuanyueka";
    int before = me.baseInfo.cash;
    EXPECT_TRUE(findRoot(pack + "/zhekou").active());
    buy(pack);
    // Item1 stands for entry 2 of shop_cash. Its first purchase counts double: an entry of 100
    // adds 200.
    EXPECT_EQ(me.baseInfo.cash, before + 2 * firstOf(config().shop_cash[2].reward).count);
    EXPECT_FALSE(findRoot(pack + "/zhekou").active()) << "only the first one counts double";
    press("UI_ShopWindow/Panel/TabPanel/MoonCardButton");
    buy(card);
    EXPECT_TRUE(shows(card + "/Yishengxiao"));
    EXPECT_FALSE(shows(card + "/BuyButton"));
    // Offers to the host outlast the window and the test, so they are taken back for the tests
    // that follow.
    for (auto method : {"OnLogin", "OnLogout", "OnGuanggao", "doAction", "paySDK"}) host::offer(method, {});
}

// Its prizes for steps whose free ones were taken long ago can be claimed now.
TEST_F(Commerce, ABoughtPassShowsWhatItHasUnlocked) {
    const std::string page = "UI_AllActiveWindow/Panel/Content/Tongguanwendie/";
    const ActiveProc::ZhangLing_UI& gates = ActiveProc::passOf(E_SubFunUnlockType::Gate_BattleBass);
    // Wins the gates of the first nine steps and takes their free prizes. Nothing waits there any
    // more until the pass is bought; then their paid prizes do, and the list has to show the first
    // step again.
    for (int i = 0; i < 9; i++) {
        const sm_activity_battlepass& step = gates.rewards()[i];
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = step.typeId, .seconds = 200})));
        ASSERT_TRUE(resultOf(ActiveProc::BattlePass_DrawReward(step.id)));
    }
    hearNews();
    // Reports success from within the call, with the order that pay has just made as its data. The
    // game thus hears of the payment before paySDK has returned.
    host::offer("paySDK", [&](auto&) {
        SDKCallBack::init({.action = "paySuccees", .data = join(pay(int(Product::gatePass)))});
        return "";
    });
    open<UI_AllActiveWindow>(E_FunUnlockType::Experience, E_SubFunUnlockType::Gate_BattleBass);
    pass(0.6f);
    press(page + "BuyButton", 1);
    press("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_TRUE(spotOf(findRoot(page + "ScrollView/Viewport/Content").child(0)["GetButton"]));
    look("bought pass");
    host::offer("paySDK", {});
}

// Some channels report a payment seconds after their form has closed.
TEST_F(Commerce, APassThatWasPaidForDoesntOpenOverAFight) {
    int opened = 0;
    // A counter takes the place of what would show the pass. It refers to a local variable, so the
    // hook is emptied at the end of the test.
    SDKCallBack::showPass = [&](auto) { opened++; };
    // A bare root with this name is enough for the game to believe that a fight is going on.
    Obj fight = makeRoot("UI_BattleMainWindow");
    SDKCallBack::init({.action = "paySuccees", .data = join(pay(int(Product::gatePass)))});
    EXPECT_FALSE(isOpen("UI_WaitingForWindow")) << "he couldn't steer below it";
    exchangeAll();
    pass(1);
    // Delivery doesn't wait for the fight to end: the pass is already the player's, and only its
    // announcement is held back.
    EXPECT_GT(me.privateState.battlePass_gate_cost_ts, 0);
    EXPECT_EQ(opened, 0);
    EXPECT_FALSE(isOpen("UI_CueDialog"));
    // With the fight gone, the announcement that was held back comes by itself within a second,
    // and just once.
    fight.destroy();
    pass(1);
    EXPECT_EQ(opened, 1);
    EXPECT_TRUE(isOpen("UI_CueDialog"));
    SDKCallBack::showPass = {};
}

TEST_F(Commerce, ALatePaymentDoesntEndTheNextPlayersGame) {
    // The order is made while the first player is signed in and reported after dev-2 has taken
    // over, so it belongs to somebody who is no longer playing.
    const std::string order = join(pay(int(Product::gatePass)));
    ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-2", 1, "阿渡")));
    SDKCallBack::init({.action = "paySuccees", .data = order});
    // Twelve rounds of answers and seconds, so that a dialog that comes late is noticed too. Its
    // text is printed if the test fails.
    for (int second = 0; second < 12; second++) exchangeAll(), pass(1);
    EXPECT_FALSE(isOpen("UI_CueDialog")) << words("UI_CueDialog/Panel/ContentText");
}

// The channel takes the amount, and the server delivers by the number.
TEST_F(Commerce, ForMoneyOneGetsWhatThePriceStandsOn) {
    std::string ordered;
    host::offer("paySDK", [&](auto& texts) {
        auto what = fromJson<CorvidGamePayData>(texts[0]);
        // Keeps product and amount of the order as one text. It isn't cleared between the rows,
        // but as each row has another product, the order of an earlier one can't match.
        ordered = join(what.productid, " for ", what.amount);
        // Ends each payment as a failure. Nothing is bought, so the buttons of the later rows are
        // still there.
        SDKCallBack::init({.action = "payFaill"});
        return "";
    });
    using enum E_SubFunUnlockType;
    const std::string cards = "UI_ShopWindow/Panel/MoonCardPanel/", hub = "UI_AllActiveWindow/Panel/Content/";
    // Cards lie in the shop window that is already open, so their page stays None. The passes name
    // the page of the hub that has to be opened before their button can be pressed.
    struct {
        Product product;
        std::string button, price;
        E_SubFunUnlockType page = None;
    } rows[] = {{Product::monthCard, cards + "ziyuanyueka/BuyButton", "/Text"},
                {Product::honourCard, cards + "tequanyueka/BuyButton", "/Text"},
                {Product::gatePass, hub + "Tongguanwendie/BuyButton", "/NumText", Gate_BattleBass},
                {Product::pointPass, hub + "Wudaolicheng/BuyButton", "/NumText", ActivePoint_BattlePass},
                {Product::staminaPass, hub + "Xiuxingzhilu/BuyButton", "/NumText", Tili_BattleBass}};
    openWindow("UI_ShopWindow");
    press("UI_ShopWindow/Panel/TabPanel/MoonCardButton");
    for (auto& row : rows) {
        if (row.page != None) open<UI_AllActiveWindow>(E_FunUnlockType::Experience, row.page);
        press(row.button);
        const int yuan = config().shop[int(row.product)].price;
        EXPECT_EQ(ordered, join(int(row.product), " for ", yuan));
        EXPECT_NE(words(row.button + row.price).find(join(yuan)), std::string_view::npos) << row.button;
    }
    host::offer("paySDK", {});
}

// The server counts it for tasks.
TEST_F(Commerce, AnAdvertIsReportedWhenItWasSeenToTheEnd) {
    // The host accepts the call and says nothing, which leaves it to the test to report how the
    // advert ended.
    host::offer("OnGuanggao", [](auto&) { return ""; });
    for (std::string how : {"PlayAdCancel", "PlayAdSuccess"}) {
        Answer<> seen = SDKCallBack::GuangGao();
        SDKCallBack::init({.action = "guanggaoCalback", .data = how});
        // In both cases the one who asked gets an answer, so a cancelled advert doesn't leave him
        // waiting. The cancelled one comes first: after it no request may be under way, whereas
        // the success leaves one behind.
        EXPECT_FALSE(seen.open());
        EXPECT_EQ(httpHelper().busy(), how == "PlayAdSuccess");
    }
    host::offer("OnGuanggao", {});
}

TEST_F(Commerce, StaminaForAnAdvertWantsItSeenToTheEnd) {
    std::string seen;
    host::offer("OnGuanggao", [&](auto&) {
        SDKCallBack::init({.action = "guanggaoCalback", .data = seen});
        return "";
    });
    openWindow("UI_BuyTiliWindow");
    int before = me.CurTili();
    for (auto how : {"PlayAdCancel", "PlayAdSuccess"}) {
        // This looks back at the round before: in the second round it proves that the cancelled
        // advert gave nothing. What the finished one gives is checked after the loop.
        EXPECT_EQ(me.CurTili(), before);
        seen = how;
        press("UI_BuyTiliWindow/Panel/Free/Button");
    }
    EXPECT_GT(me.CurTili(), before);
    host::offer("OnGuanggao", {});
}

TEST_F(Commerce, TasksAndSignInPay) {
    const std::string hub = "UI_AllActiveWindow/Panel/Content/", missions = hub + "Misson/Panel/";
    // Opened now, for the check further down that its gate button carries no mark.
    openWindow("UI_BottomTabWindow");
    struct {
        E_TaskCmd task;
        const char* costsNothing;
    } shopping[] = {{E_TaskCmd::ShopBuy, "meirishangdian/Item0/ClickImage"},
                    {E_TaskCmd::BoxOpen, "zhuangBeiXiang/Box0/FreeButton"}};
    for (auto [what, costsNothing] : shopping) {
        open<UI_AllActiveWindow>(E_FunUnlockType::ActiveTask, E_SubFunUnlockType::DailyTask);
        pass(0.5f);
        look("missions");
        // The task is found in the tables by type and command, and then in the list by its
        // description, because a row's place there needn't follow the tables.
        auto wanted = std::ranges::find_if(config().activeTask, [what = what](auto& task) {
            return Enum_TaskType::DailyTask == task.type && task.cmd == int(what);
        });
        Obj tasks = findRoot(missions + "ScrollView/Viewport/Content");
        for (int i = 0; i < tasks.count(); i++)
            if (tasks.child(i)["DescText"].words() == wanted->des) {
                scrollTo(findRoot(missions + "ScrollView"), tasks.child(i), 0);
                pass(0.1f);
                ASSERT_TRUE(tap(tasks.child(i)["GoButton"]));
            }
        // The button leads away from the hub. Had no row matched the description, nothing would
        // have been tapped and the hub would still be open, so this catches that case too.
        EXPECT_FALSE(isOpen("UI_AllActiveWindow"));
        pass(2);
        look(join("shop for ", wanted->des));
        EXPECT_TRUE(spotOf(findRoot(shelves + costsNothing))) << "it leads to what costs nothing";
    }
    EXPECT_FALSE(shows("UI_BottomTabWindow/Buttons/GateButton/Tips")) << "the lobby's own buttons tell what waits";
    open<UI_AllActiveWindow>(E_FunUnlockType::ActiveTask, E_SubFunUnlockType::DailyTask);
    press("UI_AllActiveWindow/Panel/Bottom/SignIn7DayButtoon");
    look("sign in");
    EXPECT_FALSE(shows(hub + "Misson"));
    press(hub + "SignIn7Day/Center/Day1/ClickImage");
    closeRewards();
    EXPECT_TRUE(shows(hub + "SignIn7Day/Center/Day1/Already"));
    press("UI_AllActiveWindow/Panel/Bottom/SignInNewPlayerButton");
    press(hub + "SignInNewPlayer/Center/Day1/ClickImage");
    closeRewards();
    // Two days of 86400 seconds earlier makes this the third day. Tab 3 is therefore chosen at
    // first, 1 can be looked back at, and 4 isn't there yet.
    me.task.day7_startTs -= 2 * 86400;
    open<UI_AllActiveWindow>(E_FunUnlockType::Happy_7Day, E_SubFunUnlockType::Day7_Happy);
    pass(0.5f);
    look("carnival");
    const std::string days = hub + "7Day/Panel/TabPanel/";
    EXPECT_TRUE(shows(days + "3/Active/Select")) << "today's tasks come first";
    auto shown = [&] { return words(hub + "7Day/Panel/ScrollView/Viewport/Content/Prefab/DescText"); };
    // A copy, because shown returns a view of the label's text, and the next press changes that
    // label.
    std::string todays(shown());
    press(days + "1/Active");
    EXPECT_NE(shown(), todays) << "each day has its own tasks";
    EXPECT_TRUE(shows(days + "1/Active/Select"));
    EXPECT_FALSE(shows(days + "3/Active/Select"));
    EXPECT_FALSE(shows(days + "4/Active")) << "that day hasn't come";
    openWindow("UI_TaskInfoWindow");
    pass(0.5f);
    look("main task");
    press("UI_TaskInfoWindow/Panel/GetButton");
    closeRewards();
    openWindow("UI_OnlineRewardsWindow");
    pass(0.5f);
    look("online");
}

TEST_F(Commerce, AllTasksOfTheOpenTabAreClaimedAtOnce) {
    const std::string missions = "UI_AllActiveWindow/Panel/Content/Misson/Panel/";
    // 5000 kills are enough for a weekly task, which the 600 from SetUp aren't relied on for.
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = 11001, .seconds = 900, .killed = 5000})));
    hearNews();
    open<UI_AllActiveWindow>(E_FunUnlockType::ActiveTask, E_SubFunUnlockType::DailyTask);
    // The weekly tab is opened before claiming, and the daily tasks are left with prizes of their
    // own. The last check returns to them: claiming must not have reached beyond the open tab.
    press(missions + "ZhouChangButton");
    press(missions + "YijianButton");
    closeRewards();
    EXPECT_GT(me.task.weekTaskPoint, 0) << "for 5000 monsters";
    press(missions + "Top/Box0/ClickImage");
    closeRewards();
    // Once everything in this tab has been taken, the button must no longer accept a tap.
    EXPECT_FALSE(tap(missions + "YijianButton"));
    press(missions + "RichangButton");
    EXPECT_TRUE(shows(missions + "ScrollView/Viewport/Content/Prefab/GetButton")) << "today's are still there";
}

// What can be claimed stands first.
TEST_F(Commerce, TasksAreSeenFromTheFirstOneOn) {
    const std::string missions = "UI_AllActiveWindow/Panel/Content/Misson/Panel/";
    Obj list;
    auto openHub = [] { open<UI_AllActiveWindow>(E_FunUnlockType::ActiveTask, E_SubFunUnlockType::DailyTask); };
    openHub();
    pass(0.5f);
    list = findRoot(missions + "ScrollView");
    toTheLast(list);
    press(missions + "ZhouChangButton");
    EXPECT_EQ(scrolled(list).y, 0) << "in the other tab";
    // The list is left at its end before the window closes. The handle found at the first opening
    // is read again afterwards, which needs closeWindow to keep the window's nodes.
    toTheLast(list);
    closeWindow("UI_AllActiveWindow");
    openHub();
    pass(0.5f);
    EXPECT_EQ(scrolled(list).y, 0) << "when he comes back";

    const std::string carnival = "UI_AllActiveWindow/Panel/Content/7Day/Panel/";
    // Makes this the third day, so that there is an earlier tab to change to.
    me.task.day7_startTs -= 2 * 86400;
    open<UI_AllActiveWindow>(E_FunUnlockType::Happy_7Day, E_SubFunUnlockType::Day7_Happy);
    pass(0.5f);
    list = findRoot(carnival + "ScrollView");
    toTheLast(list);
    press(carnival + "TabPanel/1/Active");
    EXPECT_EQ(scrolled(list).y, 0) << "on another of the first seven days";
}

TEST_F(Commerce, PassesAndPacksAreInTheHub) {
    own(cash, 1000);
    const std::string hub = "UI_AllActiveWindow/Panel/";
    open<UI_AllActiveWindow>(E_FunUnlockType::Experience, E_SubFunUnlockType::Gate_BattleBass);
    pass(0.5f);
    look("pass gates");
    const std::string step = hub + "Content/Tongguanwendie/ScrollView/Viewport/Content/Prefab";
    press(step + "/GetButton");
    closeRewards();
    EXPECT_TRUE(shows(step + "/Already"));

    const ActiveProc::ZhangLing_UI& season = ActiveProc::passOf(E_SubFunUnlockType::ActivePoint_BattlePass);
    const int waiting = 12;
    // season.points is a pointer to a member and tells which of the player's numbers counts for
    // this pass. It is set to what the step at index 17 asks for, so steps 0 to 17 are reached.
    me.privateState.*season.points = season.rewards()[waiting + 5].typeId;
    // The free prizes of steps 0 to 11 are marked as taken. The first one that waits is then
    // child(12), well down the list, and the page has to scroll there by itself.
    for (int i = 0; i < waiting; i++)
        me.privateState.battlePassRewardReceived.push_back(ActiveProc::claimOf(season.rewards()[i], 1));
    UI_AllActiveWindow::pInit->SelectContent(E_SubFunUnlockType::ActivePoint_BattlePass);
    pass(0.8f);
    Obj steps = findRoot(hub + "Content/Wudaolicheng/ScrollView/Viewport/Content");
    EXPECT_TRUE(spotOf(steps.child(waiting)["GetButton"])) << "it opens at the prize that waits";
    struct {
        E_SubFunUnlockType tab;
        const char* content;
    } others[] = {{E_SubFunUnlockType::ActivePoint_BattlePass, "Wudaolicheng"},
                  {E_SubFunUnlockType::Tili_BattleBass, "Xiuxingzhilu"},
                  {E_SubFunUnlockType::LimitTsSale, "LimitedTimeShop"},
                  {E_SubFunUnlockType::AccumulateRecharge, "AccumulateRecharge"}};
    for (auto [tab, content] : others) {
        UI_AllActiveWindow::pInit->SelectContent(tab);
        pass(0.8f);
        look(content);
        EXPECT_TRUE(shows(join(hub, "Content/", content)));
        EXPECT_GT(findRoot(join(hub, "Content/", content, "/ScrollView/Viewport/Content")).count(), 5);
    }
    // The loop above has ended on another tab, so the one with the sale is chosen again before
    // buying from it.
    UI_AllActiveWindow::pInit->SelectContent(E_SubFunUnlockType::LimitTsSale);
    int before = me.baseInfo.cash;
    press(hub + "Content/LimitedTimeShop/ScrollView/Viewport/Content/Prefab/BuyButton");
    EXPECT_LT(me.baseInfo.cash, before);
    closeRewards();
}

TEST_F(Commerce, SkillsForTheTowerAreDrawnAnewForCash) {
    own(cash, 1000);
    openWindow("UI_ChallengeSkillWindow");
    // kept is a copy of the skill's name, so it can still be compared after the label has been
    // written anew. The press that follows locks this skill.
    const std::string passive = "UI_ChallengeSkillWindow/Panel/BeiDong/skill1", kept(words(passive + "/Name"));
    press(passive);
    int before = me.baseInfo.cash;
    // One round more than there are free draws. With 3 of them, rounds 0 to 2 are free, which the
    // check at the start of rounds 1 to 3 confirms; round 3 costs cash, which is checked after the
    // loop.
    for (int drawn = 0; drawn <= config().globalsettings.tower_daily_refreshChanceNum; drawn++) {
        EXPECT_EQ(me.baseInfo.cash, before) << drawn;
        pass(0.6f);
        ASSERT_TRUE(tap("UI_ChallengeSkillWindow/Panel/RefreshButton"));
        // The back key comes between the tap and its answer, the one moment at which the window
        // must not close.
        handle({.kind = Input::keyDown, .key = Key::back});
        EXPECT_TRUE(isOpen("UI_ChallengeSkillWindow")) << "what he pays for is still to come";
        exchangeAll();
        EXPECT_EQ(words(passive + "/Name"), kept) << "he has locked it";
    }
    EXPECT_LT(me.baseInfo.cash, before);
}

TEST_F(Commerce, WhatWaitsIsTakenWithATap) {
    // A payment, a challenge that was passed and damage to the world boss: these prepare prizes
    // for the windows below. They go straight through the proxies, without their own screens.
    ASSERT_TRUE(resultOf(PayProxy::PayDeliverGoods(pay(8006))));
    ASSERT_TRUE(resultOf(FightProxy::PassMainTZ(11001, 3, 0, 0)));
    ASSERT_TRUE(resultOf(FightProxy::WorldBoss_settle(25000)));
    const std::string hub = "UI_AllActiveWindow/Panel/Content/", boss = "UI_WordBossWindow", ranks = "UI_RankWindow",
                      tab = "UI_ChallengeWindow", topUp = "UI_FirstRechargeWindow", row = "/Viewport/Content/Prefab/";
    // way is appended to the window's name and skipped when empty. button is a whole path, because
    // the prize may lie in another window than the one that was opened, as with the world boss.
    struct {
        std::string window, way, button;
    } rows[] = {{"UI_AllActiveWindow", "", hub + "AccumulateRecharge/ScrollView" + row + "LingquButton"},
                {boss, "/btn_Prize", "UI_WordBossPrizeWindow/Panel/ScrollView" + row + "GetButton"},
                {ranks, "/Panel/RongyuButton", ranks + "/RongyuPanel/Panel/GetAllButton"},
                {tab, "/Entries/ZhuXianEntry/BGImage", tab + "/zhuXianListPanel/ScrollView" + row + "btnEnter_1"},
                {topUp, "", topUp + "/Panel/LingquButton"}};
    open<UI_AllActiveWindow>(E_FunUnlockType::Experience, E_SubFunUnlockType::Gate_BattleBass);
    // The first row opens the hub by name and has no way to press, so the right page is chosen
    // beforehand.
    UI_AllActiveWindow::pInit->SelectContent(E_SubFunUnlockType::AccumulateRecharge);
    for (auto& [window, way, button] : rows) {
        SCOPED_TRACE(button);
        openWindow(window);
        exchangeAll();
        pass(0.6f);
        if (!way.empty()) press(window + way);
        press(button);
        closeRewards();
        // Clears away what the row has opened, so that no window of it lies before the next
        // button.
        unloadWindows();
    }
}

TEST_F(Commerce, TheFirstTopUpLeadsToTheShop) {
    openWindow("UI_FirstRechargeWindow");
    pass(0.5f);
    look("first");
    press("UI_FirstRechargeWindow/Panel/QianwangButton");
    EXPECT_TRUE(isOpen("UI_ShopWindow"));
}

TEST_F(Commerce, APackOfTheMallIsSoldOnce) {
    own(cash, 1000);
    openWindow("UI_YuanBaoShopWindow");
    pass(0.5f);
    look("mall");
    press("UI_YuanBaoShopWindow/Panel/shop/ScrollView/Viewport/Content/Prefab/BuyButton");
    closeRewards();
    // The mark for a sold pack shows on the first row, the same one whose button was pressed.
    EXPECT_TRUE(shows("UI_YuanBaoShopWindow/Panel/shop/ScrollView/Viewport/Content/Prefab/Yishouqing"));
}

TEST_F(Commerce, TheWheelTurnsToWhatWasDrawn) {
    own(cash, 400);
    own(wheelPoint, 100);
    own(heroCard(4), 1);  // a newly won hero would open another window
    resultOf(HeroProxy::ResetUnlockHero(401));
    const std::string wheel = "UI_LuckTurntableWindow/Panel/";
    openWindow("UI_TopMessageWindow");
    openWindow("UI_LuckTurntableWindow");
    pass(0.5f);
    look("wheel");
    EXPECT_EQ(words(wheel + "btn_Start1/tip"), "本次免费");
    press(wheel + "btn_Start1");
    // One second in, the wheel is still turning and can't be left. After 1.5 more the prize is
    // there to be closed.
    pass(1);
    EXPECT_FALSE(tap(wheel + "btn_Close")) << "while it turns";
    look("wheel turns");
    pass(1.5f);
    closeRewards();

    // For ten draws ten tickets are missing.
    press(wheel + "btn_Start10");
    look("wheel tickets");
    const std::string bar = "UI_TopMessageWindow/TopBar/";
    // Reads the labels of the bar and not the player's numbers. The numbers may already hold the
    // prize while the labels must still keep it secret, so the two are compared only after the
    // rewards are closed.
    auto purse = [&] { return join(words(bar + "Yuanbao/Num"), ' ', words(bar + "Gold/Num")); };
    std::string before = purse();
    press("UI_CueDialog/Panel/ConfirmButton");
    pass(1);
    EXPECT_EQ(purse(), before) << "it would tell the prize while the wheel turns";
    pass(1.5f);
    // The free draw and the ten that followed make 11, which is also what opens the box pressed
    // below.
    EXPECT_EQ(me.privateState.lotteryNum, 11);
    closeRewards();
    pass(1);
    EXPECT_EQ(purse(), join(me.baseInfo.cash, ' ', me.baseInfo.gold)) << "it has arrived";
    press(wheel + "Top/Box0/ClickImage");
    closeRewards();
    press(wheel + "btn_GaiLv");
    look("wheel chances");
    press("UI_LuckTurntableWindow/LuckTurntableRulePanel/btn_Close");
    press(wheel + "btn_Buy");
    look("wheel exchange");
    press("UI_LuckTurntableWindow/ExchangePanel/ScrollView/Viewport/Content/Prefab/btnExchange");
    closeRewards();
    EXPECT_TRUE(shows("UI_LuckTurntableWindow/ExchangePanel/ScrollView/Viewport/Content/Prefab/Geted"));
    pass(1);
    look("wheel hero");
    press("UI_UnlockRoleWindow/ClickImage");
    press("UI_LuckTurntableWindow/ExchangePanel/btn_Close");

    // Without cash the missing tickets can't be bought. Confirming then has to close the wheel and
    // lead to the shop.
    me.baseInfo.cash = 0;
    press(wheel + "btn_Start10");
    press("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_FALSE(isOpen("UI_LuckTurntableWindow"));
    EXPECT_TRUE(isOpen("UI_ShopWindow"));
}

TEST_F(Commerce, CardsAreTurnedUntilTheirLinesPay) {
    own(cash, 60);
    const std::string window = "UI_XiyoufanfanleWindow/Panel/", board = window + "LotteryPanel/",
                      tickets = board + "BuyTicketPanel/";
    openWindow("UI_XiyoufanfanleWindow");
    pass(0.5f);
    press(board + "LotterButton");
    Obj price = findRoot(tickets + "BuyButton/Num");
    // Tickets cost 30, and the player has 60. One more makes two for 60, another makes three for
    // 90, which the color marks as too much, and one less leads back to what he can pay.
    constexpr std::tuple<const char*, const char*, const char*> rows[] = {
        {"AddButton", "60", "white"}, {"AddButton", "90", "lacking"}, {"DecButton", "60", "white"}};
    for (auto [button, cost, color] : rows) {
        press(tickets + button);
        EXPECT_EQ(price.words(), cost);
        EXPECT_EQ(price.node()->control.color, themeColor(color)) << cost;
    }
    look("cards tickets");
    press(tickets + "BuyButton");
    closeRewards();
    EXPECT_EQ(words(board + "Ticket/Num"), "2");

    // Together with the two just bought this makes 25, the most turns the loop below allows.
    own(cardTicket, 23);
    // Runs until the player's board number leaves 1, so until the first board is finished. How
    // many turns that takes depends on the draw; the ASSERT stops the test if 25 weren't enough. A
    // turn may pay for no line or for several, hence closeAllRewards.
    for (int turned = 1; me.privateState.flipCardNum_turnNum == 1; turned++) {
        ASSERT_LE(turned, 25);
        press(board + "LotterButton");
        pass(0.6f);
        closeAllRewards();
        if (turned == 14) look("cards half");
    }
    // On the new board the first block must be covered again.
    EXPECT_FALSE(shows(board + "Blocks/1/ItemPrefab"));
    look("cards new");
    press(window + "TabPanel/TaskButton");
    look("cards tasks");
    press(window + "TaskPanel/ScrollView/Viewport/Content/Prefab/GetButton");
    closeRewards();
    press(window + "TabPanel/RewardButton");
    look("cards exchange");
}

// Paid with stones, not with the fruits that the rest costs.
TEST_F(Commerce, RefiningStonesBuyAwakeningStones) {
    const std::string shop = "UI_XiyoufanfanleWindow/Panel/RewardPanel/";
    own(refineStone, 1100);
    // A single point of the other currency, there to prove that it isn't touched: the last check
    // still finds 1.
    own(cardPoint, 1);
    openWindow("UI_XiyoufanfanleWindow");
    press("UI_XiyoufanfanleWindow/Panel/TabPanel/RewardButton");
    Obj offer = findRoot(shop + "ScrollView/Viewport/Content").child(4);
    look("cards exchange stones");
    // Two exchanges in a row, and the offer counts down by one with each. The second tap of a
    // round has to be refused while the first is unanswered, or the count would drop by two.
    for (int left : {998, 997}) {
        EXPECT_TRUE(tap(offer["btnExchange"]));
        EXPECT_FALSE(tap(offer["btnExchange"])) << "while the server answers";
        exchangeAll();
        pass(0.6f);
        closeRewards();
        ASSERT_EQ(offer["exchangeCount"].words(), join("剩余兑换<color=#94d598>", left, "</color>次"));
    }
    // Two exchanges have brought 20 stones, so ten at a time.
    EXPECT_EQ(me.store.items.get(awakeningStone), 20);
    EXPECT_EQ(words(shop + "Tips/icon/txt_count"), "1");
}

TEST_F(Commerce, CompleteLinesWaitForWhoLeftTheGame) {
    // The cards are turned through the proxy with no window open, so their lines are complete but
    // unpaid, as if the game had been left before claiming.
    own(cardTicket, 25);
    while (!ActiveProc::filpCardLottery::isRefersh()) ASSERT_TRUE(resultOf(ActiveProc::FlipCardLottery_DrawReward()));
    openWindow("UI_XiyoufanfanleWindow");
    EXPECT_FALSE(isOpen("UI_TipsWindow")) << "nothing is claimed before the server has answered";
    exchangeAll();
    EXPECT_TRUE(isOpen("UI_TipsWindow"));
    closeAllRewards();
    // Claiming what was left has also moved the player on to the second board.
    EXPECT_EQ(me.privateState.flipCardNum_turnNum, 2);
}

TEST_F(Commerce, HonoursBelongToTheBoardThatIsShown) {
    const std::string window = "UI_RankWindow/Panel/", honours = "UI_RankWindow/RongyuPanel/";
    openWindow("UI_RankWindow");
    exchangeAll();
    press(window + "RongyuButton");
    look("honours");
    Obj rows = findRoot(honours + "Panel/ScrollView/Viewport/Content");
    EXPECT_GT(rows.count(), 0);
    press(honours + "Panel/CloseButton");

    // Opens the honours of one board, leaves them, changes the board and opens them again, all
    // while the answers to the first steps are still on their way.
    for (auto button : {window + "RongyuButton", honours + "Panel/CloseButton", window + "ZhanliButton",
                        window + "RongyuButton"}) {  // faster than the answers
        // The clock is moved by hand: a second lies between the taps, yet no frame runs in which
        // something else could happen.
        frameTime.now[int(Clock::real)] += 1;
        ASSERT_TRUE(tap(button)) << button;
    }
    // Round 0 looks before any answer is in; the other two let one more arrive each. The list must
    // stay empty throughout, because what comes first belongs to the board that was left. The
    // right rows appear after exchangeAll.
    for (int answers : {0, 1, 2}) {
        if (answers) awaitArrival(), runArrived();
        fillBehaviours();
        EXPECT_EQ(rows.count(), 0) << "those of the other board, after answer " << answers;
    }
    exchangeAll();
    pass(0.1f);
    EXPECT_GT(rows.count(), 0);

    press(honours + "Panel/CloseButton");
    press(window + "ZhuxianButton");
    pass(0.6f);
    // With no server the honours of this board can't be fetched, and the rows of the one before
    // must not stand in for them.
    server.reset();
    ASSERT_TRUE(tap(window + "RongyuButton"));
    exchangeAll();
    pass(0.1f);
    EXPECT_EQ(rows.count(), 0) << "not those of the other board";
    press(honours + "Panel/CloseButton");
    press(window + "Board/Top/Rank1");
    EXPECT_FALSE(isOpen("UI_PlayerInfoWindow")) << "it would stay dark";
    EXPECT_TRUE(tap(findRoot("UI_RankWindow").child(0))) << "beside the panel";
    pass(0.6f);
    EXPECT_FALSE(isOpen("UI_RankWindow"));
    faults.read();  // the server is gone
}

TEST_F(Commerce, EachBoardIsSeenFromItsBestOn) {
    openWindow("UI_RankWindow");
    exchangeAll();
    pass(0.6f);
    Obj others = findRoot("UI_RankWindow/Panel/Board/List");
    for (auto board : {"ZhanliButton", "ZhuxianButton"}) {
        toTheLast(others);
        press(join("UI_RankWindow/Panel/", board));
        EXPECT_EQ(scrolled(others).y, 0) << board;
    }
    // The second visit is the one that matters: the first has left the list at its end, and
    // opening the window again must bring it back to the top.
    for (int visit : {1, 2}) {
        openWindow("UI_WordBossRankWindow");
        exchangeAll();
        pass(0.6f);
        others = findRoot("UI_WordBossRankWindow/Panel/Board/List");
        EXPECT_EQ(scrolled(others).y, 0) << "the world boss's, at visit " << visit;
        toTheLast(others);
        closeWindow("UI_WordBossRankWindow");
    }
}

TEST_F(Commerce, ALateAnswerShowsNoOtherPlayer) {
    // Both requests use the same uid and differ in the name, so the uid can't tell the answers
    // apart. The first window closes before its answer comes.
    showPlayer({.uid = me.uid, .name = "甲"});
    closeWindow("UI_PlayerInfoWindow");
    showPlayer({.uid = me.uid, .name = "乙"});
    // Lets just one answer in, the one to the request that was given up. It must not be written
    // into the window that now waits for the second.
    awaitArrival(), runArrived();
    EXPECT_NE(words("UI_PlayerInfoWindow/Panel/NameText"), "甲");
    exchangeAll();
    EXPECT_EQ(words("UI_PlayerInfoWindow/Panel/NameText"), "乙");
}

TEST_F(Commerce, GatesTellWhatTheyHold) {
    const std::string lobby = "UI_BaseMainWindow/";
    for (auto window : {"UI_BaseMainWindow", "UI_TopMessageWindow"}) openWindow(window);
    exchangeAll();
    pass(1);
    look("lobby");
    press(lobby + "Guankayulan");
    look("gate preview");
    EXPECT_EQ(words("UI_GateRewardWindow/Panel/GateNum"), "3");
    goBack();

    // Chooses the gate that SetUp has won, since the boxes pressed next belong to it.
    tell(&UI_BaseMainWindow::SelectGateByGateId, 11001);
    press(lobby + "BoxPanel/Box1/ClickImage");
    closeRewards();
    // Box1 is recorded as 2: the window counts its boxes from 0, the record from 1. Two of the
    // three boxes remain, as the number on the button then says.
    EXPECT_EQ(me.gates.GateList.find(11001)->FirstReward, std::vector{2}) << "the box that was tapped";
    EXPECT_EQ(words(lobby + "ChapterBoxButton/Num"), "2") << "of the gate that was won";
    EXPECT_EQ(me.gates.CurrentGateId, 11001) << "the chosen one, which the server doesn't know yet";
    press(lobby + "ChapterBoxButton");
    look("gate boxes");
    // left is how many boxes remain after the press: one, then none. The window stays for the next
    // box and closes by itself after the last.
    for (int left = 1; left >= 0; left--) {
        press("UI_ChapterBoxlWindow/Panel/GetButton", 0.3f);
        EXPECT_FALSE(isOpen("UI_GetRewardWindow")) << "it would repeat what he has just read";
        EXPECT_GE(findRoot("UI_TipsWindow/Flights/Content").count(), 4) << "one sees where they go";
        EXPECT_TRUE(nameOf(findRoot("UI_ChapterBoxlWindow/Panel/BoxCurrent/Box").picture()).starts_with("Open"));
        look(join("chest opens ", left));
        pass(0.3f);
        EXPECT_EQ(isOpen("UI_ChapterBoxlWindow"), left > 0);
    }
    EXPECT_FALSE(shows(lobby + "ChapterBoxButton"));

    press(lobby + "SelectGateButton");
    const std::string gates = "UI_SelectGateWindow/Panel/";
    look("gates");
    int chosen = me.gates.CurrentGateId;
    // From the first gate the only way is down; from another one it goes up. Either way there is a
    // neighbour to choose.
    press(gates + (chosen == 11001 ? "DownButton" : "UpButton"));
    press(gates + "SelectButton");
    EXPECT_FALSE(isOpen("UI_SelectGateWindow"));
    EXPECT_NE(me.gates.CurrentGateId, chosen);
}

TEST_F(Commerce, ASweepPaysAtOnce) {
    for (int gate : {11002, 11003, 11004})
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = gate, .seconds = 200})));
    hearNews();
    openWindow("UI_BaseMainWindow");
    pass(1);
    int stamina = me.CurTili();
    press("UI_BaseMainWindow/SaodangButton");
    EXPECT_EQ(me.CurTili(), stamina - config().globalsettings.sweep_cost_tili);
    EXPECT_TRUE(isOpen("UI_GetRewardWindow"));
}

// Its first reply came after the game had given up waiting, and the player has stayed in the lobby.
TEST_F(Commerce, APaidFightBeginsThoughNothingIsLeftForAnother) {
    // Replaces the scenes with a single empty one, so that changing levels loads nothing. Being
    // static, the list outlives the test body.
    static const Scene scenes[] = {{"1Login", [] {}}};
    useScenes(scenes);
    const int tower = config().globalsettings.TowerGateId;
    // Records the unlocking of this feature by hand, so that its entry can be pressed.
    me.privateState.funUnlockRecord_2.push_back(int(E_FunUnlockType::YaoWuChongXian));
    struct {
        FightGate_StartInfo fight;
        std::string window, button;
    } rows[] = {{{11001, 0, E_FightModel::MainPlot}, "UI_BaseMainWindow", "/StartButton"},
                {{tower, 1, E_FightModel::Tower}, "UI_ChallengeWindow", "/Entries/TiaoZhanEntry/BGImage"}};
    for (auto& [fight, window, button] : rows) {
        // The server has now begun and charged this fight, while the player still stands in the
        // lobby.
        ASSERT_TRUE(resultOf(FightProxy::StartFight(fight)));
        openWindow(window);
        tell(&UI_BaseMainWindow::SelectGateByGateId, fight.gateId);
        exchangeAll();
        pass(1);
        // Neither stamina nor a tower attempt is left, so a second fight couldn't be paid for. The
        // button has to take up the one already begun.
        me.baseInfo.tili = me.gates.TowerGate.TodayChanNum = 0;
        auto& levels = LevelManager::Instance();
        // Put back to Main in each row, so that Battle afterwards can only come from this row's
        // press.
        levels.mCurLevel = E_Level::Main;
        press(window + button, 0);
        EXPECT_EQ(levels.mCurLevel, E_Level::Battle) << window;
        levels.LoadLevel(E_Level::Login);  // before the curtain has fallen
        pass(0.1f);
    }
}

TEST_F(Commerce, AllPrizesOfAChestAreSeenAndItsHeroAnnounced) {
    // With gate 11001 from SetUp, nine gates are won and their boxes still closed, so the list
    // fetched below isn't empty.
    for (int gate = 11002; gate <= 11009; gate++)
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = gate, .seconds = 200})));
    hearNews();
    openWindow("UI_ChapterBoxlWindow");
    Obj list = findRoot("UI_ChapterBoxlWindow/Panel/ScrollView/Viewport");
    // The list is fetched once and then shortened from the front, in step with what the server
    // pays out, so boxes[0] is the box the window shows. The loop has no condition of its own and
    // ends at the last box, which stays closed for the button below.
    for (auto boxes = FightProxy::openGateBoxes();; boxes.erase(boxes.begin())) {
        pass(0.5f);
        EXPECT_EQ(list["Content"].count(), int(boxes[0].prizeList().size()));
        Point seen = list.size(), all = list["Content"].size();
        // The prizes fit into the viewport in both directions, so none is hidden until one
        // scrolls.
        EXPECT_TRUE(all.x <= seen.x && all.y <= seen.y) << boxes[0].gateName() << boxes[0].index;
        if (boxes.size() == 1) break;  // the last one holds him
        ASSERT_TRUE(resultOf(FightProxy::PassGateTsPrizeReceive(boxes[0].gateId, boxes[0].index)));
        hearNews();
    }
    press("UI_ChapterBoxlWindow/Panel/GetButton");
    EXPECT_TRUE(isOpen("UI_UnlockRoleWindow"));
}
