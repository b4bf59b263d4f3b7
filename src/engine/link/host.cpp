/*
 * Keeps a table of named methods that the app offers, and lets the game call them by name. Opening
 * pages, copying texts and quitting try that table first and turn to SDL when the call yields
 * nothing. Messages travel the other way, through `say`, to a single hearer. The questions about
 * the network pass the table by and read the device's interfaces.
 */
#include "engine/link/host.hpp"

#include <SDL_clipboard.h>
#include <SDL_events.h>
#include <SDL_misc.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <cstdlib>
#include <map>

#include "engine/core/log.hpp"
#include "engine/core/worker.hpp"

namespace host {
namespace {
std::map<std::string, Method, std::less<>> methods;
std::function<void(const std::string&)> hearer;
}  // namespace

void offer(std::string name, Method method) { methods[std::move(name)] = std::move(method); }

// An empty string is still an answer, so `call` gives true for it. When the method throws, the
// assignment never happens and the result stays unset.
std::optional<std::string> ask(std::string_view name, const Texts& texts) {
    auto found = methods.find(name);
    if (found == methods.end() || !found->second) return {};
    std::optional<std::string> answer;
    guarded(join("调用《", name, "》异常"), [&] { answer = found->second(texts); });
    return answer;
}
bool call(std::string_view name, const Texts& texts) { return ask(name, texts).has_value(); }

void say(std::string message) {
    // The hearer is looked up when the message runs, so one set after `say` but before that still
    // gets it.
    onMainThread([message = std::move(message)] {
        if (hearer)
            hearer(message);
        else
            logWarning("nobody hears the host");  // what it says may be a secret
    });
}
void listen(std::function<void(const std::string&)> by) { hearer = std::move(by); }

bool openWebPage(const std::string& url) {
    if (!url.starts_with("https://") && !url.starts_with("http://")) return false;
    // SDL reports success even where the program that it starts is missing.
    return call("openUrl", {url}) || (!std::system("command -v xdg-open >/dev/null") && !SDL_OpenURL(url.c_str()));
}
bool copyText(const std::string& text) {
    return call("CopyTextToClipboard", {text}) || SDL_SetClipboardText(text.c_str()) == 0;
}
void quit() {
    if (call("foceExit")) return;  // "OnExitGame" asks the player
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
}

static bool isConnected(bool byMobileData) {
    ifaddrs* all = nullptr;
    getifaddrs(&all);
    bool found = false;
    for (ifaddrs* each = all; each; each = each->ifa_next) {
        // An interface is listed once for each address, and entries may have none; other families,
        // such as hardware addresses, don't count.
        int family = each->ifa_addr ? each->ifa_addr->sa_family : AF_UNSPEC;
        unsigned state = each->ifa_flags;  // mobile data goes from point to point
        found |= (family == AF_INET || family == AF_INET6) && (state & IFF_RUNNING) && !(state & IFF_LOOPBACK) &&
                 (byMobileData || !(state & IFF_POINTOPOINT));
    }
    freeifaddrs(all);
    return found;
}
bool NetAvailable() { return isConnected(true); }
bool IsWifi() { return isConnected(false); }
}  // namespace host
