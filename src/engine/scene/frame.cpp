/*
 * Advances both clocks and then runs the steps of a frame one after the other.
 */
#include "engine/scene/frame.hpp"

#include "engine/core/log.hpp"
#include "engine/core/worker.hpp"
#include "engine/scene/clock.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/timer.hpp"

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
    time.now[int(Clock::real)] += seconds;

    ::run("input", input);
    time.now[int(Clock::game)] += time.dt(Clock::game);  // now that a tap may have stopped it
    runArrived();
    updateBehaviours();
    runTimers();
    ::run("world", world, time.dt(Clock::game));
    // After the world, so that news() from any earlier step is shown in this picture.
    fillBehaviours();
    ::run("draw", draw);
    // Last, because hooks and the lists that they run from may still point to destroyed nodes.
    freeDestroyed();
}
