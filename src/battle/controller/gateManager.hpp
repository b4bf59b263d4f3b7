#pragma once
// The battle controller: it starts a fight, turns what the world reports into experience, gold, wounds and kills, and
// ends it. Its state starts fresh with each fight.
#include <optional>

#include "battle/controller/clock.hpp"
#include "battle/controller/side.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/controller/waves.hpp"
#include "engine/scene/routine.hpp"
#include "net/fightProxy.hpp"
#include "player/skillItem.hpp"

struct GateState {
    GateBattlingInfo self, ai;
    std::optional<SSR> saved;  // the interrupted fight that this one continues
    Player opponent;           // of a duel
    BattleClock clock;
    WaveDirector waves;
    bool isSeen = false;        // its curtain is up
    float fTime = 0;            // towards the next tick
    bool isDealingEXp = false;  // a level-up is being chosen: experience waits
    bool InBoss = false;        // its bar is shown
    float nextReport = 0.33f;   // seconds until the world's results are applied

    struct Ending {
        bool win;
        float left;  // seconds until the result is shown
    };
    std::optional<Ending> ending;
};
extern GateState gate;

namespace GateManager {
int TowerGateId();
void Init();        // for the gate of the start record
void StartFight();  // after the opening story, if there is one. A duel waits for its opponent
Answer<> findOpponent();
void startDuel(const Player& opponent);
void update(float dt);

void AddExp(int num, bool isRecursion = false);  // true: without the hero's bonus
void chooseSkills(int num);
void AddExpAi(int num, bool isRecursion = false);
int AddGold(int num);  // returns the sum with the hero's bonus
float curExpPercent();
void AddHp(float num);  // below 0: a wound
void AddAIHp(float num);
void heal(GateBattlingInfo&, float num);
void recover(GateBattlingInfo&, const char* by, float share);  // heals a share of all, and his bonus on it
void AddItem(int itemId, int num);
void KillMonster(int id, int num, int skillId, bool isBoss);
void InitBossHpMax(int bossId);
void UpdateBossHp(int val);  // -1: the boss is gone
std::string GetBossName();   // of this wave, without the part in parentheses

E_SkillRefershType skillRefershType();
int refreshesLeft(E_SkillRefershType);
std::vector<int> GetFightSelectSkill_Refersh();  // counts the refresh and returns a new offer

GoldBoxVo GetFightGoldBoxOpen();

void Win();
void Fail(bool forceQuit);
void DropFight();
void clearBomb();
int layersClimbed();                           // of the tower, until the fight is settled
void noteSoFar();                              // the next start of the game settles the fight as if it had ended now
Answer<FightSettle> GetFightSettle(bool win);  // call it once; to try again, call FightProxy::settleNoted
}  // namespace GateManager
