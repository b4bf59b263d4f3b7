#pragma once
// Entities are handles, and components are plain bytes that belong to them.
#include <concepts>
#include <cstdint>
#include <string_view>
#include <type_traits>

struct Entity {
    uint32_t place = 0;
    uint32_t born = 0;  // how many entities the world had made before, plus one: never reused, and 0 for none
    explicit operator bool() const { return born != 0; }
    bool operator==(const Entity&) const = default;
};

// What the world must know of a component type to keep, copy and compare it.
struct ComponentType {
    int id;
    uint32_t size;  // 0 for a mark without members
    uint32_t align;
    void (*clearPadding)(void*);  // bytes between members differ by chance and must not reach a hash
};
int nextComponentId();

template <class T>
concept Component = std::is_trivially_copyable_v<T> && !std::is_pointer_v<T>;

template <Component T>
inline const ComponentType componentType{nextComponentId(), std::is_empty_v<T> ? 0u : uint32_t(sizeof(T)), alignof(T),
                                         [](void* value) { __builtin_clear_padding(static_cast<T*>(value)); }};
