#include "sdk/standInHost.hpp"

#include "app/kit/messages.hpp"
#include "engine/core/preferences.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/host.hpp"
#include "engine/link/http.hpp"
#include "foundation/settings.hpp"
#include "sdk/corvidGameSDK.hpp"

namespace {
Preference<std::string> account{"standInAccount", "player1"};
bool loggedOut = false;
std::optional<Answer<bool>> question;

void say(std::string_view what, std::string_view data) {
    host::say(join(R"({"action":"SDK","msg":")", what, R"(","data":)", toJson(std::string(data)), "}"));
}

Answer<> logIn() {
    if (question && question->open()) co_return;  // its answer logs in
    if (std::exchange(loggedOut, false)) {
        question = ask("用哪个账号登录？", "切换账号", "一号", "二号");
        bool first = co_await *question;
        account = first ? "player1" : "player2";
    }
    say("loginSuccees", std::string(account));
}

// The test purchases of the game server: the order counts as paid at once.
void pay(const std::string& what) {
    inBackground([=] { return HttpClient().post(FSConfig::Ins().ImitatePayUrl(), what); },
                 [](const HttpReply& order) {
                     bool made = order.status == 200 && readNumber<int64_t>(order.body);
                     say(made ? "paySuccees" : "payFaill", made ? order.body : "");
                 });
}
}  // namespace

void offerStandInHost() {
    auto offer = [](const char* name, auto does) {
        host::offer(name, [does](const host::Texts& texts) {
            does(texts);
            return "";
        });
    };
    offer("OnLogin", [](auto&) { logIn(); });
    offer("OnLogout", [](auto&) {
        loggedOut = true;
        host::say(R"({"action":"logoutSuccees"})");
    });
    offer("OnGuanggao", [](auto&) { say("guanggaoCalback", "PlayAdSuccess"); });
    offer("paySDK", [](const host::Texts& texts) { pay(texts.at(0)); });
}
