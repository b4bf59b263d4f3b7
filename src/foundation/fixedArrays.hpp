#pragma once
// Short lists inside entity components: plain values of a fixed length. Indices begin at 1; others give an empty item.
#include "engine/core/text.hpp"

template <class T, int N>
struct FixedArray {
    static constexpr int _len = N;
    T arr[N]{};

    static constexpr int Count() { return N; }
    T operator[](int index) const { return index >= 1 && index <= N ? arr[index - 1] : T{}; }
    void set(int index, T value) {
        if (index >= 1 && index <= N) arr[index - 1] = value;
    }
    // Leaves out what is beyond the last place.
    template <class List>
    static FixedArray FromList(const List& list) {
        FixedArray made;
        int index = 0;
        for (const auto& item : list) made.set(++index, item);
        return made;
    }
    const T* begin() const { return arr; }
    const T* end() const { return arr + N; }
    bool operator==(const FixedArray&) const = default;
};

struct Int2 {
    int x = 0, y = 0;
    bool operator==(const Int2&) const = default;
};

using Int6 = FixedArray<int, 6>;
using Int100 = FixedArray<int, 100>;
using Int1000 = FixedArray<int, 1000>;
using Fixed16Ints = FixedArray<int, 16>;
using Fixed16Floats = FixedArray<float, 16>;
struct Fixed16Int2s : FixedArray<Int2, 16> {
    // Ids with their percentages, "1101:60,1102:40". Without these all are equal: each of three has 33.
    static Fixed16Int2s Parse(std::string_view);
};
