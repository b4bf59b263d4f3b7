#pragma once
#include <chrono>
#include <cstdint>

// Unix seconds, by the device's clock and by the game server's.
inline int64_t deviceNow() {
    using namespace std::chrono;
    return duration_cast<seconds>(system_clock::now().time_since_epoch()).count();
}
inline int64_t serverTSDiff = 0;  // server minus device, updated by each reply
inline int64_t serverNow() { return deviceNow() + serverTSDiff; }
