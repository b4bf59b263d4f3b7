// Login with a phone number, and what follows it.
#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/scene/tween.hpp"
#include "sdk/forms/forms.hpp"
#include "sdk/forms/passwords.hpp"
#include "sdk/sdkCallBack.hpp"

using namespace RegexInspection;

namespace {
constexpr const char* appid = "103";                    // the game's, at the account service
constexpr std::string_view savedPassword = "********";  // shown in its place; the field never holds the real one
}  // namespace

void LoginPanel::created() {
    BaseUIForm::created();
    accountInput = field("AccountInput", AccountInspection);
    passWordInput = field("PassWordInput", PassWordInspection);
    // The saved password belongs to the saved account, so editing the account drops it.
    onChange(accountInput, [this] {
        useSave = false;
        passWordInput.text("");
    });
    // Acts on the first edit of a saved password. Typing "a" behind the eight stars leaves "a";
    // deleting one star leaves seven, which no longer match, so the field is emptied.
    onChange(passWordInput, [this] {
        if (!std::exchange(useSave, false)) return;
        std::string words(passWordInput.words());  // only what was typed after the saved one's stars
        passWordInput.text(words.starts_with(savedPassword) ? words.substr(savedPassword.size()) : "");
    });
    onTap(panel()["LoginButton"], [this] { login(); });
    onTap(panel()["PrivacyText"], [this] { goOnTo<PolicyPanel>(); });
    onTap(panel()["ResigerButton"], [this] { goOnTo<RegisterPanel>(std::string(accountInput.words())); });
    onTap(panel()["BackPassButton"], [this] { goOnTo<GetPassPanel>(std::string(accountInput.words())); });
}

// useSave must be set before login() runs, which chooses by it between the saved digest and the
// typed words.
void LoginPanel::Init(bool autoLogin) {
    auto saved = UserManager::GetSaveUser();
    useSave = !saved.passWord.empty();
    accountInput.text(saved.account);
    passWordInput.text(useSave ? savedPassword : "");
    complain("");
    if (autoLogin && useSave) login();
}

// Shows no parent, unlike the inherited version; the game is told of the cancelled login instead.
void LoginPanel::GoBackParent() {
    close();
    SDKCallBack::init({.action = "loginCancle", .msg = "登录取消"});
}

Routine LoginPanel::login() {
    std::string account(accountInput.words()), password(passWordInput.words());
    // With a saved password the field holds stars, so checking or hashing its words would be
    // pointless. What was saved is already the MD5 digest and is sent unchanged.
    if (!useSave && !check({AccountInspection(account), PassWordInspection(password)})) co_return;
    std::string digest = useSave ? std::string(UserManager::GetSaveUser().passWord) : md5(password);
    Answer<std::string> asked = answered(panel()["LoginButton"], SdkOperations::login, {account, digest, appid});
    std::string answer = co_await asked;
    SdkLogin who;
    guarded("login", [&] { who = fromJson<SdkLogin>(answer); });
    // A refusal has already ended the routine inside answered(). This catches an answer without a
    // uid, before the user or the saved password is touched.
    if (who.result.uid.empty()) co_return complain("网络出错，请稍候再试！");
    UserManager::user = {who.result.uid, account, who.result.realname_verified};
    UserManager::SetSaveUserData(account, digest);
    close();
    open<LoginSueccesPanel>();
}

void LoginSueccesPanel::created() {
    onBack(ui, [] {});
    onTap(panel()["SwitchButton"], [this] {
        // Closing comes before logging out, because greet() reads UserManager::user after its wait
        // and must have ended by then.
        close();
        UserManager::logOut();
        open<LoginPanel>(false);
    });
}

void LoginSueccesPanel::Init() {
    panel()["UserText"].text(UserManager::user->account);
    greet();
}

Routine LoginSueccesPanel::greet() {
    co_await wait(2);  // the routine ends here if the player changes the account
    open<FloatPanel>();
    SDKCallBack::init({.action = "loginSuccees", .msg = "登录成功", .data = UserManager::user->userId});
    // The game has now been told of the login, so the button is held busy while the window fades
    // out.
    Busy leaving(panel()["SwitchButton"]);
    co_await play(panel(), "LoginCAnimation");
    close();
    // The user is tested again, since a logout may have come during the animation.
    if (UserManager::user && !UserManager::user->authentication) openWindow("AuthenticationPanel");
}
