#include "foundation/dates.hpp"

std::tm FromUnixStamp(int64_t seconds) {
    std::time_t time = seconds;
    std::tm local{};
#ifdef _WIN32
    localtime_s(&local, &time);
#else
    localtime_r(&time, &local);
#endif
    return local;
}

int64_t ToUnixTimeStamp(std::tm local) {
    local.tm_isdst = -1;  // whatever holds on that day
    return std::mktime(&local);
}
