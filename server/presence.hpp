#pragma once
#include <utility>

#include "foundation/serverClock.hpp"

// Seconds since the player's last sign of life, `heard`, which becomes now. After a longer pause the player was away,
// and after the clock was set back the time isn't known: both count as 0.
inline int countPresence(int64_t& heard) {
    constexpr int longestPause = 60;
    int64_t now = deviceNow(), passed = now - std::exchange(heard, now);
    return passed < 0 || passed > longestPause ? 0 : int(passed);
}
