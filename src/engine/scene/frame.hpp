#pragma once
// One frame. What stands outside the scene plugs in here, in the order in which it runs.
#include <functional>

struct Frame {
    std::function<void()> input;  // taps, keys, sticks
    // Here arrives what other threads have sent. Then the scene runs: behaviours, delayed calls, and routines that
    // waited for a clock.
    std::function<void(float dt)> world;  // of the game clock: 0 while it stands still
    std::function<void()> draw;

    void run(float seconds) const;  // of real time, which the game clock follows at its speed
};
