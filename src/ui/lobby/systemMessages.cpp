#include "engine/scene/tween.hpp"
#include "foundation/serverClock.hpp"
#include "kit/kit.hpp"
#include "net/systemProxy.hpp"
#include "net/userProxy.hpp"

// The lobby's banner with the server's messages to all players. It polls the server while it is open, and signs in
// again when a new day has begun: only a login brings the player's whole record.
struct UI_SystemMessageWindow : Window<UI_SystemMessageWindow> {
    static inline int64_t lastFetchTs = 0;  // static, or messages would repeat after a fight
    Routine polling, renewing;

    bool IsOpenPushSystemMsg() const { return polling.running(); }
    void IsOpenPushSystemMsg(bool runs) {
        if (runs == IsOpenPushSystemMsg()) return;
        ui["Panel"].hide();
        polling.stop(), renewing.stop();
        if (runs) renewing = renew(), polling = poll();
    }
    void RefreshUI() { IsOpenPushSystemMsg(true); }
    void shown() override { RefreshUI(); }
    void hidden() override { IsOpenPushSystemMsg(false); }

    // Who comes back on another day finds that day's lobby. Game time stands still below a message that ends the game:
    // the player may go on with another device, whose game a sign-in from here would end.
    Routine renew() {
        constexpr float pause = 30;  // seconds, after a failure
        for (;; co_await wait(1, Clock::game)) {
            if (!UserProxy::isNewDay() || httpHelper().busy()) continue;
            if (!co_await UserProxy::signInAgain().outcome()) co_await wait(pause);
        }
    }
    Routine poll() {
        constexpr int before = 300, pause = 30;  // seconds
        while (true) {
            int64_t since = lastFetchTs ? lastFetchTs : serverNow() - before;
            auto answer = co_await SystemProxy::Request(uint32_t(since)).outcome();
            if (answer) lastFetchTs = serverNow();
            auto reply = answer ? std::move(*answer) : SystemProxy::SystemProxyRetVo();
            for (auto& message : reply.sysMessage) {
                std::string words = message.GetMsg();
                if (words.empty()) continue;
                if (!ui["Panel"].active()) play(ui["Panel"].show(), "display");
                float width = ui["Panel/mask/root"].text(words).natural().x;
                co_await run(width);
            }
            if (ui["Panel"].active()) co_await play(ui["Panel"], "disappear");
            ui["Panel"].hide();
            int seconds = reply.nextFetchTime ? reply.nextFetchTime : pause;
            co_await wait(float(seconds));
        }
    }
    // The text runs from right to left.
    Answer<> run(float width) {
        constexpr float pace = 5 / 600.f;  // seconds per unit
        Obj strip = ui["Panel/mask/root"];
        float way = (ui["Panel/mask"].size().x + width) / 2;
        return tween(strip, std::max(3.f, width * pace), [=](float part) { strip.move({way * (1 - 2 * part), 0}); });
    }
};
