// A player goes through the windows of the account service. The local server answers.
#include "tests/sdk/accounts.hpp"

#include <filesystem>
#include <thread>

#include "engine/link/host.hpp"
#include "engine/link/http.hpp"
#include "engine/scene/scenes.hpp"
#include "engine/ui/field.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"
#include "sdk/forms/forms.hpp"
#include "sdk/sdkCallBack.hpp"
#include "sdk/standInHost.hpp"

namespace {
struct Forms : Phone {
    std::string loggedIn;

    Forms() {
        offerStandInHost();
        CorvidGameSDK::Init();
        SDKCallBack::LoginCompelete = [this](auto& account) { loggedIn = account.data; };
    }
    // The callback holds this fixture's address and must not outlive it.
    ~Forms() override { SDKCallBack::LoginCompelete = {}; }

    template <class Condition>
    bool until(Condition reached) {
        // Each round sleeps a millisecond, so that the server's threads get real time, and moves
        // the game on by one frame. Giving up takes at least 3 seconds of real time and about 50
        // of the game's.
        for (int i = 0; i < 3000; i++) {
            if (reached()) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            pass(1 / 60.f);
        }
        return false;
    }
    bool untilSeen(std::string path) {
        return until([&] { return shows(path); });
    }
    bool untilSays(std::string path, std::string_view said) {
        bool says = until([&] { return words(path) == said; });
        // The failure names the words actually shown, which the caller's assertion couldn't tell.
        if (!says) ADD_FAILURE() << path << " says " << words(path);
        return says;
    }
    void press(const std::string& path) {
        pass(0.6f);  // a button ignores taps for a moment after each one
        // The tap is repeated because the window or button may still be on its way. A failed
        // ASSERT leaves only press(); the calling test goes on.
        ASSERT_TRUE(until([&] { return tap(path); })) << path;
    }
    // Pressing gives the field the focus that type() needs. The old text is removed first, and
    // endEditing() makes the form inspect the entry, so an error can appear without a button being
    // pressed.
    void write(const std::string& path, std::string_view text) {
        press(path);
        findRoot(path).text("");
        type(text);
        endEditing();
    }
    // Registers 13800000000 with lantern1 and ends at the login window, not yet logged in. The new
    // account and its password are saved by then, so callers need only press LoginButton.
    void signUp() {
        CorvidGameSDK::LoginSDK(true);
        press("LoginPanel/BackPanel/ResigerButton");
        write("RegisterPanel/BackPanel/PhoneInput", "13800000000");
        press("RegisterPanel/BackPanel/CodeButton");
        // The code comes from the server as a text message. Until it has arrived, code() is empty
        // and there is nothing to type.
        ASSERT_TRUE(until([&] { return !code().empty(); }));
        write("RegisterPanel/BackPanel/CodeInput", code());
        write("RegisterPanel/BackPanel/PassInput", "lantern1");
        // The first attempt repeats a different password and must be stopped by the form, before
        // the second one registers.
        write("RegisterPanel/BackPanel/PassAginInput", "lantern2");
        press("RegisterPanel/BackPanel/RegisterButton");
        EXPECT_EQ(words("RegisterPanel/BackPanel/ErrText"), "两次输入密码不一致");
        write("RegisterPanel/BackPanel/PassAginInput", "lantern1");
        press("RegisterPanel/BackPanel/RegisterButton");
        ASSERT_TRUE(untilSeen("LoginPanel/BackPanel"));
    }
};
}  // namespace

TEST_F(Forms, LeadANewPlayerThroughRegistrationAndProofOfTheRealName) {
    CorvidGameSDK::LoginSDK(true);
    look("LoginPanel");
    write("LoginPanel/BackPanel/AccountInput", "138");
    EXPECT_EQ(words("LoginPanel/BackPanel/ErrText"), "手机号错误，请输入正确手机号！");
    press("LoginPanel/BackPanel/ResigerButton");
    EXPECT_FALSE(shows("LoginPanel"));
    // The number typed in the login window is carried over to the registration.
    EXPECT_EQ(words("RegisterPanel/BackPanel/PhoneInput"), "138");
    press("RegisterPanel/BackPanel/CodeButton");
    EXPECT_EQ(words("RegisterPanel/BackPanel/ErrText"), "手机号错误，请输入正确手机号！");
    // The form refused the number itself, so no text message was sent.
    EXPECT_EQ(message, "");
    press("RegisterPanel/BackPanel/AgreementText");
    ASSERT_TRUE(shows("AgreementPanel"));
    look("AgreementPanel");
    press("AgreementPanel/BackPanel/BackButton");
    press("RegisterPanel/BackPanel/BackButton");
    ASSERT_TRUE(shows("LoginPanel"));

    signUp();
    press("LoginPanel/BackPanel/PassWordInput");
    type("a-guess");  // replaces the saved one
    endEditing();
    EXPECT_EQ(words("LoginPanel/BackPanel/PassWordInput"), "a-guess");
    press("LoginPanel/BackPanel/LoginButton");
    ASSERT_TRUE(untilSays("LoginPanel/BackPanel/ErrText", "账号或密码错误！"));
    // With false the window waits for the button, even though an account is saved. With true,
    // further down, the saved account signs in by itself.
    CorvidGameSDK::LoginSDK(false);
    write("LoginPanel/BackPanel/AccountInput", "13900000000");
    EXPECT_EQ(words("LoginPanel/BackPanel/PassWordInput"), "") << "the saved one belongs to the saved account";
    // Opening the window again brings back the saved account with its password, which the
    // unfinished typing hasn't overwritten.
    CorvidGameSDK::LoginSDK(false);
    press("LoginPanel/BackPanel/LoginButton");  // with the password that was saved
    ASSERT_TRUE(untilSeen("LoginSueccesPanel"));
    look("LoginSueccesPanel");
    EXPECT_EQ(words("LoginSueccesPanel/BackPanel/UserText"), "13800000000");
    // The greeting comes before the game hears of the login. Only when it has gone is loggedIn
    // filled and the real name asked for.
    EXPECT_EQ(loggedIn, "");
    ASSERT_TRUE(untilSeen("AuthenticationPanel"));
    EXPECT_TRUE(loggedIn.starts_with("u")) << loggedIn;
    write("AuthenticationPanel/BackPanel/RealNameInput", "阿灯");
    write("AuthenticationPanel/BackPanel/RealNumInput", "11010519491231002X");
    look("AuthenticationPanel");
    press("AuthenticationPanel/BackPanel/SubmitButton");
    ASSERT_TRUE(until([] { return !shows("AuthenticationPanel"); }));

    // Next time the login needs no typing, and nobody asks for the real name again.
    UserManager::user.reset();
    // Together with the reset user this imitates a new start of the game: nothing is left in
    // memory, only the saved file.
    loggedIn = "";
    CorvidGameSDK::LoginSDK(true);
    ASSERT_TRUE(until([&] { return !loggedIn.empty(); }));
    EXPECT_FALSE(shows("AuthenticationPanel"));

    // A logout keeps the saved account, but not the password.
    CorvidGameSDK::Logout();
    EXPECT_FALSE(shows("FloatPanel"));
    // Finding the text at 0 means that the file begins with it: the account is still there and the
    // password is empty.
    EXPECT_EQ(readFile(GetUserDataPath() + "user.data")->find(R"({"account":"13800000000","passWord":"",)"), 0u);
}

// The button for another account isn't the greeting's own, and can be tapped while that one leaves.
TEST_F(Forms, AskNobodyForARealNameAfterALogout) {
    signUp();
    press("LoginPanel/BackPanel/LoginButton");
    ASSERT_TRUE(until([&] { return !loggedIn.empty(); }));
    CorvidGameSDK::Logout();
    // Gives the greeting time to leave completely, as a window for the real name would open only
    // then.
    pass(1);
    EXPECT_FALSE(shows("AuthenticationPanel"));
}

TEST_F(Forms, SellForMoneyAndListWhatWasPaid) {
    signUp();
    press("LoginPanel/BackPanel/LoginButton");
    ASSERT_TRUE(until([&] { return !loggedIn.empty(); }));
    ASSERT_TRUE(untilSeen("AuthenticationPanel"));
    closeWindow("AuthenticationPanel");
    ASSERT_TRUE(resultOf(UserProxy::UserLogin(loggedIn, 1, "阿灯")));
    int cash = me.baseInfo.cash;
    CorvidGamePayData pack{.productid = "8002", .productname = "一袋元宝", .amount = "30", .roleid = me.uid};
    // The price comes from the shop's table, so the "30" above never reaches the server.
    pack.amount = std::to_string(config().shop[8002].price);

    auto bought = std::make_shared<Outcome<std::monostate>>();
    // Goes as far as the question of the imitated payment, and the caller decides how it ends.
    // Both purchases write to the same outcome, which is read only after the second.
    auto buy = [&] {
        keepOutcome(SDKCallBack::Pay(pack), bought);
        press("PayPanel/BackPanel/PanelWechat");
        look("PayPanel");
        press("PayPanel/BackPanel/PayButton");
        ASSERT_TRUE(untilSeen("UI_CueDialog"));
        EXPECT_EQ(words("UI_CueDialog/Panel/Title/TitleText"), "微信支付");
    };
    buy();
    // A cancelled payment closes the form and brings nothing. Its order must not show up in the
    // list at the end either.
    press("UI_CueDialog/Panel/CancelButton");
    ASSERT_TRUE(until([] { return !shows("PayPanel"); }));
    EXPECT_EQ(me.baseInfo.cash, cash);

    buy();
    press("UI_CueDialog/Panel/ConfirmButton");
    ASSERT_TRUE(untilSeen("UI_GetRewardWindow"));
    EXPECT_GT(me.baseInfo.cash, cash);
    // The purchase is answered only after the reward window has been dismissed. Whether a single
    // tap counts doesn't matter, so its result is ignored and the tap repeated.
    ASSERT_TRUE(until([&] {
        tap("UI_GetRewardWindow/ClickImage");
        return bool(*bought);
    }));

    press("FloatPanel/ButtonPanel/MainImage");
    pass(0.5f);
    look("FloatPanel");
    press("FloatPanel/ButtonPanel/Image1");
    Obj orders = findRoot("PayInfoPanel/BackPanel/ScrollView/Viewport/Content");
    ASSERT_TRUE(until([&] { return orders.count() == 1; })) << "what was not paid isn't listed";
    EXPECT_EQ(orders.child(0)["Amount"].words(), pack.amount + ".00元");
    look("PayInfoPanel");
}

// Who has come back from the payment app too early may be in a fight when that reports the payment.
TEST_F(Forms, APaymentCountsAfterItsFormHasGone) {
    signIn();
    // Sets the signed-in user directly, with the real name proven, since the account windows play
    // no part here.
    UserManager::user = {me.uid, "13800000000", true};
    std::string receipt;
    // Takes the place of the payment app: it pays nothing and keeps the receipt, which the test
    // hands to the server later.
    host::offer("doAction", [&](auto& texts) { return receipt = texts[1]; });
    const int price = config().shop[8002].price, cash = me.baseInfo.cash;
    SDKCallBack::Pay({.productid = "8002", .productname = "一袋元宝", .amount = join(price), .roleid = me.uid});
    press("PayPanel/BackPanel/PayButton");
    ASSERT_TRUE(until([&] { return !receipt.empty(); }));
    press("PayPanel/BackPanel/BackButton");
    static constexpr Scene scenes[] = {{"fight", [] {}}};
    useScenes(scenes);
    loadScene("fight");
    pass(0.1f);
    ASSERT_EQ(HttpClient().post(FSConfig::Ins().imitatePaidUrl(), receipt).status, 200);
    // The message comes after both the form and its scene have gone, and its data names no order.
    // The goods must arrive all the same.
    CorvidGameSDK::OnSDKCallBack(R"({"action":"soft","msg":"paySuccees","data":""})");
    exchangeAll();
    EXPECT_GT(me.baseInfo.cash, cash);
    host::offer("doAction", {});
}

// What was paid for while the game was closed comes with the next login.
TEST_F(Forms, NothingPaidIsLost) {
    ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "阿灯")));
    int cash = me.baseInfo.cash;
    pay(8001);
    restartServer();
    ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "")));
    EXPECT_GT(me.baseInfo.cash, cash);
    // The second login must not hand out the same order again, so the cash is compared with the
    // amount after the first.
    cash = me.baseInfo.cash;
    ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "")));
    EXPECT_EQ(me.baseInfo.cash, cash);

    // The game may ask for the goods before the payment has reached the server.
    std::string orders = GetUserDataPath() + "orders.json", order = join(pay(8001)), paid = readFile(orders).value();
    std::string late = paid;
    // The text to be replaced is 11 characters long. Every order becomes unpaid, and the loop ends
    // because what it writes no longer matches.
    for (size_t at; (at = late.find("\"paid\":true")) != late.npos;) late.replace(at, 11, "\"paid\":false");
    ASSERT_NE(late, paid);
    writeFile(orders, late);
    SDKCallBack::init({.action = "paySuccees", .data = order});
    exchangeAll();
    pass(0.1f);
    EXPECT_EQ(me.baseInfo.cash, cash);
    // Now the order counts as paid, but no further message is sent. The cash can grow only if the
    // game asks again by itself.
    writeFile(orders, paid);
    EXPECT_TRUE(until([&] { return me.baseInfo.cash > cash; })) << "it is asked again";
}

TEST_F(Forms, TheButtonRestsAtTheNearerEdge) {
    UserManager::user = {"u1", "13800000000"};
    open<FloatPanel>();
    pass(0.1f);
    Obj panel = findRoot("FloatPanel/ButtonPanel"), button = panel["MainImage"];
    press("FloatPanel/ButtonPanel/MainImage");
    // The menu must be open before the drag, or its being hidden afterwards would prove nothing.
    EXPECT_TRUE(shows("FloatPanel/ButtonPanel/Image2"));
    // 600 and 400 lie on either side of the middle, so the panel must come to rest at the right
    // edge first and then at the left.
    for (auto [x, edge] : {std::pair(600.f, canvas.x - panel.size().x), {400.f, 0.f}}) {
        handle({.kind = Input::press, .at = button.place()});
        for (float part = 0; part <= 1; part += 0.1f) {
            // The button follows the finger, so each step starts from where it is now and covers a
            // growing part of the remaining way.
            Point from = button.place();
            handle({.kind = Input::move, .at = {from.x + (x - from.x) * part, 1800}});
            pass(1 / 60.f);
        }
        handle({.kind = Input::release, .at = {x, 1800}});
        pass(0.1f);
        EXPECT_EQ(panel.moved().x, edge);
        EXPECT_FALSE(shows("FloatPanel/ButtonPanel/Image2"));
        press("FloatPanel/ButtonPanel/MainImage");
        EXPECT_LT(findRoot("FloatPanel/ButtonPanel/Image3").place().y, canvas.y) << "its buttons have room";
    }
}

// The test edits the saved account so that a minor has almost reached the daily limit.
TEST_F(Forms, TheButtonAtTheEdgeEndsAMinorsDay) {
    signUp();
    press("LoginPanel/BackPanel/LoginButton");
    ASSERT_TRUE(until([&] { return !loggedIn.empty(); }));
    ASSERT_TRUE(untilSeen("AuthenticationPanel"));
    closeWindow("AuthenticationPanel");
    // The server has to be stopped before its files are edited, and the one started below reads
    // the edited account.
    server.reset();
    for (auto& entry : std::filesystem::directory_iterator(folder.path + "accounts")) {
        std::string text = readFile(entry.path().string()).value();
        // The closing quote keeps this from matching "playedDay". Inserting 540 before the stored
        // 0 gives 5400 seconds.
        size_t at = text.find("\"played\":");
        text.insert(at + strlen("\"played\":"), "540");  // turns 0 seconds into 5400
        size_t day = text.find("\"playedDay\":0");
        // The seconds count only for the day they were played on, so the day must become today's.
        text.replace(day, strlen("\"playedDay\":0"), join("\"playedDay\":", tsDay(deviceNow())));
        writeFile(entry.path().string(), text);
    }
    server.emplace().handToClient();
    bool ended = false;
    host::offer("foceExit", [&](auto&) {
        ended = true;
        return "";
    });
    // The time played is reported every 15 seconds. After 14 nothing has been sent, and the next
    // second brings the report whose answer ends the day.
    pass(14);
    EXPECT_FALSE(shows("UI_CueDialog"));
    pass(1);
    ASSERT_TRUE(untilSeen("UI_CueDialog"));
    look("Minor");
    EXPECT_TRUE(words("UI_CueDialog/Panel/ContentText").starts_with("根据国家相关规定"));
    press("UI_CueDialog/Panel/ConfirmButton");
    EXPECT_TRUE(ended);
    host::offer("foceExit", {});

    // Sends one more report by hand and changes the user before its answer is handled. That answer
    // then arrives while u2 is signed in and must not open the dialog.
    FloatPanel::pInit->update(15);
    UserManager::logOut();
    UserManager::user = {"u2", "13900000000"};
    open<FloatPanel>();
    awaitArrival(), runArrived();
    EXPECT_FALSE(shows("UI_CueDialog")) << "a late answer doesn't mean who has signed in since";
}
