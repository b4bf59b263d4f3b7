#pragma once
// Forms that set a password: for a new account, after it was forgotten, and to change it.
#include "kit/countdown.hpp"
#include "sdk/forms/forms.hpp"

// A form in which a code from a text message proves that the phone number is the player's.
template <class Form>
struct CodeForm : BaseUIForm<Form> {
    void created() override;
    void Init(std::string account);

private:
    Routine getCode();
    Routine confirm();
    Obj phoneInput, codeInput, passInput, passAgainInput, codeBtn;
    Countdown* next = nullptr;  // counts down until another code can be requested
};

struct RegisterPanel : CodeForm<RegisterPanel> {
    static constexpr SdkOperation asksForCode = SdkOperations::registrationCode, confirms = SdkOperations::registration;
    static constexpr const char *confirmButton = "RegisterButton", *done = "注册成功！";
    void created() override;
};
struct GetPassPanel : CodeForm<GetPassPanel> {
    static constexpr SdkOperation asksForCode = SdkOperations::recoveryCode, confirms = SdkOperations::recovery;
    static constexpr const char *confirmButton = "SubmitButton", *done = "密码已修改！";
};

struct ResetPassPanel : BaseUIForm<ResetPassPanel> {
    void created() override;
    void Init();

private:
    Routine submit();
    Obj oldpassInput, passInput, passAgainInput;
};

struct AgreementPanel : BaseUIForm<AgreementPanel> {
    void Init() {}
};
struct PolicyPanel : BaseUIForm<PolicyPanel> {
    void Init() {}
};
