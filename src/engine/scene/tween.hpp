#pragma once
// Values that change over time. ease.hpp has the ways in which they gather and lose speed.
#include <functional>

#include "engine/scene/obj.hpp"
#include "engine/scene/routine.hpp"

// Calls step with 0 at once, then every frame with the part of the time that has passed, at last with 1. Goes on while
// the object is hidden, and ends with it or with the owner, whose members the step may use.
Answer<> tween(Obj, float seconds, std::function<void(float part)> step, Clock = Clock::game, Obj owner = {});
void stopTweens(Obj);  // where they are; who waits for one ends

void runTweens();   // once a frame
void dropTweens();  // at the end of the program
