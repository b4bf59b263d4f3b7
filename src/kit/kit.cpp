/*
 * Routes the server link's messages to toasts, warnings and a closing notice, and asks whether to
 * leave when the back key finds no other taker.
 */
#include "kit/kit.hpp"

#include "engine/link/host.hpp"
#include "foundation/logHelper.hpp"
#include "kit/animations.hpp"
#include "net/shell.hpp"

namespace {
Answer<> tellAndQuit(std::string words) {
    // The empty last text leaves out the cancel button, so the player can only confirm.
    co_await mustAsk(words, "错误", "确定", "");
    LogHelper::Log("Exiting");
    host::quit();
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
    shell.tip = [](const std::string& words) { toast(words); };
    shell.warning = [](const std::string& words) { warn(words); };
    shell.fatalError = [](const std::string& words) { tellAndQuit(words); };
    attach<Leaving>(makeRoot("Leaving").keep().order(-1));
}
