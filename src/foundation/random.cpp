/*
 * Seeds the generators from one number or from the clock; `repeats` records which, and while it is
 * set seedBattle does nothing.
 */
#include "foundation/random.hpp"

#include <chrono>

namespace {
bool repeats = false;
uint64_t ticks() {  // of 100 ns
    return uint64_t(std::chrono::system_clock::now().time_since_epoch() / std::chrono::nanoseconds(100));
}
}  // namespace

void seedAll(uint32_t seed) {
    repeats = true;
    // Differs for each generator, so that one seed doesn't make them all draw alike.
    uint32_t salt = 0;
    for (Random* random : {&battleRandom, &lootRandom, &waveRandom, &generalRandom})
        random->seed(seed * 2654435761u + salt++ * 40503u + 1);
}

void seedFromClock() {
    // Must come before seedBattle, which would otherwise skip its work after an earlier seedAll.
    repeats = false;
    lootRandom.seed(uint32_t(ticks()) + 3);
    waveRandom = lootRandom;
    generalRandom.seed(uint32_t(ticks() >> 8));
    seedBattle();
}

void seedBattle() {
    if (!repeats) battleRandom.seed(uint32_t(ticks() / 10000 % 1000));
}
