/*
 * Yields the entities that have all components T, each with references to them. The constructor
 * picks the pool that drives the walk, Walk steps through its owners and passes over those that
 * fail matches(), and values() builds the tuple at each dereference. Pointers and total are read
 * once, so a loop must do nothing that moves or resizes a pool.
 */
#pragma once
// How World::each() iterates: over the smallest pool, with raw pointers taken once and tests without branches.
#include <array>
#include <tuple>
#include <utility>

#include "engine/world/pool.hpp"

template <Component... T>
class Each {
public:
    // An entity with all components is also in the smallest pool: with 500, 3 and 40 members, only
    // 3 owners are tested.
    explicit Each(std::array<const Pool*, sizeof...(T)> from) {
        const Pool* least = from[0];
        for (const Pool* pool : from)
            if (pool->size() < least->size()) least = pool;
        owners = least->entities();
        total = least->size();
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
            while (at != all.total && !all.matches(all.owners[at])) ++at;
        }
    };
    Walk begin() const {
        Walk walk{*this, 0};
        walk.skip();
        return walk;
    }
    End end() const { return {}; }

    bool matches(Entity e) const {
        return [&]<size_t... I>(std::index_sequence<I...>) { return (... & (index[I][e.place] != Pool::none)); }
        (std::index_sequence_for<T...>{});
    }
    // The entity and references to its components; a mark without members only filters.
    auto values(Entity self) const {
        return [&]<size_t... I>(std::index_sequence<I...>) {
            return std::tuple_cat(std::tuple<Entity>(self), value<T, I>(self)...);
        }
        (std::index_sequence_for<T...>{});
    }

private:
    // A mark gives an empty tuple, which tuple_cat drops, so a loop over a Transform and a mark
    // unpacks just the entity and the Transform.
    template <class C, size_t I>
    auto value(Entity self) const {
        if constexpr (std::is_empty_v<C>)
            return std::tuple<>{};
        else
            return std::tuple<C&>(reinterpret_cast<C*>(data[I])[index[I][self.place]]);
    }

    std::array<const uint32_t*, sizeof...(T)> index;
    std::array<std::byte*, sizeof...(T)> data;
    const Entity* owners;
    uint32_t total;
};
