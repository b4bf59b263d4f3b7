/*
 * Calls a step function frame by frame with the part of the time that has passed. The public calls
 * share run(), which remembers a counter of the node and gives up once that has changed; whoever
 * waits for it then ends too, unless it takes the refusal.
 */
#include "engine/scene/tween.hpp"

#include <algorithm>

#include "engine/core/contains.hpp"
#include "engine/scene/node.hpp"

namespace {
std::span<const Animation> animations;

// Goes on until the object has another `number`.
Answer<> run(Obj object, Obj owner, float seconds, std::function<void(float)> step, Clock clock, int Node::*number) {
    const int mine = object ? object.node()->*number : 0;
    const double begun = frameTime.at(clock);
    step(0);
    // step(part) follows the body, so the last call gets exactly 1: of 0.5 seconds, 0.25 give 0.5
    // and 0.6 give 1.
    for (float part = 0; part < 1; step(part)) {
        co_await nextFrame();
        if (!object || !owner || object.node()->*number != mine) co_await Answer<>();  // ends: nobody answers
        double passed = frameTime.at(clock) - begun;
        part = passed < seconds ? float(passed / seconds) : 1;
    }
}
}  // namespace

Answer<> tween(Obj object, float seconds, std::function<void(float)> step, Clock clock, Obj owner) {
    return run(object, owner == Obj() ? object : owner, seconds, std::move(step), clock, &Node::tweensStopped);
}

void stopTweens(Obj object) {
    if (Node* node = object.node()) node->tweensStopped++, node->posesBegun++;
}

Answer<> playFrames(Obj object, int from) {
    const Style& style = object ? *object.node()->control.style : *plainStyle;
    // With 10 frames, from 4 and pace 12, the 6 left take 0.5 seconds. Half way shows 4 + 3 = 7,
    // or backwards 9 - 7 = 2. Part 1 would give 10, so min() holds it at 9.
    int last = style.frameCount() - 1, left = last - from + 1;
    return tween(object, float(left) / std::abs(style.pace), [=, backwards = style.pace < 0](float part) {
        int now = std::min(from + int(part * float(left)), last);
        object.frame(backwards ? last - now : now);
    });
}

void useAnimations(std::span<const Animation> table) { animations = table; }

Answer<> play(Obj object, std::string_view state) {
    auto* row = itemWith(animations, state, &Animation::state);
    if (!object || !row) {
        Answer<> nothing;
        nothing.arrive();
        return nothing;
    }
    // Raised before run() reads it, so that an earlier state ends in the next frame and this one
    // goes on.
    object.node()->posesBegun++;
    auto step = [object, pose = row->pose](float part) { pose(object, part); };
    return run(object, object, row->seconds, step, Clock::real, &Node::posesBegun);
}
