#pragma once
#include <string>

#include "engine/scene/frame.hpp"

class Screen;

// For developers: plays on at a fixed rate, whatever time drawing takes, and writes each frame as a PNG, to make a
// video or a sheet of it.
struct AnimFrame {
    std::string folder = "ParticlePng";  // when it is there already, a number is added: never two series in one
    std::string animationName;           // begins the names of the files
    int frameRate = 25;
    int framesToCapture = 25;

    std::string capture(const Frame&, Screen&) const;  // gives the folder
};
