// The bag: stacked items and gems.
#include "app/kit/kit.hpp"
#include "player/player.hpp"

struct UI_PacketageWindow : Window<UI_PacketageWindow> {
    void created() override {
        // Ties the name of a button to the method of the store that yields its items.
        struct Tab {
            std::string_view name;
            Items (Info_Store::*content)() const;
        };
        // Static, because the handlers below keep a reference to their entry and run long after
        // created() has returned.
        static constexpr Tab tabs[] = {{"all", &Info_Store::GetStoreItems_All},
                                       {"daoju", &Info_Store::GetItems_Store},
                                       {"baoshi", &Info_Store::GetGems_Store}};
        for (const Tab& tab : tabs)
            onTap(ui["Panel/ButtonsPanel"][tab.name], [this, &tab] { show(tab.name, (me.store.*tab.content)()); });
    }
    void shown() override { show("all", me.store.GetStoreItems_All()); }

    void show(std::string_view tab, const Items& items) {
        for (auto each : {"all", "daoju", "baoshi"}) ui["Panel/ButtonsPanel"][each]["Active"].show(each == tab);
        ui["Panel/InfoWindow"].hide();
        ui["Panel/None"].show(items.empty());
        Obj list = ui["Panel/ScrollView"], cells = list["Viewport/Content"];
        int count = int(items.size());
        // Cells are reused. With 30 cells and 12 items, the first 12 are filled and the other 18
        // hidden; with 12 cells and 30 items, 18 are added.
        for (int i = 0; i < std::max(count, cells.count()); i++) {
            Obj cell = i < cells.count() ? cells.child(i).show(i < count) : list.add("Viewport/Prefab");
            // The item is copied into the handler, as items may refer to a temporary list that
            // ends with the call.
            if (i < count) itemCell(*this, cell, items[i], [this, item = items[i]] { ShowInfoPanel(item); });
        }
        scrollTo(list, Point{});
    }
    void ShowInfoPanel(const ItemVo& item) {
        Obj panel = ui["Panel/InfoWindow"].show();
        itemCell(*this, panel["InfoItem"], item, [] {});
        panel["txt_InfoName"].text(item.name());
        panel["txt_InfoContent"].text(item.description());
    }
};
