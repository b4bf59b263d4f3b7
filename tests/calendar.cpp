/*
 * Replaces the program's clock_gettime: the kernel is asked directly, and ahead is added to the
 * wall clock alone.
 */
#include "tests/calendar.hpp"

#include <sys/syscall.h>
#include <unistd.h>

#include <ctime>

#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"

// ahead is still zero while this is computed, so a clock read through the function below isn't
// shifted yet.
int64_t ahead = chinaMidnight(deviceNow(), 0) + 12 * 3600 - deviceNow();

extern "C" int clock_gettime(clockid_t clock, timespec* now) noexcept {
    long result = syscall(SYS_clock_gettime, clock, now);
    if (clock == CLOCK_REALTIME) now->tv_sec += ahead;
    return int(result);
}
