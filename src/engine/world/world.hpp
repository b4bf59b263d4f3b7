#pragma once
// The entity world of one fight.
//
//     for (auto [self, at, monster] : world.each<Transform, MonsterData, BuleCampData>()) …   // a mark only filters
//     MonsterData* m = world.find<MonsterData>(e);                 // null: absent or dead
//     auto& pet = world.one<PetData>();                            // the one of its kind
//     Entity shot = world.later().copy(prefab, lance, Transform{…});  // the real handle, usable at once
//     world.later().add(e, SkillHitData{…});                       // replaces; on a dead entity nothing happens
//     world.requests<EffectCreateRequest>().push({…});             // its owner takes them in the next step
//     for (const Contact& touch : world.contacts(self)) …
//     for (auto [self, wish] : world.parallelEach<Transform, MonsterData>(walk)) …  // granted one by one, in order
//
// References stay valid for a whole step: later commands are played back only at the start of the next one.
#include <algorithm>
#include <array>
#include <cassert>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/world/body.hpp"
#include "engine/world/pool.hpp"
#include "engine/world/prefab.hpp"

class World;

// One row of the fight's table of systems.
struct System {
    const char* name;
    void (*run)(World&, float dt);
    bool (*needs)(World&) = nullptr;  // what must exist for it to run
    void (*start)(World&) = nullptr;  // before its first run in every fight
};

// What is changed at the start of the next step, in the order of recording. On a dead entity, or of what is absent,
// nothing happens.
class Later {
public:
    template <Component... T>
    Entity make(const T&... values) {
        Entity made = reserve();
        (add(made, values), ...);
        return made;
    }
    // With the template's children; the values given here replace the template's.
    template <Component... T>
    Entity copy(const Prefab& from, const T&... values) {
        Entity made = reserve();
        take(made, from);
        (add(made, values), ...);
        return made;
    }
    template <Component T>
    void add(Entity to, const T& value) {
        record(Change::add, to, &componentType<T>, &value);
    }
    template <Component T>
    void remove(Entity from) {
        record(Change::remove, from, &componentType<T>, nullptr);
    }
    void destroy(Entity what) { record(Change::destroy, what, nullptr, nullptr); }  // its children go along

private:
    friend World;
    enum class Change : uint8_t { make, add, remove, destroy };
    struct Command {
        Change change;
        Entity entity;
        const ComponentType* type;
        size_t value;  // place in `values`
    };
    explicit Later(World& world) : world(world) {}
    Entity reserve();
    void take(Entity, const Prefab&);
    void record(Change, Entity, const ComponentType*, const void* value);

    World& world;
    std::vector<Command> commands;
    std::vector<std::byte> values;
};

// Requests of one kind. Pushed by the main thread they are seen in the coming step, pushed within a step in the next.
struct AnyRequests {
    virtual ~AnyRequests() = default;
    virtual void arrive() = 0;
    virtual bool waiting() const = 0;
};
template <class T>
class Requests : public AnyRequests {
public:
    void push(const T& request) { coming.push_back(request); }
    // All that wait, in order; afterwards none do.
    std::vector<T> take() { return std::exchange(here, {}); }
    const std::vector<T>& look() const { return here; }
    void arrive() override {
        here.insert(here.end(), coming.begin(), coming.end());
        coming.clear();
    }
    bool waiting() const override { return !here.empty(); }

private:
    std::vector<T> coming, here;
};

class World {
public:
    explicit World(std::span<const System> systems = {});
    World(const World&) = delete;
    ~World();

    // As few equal steps as keep each within 1/55 s: thrown things miss their landing in longer ones.
    void advance(float dt);
    void step(float dt);
    double time() const { return now; }  // begins at 1,000 s, since 0 means "never" in several records
    float dt() const { return delta; }

    bool alive(Entity e) const { return e.place < born.size() && born[e.place] == e.born && e.born; }
    size_t count() const { return living; }
    Later& later() { return commands; }
    // What was recorded takes effect now. For set-up and tests; a system never calls it.
    void playBack();

    template <Component T>
    T* find(Entity e) {
        return alive(e) ? static_cast<T*>(pool(componentType<T>).find(e.place)) : nullptr;
    }
    template <Component T>
    bool has(Entity e) {
        return alive(e) && pool(componentType<T>).has(e.place);
    }
    template <Component T>
    size_t countOf() {
        return pool(componentType<T>).size();
    }
    template <Component T>
    T* any() {
        Pool& all = pool(componentType<T>);
        return all.size() ? reinterpret_cast<T*>(all.data()) : nullptr;
    }
    template <Component T>
    T& one() {
        T* found = any<T>();
        assert(found && "there is none of this kind");
        return *found;
    }
    template <class T>
    Requests<T>& requests() {
        return *static_cast<Requests<T>*>(
            requestsOf(requestId<T>, [] { return std::unique_ptr<AnyRequests>(new Requests<T>); }));
    }

    template <Component... T>
    auto each();
    // `wish` runs on several workers, touches only its own entity and draws no random numbers; what it returns comes
    // back here in the entities' order, whatever the number of workers.
    template <Component... T, class Wish>
    auto parallelEach(Wish wish);

    std::span<const Contact> contacts(Entity listener) const;  // older bodies first; empty while the game stands still
    template <class Visit>
    void eachChild(Entity parent, Visit visit) const {
        if (!alive(parent)) return;
        for (Entity child = family[parent.place].first; child; child = family[child.place].next) visit(child);
    }

    uint64_t hash();  // of all entities, value by value
    struct Cost {
        const char* name;
        double seconds;
    };
    std::vector<Cost> costs() const;  // since the start, a row for each system and for the world's own work
    bool measured = false;

private:
    friend Later;
    template <Component... T>
    friend class Each;
    struct Family {
        Entity parent, first, next;
    };
    struct Contacts;

    template <class T>
    inline static const int requestId = nextComponentId();

    Pool& pool(const ComponentType& type) {
        if (size_t(type.id) >= pools.size() || !pools[type.id]) makePool(type);
        return *pools[type.id];
    }
    void makePool(const ComponentType&);
    AnyRequests* requestsOf(int id, std::unique_ptr<AnyRequests> (*make)());
    void put(Entity, const ComponentType&, const void* value);
    void bury(Entity);
    void leaveParent(Entity);
    void moveThrown(float dt);
    void placeAttached();

    std::span<const System> systems;
    std::vector<bool> started;
    std::vector<double> spent;
    std::vector<std::unique_ptr<Pool>> pools;
    std::vector<std::unique_ptr<AnyRequests>> asked;
    std::vector<uint32_t> born;  // by place; 0 free
    std::vector<uint32_t> free;
    std::vector<Family> family;
    uint32_t births = 0;
    size_t living = 0;
    Later commands;
    std::unique_ptr<Contacts> touching;
    double now = 1000;
    float delta = 0;
};

void setWorkers(int count);  // 1 to 8; the end of a fight doesn't depend on it
void inParallel(size_t count, size_t part, const std::function<void(size_t begin, size_t end)>& work);

// --- How each() walks: raw pointers taken once, tests without branches where possible ---
template <Component... T>
class Each {
    template <class C>
    using Kept = std::conditional_t<std::is_empty_v<C>, std::tuple<>, std::tuple<C&>>;

public:
    explicit Each(World& world) : from{&world.pool(componentType<T>)...} {
        Pool* least = from[0];
        for (Pool* pool : from)
            if (pool->size() < least->size()) least = pool;
        owners = least->entities();
        total = least->size();
        Pool& disabled = world.pool(componentType<Disabled>);
        off = disabled.size() ? disabled.index() : nullptr;
        for (size_t i = 0; i < sizeof...(T); i++) index[i] = from[i]->index(), data[i] = from[i]->data();
    }
    struct End {};
    struct Walk {
        const Each& all;
        uint32_t at;
        Walk& operator++() { return ++at, skip(), *this; }
        bool operator!=(End) const { return at != all.total; }
        auto operator*() const { return all.values(all.owners[at]); }
        void skip() {
            while (at != all.total && !all.matches(all.owners[at].place)) ++at;
        }
    };
    Walk begin() const {
        Walk walk{*this, 0};
        walk.skip();
        return walk;
    }
    End end() const { return {}; }

    uint32_t size() const { return total; }
    Entity owner(uint32_t at) const { return owners[at]; }
    bool matches(uint32_t place) const {
        bool all = !off || off[place] == Pool::none;
        for (size_t i = 0; i < sizeof...(T); i++) all &= index[i][place] != Pool::none;
        return all;
    }
    auto values(Entity self) const {
        return [&]<size_t... I>(std::index_sequence<I...>) {
            return std::tuple_cat(std::tuple<Entity>(self), value<T, I>(self)...);
        }
        (std::index_sequence_for<T...>{});
    }

private:
    template <class C, size_t I>
    Kept<C> value(Entity self) const {
        if constexpr (std::is_empty_v<C>)
            return {};
        else
            return Kept<C>(reinterpret_cast<C*>(data[I])[index[I][self.place]]);
    }
    std::array<Pool*, sizeof...(T)> from;
    std::array<const uint32_t*, sizeof...(T)> index;
    std::array<std::byte*, sizeof...(T)> data;
    const Entity* owners;
    const uint32_t* off;
    uint32_t total;
};

template <Component... T>
auto World::each() {
    return Each<T...>(*this);
}

template <Component... T, class Wish>
auto World::parallelEach(Wish wish) {
    Each<T...> all(*this);
    using Granted = typename decltype(std::apply(wish, all.values(Entity{})))::value_type;
    constexpr size_t part = 256;  // fixed, so that the parts don't depend on the number of workers
    std::vector<std::vector<std::pair<Entity, Granted>>> parts((all.size() + part - 1) / part);
    inParallel(all.size(), part, [&](size_t begin, size_t end) {
        for (size_t i = begin; i < end; i++) {
            Entity self = all.owner(uint32_t(i));
            if (!all.matches(self.place)) continue;
            if (auto wanted = std::apply(wish, all.values(self))) parts[begin / part].emplace_back(self, *wanted);
        }
    });
    std::vector<std::pair<Entity, Granted>> wishes;
    for (auto& some : parts) wishes.insert(wishes.end(), some.begin(), some.end());
    return wishes;
}

// For a System's row: it runs only while one of each exists.
template <Component... T>
bool needs(World& world) {
    return (world.countOf<T>() && ...);
}
