#pragma once
#include <utility>

#include "engine/core/log.hpp"

// Reads the log as long as it lives. Nothing is printed meanwhile.
class HeardLog {
public:
    explicit HeardLog(Level least = Level::info) {
        redirectLog([this, least](Level level, std::string_view line) {
            if (level >= least) (lines += line) += "\n";
        });
    }
    ~HeardLog() { redirectLog({}); }
    HeardLog(const HeardLog&) = delete;
    std::string read() { return std::exchange(lines, {}); }  // what came since the last time

private:
    std::string lines;
};
