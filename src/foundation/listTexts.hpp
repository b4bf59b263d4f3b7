#pragma once
// Columns that hold a list as text. It is parsed during the iteration, and invalid items are skipped:
//
//     FIELD(Chances, buffId);                        // "5:20,6:30"
//     for (auto [buff, percent] : skill.buffId) …
//     std::vector<int> costs = row.Relive_cost.all();
//     int price = row.slots.get(2);                  // "1,0;2,300"
//     for (int id : Ints(reply.ids)) …               // any text that outlives the loop
#include <algorithm>
#include <utility>

#include "engine/core/enum.hpp"
#include "engine/core/record.hpp"
#include "engine/core/text.hpp"

// One item: a number, a text as it stands, or a pair of both kinds with `between` between them.
template <class Item, char between>
struct ItemReader {
    static std::optional<Item> read(std::string_view text) {
        if constexpr (std::is_same_v<Item, std::string_view>)
            return text;
        else
            return readNumber<Item>(text);
    }
};
template <class First, class Second, char between>
struct ItemReader<std::pair<First, Second>, between> {
    static std::optional<std::pair<First, Second>> read(std::string_view text) {
        auto first = ItemReader<First, between>::read(cut(text, between));
        if (!first || !text.data() || text.find(between) != text.npos) return {};
        auto second = ItemReader<Second, between>::read(text);
        if (!second) return {};
        return std::pair(*first, *second);
    }
};

template <class Item, char separator, char between = 0>
struct ListText : Text {
    using Text::Text;
    constexpr ListText(Text words) : Text(words) {}

    class Walk {
    public:
        explicit Walk(std::string_view text) : rest(text) { ++*this; }
        Walk& operator++() {
            item.reset();
            while (!item && rest.data()) item = ItemReader<Item, between>::read(cut(rest, separator));
            return *this;
        }
        const Item& operator*() const { return *item; }
        bool operator==(std::default_sentinel_t) const { return !item; }

    private:
        std::string_view rest;
        std::optional<Item> item;
    };
    Walk begin() const { return Walk(*this); }
    std::default_sentinel_t end() const { return {}; }

    std::vector<Item> all() const {
        std::vector<Item> items;
        for (const Item& item : *this) items.push_back(item);
        return items;
    }

    // In a list of pairs: what stands beside the first such key, and nothing (0, "") if it isn't there.
    template <class Pair = Item>
    typename Pair::second_type get(const typename Pair::first_type& key) const {
        for (const Pair& item : *this)
            if (item.first == key) return item.second;
        return {};
    }

    // The inherited ones would count characters, not items.
    size_t size() const = delete;
    char operator[](size_t) const = delete;
};

using Ints = ListText<int, ','>;                        // "1001,1002"
using Floats = ListText<float, ','>;                    // "0.5,2"
using Words = ListText<std::string_view, ','>;          // "a,,b": every piece, empty ones included
using UnderscoreInts = ListText<int, '_'>;              // "7_8_9"
using Pairs = ListText<std::pair<int, int>, ';', ','>;  // "3,1;4,2"
using FloatPairs = ListText<std::pair<float, float>, ';', ','>;
using Chances = ListText<std::pair<int, int>, ',', ':'>;              // "5:20,6:30"
using Labels = ListText<std::pair<int, std::string_view>, ';', ':'>;  // "1:white;2:green"
using Groups = ListText<std::string_view, ';'>;                       // "4,5,6;7,8": lists in a list

// "2_3" as 2.0 and 3.0. Items with a fraction are skipped.
inline std::vector<float> underscoreFloats(std::string_view text) {
    std::vector<int> whole = UnderscoreInts(Text(text)).all();
    return {whole.begin(), whole.end()};
}
// "CoolTime,Damage": names or numbers of an enumeration.
template <class Enum>
std::vector<Enum> CommaEnum(std::string_view text) {
    std::vector<Enum> values;
    for (std::string_view item : split(text, ','))
        if (auto value = named<Enum>(item)) values.push_back(*value);
    return values;
}
// "true" in any letter case; "1" and "yes" are false.
inline bool readBool(std::string_view text) {
    return std::ranges::equal(trim(text), std::string_view("true"), {}, [](char c) { return char(c | 32); });
}
