/*
 * Both containers move std::list nodes by splicing, which keeps iterators to them valid. The
 * dictionary maps each key to a range of one shared list, from its first value to Terminal, an
 * extra node with a default value that closes the range. As each range ends in a node of its own,
 * adding to one key never disturbs its neighbours. A key exists only while it has a value.
 */
#pragma once
// A linked list that reuses its nodes, and a dictionary with several values for each key, which are neighbours in one
// such list. Values can be added and removed during iteration.
#include <algorithm>
#include <list>
#include <stdexcept>
#include <unordered_map>

struct FrameworkException : std::runtime_error {
    using std::runtime_error::runtime_error;
    FrameworkException() : std::runtime_error("") {}
};

template <class T>
class FrameworkLinkedList {
public:
    using Node = typename std::list<T>::iterator;

    int Count() const { return int(live.size()); }
    int CachedNodeCount() const { return int(cached.size()); }
    Node begin() { return live.begin(); }
    Node end() { return live.end(); }
    Node First() { return begin(); }  // end() when there is none, as in the searches
    Node Last() { return live.empty() ? end() : std::prev(end()); }
    Node Find(const T& value) { return std::find(begin(), end(), value); }
    // base() of a reverse iterator points one past its element, hence the step back.
    Node FindLast(const T& value) {
        auto found = std::find(live.rbegin(), live.rend(), value);
        return found == live.rend() ? end() : std::prev(found.base());
    }
    bool Contains(const T& value) { return Find(value) != end(); }

    // The other Add methods end here. A cached node is overwritten and spliced in; only an empty
    // cache costs an allocation.
    Node AddBefore(Node place, T value) {
        if (cached.empty()) return live.insert(place, std::move(value));
        Node node = cached.begin();
        *node = std::move(value);
        live.splice(place, cached, node);
        return node;
    }
    // place must be a real node, because end() has no next one.
    Node AddAfter(Node place, T value) { return AddBefore(std::next(place), std::move(value)); }
    Node AddFirst(T value) { return AddBefore(begin(), std::move(value)); }
    Node AddLast(T value) { return AddBefore(end(), std::move(value)); }

    // The node stays alive, but its iterator now walks the cached list. Whoever removes during
    // iteration must take the next node first.
    void Remove(Node node) {
        *node = T{};  // frees what it held
        cached.splice(cached.end(), live, node);
    }
    // Takes out the first match only; later duplicates stay.
    bool Remove(const T& value) {
        Node node = Find(value);
        if (node == end()) return false;
        Remove(node);
        return true;
    }
    void RemoveFirst() {
        if (live.empty()) throw FrameworkException("First is invalid.");
        Remove(begin());
    }
    void RemoveLast() {
        if (live.empty()) throw FrameworkException("Last is invalid.");
        Remove(std::prev(end()));
    }
    void Clear() {
        while (!live.empty()) Remove(begin());
    }
    // This frees the nodes, which Clear only moves to the cache.
    void ClearCachedNodes() { cached.clear(); }

private:
    std::list<T> live, cached;
};

// The nodes from First up to Terminal, which is not included. An empty range is invalid.
template <class T>
struct FrameworkLinkedListRange {
    using Node = typename FrameworkLinkedList<T>::Node;
    // Value-initialised iterators compare equal, so a default range is empty.
    Node First{}, Terminal{};

    bool IsValid() const { return First != Terminal; }
    int Count() const { return IsValid() ? int(std::distance(First, Terminal)) : 0; }
    // A range-based for over an empty range throws too, so check IsValid() first.
    Node begin() const { return IsValid() ? First : throw FrameworkException("Range is invalid."); }
    Node end() const { return Terminal; }
    // Starts from First and not begin(), so searching an empty range gives Terminal instead of
    // throwing.
    Node Find(const T& value) const { return std::find(First, Terminal, value); }
    bool Contains(const T& value) const { return Find(value) != Terminal; }
};

template <class Key, class Value>
class FrameworkMultiDictionary {
public:
    using Range = FrameworkLinkedListRange<Value>;

    int Count() const { return int(ranges.size()); }  // keys
    // The range is a snapshot: values added later still appear before its Terminal, but removing
    // its First makes it stale.
    Range operator[](const Key& key) const {
        auto found = ranges.find(key);
        return found == ranges.end() ? Range{} : found->second;
    }
    bool Contains(const Key& key) const { return ranges.contains(key); }
    bool Contains(const Key& key, const Value& value) const { return (*this)[key].Contains(value); }
    // range is overwritten even when the key is missing, then with an empty one.
    bool TryGetValue(const Key& key, Range& range) const { return (range = (*this)[key]).IsValid(); }
    auto begin() const { return ranges.begin(); }
    auto end() const { return ranges.end(); }

    void Add(const Key& key, Value value) {
        auto [at, fresh] = ranges.try_emplace(key);
        if (fresh) {
            // Terminal comes first, so that the value has a place to go before. With 1 and 2 under
            // A, then 3 under B, the list reads 1, 2, end of A, 3, end of B.
            at->second.Terminal = list.AddLast({});
            at->second.First = list.AddBefore(at->second.Terminal, std::move(value));
        } else {
            list.AddBefore(at->second.Terminal, std::move(value));
        }
    }
    bool Remove(const Key& key, const Value& value) {
        auto at = ranges.find(key);
        if (at == ranges.end()) return false;
        Range& range = at->second;
        auto node = range.Find(value);
        if (node == range.Terminal) return false;
        // First must move on while its node is still in the live list; afterwards the step would
        // lead into the cache.
        if (node == range.First) range.First++;
        list.Remove(node);
        // The last value is gone, so the closing node and the key go as well.
        if (!range.IsValid()) {
            list.Remove(range.Terminal);
            ranges.erase(at);
        }
        return true;
    }
    bool RemoveAll(const Key& key) {
        auto at = ranges.find(key);
        if (at == ranges.end()) return false;
        for (auto node = at->second.First, next = node; node != at->second.Terminal; node = next) {
            next = std::next(node);
            list.Remove(node);
        }
        // Removed after the loop, which needs it in place to stop there.
        list.Remove(at->second.Terminal);
        ranges.erase(at);
        return true;
    }
    void Clear() {
        ranges.clear();
        list.Clear();
    }

private:
    FrameworkLinkedList<Value> list;
    std::unordered_map<Key, Range> ranges;
};
