#pragma once
// Scroll views: they follow the finger, glide on, and spring back at their ends.
#include "engine/scene/obj.hpp"

struct Drag;

// 0 at the beginning, 1 at the end, for each direction. A leap by the game calls no handler, a glide does.
Point scrolled(Obj list);
void scrollTo(Obj list, Point part);
void scrollTo(Obj list, Obj row, float seconds = 0.3f);  // brings the row to the middle, as far as the list goes

// For the engine's own parts
bool isList(const Node&);
bool canScroll(Node& list, int axis);
bool catchScroll(Node& list);  // a finger stops it; true: it was gliding fast
void dragScroll(Node& list, Drag);
void releaseScroll(Node& list);
void turnWheel(Node& list, Point by);
void keepInRange(Node& list);  // after its layout
void moveScrolls(float seconds);
