#include "foundation/dates.hpp"

std::tm FromUnixStamp(int64_t seconds) {
    std::time_t time = seconds;
    std::tm local{};
    localtime_r(&time, &local);
    return local;
}

int64_t ToUnixTimeStamp(std::tm local) {
    local.tm_isdst = -1;  // mktime finds out whether summer time holds
    return std::mktime(&local);
}
