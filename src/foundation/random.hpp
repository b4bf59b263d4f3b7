#pragma once
// The game's random generators. Each has its own state, so that draws in one part never change those in another.
#include <cstdint>

struct Random {
    uint32_t state = 1;  // never 0: the step would stay there

    uint32_t next() {  // the state before it advances
        uint32_t drawn = state;
        state ^= state << 13, state ^= state >> 17, state ^= state << 5;
        return drawn;
    }
    int below(int n) { return int(uint64_t(next()) * uint32_t(n) >> 32); }  // 0 … n - 1
    float fraction() { return float(next() >> 9) / 8388608; }               // 0 … 1, never 1 itself
    float between(float from, float to) { return from + (to - from) * fraction(); }
    // A chance in percent. Its fraction counts: 12 and 3 may add up to 14.99999. Without a chance it draws nothing.
    bool passes(float percent) { return percent > 0 && fraction() * 100 < percent; }
    // The seed passes once through the step, so that neighbouring seeds draw different first numbers.
    void seed(uint32_t seed) {
        state = seed ? seed : 1;
        next();
    }
};

inline Random battleRandom;   // every roll of the fight's systems
inline Random lootRandom;     // how many wood boxes come, alternatives among a monster's drops
inline Random waveRandom;     // chances of wave events
inline Random generalRandom;  // offers of skills, prizes, shuffles, mere decoration

// One of the two at the start of a program. After seedAll everything repeats. Tests call it before the battle tables
// are built, since that takes random numbers too.
void seedAll(uint32_t seed);
void seedFromClock();
void seedBattle();  // at the start of a fight
