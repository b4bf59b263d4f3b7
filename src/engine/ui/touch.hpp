#pragma once
// What the player does with a control. Behaviours bind it: onTap, onPress and so on.
#include <functional>

#include "engine/scene/obj.hpp"

struct Drag {
    enum Phase : uint8_t { begin, move, end } phase;
    Point at, by;  // on the canvas; since the last call
};

// The handlers of a control, bound by the game. A control without any lets taps through.
struct Touch {
    std::function<void()> tapped;
    std::function<void(bool down)> held;     // the finger went down on it, and was lifted or went away
    std::function<void(bool over)> hovered;  // the mouse has come over it, or left it
    std::function<void(Drag)> dragged;
    std::function<void()> changed;  // the player, not the game, has changed its value, its words or its scrolling
    std::function<void()> ended;    // the player has finished editing its words
    std::function<void()> back;     // the back key, while it can be seen and nothing in front takes the key
    Obj owner;                      // the object that bound them: once it is gone, none is called
};
