// The frame in which a window opens: all that it shows at first, with layout, but nothing drawn.
// First 0: made from its template; 1: it was open before.
#include <benchmark/benchmark.h>

#include "config/store/store.hpp"
#include "engine/scene/frame.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"
#include "kit/kit.hpp"
#include "player/player.hpp"

namespace {
template <class Open>
void measure(benchmark::State& state, std::string_view window, Open open) {
    for (auto _ : state) {
        open();
        Frame().run(0);
        layoutNow();
        closeWindow(window, state.range(0) == 0);
        freeDestroyed();
    }
    me = {};
}
void measure(benchmark::State& state, std::string_view window) {
    measure(state, window, [=] { openWindow(window); });
}

void window_rewards(benchmark::State& state) {
    loadDesignTables();
    Items items;
    for (const sm_item& item : config().item)
        if (items.size() < 200) items.push_back({.count = 5, .typeId = item.typeId});
    measure(state, "UI_GetRewardWindow", [&] { showRewards(items); });
}
// With 200 pieces, of which the first 40 are listed at once.
void window_equipment(benchmark::State& state) {
    loadDesignTables();
    for (const sm_equip& kind : config().equip)
        for (int copy = 0; copy < 3 && me.store.equip.size() < 200; copy++) {
            int uid = int(me.store.equip.size()) + 1;
            Ins_Equip& piece = me.store.equip[uid];
            piece.uid = join(uid), piece.typeId = kind.typeId, piece.level = 1, piece.qual = kind.qual;
            me.store.equipLocation[piece.posId()] = uid;
        }
    measure(state, "UI_EquipmentNewWindow");
}
// With 3,000 gems, of which the first 40 are listed at once. Goal: 4 ms.
void window_bag(benchmark::State& state) {
    loadDesignTables();
    std::vector<int> effects;
    for (const sm_predicate& effect : config().predicate)
        if (effect.attachTarget == "gem") effects.push_back(effect.id);
    while (me.store.gemStore.size() < 3000)
        for (const sm_gem& kind : config().gem) {
            int uid = int(me.store.gemStore.size()) + 1;
            Ins_Gem& gem = me.store.gemStore[uid];
            gem.uid = join(uid), gem.typeId = kind.typeId, gem.predicateId = effects[uid % effects.size()];
        }
    measure(state, "UI_PacketageWindow");
}
void window_shop(benchmark::State& state) {
    loadDesignTables();
    me.privateState.shop_gateGift_showGateId = config().shop_gategift.begin()->typeId;  // it needn't tell the server
    for (int i = 0; i < 6; i++) me.privateState.dailyShopRandItems.push_back(10001 + i);
    measure(state, "UI_ShopWindow");
}
BENCHMARK(window_equipment)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(window_rewards)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(window_bag)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(window_shop)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
}  // namespace
