#include "engine/core/record.hpp"

#include <gtest/gtest.h>

#include "engine/core/recordOps.hpp"

namespace {
enum class Slot : uint8_t { Weapon = 1, Boots = 2 };
struct Point {
    RECORD(Point);
    FIELD(int, x);
    FIELD(float, y, 1.5f);
};
struct Item {
    RECORD(Item);
    FIELD(std::string, uid);
    FIELD(int, count, 1);
};
using Worn = Ordered<Slot, int>;
using Points = Ordered<std::string, Point>;
struct Gem : Item {
    RECORD(Gem, Item);
    FIELD(std::vector<Point>, path);
    FIELD(Worn, worn);
    FIELD(Points, named);
    FIELD(std::optional<Point>, maybe);
    FIELD(int64_t, stamp);
};
struct Twin : Item {
    RECORD(Twin, Item);
};
}  // namespace

TEST(Record, KnowsItsMembersWithThoseOfItsBaseFirst) {
    std::string names;
    for (auto& field : membersOf<Gem>) names += std::string(field.name) + " ";
    EXPECT_EQ(names, "uid count path worn named maybe stamp ");
    EXPECT_EQ(membersOf<Twin>.count, 2u);
}

TEST(Record, ComparesEveryMember) {
    Gem a, b;
    EXPECT_TRUE(a == b);
    b.maybe = Point{};
    EXPECT_FALSE(a == b);
    a.maybe = Point{};
    EXPECT_TRUE(a == b);
    a.maybe->y = b.maybe->y = std::numeric_limits<float>::quiet_NaN();
    EXPECT_TRUE(a == b) << "a number that is none equals itself";
    a.named["home"].x = 2;
    b.named["home"].x = 3;
    EXPECT_FALSE(a == b);
}
