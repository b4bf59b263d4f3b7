// The law asks players to prove their real name. The form can be closed, and returns at the next login.
#include "kit/messages.hpp"
#include "sdk/forms/forms.hpp"

using namespace RegexInspection;

// Checks the name and the number on the device first, then lets the account service verify them.
// Success is noted in UserManager::user, and the form closes.
struct AuthenticationPanel : BaseUIForm<AuthenticationPanel> {
    Obj realNameInput, realNumInput;

    void created() override {
        BaseUIForm::created();
        realNameInput = field("RealNameInput", NameInspection);
        realNumInput = field("RealNumInput", IDCardInspection);
        onTap(panel()["SubmitButton"], [this] { submit(); });
    }
    // What was typed before, and the last complaint, must not be there when the form is shown
    // again.
    void shown() override {
        for (Obj field : {realNameInput, realNumInput}) field.text("");
        complain("");
    }
    Routine submit() {
        std::string name(realNameInput.words()), number(realNumInput.words());
        if (!check({NameInspection(name), IDCardInspection(number)})) co_return;
        std::string account = UserManager::user->account;
        Answer<std::string> asked = answered(panel()["SubmitButton"], SdkOperations::verify, {account, name, number});
        // Goes on only after a success, so what follows needs no test for a refusal.
        co_await asked;
        toast("实名认证完成！");
        // The user is tested again because a logout during the request resets him.
        if (UserManager::user) UserManager::user->authentication = true;
        GoBackParent();
    }
};
