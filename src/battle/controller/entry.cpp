/*
 * Sets up a battle, moves it forward frame by frame and takes it down again. `fight` and `gate`
 * hold all the state between these calls: starting replaces both, ending empties both. The world
 * must exist before GateManager::Init, which queues entities and requests in it. Updating and
 * drawing return at once without a world, so they may run before the start and after the end.
 */
#include "battle/controller/entry.hpp"

#include "battle/controller/gateManager.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/draw/drawWorld.hpp"
#include "battle/fight.hpp"
#include "battle/systems.hpp"
#include "battle/tables.hpp"
#include "battle/templates.hpp"
#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/draw/batch.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/random.hpp"

void startBattle() {
    static bool looksLoaded = false;
    if (!std::exchange(looksLoaded, true)) loadTemplates(readFile(GetStreamingPath() + "battle.txt").value_or(""));
    const FightGate_StartInfo& start = FightProxy::PickCurGateId();
    fight = {};
    gate = {};
    seedBattle();
    fight.world = std::make_unique<World>(battleSystems());
    fight.GameMode = start.model;
    SharedStaticTool::StartFight(start);
    TimeManager::Init(0);
    gate.saved = SSR::Value();
    // A snapshot of another gate has to go before GateManager::Init, which looks at gate.saved to
    // decide whether the presents are laid out.
    if (gate.saved && gate.saved->gateId != start.gateId) {
        LogHelper::LogError("关卡id 匹配不上", gate.saved->gateId, " != ", start.gateId, ", 清除!");
        SSR::Clear();
        gate.saved.reset();
    }
    GateManager::Init();
    WaveManager::Init(start.gateId);
    battleScreen->ShowTianQi(config().gate[start.gateId].weather);
}

void updateBattle(float dt) {
    if (!fight.world) return;
    // Counted in unslowed time, before dt is scaled; otherwise the slowness would prolong itself.
    fight.slowTime.left = std::max(fight.slowTime.left - dt, 0.0f);
    dt *= fight.slowTime.pace();
    GateManager::update(dt);
    fight.world->advance(dt);
}

void drawBattle(Batch& batch) {
    if (!fight.world) return;
    for (int side = mode(E_FightModel::PvP); side >= 0; side--) {
        Camera view = fight.drawn(side);
        batch.clip(view.canvas);
        // His lamp lies there before the hero comes, and after he has gone.
        drawWorld(batch, view, *fight.world, &fight.side(side).pos);
        batch.endClip();
    }
}

void endBattle() {
    fight = {};
    gate = {};
}
