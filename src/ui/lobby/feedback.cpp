/*
 * Takes the player's words, a contact and the chosen kind, and hands them to MailProxy; both texts
 * are required.
 */
#include "foundation/settings.hpp"
#include "kit/kit.hpp"
#include "net/mailProxy.hpp"

// A player's feedback, which is sent as a mail.
struct UI_BugReportWindow : Window<UI_BugReportWindow> {
    void created() override {
        onTap(ui["Panel/SubmitButton"], [this] { submit(); });
    }
    Routine submit() {
        Obj inputContent = ui["Panel/InputFieldContent"], inputEmail = ui["Panel/InputFieldEmail"];
        std::string words(inputContent.words()), contact(inputEmail.words());
        if (words.empty() || contact.empty()) co_return toast("请补充问题或者联系方式");
        Busy busy(ui["Panel/SubmitButton"]);
        std::string type = join(int(ui["Panel/Dropdown"].value()));
        // outcome() lets a failure be tested here: the window then stays open with the text still
        // in its field, ready for another try.
        auto sent = co_await MailProxy::SubmitFeedbackInfo(type, words, contact).outcome();
        if (!sent) co_return toast("反馈没有发出去，请稍后再试");
        toast(FSConfig::Ins().mailServer.empty() ? "反馈已存在本机，还没有寄出" : "问题已反馈.");
        inputContent.text("");
        close();
    }
};
