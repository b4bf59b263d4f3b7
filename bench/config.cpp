// Loading the design file: unpacked, then decoded. Decoding should cost less than unpacking.
#include <benchmark/benchmark.h>

#include "config/store/msgpack.hpp"
#include "engine/core/compress.hpp"
#include "tests/config/store/anyStore.hpp"

namespace {
// Packed on the first call and kept, so later calls cost only a reference.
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

// Each pass decodes into a fresh object, so the time includes making and freeing the tables.
void config_decode(benchmark::State& state) {
    for (auto _ : state) {
        GameConfigData all;
        unpack(file(), all);
        benchmark::DoNotOptimize(all.monster.size());
    }
}
BENCHMARK(config_decode)->Unit(benchmark::kMillisecond);

void config_lookup(benchmark::State& state) {
    GameConfigData all;
    unpack(file(), all);
    int id = 0, found = 0;
    // 7 divides 2800, so only 400 ids come up: 7, 14 and so on to 2793, then 0 and round again.
    for (auto _ : state) found += all.monster[id = (id + 7) % 2800].hp;
    benchmark::DoNotOptimize(found);
}
BENCHMARK(config_lookup);

void config_lookup_by_parts(benchmark::State& state) {
    GameConfigData all;
    unpack(file(), all);
    int id = 0, found = 0;
    // The comma sets id before the lookup uses it. As 5 divides 400, an id meets the same first
    // part in each round, such as 2 with 7.
    for (auto _ : state) id = (id + 1) % 400, found += all.pet_attr(id % 5, id).hp;
    benchmark::DoNotOptimize(found);
}
BENCHMARK(config_lookup_by_parts);
}  // namespace
