#pragma once
#include "engine/scene/clock.hpp"

// The game clock stands still as long as one of these exists. Every pop-up keeps its own, so that none can start the
// clock again below another one.
class Standstill {
public:
    Standstill() { hold(1); }
    Standstill(const Standstill&) { hold(1); }
    Standstill& operator=(const Standstill&) { return *this; }
    ~Standstill() { hold(-1); }

private:
    inline static int holders = 0;
    static void hold(int more) { frameTime.speed = (holders += more) ? 0 : 1; }
};
