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
    bool isState = false, stopped = false;
};
std::list<Tween> running;
std::span<const Animation> animations;
}  // namespace

Answer<> tween(Obj object, float seconds, std::function<void(float)> step, Clock clock, Obj owner) {
    Answer<> done;
    if (owner == Obj()) owner = object;
    step(0);
    running.push_back({object, owner, clock, frameTime.at(clock), seconds, std::move(step), done});
    return done;
}

void stopTweens(Obj object) {
    for (auto& tween : running) tween.stopped |= tween.object == object;
}

void useAnimations(std::span<const Animation> table) { animations = table; }

Answer<> play(Obj object, std::string_view state, Clock clock) {
    auto row = std::ranges::find(animations, state, &Animation::state);
    if (!object || row == animations.end()) {
        Answer<> nothing;
        nothing.arrive();
        return nothing;
    }
    for (auto& tween : running) tween.stopped |= tween.isState && tween.object == object;
    Answer<> done = tween(
        object, row->seconds, [object, pose = row->pose](float part) { pose(object, part); }, clock);
    running.back().isState = true;
    return done;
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
