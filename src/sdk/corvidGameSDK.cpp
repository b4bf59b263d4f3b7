/*
 * Passes account, payment and exit calls to the host app, and falls back on the game's own forms,
 * messages or notices where the host does not take the call. What the host has to say comes back
 * later as JSON through OnSDKCallBack, which unwraps it and hands it to the open payment form or
 * to SDKCallBack. Init has to run first, because it registers that listener. The message that
 * reports the service ready also sets plantName, by which ExitGame later decides whether the host
 * is asked.
 */
#include "sdk/corvidGameSDK.hpp"

#include <nlohmann/json.hpp>

#include "battle/controller/snapshot.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "engine/link/host.hpp"
#include "foundation/constants.hpp"
#include "kit/messages.hpp"
#include "kit/questions.hpp"
#include "player/player.hpp"
#include "sdk/forms/forms.hpp"
#include "sdk/sdkCallBack.hpp"

namespace {
constexpr const char* ownService = "corvid";

// Lenient: missing members stay empty, and numbers become texts.
CorvidGameCallbackData read(const std::string& text) {
    // The false turns exceptions off: malformed text gives a value that is no object, so all three
    // members come out empty.
    auto json = nlohmann::json::parse(text, nullptr, false);
    auto member = [&](const char* name) -> std::string {
        if (!json.is_object() || !json.contains(name)) return "";
        const auto& value = json[name];
        return value.is_string()                         ? value.get<std::string>()
               : value.is_number() || value.is_boolean() ? value.dump()
                                                         : "";
    };
    return {member("action"), member("msg"), member("data")};
}

// Some channels wrap their messages: "action" names the channel, and "msg" the event.
enum Channels { none = 0, soft = 1, huawei = 2, sdk = 4, all = soft | huawei | sdk };
// A message without a wrapper gives none, which is 0, so OnSDKCallBack passes it on as it is.
Channels channelOf(std::string_view action) {
    return action == "soft" ? soft : action == "huawei" ? huawei : action == "SDK" ? sdk : none;
}
// The masks are tested with &: "paySuccees" from huawei (2) misses the form's mask 1 but meets the
// game's 6, while from soft (1) it is the other way round.
struct Event {
    std::string_view name;
    int form, game;  // the channels from which the payment form hears it, and those from which the game does
};
// clang-format off
constexpr Event events[] = {
    {"initSuccees", none, all},
    {"loginSuccees", none, huawei | sdk},
    {"guanggaoCalback", none, sdk},  // an advert has ended
    {"checkInstallApk", all, none},
    {"paySuccees", soft, huawei | sdk},
    {"payFaill", all, all},
};
// clang-format on
}  // namespace

void CorvidGameSDK::Init() {
    host::listen(OnSDKCallBack);
    bool ofChannel = GlobalConfig::is_SDK && !GlobalConfig::is_SandBox;
    // Without a host service the ready message is made here, in the same wrapped shape, so
    // plantName is set by the same path. It arrives before Init returns.
    if (!ofChannel || !host::call("initSDK"))
        OnSDKCallBack(join(R"({"action":"soft","data":")", ownService, R"(","msg":"initSuccees"})"));
}

void CorvidGameSDK::Login(const std::string& platform) {
    // The first call that the host takes wins; the own login form is the last resort.
    if (!host::call("OnLogin", {platform}) && !host::call("loginSDK", {platform})) LoginSDK(true);
}
void CorvidGameSDK::LoginSDK(bool autoLogin) { open<LoginPanel>(autoLogin); }

void CorvidGameSDK::Logout() {
    UserManager::logOut();
    if (host::call("OnLogout", {""})) return;
    SSR::Clear();
    if (host::call("logoutSDK")) return;
    // No host will answer on this path, so the game gets its answer from here.
    SDKCallBack::init({.action = "logoutSuccees", .msg = "登出成功"});
}

bool CorvidGameSDK::Pay(const CorvidGamePayData& what) {
    // A set UserManager::user means a login through the own service, whose payments go to PayPanel
    // without asking the host. True means that a form was requested, not that anything was paid.
    if (!UserManager::user && host::call("paySDK", {toJson(what)})) {
        showFor(1.5f, "正在拉取支付窗体,请稍等.");
        return true;
    }
    if (me.uid.empty()) return false;
    open<PayPanel>(what);
    return true;
}

void CorvidGameSDK::ExitGame() {
    bool byHost = plantName != ownService && host::call("exitGame", {me.uid.empty() ? "noLogin" : ""});
    if (!byHost) askToLeave();
}
void CorvidGameSDK::CallOther(const std::string& funcName, const std::string& param) {
    if (!host::call("doAction", {funcName, param})) toast(join("执行其他方法：", funcName));
}
void CorvidGameSDK::Restar() {
    if (!host::call("restar")) toast("执行重新启动（Android）方法");
}
void CorvidGameSDK::FoceExit() {
    if (!host::call("foceExit")) toast("执行强行退出（Android）方法");
}

// The form is served first, and its return keeps the game from hearing the same event. If no form
// is open, "payFaill" still goes on to the game, but "checkInstallApk" ends here.
void CorvidGameSDK::OnSDKCallBack(const std::string& json) {
    CorvidGameCallbackData message = read(json);
    logInfo("new sdk call back:", message.action, ' ', message.msg);  // the rest is what a player signs in with
    if (Channels channel = channelOf(message.action)) {
        auto* event = itemWith(events, message.msg, &Event::name);
        if (!event) return;
        if (event->form & channel) {
            if (PayPanel::pInit) return PayPanel::pInit->GetPayResults(message.msg, message.data);
            logError("确认打开过支付界面吗？");
        }
        if (!(event->game & channel)) return;
        if (message.msg == "initSuccees") {
            plantName = message.data;
            if (channel == soft && plantName == "test") return;  // this channel has no login
        }
        // Unwrapped messages carry the event in "action", so a wrapped one is turned round to
        // match: soft/initSuccees becomes initSuccees/soft.
        std::swap(message.action, message.msg);
    }
    SDKCallBack::init(message);
}

int CorvidGameSDK::GetUserAge() {
    auto answer = host::ask("GetUserAge");
    if (answer) logInfo("获取当前年龄__________________________", *answer);
    // An answer that is no number counts as 99 too.
    return readNumber<int>(answer.value_or("")).value_or(99);
}
