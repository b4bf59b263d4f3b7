#pragma once
// Tables of the design data: rows by number or name, walked in the order of the file, which many rules follow.
#include <cstring>
#include <iterator>
#include <memory>

#include "engine/core/join.hpp"
#include "engine/core/record.hpp"

// Reports a key that no row has. Key 0 means "none" in many columns: it is silent.
void missedRow(const void* table, std::string_view key);
inline void missedRow(const void* table, int key) {
    if (key) missedRow(table, join(key));
}

// The part of a table that doesn't depend on its rows: compiled twice, for both kinds of keys, and not for 85 tables.
// Rows never move.
template <class Key>
class RowStore {
public:
    using Rows = Ordered<Key, void*>;
    using Lookup = typename Rows::Key;

    struct Kind {
        size_t size;
        void (*make)(void*);
        // Null for trivially copyable rows.
        void (*copy)(void* to, const void* from) = nullptr;
        void (*end)(void*) = nullptr;
    };
    explicit RowStore(Kind kind) : kind(kind) {}
    RowStore(const RowStore& other) : kind(other.kind) {
        reserve(other.size());
        for (auto& [key, row] : other.rows)
            kind.copy ? kind.copy(addRow(key), row) : void(std::memcpy(addRow(key), row, kind.size));
    }
    RowStore& operator=(RowStore other) {
        std::swap(rows, other.rows), std::swap(blocks, other.blocks);
        std::swap(next, other.next), std::swap(room, other.room);
        return *this;
    }
    ~RowStore() {
        if (kind.end)
            for (auto& item : rows) kind.end(item.value);
    }

    size_t size() const { return rows.size(); }
    bool empty() const { return rows.empty(); }
    bool has(Lookup key) const { return rows.has(key); }
    void reserve(size_t count) {
        rows.reserve(count);
        if (count > room) newBlock(count);
    }
    void* addRow(Key key) {  // null when it is there already
        void** place = rows.add(key);
        if (!place) return nullptr;
        if (!room) newBlock(16 + rows.size());
        room--;
        *place = next;
        kind.make(next);
        next += kind.size;
        return *place;
    }
    void clear() { *this = RowStore(kind); }
    const Rows& all() const { return rows; }

private:
    void newBlock(size_t count) {
        blocks.push_back(std::make_unique<std::byte[]>(count * kind.size));
        next = blocks.back().get(), room = count;
    }
    Kind kind;
    Rows rows;
    std::vector<std::unique_ptr<std::byte[]>> blocks;
    std::byte* next = nullptr;
    size_t room = 0;
};

template <class Row, class Key = int>
class Table : public RowStore<Key> {
    using Base = RowStore<Key>;
    using Lookup = typename Base::Lookup;

public:
    Table() : Base(kind()) {}

    const Row* find(Lookup key) const { return static_cast<const Row*>(Base::all().get(key)); }
    Row* find(Lookup key) { return static_cast<Row*>(Base::all().get(key)); }
    const Row& operator[](Lookup key) const {
        if (const Row* row = find(key)) return *row;
        missedRow(this, key);
        static const Row none{};
        return none;
    }
    // Composite keys: config().equip_power(rarity, quality, position) reads the row "2-5-1".
    template <class... Parts>
    requires std::is_same_v<Key, Text>
    const Row& operator()(int first, Parts... others) const {
        std::string key = join(first);
        ((key += '-', key += join(others)), ...);
        return (*this)[key];
    }
    Row* add(Key key) { return static_cast<Row*>(Base::addRow(key)); }  // null when it is there already

    template <bool withKey>
    struct Walk {
        using Given = std::conditional_t<withKey, std::pair<Key, const Row&>, const Row&>;
        using value_type = Row;
        using difference_type = std::ptrdiff_t;
        const typename Base::Rows::Item* at = nullptr;
        Given operator*() const {
            const Row& row = *static_cast<const Row*>(at->value);
            if constexpr (withKey)
                return {at->key, row};
            else
                return row;
        }
        const Row* operator->() const { return static_cast<const Row*>(at->value); }
        Walk& operator++() { return at++, *this; }
        Walk operator++(int) { return {at++}; }
        bool operator==(const Walk&) const = default;
    };
    Walk<false> begin() const { return {std::to_address(Base::all().begin())}; }
    Walk<false> end() const { return {std::to_address(Base::all().end())}; }

    struct Entries {
        Walk<true> from, to;
        Walk<true> begin() const { return from; }
        Walk<true> end() const { return to; }
    };
    Entries entries() const { return {{begin().at}, {end().at}}; }  // for (auto [key, row] : …)

private:
    static typename Base::Kind kind() {
        typename Base::Kind kind{sizeof(Row), [](void* at) { new (at) Row(); }};
        if constexpr (!std::is_trivially_copyable_v<Row>) {
            kind.copy = [](void* to, const void* from) { *static_cast<Row*>(to) = *static_cast<const Row*>(from); };
            kind.end = [](void* at) { static_cast<Row*>(at)->~Row(); };
        }
        return kind;
    }
};

template <class Row>
using TextTable = Table<Row, Text>;
template <class Row>
using ListTable = Table<std::vector<Row>>;  // several rows under one key

namespace recordDetail {
template <class Key>
constexpr Type rowStoreType() {
    using Store = RowStore<Key>;
    return {.kind = Kind::table,
            .size = sizeof(Store),
            .key = &typeOf<Key>,
            .reset = [](void* self) { static_cast<Store*>(self)->clear(); },
            .add = [](void* self,
                      const void* key) { return static_cast<Store*>(self)->addRow(*static_cast<const Key*>(key)); },
            .find = [](void* self,
                       const void* key) { return static_cast<Store*>(self)->all().get(*static_cast<const Key*>(key)); },
            .reserve = [](void* self, size_t count) { static_cast<Store*>(self)->reserve(count); },
            .count = [](const void* self) { return static_cast<const Store*>(self)->size(); },
            .each =
                [](const void* self, void* context, void (*visit)(void*, const void*, const void*)) {
                    for (auto& [key, row] : static_cast<const Store*>(self)->all()) visit(context, &key, row);
                }};
}
template <class Row, class Key>
struct Describe<Table<Row, Key>> {
    static constexpr Type type() {
        Type type = rowStoreType<Key>();
        type.element = &typeOf<Row>;
        return type;
    }
};
}  // namespace recordDetail
