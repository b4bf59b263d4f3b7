#pragma once
// Scenes by name. A scene is what one function puts together; its objects go when the next one is loaded, except for
// roots that are kept.
#include <span>

#include "engine/scene/routine.hpp"

struct Scene {
    std::string_view name;
    void (*build)();
};
void useScenes(std::span<const Scene>);  // the program's table, which stays where it is

// In the next frame: destroys the old scene's objects, and with them what holds its clock, then builds the new
// scene. The answer arrives after that. For an unknown name the old scene stays.
Answer<> loadScene(std::string name);

void endScenes();  // at the end of the program: everything is destroyed, whoever still waits included
