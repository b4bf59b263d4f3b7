#include "net/taskProc.hpp"

#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"

// Through the seventh day after the one on which it began, by the calendar of China.
bool TaskProc::isOpenDay7_Happy(const Player& player) {
    int64_t start = player.task.day7_startTs;
    return start && tsDay(start + 7 * 86400) >= tsDay(serverNow());
}
