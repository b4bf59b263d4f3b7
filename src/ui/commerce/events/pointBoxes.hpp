#pragma once
#include "engine/scene/behaviour.hpp"
#include "player/item.hpp"

// Boxes along a progress bar of points or days. A tap claims a box that is reached, and shows what others hold.
struct PointBox {
    std::string words;
    float progress = 0;  // of the bar between the previous box and this one
    bool reached = false, taken = false;
    Items holds;
    Call claim;
    Items featured;  // if there is one, it is shown instead of the box
};
void showBoxes(Behaviour&, Obj top, const std::vector<PointBox>&);  // Box0…, jindutiao/0…
