/*
 * Converts between Unix seconds and the device's calendar, and counts down by the server's clock.
 */
#include "foundation/dates.hpp"

#include <algorithm>

#include "foundation/serverClock.hpp"

std::tm FromUnixStamp(int64_t seconds) {
    std::time_t time = seconds;
    std::tm local{};
    // Fills our own buffer, so threads don't share one.
    localtime_r(&time, &local);
    return local;
}

int64_t ToUnixTimeStamp(std::tm local) {
    local.tm_isdst = -1;  // mktime finds out whether summer time holds
    return std::mktime(&local);
}

int64_t secondsUntil(int64_t then) { return std::max<int64_t>(0, then - serverNow()); }
