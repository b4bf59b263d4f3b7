#pragma once
// Tables of the design data: rows by number or name, walked in the order of the file, which many rules follow.
#include <cstddef>

#include "engine/core/join.hpp"
#include "engine/core/record.hpp"

// Reports a key that no row has. Key 0 means "none" in many columns: it is silent.
void missedRow(const void* table, std::string_view key);
inline void missedRow(const void* table, int key) {
    if (key) missedRow(table, join(key));
}

template <class Row, class Key = int>
class Table : public Ordered<Key, Row> {
    using Entries = Ordered<Key, Row>;

public:
    const Row& operator[](typename Entries::Key key) const {
        if (const Row* row = this->find(key)) return *row;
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

    struct Walk {
        using value_type = Row;
        using difference_type = std::ptrdiff_t;
        const typename Entries::Item* at = nullptr;
        const Row& operator*() const { return at->value; }
        const Row* operator->() const { return &at->value; }
        Walk& operator++() { return at++, *this; }
        Walk operator++(int) { return {at++}; }
        bool operator==(const Walk&) const = default;
    };
    Walk begin() const { return {std::to_address(Entries::begin())}; }
    Walk end() const { return {std::to_address(Entries::end())}; }
    const Entries& entries() const { return *this; }  // for (auto& [key, row] : …)
};

template <class Row>
using TextTable = Table<Row, Text>;
template <class Row>
using ListTable = Table<std::vector<Row>>;  // several rows under one key

template <class Row, class Key>
struct recordDetail::Describe<Table<Row, Key>> : Describe<Ordered<Key, Row>> {};
