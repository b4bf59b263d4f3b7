/*
 * Suspends, wakes and ends coroutines. One that waits leaves its frame with its Task, until a
 * timer or a settled Pending resumes it or end() destroys it. The Task lies inside that frame, so
 * no member may be touched after the coroutine was resumed or destroyed.
 */
#include "engine/scene/routine.hpp"

#include <algorithm>
#include <utility>

#include "engine/core/log.hpp"
#include "engine/scene/behaviour.hpp"

namespace {
std::vector<Task*> ownerless;
}

void Pending::settle(decltype(state) to, Refusal why) {
    if (state != open) return;
    state = to;
    refusal = std::move(why);
    while (!waiting.empty()) {  // a woken one may end others
        Task* next = waiting.front();
        waiting.erase(waiting.begin());
        next->answered(*this);
    }
}

Task::Task(Behaviour* owner) : owner(owner), stopped(owner && !owner->ui) {
    (owner ? owner->routines : ownerless).push_back(this);
}

Task::~Task() {
    self.end();
    std::erase(owner ? owner->routines : ownerless, this);
}

void Task::sleep(std::coroutine_handle<> here, float seconds, Clock clock) {
    if (stopped || (owner && !owner->ui.visible())) return here.destroy();
    frame = here;
    timer = Timer(seconds, clock, [task = self] {
        if (task) task.get()->wake();
    });
}

void Task::sleep(std::coroutine_handle<> here, std::shared_ptr<Pending> on, bool withRefusal) {
    if (stopped) return here.destroy();
    frame = here;
    takesRefusal = withRefusal;
    if (on->state != Pending::open) return answered(*on);
    // Only a plain pointer stays: if `on` was the last holder, its release settles the answer as
    // refused and ends this task.
    pending = on.get();
    pending->waiting.push_back(this);
}

void Task::answered(const Pending& by) {
    pending = nullptr;
    if (by.state == Pending::arrived || takesRefusal) return wake();
    // Copied before end() frees this task: an Answer's promise passes it on to whoever waits.
    refusal = by.refusal;
    end();
}

// Emptied first, because the coroutine may wait again before resume() returns and then stores a
// new frame.
void Task::wake() { std::exchange(frame, nullptr).resume(); }

void Task::end() {
    stopped = true;
    if (!frame) return;
    timer.cancel();
    if (pending) std::erase(pending->waiting, this);
    std::exchange(frame, nullptr).destroy();
}

void Task::unhandled_exception() {
    refusal.why = "an error that the log tells";
    guarded(owner ? owner->ui.name() : "a routine", [] { throw; });
}

void endOwnerlessRoutines() {
    while (!ownerless.empty()) ownerless.back()->end();
}
