/*
 * Renders a series of frames into a new folder, each advancing the game by 1 / frameRate seconds.
 */
#include "foundation/animFrame.hpp"

#include <filesystem>

#include "engine/core/log.hpp"
#include "engine/draw/screen.hpp"
#include "engine/scene/clock.hpp"

std::string AnimFrame::capture(const Frame& frame, Screen& screen) const {
    std::string realFolder = folder;
    // Tries ParticlePng, ParticlePng1, ParticlePng2 and so on until a name is free.
    for (int number = 1; std::filesystem::exists(realFolder); number++) realFolder = join(folder, number);
    std::filesystem::create_directories(realFolder);
    for (int videoframe = 0; videoframe < framesToCapture; videoframe++) {
        frame.run(1.0f / frameRate);
        std::string number = std::to_string(frameTime.frame);
        // Pads to four digits so that names sort in order: 37 becomes 0037, and 12345 stays.
        if (number.size() < 4) number.insert(0, 4 - number.size(), '0');
        screen.save(join(realFolder, "/", animationName, number, ".png"));
    }
    logInfo("Complete! ", framesToCapture, " videoframes rendered (0 indexed)");
    return realFolder;
}
