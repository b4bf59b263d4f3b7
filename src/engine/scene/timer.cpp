#include "engine/scene/timer.hpp"

#include <cmath>
#include <map>

#include "engine/core/log.hpp"

namespace {
constexpr double early = 1e-6;            // for rounding: frames that add up to a wait are enough
using Key = std::pair<double, uint64_t>;  // when it is due, and the number that keeps equal ones in order
std::map<Key, std::function<void()>> calls[2];
uint64_t made = 0;

// A wait that begins in a delayed call counts from when that was due, or many short ones would add up to more.
const Key* running[2] = {};
}  // namespace

Timer::Timer(float seconds, Clock clock, std::function<void()> call) : clock(clock), number(++made) {
    double now = frameTime.at(clock), from = running[int(clock)] ? running[int(clock)]->first + early : now;
    // A wait of 0 ends after now, so that a call that repeats itself runs once a frame.
    due = seconds > 0 ? from + seconds - early : std::nextafter(now, HUGE_VAL);
    calls[int(clock)].emplace(Key{due, number}, std::move(call));
}

void Timer::cancel() { auto call = calls[int(clock)].extract({due, number}); }
bool Timer::pending() const { return calls[int(clock)].contains({due, number}); }

void runTimers() {
    for (Clock clock : {Clock::game, Clock::real})
        for (auto& all = calls[int(clock)]; !all.empty() && all.begin()->first.first <= frameTime.at(clock);) {
            auto call = all.extract(all.begin());
            running[int(clock)] = &call.key();
            guarded("a delayed call", call.mapped());
            running[int(clock)] = nullptr;
        }
}

void dropTimers() {
    for (auto& all : calls)
        while (!all.empty()) auto call = all.extract(all.begin());  // its end may cancel others
}
