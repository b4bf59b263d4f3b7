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
// First 0: from its template; 1: it was open before.
void window_rewards(benchmark::State& state) {
    GameConfigData::InitMsgp(gunzipped(*readFile(GetStreamingPath() + "Client.msgp")));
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
}  // namespace
