#pragma once
// The windows of the game's own account service.
#include "kit/buttons.hpp"
#include "kit/windows.hpp"
#include "sdk/corvidGameSDK.hpp"
#include "sdk/forms/userManager.hpp"

// A form replaces the one that opened it. Going back returns there.
template <class Form>
struct BaseUIForm : Window<Form> {
    void created() override {
        if (Obj button = panel().find("BackButton")) this->onTap(button, [this] { GoBackParent(); });
    }
    virtual void GoBackParent() {
        this->close();
        parent.show();
    }

protected:
    template <class Next, class... Arguments>
    void goOnTo(Arguments... arguments) {
        this->close();
        open<Next>(arguments...);
        if (Next::pInit) Next::pInit->parent = this->ui;
    }
    Obj panel() const { return this->ui["BackPanel"]; }
    void complain(const std::string& fault) { panel()["ErrText"].text(fault); }
    // An input field that is checked as soon as the player leaves it.
    Obj field(std::string_view name, std::string (*inspect)(std::string_view)) {
        Obj field = panel()[name];
        this->onEdited(field, [=, this] { complain(inspect(field.words())); });
        return field;
    }
    // Shows the first fault, if any.
    bool check(std::initializer_list<std::string> faults) {
        for (const std::string& fault : faults) {
            complain(fault);
            if (!fault.empty()) return false;
        }
        return true;
    }
    // The account service's answer. A refusal is shown in the form, and ends the routine.
    Answer<std::string> answered(Obj button, SdkOperation what, SdkRequest::Secrets paras) {
        Busy busy(button);
        Answer<std::string> asked = UserManager::send(what, std::move(paras));
        auto answer = co_await asked.outcome();
        complain(answer.refusal.why);
        std::string text = co_await asked;
        co_return text;
    }

private:
    template <class>
    friend struct BaseUIForm;
    Obj parent;
};

struct LoginPanel : BaseUIForm<LoginPanel> {
    void created() override;
    void Init(bool autoLogin);  // logs in with the saved password, if there is one
    void GoBackParent() override;

private:
    Routine login();
    Obj accountInput, passWordInput;
    bool useSave = false;  // the saved password counts, until the player types
};

// Greets the player for two seconds, during which the account can still be changed.
struct LoginSueccesPanel : BaseUIForm<LoginSueccesPanel> {
    void created() override;
    void Init();

private:
    Routine greet();
};

// Stays over all scenes until the player hides it or logs out.
struct FloatPanel : Window<FloatPanel> {
    void created() override;
    void update(float) override;
    void Init();

private:
    void IsOpenPanl(bool);
    void drag(Drag);
    Routine report();
    Obj btnPanl;
    bool isOpenPanl = false;
    bool upLoad = true;  // report the time played, until the service says that the player is an adult
    float curTime = 0;
};

// What the account has paid so far.
struct PayInfoPanel : BaseUIForm<PayInfoPanel> {
    Routine Init();
};

struct PayPanel : BaseUIForm<PayPanel> {
    void created() override;
    void Init(const CorvidGamePayData&);
    void GoBackParent() override;
    void GetPayResults(const std::string& what, const std::string& data);  // from the payment app

private:
    void PayWay(bool wechat);
    Routine SendPayDataToSever();
    Answer<> install();
    PayOrder order;
    bool wechat = false;  // else Alipay
    std::string cpOrid;   // of the last order
};
