#pragma once
#include <string>

#include "engine/scene/frame.hpp"

class Screen;

// For developers: runs the game at a fixed frame rate, however long drawing takes, and saves each frame as a PNG. A
// video or a sprite sheet can be made of them.
struct AnimFrame {
    std::string folder = "ParticlePng";  // if it exists, a number is added, so that series never mix
    std::string animationName;           // prefix of the file names
    int frameRate = 25;
    int framesToCapture = 25;

    std::string capture(const Frame&, Screen&) const;  // returns the folder
};
