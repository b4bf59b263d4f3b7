#pragma once
// Which control a finger reaches: the topmost one that takes what it does, or the nearest small one beside it. Only
// solid ones (panels and veils) keep it from what lies below.
#include <optional>

#include "engine/ui/touch.hpp"

inline constexpr float easySize = 120;  // smaller controls also react to taps beside them

// A free spot of the control where a tap reaches it. None: it is covered, inert, hidden, out of sight, or takes no
// taps.
std::optional<Point> spotOf(Obj);
std::optional<Point> bringIntoReach(Obj);  // after scrolling it to the middle of its lists

// For the engine's own parts

// What a control does by itself under the player's finger.
struct Habit {
    void (*tapped)(Node&, Point at) = nullptr;
    void (*dragged)(Node&, Drag) = nullptr;
    bool atOnce = false;  // it follows the finger from the start, so nothing in front of it may want a tap
};
Habit habitOf(const Node&);
bool takesTaps(const Node&);
bool takesDrags(const Node&);

Node* topmost(Point at, bool (*takes)(const Node&));
Node* above(Node*, bool (*is)(const Node&));  // itself or the nearest one around it
bool isInert(const Node*);                    // or lies in something that is
bool isOn(Node&, Point at);                   // close enough for a finger that went down on it
std::optional<Point> freeSpot(Node&);         // on the canvas, where a tap reaches the control now
