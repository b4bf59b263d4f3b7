#pragma once
// Design tables are written in C++, with the records themselves: a wrong column doesn't compile, and levels are loops.
// Each subject is one function; tables.cpp lists them.
#include <cmath>
#include <cstdio>
#include <cstdlib>

#include "config/store/store.hpp"

void designTables(GameConfigData& all);

constexpr Text longAgo = "0", forever = "4102444800";  // Unix seconds: 1970 and 2100

// Rows are only views of their texts, so a text that is put together here is kept until the program ends.
Text keep(std::string words);
template <class... Parts>
Text text(const Parts&... parts) {
    return keep(join(parts...));
}

// A small number as descriptions have it: 三 in 三成机会.
Text inWords(int number);

// Adds an item to a list in a text: append(words, ';', 3, ',', 1) makes "2,5;3,1" of "2,5".
template <class... Parts>
void append(std::string& list, char separator, const Parts&... item) {
    if (!list.empty()) list += separator;
    list += join(item...);
}

// The result of a formula as a parameter: 0.07, not 0.069999998.
inline Text decimal(float value) { return text(std::round(value * 1000) / 1000); }

template <class Row, class Key>
void add(Table<Row, Key>& table, const std::type_identity_t<Key>& key, const std::type_identity_t<Row>& row) {
    auto* place = table.add(key);
    if (!place) {
        std::fprintf(stderr, "%s has two rows of %s\n", Row::recordName.data(), join(key).c_str());
        std::exit(1);
    }
    *place = row;
}

// Adds a row to those of a key, in tables that hold several under one.
template <class Row>
void addTo(ListTable<Row>& table, int key, const std::type_identity_t<Row>& row) {
    if (!table.has(key)) table.add(key);
    table.find(key)->push_back(row);
}
