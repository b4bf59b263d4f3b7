// What a player visits between two fights, tapped as he does it.
#include "content/tables/economy/economy.hpp"
#include "engine/link/host.hpp"
#include "engine/ui/template.hpp"
#include "foundation/serverClock.hpp"
#include "net/fightProxy.hpp"
#include "net/mailProxy.hpp"
#include "net/unlocks.hpp"
#include "sdk/sdkCallBack.hpp"
#include "tests/app/lobby.hpp"
#include "ui/commerce/activityHub.hpp"
#include "ui/commerce/shop.hpp"

namespace {
struct Commerce : Lobby {
    void SetUp() override {
        signIn();
        ASSERT_TRUE(resultOf(FightProxy::Settle({.won = true, .gateId = 11001, .seconds = 200, .killed = 600})));
        using UserProxy::Told;
        for (int id : UserProxy::GetFunUnlockList()) resultOf(UserProxy::ResetUnlockInfo(Told::function, id));
        for (int id : UserProxy::GetSkillUnlockList()) resultOf(UserProxy::ResetUnlockInfo(Told::skill, id));
        resultOf(UserProxy::ResetUnlockInfo(Told::level, 0));
    }
    void own(int item, int count) {
        resultOf(MailProxy::SendTestingItems(std::to_string(item), std::to_string(count)));
        ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    }
    // Taps, and lets the server answer.
    void press(std::string_view path) {
        pass(0.6f);
        ASSERT_TRUE(tap(path)) << path;
        exchangeAll();
        pass(0.1f);
    }
    void closeRewards() {
        ASSERT_TRUE(isOpen("UI_GetRewardWindow"));
        pass(3);
        press("UI_GetRewardWindow/ClickImage");
        EXPECT_FALSE(isOpen("UI_GetRewardWindow"));
    }
};
const std::string shelves = "UI_ShopWindow/Panel/ScrollView/Viewport/Content/";
}  // namespace

TEST_F(Commerce, MailsAreReadTakenAndCleared) {
    const std::string mails = "UI_MailWindow/Panel/ScrollView/Viewport/Content",
                      open = "UI_MailWindow/Panel/ReadMailPanel";
    for (int item : {gem(2, 5), gemKey, scroll(1)}) resultOf(MailProxy::SendTestingItems(std::to_string(item), "7"));
    openWindow("UI_MailWindow");
    exchangeAll();
    pass(0.5f);
    Obj list = findRoot(mails);
    ASSERT_EQ(list.count(), 4);
    EXPECT_TRUE(list.child(0)["Tips"].visible());
    EXPECT_TRUE(list.child(0)["GuoqiText"].words().ends_with("小时后过期."));
    look("mail");

    press(mails + "/Prefab/ClickImage");
    EXPECT_FALSE(list.child(0)["Tips"].visible());
    EXPECT_EQ(words(open + "/MailCotent/TitleImage/TitleText"), "测试物品");
    look("mail open");
    press(open + "/MailCotent/Reward/GetButton");
    EXPECT_EQ(me.store.items.get(scroll(1)), 7);
    closeRewards();
    EXPECT_FALSE(shows(open));
    EXPECT_TRUE(list.child(0)["Box/Open"].visible());

    press("UI_MailWindow/Panel/GetButton");
    closeRewards();
    EXPECT_EQ(me.store.gemStore.size(), 7u);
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
    for (int part = 0; part <= 5; part++) {
        scrollTo(list, {0, part / 5.f});
        pass(0.1f);
        look(join("shop ", part));
    }
    press("UI_ShopWindow/Panel/TabPanel/MoonCardButton");
    look("shop cards");
    UI_ShopWindow::pInit->GotoShopIndex(E_ShopIndex::zhuangbeixiang);
    UI_ShopWindow::pInit->GotoShopIndex(E_ShopIndex::tongqian);
    pass(1.2f);
    EXPECT_FLOAT_EQ(scrolled(list).y, 1) << "the gold shelf is the last";
}

TEST_F(Commerce, TasksAndSignInPay) {
    const std::string hub = "UI_AllActiveWindow/Panel/Content/", missions = hub + "Misson/Panel/";
    open<UI_AllActiveWindow>(E_FunUnlockType::ActiveTask, E_SubFunUnlockType::DailyTask);
    pass(0.5f);
    look("missions");
    press("UI_AllActiveWindow/Panel/Bottom/SignIn7DayButtoon");
    look("sign in");
    EXPECT_FALSE(shows(hub + "Misson"));
    press(hub + "SignIn7Day/Center/Day1/ClickImage");
    closeRewards();
    EXPECT_TRUE(shows(hub + "SignIn7Day/Center/Day1/Already"));
    openWindow("UI_TaskInfoWindow");
    pass(0.5f);
    look("main task");
    openWindow("UI_OnlineRewardsWindow");
    pass(0.5f);
    look("online");
}
