/*
 * Talks to the account service over HTTP and keeps the last login in a file. A request goes from
 * send() through NetRequest(), which posts it in the background, and back through accepted(),
 * which turns the service's own error code into a refusal. NetRequest() alone judges only the
 * transport, for services with other answers. The logged-in `user` is shared state that logOut()
 * clears after it has saved the account name.
 */
#include "sdk/forms/userManager.hpp"

#include <filesystem>

#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/http.hpp"
#include "foundation/constants.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "kit/covers.hpp"
#include "kit/windows.hpp"

namespace UserManager {
static std::string file() { return GetUserDataPath() + "user.data"; }

SaveUserData GetSaveUser() {
    SaveUserData saved;
    // A file that is absent or can't be read as a record gives an empty record, so callers need no
    // error path.
    if (auto text = readFile(file())) guarded("user.data", [&] { saved = fromJson<SaveUserData>(*text); });
    return saved;
}

void SetSaveUserData(const std::string& account, const std::string& passWord) {
    std::tm local = FromUnixStamp(deviceNow());  // the file has always held local time
    // timegm() reads the local fields as if they were UTC, so the number differs from the Unix
    // stamp by the zone's offset: at UTC+8 it is 28800 higher.
    writeFile(file(), toJson(SaveUserData{account, passWord, std::to_string(timegm(&local))}));
    using std::filesystem::perms;
    std::error_code none;
    // With an error_code this doesn't throw: a file system that refuses the mode doesn't stop the
    // login.
    std::filesystem::permissions(file(), perms::owner_read | perms::owner_write, none);
}

void logOut() {
    if (!user) return;
    // Must come before the reset, because the account name is read from `user`.
    SetSaveUserData(user->account, "");
    user.reset();
    for (auto greeting : {"LoginSueccesPanel", "FloatPanel"}) closeWindow(greeting);
}

// Returns at once. The callback holds a copy of the answer that shares its state with the returned
// one, and settles it when the reply comes.
Answer<std::string> NetRequest(const std::string& url, const std::string& packet, Shown shown) {
    Answer<std::string> answer;
    auto waiting = shown == Shown::yes ? std::make_shared<Waiting>() : nullptr;
    inBackground([=] { return HttpClient({.milliseconds = Const::Net_Connect_TimeOut_sec * 1000}).post(url, packet); },
                 [=](const HttpReply& reply) mutable {
                     // The sign goes before the answer is settled, so that whoever waits for it
                     // doesn't run beneath a sign that blocks taps.
                     waiting.reset();
                     // An empty body counts as a failure even with status 200. The refusal carries
                     // the HTTP status as its code.
                     if (reply.status == 200 && !reply.body.empty()) return answer.arrive(reply.body);
                     logWarning("网络通信出错！---", reply.status, ' ', reply.failure);
                     answer.fail({reply.status, "网络出错，请稍候再试！"});
                 });
    return answer;
}

// Unreadable text is reported like a network error. An `err` other than "0" brings the service's
// own message.
static Answer<> accepted(const std::string& text) {
    Answer<> answer;
    SdkAnswer said;
    if (!guarded("account service", [&] { said = fromJson<SdkAnswer>(text); }))
        answer.fail({1, "网络出错，请稍候再试！"});
    else if (said.err != "0")
        answer.fail({1, said.tag.errmsg});
    else
        answer.arrive();
    return answer;
}

Answer<std::string> send(SdkOperation what, SdkRequest::Secrets paras) {
    SdkRequest request{.ope = what.ope, .cmd = what.cmd, .paras = std::move(paras)};
    // Only the request for a registration code carries this token in `uid`.
    if (request.cmd == SdkOperations::registrationCode.cmd) request.uid = FSConfig::Ins().registrationToken;
    std::string text = co_await NetRequest(FSConfig::Ins().api_url(), toJson(request));
    Answer<> right = accepted(text);
    // A refusal ends send() here and passes to its caller. The text goes on whole, so each caller
    // can read its own fields from it.
    co_await right;
    co_return text;
}
}  // namespace UserManager
