#include "engine/world/contacts.hpp"

#include <cmath>
#include <utility>

namespace {
constexpr float playPlane = 50;      // what is parked further away in z touches nothing
constexpr float skin = 0.02f;        // bodies that were pushed apart still touch
constexpr float wall = 1e12f;        // mass of what is never moved
constexpr float hardestPush = 0.2f;  // units a step: a crowd gives way slowly instead of bursting

// A box that turns with its entity against a circle; two circles when neither is a box.
template <class Body>
bool touch(const Body& a, const Body& b) {
    if (a.halfWidth == 0 && b.halfWidth != 0) return touch(b, a);
    float x = b.x - a.x, y = b.y - a.y;
    float reach = (b.halfWidth ? std::max(b.halfWidth, b.halfHeight) : b.reach) + skin;
    if (a.halfWidth) {
        float along = x * a.cos + y * a.sin, across = y * a.cos - x * a.sin;
        x = std::max(std::abs(along) - a.halfWidth, 0.0f), y = std::max(std::abs(across) - a.halfHeight, 0.0f);
    } else {
        reach += a.reach;
    }
    return x * x + y * y <= reach * reach;
}
template <class Body>
bool meets(const Body& a, const Body& b) {
    return (a.layers & b.mask) && (b.layers & a.mask);
}
}  // namespace

void World::Contacts::Grid::fill(const std::vector<Body>& bodies, const std::vector<uint32_t>& members) {
    starts.assign(side * side + 1, 0);
    auto cellOf = [&](uint32_t member) {
        const Body& body = bodies[member];
        return wrap(at(body.y)) * side + wrap(at(body.x));
    };
    for (uint32_t member : members) starts[cellOf(member) + 1]++;
    for (int i = 0; i < side * side; i++) starts[i + 1] += starts[i];
    order.resize(members.size());
    std::vector<uint32_t> next(starts.begin(), starts.end() - 1);
    for (uint32_t member : members) order[next[cellOf(member)]++] = member;

    for (auto* column : {&x, &y, &reach, &mass}) column->resize(order.size() + some);
    for (auto* column : {&layers, &mask}) column->resize(order.size() + some);
    for (size_t i = 0; i < order.size(); i++) {
        const Body& body = bodies[order[i]];
        x[i] = body.x, y[i] = body.y, reach[i] = body.reach, mass[i] = body.mass;
        layers[i] = body.layers, mask[i] = body.mask;
    }
}

// Runs of bodies whose centres may lie within `reach` and a body's own reach.
template <class Visit>
void World::Contacts::Grid::ranges(float px, float py, float within, Visit visit) const {
    if (order.empty()) return;
    float far = within + largest + skin;
    int left = at(px - far), right = at(px + far), low = at(py - far), high = at(py + far);
    if (right - left >= side) left = 0, right = side - 1;
    if (high - low >= side) low = 0, high = side - 1;
    for (int row = low; row <= high; row++) {
        const uint32_t* line = &starts[wrap(row) * side];
        int a = wrap(left), b = wrap(right);
        if (a <= b) {
            visit(line[a], line[b + 1]);
        } else {
            visit(line[a], line[side]);
            visit(line[0], line[b + 1]);
        }
    }
}

// Without branches and with the sums apart, so that the compiler takes several bodies at once.
Vec3 World::Contacts::Grid::pushFrom(size_t self, uint32_t from, uint32_t to) const {
    Vec3 sum;
    for (; from < to; from += some) {
        uint32_t count = std::min(to - from, some);
        const float *xs = &x[from], *ys = &y[from], *reaches = &reach[from], *masses = &mass[from];
        const uint32_t *layersOf = &layers[from], *maskOf = &mask[from];
        float px = x[self], py = y[self], pr = reach[self], pm = mass[self], pushX[some], pushY[some];
        uint32_t pl = layers[self], pk = mask[self];
        for (uint32_t i = 0; i < some; i++) {  // always all: what lies behind the last is left out of the sum
            float dx = px - xs[i], dy = py - ys[i], apart = std::sqrt(dx * dx + dy * dy);
            float overlap = pr + reaches[i] - apart;
            overlap = overlap > 0 ? overlap : 0.0f;
            apart = apart > 1e-6f ? apart : 1e-6f;
            int meet = ((pl & maskOf[i]) != 0) & ((pk & layersOf[i]) != 0);
            float push = overlap * masses[i] * float(meet) / ((masses[i] + pm) * apart);
            pushX[i] = dx * push, pushY[i] = dy * push;
        }
        for (uint32_t i = 0; i < count; i++) sum.x += pushX[i], sum.y += pushY[i];
    }
    return sum;
}

void World::Contacts::find(World& world) {
    std::swap(now, before);
    now.all.clear();
    now.by.assign(world.born.size(), {});
    gather(world);
    for (uint32_t listener : listeners) listen(bodies[listener]);
    pushApart();
    silent = false;
}

void World::Contacts::gather(World& world) {
    bodies.clear(), large.clear(), listeners.clear();
    std::vector<uint32_t> solids, others;
    for (auto [self, at, shape] : world.each<Transform, Collider>()) {
        if (at.scale == 0 || shape.mask == 0 || std::abs(at.pos.z) > playPlane) continue;
        Body body{};
        float radians = at.turn * radiansPerDegree;
        body.cos = at.turn ? std::cos(radians) : 1, body.sin = at.turn ? std::sin(radians) : 0;
        Vec3 offset = shape.offset * at.scale;
        body.x = at.pos.x + offset.x * body.cos - offset.y * body.sin;
        body.y = at.pos.y + offset.x * body.sin + offset.y * body.cos;
        body.halfWidth = shape.halfWidth * at.scale, body.halfHeight = shape.halfHeight * at.scale;
        body.reach = shape.halfWidth ? std::hypot(body.halfWidth, body.halfHeight) : shape.radius * at.scale;
        body.layers = shape.layers, body.mask = shape.mask;
        body.mass = shape.mass == 0 ? wall : shape.mass;
        body.solid = shape.solid, body.listens = shape.listens, body.hearsAll = shape.hearsAll;
        body.entity = self, body.at = &at;
        uint32_t place = uint32_t(bodies.size());
        bodies.push_back(body);
        if (body.listens) listeners.push_back(place);
        if (body.reach > Grid::largest)
            large.push_back(place);
        else
            (body.solid ? solids : others).push_back(place);
    }
    solid.fill(bodies, solids);
    triggers.fill(bodies, others);
}

void World::Contacts::listen(const Body& listener) {
    uint32_t begin = uint32_t(now.all.size());
    auto consider = [&](const Body& other) {
        if ((!other.listens || listener.hearsAll) && other.entity != listener.entity && meets(listener, other) &&
            touch(listener, other))
            now.all.push_back({other.entity, true});
    };
    for (const Grid* grid : {&solid, &triggers})
        grid->ranges(listener.x, listener.y, listener.reach, [&](uint32_t from, uint32_t to) {
            for (uint32_t i = from; i < to; i++) {
                float dx = grid->x[i] - listener.x, dy = grid->y[i] - listener.y,
                      far = grid->reach[i] + listener.reach + skin;
                if (dx * dx + dy * dy <= far * far) consider(bodies[grid->order[i]]);
            }
        });
    for (uint32_t other : large) consider(bodies[other]);

    auto older = [](const Contact& a, const Contact& b) { return a.other.born < b.other.born; };
    std::sort(now.all.begin() + begin, now.all.end(), older);
    now.by[listener.entity.place] = {listener.entity.born, begin, uint32_t(now.all.size())};

    if (listener.entity.place >= before.by.size()) return;
    Heard last = before.by[listener.entity.place];
    if (last.born != listener.entity.born) return;
    for (uint32_t i = begin, old = last.begin; i < now.all.size(); i++) {
        Contact& contact = now.all[i];
        while (old < last.end && before.all[old].other.born < contact.other.born) old++;
        contact.entered = old == last.end || before.all[old].other.born != contact.other.born;
    }
}

std::span<const Contact> World::Contacts::of(Entity listener) const {
    if (silent || listener.place >= now.by.size()) return {};
    Heard heard = now.by[listener.place];
    if (heard.born != listener.born) return {};
    return {now.all.data() + heard.begin, heard.end - heard.begin};
}

// Solid bodies are circles here. Each takes its share by mass: a wall (mass 0) none, its neighbour all of it.
void World::Contacts::pushApart() {
    auto share = [](float mine, float theirs) { return mine == wall ? 0 : theirs / (mine + theirs); };
    pushes.assign(solid.order.size(), {});
    inParallel(solid.order.size(), 256, [&](size_t begin, size_t end) {
        for (size_t i = begin; i < end; i++) {
            if (solid.mass[i] == wall) continue;
            solid.ranges(solid.x[i], solid.y[i], solid.reach[i],
                         [&](uint32_t from, uint32_t to) { pushes[i] += solid.pushFrom(i, from, to); });
        }
    });
    for (uint32_t big : large) {
        const Body& body = bodies[big];
        if (!body.solid) continue;
        Vec3 own;
        auto against = [&](float x, float y, float reach, float mass, uint32_t layers, uint32_t mask) {
            float dx = body.x - x, dy = body.y - y, apart = std::sqrt(dx * dx + dy * dy);
            float overlap = body.reach + reach - apart;
            if (overlap <= 0 || apart < 1e-6f || !(layers & body.mask) || !(mask & body.layers)) return Vec3{};
            Vec3 away = Vec3{dx, dy, 0} * (overlap / apart);
            own += away * share(body.mass, mass);
            return -away * share(mass, body.mass);
        };
        solid.ranges(body.x, body.y, body.reach, [&](uint32_t from, uint32_t to) {
            for (uint32_t j = from; j < to; j++)
                pushes[j] +=
                    against(solid.x[j], solid.y[j], solid.reach[j], solid.mass[j], solid.layers[j], solid.mask[j]);
        });
        for (uint32_t other : large)
            if (other != big && bodies[other].solid) {
                const Body& b = bodies[other];
                against(b.x, b.y, b.reach, b.mass, b.layers, b.mask);
            }
        body.at->pos += own;
    }
    for (size_t i = 0; i < pushes.size(); i++) {
        float size = length(pushes[i]);
        if (size > 0) bodies[solid.order[i]].at->pos += pushes[i] * (std::min(size, hardestPush) / size);
    }
}
