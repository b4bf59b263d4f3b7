#pragma once
// Places on the canvas and within controls, each of which may be moved, and scaled and turned around its middle.
#include "engine/core/rect.hpp"

struct Control;
struct Node;

Point onCanvas(const Node&, Point within);
Point within(const Node&, Point onCanvas);
Point withinParent(const Node&, Point onCanvas);
Point within(const Control&, Point withinParent);
