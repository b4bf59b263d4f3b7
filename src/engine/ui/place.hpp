#pragma once
// Places on the canvas and within controls, each of which may be moved, and scaled and turned around its middle.
#include <cmath>

#include "engine/core/rect.hpp"

struct Control;
struct Node;

inline float lengthOf(Point p) { return std::hypot(p.x, p.y); }

Point onCanvas(const Node&, Point within);
Point within(const Node&, Point onCanvas);
Point withinParent(const Node&, Point onCanvas);
Point within(const Control&, Point withinParent);
