#pragma once
// One pass a step over all bodies: who touches whom, and solid ones pushed apart. Everything adds up from the positions
// before the pass, so their order does not matter.
#include <vector>

#include "engine/world/world.hpp"

// What the pass must know of a body, gathered at its start.
struct PlacedBody {
    float x, y, reach;  // reach: of the circle around it
    float halfWidth, halfHeight, cos, sin;
    uint32_t layers, mask;
    float mass;
    bool listens, hearsAll;
    Entity entity;
    Transform* at;
    bool box() const { return halfWidth > 0; }
};

// Bodies of about one size, by cell. The cells wrap, so one runner far away doesn't squeeze all others into the edge.
class BodyGrid {
public:
    explicit BodyGrid(float cell) : cell(cell) {}
    void clear() { members.clear(); }
    void add(uint32_t body) { members.push_back(body); }
    void fill(const std::vector<PlacedBody>&);
    const std::vector<uint32_t>& all() const { return members; }  // when filled: cell by cell
    // Writes those whose circles come this close from `end` on, and returns the new end. Only those that `all` has from
    // place `first` on: so a walk over all of them meets each pair once.
    uint32_t* find(float x, float y, float reach, uint32_t* end, uint32_t first = 0) const;

private:
    static constexpr int side = 64;
    int cellOf(float v) const {
        int whole = int(v / cell);
        return whole - (v < float(whole) * cell);
    }
    float cell, largest = 0;  // largest: reach among the members
    std::vector<uint32_t> members, unsorted, starts;
    std::vector<float> x, y, reach;  // cell by cell, too
};

struct World::Contacts {
    void find(World&);
    std::span<const Contact> of(Entity listener) const;
    bool silent = true;  // the game stands still: nothing is told, but what touches stays known

private:
    struct Heard {
        uint32_t born = 0, begin = 0, end = 0;
    };
    struct Told {
        std::vector<Heard> by;  // by the listener's place
        std::vector<Contact> all;
    };
    using BodyGrids = std::vector<BodyGrid>;

    void gather(World&);
    void listen(const PlacedBody&);
    void pushApart(size_t places);
    void part(uint32_t member, const uint32_t* end);

    std::vector<PlacedBody> bodies;
    std::vector<uint32_t> listeners, found, walls;  // walls: solid boxes
    BodyGrids solid{BodyGrid{0.5f}, BodyGrid{4}, BodyGrid{16}}, others = solid;
    BodyGrids deaf = solid;  // bullets and the like, which only those hear that hear all
    struct Push {
        Vec3 sum;
        float by = 0;  // so many neighbours
    };
    std::vector<Push> pushes;  // by body
    Told now, before;
    struct Kept {
        uint32_t born = 0;
        Vec3 push;
    };
    std::vector<Kept> kept;  // by place: each body's push in the last step
};
