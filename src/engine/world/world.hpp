#pragma once
// The entity world of one fight.
//
//     for (auto [self, at, monster] : world.each<Transform, MonsterData, PlayerData>()) …     // a mark only filters
//     MonsterData* m = world.find<MonsterData>(e);                 // null: absent or dead
//     auto& pet = world.one<PetData>();                            // the one of its kind
//     Entity shot = world.later().copy(prefab, lance, Transform{…});  // the real handle, usable at once
//     world.later().add(e, SkillHitData{…});                       // replaces; on a dead entity nothing happens
//     world.requests<EffectCreateRequest>().push({…});             // its owner takes them in the next step
//     for (const Contact& touch : world.contacts(self)) …
//
// References stay valid for a whole step, since later() makes its changes only at the start of the next one.
#include <algorithm>
#include <cassert>
#include <memory>
#include <ranges>
#include <span>

#include "engine/world/each.hpp"
#include "engine/world/later.hpp"
#include "engine/world/requests.hpp"

// One row of the fight's table of systems.
struct System {
    const char* name;
    void (*run)(World&, float dt);
    bool (*needs)(World&) = nullptr;  // what must exist for it to run
};

class World {
public:
    explicit World(std::span<const System> systems = {});
    World(const World&) = delete;
    ~World();

    // Runs equal steps of 1/55 s at most, as few as possible. In longer ones thrown things would miss their landing.
    void advance(float dt);
    void step(float dt);
    double time() const { return now; }  // begins at 1,000 s, since 0 means "never" in several records
    void goOnFrom(double time) { now = std::max(now, time); }  // for a fight that was interrupted

    bool alive(Entity e) const { return e.place < born.size() && born[e.place] == e.born && e; }
    size_t count() const { return living; }
    Later& later() { return commands; }
    // Makes the recorded changes now. For set-up, saving and tests; a system never calls it.
    void playBack();

    template <Component T>
    T* find(Entity e) {
        return alive(e) ? static_cast<T*>(pool<T>().find(e.place)) : nullptr;
    }
    template <Component T>
    bool has(Entity e) {
        return alive(e) && pool<T>().has(e.place);
    }
    template <Component... T>
    auto each() {
        return Each<T...>({&pool<T>()...});
    }
    template <Component... T>
    bool any() {
        auto all = each<T...>();
        return all.begin() != all.end();
    }
    template <Component T>
    T& one() {
        auto all = each<T>();
        assert(all.begin() != all.end() && "there is none of this kind");
        return std::get<1>(*all.begin());
    }

    template <class T>
    Requests<T>& requests() {
        auto make = [] { return std::unique_ptr<AnyRequests>(new Requests<T>); };
        return static_cast<Requests<T>&>(requestsOf(requestKind<T>, make));
    }
    std::span<const Contact> contacts(Entity listener) const;  // older bodies first; empty while the game stands still
    template <class Visit>
    void eachChild(Entity parent, Visit visit) const {
        if (!alive(parent)) return;
        for (Entity child = family[parent.place].first; child; child = family[child.place].next) visit(child);
    }

    uint64_t hash() const;  // of all entities and their places: any other difference soon changes those
    struct Cost {
        const char* name;
        double seconds;
    };
    std::vector<Cost> costs() const;  // while `measured`: a row for each system and for the world's own work
    bool measured = false;

private:
    friend Later;
    struct Family {
        Entity parent, first, next;
    };
    struct Contacts;

    template <Component T>
    Pool& pool() const {
        return *pools[componentType<T>.id];
    }
    static int newRequestKind();
    template <class T>
    inline static const int requestKind = newRequestKind();
    AnyRequests& requestsOf(int kind, std::unique_ptr<AnyRequests> (*make)());

    void put(Entity, const ComponentType&, const void* value);
    void hang(Entity, Entity parent);
    void leaveParent(Entity);
    void bury(Entity);
    void moveThrown(float dt);
    void placeAttached();

    std::span<const System> systems;
    std::vector<double> spent;
    std::vector<std::unique_ptr<Pool>> pools;
    std::vector<std::unique_ptr<AnyRequests>> asked;
    std::vector<uint32_t> born;  // by place; 0 free
    std::vector<uint32_t> free;
    std::vector<Family> family;  // by place, with entities of the coming step
    uint32_t births = 0;
    size_t living = 0;
    Later commands;
    std::unique_ptr<Contacts> touching;
    double now = 1000;
};

// What the listener began to touch in this step.
inline auto entered(const World& world, Entity listener) {
    return world.contacts(listener) | std::views::filter(&Contact::entered) | std::views::transform(&Contact::other);
}

// For a System's row: it runs only while there is an entity of each.
template <Component... T>
bool needs(World& world) {
    return (world.any<T>() && ...);
}
