/*
 * Counts the seconds of a fight in gate.clock, which Init replaces as a whole, so that it stands
 * paused until Resume.
 */
#include "battle/controller/clock.hpp"

#include "battle/controller/gateManager.hpp"
#include "battle/fight.hpp"
#include "foundation/logHelper.hpp"

void TimeManager::Init(int totalSeconds) {
    gate.clock = {.TotalSeconds = totalSeconds};
    if (totalSeconds > 0) LogHelper::Log("TimeManager初始化为", totalSeconds, "秒");
}

void TimeManager::Pause() {
    LogHelper::LogWarning("暂停");
    gate.clock.Pausing = true;
}

void TimeManager::Resume() {
    LogHelper::LogWarning("恢复");
    gate.clock.Pausing = false;
}

bool TimeManager::update(float dt) {
    BattleClock& clock = gate.clock;
    if (clock.Pausing && fight.isFightStarted) gate.self.bossSeconds += dt;
    // At most one second passes in a call; the rest stays in fTime: 0.9 and 0.3 leave 0.2.
    if (clock.Pausing || (clock.fTime += dt) < 1) return false;
    clock.fTime -= 1;
    clock.TotalSeconds++;
    return true;
}
