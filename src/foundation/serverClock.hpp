#pragma once
#include <chrono>
#include <cstdint>

// Unix seconds, by the device's clock and by the game server's. On the server both are the same, or a second apart
// where it runs within the game: so rules that it shares with the client ask for the latter.
inline int64_t deviceNow() {
    using namespace std::chrono;
    return duration_cast<seconds>(system_clock::now().time_since_epoch()).count();
}
inline int64_t serverTSDiff = 0;  // server minus device, updated by each reply
inline int64_t serverNow() { return deviceNow() + serverTSDiff; }
