#pragma once
#include <array>

#include "engine/draw/pictures.hpp"

// Pictures that take turns, one for each frame of the same entity's Sheet, which has their speed.
struct Frames {
    std::array<Picture, 8> pictures{};
};
