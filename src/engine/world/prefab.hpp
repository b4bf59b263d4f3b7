#pragma once
// A template: component values and children. Templates stand outside the world, so no query matches them.
#include <utility>
#include <vector>

#include "engine/world/body.hpp"

struct Prefab {
    struct Value {
        const ComponentType* type;
        std::vector<std::byte> bytes;
    };
    struct Child;
    std::vector<Value> values;
    std::vector<Child> children;

    template <Component T>
    Prefab& with(const T& value) {
        set(componentType<T>, &value);
        return *this;
    }
    template <Component T>
    const T* find() const {
        for (const Value& value : values)
            if (value.type == &componentType<T>) return reinterpret_cast<const T*>(value.bytes.data());
        return nullptr;
    }
    template <Component T>
    T* find() {
        return const_cast<T*>(std::as_const(*this).find<T>());
    }
    Prefab& child(Prefab what, Attached where = {});
    void set(const ComponentType&, const void* value);
};
struct Prefab::Child {
    Prefab what;
    Attached where;  // the parent is filled in by the copy
};
