/*
 * Runs the forms that register an account, replace a forgotten password and change a known one.
 * Each checks its fields, sends the new password's MD5 digest to the account service and, once
 * that is accepted, saves account and digest for the next login. The first two share CodeForm,
 * which takes its button, requests and closing notice from the Form type and ends at the login
 * form.
 */
#include "sdk/forms/passwords.hpp"

#include "engine/core/md5.hpp"
#include "foundation/serverClock.hpp"
#include "kit/messages.hpp"
#include "net/statHelper.hpp"

using namespace RegexInspection;

// Gives an empty text for a match, which check() takes as no fault. Two empty fields match too, so
// the callers inspect the password itself first.
static std::string differ(Obj password, Obj again) {
    return password.words() == again.words() ? "" : "两次输入密码不一致";
}

template <class Form>
void CodeForm<Form>::created() {
    BaseUIForm<Form>::created();
    phoneInput = this->field("PhoneInput", AccountInspection);
    codeInput = this->field("CodeInput", CodeInspection);
    passInput = this->field("PassInput", PassWordInspection);
    passAgainInput = this->panel()["PassAginInput"];
    this->onEdited(passAgainInput, [this] {
        // While the first field is still empty, a mismatch says nothing yet.
        if (!passInput.words().empty()) this->complain(differ(passInput, passAgainInput));
    });
    codeBtn = this->panel()["CodeButton"];
    next = &attach<Countdown>(codeBtn["Text"]);
    this->onTap(codeBtn, [this] { getCode(); });
    this->onTap(this->panel()[Form::confirmButton], [this] { confirm(); });
}

template <class Form>
void CodeForm<Form>::Init(std::string account) {
    phoneInput.text(account);
    for (Obj field : {codeInput, passInput, passAgainInput}) field.text("");
    this->complain("");
}

template <class Form>
Routine CodeForm<Form>::getCode() {
    std::string phone(phoneInput.words());
    if (!this->check({AccountInspection(phone)})) co_return;
    // Lives until the routine ends, so it covers the countdown as well as the request. A refusal
    // ends the routine at the co_await below and frees the button without a pause.
    Busy busy(codeBtn, Busy::alone);
    Answer<std::string> asked = this->answered(codeBtn, Form::asksForCode, {phone, "砂海遗城"});
    co_await asked;
    toast("验证码已发送！");
    constexpr int pause = 120;  // seconds until the next one
    // The countdown's end callback holds a copy of this answer, and its arrival resumes the
    // routine. Thirty seconds into the pause the button reads 90.
    Answer<> passed;
    next->until(
        serverNow() + pause, [](int64_t left) { return join("重新获取(", left, ')'); }, [passed] { passed.arrive(); });
    co_await passed;
    next->ui.text("获取验证码");
}

template <class Form>
Routine CodeForm<Form>::confirm() {
    std::string phone(phoneInput.words()), password(passInput.words()), code(codeInput.words());
    // The first fault in this order is the one shown.
    if (!this->check({AccountInspection(phone), PassWordInspection(password), differ(passInput, passAgainInput),
                      CodeInspection(code)}))
        co_return;
    std::string digest = md5(password);
    Obj button = this->panel()[Form::confirmButton];
    Answer<std::string> asked = this->answered(button, Form::confirms, {phone, digest, code});
    co_await asked;
    toast(Form::done);
    // Both forms run this code; comparing the commands keeps the event to registrations.
    if (Form::confirms.cmd == SdkOperations::registration.cmd) countEvent("e_k_2", "complete", "1");
    // Must precede opening LoginPanel, whose Init reads the saved account and digest. The false
    // there leaves pressing the login button to the player.
    UserManager::SetSaveUserData(phone, digest);
    this->close();
    open<LoginPanel>(false);
}

void RegisterPanel::created() {
    CodeForm::created();
    onTap(panel()["AgreementText"], [this] { goOnTo<AgreementPanel>(); });
}
// The member bodies of CodeForm live in this source file, so another form built on it needs its
// own line here to link.
template struct CodeForm<RegisterPanel>;
template struct CodeForm<GetPassPanel>;

void ResetPassPanel::created() {
    BaseUIForm::created();
    oldpassInput = field("OldPassInput", OldPassWordInspection);
    passInput = field("PassInput", PassWordInspection);
    passAgainInput = panel()["PassAginInput"];
    onEdited(passAgainInput, [this] {
        if (!passInput.words().empty()) complain(differ(passInput, passAgainInput));
    });
    onTap(panel()["SubmitButton"], [this] { submit(); });
}

void ResetPassPanel::Init() {
    for (Obj field : {oldpassInput, passInput, passAgainInput}) field.text("");
    complain("");
    // submit() reads the account from UserManager::user, so the form does not stay open without
    // one.
    if (UserManager::user) return;
    toast("用户尚未登录！");
    close();
}

Routine ResetPassPanel::submit() {
    std::string old(oldpassInput.words()), password(passInput.words());
    if (!check({OldPassWordInspection(old), PassWordInspection(password), differ(passInput, passAgainInput)}))
        co_return;
    // Copied before the wait, so that saving does not depend on who is logged in when the answer
    // comes.
    std::string account = UserManager::user->account, digest = md5(password);
    Answer<std::string> asked = answered(panel()["SubmitButton"], SdkOperations::change, {account, digest, old});
    co_await asked;
    toast("密码修改成功！");
    UserManager::SetSaveUserData(account, digest);
    GoBackParent();
}
