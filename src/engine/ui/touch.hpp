#pragma once
// What the player does with a control. Behaviours bind it: onTap, onPress and so on.
#include <functional>

#include "engine/scene/obj.hpp"

inline constexpr float slop = 22;  // a finger that moves further is dragging

struct Drag {
    enum Phase : uint8_t { begin, move, end } phase;
    Point at, by;  // on the canvas; since the last call
};

// Heard as long as the object exists that bound it.
template <class... What>
struct Handler {
    Obj owner;
    std::function<void(What...)> call;
    explicit operator bool() const { return owner && call; }
};

// The handlers of a control, bound by the game. Without any, most controls let taps through.
struct Touch {
    Handler<> tapped;
    double pausedUntil = -1;  // onTap ignores taps before. An answer often binds the control anew in that time
    Handler<bool> held;       // true: the finger went down on it; false: it was lifted or went away
    Handler<bool> hovered;    // true: the mouse has come over it; false: it has left
    Handler<Drag> dragged;
    Handler<> changed;  // the player, not the game, has changed its value, its words or its scrolling
    Handler<> ended;    // the player has finished editing its words
    Handler<> back;     // the back key, while it can be seen and nothing in front takes the key
};
