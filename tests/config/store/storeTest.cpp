#include "config/store/store.hpp"

#include <gtest/gtest.h>

#include "config/store/msgpack.hpp"

TEST(Store, Packs) {
    GameConfigData all;
    all.monster.add(5)->hp = 7;
    std::string bytes = pack(all);
    GameConfigData again;
    EXPECT_TRUE(unpack(bytes, again));
    EXPECT_EQ(all, again);
}
