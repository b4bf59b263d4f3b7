#include "engine/world/contacts.hpp"

#include <algorithm>
#include <cmath>

namespace {
constexpr float playPlane = 50;    // what is parked further away in z touches nothing
constexpr float edgeOfAll = 1e6f;  // nor does what is further away in x or y, or not a number
constexpr float skin = 0.02f;      // bodies that were pushed apart still touch
constexpr float unmoved = 1e12f;   // mass of what is never pushed
constexpr float usualStep = 1 / 60.0f;
constexpr float hardestPush = 0.2f;  // units in a usual step: a crowd gives way slowly instead of bursting
constexpr float keptPush = 0.05f;    // units of it that stay for the next step: as fast as anybody walks

// Converts a place into the coordinates of a box.
Vec3 seenFrom(const PlacedBody& box, float x, float y) {
    x -= box.x, y -= box.y;
    return {x * box.cos + y * box.sin, y * box.cos - x * box.sin, 0};
}

bool touch(const PlacedBody& a, const PlacedBody& b) {
    if (!a.box() && !b.box()) {
        float x = b.x - a.x, y = b.y - a.y, reach = a.reach + b.reach + skin;
        return x * x + y * y <= reach * reach;
    }
    if (!a.box()) return touch(b, a);
    if (!b.box()) {
        Vec3 at = seenFrom(a, b.x, b.y);
        float x = std::max(std::abs(at.x) - a.halfWidth, 0.0f), y = std::max(std::abs(at.y) - a.halfHeight, 0.0f);
        return x * x + y * y <= (b.reach + skin) * (b.reach + skin);
    }
    // Separating axis test, with the sides of both boxes as axes.
    auto apart = [](const PlacedBody& one, const PlacedBody& other) {
        Vec3 at = seenFrom(one, other.x, other.y);
        float cos = std::abs(one.cos * other.cos + one.sin * other.sin);
        float sin = std::abs(one.cos * other.sin - one.sin * other.cos);
        return std::abs(at.x) > one.halfWidth + other.halfWidth * cos + other.halfHeight * sin + skin ||
               std::abs(at.y) > one.halfHeight + other.halfWidth * sin + other.halfHeight * cos + skin;
    };
    return !apart(a, b) && !apart(b, a);
}

Vec3 atMost(Vec3 way, float most) {
    float size = length(way);
    return size > most ? way * (most / size) : way;
}

bool meet(const PlacedBody& a, const PlacedBody& b) { return (a.layers & b.mask) && (b.layers & a.mask); }

// The shortest way out of a wall.
Vec3 outOf(const PlacedBody& wall, const PlacedBody& body) {
    Vec3 at = seenFrom(wall, body.x, body.y), way;
    float x = std::abs(at.x) - wall.halfWidth, y = std::abs(at.y) - wall.halfHeight;
    if (x <= 0 && y <= 0) {  // its middle is inside
        if (x > y)
            way.x = std::copysign(body.reach - x, at.x);
        else
            way.y = std::copysign(body.reach - y, at.y);
    } else {
        Vec3 gap{std::copysign(std::max(x, 0.0f), at.x), std::copysign(std::max(y, 0.0f), at.y), 0};
        way = normalized(gap) * std::max(body.reach - length(gap), 0.0f);
    }
    return {way.x * wall.cos - way.y * wall.sin, way.x * wall.sin + way.y * wall.cos, 0};
}
}  // namespace

// --- the grid ---

void BodyGrid::fill(const std::vector<PlacedBody>& bodies) {
    if (members.empty()) return;
    auto wrapped = [&](uint32_t member) {
        const PlacedBody& body = bodies[member];
        return (cellOf(body.y) & (side - 1)) * side + (cellOf(body.x) & (side - 1));
    };
    // A counting sort. The counts stand one cell ahead, so that `starts` is right once the bodies are laid out.
    starts.assign(side * side + 2, 0);
    for (uint32_t member : members) starts[wrapped(member) + 2]++;
    for (int i = 2; i < side * side + 2; i++) starts[i] += starts[i - 1];
    unsorted = members;
    for (uint32_t member : unsorted) members[starts[wrapped(member) + 1]++] = member;

    for (auto* column : {&x, &y, &reach}) column->resize(members.size());
    largest = 0;
    for (size_t i = 0; i < members.size(); i++) {
        const PlacedBody& body = bodies[members[i]];
        x[i] = body.x, y[i] = body.y, reach[i] = body.reach;
        largest = std::max(largest, body.reach);
    }
}

uint32_t* BodyGrid::find(float px, float py, float within, uint32_t* end, uint32_t first) const {
    if (first >= members.size()) return end;
    auto look = [&](uint32_t from, uint32_t to) {
        for (from = std::max(from, first); from < to; from++) {  // without a branch: half of its predictions would fail
            float dx = x[from] - px, dy = y[from] - py, far = reach[from] + within;
            *end = members[from];
            end += dx * dx + dy * dy <= far * far;
        }
    };
    float far = within + largest;
    int left = cellOf(px - far), right = cellOf(px + far), low = cellOf(py - far), high = cellOf(py + far);
    if (right - left >= side) left = 0, right = side - 1;
    if (high - low >= side) low = 0, high = side - 1;
    for (int row = low; row <= high; row++) {
        const uint32_t* line = &starts[(row & (side - 1)) * side];
        int a = left & (side - 1), b = right & (side - 1);
        if (a <= b) {
            look(line[a], line[b + 1]);
        } else {
            look(line[a], line[side]);
            look(line[0], line[b + 1]);
        }
    }
    return end;
}

// --- the pass ---

void World::Contacts::find(World& world, float dt) {
    std::swap(now, before);
    now.all.clear();
    now.by.assign(world.born.size(), {});
    gather(world);
    for (uint32_t listener : listeners) listen(bodies[listener]);
    pushApart(world.born.size(), dt);
}

void World::Contacts::gather(World& world) {
    bodies.clear(), listeners.clear(), walls.clear();
    for (BodyGrids* grids : {&solid, &others, &listening})
        for (BodyGrid& grid : *grids) grid.clear();
    for (auto [self, at, shape] : world.each<Transform, Collider>()) {
        if (at.scale == 0 || shape.mask == 0 || std::abs(at.pos.z) > playPlane) continue;
        Vec3 right = rotated({1, 0, 0}, at.turn), offset = shape.offset * at.scale;
        PlacedBody body{.x = at.pos.x + offset.x * right.x - offset.y * right.y,
                        .y = at.pos.y + offset.x * right.y + offset.y * right.x,
                        .reach = shape.radius * at.scale,
                        .halfWidth = shape.halfWidth * at.scale,
                        .halfHeight = shape.halfHeight * at.scale,
                        .cos = right.x,
                        .sin = right.y,
                        .layers = shape.layers,
                        .mask = shape.mask,
                        .mass = shape.mass == 0 ? unmoved : shape.mass,
                        .listens = shape.listens,
                        .hearsAll = shape.hearsAll,
                        .entity = self,
                        .at = &at};
        if (body.box()) body.reach = std::hypot(body.halfWidth, body.halfHeight);
        if (!(std::abs(body.x) + std::abs(body.y) + body.reach < edgeOfAll)) continue;
        uint32_t place = uint32_t(bodies.size());
        bodies.push_back(body);
        if (body.listens) listeners.push_back(place);
        if (shape.solid && body.box()) walls.push_back(place);
        BodyGrids& grids = shape.solid && !body.box() ? solid : body.listens ? listening : others;
        grids[body.reach <= 0.5f ? 0 : body.reach <= 2 ? 1 : 2].add(place);
    }
    for (BodyGrids* grids : {&solid, &others, &listening})
        for (BodyGrid& grid : *grids) grid.fill(bodies);
    found.resize(bodies.size());
}

void World::Contacts::listen(const PlacedBody& listener) {
    uint32_t begin = uint32_t(now.all.size()), *end = found.data();
    for (const BodyGrids* grids : {&solid, &others, &listening})
        for (const BodyGrid& grid : *grids)
            if (grids != &listening || listener.hearsAll)
                end = grid.find(listener.x, listener.y, listener.reach + skin, end);
    for (uint32_t* at = found.data(); at != end; at++) {
        const PlacedBody& other = bodies[*at];
        if ((!other.listens || listener.hearsAll) && &other != &listener && meet(listener, other) &&
            touch(listener, other))
            now.all.emplace_back(other.entity, true);  // built in place: a copy would wait for its single byte
    }
    auto older = [](const Contact& a, const Contact& b) { return a.other.born < b.other.born; };
    std::sort(now.all.begin() + begin, now.all.end(), older);
    now.by[listener.entity.place] = {listener.entity.born, begin, uint32_t(now.all.size())};

    if (listener.entity.place >= before.by.size()) return;
    Range last = before.by[listener.entity.place];
    if (last.born != listener.entity.born) return;
    for (uint32_t i = begin, old = last.begin; i < now.all.size(); i++) {
        Contact& contact = now.all[i];
        while (old < last.end && before.all[old].other.born < contact.other.born) old++;
        contact.entered = old == last.end || before.all[old].other.born != contact.other.born;
    }
}

std::span<const Contact> World::Contacts::of(Entity listener) const {
    if (silent || listener.place >= now.by.size()) return {};
    Range range = now.by[listener.place];
    if (range.born != listener.born) return {};
    return {now.all.data() + range.begin, range.end - range.begin};
}

// The sum of many pushes is limited, or a crowd would tremble. Each body also keeps most of its last push, so that a
// crowd withstands the pressure from behind instead of sinking into itself. A shorter step pushes less: with more steps
// a second a crowd would be wider, and blasts would reach fewer.
void World::Contacts::pushApart(size_t places, float dt) {
    float part = dt / usualStep;
    pushes.assign(bodies.size(), {});
    for (size_t size = 0; size < solid.size(); size++) {
        const std::vector<uint32_t>& all = solid[size].all();
        for (uint32_t i = 0; i < all.size(); i++) {
            const PlacedBody& body = bodies[all[i]];
            uint32_t* end = solid[size].find(body.x, body.y, body.reach, found.data(), i + 1);
            for (size_t larger = size + 1; larger < solid.size(); larger++)
                end = solid[larger].find(body.x, body.y, body.reach, end);
            pushFromFound(all[i], end);
        }
    }
    kept.resize(places);
    for (const BodyGrid& grid : solid)
        for (uint32_t member : grid.all()) {
            const PlacedBody& body = bodies[member];
            if (body.mass == unmoved) continue;
            auto [push, by] = pushes[member];
            for (uint32_t wall : walls)
                if (meet(bodies[wall], body)) push += outOf(bodies[wall], body);
            if (by > 3) push = push * (3 / by);
            push = push * part;
            Kept& last = kept[body.entity.place];
            if (last.born == body.entity.born) push += last.push * 0.7f;
            push = atMost(push, hardestPush * part);
            last = {body.entity.born, atMost(push, keptPush * part)};
            body.at->pos += push;
        }
}

// Pushes the body and all in `found` apart. Each takes its share by mass: an immovable body none, its neighbour all.
void World::Contacts::pushFromFound(uint32_t member, const uint32_t* end) {
    const PlacedBody& body = bodies[member];
    Push own = pushes[member];
    for (const uint32_t* at = found.data(); at != end; at++) {
        const PlacedBody& other = bodies[*at];
        if (!meet(body, other)) continue;
        Vec3 way{body.x - other.x, body.y - other.y, 0};
        if (dot(way, way) == 0)  // on the same spot, or so close to it that no length is left to divide by
            way.x = body.entity.born < other.entity.born ? 1e-6f : -1e-6f;
        float apart = length(way);
        way = way * ((body.reach + other.reach - apart) / (apart * (body.mass + other.mass)));
        own.sum += way * other.mass, own.by++;
        pushes[*at].sum -= way * body.mass, pushes[*at].by++;
    }
    pushes[member] = own;
}
