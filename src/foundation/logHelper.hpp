#pragma once
// The game's own log: what the fight, the server link and the tables do. It is off unless a developer switches it on.
#include "engine/core/log.hpp"

struct LogHelper {
    inline static bool EnableLog = false;

    template <class... Parts>
    static void Log(const Parts&... parts) {
        if (EnableLog) logInfo("[", moment(false), "] ", parts...);
    }
    template <class... Parts>
    static void LogWarning(const Parts&... parts) {
        if (EnableLog) logWarning("[", moment(true), "] ", parts...);
    }
    template <class... Parts>
    static void LogError(const Parts&... parts) {
        if (EnableLog) logError("[", moment(false), "] ", parts...);
    }

private:
    static std::string moment(bool withTime);  // "03512" in units of 10 µs, or "14:03:07 03512"
};
