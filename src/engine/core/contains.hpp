#pragma once
#include <algorithm>
#include <functional>

// Whether a list has the item: contains(ids, 5), or contains(offers, 5, &Offer::id).
template <class List, class Value, class Member = std::identity>
bool contains(const List& list, const Value& wanted, Member member = {}) {
    for (auto&& item : list)
        if (std::invoke(member, item) == wanted) return true;
    return false;
}

// The first item for which this is true, null without any: itemThat(boxes, isOpen).
template <class List, class Fits>
auto itemThat(List& list, Fits fits) -> decltype(&*std::begin(list)) {
    auto found = std::ranges::find_if(list, fits);
    return found == std::end(list) ? nullptr : &*found;
}
// The first one that has this value, null without any: itemWith(offers, 5, &Offer::id).
template <class List, class Value, class Member = std::identity>
auto itemWith(List& list, const Value& wanted, Member member = {}) {
    return itemThat(list, [&](auto& item) { return std::invoke(member, item) == wanted; });
}
