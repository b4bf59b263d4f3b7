/*
 * Checks records, structs whose members are declared by macros and so can be listed, compared,
 * printed and turned to and from JSON without code of their own. Gem holds one member of each kind
 * that needs its own treatment, on top of those of its base Item. JSON from others is read
 * leniently where it has more or less than the record, but a value that doesn't fit ends in
 * BadData, which names the place.
 */
#include "engine/core/record.hpp"

#include <gtest/gtest.h>

#include <sstream>

#include "engine/core/recordOps.hpp"

namespace {
// As a key in JSON a slot is its number, and the one-byte type sets the range: "2" is Boots, while
// "256" is refused.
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
    FIELD(Secret, token, "sesame");
};
// Adds nothing of its own, so its list of members must equal that of its base.
struct Twin : Item {
    RECORD(Twin, Item);
};
}  // namespace

TEST(Record, KnowsItsMembersWithThoseOfItsBaseFirst) {
    std::string names;
    for (auto& field : membersOf<Gem>) names += std::string(field.name) + " ";
    EXPECT_EQ(names, "uid count path worn named maybe stamp token ");
    EXPECT_EQ(membersOf<Twin>.count, membersOf<Item>.count);
}

TEST(Record, ComparesEveryMember) {
    Gem a, b;
    EXPECT_TRUE(a == b);
    b.maybe = Point{};
    EXPECT_FALSE(a == b);
    a.maybe = Point{};
    EXPECT_TRUE(a == b);
    // By the plain float comparison a record that holds a NaN would differ even from its own copy.
    a.maybe->y = b.maybe->y = std::numeric_limits<float>::quiet_NaN();
    EXPECT_TRUE(a == b) << "in records NaN equals NaN";
    a.named["home"].x = 2;
    b.named["home"].x = 3;
    EXPECT_FALSE(a == b);
}

TEST(Record, PrintsItselfWithoutItsSecrets) {
    Gem gem;
    gem.uid = "g7";
    gem.path = {{.x = 1, .y = 0.1f}};
    gem.worn[Slot::Boots] = 5;
    std::ostringstream out;
    out << gem;
    // An enum prints as its number, an empty optional as nothing, and the float as 0.1 without the
    // digits of its rounding error.
    EXPECT_EQ(out.str(),
              "Gem { uid = g7, count = 1, path = [Point { x = 1, y = 0.1 }], worn = [2: 5], named = [], maybe = , "
              "stamp = 0, token = *** }");
}

TEST(Record, IsReadFromTheJsonOfOthers) {
    // Nobody knows "news", so it is skipped with all that is nested in it, including the uid
    // inside, which must not reach the record's own.
    Gem gem = fromJson<Gem>(R"({"news": {"deep": [1, {"uid": 2}]}, "stamp": 9000000000, "uid": "狼\n",
        "worn": {"2": 5, "1": 7}, "path": [{"y": 3, "x": -4}, null], "count": null, "maybe": {},
        "named": {"b": {"x": 1}, "a": {"x": 2}, "b": {"y": 3}}})");
    EXPECT_EQ(gem.uid, "狼\n");
    EXPECT_EQ(gem.count, 1) << "null doesn't change a number";
    EXPECT_EQ(gem.token, "sesame") << "a missing member keeps its start value";
    EXPECT_EQ(gem.stamp, 9000000000);
    // The null in the list still makes an element, a Point with its start values.
    EXPECT_EQ(gem.path, (std::vector<Point>{{.x = -4, .y = 3}, {}}));
    EXPECT_EQ(gem.worn, (Worn{{Slot::Boots, 5}, {Slot::Weapon, 7}})) << "in the order of the text";
    // The second "b" starts from a fresh Point: x is 0 again, not the 1 of the first.
    EXPECT_EQ(gem.named, (Points{{"b", {.x = 0, .y = 3}}, {"a", {.x = 2}}}))
        << "the later one of a name that comes twice";
    EXPECT_EQ(gem.maybe, Point{});
    EXPECT_EQ(fromJson<Gem>(toJson(gem)), gem);
    EXPECT_EQ(toJson(Twin{}), R"({"uid":"","count":1})");
    EXPECT_EQ(fromJson<std::vector<int>>("[1,2]"), (std::vector{1, 2}));
    // A number is taken for a text, but a text isn't taken for a number, as "count": "1" shows
    // below.
    EXPECT_EQ(fromJson<Twin>(R"({"uid":-7})").uid, "-7");
}

TEST(Record, WritesJsonThatCanBeReadWhateverItsTextsHold) {
    // Each byte that belongs to no valid letter becomes one question mark: the two bytes left of a
    // cut letter give two, the five of the overlong row give five.
    struct {
        const char *text, *read;
    } rows[] = {
        {"狼\"\\\n\x1f🐺?", "狼\"\\\n\x1f🐺?"},
        {"a\xE7\x8B", "a??"},               // cut off
        {"\xFF\x80狼", "??狼"},             // no letters
        {"\xC0\xAF\xE0\x80\xAF", "?????"},  // longer than needed
        {"\xED\xA0\x80", "???"},            // half of a pair
        {"\xF4\x90\x80\x80", "????"},       // beyond the last letter
    };
    for (auto [text, read] : rows) EXPECT_EQ(fromJson<std::string>(toJson(std::string(text))), read);
}

TEST(Record, NamesThePlaceOfJsonThatDoesNotFit) {
    // The second text must occur in the error. 3000000000 is beyond int, which ends at 2147483647,
    // and 1e39 beyond float, which ends near 3.4e38.
    struct {
        const char *text, *says;
    } rows[] = {
        {R"({"count": 1.5})", "count"},
        {R"({"count": 3000000000})", "count"},
        {R"({"count": "1"})", "count"},
        {R"({"uid": true})", "uid"},
        {R"({"path": {}})", "path"},
        {R"({"worn": {"x": 1}})", "\"x\""},
        {R"({"worn": {"256": 1}})", "\"256\""},
        {R"({"path": [{"x": []}]})", "Point.x"},
        {R"({"path": [{"y": 1e39}]})", "Point.y"},
        {R"({"uid": "a)", "line 1"},
        {"", "line 1"},
        {"[]", "list"},
    };
    // The try block is the whole body of the loop, so one row that fails doesn't keep the others
    // from being checked.
    for (auto [text, says] : rows) try {
            fromJson<Gem>(text);
            ADD_FAILURE() << text << " was taken";
        } catch (const BadData& error) {
            EXPECT_NE(std::string(error.what()).find(says), std::string::npos) << error.what();
        }
}
