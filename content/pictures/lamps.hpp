#pragma once
#include "content/pictures/art.hpp"

// One of the ten great lamps, which the game is about. Each burns once the gate of its place is won.
struct Lamp {
    int gate;
    Art (*paint)(bool burns);
    std::vector<Point> fires;  // light spreads from there; in a lamp that is out, sparks wait there
};
const Lamp& lampOf(int gate);
