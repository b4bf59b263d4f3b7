#include "kit/questions.hpp"

#include "engine/link/host.hpp"
#include "engine/scene/standstill.hpp"
#include "foundation/constants.hpp"
#include "kit/windows.hpp"

struct UI_CueDialog : Window<UI_CueDialog> {
    Answer<bool> answer;

    void created() override {
        ui.keep();
        onTap(ui["Panel/ConfirmButton"], [this] { end(true); });  // a double tap doesn't answer the next one, too
        onTap(ui["Panel/CancelButton"], [this] { end(false); });
        onBack(ui, [this] {
            if (ui["Panel/ConfirmButton"].active()) end(!ui["Panel/CancelButton"].active());
        });
    }
    Answer<bool> Init(const std::string& question, const std::string& title, const std::string& yes,
                      const std::string& no) {
        ui["Panel/Title"].show(!title.empty());
        ui["Panel/Title/TitleText"].text(title);
        ui["Panel/ContentText"].text(question);
        ui["Panel/ConfirmButton"].text(yes).show(!yes.empty());
        ui["Panel/CancelButton"].text(no).show(!no.empty());
        // A notice goes away wherever it is tapped. But some come by themselves and end the game: a finger that is set
        // down at first was meant for what lay there before, whenever it is lifted.
        const bool isNotice = no.empty() && !yes.empty();
        onEveryTap(ui["BG"], [=, this] { isNotice ? end(true) : void(); });
        if (isNotice) {
            ui.busy(1);
            after(0.45f, [ui = ui] { ui.busy(-1); });
        }
        return answer = {};
    }
    void end(bool yes) {  // the waiting routine may ask again at once
        ui.hide();
        answer.arrive(yes);
    }
};

Answer<bool> ask(std::string question, std::string title, std::string yes, std::string no) {
    if (!isOpen("UI_CueDialog")) return open<UI_CueDialog>(question, title, yes, no);
    Answer<bool> dropped;
    dropped.fail();
    return dropped;
}

Answer<bool> OpenAndReplace(std::string question, std::string title, std::string yes, std::string no) {
    return open<UI_CueDialog>(question, title, yes, no);
}
void OpenIOSTIPS(std::string words, std::string title) { OpenAndReplace(words, title, "", ""); }

Answer<bool> mustAsk(std::string question, std::string title, std::string yes, std::string no) {
    Standstill waiting;  // it may come in the middle of a fight, and lies over the stick
    for (Obj before = findRoot("UI_CueDialog"); before.active();) {
        co_await wait(0.3f);
        if (!before) co_await refused();  // the account has changed: this one was for the old one, too
    }
    co_return co_await ask(question, title, yes, no);  // it goes with an account that changes meanwhile
}

Answer<> NetCue(std::string content, E_CueLevel level) {
    struct {
        const char *goOn, *leave;
    } static constexpr buttons[] = {
        {"确定", ""}, {"重试", "退出游戏"}, {"返回登陆", "退出游戏"}, {"重新链接", "退出游戏"}};
    auto [goOn, leave] = buttons[int(level)];
    bool goesOn = co_await mustAsk(content, "", goOn, leave);
    if (goesOn) co_return;
    host::quit();
    co_await refused();  // the routine that asked ends here
}

Answer<> askToLeave() {
    if (GlobalConfig::is_SDK && host::call("OnExitGame")) co_return;  // the channel asks in its own way
    // The opening film and a fight wait for the answer.
    Standstill waiting;
    auto sure = co_await ask("您确定要退出游戏？", "退出").outcome();
    if (sure && *sure) host::quit();
}
