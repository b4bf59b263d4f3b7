#include "engine/scene/frame.hpp"

#include <cmath>

#include "engine/core/log.hpp"
#include "engine/scene/clock.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/timer.hpp"
#include "engine/scene/tween.hpp"

namespace {
template <class... What>
void run(const char* name, const std::function<void(What...)>& part, What... what) {
    if (part) guarded(name, [&] { part(what...); });
}
}  // namespace

void Frame::run(float seconds) const {
    FrameTime& time = frameTime;
    time.frame++;
    time.passed[int(Clock::real)] = seconds;
    time.passed[int(Clock::game)] = seconds * time.speed;
    for (int clock : {0, 1}) time.now[clock] += time.passed[clock];

    ::run("input", input);
    ::run("arrived", arrived);
    updateBehaviours();
    runTimers();
    runTweens();
    // Thrown things miss their landing in longer steps.
    float passed = time.dt(Clock::game);
    int steps = std::max(1, int(std::ceil(passed * 55)));
    for (int i = 0; i < steps; i++) ::run("world", world, passed / steps);
    ::run("late", late, passed);
    ::run("draw", draw);
    freeDestroyed();
}
