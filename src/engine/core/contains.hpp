#pragma once
#include <functional>

// Whether a list has the item: contains(ids, 5), or contains(offers, 5, &Offer::id).
template <class List, class Value, class Member = std::identity>
bool contains(const List& list, const Value& wanted, Member member = {}) {
    for (auto&& item : list)
        if (std::invoke(member, item) == wanted) return true;
    return false;
}
