#pragma once
// Delayed calls. Calls of one clock run in the order in which they are due. A delay of 0 ends in the next frame.
#include <functional>

#include "engine/scene/clock.hpp"

class Timer {
public:
    Timer() = default;
    Timer(float seconds, Clock, std::function<void()>);
    void cancel();
    bool pending() const;

private:
    Clock clock = Clock::game;
    double due = 0;
    uint64_t number = 0;
};

void runTimers();   // once a frame
void dropTimers();  // at the end of the program
