/*
 * startKit gives the server link its pop-ups and sets up a root that takes the back key when no
 * window does. lastWords quits whatever the answer, askToLeave only after a yes.
 */
#include "app/kit/kit.hpp"

#include "app/kit/animations.hpp"
#include "engine/link/host.hpp"
#include "net/shell.hpp"

namespace {
Answer<> lastWords(std::string words) {
    co_await ask(words, "错误", "确定", "");
    host::quit();
}
Answer<> askToLeave() {
    bool sure = co_await ask("您确定要退出游戏？", "退出");
    if (sure) host::quit();
}

// The back key, when no window takes it.
struct Leaving : Behaviour {
    void created() override {
        onBack(ui, [] { askToLeave(); });
    }
};
}  // namespace

void startKit() {
    useKitAnimations();
    shell.tip = [](const std::string& words) { warn(words); };
    shell.lastWords = [](const std::string& words) { lastWords(words); };
    attach<Leaving>(makeRoot("Leaving").keep().order(-1));
}
