#pragma once
// Values that change over time. ease.hpp has the easing functions.
#include <functional>
#include <span>

#include "engine/scene/obj.hpp"
#include "engine/scene/routine.hpp"

// Calls step with 0 at once, then every frame with the part of the time that has passed, finally with 1. Goes on while
// the object is hidden, and ends with it or with the owner, whose members the step may use.
Answer<> tween(Obj, float seconds, std::function<void(float part)> step, Clock = Clock::real, Obj owner = {});
void stopTweens(Obj);  // where they are; routines that wait for one end

// Shows the frames of its template once, from this one to the last, where the answer arrives. In between stopTweens
// pauses it, and the next call takes it up again or winds it back.
Answer<> playFrames(Obj, int from = 0);

// An animation state: what "open" or "shengji" (rising a level) does with the object that plays it.
struct Animation {
    std::string_view state;
    float seconds;
    void (*pose)(Obj, float part);
};
void useAnimations(std::span<const Animation>);  // the program's table, which stays where it is
// Begins again if it plays already, and replaces the object's other states. An unknown state does nothing and ends
// at once.
Answer<> play(Obj, std::string_view state);
