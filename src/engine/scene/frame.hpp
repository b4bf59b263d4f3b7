#pragma once
// One frame. The parts outside the scene are set here, in the order in which they run.
#include <functional>

struct Frame {
    std::function<void()> input;  // taps, keys, sticks
    // Next come the results of other threads, then the scene: behaviours, delayed calls, and routines that waited for a
    // clock.
    std::function<void(float dt)> world;  // of the game clock: 0 while it stands still
    std::function<void()> draw;

    void run(float seconds) const;  // of real time, which the game clock follows at its speed
};
