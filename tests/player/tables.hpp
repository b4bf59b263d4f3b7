#pragma once
// Design tables of a test's own, small enough to work out every result by hand.
#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"

struct Tables : GameConfigData {
    template <class Table, class Key, class Row>
    void add(Table& table, Key key, const Row& row) {
        *table.add(key) = row;
    }
    void load() const { InitMsgp(pack(*this)); }
};
