// How a fight ends, and what it is settled with.
#include "battle/controller/gateManager.hpp"

#include "battle/controller/screen.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "foundation/logHelper.hpp"
#include "net/worldBoss.hpp"

using enum E_PredicateActionType;

void GateManager::clearBomb() { fight.world->requests<BombItemData>().push({}); }

void GateManager::DropFight() {
    fight.isFightStarted = false;
    WaveManager::DropFight();
    gate.clock.bossFighting = false;
    fight.skills.clear();
}

static void end(bool win, float seconds) {
    if (!fight.isFightStarted) return;
    GateManager::DropFight();
    GateManager::clearBomb();
    gate.ending = {win, seconds};
}
void GateManager::Win() { end(true, 2); }
void GateManager::Fail(bool forceQuit) { end(false, forceQuit ? 0 : 0.5f); }

static Answer<FightSettle> settleTower(FightSettle result) {
    const GateBattlingInfo& side = gate.self;
    int start = me.gates.TowerGate.CurLayer, reached = gate.waves.curWave.Mo.waveId;
    if (WaveManager::IsFinalWave() && WaveManager::HasFinishWave(gate.clock.TotalSeconds)) reached++;
    co_await FightProxy::GateTowerChallengeRewards(reached, side.killedMonsterNum, side.killedBossNum());
    std::string rewards;
    for (const sm_waves& wave : config().waves[side.GateId])
        if (wave.waveId >= start && wave.waveId < reached && !wave.rewards.empty())
            rewards += (rewards.empty() ? "" : ";") + wave.rewards.str();
    result.settleType = true;
    result.pickedUpItems = ParsItemContentStr_zip(rewards);
    co_return result;
}

Answer<FightSettle> GateManager::GetFightSettle(bool win) {
    const GateBattlingInfo& side = gate.self;
    FightSettle result{.gateId = side.GateId, .curTs = gate.clock.TotalSeconds, .settleType = win};
    if (side.GateId == TowerGateId()) co_return co_await settleTower(result);
    if (mode(E_FightModel::MainPlot)) {
        float full = side.hpMax();
        FightEnd end{.won = win,
                     .gateId = side.GateId,
                     .gold = side.GoldNum,
                     .seconds = gate.clock.TotalSeconds,
                     .pickups = side.item_Cache,
                     .waveId = gate.waves.curWave.Mo.waveId,
                     .hpPercent = full > 0 ? int(side.hp * 100 / full) : 0,
                     .killed = side.killedMonsterNum,
                     .bossesKilled = side.killedBossNum(),
                     .level = side.CurrLevel,
                     .revives = side.reliveNum};
        co_return co_await FightProxy::Settle(std::move(end));
    }
    if (mode(E_FightModel::MainChallenge) && win)
        co_await FightProxy::PassMainTZ(side.GateId, FightProxy::PickCurGateId().difficaultIndex, side.killedMonsterNum,
                                        side.killedBossNum());
    if (mode(E_FightModel::PvP)) LogHelper::Log("pvp  暂时没有奖励逻辑 - ", win ? "胜利" : "失败");
    if (mode(E_FightModel::WorldBoss)) {
        co_await FightProxy::WorldBoss_settle(int64_t(fight.skillHurt));
        result.settleType = true;
    }
    co_return result;
}
