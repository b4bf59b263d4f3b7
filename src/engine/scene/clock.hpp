#pragma once
// The two clocks. Both add up the frame times that are passed in and never read the wall clock, so that a headless run
// is fast and repeatable.
#include <cstdint>

enum class Clock : uint8_t {
    game,  // follows the game speed, and stands still at 0
    real,
};

struct FrameTime {
    uint64_t frame = 0;
    double now[2] = {};    // seconds since the program started, for each clock
    float passed[2] = {};  // since the last frame
    float speed = 1;       // of the game clock
    double at(Clock clock) const { return now[int(clock)]; }
    float dt(Clock clock) const { return passed[int(clock)]; }
};
inline FrameTime frameTime;
