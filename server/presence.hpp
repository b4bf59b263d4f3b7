#pragma once
#include <utility>

#include "foundation/serverClock.hpp"

// Seconds that a player was there since he was heard last. After a longer pause he was away, and when the clock was set
// back nobody knows.
inline int presence(int64_t& heard) {
    constexpr int longestPause = 60;
    int64_t now = deviceNow(), passed = now - std::exchange(heard, now);
    return passed < 0 || passed > longestPause ? 0 : int(passed);
}
