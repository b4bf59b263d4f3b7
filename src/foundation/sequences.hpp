#pragma once
// Joining, splitting and shuffling lists.
#include <algorithm>

#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/random.hpp"

// The items with `glue` between them.
template <class List>
std::string Implode(const List& source, std::string_view glue) {
    std::string all;
    for (bool first = true; const auto& item : source) {
        if (!first) all += glue;
        all += join(item);
        first = false;
    }
    return all;
}

// The pieces between the separators, without empty ones. A text that has no separator is one piece, even an empty text.
inline std::vector<std::string_view> Explode(std::string_view strSource, char seperator) {
    auto pieces = split(strSource, seperator);
    if (pieces.size() > 1) std::erase(pieces, "");
    return pieces;
}

// Throws for an empty list.
template <class List>
decltype(auto) RandomItem(const List& source) {
    return source.at(size_t(generalRandom.below(std::max(int(source.size()), 1))));
}

// At most `count` items, in random order.
template <class T>
std::vector<T> shuffled(const std::vector<T>& source, size_t count = ~size_t(0)) {
    std::vector<std::pair<uint32_t, size_t>> order;
    for (size_t i = 0; i < source.size(); i++) order.push_back({generalRandom.next(), i});
    std::sort(order.begin(), order.end());
    std::vector<T> result;
    for (size_t i = 0; i < std::min(count, order.size()); i++) result.push_back(source[order[i].second]);
    return result;
}
