#include "app/kit/buttons.hpp"

#include "app/kit/windows.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"

void Tabs::choose(int tab) {
    chosen = tab;
    for (int i = 0; i < int(buttons.size()); i++) buttons[i]["Select"].show(i == tab);
    opens(tab);
}
void bind(Behaviour& window, Tabs& tabs, std::initializer_list<std::string_view> buttons,
          std::function<void(int)> opens) {
    tabs = {.opens = std::move(opens)};
    for (std::string_view button : buttons) {
        window.onTap(
            window.ui[button], [&tabs, tab = int(tabs.buttons.size())] { tabs.choose(tab); }, 0);
        tabs.buttons.push_back(window.ui[button]);
    }
}

namespace {
// Replies and the clock change what waits, and no window sees all of them. So each looks again every 11th frame: 0.05
// ms for the whole lobby, with a bag of 3,000 pieces 0.6 ms.
struct RedDots : Behaviour {
    Call show;

    explicit RedDots(Call show) : show(std::move(show)) {}
    void shown() override { show(); }
    void refresh() override { show(); }
};
}  // namespace

void onRedDots(Behaviour& window, Call show) { attach<RedDots>(window.ui, std::move(show)); }

void showFeatures(Behaviour& window, std::span<const Feature> features) {
    for (const Feature& feature : features)
        window.onTap(window.ui[feature.control],
                     [feature] { feature.opens ? feature.opens() : void(openWindow(feature.window)); });
    onRedDots(window, [ui = window.ui, features] {
        for (const Feature& feature : features) {
            Obj button = ui[feature.control];
            button.show(UserProxy::isUnlock_FunType(feature.function) && (feature.opens || hasWindow(feature.window)));
            button["Tips"].show(button.active() && UserProxy::isHasRedTip_Fun(feature.function));
        }
    });
}
