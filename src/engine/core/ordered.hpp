#pragma once
// A map that keeps the order of insertion: config tables, the player's tables, summed rewards.
// Many game rules follow that order, and a table read from a file must be written back in it.
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

template <class K, class V>
class Ordered {
public:
    struct Item {
        K key;
        V value;
        bool operator==(const Item&) const = default;
    };
    // What a lookup takes: a string is found by a view, without a copy.
    using Key = std::conditional_t<std::is_convertible_v<const K&, std::string_view>, std::string_view, K>;

    Ordered() = default;
    Ordered(std::initializer_list<Item> list) {
        for (auto& item : list) (*this)[item.key] = item.value;
    }

    size_t size() const { return items.size(); }
    bool empty() const { return items.empty(); }
    auto begin() { return items.begin(); }
    auto end() { return items.end(); }
    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }
    const Item& at(size_t index) const { return items[index]; }
    void reserve(size_t count) {
        items.reserve(count);
        if (count * 2 > slots.size()) rehash(count);
    }
    void clear() { items.clear(), slots.clear(); }

    bool has(Key key) const { return place(key) != none; }
    V* find(Key key) { return const_cast<V*>(std::as_const(*this).find(key)); }
    const V* find(Key key) const {
        size_t at = place(key);
        return at == none ? nullptr : &items[at].value;
    }
    V get(Key key) const {
        const V* found = find(key);
        return found ? *found : V{};
    }
    // Makes the entry when it is missing, which may move all values.
    V& operator[](Key key) {
        if (V* found = find(key)) return *found;
        return append(K(key));
    }
    // For readers with their own rule for duplicate keys: null when the key is there already.
    V* add(K key) { return has(key) ? nullptr : &append(std::move(key)); }
    bool erase(Key key) {
        size_t at = place(key);
        if (at == none) return false;
        items.erase(items.begin() + at);
        rehash(items.size());
        return true;
    }
    bool operator==(const Ordered& other) const { return items == other.items; }

private:
    static constexpr size_t none = ~size_t(0), small = 8;  // few entries are searched faster without an index

    static size_t hash(Key key) {
        if constexpr (std::is_same_v<Key, std::string_view>)
            return std::hash<std::string_view>{}(key);
        else
            return size_t(uint64_t(key) * 0x9E3779B97F4A7C15u >> 20);
    }
    size_t place(Key key) const {
        if (slots.empty()) {
            for (size_t i = 0; i < items.size(); i++)
                if (Key(items[i].key) == key) return i;
            return none;
        }
        for (size_t mask = slots.size() - 1, i = hash(key) & mask; slots[i]; i = (i + 1) & mask)
            if (Key(items[slots[i] - 1].key) == key) return slots[i] - 1;
        return none;
    }
    V& append(K key) {
        items.push_back({std::move(key), V{}});
        if (items.size() > small && items.size() * 2 > slots.size())
            rehash(items.size() * 2);
        else if (!slots.empty())
            link(items.size() - 1);
        return items.back().value;
    }
    void link(size_t at) {
        size_t mask = slots.size() - 1, i = hash(items[at].key) & mask;
        while (slots[i]) i = (i + 1) & mask;
        slots[i] = uint32_t(at + 1);
    }
    void rehash(size_t count) {
        slots.clear();
        if (count <= small) return;
        size_t size = 16;
        while (size < count * 2) size *= 2;
        slots.resize(size);
        for (size_t i = 0; i < items.size(); i++) link(i);
    }

    std::vector<Item> items;
    std::vector<uint32_t> slots;  // 0 free, else the place in `items` + 1
};
