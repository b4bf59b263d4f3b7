#pragma once
// Scenes by name. One function builds a scene. Its objects are destroyed when the next one is loaded, except for roots
// that are kept.
#include <span>

#include "engine/scene/routine.hpp"

struct Scene {
    std::string_view name;
    void (*build)();
};
void useScenes(std::span<const Scene>);  // the program's table, which stays where it is

// In the next frame: destroys the old scene's objects, and with them all that stops the clock, then builds the new
// scene. The answer arrives after that. For an unknown name the old scene stays.
Answer<> loadScene(std::string name);

void endScenes();  // at the end of the program: destroys everything, with the routines that still wait
