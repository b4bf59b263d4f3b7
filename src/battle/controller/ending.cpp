// How a fight ends, and what it is settled with.
#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/fight.hpp"
#include "foundation/logHelper.hpp"

void GateManager::clearBomb() { fight.world->requests<BombItemData>().push({}); }

void GateManager::DropFight() {
    fight.isFightStarted = false;
    WaveManager::DropFight();
    fight.skills.clear();
}

// Layers are left once a second. One that is done counts, also when the hero falls, or gives up, before that.
static int waveReached() {
    bool isDone = mode(E_FightModel::Tower) && WaveManager::HasFinishWave(gate.clock.TotalSeconds);
    return gate.waves.curWave.Mo.waveId + isDone;
}

int GateManager::layersClimbed() {
    return mode(E_FightModel::Tower) ? waveReached() - gate.self.player->gates.TowerGate.CurLayer : 0;
}

static FightEnd endOf(bool win) {
    const GateBattlingInfo& side = gate.self;
    float full = side.hpMax();
    return {.won = win,
            .gateId = side.GateId,
            .gold = side.GoldNum,
            .seconds = gate.clock.TotalSeconds,
            .pickups = side.item_Cache,
            .waveId = waveReached(),
            .hpPercent = full > 0 ? int(side.hp * 100 / full) : 0,
            .killed = side.killedMonsterNum,
            .bossesKilled = side.killedBossNum(),
            .level = side.CurrLevel,
            .revives = side.reliveNum,
            .model = fight.GameMode,
            .difficulty = FightProxy::PickCurGateId().difficaultIndex,
            .damage = int64_t(fight.skillHurt)};
}

void GateManager::noteSoFar() { FightProxy::noteEnd(endOf(false), false); }

static void end(bool win, float seconds) {
    if (!fight.isFightStarted) return;
    fight.isFightStarted = gate.waves.startFight = false;
    gate.ending = {win, seconds};
    applyResults();                   // what he has found by now is his
    FightProxy::noteEnd(endOf(win));  // before DropFight deletes the snapshot
    TimeManager::Pause();             // or a layer of the tower could still be climbed
    GateManager::DropFight();
    GateManager::clearBomb();
}
void GateManager::Win() { end(true, 2); }
void GateManager::Fail(bool forceQuit) {
    if (!forceQuit) return end(false, 0.5f);
    WaveManager::countKills();  // the boss may just have fallen
    end(gate.waves.curWave.isWon(), 0);
}

// The end is noted a second time, now with what was picked up since the last hit.
Answer<FightSettle> GateManager::GetFightSettle(bool win) {
    if (mode(E_FightModel::PvP)) LogHelper::Log("pvp  暂时没有奖励逻辑 - ", win ? "胜利" : "失败");
    FightEnd end = endOf(win);
    if (FightProxy::noteEnd(end)) co_return co_await FightProxy::settleNoted();
    co_return co_await FightProxy::settleFight(end);
}
