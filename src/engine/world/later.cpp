/*
 * Turns requested changes into a list of commands and one buffer with the bytes of their values. A
 * handle is reserved at once, so that later commands can name an entity before it is made.
 * Prefab's setters build the templates that take() unrolls into such commands.
 */
#include "engine/world/later.hpp"

#include "engine/world/world.hpp"

Entity Later::reserve() {
    uint32_t place;
    if (world.free.empty()) {
        place = uint32_t(world.family.size());
        world.family.emplace_back();
    } else {
        place = world.free.back();
        world.free.pop_back();
    }
    Entity made{place, ++world.births};
    record(Change::make, made, nullptr, nullptr);
    return made;
}

// copy() records the caller's values after these, so they win. Children come through copy() again,
// which reaches grandchildren, each attached to the parent made just before it.
void Later::take(Entity made, const Prefab& from) {
    for (const Prefab::Value& value : from.values) record(Change::add, made, value.type, value.bytes.data());
    for (const Prefab::Child& child : from.children) {
        Attached where = child.where;
        where.parent = made;
        copy(child.what, Transform{}, where);
    }
}

void Later::record(Change change, Entity entity, const ComponentType* type, const void* value) {
    if (!entity) return;
    // An offset, since the buffer may move as it grows: values of 12 and 16 bytes start at 0 and
    // 12.
    size_t at = values.size();
    if (value) {
        auto* from = static_cast<const std::byte*>(value);
        values.insert(values.end(), from, from + type->size);
    }
    commands.push_back({change, entity, type, at});
}

void Prefab::set(const ComponentType& type, const void* value) {
    auto* from = static_cast<const std::byte*>(value);
    std::vector<std::byte> bytes(from, from + type.size);
    for (Value& there : values)
        if (there.type == &type) {
            there.bytes = std::move(bytes);
            return;
        }
    values.push_back({&type, std::move(bytes)});
}
Prefab& Prefab::child(Prefab what, Attached where) {
    children.push_back({std::move(what), where});
    return *this;
}
