// Who plays must have proved his name, by law. The form can be closed, and comes back with the next login.
#include "app/kit/buttons.hpp"
#include "app/kit/messages.hpp"
#include "sdk/forms.hpp"
#include "sdk/userManager.hpp"

using namespace RegexInspection;

// Both entries are checked on the device before the account service is asked to verify them. A
// refusal is shown in the form, which stays open. A success is noted in UserManager::user and
// closes it.
struct AuthenticationPanel : BaseUIForm<AuthenticationPanel> {
    Obj realNameInput, realNumInput;

    void created() override {
        BaseUIForm::created();
        realNameInput = field("RealNameInput", NameInspection);
        realNumInput = field("RealNumInput", IDCardInspection);
        onTap(panel()["SubmitButton"], [this] { submit(); });
    }
    // Clears the entries and the complaint of the last visit.
    void shown() override {
        for (Obj field : {realNameInput, realNumInput}) field.text("");
        complain("");
    }
    Routine submit() {
        std::string name(realNameInput.words()), number(realNumInput.words());
        if (!areRight({NameInspection(name), IDCardInspection(number)})) co_return;
        // Made after the check, so a wrong entry leaves the button alone. It lives until the
        // coroutine ends, whether by refusal or success.
        Busy busy(panel()["SubmitButton"]);
        Answer<std::string> asked =
            UserManager::send(SdkOperations::verify, {UserManager::user->account, name, number});
        // outcome() hands over a refusal as a value, so its message can be shown here.
        auto answer = co_await asked.outcome();
        if (!answer) {
            complain(answer.refusal.why);
            co_return;
        }
        toast("实名认证完成！");
        // The player may have logged out while the request ran, and then there is no user to mark.
        if (UserManager::user) UserManager::user->authentication = true;
        GoBackParent();
    }
};
