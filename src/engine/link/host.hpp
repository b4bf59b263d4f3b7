#pragma once
// The app around the game: on a phone a native activity with its account, payment and advert services. Each side calls
// the other by name and with texts. On the desktop there is no such app unless something stands in for it.
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace host {
using Texts = std::vector<std::string>;
using Method = std::function<std::string(const Texts&)>;

void offer(std::string name, Method);  // what the app can do. An empty method removes the name

// False when the app has no such method or it failed: callers then do the work themselves.
bool call(std::string_view name, const Texts& texts = {});
std::optional<std::string> ask(std::string_view name, const Texts& texts = {});

// The app calls `say` on any thread; the function given to `listen` gets the message on the main thread.
void say(std::string message);
void listen(std::function<void(const std::string& message)>);

// By the app if it can, else by the system.
bool openWebPage(const std::string& url);  // only web addresses: a table or a reply gives them
bool copyText(const std::string& text);
void quit();

// As the device says, whether or not the game's servers can be reached.
bool NetAvailable();
bool IsWifi();  // or a cable: no mobile data
}  // namespace host
