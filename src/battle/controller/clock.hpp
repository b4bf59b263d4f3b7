#pragma once
// The battle clock: whole seconds of a fight. Two things hold it: a pop-up, which also stops the game, and a boss, for
// whom only the clock waits.
struct BattleClock {
    int TotalSeconds = 0;
    bool Pausing = true;
    float fTime = 0;
    bool bossFighting = false;
    bool frozen = false;  // the game stands still
    float speedBefore = 1;
};

namespace TimeManager {
void Init(int totalSeconds);
void Pause(bool boss);
void Resume(bool hasKilledBoss);  // undoes any number of pauses, but a boss's only after its end
bool update(float dt);            // true: a new second
}  // namespace TimeManager
