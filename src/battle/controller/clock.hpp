#pragma once
// The battle clock: whole seconds of a fight. It stands still with the game clock, and also until the fight begins and
// while a boss is fought without a time limit.
struct BattleClock {
    int TotalSeconds = 0;
    bool Pausing = true;
    float fTime = 0;
};

namespace TimeManager {
void Init(int totalSeconds);  // it runs from the first Resume
void Pause();
void Resume();
bool update(float dt);  // true: a new second
}  // namespace TimeManager
