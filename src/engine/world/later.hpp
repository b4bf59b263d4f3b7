#pragma once
// Records changes, which are made in the same order at the start of the next step. Those of a dead entity, and removals
// of a missing component, do nothing.
#include "engine/world/prefab.hpp"

class World;

class Later {
public:
    template <Component... T>
    Entity make(const T&... values) {
        Entity made = reserve();
        (add(made, values), ...);
        return made;
    }
    // Makes the template's children too. Values given here replace the template's.
    template <Component... T>
    Entity copy(const Prefab& from, const T&... values) {
        Entity made = reserve();
        take(made, from);
        (add(made, values), ...);
        return made;
    }
    template <Component T>
    void add(Entity to, const T& value) {
        record(Change::add, to, &componentType<T>, &value);
    }
    template <Component T>
    void remove(Entity from) {
        record(Change::remove, from, &componentType<T>, nullptr);
    }
    void destroy(Entity what) { record(Change::destroy, what, nullptr, nullptr); }  // with its children
    size_t count() const { return commands.size(); }                                // of recorded changes

private:
    friend World;
    enum class Change : uint8_t { make, add, remove, destroy };
    struct Command {
        Change change;
        Entity entity;
        const ComponentType* type;
        size_t value;  // place in `values`
    };
    explicit Later(World& world) : world(world) {}
    Entity reserve();
    void take(Entity, const Prefab&);
    void record(Change, Entity, const ComponentType*, const void* value);

    World& world;
    std::vector<Command> commands;
    std::vector<std::byte> values;
};
