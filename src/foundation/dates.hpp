#pragma once
// Points in time are Unix seconds.
#include <cstdint>
#include <ctime>

std::tm FromUnixStamp(int64_t seconds);  // in the device's time zone
int64_t ToUnixTimeStamp(std::tm local);  // the reverse

int64_t secondsUntil(int64_t then);  // by the server's clock; 0 once it has come

// Days since 1970 in the time zone of China (UTC+8). With single precision a day can begin up to 64 seconds early. This
// stays, so that all versions of the game agree on the day.
constexpr int tsDay(int64_t seconds) { return int(float(seconds + 28800) / 86400.0f); }
// 00:00 in China, `days` days after the day that contains `at`. The server's days begin then.
constexpr int64_t chinaMidnight(int64_t at, int days) {
    constexpr int64_t day = 86400, ahead = 8 * 3600;
    return ((at + ahead) / day + days) * day - ahead;
}
// The same for weeks, which begin on Monday.
constexpr int64_t chinaMonday(int64_t at, int weeks) {
    int sinceMonday = int(((at + 8 * 3600) / 86400 + 3) % 7);  // 1970 began on a Thursday
    return chinaMidnight(at, 7 * weeks - sinceMonday);
}
