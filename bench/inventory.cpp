// A large inventory in the login's reply: 6,000 pieces from text to records. Goal: 6 ms.
#include <benchmark/benchmark.h>

#include "engine/core/recordOps.hpp"
#include "player/store.hpp"

namespace {
void json_inventory(benchmark::State& state) {
    Info_Store store;
    for (int uid = 1; uid <= 3000; uid++) {
        Ins_Equip& equip = store.equip[uid];
        equip.level = uid % 50, equip.qual = uid % 15;
        equip.gemSetSlot = {{1, uid * 7}, {2, 0}};
        store.gemStore[uid].predicateId = 300000 + uid;
    }
    std::string text = toJson(store);
    for (auto _ : state) benchmark::DoNotOptimize(fromJson<Info_Store>(text).equip.size());
    state.counters["bytes"] = double(text.size());
}
BENCHMARK(json_inventory)->Unit(benchmark::kMillisecond);
}  // namespace
