/*
 * Hands each line to the reader, else to stderr; an empty function restores stderr. One
 * non-recursive lock covers everything, so a reader must not log or redirect.
 */
#include "engine/core/log.hpp"

#include <cstdio>
#include <mutex>

namespace {
std::mutex lock;
std::function<void(Level, std::string_view)> reader;
}  // namespace

void writeLog(Level level, std::string_view line) {
    std::scoped_lock guard(lock);
    if (reader) return reader(level, line);
    const char* marks[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", marks[int(level)], int(line.size()), line.data());
}

void redirectLog(std::function<void(Level, std::string_view)> to) {
    std::scoped_lock guard(lock);
    reader = std::move(to);
}
