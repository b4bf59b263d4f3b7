/*
 * Shows short messages over the game in one window, which is opened on demand and kept across
 * scenes. Toasts and warnings share a queue that present() empties at intervals; pages have their
 * own, where turn() waits for a tap or a time limit. Each queue has a single routine, started only
 * when it isn't running. Flying pictures and the box are shown at once.
 */
#include "kit/messages.hpp"

#include <deque>

#include "engine/draw/font.hpp"
#include "engine/scene/ease.hpp"
#include "kit/windows.hpp"

namespace {
struct Message {
    std::string words;
    const char* look;
};
struct Page {
    std::string title, words;
    float seconds;
};

// Its room opens and closes with it, so that those above it glide.
struct Tip : Behaviour {
    static constexpr float moving = 0.44f;
    float age = 0, left;

    explicit Tip(float seconds) : left(seconds) {}
    // Cuts the remaining life to the length of the fade. A tip that is already fading keeps its
    // smaller rest, so calling this again can't prolong it.
    void leave() { left = std::min(left, moving); }
    void update(float dt) override {
        age += dt, left -= dt;
        if (left <= 0) return ui.destroy();
        // `come` grows over the first 0.44 seconds and `stays` shrinks over the last. At age 0.22,
        // outQuad(0.5) is 0.75, so the box is still 50 below its place, with alpha 0.75.
        float come = outQuad(stretch(age, 0, moving)), stays = stretch(left, 0, moving);
        Obj box = ui.child(0).move({0, 200 * (1 - come)}).alpha(come * stays);
        ui.size({-1, (box.size().y + 14) * std::min(come, stays)});
    }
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
        for (auto way : {"Panel", "Panel/CloseButton"}) onTap(ui[way], [this] { turned.arrive(); });
    }
    void show(Page page) {
        pages.push_back(std::move(page));
        if (!turning.running()) turning = turn();
    }
    Routine turn() {
        for (; !pages.empty(); pages.pop_front()) {
            // The reference stays valid while the routine waits: push_back on a deque doesn't move
            // its elements, and the page is popped only after its turn.
            const Page& page = pages.front();
            ui["Panel"].show()["Title/TitleText"].text(page.title);
            ui["Panel/ContentText"].text(page.words);
            // A new answer for each page. The timer keeps a copy of its own page's answer, so when
            // a page was tapped away early, its timer can't turn the next one.
            turned = {};
            if (page.seconds > 0)
                after(
                    page.seconds, [next = turned] { next.arrive(); }, Clock::game);
            co_await turned;
        }
        ui["Panel"].hide();
    }
    void show(Message message) {
        // Repeated words move to the back of the queue. The look isn't compared, so a warning also
        // replaces a waiting toast with the same words.
        std::erase_if(waiting, [&](const Message& other) { return other.words == message.words; });
        waiting.push_back(std::move(message));
        if (!showing.running()) showing = present();
    }
    Routine present() {
        while (!waiting.empty()) {
            if (!frameTime.speed) co_await wait(0.01f, Clock::game);  // until the fight goes on
            // rise() gets a reference into the queue, so the message may be popped only
            // afterwards.
            rise(waiting.front());
            waiting.pop_front();
            co_await wait(0.75f, Clock::game);
        }
    }
    // A tip lives for 1 second plus a quarter per sign, but at least 2.2: 12 signs give 4 seconds,
    // 4 signs give 2.2. Older tips with the same words are sent away before the new one is added,
    // so it can't find itself.
    void rise(const Message& message) {
        Obj standing = ui["Content"];
        for (int i = 0; i < standing.count(); i++)  // who taps again and again needs it only once
            if (Obj same = standing.child(i); same["ContentText"].words() == message.words) find<Tip>(same)->leave();
        Obj tip = ui.add(message.look);
        tip["ContentText"].text(message.words);
        ::attach<Tip>(tip, std::max(2.2f, 1 + float(countSigns(message.words)) / 4));  // to read it
    }
    void fly(Picture picture, Point from, Point to, float seconds) {
        Obj flying = ui["Flights"].add("Flying").pic(picture);
        tween(
            flying, seconds,
            [=](float part) {
                // inBack first pulls slightly away from the target. The scale falls from 1.2 to
                // 0.5.
                flying.moveTo(from + (to - from) * inBack(part)).scale(1.2f - 0.7f * part);
                if (part >= 1) flying.destroy();
            },
            Clock::game);
    }
    Answer<> box(float seconds, std::string words) {
        Obj box = ui["AutoClose"].show();
        box["ContentText"].text(words);
        // All calls share one box, and only the latest may hide it. If a second call comes during
        // the first one's wait, `boxes` is 2 and the first, with `mine` 1, leaves the box open.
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
