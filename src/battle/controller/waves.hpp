#pragma once
// The wave director: one wave after the other, their events, stories and wood boxes; the last one won ends the fight.
#include <vector>

#include "config/battle/story.hpp"
#include "config/battle/wave.hpp"
#include "engine/core/ordered.hpp"
#include "engine/core/preferences.hpp"

struct WaveState {
    sm_waves Mo;
    E_WaveConditionType WaveConditionType{};
    int ConditionValue = 0, ConditionValue2 = 0;
    int startTs = 0;
    int curKilledMonsterNums = 0;
    int curKilldSpecifiedMonsterCount = 0;
    int startStage = 0, middleStage = 0, endStage = 0;  // stories still to be shown, 0 none
    bool hasBossBar() const;
    bool stopsClock() const;  // until its boss has fallen
    bool isForLoot() const;   // the seconds after the last boss
    bool isWon() const;       // the last boss has fallen: nothing hurts the hero any more, and who leaves has won
    // The kills that it still takes, else the seconds that it or its boss still has. Below 1 it is over.
    int left(int secs) const;
};
struct Wave_event_Mo {
    sm_wave_event mo;
    int r_msFromLast = 0;
    int repeat = 0;  // times left
};

// Above 0: no talks in fights, nor stories that he knows. Below 0 only those stories are left out.
inline Preference<int> storySkip{"qvtm_storySkip"};

struct WaveDirector {
    std::vector<sm_waves> li;  // still to come, the current one included
    std::vector<Wave_event_Mo> li_events;
    std::vector<sm_plots> li_plots;
    bool startFight = false;
    int finalWaveId = 0;
    int begun = -1;  // the last wave whose events and mechanism have come
    WaveState curWave;
    int woodBoxInterSecond = 90, woodBoxNumPerSecond = 3, woodBoxCounter = 0;
};

namespace WaveManager {
void Init(int gateId);
void StartFight();
void CheckWaves(int secs);  // each second of the battle clock, and whenever a boss is hit
void OnKillMonster(int id, int num);
void countKills();  // that the world has reported since the last results were taken
void DropFight();
bool IsFinalWave();
bool HasFinishWave(int secs);
int secondsUntilBoss();                        // where each wave before him lasts for a time; 0 where none comes
float secondsForLoot();                        // to pick up what lies there; endless until the last boss has fallen
float treasureLeft();                          // the part of its time that is left, 0 where there is none
Ordered<int, int> MonsterSummary(int gateId);  // by monster: its largest share of a wave, or number in an event
}  // namespace WaveManager
