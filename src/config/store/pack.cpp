#include <algorithm>
#include <bit>
#include <charconv>

#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "engine/core/recordOps.hpp"

namespace {
struct Packer {
    const GameConfigData& all;
    std::string out;

    void byte(int value) { out += char(value); }
    template <class T>
    void number(T value) {
        for (int shift = int(sizeof(T)) * 8 - 8; shift >= 0; shift -= 8) byte(int(value >> shift & 0xff));
    }
    // A header with a short form up to `most`, then with 16 and 32 bits.
    void head(size_t count, int shortForm, size_t most, int longForm) {
        if (count <= most)
            byte(shortForm | int(count));
        else if (count <= 0xffff)
            byte(longForm), number(uint16_t(count));
        else
            byte(longForm + 1), number(uint32_t(count));
    }
    void map(size_t count) { head(count, 0x80, 15, 0xde); }
    void list(size_t count) { head(count, 0x90, 15, 0xdc); }
    void text(std::string_view words) {
        if (words.size() > 31 && words.size() <= 0xff)
            byte(0xd9), byte(int(words.size()));
        else
            head(words.size(), 0xa0, 31, 0xda);
        out += words;
    }
    void integer(int64_t value) {
        if (value >= -32 && value < 128)
            byte(int(value));
        else if (value >= 0 && value <= 0xff)
            byte(0xcc), byte(int(value));
        else if (value >= 0 && value <= 0xffff)
            byte(0xcd), number(uint16_t(value));
        else if (value >= 0 && value <= 0xffffffff)
            byte(0xce), number(uint32_t(value));
        else if (value >= 0)
            byte(0xcf), number(uint64_t(value));
        else if (value >= INT8_MIN)
            byte(0xd0), byte(int(value));
        else if (value >= INT16_MIN)
            byte(0xd1), number(uint16_t(value));
        else if (value >= INT32_MIN)
            byte(0xd2), number(uint32_t(value));
        else
            byte(0xd3), number(uint64_t(value));
    }
    void date(Date at) {
        if (at.seconds >> 34) {
            byte(0xc7), byte(12), byte(0xff), number(at.nanoseconds), number(uint64_t(at.seconds));
        } else if (at.nanoseconds || at.seconds >> 32) {
            byte(0xd7), byte(0xff), number(uint64_t(at.nanoseconds) << 34 | uint64_t(at.seconds));
        } else {
            byte(0xd6), byte(0xff), number(uint32_t(at.seconds));
        }
    }

    void value(const Type& type, const void* from) {
        switch (type.kind) {
            case Kind::boolean:
                return byte(*static_cast<const bool*>(from) ? 0xc3 : 0xc2);
            case Kind::int32:
                return integer(*static_cast<const int32_t*>(from));
            case Kind::int64:
                return integer(*static_cast<const int64_t*>(from));
            case Kind::float32:
                return byte(0xca), number(std::bit_cast<uint32_t>(*static_cast<const float*>(from)));
            case Kind::float64:
                return byte(0xcb), number(std::bit_cast<uint64_t>(*static_cast<const double*>(from)));
            case Kind::date:
                return date(*static_cast<const Date*>(from));
            case Kind::text: {
                auto& words = *static_cast<const Text*>(from);
                return words.absent() ? byte(0xc0) : text(words);
            }
            case Kind::record:
                return empty(*type.members, from) ? byte(0xc0) : record(*type.members, from);
            case Kind::list:
                list(type.count(from));
                return eachElement(type, from, [&](auto, const void* row) { value(*type.element, row); });
            case Kind::table:
                map(type.count(from));
                return eachElement(type, from, [&](const void* key, const void* row) {
                    value(*type.key, key);
                    value(*type.element, row);
                });
            default:
                throw std::logic_error("a config column is a 32 or 64 bit number, a text, a date or true and false");
        }
    }
    // A record that the file held as nil reads as one without any value, and goes back as nil.
    static bool empty(const Members& members, const void* from) {
        return std::ranges::all_of(members, [&](const Field& field) {
            auto* bytes = static_cast<const char*>(from) + field.offset;
            return std::all_of(bytes, bytes + field.type->size, [](char byte) { return !byte; });
        });
    }
    void record(const Members& members, const void* from) {
        bool hero = &members == &membersOf<sm_hero>;
        map(members.count + hero);
        for (auto& field : members) {
            text(field.name);
            value(*field.type, static_cast<const char*>(from) + field.offset);
        }
        if (hero) specialPredicates(static_cast<const sm_hero*>(from)->special_predicate);
    }
    // Other readers of the file find a hero's predicates beside his columns.
    void specialPredicates(std::string_view ids) {
        std::vector<const sm_predicate*> found;
        for (size_t end; !ids.empty(); ids.remove_prefix(std::min(ids.size(), end + 1))) {
            end = std::min(ids.find(','), ids.size());
            int id = 0;
            std::from_chars(ids.data(), ids.data() + end, id);
            if (auto* row = all.predicate.find(id)) found.push_back(row);
        }
        text("SpecialPredicates");
        list(found.size());
        for (auto* row : found) record(membersOf<sm_predicate>, row);
    }
};
}  // namespace

std::string pack(const GameConfigData& all) {
    Packer file{all, {}};
    file.record(membersOf<GameConfigData>, &all);
    return std::move(file.out);
}
