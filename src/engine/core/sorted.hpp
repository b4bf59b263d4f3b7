#pragma once
#include <algorithm>
#include <type_traits>
#include <utility>
#include <vector>

// Sorts by a key, mostly a tuple; a negated number sorts downwards. Equal things keep their order. Each thing's key is
// made only once, since keys often look into the design tables.
template <class T, class Key>
std::vector<T> sorted(std::vector<T> things, Key key) {
    std::vector<std::pair<std::invoke_result_t<Key, const T&>, size_t>> order;
    order.reserve(things.size());
    for (const T& thing : things) order.emplace_back(key(thing), order.size());
    std::sort(order.begin(), order.end());
    std::vector<T> result;
    result.reserve(things.size());
    for (auto& [_, index] : order) result.push_back(std::move(things[index]));
    return result;
}
