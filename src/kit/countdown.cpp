/*
 * Formats seconds and dates as text, and keeps a label showing the time left until a moment.
 * until() stores the moment, the formatter and the callback; refresh() rewrites the label and ends
 * the countdown when no time is left.
 */
#include "kit/countdown.hpp"

#include <utility>

#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"

// Hours are not wrapped at a day: 90000 seconds give "25:00:00".
std::string clockOf(int64_t seconds) { return join(two(int(seconds / 3600)), ':', shortClockOf(seconds)); }
std::string shortClockOf(int64_t seconds) { return join(two(int(seconds / 60 % 60)), ':', two(int(seconds % 60))); }
std::string longClockOf(int64_t seconds) {
    return seconds < 86400 ? clockOf(seconds) : join(seconds / 86400, "天", seconds / 3600 % 24, "小时");
}
std::string hoursOf(int64_t seconds) {
    return join(two(int(seconds / 3600)), "小时", two(int(seconds / 60 % 60)), "分");
}
std::string daysOf(int64_t seconds) { return join(two(int(seconds / 86400)), "天", hoursOf(seconds % 86400)); }
std::string dateOf(int64_t ts) {
    std::tm day = FromUnixStamp(ts);
    return join(day.tm_year + 1900, '-', two(day.tm_mon + 1), '-', two(day.tm_mday));
}

void Countdown::until(int64_t end, Words with, Call then) {
    ts = end, words = std::move(with), ended = std::move(then);
    refresh();
}
void Countdown::refresh() {
    if (!words) return;
    int64_t left = secondsUntil(ts);
    ui.text(words(left));
    if (left > 0 || !ended) return;
    words = {};  // `ended` may start a new countdown
    std::exchange(ended, {})();
}

Obj countTo(Obj words, int64_t end, Countdown::Words with) {
    // A moment already past gets no callback: until() refreshes at once, so `news` would make a
    // window that calls this on each change trigger itself again.
    theOnly<Countdown>(words).until(end, std::move(with), end > serverNow() ? news : Call());
    return words;
}
