#pragma once
// One frame. What stands outside the scene plugs in here, in the order in which it runs.
#include <functional>

struct Frame {
    std::function<void()> input;    // taps, keys, sticks
    std::function<void()> arrived;  // results of other threads, then the event bus
    // Here the scene runs: behaviours, then delayed calls and routines that waited for a clock, then tweens.
    std::function<void(float dt)> world;  // in equal steps, as few as keep each within 1/55 s; with 0 at game speed 0
    std::function<void(float dt)> late;   // what follows the moved ones: the camera
    std::function<void()> draw;

    void run(float seconds) const;  // of real time, which the game clock follows at its speed
};
