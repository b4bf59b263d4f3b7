// The bag: stacked items and gems.
#include "config/economy/item.hpp"
#include "kit/kit.hpp"
#include "player/player.hpp"

struct UI_PacketageWindow : Window<UI_PacketageWindow> {
    Tabs tabs;

    void created() override {
        bindTabs(*this, tabs, {{"Panel/ButtonsPanel/all"}, {"Panel/ButtonsPanel/daoju"}, {"Panel/ButtonsPanel/baoshi"}},
                 [this] {
                     // Runs when a tab is chosen, since the details and the position belong to the
                     // list before. A mere redraw in changed() does not close the details.
                     ui["Panel/InfoWindow"].hide();
                     scrollTo(ui["Panel/ScrollView"], Point{});
                 });
    }
    void shown() override { tabs.choose(0); }
    void changed() override {
        // Indexed by the chosen tab, so the order must match the buttons given to bindTabs(): tab
        // 1 is "daoju" and reads GetItems_Store.
        constexpr Items (Info_Store::*content[])()
            const = {&Info_Store::GetStoreItems_All, &Info_Store::GetItems_Store, &Info_Store::GetGems_Store};
        Items items = (me.store.*content[tabs.chosen])();
        ui["Panel/None"].show(items.empty());
        // The list is captured by copy, so the filler does not depend on a local variable of
        // changed().
        fillLong(ui["Panel/ScrollView"], "Viewport/Prefab", int(items.size()), [this, items](Obj cell, int i) {
            itemCell(*this, cell, items[i], [this, item = items[i]] { ShowInfoPanel(item); });
        });
    }
    void ShowInfoPanel(const ItemVo& item) {
        Obj panel = ui["Panel/InfoWindow"].show();
        itemCell(*this, panel["InfoItem"], item, [] {});
        panel["txt_InfoName"].text(item.name());
        // The general description is added on a new line only for an item that has a desc of its
        // own.
        panel["txt_InfoContent"].text(item.description(), item.desc.empty() ? "" : join('\n', item.itemMo().desc));
    }
};
