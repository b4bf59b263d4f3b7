#pragma once
#include <array>

#include "engine/draw/pictures.hpp"

// Pictures that take turns, one for each frame of the Sheet beside them, whose speed, end and pause are theirs.
struct Frames {
    std::array<Picture, 8> pictures{};
};
