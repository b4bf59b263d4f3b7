#include "engine/world/world.hpp"

#include <chrono>
#include <cmath>

#include "engine/world/contacts.hpp"

int nextComponentId() {
    static int next = 0;
    return next++;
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

// --- later commands ---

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
    size_t at = values.size();
    if (value && type->size) {
        auto* from = static_cast<const std::byte*>(value);
        values.insert(values.end(), from, from + type->size);
    }
    commands.push_back({change, entity, type, at});
}

void World::playBack() {
    if (family.size() > born.size()) {
        born.resize(family.size());
        for (auto& pool : pools)
            if (pool) pool->grow(born.size());
    }
    auto todo = std::exchange(commands.commands, {});
    auto values = std::exchange(commands.values, {});
    for (const Later::Command& command : todo) {
        Entity e = command.entity;
        switch (command.change) {
            case Later::Change::make:
                born[e.place] = e.born;
                family[e.place] = {};
                living++;
                break;
            case Later::Change::add:
                if (alive(e)) put(e, *command.type, values.data() + command.value);
                break;
            case Later::Change::remove:
                if (alive(e)) pool(*command.type).remove(e.place);
                break;
            case Later::Change::destroy:
                bury(e);
                break;
        }
    }
    // The buffers go back, so that their room is used again.
    todo.clear(), values.clear();
    commands.commands = std::move(todo), commands.values = std::move(values);
    for (auto& requests : asked)
        if (requests) requests->arrive();
}

// --- entities ---

World::World(std::span<const System> systems)
    : systems(systems), started(systems.size()), spent(systems.size() + 2), commands(*this), touching(new Contacts) {}
World::~World() = default;

void World::makePool(const ComponentType& type) {
    if (pools.size() <= size_t(type.id)) pools.resize(type.id + 1);
    pools[type.id] = std::make_unique<Pool>(type);
    pools[type.id]->grow(born.size());
}

AnyRequests* World::requestsOf(int id, std::unique_ptr<AnyRequests> (*make)()) {
    if (asked.size() <= size_t(id)) asked.resize(id + 1);
    if (!asked[id]) asked[id] = make();
    return asked[id].get();
}

void World::put(Entity e, const ComponentType& type, const void* value) {
    if (&type == &componentType<Attached>) {
        Attached link;
        std::memcpy(&link, value, sizeof link);
        leaveParent(e);
        if (!alive(link.parent)) return bury(e);  // its parent died in the same step
        family[e.place].parent = link.parent;
        // Last in the list, so that children are walked in the order of their making.
        Entity* end = &family[link.parent.place].first;
        while (*end) end = &family[end->place].next;
        *end = e;
    }
    pool(type).put(e, value);
}

void World::leaveParent(Entity e) {
    Family& mine = family[e.place];
    if (!alive(mine.parent)) return;
    Entity* link = &family[mine.parent.place].first;
    while (*link && *link != e) link = &family[link->place].next;
    if (*link) *link = mine.next;
    mine.parent = mine.next = {};
}

void World::bury(Entity e) {
    if (!alive(e)) return;
    leaveParent(e);
    for (Entity child = family[e.place].first; child;) {
        Entity next = family[child.place].next;
        family[child.place].parent = {};
        bury(child);
        child = next;
    }
    for (auto& pool : pools)
        if (pool) pool->remove(e.place);
    born[e.place] = 0;
    free.push_back(e.place);
    living--;
}

// --- a step ---

void World::advance(float dt) {
    constexpr float longest = 1 / 55.0f;
    int steps = std::max(1, int(std::ceil(dt / longest - 1e-3f)));
    for (int i = 0; i < steps; i++) step(dt / steps);
}

void World::step(float dt) {
    using Wall = std::chrono::steady_clock;
    auto since = Wall::now();
    auto count = [&](size_t row) {
        if (!measured) return;
        auto at = Wall::now();
        spent[row] += std::chrono::duration<double>(at - std::exchange(since, at)).count();
    };
    delta = dt;
    now += dt;
    playBack();
    placeAttached();
    count(systems.size());
    touching->silent = dt == 0;
    if (dt > 0) {
        moveThrown(dt);
        touching->find(*this);
    }
    count(systems.size() + 1);
    for (size_t i = 0; i < systems.size(); i++) {
        const System& system = systems[i];
        if (system.needs && !system.needs(*this)) continue;
        if (!started[i] && system.start) system.start(*this);
        started[i] = true;
        system.run(*this, dt);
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
        body.velocity = body.velocity * std::max(0.0f, 1 - body.damping * dt);
        at.pos += body.velocity * dt;
        at.turn += body.spin * dt;
    }
}

void World::placeAttached() {
    auto place = [this](auto& again, Transform& at, const Attached& link) -> void {
        Transform* parent = find<Transform>(link.parent);
        if (!parent) return;
        if (Attached* above = find<Attached>(link.parent)) again(again, *parent, *above);  // parents first
        float radians = parent->turn * radiansPerDegree, c = std::cos(radians), s = std::sin(radians);
        Vec3 local = link.pos * parent->scale;
        at.pos = parent->pos + Vec3{local.x * c - local.y * s, local.x * s + local.y * c, link.pos.z};
        at.scale = parent->scale * link.scale;
        at.turn = parent->turn + link.turn;
    };
    for (auto [self, at, link] : each<Transform, Attached>()) place(place, at, link);
}

std::span<const Contact> World::contacts(Entity listener) const {
    return alive(listener) ? touching->of(listener) : std::span<const Contact>{};
}

uint64_t World::hash() {
    uint64_t sum = 0xcbf29ce484222325;
    auto add = [&sum](const std::byte* bytes, size_t size) {
        for (; size; bytes++, size--) sum = (sum ^ uint64_t(*bytes)) * 0x100000001b3;
    };
    std::vector<std::byte> value;
    for (auto& pool : pools) {
        if (!pool) continue;
        add(reinterpret_cast<const std::byte*>(pool->entities()), pool->size() * sizeof(Entity));
        size_t size = pool->kind().size;
        value.resize(size + 1);
        for (size_t i = 0; size && i < pool->size(); i++) {
            std::memcpy(value.data(), pool->data() + i * size, size);
            pool->kind().clearPadding(value.data());
            add(value.data(), size);
        }
    }
    return sum;
}
