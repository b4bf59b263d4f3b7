#pragma once
#include "engine/scene/behaviour.hpp"
#include "player/item.hpp"

// Boxes along a way that fills up with points or days. A tap claims what is reached, and tells what the others hold.
struct PointBox {
    std::string words;
    float progress = 0;  // of the way from the box before
    bool reached = false, taken = false;
    Items holds;
    Call claim;
    Items featured;  // one item that is shown in place of the box
};
void showBoxes(Behaviour&, Obj top, const std::vector<PointBox>&);  // Box0…, jindutiao/0…
