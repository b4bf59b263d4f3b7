#pragma once
#include "engine/scene/clock.hpp"

// The game clock stands still as long as one of these lives. Whoever needs that keeps one of his own, so that nobody can
// set time going below another's pop-up.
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
