#pragma once
// All components of one type: a dense array with a sparse index, removal by swapping with the last. Hits, deaths and
// animation changes add and remove components all the time, and this form is the fastest for it. One class serves every
// type, so that commands and templates are copies of bytes.
#include <cstring>
#include <new>
#include <vector>

#include "engine/world/entity.hpp"

class Pool {
public:
    static constexpr uint32_t none = ~0u;

    explicit Pool(const ComponentType& type) : type(type) {}
    Pool(const Pool&) = delete;
    ~Pool() { ::operator delete(bytes, std::align_val_t(alignment)); }

    uint32_t size() const { return uint32_t(owners.size()); }
    const Entity* entities() const { return owners.data(); }
    const uint32_t* index() const { return sparse.data(); }
    std::byte* data() const { return bytes; }

    void grow(size_t places) { sparse.resize(places, none); }  // all pools of a world are equally long
    bool has(uint32_t place) const { return sparse[place] != none; }
    void* find(uint32_t place) const { return has(place) ? bytes + size_t(sparse[place]) * type.size : nullptr; }

    // Replaces the value that is there.
    void put(Entity owner, const void* value) {
        uint32_t& at = sparse[owner.place];
        if (at == none) {
            if (size() == capacity) reserve(capacity ? capacity * 2 : 64);
            at = size();
            owners.push_back(owner);
        }
        if (type.size) std::memcpy(bytes + size_t(at) * type.size, value, type.size);
    }
    void remove(uint32_t place) {
        uint32_t at = sparse[place];
        if (at == none) return;
        uint32_t last = size() - 1;
        if (at != last) {
            owners[at] = owners[last];
            if (type.size) std::memcpy(bytes + size_t(at) * type.size, bytes + size_t(last) * type.size, type.size);
            sparse[owners[at].place] = at;
        }
        owners.pop_back();
        sparse[place] = none;
    }

private:
    static constexpr size_t alignment = 64;
    void reserve(uint32_t count) {
        capacity = count;
        auto room = size_t(count) * type.size + 1;
        auto* more = static_cast<std::byte*>(::operator new(room, std::align_val_t(alignment)));
        if (bytes) std::memcpy(more, bytes, size_t(size()) * type.size);
        ::operator delete(bytes, std::align_val_t(alignment));
        bytes = more;
    }

    const ComponentType& type;
    std::vector<uint32_t> sparse;  // entity's place → place in the dense array
    std::vector<Entity> owners;
    std::byte* bytes = nullptr;
    uint32_t capacity = 0;
};
