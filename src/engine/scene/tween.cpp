#include "engine/scene/tween.hpp"

#include <algorithm>
#include <list>

#include "engine/core/log.hpp"

namespace {
struct Tween {
    Obj object, owner;
    Clock clock;
    double begun;
    float seconds;
    std::function<void(float)> step;
    Answer<> done;
    bool stopped = false;
};
std::list<Tween> running;
}  // namespace

Answer<> tween(Obj object, float seconds, std::function<void(float)> step, Clock clock, Obj owner) {
    Answer<> done;
    step(0);
    running.push_back({object, owner ? owner : object, clock, frameTime.at(clock), seconds, std::move(step), done});
    return done;
}

void stopTweens(Obj object) {
    for (auto& tween : running) tween.stopped |= tween.object == object;
}

void runTweens() {
    auto next = running.begin();
    for (size_t left = running.size(); left > 0; left--) {  // steps and endings may begin others
        auto it = next++;
        double passed = frameTime.at(it->clock) - it->begun;
        float part = passed < it->seconds ? float(passed / it->seconds) : 1;
        bool works = !it->stopped && it->object && it->owner && guarded(it->owner.name(), [&] { it->step(part); });
        if (works && part < 1) continue;
        std::list<Tween> over;
        over.splice(over.begin(), running, it);
        if (works) it->done.arrive();
    }
}

void dropTweens() {
    while (!running.empty()) {
        std::list<Tween> over;
        over.swap(running);
    }
}
