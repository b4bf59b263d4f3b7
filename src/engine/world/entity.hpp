#pragma once
// Entities are handles, and components are plain bytes that belong to them.
#include <cstdint>
#include <type_traits>
#include <vector>

struct Entity {
    uint32_t place = 0;
    uint32_t born = 0;  // a serial number from 1 on that is never reused; 0: no entity
    explicit operator bool() const { return born != 0; }
    bool operator==(const Entity&) const = default;
};

// Plain bytes without pointers: an address differs from run to run, and the same seed must give the same fight.
template <class T>
concept Component = std::is_trivially_copyable_v<T> && !std::is_pointer_v<T>;

// What the world needs to know of a component type to keep and copy it.
struct ComponentType {
    int id;
    uint32_t size;  // 0 for a mark without members
};

// All types of the program, listed before main begins, so that every world has its pools from the start.
inline std::vector<const ComponentType*>& componentTypes() {
    static std::vector<const ComponentType*> all;
    return all;
}

template <Component T>
ComponentType listed(const ComponentType* self) {
    componentTypes().push_back(self);
    return {int(componentTypes().size()) - 1, std::is_empty_v<T> ? 0u : uint32_t(sizeof(T))};
}
template <Component T>
inline const ComponentType componentType = listed<T>(&componentType<T>);
