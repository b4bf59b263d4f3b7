/*
 * Plays the part of the host app: it answers the calls for login, logout, adverts and payments
 * that the game makes by name. The handlers return at once, and results follow later as JSON
 * messages through host::say, as from a real host. Logins and payments may first ask the player in
 * a dialog, and the payments also involve the game server. A logout is remembered until the next
 * login, which then offers a change of account.
 */
#include "sdk/standInHost.hpp"

#include "engine/core/preferences.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/host.hpp"
#include "engine/link/http.hpp"
#include "foundation/settings.hpp"
#include "kit/questions.hpp"
#include "net/accountService.hpp"
#include "net/shopProxy.hpp"
#include "sdk/corvidGameSDK.hpp"

namespace {
Preference<bool> withPhone{"standInPhone"};  // else as a guest
bool loggedOut = false;
// Kept outside logIn() so that a second call can see that the dialog is still open.
std::optional<Answer<bool>> question;

// Only `data` is escaped, by toJson, which also adds its quotes. `what` and `channel` go in as
// they are, so they must hold nothing that JSON would escape. say("loginSuccees", "player1") gives
// {"action":"SDK","msg":"loginSuccees","data":"player1"}.
void say(std::string_view what, std::string_view data, std::string_view channel = "SDK") {
    host::say(join(R"({"action":")", channel, R"(","msg":")", what, R"(","data":)", toJson(std::string(data)), "}"));
}

Answer<> logIn() {
    if (question && question->open()) co_return;  // its answer will log in
    // The exchange clears the flag, so the question comes once after a logout, and other logins go
    // straight on.
    if (std::exchange(loggedOut, false)) {
        // The back key answers no, which stays with what was used before.
        bool before = withPhone;
        question =
            ask("用哪个账号登录？", "切换账号", before ? "改用游客" : "改用手机号", before ? "仍用手机号" : "仍用游客");
        bool changes = co_await *question;
        // A yes flips the choice, a no keeps it: with the phone used before, yes gives true !=
        // true, so a guest.
        withPhone = before != changes;
    }
    if (withPhone)
        CorvidGameSDK::LoginSDK(true);
    else
        say("loginSuccees", "player1");
}

// The test purchases of the game server: the order counts as paid at once.
Answer<> pay(std::string purchase) {
    auto what = fromJson<CorvidGamePayData>(purchase);
    auto order = co_await ShopProxy::ImitateBuy(
                     {{"productid", what.productid}, {"productname", what.productname}, {"roleid", what.roleid}})
                     .outcome();
    // Both must hold: the request got through, and the server reported no error.
    bool made = order && !order->err;
    // The order's number travels as the data, because the delivery of the goods is asked for with
    // it.
    say(made ? "paySuccees" : "payFaill", made ? order->cpOrderId : "");
}

// Replaces WeChat and Alipay: asks the player, then tells the game server that the order is paid.
Answer<> payWith(std::string app, std::string receipt) {
    // Parsed only for the words of the question. The server gets the receipt's text unchanged.
    auto order = fromJson<PayReceipt>(receipt);
    std::string words = join("支付", order.amount, "元购买“", order.name, "”？");
    std::string name = app == "payWeChat" ? "微信支付" : "支付宝";
    bool paid = co_await ask(words, name, "支付", "取消");
    if (!paid) co_return say("payFaill", "支付已取消", "soft");
    // The post runs in the background with its own copy of the receipt, since this coroutine ends
    // before the reply. Only status 200 counts as paid.
    inBackground([=] { return HttpClient().post(FSConfig::Ins().imitatePaidUrl(), receipt).status; },
                 [](int status) {
                     bool heard = status == 200;
                     say(heard ? "paySuccees" : "payFaill", heard ? "" : "支付失败，请稍后再试！", "soft");
                 });
}
}  // namespace

void offerStandInHost() {
    // Wraps a handler for host::offer, which wants a text back. It is empty, because the real
    // result comes later through a message.
    auto offer = [](const char* name, auto does) {
        host::offer(name, [does](const host::Texts& texts) {
            does(texts);
            return "";
        });
    };
    offer("OnLogin", [](auto&) { logIn(); });
    offer("OnLogout", [](auto&) {
        // Set before the message goes out, since that may lead to a new login at once.
        loggedOut = true;
        host::say(R"({"action":"logoutSuccees"})");
    });
    // There is no advert to play, so it counts as watched right away.
    offer("OnGuanggao", [](auto&) { say("guanggaoCalback", "PlayAdSuccess"); });
    offer("doAction", [](const host::Texts& texts) { payWith(texts.at(0), texts.at(1)); });
    offer("paySDK", [](const host::Texts& texts) { pay(texts.at(0)); });
}
