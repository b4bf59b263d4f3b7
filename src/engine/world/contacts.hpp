#pragma once
// One pass a step over all bodies: who touches whom, and solid ones pushed apart. Everything adds up from the positions
// before the pass, so neither order nor workers matter.
#include <vector>

#include "engine/world/world.hpp"

struct World::Contacts {
    void find(World&);
    std::span<const Contact> of(Entity listener) const;
    bool silent = true;  // the game stands still: nothing is told, but what touches stays known

private:
    struct Body {
        float x, y, reach;  // reach: the circle around it
        float halfWidth, halfHeight, cos, sin;
        uint32_t layers, mask;
        float mass;
        bool solid, listens, hearsAll;
        Entity entity;
        Transform* at;
    };
    // Bodies by cell. The cells wrap, so one runner far away doesn't squeeze all others into the edge.
    struct Grid {
        static constexpr int side = 64;
        static constexpr float cell = 1, largest = cell / 2;  // a body reaches into the next cell at most
        std::vector<uint32_t> starts, order;
        // What the hot loop reads, in the order of the cells, with room for `some` more behind the last.
        static constexpr uint32_t some = 8;
        std::vector<float> x, y, reach, mass;
        std::vector<uint32_t> layers, mask;
        void fill(const std::vector<Body>&, const std::vector<uint32_t>& members);
        static int wrap(int c) { return c & (side - 1); }
        static int at(float v) { return int(std::floor(v * (1 / cell))); }
        Vec3 pushFrom(size_t self, uint32_t from, uint32_t to) const;  // the bodies from…to push `self`
        template <class Visit>
        void ranges(float x, float y, float reach, Visit visit) const;
    };
    struct Heard {
        uint32_t born = 0, begin = 0, end = 0;
    };
    struct Told {
        std::vector<Heard> by;  // by the listener's place
        std::vector<Contact> all;
    };

    void gather(World&);
    void listen(const Body&);
    void pushApart();

    std::vector<Body> bodies;
    std::vector<uint32_t> large, listeners;
    Grid solid, triggers;
    Told now, before;
    std::vector<Vec3> pushes;
};
