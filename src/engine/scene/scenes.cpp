/*
 * Replaces the objects of one scene by those of the next, and empties everything at the end.
 */
#include "engine/scene/scenes.hpp"

#include "engine/core/contains.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/obj.hpp"

namespace {
std::span<const Scene> scenes;

void destroyRoots(bool keptOnesToo) {
    std::vector<Obj> roots;
    for (auto& root : top().children)
        if (keptOnesToo || !root->lasting) roots.push_back(*root);
    for (Obj root : roots) root.destroy();
}
}  // namespace

void useScenes(std::span<const Scene> table) { scenes = table; }

Answer<> loadScene(std::string name) {
    auto* scene = itemWith(scenes, name, &Scene::name);
    if (!scene) throw std::runtime_error("no scene " + name);
    // This coroutine has no owner, so destroying the old scene's objects doesn't end it. The throw
    // above comes before anything is destroyed and refuses the answer.
    co_await nextFrame();
    destroyRoots(false);
    scene->build();
}

void endScenes() {
    // Nine rounds at most, even if every round leaves new objects.
    int rounds = 0;
    do {
        destroyRoots(true);
        freeDestroyed();
        endOwnerlessRoutines();
        dropTimers();
        freeDestroyed();
    } while (!top().children.empty() && ++rounds < 9);  // the last hooks may make new objects
}
