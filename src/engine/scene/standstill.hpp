#pragma once
#include <utility>

#include "engine/scene/clock.hpp"

// The game clock stands still as long as one of these exists. Every pop-up keeps its own, so that none can start the
// clock again below another one. The frame in which it stops or starts gives no game time: nobody dies after his tap on
// pause.
class Standstill {
public:
    Standstill() { hold(1); }
    Standstill(const Standstill&) { hold(1); }
    Standstill& operator=(const Standstill&) { return *this; }
    ~Standstill() { hold(-1); }

private:
    inline static int holders = 0;
    static void hold(int more) {
        float before = std::exchange(frameTime.speed, (holders += more) ? 0.f : 1.f);
        if (frameTime.speed != before) frameTime.passed[int(Clock::game)] = 0;
    }
};
