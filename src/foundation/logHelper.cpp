/*
 * Formats the current time for the prefix of log lines.
 */
#include "foundation/logHelper.hpp"

#include <chrono>

#include "engine/core/text.hpp"
#include "foundation/dates.hpp"

std::string LogHelper::moment(bool withTime) {
    using namespace std::chrono;
    auto units = duration_cast<microseconds>(system_clock::now().time_since_epoch()).count() / 10;
    // Adding 100000 keeps leading zeros: 3512 becomes "103512" and, without its first character,
    // "03512".
    std::string fraction = std::to_string(100000 + units % 100000).substr(1);
    if (!withTime) return fraction;
    std::tm time = FromUnixStamp(units / 100000);
    return join(two(time.tm_hour), ":", two(time.tm_min), ":", two(time.tm_sec), " ", fraction);
}
