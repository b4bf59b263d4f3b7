#include "battle/controller/clock.hpp"

#include "battle/controller/gateManager.hpp"
#include "engine/scene/clock.hpp"
#include "foundation/logHelper.hpp"

void TimeManager::Init(int totalSeconds) {
    gate.clock.fTime = 0;
    gate.clock.TotalSeconds = totalSeconds;
    gate.clock.Pausing = true;
    if (totalSeconds > 0) LogHelper::Log("TimeManager初始化为", totalSeconds, "秒");
}

void TimeManager::Pause(bool boss) {
    BattleClock& clock = gate.clock;
    LogHelper::LogWarning("暂停 isboss(", int(boss), ")");
    clock.Pausing = true;
    if (boss) {
        clock.bossFighting = true;
    } else if (!std::exchange(clock.frozen, true)) {
        clock.speedBefore = frameTime.speed;
        frameTime.speed = 0;
    }
}

void TimeManager::Resume(bool hasKilledBoss) {
    BattleClock& clock = gate.clock;
    LogHelper::LogWarning("恢复 isboss(", int(hasKilledBoss), ")");
    if (std::exchange(clock.frozen, false)) frameTime.speed = clock.speedBefore > 0 ? clock.speedBefore : 1;
    if (clock.bossFighting && !hasKilledBoss) return;
    clock.bossFighting = clock.Pausing = false;
}

bool TimeManager::update(float dt) {
    BattleClock& clock = gate.clock;
    if (clock.Pausing || (clock.fTime += dt) < 1) return false;
    clock.fTime -= 1;
    clock.TotalSeconds++;
    return true;
}
