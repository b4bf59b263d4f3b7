// The account window, feedback and announcements.
#include <filesystem>
#include <thread>

#include "content/tables/items.hpp"
#include "engine/core/files.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"
#include "kit/sensWords.hpp"
#include "net/fightProxy.hpp"
#include "net/mailProxy.hpp"
#include "net/systemProxy.hpp"
#include "server/game/kit.hpp"
#include "tests/flow/lobby.hpp"

namespace {
struct Profile : Lobby {
    void SetUp() override { signIn(); }
    void write(std::string_view field, std::string_view words) { findRoot(field).text(words); }
};
const std::string panel = "UI_RoleInfoWindow/Panel/", images = panel + "ChangImgPanel/",
                  naming = panel + "RenamePanel/";
}  // namespace

TEST_F(Profile, NameAndPictureAreTheOwnersChoice) {
    // The card of hero 2 arrives by mail and is collected at once, so the second picture can be
    // chosen while the third still belongs to a hero he lacks.
    resultOf(MailProxy::SendTestingItems(std::to_string(heroCard(2)), "1"));
    ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    openWindow("UI_RoleInfoWindow");
    pass(0.3f);
    look("account");
    EXPECT_TRUE(shows(panel + "Tips"));
    std::string before = me.baseInfo.headImg;
    press(panel + "RoleIcon");
    look("account pictures");
    Obj rows = findRoot(images + "ScrollView/Viewport/Content");
    EXPECT_TRUE(rows.child(0)["Active"].visible());
    EXPECT_FALSE(rows.child(2)["ClickImage"].visible()) << "of a hero whom he doesn't own";
    EXPECT_TRUE(tap(rows.child(1)["ClickImage"]));
    exchangeAll();
    pass(0.2f);
    EXPECT_FALSE(shows(panel + "Tips"));
    // Tapping a row only selects it; the picture in the record changes with this button, which
    // also closes the list.
    press(images + "OKButton");
    EXPECT_NE(me.baseInfo.headImg, before);
    EXPECT_FALSE(shows(images));

    press(panel + "RenameButton");
    look("account name");
    EXPECT_EQ(words(naming + "CostText"), "本次改名免费");
    // A full-width space and a zero-width space: the name has characters but nothing to see, and
    // must count as empty.
    write(naming + "InputField", "　\u200B");
    press(naming + "RenameButton");
    EXPECT_EQ(words("UI_TipsWindow/Content/Tip/ContentText"), "输入名称不能为空！");
    EXPECT_TRUE(shows(naming));
    // The word list arrives later, so the loop below lets arrivals run until the filter knows the
    // word. Without the wait the bad name might be accepted merely because the list was not there
    // yet.
    SensWordFilter::Init();
    while (!SensWordFilter::HasSenswords("傻瓜")) awaitArrival(), runArrived();
    write(naming + "InputField", "傻瓜");
    press(naming + "RenameButton");
    EXPECT_NE(me.baseInfo.name, "傻瓜");
    // Markup is kept as plain characters, both in the record and in the words of the label.
    write(naming + "InputField", "点灯<b>人");
    press(naming + "RenameButton");
    EXPECT_EQ(me.baseInfo.name, "点灯<b>人");
    EXPECT_EQ(words(panel + "RoleName/NameText"), me.baseInfo.name);
    press(panel + "RenameButton");
    // The name that was just accepted starts a waiting time, so the window shows a clock in place
    // of the button.
    EXPECT_FALSE(shows(naming + "RenameButton"));
    EXPECT_TRUE(words(naming + "CoolDwon/TimeText").starts_with("2")) << words(naming + "CoolDwon/TimeText");
    press(naming + "CloseButton");

    // The expected rest in the field tells the outcome: the first round empties it, as the code
    // was accepted, and the second leaves the code standing.
    for (auto left : {"", "DIANDENG"}) {  // it counts only once
        write(panel + "InputField", "DIANDENG");
        press(panel + "DuihuanButton");
        EXPECT_EQ(words(panel + "InputField"), left);
    }
    auto mails = resultOf(MailProxy::QueryMyMails());
    EXPECT_EQ(mails->mailQueue.at(0).title, "礼包码奖励");

    press(panel + "DelButton");
    press(panel + "DelUserPanel/CancelButton");
    EXPECT_TRUE(resultOf(MailProxy::QueryMyMails())) << "the account is still there";

    // Puts a won fight on record that the server hasn't settled, so that deleting the account has
    // something to clear.
    FightProxy::noteEnd({.won = true, .gateId = 11001, .seconds = 60});
    press(panel + "DelButton");
    press(panel + "DelUserPanel/OKButton");
    EXPECT_FALSE(FightProxy::isUnsettled()) << "the next player gets the same number";
}

TEST_F(Profile, AnnouncementsAreReadOneByOne) {
    openWindow("UI_AnnouncementWindow");
    exchangeAll();
    pass(0.3f);
    look("announcements");
    // Opening the window has already read the first announcement, which is why the taps below
    // start with row 1.
    EXPECT_EQ(me.privateState.announcement_drawed, std::vector({1}));
    Obj rows = findRoot("UI_AnnouncementWindow/Panel/ScrollView/Viewport/Content");
    for (int i = 1; i < rows.count(); i++) EXPECT_TRUE(tap(rows.child(i)["ClickImage"]));
    exchangeAll();
    pass(0.1f);
    EXPECT_FALSE(UserProxy::isExistRed_Announcement());
    // The title belongs to the row tapped last.
    EXPECT_EQ(words("UI_AnnouncementWindow/Panel/Title/TitleText"), "健康游戏忠告");
}

TEST_F(Profile, FeedbackNeedsWordsAndAContact) {
    openWindow("UI_BugReportWindow");
    // Words without a contact: the window must stay open after the button.
    write("UI_BugReportWindow/Panel/InputFieldContent", "灯笼点不着");
    press("UI_BugReportWindow/Panel/SubmitButton");
    EXPECT_TRUE(isOpen("UI_BugReportWindow"));
    write("UI_BugReportWindow/Panel/InputFieldEmail", "13800000000");
    look("feedback");
    // A port on this very machine where nothing listens makes sending fail quickly, without a
    // network.
    FSConfig::Ins().mailServer = "127.0.0.1";
    FSConfig::Ins().mailPort = 1;  // nobody there
    pass(0.6f);
    ASSERT_TRUE(tap("UI_BugReportWindow/Panel/SubmitButton"));
    awaitArrival();
    pass(0.1f);
    EXPECT_TRUE(isOpen("UI_BugReportWindow")) << "what didn't arrive isn't lost";
    FSConfig::Ins().mailServer = "";
    pass(0.6f);
    ASSERT_TRUE(tap("UI_BugReportWindow/Panel/SubmitButton"));
    awaitArrival();
    pass(0.1f);
    EXPECT_FALSE(isOpen("UI_BugReportWindow"));
    Obj tips = findRoot("UI_TipsWindow/Content");
    // The failed attempt may have left a tip as well, so the newest one is read, at the end of the
    // list.
    EXPECT_EQ(tips.child(tips.count() - 1)["ContentText"].words(), "反馈已存在本机，还没有寄出");
    std::string kept;
    for (auto& file : std::filesystem::directory_iterator(GetUserDataPath()))
        if (file.path().filename().string().starts_with("Feedback-"))
            kept = readFile(file.path().string()).value_or("");
    EXPECT_TRUE(kept.find("玩家邮箱/电话: 13800000000\n反馈内容类型:0\n反馈内容:\n灯笼点不着") != kept.npos) << kept;
}

TEST_F(Profile, ANewDayComesToTheLobbyWithinASecond) {
    openWindow("UI_SystemMessageWindow");
    pass(0.5f);
    exchangeAll();
    // One day forward and one day back: either way the date differs from the last one seen, and
    // the two steps cancel out, which leaves the clock as it was.
    for (int days : {1, -1}) {
        me.baseInfo.gold = -1;  // only a sign-in brings the whole record
        serverTSDiff += days * 86400;
        pass(1);
        exchangeAll();
        EXPECT_GE(me.baseInfo.gold, 0) << days;
        me.baseInfo.gold = -1;
        // Three more seconds on the same day. If the sign-in were repeated, it would overwrite the
        // -1.
        pass(3);
        exchangeAll();
        EXPECT_EQ(me.baseInfo.gold, -1) << "once";
    }
}

// He has left the game open here, with the message that his account is used elsewhere.
TEST_F(Profile, ANewDayDoesntEndTheGameOnHisOtherDevice) {
    openWindow("UI_SystemMessageWindow");
    pass(0.5f);
    exchangeAll();
    // `here` keeps the old session. The login below replaces `me` with a new one, and the exchange
    // stores that as `there` and puts the old one back, so the heartbeat goes out from the device
    // that was pushed aside.
    const Player here = me;
    ASSERT_TRUE(resultOf(UserProxy::UserLogin(me.uid, me.zoneid, "")));
    const Player there = std::exchange(me, here);
    EXPECT_EQ(refusalOf(SystemProxy::Heartbeat()), ErrCode::err_anotherlogin);
    EXPECT_TRUE(isOpen("UI_CueDialog"));
    serverTSDiff += 86400;
    // Three seconds after midnight the old device must still be quiet, as a sign-in from it would
    // end the session of the other. The last heartbeat shows that `there` is still valid.
    for (int second = 0; second < 3; second++) pass(1), exchangeAll();
    me = there;
    EXPECT_TRUE(resultOf(SystemProxy::Heartbeat()));
}

TEST_F(Profile, WhatOthersHaveWonRunsThroughTheBanner) {
    Account other;
    other.baseInfo.name = "<b>灯";
    other.store.gemStore[1].typeId = gem(1, 5);
    // The "1" is the key under which the gem of quality 5 was put into the store two lines above.
    other.got.reward_Gem = {"1"};
    broadcast(other, EnumSysMessageType::GetGem_GreaterOrangeQual_ShopBox);
    for (int64_t sent = deviceNow(); deviceNow() == sent;)  // what comes in the same second waits
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    openWindow("UI_SystemMessageWindow");
    exchangeAll();
    pass(1.5f);
    look("banner");
    EXPECT_TRUE(shows("UI_SystemMessageWindow/Panel"));
    EXPECT_EQ(words("UI_SystemMessageWindow/Panel/mask/root").find("<b>"), std::string_view::npos);
    for (int i = 0; i < 99 && shows("UI_SystemMessageWindow/Panel"); i++) pass(12);  // others may have won, too
    EXPECT_FALSE(shows("UI_SystemMessageWindow/Panel"));
    bool asksAgain = false;
    // Thirty seconds in steps of a frame. The flag is gathered in each frame, because a request
    // may begin and end between two looks that lie further apart.
    for (int frame = 0; frame < 30 * 60; frame++) {
        pass(1 / 60.f);
        asksAgain |= httpHelper().busy();
    }
    EXPECT_TRUE(asksAgain);
}
