/*
 * Pins down the generators: a draw reads the state before it steps on, a zero seed still leaves a
 * usable state, and a single seed makes the four shared generators repeatable.
 */
#include "foundation/random.hpp"

#include <gtest/gtest.h>

TEST(Random, DrawsFromTheStateBeforeItAdvances) {
    Random random{0x80000000u};
    // 0x80000000 is half of 2^32, hence 5 of 10.
    EXPECT_EQ(random.below(10), 5);
    EXPECT_EQ(random.state, 0x80000000u ^ 0x80000000u >> 17 ^ (0x80000000u ^ 0x80000000u >> 17) << 5);
    random.state = 0xffffffffu;
    EXPECT_LT(random.fraction(), 1.0f);
    random.seed(0);
    EXPECT_NE(random.state, 0u);
}

TEST(Random, OneSeedSetsEveryGenerator) {
    auto draws = [](uint32_t seed) {
        seedAll(seed);
        seedBattle();
        return std::array{battleRandom.next(), lootRandom.next(), waveRandom.next(), generalRandom.next()};
    };
    EXPECT_EQ(draws(7), draws(7));
    EXPECT_NE(draws(7), draws(8));
}
