#pragma once
// The log that is always on: each call writes one line to the standard error stream, from any thread.
#include <cstdint>
#include <exception>
#include <functional>

#include "engine/core/join.hpp"

enum class Level : uint8_t { info, warning, error };
void writeLog(Level, std::string_view line);

template <class... Parts>
void logInfo(const Parts&... parts) {
    writeLog(Level::info, join(parts...));
}
template <class... Parts>
void logWarning(const Parts&... parts) {
    writeLog(Level::warning, join(parts...));
}
template <class... Parts>
void logError(const Parts&... parts) {
    writeLog(Level::error, join(parts...));
}

// For tests: the function gets every line, and nothing is printed. It is called under the log's lock.
void redirectLog(std::function<void(Level, std::string_view line)>);

// Runs `work` and logs an exception that leaves it, so that the frame goes on. False: there was one.
template <class Work>
bool guarded(std::string_view where, Work&& work) {
    try {
        work();
        return true;
    } catch (const std::exception& fault) { logError(where, ": ", fault.what()); } catch (...) {
        logError(where, ": unknown exception");
    }
    return false;
}
