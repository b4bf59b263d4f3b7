// Opening windows with all that they show, layout included, nothing drawn.
#include <benchmark/benchmark.h>

#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/files.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"
#include "player/player.hpp"

namespace {
void loadTables() { GameConfigData::InitMsgp(gunzipped(*readFile(GetStreamingPath() + "Client.msgp"))); }

// First 0: from its template; 1: it was open before.
void window_rewards(benchmark::State& state) {
    loadTables();
    Items items;
    for (const sm_item& item : config().item)
        if (items.size() < 200) items.push_back({.count = 5, .typeId = item.typeId});
    for (auto _ : state) {
        showRewards(items);
        layoutNow();
        closeWindow("UI_GetRewardWindow", state.range(0) == 0);
        freeDestroyed();
    }
}
// With 200 pieces, of which the first dozen is listed at once.
void window_equipment(benchmark::State& state) {
    GameConfigData::InitMsgp(gunzipped(*readFile(GetStreamingPath() + "Client.msgp")));
    me = {};
    for (const sm_equip& kind : config().equip)
        for (int copy = 0; copy < 3 && me.store.equip.size() < 200; copy++) {
            int uid = int(me.store.equip.size()) + 1;
            Ins_Equip& piece = me.store.equip[uid];
            piece.uid = join(uid), piece.typeId = kind.typeId, piece.level = 1, piece.qual = kind.qual;
            me.store.equipLocation[piece.posId()] = uid;
        }
    for (auto _ : state) {
        openWindow("UI_EquipmentNewWindow");
        layoutNow();
        closeWindow("UI_EquipmentNewWindow", state.range(0) == 0);
        freeDestroyed();
    }
}
BENCHMARK(window_equipment)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(window_rewards)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

void window_shop(benchmark::State& state) {
    loadTables();
    me.privateState.shop_gateGift_showGateId = config().shop_gategift.begin()->typeId;  // it needn't tell the server
    for (int i = 0; i < 6; i++) me.privateState.dailyShopRandItems.push_back(10001 + i);
    for (auto _ : state) {
        openWindow("UI_ShopWindow");
        layoutNow();
        closeWindow("UI_ShopWindow", state.range(0) == 0);
        freeDestroyed();
    }
    me = {};
}
BENCHMARK(window_shop)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
}  // namespace
