#pragma once
// Words that count down to a moment of server time.
#include "engine/scene/behaviour.hpp"

std::string clockOf(int64_t seconds);       // "01:02:03"
std::string shortClockOf(int64_t seconds);  // "02:03"; whole hours are left out
std::string longClockOf(int64_t seconds);   // "2天3小时", below a day "03:04:05"
std::string hoursOf(int64_t seconds);       // "03小时04分"
std::string daysOf(int64_t seconds);        // "02天03小时04分"
std::string dateOf(int64_t ts);             // "2026-03-09", in the player's time zone

struct Countdown : Behaviour {
    using Words = std::function<std::string(int64_t left)>;
    void until(int64_t ts, Words = clockOf, Call ended = {});  // replaces an earlier one
    void refresh() override;

private:
    int64_t ts = 0;
    Words words;
    Call ended;
};

// At its end all windows are filled again. A window may call this in each changed().
//     countTo(ui["Panel/Time"], endTs, [](int64_t left) { return join("剩余:", clockOf(left)); });
Obj countTo(Obj words, int64_t end, Countdown::Words = clockOf);
