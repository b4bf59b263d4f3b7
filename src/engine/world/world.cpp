/*
 * Moves a fight's entities on step by step. Changes recorded through later() wait as commands
 * until playBack() makes them at the start of a step; then thrown and attached bodies are placed,
 * contacts are found, and the systems run in the order of their table. Pools, `born` and `family`
 * are all indexed by an entity's place. The family links repeat what the Attached components say,
 * so a change to one has to go along with the other.
 */
#include "engine/world/world.hpp"

#include <algorithm>
#include <bit>
#include <chrono>
#include <cmath>

#include "engine/core/log.hpp"
#include "engine/world/contacts.hpp"

// `spent` has a row for each system and two more: playback with movement, then contacts.
World::World(std::span<const System> systems)
    : systems(systems), spent(systems.size() + 2), commands(*this), touching(new Contacts) {
    // A type's id is its index here, so componentTypes() must list the types in the order of their
    // ids.
    for (const ComponentType* type : componentTypes()) pools.push_back(std::make_unique<Pool>(*type));
}
World::~World() = default;

int World::newRequestKind() {
    static int next = 0;
    return next++;
}
// Kinds that this world hasn't used yet stay null, which is why playBack() tests each entry.
AnyRequests& World::requestsOf(int kind, std::unique_ptr<AnyRequests> (*make)()) {
    if (asked.size() <= size_t(kind)) asked.resize(kind + 1);
    if (!asked[kind]) asked[kind] = make();
    return *asked[kind];
}

// --- entities ---

void World::playBack() {
    // Handles are given out before their step, so `family` may be longer than `born`. With 65
    // places both `born` and the pools grow to 128, and the next growth comes at 129.
    if (family.size() > born.size()) {
        born.resize(std::bit_ceil(family.size()));
        for (auto& pool : pools) pool->grow(born.size());
    }
    for (const Later::Command& command : commands.commands) {
        Entity e = command.entity;
        if (command.change == Later::Change::make) {
            born[e.place] = e.born;
            // bury() leaves old links behind, so a reused place must start with empty ones.
            family[e.place] = {};
            living++;
        }
        // Commands run in the order of recording: an add after its make finds the entity alive,
        // and one after a destroy is dropped.
        if (!alive(e)) continue;
        switch (command.change) {
            case Later::Change::make:
                break;
            case Later::Change::add:
                put(e, *command.type, commands.values.data() + command.value);
                break;
            case Later::Change::remove:
                if (command.type == &componentType<Attached>) leaveParent(e);
                pools[command.type->id]->remove(e.place);
                break;
            case Later::Change::destroy:
                leaveParent(e);
                bury(e);
                break;
        }
    }
    commands.commands.clear();
    commands.values.clear();
    for (auto& requests : asked)
        if (requests) requests->arrive();
}

void World::put(Entity e, const ComponentType& type, const void* value) {
    if (&type == &componentType<Attached>) {
        Attached link;
        std::memcpy(&link, value, sizeof link);
        // Unhooked first, because an entity may stand in one list of children only, and bury()
        // doesn't take it out of its parent's list.
        leaveParent(e);
        if (!alive(link.parent)) return bury(e);  // its parent died in the same step
        hang(e, link.parent);
    }
    pools[type.id]->put(e, value);
}

void World::hang(Entity e, Entity parent) {
    // A ring would send bury() and placeAttached() into endless recursion.
    for (Entity above = parent; above; above = family[above.place].parent)
        assert(above != e && "nothing can hang on itself");
    family[e.place].parent = parent;
    // Last in the list, so that children are walked in the order of their making.
    Entity* end = &family[parent.place].first;
    while (*end) end = &family[end->place].next;
    *end = e;
}

void World::leaveParent(Entity e) {
    Family& mine = family[e.place];
    if (!mine.parent) return;
    // `link` points at the handle to be changed, be it the parent's `first` or a sibling's `next`.
    // With children A, B, C, removing B makes A's `next` C.
    Entity* link = &family[mine.parent.place].first;
    while (*link != e) link = &family[link->place].next;
    *link = mine.next;
    mine.parent = mine.next = {};
}

void World::bury(Entity e) {
    for (Entity child = family[e.place].first; child;) {
        Entity next = family[child.place].next;
        bury(child);
        child = next;
    }
    for (auto& pool : pools)
        if (pool->size()) pool->remove(e.place);
    // Old handles carry the former number, so alive() refuses them from here on, even when the
    // place is reused.
    born[e.place] = 0;
    free.push_back(e.place);
    living--;
}

// --- a step ---

void World::advance(float dt) {
    constexpr float longest = 1 / 55.0f;
    // A dt of 1/30 s gives two steps of 1/60 s. The small slack keeps a rounding error from
    // splitting 1/55 s, and a dt of 0 still makes one step, so changes are played back.
    int steps = std::max(1, int(std::ceil(dt / longest - 1e-3f)));
    for (int i = 0; i < steps; i++) step(dt / steps);
}

void World::step(float dt) {
    using Wall = std::chrono::steady_clock;
    auto since = Wall::now();
    // Charges the time since the last call to this row. A skipped system's check therefore falls
    // to the next row that is counted.
    auto count = [&](size_t row) {
        if (!measured) return;
        auto at = Wall::now();
        spent[row] += std::chrono::duration<double>(at - std::exchange(since, at)).count();
    };
    now += dt;
    playBack();
    moveThrown(dt);
    placeAttached();
    count(systems.size());
    if (dt > 0) touching->find(*this, dt);
    touching->silent = dt == 0;
    count(systems.size() + 1);
    for (size_t i = 0; i < systems.size(); i++) {
        const System& system = systems[i];
        if (system.needs && !system.needs(*this)) continue;
        guarded(system.name, [&] { system.run(*this, dt); });
        count(i);
    }
    placeAttached();
}

std::vector<World::Cost> World::costs() const {
    std::vector<Cost> rows;
    for (size_t i = 0; i < systems.size(); i++) rows.push_back({systems[i].name, spent[i]});
    rows.push_back({"playback", spent[systems.size()]});
    rows.push_back({"contacts", spent[systems.size() + 1]});
    return rows;
}

void World::moveThrown(float dt) {
    for (auto [self, at, body] : each<Transform, Thrown>()) {
        body.velocity.y -= 9.81f * body.gravity * dt;
        // Clamped at 0, or strong damping would reverse the flight: damping 90 at 1/60 s would
        // give -0.5.
        body.velocity = body.velocity * std::max(0.0f, 1 - body.damping * dt);
        at.pos += body.velocity * dt;
        at.turn += body.spin * dt;
    }
}

void World::placeAttached() {
    auto place = [this](auto& again, Transform& at, const Attached& link) -> void {
        Transform* parent = find<Transform>(link.parent);
        if (!parent) return;
        // The pool's order says nothing about who hangs on whom. Placing a parent twice does no
        // harm, since its place is computed from the link and not added to.
        if (Attached* above = find<Attached>(link.parent)) again(again, *parent, *above);  // parents first
        at.pos = parent->pos + rotated(link.pos * parent->scale, parent->turn);
        at.pos.z = parent->pos.z + link.pos.z;  // a draw depth doesn't grow
        at.scale = parent->scale * link.scale;
        at.turn = parent->turn + link.turn;
    };
    for (auto [self, at, link] : each<Transform, Attached>()) place(place, at, link);
}

std::span<const Contact> World::contacts(Entity listener) const {
    return alive(listener) ? touching->of(listener) : std::span<const Contact>{};
}

uint64_t World::hash() const {
    uint64_t sum = 0xcbf29ce484222325;
    auto add = [&sum](const void* from, size_t size) {  // eight bytes at a time
        auto* bytes = static_cast<const std::byte*>(from);
        // The last word may be short and is filled up with zeros: 20 bytes are read as 8, 8 and 4.
        for (size_t at = 0; at < size; at += 8) {
            uint64_t word = 0;
            std::memcpy(&word, bytes + at, std::min<size_t>(size - at, 8));
            sum = (sum ^ word) * 0x100000001b3;
            sum ^= sum >> 32;
        }
    };
    const Pool& places = pool<Transform>();
    static_assert(sizeof(Transform) == 5 * sizeof(float));  // padding would have random bytes
    add(places.entities(), places.size() * sizeof(Entity));
    add(places.data(), places.size() * sizeof(Transform));
    return sum;
}
