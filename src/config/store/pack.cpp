/*
 * Writes the design tables, or a single record, as MessagePack by walking the type descriptions of
 * the records. `value` chooses the form by kind and calls itself for what a value contains, while
 * the small writers append to the one buffer `out`. Nothing is patched afterwards, so a header
 * needs its count before the first element follows.
 */
#include <algorithm>
#include <bit>
#include <cstring>

#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "engine/core/recordOps.hpp"

namespace {
struct Packer {
    const GameConfigData* all = nullptr;  // whose predicates stand beside the heroes
    std::string out;

    void byte(int value) { out += char(value); }
    void number(uint64_t value, int size) {
        for (int shift = size * 8 - 8; shift >= 0; shift -= 8) byte(int(value >> shift & 0xff));
    }
    // A header with a short form up to `most`, then with 16 and 32 bits.
    void head(size_t count, int shortForm, size_t most, int longForm) {
        // 16 entries of a map give de 00 10; from 65536 on, df takes a count of four bytes.
        if (count <= most) return byte(shortForm | int(count));
        bool wide = count > 0xffff;
        byte(longForm + wide), number(count, wide ? 4 : 2);
    }
    void map(size_t count) { head(count, 0x80, 15, 0xde); }
    void list(size_t count) { head(count, 0x90, 15, 0xdc); }
    void text(std::string_view words) {
        // Lists and maps lack a form with an 8-bit length, so `head` can't choose it.
        if (words.size() > 31 && words.size() <= 0xff)
            byte(0xd9), byte(int(words.size()));
        else
            head(words.size(), 0xa0, 31, 0xda);
        out += words;
    }
    void integer(int64_t value) {
        // These are their own single byte: 5 gives 05, -1 gives ff.
        if (value >= -32 && value < 128) return byte(int(value));
        bool negative = value < 0;
        int form = 0;  // of 1, 2, 4 or 8 bytes: the first that can hold it
        while (form < 3 && (negative ? value < -(int64_t(1) << ((8 << form) - 1)) : value >> (8 << form))) form++;
        // 200 fits one byte as cc c8, 300 needs two as cd 01 2c, and -200 is below -128 and
        // becomes d1 ff 38.
        byte((negative ? 0xd0 : 0xcc) + form), number(uint64_t(value), 1 << form);
    }
    void date(Date at) {
        // A negative time takes this long form too, since the shift keeps its sign. The next form
        // packs the nanoseconds above 34 bits of seconds, and the last has room for seconds alone.
        if (at.seconds >> 34)
            byte(0xc7), byte(12), byte(0xff), number(at.nanoseconds, 4), number(uint64_t(at.seconds), 8);
        else if (at.nanoseconds || at.seconds >> 32)
            byte(0xd7), byte(0xff), number(uint64_t(at.nanoseconds) << 34 | uint64_t(at.seconds), 8);
        else
            byte(0xd6), byte(0xff), number(uint64_t(at.seconds), 4);
    }

    void value(const Type& type, const void* from) {
        switch (type.kind) {
            case Kind::boolean:
                return byte(*static_cast<const bool*>(from) ? 0xc3 : 0xc2);
            case Kind::float32:
                return byte(0xca), number(std::bit_cast<uint32_t>(*static_cast<const float*>(from)), 4);
            case Kind::float64:
                return byte(0xcb), number(std::bit_cast<uint64_t>(*static_cast<const double*>(from)), 8);
            case Kind::date:
                return date(*static_cast<const Date*>(from));
            case Kind::text: {
                auto& words = *static_cast<const Text*>(from);
                return words.absent() ? byte(0xc0) : text(words);
            }
            case Kind::string:
                return text(*static_cast<const std::string*>(from));
            case Kind::optional:
                if (!type.count(from)) return byte(0xc0);
                return eachElement(type, from, [&](auto, const void* held) { value(*type.element, held); });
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
            default: {  // a whole number of any size
                uint64_t bits = 0;
                // Fills the low bytes, which relies on a little-endian machine. The shifts below
                // then spread the sign: an int32 of -1 arrives as ffffffff and leaves as -1.
                std::memcpy(&bits, from, type.size);
                size_t unused = 64 - type.size * 8;
                // Relies on the whole-number kinds alternating between signed and unsigned from
                // int8 on.
                bool isSigned = (int(type.kind) - int(Kind::int8)) % 2 == 0;
                return integer(isSigned ? int64_t(bits << unused) >> unused : int64_t(bits));
            }
        }
    }
    // A record that the file held as nil reads as one without any value, and goes back as nil.
    static bool empty(const Members& members, const void* from) {
        // Zeros that the file spelled out count as no value too. Padding between the fields is not
        // looked at.
        return std::ranges::all_of(members, [&](const Field& field) {
            auto* bytes = static_cast<const char*>(from) + field.offset;
            return std::all_of(bytes, bytes + field.type->size, [](char byte) { return !byte; });
        });
    }
    void record(const Members& members, const void* from) {
        // `all` is null for a record written alone, so a hero then gets no extra entry. The header
        // goes out first and must already count it.
        bool hero = all && &members == &membersOf<sm_hero>;
        map(members.count + hero);
        for (auto& field : members) {
            text(field.name);
            value(*field.type, static_cast<const char*>(from) + field.offset);
        }
        if (hero) specialPredicates(static_cast<const sm_hero*>(from)->special_predicate);
    }
    // Other programs that read the file expect a hero's predicates beside its columns.
    void specialPredicates(const Ints& ids) {
        // Collected first, since the list header needs their number. Ids without a row, or not
        // above 0, are left out silently.
        std::vector<const sm_predicate*> found;
        for (int id : ids)
            if (auto* row = all->predicate.find(id); row && id > 0) found.push_back(row);
        text("SpecialPredicates");
        list(found.size());
        for (auto* row : found) record(membersOf<sm_predicate>, row);
    }
};
}  // namespace

std::string pack(const GameConfigData& all) {
    Packer file{&all, {}};
    // Calls `record` and not `value`, which could turn a store without content into nil, and
    // `unpack` would then return false.
    file.record(gameConfig, &all);
    return std::move(file.out);
}

std::string MsgPackHelper::write(const Type& type, const void* value) {
    Packer made;
    made.value(type, value);
    return std::move(made.out);
}
