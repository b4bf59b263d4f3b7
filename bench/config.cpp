// The design file on its way into the game: unpacked, then decoded. The second shall cost less than the first.
#include <benchmark/benchmark.h>

#include "config/store/msgpack.hpp"
#include "engine/core/compress.hpp"
#include "tests/config/store/anyStore.hpp"

namespace {
const std::string& file() {
    static const std::string bytes = pack(AnyStore(38000).data);
    return bytes;
}

void config_unpack(benchmark::State& state) {
    std::string packed = gzipped(file());
    for (auto _ : state) benchmark::DoNotOptimize(gunzipped(packed).size());
    state.counters["packed"] = double(packed.size());
    state.counters["bytes"] = double(file().size());
}
BENCHMARK(config_unpack)->Unit(benchmark::kMillisecond);

void config_decode(benchmark::State& state) {
    for (auto _ : state) {
        GameConfigData all;
        unpack(file(), all);
        benchmark::DoNotOptimize(all.monster.size());
    }
}
BENCHMARK(config_decode)->Unit(benchmark::kMillisecond);
}  // namespace
