// The packed file: what others may have written, and what we write.
#include "config/store/msgpack.hpp"

#include <gtest/gtest.h>

#include "engine/core/recordOps.hpp"
#include "tests/config/store/anyStore.hpp"

using namespace std::string_literals;

namespace {
// Holds for at most 31 bytes: the length shares the first byte with the mark 0xa0, so "hp" becomes
// \xa2hp.
std::string str(std::string_view words) { return char(0xa0 | words.size()) + std::string(words); }

// Unpacks from its own copy of the bytes, which stays beside the store for as long as the store is
// used. any is false where the root is nil; bad bytes throw out of the constructor.
struct Read {
    std::string bytes;
    GameConfigData all;
    bool any;
    explicit Read(std::string file) : bytes(std::move(file)) { any = unpack(bytes, all); }
};
// The packed file with one table of one row, which has one column.
std::string cell(std::string_view table, std::string_view key, std::string_view column, std::string_view value) {
    // Each \x81 opens a map of one entry. key and value go in as packed bytes, so a test can pass
    // one of a wrong kind or cut it short.
    return "\x81"s + str(table) + "\x81"s + std::string(key) + "\x81"s + str(column) + std::string(value);
}
}  // namespace

TEST(Msgpack, ComesBackEqualAndWritesTheSameBytesAgain) {
    AnyStore store(2000);
    std::string bytes = pack(store.data);
    Read again{bytes};
    EXPECT_TRUE(again.all == store.data);
    // The second packing would differ if the order of the rows were lost on the way.
    EXPECT_TRUE(pack(again.all) == bytes);
}

TEST(Msgpack, WritesTheShortestForms) {
    GameConfigData all;
    std::string bytes = pack(all);
    // \xde is followed by a count in two bytes, here 88 entries. The 24 bytes are 3 for that, 15
    // for the first name, 1 for its nil and 5 for the next name.
    EXPECT_EQ(bytes.substr(0, 24), "\xde\x00\x58"s + str("globalsettings") + "\xc0"s + str("glc2"));
    // At 32 bytes the name is one too long for a head of a single byte, so \xd9 and a length byte
    // precede it. The literal is split because \x20a would be read as one longer escape.
    EXPECT_NE(bytes.find("\xd9\x20"
                         "activity_flipCardLottery_lineIds\x80"),
              bytes.npos);
    EXPECT_EQ(bytes.substr(bytes.size() - 12), str("pet_skills") + "\x80");

    // The numbers lie where the width changes: 127 fits into the head byte and 128 needs \xcc, -32
    // fits and -33 needs \xd0. Literals with a zero byte carry the s suffix, as a plain one would
    // end there.
    struct {
        int64_t number;
        std::string form;
    } numbers[] = {
        {127, "\x7f"},
        {128, "\xcc\x80"},
        {255, "\xcc\xff"},
        {256, "\xcd\x01\x00"s},
        {65535, "\xcd\xff\xff"},
        {65536, "\xce\x00\x01\x00\x00"s},
        {int64_t(1) << 32, "\xcf\x00\x00\x00\x01\x00\x00\x00\x00"s},
        {-32, "\xe0"},
        {-33, "\xd0\xdf"},
        {-128, "\xd0\x80"},
        {-129, "\xd1\xff\x7f"},
        {-32769, "\xd2\xff\xff\x7f\xff"},
        {INT32_MIN, "\xd2\x80\x00\x00\x00"s},
        {INT64_MIN, "\xd3\x80\x00\x00\x00\x00\x00\x00\x00"s},
    };
    for (auto& [number, form] : numbers) {
        GameConfigData one;
        one.player_level.add(1)->xp_need = number;
        // The name of the next column closes the match, so a form with further bytes behind it
        // isn't taken for the right one.
        EXPECT_NE(pack(one).find(str("xp_need") + form + str("xp_required")), std::string::npos) << number;
    }
}

TEST(Msgpack, WritesAHerosPredicatesBesideHim) {
    GameConfigData all;
    all.predicate.add(7)->id = 7;
    *all.hero.add(1) = {.id = 1, .special_predicate = "7,8,x,0,7"};  // 8 has no row
    std::string bytes = pack(all);
    size_t at = bytes.find(str("SpecialPredicates"));
    ASSERT_NE(at, bytes.npos);
    // The name takes 18 bytes with its head. \x92 is a list of two: 7 counts each time it stands
    // in the text, while 8, x and 0 give nothing. \x8c opens the first of them as a map of 12
    // entries.
    EXPECT_EQ(bytes.substr(at + 18, 6), "\x92\x8c"s + str("id") + "\x07");
    EXPECT_NE(bytes.find(str("hero") + "\x81\x01\xde\x00\x2c"s), bytes.npos) << "44 entries";
    Read again{bytes};
    EXPECT_TRUE(again.all == all);
}

namespace {
struct Inner {
    RECORD(Inner);
    FIELD(std::string, name);
    FIELD(std::optional<int8_t>, small);
};
struct Outer {
    RECORD(Outer);
    using Named = Ordered<std::string, Inner>;
    // The alias keeps the comma between the template's arguments out of the macro, which would
    // split there.
    FIELD(Named, all);
    FIELD(uint16_t, large);
    FIELD(std::vector<int64_t>, numbers);
};
}  // namespace

TEST(Msgpack, ServesAnyRecord) {
    Outer made{.large = 65535, .numbers = {-1, 1ll << 40}};
    made.all["a"] = {"灯", -5};
    // Made by the lookup alone, b has no value in small while a has one, so both states of the
    // optional make the trip.
    made.all["b"];
    EXPECT_EQ(MsgPackHelper::Deserialize<Outer>(MsgPackHelper::Serialize(made)), made);
    EXPECT_THROW(MsgPackHelper::Deserialize<Outer>("\x93"), BadData);
}

TEST(Msgpack, TakesWhatOthersWrite) {
    Read nothing{"\xc0"}, empty{"\x80"};
    EXPECT_FALSE(nothing.any);
    EXPECT_TRUE(empty.any && empty.all == GameConfigData{});

    // Unknown and nil keys with any value, another order, a repeated column, wider numbers than needed.
    std::string row = "\x86"s + str("hp") + "\x01" + str("news") + "\x92\x81\xc0\xc3\xd6\x05zzzz" +
                      "\xc0\x93\x01\x02\x03" + str("hp") + "\xd3\xff\xff\xff\xff\xff\xff\xff\xfb" + str("Speed") +
                      "\x09" + str("speed") + "\x03";
    // The table named Monster is unknown, as case counts, and is passed over. Row 9 holds hp
    // twice, 1 and then -5, and the later one stands; Speed doesn't set speed. Rows 9, 2 and 5
    // keep the order of the file.
    Read table{"\x82"s + str("Monster") + "\x90" + str("monster") + "\x83\xcc\x09" + row + "\x02\xc0\x05\x80"};
    std::string order;
    for (auto& monster : table.all.monster) order += join(monster.hp, ":", monster.speed, " ");
    EXPECT_EQ(order, "-5:3 0:0 0:0 ") << "a row that is nil is an empty one";
    EXPECT_TRUE(table.all.monster.has(2));

    // A table that comes twice is replaced, not merged: HideGateId is back at its default although
    // the first one set it to 5.
    Read twice{"\x82"s + str("glc2") + "\x81" + str("HideGateId") + "\x05" + str("glc2") + "\x81" +
               str("WorldBoss_RankShow") + "\x07"};
    EXPECT_EQ(twice.all.glc2, (sm_glc2{.WorldBoss_RankShow = 7}));

    // The three forms of a date: 4 bytes of seconds; 8 bytes with the nanoseconds above 34 bits of
    // seconds, so that 7 shows as \x1c; and 12 bytes, whose signed seconds can hold -2. Writing
    // must choose the same form again.
    struct {
        std::string bytes;
        Date date;
    } dates[] = {
        {"\xd6\xff\x00\x00\x00\x05"s, {5, 0}},
        {"\xd7\xff\x00\x00\x00\x1c\x00\x00\x00\x05"s, {5, 7}},
        {"\xc7\x0c\xff\x00\x00\x00\x07\xff\xff\xff\xff\xff\xff\xff\xfe"s, {-2, 7}},
    };
    for (auto& [bytes, date] : dates) {
        Read read{cell("activity", "\x01", "lastupdate", bytes)};
        EXPECT_EQ(read.all.activity[1].lastupdate, date);
        EXPECT_NE(pack(read.all).find(bytes), std::string::npos);
    }
}

TEST(Msgpack, RefusesWhatDoesNotFitAndNamesIt) {
    auto monster = [](std::string_view column, std::string_view value) {
        return cell("monster", "\x01", column, value);
    };
    // says is a part of the message that must come. Nil is refused for a number, though a whole
    // row may be nil, and a row's key may not come twice, though a column may. The 100000 nested
    // lists stand under an unknown column: passing over them has to reach the end of the bytes
    // without using up the call stack.
    struct {
        std::string bytes, says;
    } rows[] = {
        {"", "the root"},
        {"\x90", "the root"},
        {"\x81\x05\x05", "no text"},
        {monster("hp", "\xca\x3f\xc0\x00\x00"s), "monster.hp"},  // 1.5
        {monster("hp", "\xce\xb2\xd0\x5e\x00"s), "monster.hp"},  // 3,000,000,000
        {monster("hp",
                 "\xa1"
                 "5"),
         "monster.hp"},
        {monster("hp", "\xc0"), "monster.hp"},
        {monster("hp", ""), "ends within"},
        {monster("name", "\x05"), "monster.name"},
        {monster("name", "\xdb\xff\xff\xff\xff"), "ends within"},
        {monster("news", "\xdd\xff\xff\xff\xff"), "ends within"},
        {monster("news", std::string(100000, '\x91')), "ends within"},  // lists in lists in lists
        {cell("activity", "\x01", "lastupdate", "\x05"), "no date"},
        {cell("plots", "\x01", "isKeyOrder", "\x01"), "true nor false"},
        {cell("guide", "\xc0", "id", "\x01"), "key"},
        {cell("monster",
              "\xa1"
              "1",
              "id", "\x01"),
         "key"},
        {"\x81"s + str("monster") + "\x82\x07\x80\x07\x80", "7 twice"},
        {"\x81"s + str("guide") +
             "\x82\xa3"
             "1-1\x80\xa3"
             "1-1\x80",
         "1-1 twice"},
        {"\x81"s + str("monster") + "\xdf\xff\xff\xff\xff", "ends within"},  // a forged size asks for no memory
    };
    // Only BadData is caught, so an exception of another type fails the test as well.
    for (auto& [bytes, says] : rows) try {
            Read read{bytes};
            ADD_FAILURE() << "taken: " << says;
        } catch (const BadData& error) {
            EXPECT_NE(std::string_view(error.what()).find(says), std::string::npos) << error.what();
        }
}
