#include "kit/messages.hpp"

#include <deque>

#include "engine/draw/font.hpp"
#include "engine/link/host.hpp"
#include "engine/scene/ease.hpp"
#include "kit/questions.hpp"
#include "kit/windows.hpp"

struct UI_CueDialog : Window<UI_CueDialog> {
    Answer<bool> answer;

    void created() override {
        ui.keep();
        onEveryTap(ui["Panel/ConfirmButton"], [this] { end(true); });
        onEveryTap(ui["Panel/CancelButton"], [this] { end(false); });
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
        // A notice goes away wherever it is tapped.
        onEveryTap(ui["BG"], [this, isNotice = no.empty() && !yes.empty()] { isNotice ? end(true) : void(); });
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
    for (;;) {
        auto told = co_await ask(question, title, yes, no).outcome();
        if (told) co_return *told;
        co_await wait(0.3f);
    }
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

namespace {
struct Message {
    std::string words;
    const char* look;
};
struct Page {
    std::string title, words;
    float seconds;
};
}  // namespace

// Follows the game clock: while a fight stands still, nothing comes over its pop-ups.
struct UI_TipsWindow : Window<UI_TipsWindow> {
    std::deque<Message> waiting;  // they go with the window: another player may come
    std::deque<Page> pages;
    Routine showing, turning;
    Answer<> turned;
    int boxes = 0;

    void created() override {
        ui.keep();
        onTap(ui["Panel"], [this] { turned.arrive(); });
    }
    void show(Page page) {
        pages.push_back(std::move(page));
        if (!turning.running()) turning = turn();
    }
    Routine turn() {
        for (; !pages.empty(); pages.pop_front()) {
            const Page& page = pages.front();
            ui["Panel"].show()["Title/TitleText"].text(page.title);
            ui["Panel/ContentText"].text(page.words);
            turned = {};
            if (page.seconds > 0)
                after(
                    page.seconds, [next = turned] { next.arrive(); }, Clock::game);
            co_await turned;
        }
        ui["Panel"].hide();
    }
    void show(Message message) {
        std::erase_if(waiting, [&](const Message& other) { return other.words == message.words; });
        waiting.push_back(std::move(message));
        if (!showing.running()) showing = present();
    }
    Routine present() {
        while (!waiting.empty()) {
            if (!frameTime.speed) co_await wait(0.01f, Clock::game);  // until the fight goes on
            rise(waiting.front());
            waiting.pop_front();
            co_await wait(0.75f, Clock::game);
        }
    }
    void rise(const Message& message) {
        Obj standing = ui["Content"];
        for (int i = standing.count(); i-- > 0;)  // who taps again and again needs it only once
            if (Obj same = standing.child(i); same["ContentText"].words() == message.words) same.destroy();
        Obj tip = ui.add(message.look);
        tip["ContentText"].text(message.words);
        float seconds = std::max(2.2f, 1 + float(countSigns(message.words)) / 4);  // to read it
        tween(
            tip, seconds,
            [tip, seconds](float part) {
                constexpr float moving = 0.44f;
                float passed = part * seconds;
                tip.move({0, 200 * (1 - outQuad(stretch(passed, 0, moving)))});
                tip.alpha(1 - stretch(passed, seconds - moving, seconds));
                if (part >= 1) tip.destroy();
            },
            Clock::game);
    }
    void fly(Picture picture, Point from, Point to, float seconds) {
        Obj flying = ui["Flights"].add("Flying").pic(picture);
        tween(
            flying, seconds,
            [=](float part) {
                flying.moveTo(from + (to - from) * inBack(part)).scale(1.2f - 0.7f * part);
                if (part >= 1) flying.destroy();
            },
            Clock::game);
    }
    Answer<> box(float seconds, std::string words) {
        Obj box = ui["AutoClose"].show();
        box["ContentText"].text(words);
        int mine = ++boxes;
        co_await wait(seconds, Clock::game);
        if (mine == boxes) box.hide();
    }
};

namespace {
UI_TipsWindow& tips() {
    if (!isOpen("UI_TipsWindow")) openWindow("UI_TipsWindow");
    return *UI_TipsWindow::pInit;
}
}  // namespace

void toast(std::string words) { tips().show(Message{std::move(words), "Tip"}); }
void showPage(std::string title, std::string words, float seconds) {
    tips().show(Page{std::move(title), std::move(words), seconds});
}
void warn(std::string words) { tips().show(Message{std::move(words), "WarningTip"}); }
void fly(Picture picture, Point from, Point to, float seconds) { tips().fly(picture, from, to, seconds); }
Answer<> showFor(float seconds, std::string words) { return tips().box(seconds, std::move(words)); }
