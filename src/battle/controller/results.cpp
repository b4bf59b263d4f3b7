// What the world has reported is summed up, and changes both sides.
#include <limits>

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/fight.hpp"
#include "foundation/eventManager.hpp"

namespace {
// What the world has reported since the last time. Arrays are by side.
struct Results {
    struct Kill {
        int id, skill, num;
        bool boss;
    };
    int exp[2] = {}, hp[2] = {}, gold = 0, bossHp = std::numeric_limits<int>::max();
    std::vector<EventAcceptorDataRequest> items;
    std::vector<Kill> kills;  // one for each kind and skill

    void add(const EventAcceptorDataRequest& result) {
        int side = result.playerID != 0;
        switch (result.type) {
            case EventExp:
                exp[side] += result.val;
                break;
            case EventGold:
                gold += result.val;
                break;
            case EventHp:
                hp[side] += result.val;
                fight.sides[side].wounds += std::min(result.val, 0);
                break;
            case EventBossHp:  // the last wave's boss may still be hit, or falling
                if (result.id != gate.waves.curWave.Mo.bossId) break;
                bossHp = std::min(bossHp, result.val);
                // The hero may have gained a level since his bar was made, and the boss come with the new one's.
                if (result.num && std::exchange(gate.self.BossHpMax, result.num) != result.num)
                    gate.self.BossHp = result.num;
                break;
            case EventGetItem:
                items.push_back(result);
                break;
            case EventKillMonster:
                if (side)
                    exp[side] += result.num * 8;
                else
                    count({result.id, result.skillType, result.num, result.isBoss});
                break;
            default:
                break;
        }
    }
    void count(const Kill& kill) {
        for (Kill& known : kills)
            if (known.id == kill.id && known.skill == kill.skill && known.boss == kill.boss) {
                known.num += kill.num;
                return;
            }
        kills.push_back(kill);
    }
};

// Experience waits until the skill of the last level is chosen. After the last boss's fall it waits until the fight is
// over: a choice would disturb the victory.
Results takeResults() {
    Results all;
    bool expWaits = gate.isDealingEXp || gate.waves.curWave.isWon();
    auto& reported = fight.world->requests<EventAcceptorDataRequest>();
    for (const EventAcceptorDataRequest& result : reported.take())
        if (result.type == EventExp && expWaits)
            reported.push(result);
        else
            all.add(result);
    return all;
}

void apply(bool isNewSecond) {
    gate.nextReport = 0.33f;
    WaveManager::countKills();
    Results all = takeResults();
    if (all.exp[1] >= 1) GateManager::AddExpAi(all.exp[1]);
    if (all.exp[0] >= 1) {
        gate.isDealingEXp = true;
        GateManager::AddExp(all.exp[0]);
    }
    auto& events = EventManager::Instance();
    if (all.gold >= 1) {
        GateManager::AddGold(all.gold);
        events.Fire(EcsPickItemEvent{2, all.gold});
    }
    for (const EventAcceptorDataRequest& item : all.items) {
        GateManager::AddItem(item.id, item.num);
        events.Fire(EcsPickItemEvent{item.id, item.num});
    }
    for (const Results::Kill& kill : all.kills) GateManager::KillMonster(kill.id, kill.num, kill.skill, kill.boss);
    if (all.bossHp < std::numeric_limits<int>::max()) GateManager::UpdateBossHp(all.bossHp);
    // No second passes while a boss is fought, but his companion's fall may end the wave.
    else if (gate.clock.Pausing && WaveManager::HasFinishWave(gate.clock.TotalSeconds))
        WaveManager::CheckWaves(gate.clock.TotalSeconds);
    if (isNewSecond) {
        events.FireNow(SecondElapsed{gate.clock.TotalSeconds});
        WaveManager::CheckWaves(gate.clock.TotalSeconds);
    }
    // Wounds come last: a hero who dies together with the boss, or with the opponent, has won. Who dies as his time
    // ends isn't asked to pay for a revive.
    if (all.hp[1]) GateManager::AddAIHp(float(all.hp[1]));
    if (all.hp[0]) {
        GateManager::AddHp(float(all.hp[0]));
        events.Fire(EcsAddHeroHp{all.hp[0]});
    }
}
}  // namespace

void applyResults(float dt) {
    if ((gate.nextReport -= dt) <= 0 && dt > 0) applyResults();
}
void applyResults() { apply(false); }
void applySecond() { apply(true); }
