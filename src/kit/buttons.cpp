/*
 * Connects buttons with pages, prices and functions of the game. bindTabs() fills a Tabs, whose
 * taps lead to choose(); this sets the marks and pages before it runs `then` and news(), so both
 * find the new tab in `chosen`. showFeatures() sets up the taps once and attaches a Features,
 * whose changed() adjusts the buttons and red dots.
 */
#include "kit/buttons.hpp"

#include "config/economy/item.hpp"
#include "kit/windows.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"
#include "player/player.hpp"

void Tabs::choose(int tab) {
    chosen = tab;
    for (int i = 0; i < int(all.size()); i++) {
        auto [button, page] = all[i];
        for (auto mark : {"Select", "Active"})
            if (Obj lit = button.find(mark)) lit.show(i == tab);
        page.show(i == tab);
    }
    if (then) then();
    news();
}
void bindTabs(Behaviour& window, Tabs& tabs, std::vector<Tab> all, std::function<void()> then) {
    tabs.all.clear();
    tabs.then = std::move(then);
    for (const Tab& tab : all) {
        Obj button = window.ui[tab.button];
        // The tap holds a reference to `tabs`, which must outlive it. The index is read before
        // emplace_back, so the first tab gets 0.
        window.onEveryTap(button, [&tabs, index = int(tabs.all.size())] { tabs.choose(index); });
        tabs.all.emplace_back(button, tab.page.empty() ? Obj() : window.ui[tab.page]);
    }
}

void showCost(Obj cost, const ItemVo& price) {
    bool isMoney = EnumItemType::Gold == price.ItemType() || EnumItemType::Cash == price.ItemType();
    // Money is compared with the purse, anything else with the number of that type in the store.
    int owned = isMoney ? purseOf(me, price) : me.store.items.get(price.typeId);
    cost["Icon"].pic(price.itemMo().icon);
    colorPrice(cost["Num"].text(price.count), owned >= price.count);
}

namespace {
struct Features : Behaviour {
    // Only a view: the caller's array must live as long as this behaviour.
    std::span<const Feature> all;

    explicit Features(std::span<const Feature> all) : all(all) {}
    void changed() override {
        for (const Feature& feature : all) {
            Obj button = ui[feature.control].show(UserProxy::isUnlock_FunType(feature.function));
            button["Tips"].show(button.active() && UserProxy::isHasRedTip_Fun(feature.function));
        }
    }
};
}  // namespace

void showFeatures(Behaviour& window, std::span<const Feature> features) {
    for (const Feature& feature : features)
        window.onTap(window.ui[feature.control],
                     [feature] { feature.opens ? feature.opens() : void(openWindow(feature.window)); });
    attach<Features>(window.ui, features);
}
