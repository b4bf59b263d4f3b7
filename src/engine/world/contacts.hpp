#pragma once
// One pass over all bodies in every step: finds which ones touch, and pushes solid ones apart. It only uses positions
// from before the pass, so the order of the bodies does not matter.
#include <vector>

#include "engine/world/world.hpp"

// What the pass needs to know of a body, gathered at its start.
struct PlacedBody {
    float x, y, reach;  // reach: radius of the circle around it
    float halfWidth, halfHeight, cos, sin;
    uint32_t layers, mask;
    float mass;
    bool listens, hearsAll;
    Entity entity;
    Transform* at;
    bool box() const { return halfWidth > 0; }
};

// A grid of bodies of similar size. Its cells wrap around, so that a fixed number of them serves any distance.
class BodyGrid {
public:
    explicit BodyGrid(float cell) : cell(cell) {}
    void clear() { members.clear(); }
    void add(uint32_t body) { members.push_back(body); }
    void fill(const std::vector<PlacedBody>&);
    const std::vector<uint32_t>& all() const { return members; }  // after fill(): cell by cell
    // Appends the bodies whose circles come this close at `end`, and returns the new end. Skips those before the place
    // `first` in all(), so that a loop over all of them meets each pair once.
    uint32_t* find(float x, float y, float reach, uint32_t* end, uint32_t first = 0) const;

private:
    static constexpr int side = 64;
    int cellOf(float v) const {
        int whole = int(v / cell);
        return whole - (v < float(whole) * cell);
    }
    float cell, largest = 0;  // largest: the greatest reach among the members
    std::vector<uint32_t> members, unsorted, starts;
    std::vector<float> x, y, reach;  // cell by cell, too
};

struct World::Contacts {
    void find(World&, float dt);
    std::span<const Contact> of(Entity listener) const;
    bool silent = true;  // while the game stands still, of() gives nothing, but contacts are kept

private:
    struct Range {  // a listener's contacts within `all`
        uint32_t born = 0, begin = 0, end = 0;
    };
    struct Result {
        std::vector<Range> by;  // by the listener's place
        std::vector<Contact> all;
    };
    using BodyGrids = std::vector<BodyGrid>;

    void gather(World&);
    void listen(const PlacedBody&);
    void pushApart(size_t places, float dt);
    void pushFromFound(uint32_t member, const uint32_t* end);

    std::vector<PlacedBody> bodies;
    std::vector<uint32_t> listeners, found, walls;  // walls: solid boxes
    BodyGrids solid{BodyGrid{0.5f}, BodyGrid{4}, BodyGrid{16}}, others = solid;
    BodyGrids listening = solid;  // bullets and other listeners, which only a listener with `hearsAll` feels
    struct Push {
        Vec3 sum;
        float by = 0;  // number of neighbours
    };
    std::vector<Push> pushes;  // by body
    Result now, before;
    struct Kept {
        uint32_t born = 0;
        Vec3 push;
    };
    std::vector<Kept> kept;  // by place: each body's push in the last step
};
