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
