// The bytes come from outside: no length, no depth and no type is trusted. Libraries that build no tree would save 30
// to 50 lines, and take 1.4 times as long.
#include <bit>

#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "engine/core/recordOps.hpp"

namespace {
// What follows the first byte of a value, for the bytes from 0xc0 on. All others contain it themselves.
struct Form {
    uint8_t length = 0;  // bytes of a length, which counts bytes or, with `each`, elements
    uint8_t bytes = 0;   // further bytes
    uint8_t each = 0;    // values for each element: 1 in a list, 2 in a map
};
// clang-format off
constexpr Form forms[] = {
    {}, {}, {}, {},                           // nil, none, false, true
    {1}, {2}, {4},                            // bytes
    {1, 1}, {2, 1}, {4, 1},                   // extensions
    {0, 4}, {0, 8},                           // floats
    {0, 1}, {0, 2}, {0, 4}, {0, 8},           // unsigned
    {0, 1}, {0, 2}, {0, 4}, {0, 8},           // signed
    {0, 2}, {0, 3}, {0, 5}, {0, 9}, {0, 17},  // extensions of fixed size
    {1}, {2}, {4},                            // texts
    {2, 0, 1}, {4, 0, 1},                     // lists
    {2, 0, 2}, {4, 0, 2},                     // maps
};
// clang-format on
constexpr uint8_t Nil = 0xc0, None = 0xc1, False = 0xc2, True = 0xc3, Float = 0xca, Double = 0xcb, Signed = 0xd0,
                  Text8 = 0xd9, List16 = 0xdc, Map16 = 0xde;

struct Unpacker {
    std::string_view left;
    std::string_view table, column;  // that are being read
    size_t room = 0;

    [[noreturn]] void refuse(std::string_view why) const {
        throw BadData(join("config file: ", table, ".", column, " ", why, ", ", left.size(), " bytes before the end"));
    }
    std::string_view take(size_t count) {
        if (count > left.size()) refuse("ends within a value");
        std::string_view taken = left.substr(0, count);
        left.remove_prefix(count);
        return taken;
    }
    uint8_t byte() { return uint8_t(take(1)[0]); }
    uint64_t number(size_t size) {
        uint64_t value = 0;
        for (char byte : take(size)) value = value << 8 | uint8_t(byte);
        return value;
    }
    bool nil() {
        if (left.empty() || uint8_t(left[0]) != Nil) return false;
        left.remove_prefix(1);
        return true;
    }

    size_t count(uint8_t shortForm, uint8_t longForm, const char* what) {
        uint8_t head = byte();
        if ((head & 0xf0) == shortForm) return head & 15;
        if (head != longForm && head != longForm + 1) refuse(what);
        return number(forms[head - Nil].length);
    }
    size_t map() { return count(0x80, Map16, "is no map"); }
    size_t list() { return count(0x90, List16, "is no list"); }
    Text text() {  // absent for nil
        uint8_t head = byte();
        if ((head & 0xe0) == 0xa0) return Text(take(head & 31));
        if (head == Nil) return {};
        if (head < Text8 || head >= List16) refuse("is no text");
        return Text(take(number(forms[head - Nil].length)));
    }

    // Skips a value whole. Counting what is still to come needs no stack, however deep it is nested.
    void skip() {
        for (uint64_t values = 1; values; values--) {
            if (values > left.size()) refuse("ends within a value");
            uint8_t head = byte();
            if (head < 0x80 || head >= 0xe0) continue;
            if (head < 0x90)
                values += 2 * (head & 15);
            else if (head < 0xa0)
                values += head & 15;
            else if (head < Nil)
                take(head & 31);
            else {
                if (head == None) refuse("is no value");
                auto [length, bytes, each] = forms[head - Nil];
                uint64_t count = number(length);
                each ? void(values += count * each) : void(take(count));
                take(bytes);
            }
        }
    }

    bool readNumber(const Type& type, void* into) {
        uint8_t head = byte();
        if (head < 0x80) return storeNumber(type, into, uint64_t(head));
        if (head >= 0xe0) return storeNumber(type, into, int64_t(int8_t(head)));
        if (head < Float || head >= Signed + 4) return false;
        size_t size = forms[head - Nil].bytes;
        uint64_t bits = number(size);
        if (head == Float) return storeNumber(type, into, double(std::bit_cast<float>(uint32_t(bits))));
        if (head == Double) return storeNumber(type, into, std::bit_cast<double>(bits));
        if (head < Signed) return storeNumber(type, into, bits);
        size_t unused = 64 - size * 8;
        return storeNumber(type, into, int64_t(bits << unused) >> unused);
    }
    // A timestamp: 32 bits of seconds; 30 of nanoseconds and 34 of seconds; or 32 and 64.
    Date date() {
        uint8_t head = byte();
        size_t size = head == 0xd6 ? 4 : head == 0xd7 ? 8 : head == 0xc7 ? byte() : 0;
        if ((size != 4 && size != 8 && size != 12) || byte() != 0xff) refuse("is no date");
        uint64_t nanoseconds = size == 12 ? number(4) : 0, rest = number(size == 4 ? 4 : 8);
        if (size == 8) nanoseconds = rest >> 34, rest &= (uint64_t(1) << 34) - 1;
        return {int64_t(rest), uint32_t(nanoseconds)};
    }

    void value(const Type& type, void* into) {
        switch (type.kind) {
            case Kind::text:
                *static_cast<Text*>(into) = text();
                break;
            case Kind::string:
                *static_cast<std::string*>(into) = text();
                break;
            case Kind::optional:
                if (!nil()) value(*type.element, type.add(into, nullptr));
                break;
            case Kind::record:
                record(*type.members, into);
                break;
            case Kind::list:
                rows(type, into);
                break;
            case Kind::table:
                entries(type, into);
                break;
            case Kind::date:
                *static_cast<Date*>(into) = date();
                break;
            case Kind::boolean: {
                uint8_t head = byte();
                if (head != False && head != True) refuse("is neither true nor false");
                *static_cast<bool*>(into) = head == True;
                break;
            }
            default:
                if (!readNumber(type, into)) refuse("can't hold its value");
        }
    }
    // Nil leaves the empty record.
    void record(const Members& members, void* into) {
        if (nil()) return;
        size_t next = 0;
        for (size_t left = map(); left; left--) {
            const Field* field = findMember(members, text(), next);
            if (!field) {
                skip();
                continue;
            }
            column = field->name;
            void* place = static_cast<char*>(into) + field->offset;
            if (field->type->kind >= Kind::record) field->type->reset(place);  // of a repeated column the last counts
            value(*field->type, place);
        }
    }
    // A forged count asks for no memory: each row takes a byte at least, and all rows together have a limit.
    void makeRoom(const Type& type, void* into, size_t count) {
        constexpr size_t most = 100 << 20;
        room += count * type.element->size;
        if (count > left.size()) refuse("ends within a value");
        if (room > most) refuse("has too many rows");
        type.reserve(into, count);
    }
    void rows(const Type& type, void* into) {
        if (nil()) return;
        size_t count = list();
        makeRoom(type, into, count);
        while (count--) value(*type.element, type.add(into, nullptr));
    }
    void entries(const Type& type, void* into) {
        table = column, column = "";
        if (nil()) return;
        size_t count = map();
        makeRoom(type, into, count);
        while (count--) {
            int number;
            Text words;
            bool named = type.key->kind == Kind::text || type.key->kind == Kind::string;
            if (named) words = text();
            if (named ? words.absent() : !readNumber(*type.key, &number)) refuse("has a key of another type");
            std::string own(type.key->kind == Kind::string ? words : Text());
            const void* key = type.key->kind == Kind::text ? &words : named ? static_cast<void*>(&own) : &number;
            void* row = type.add(into, key);
            if (!row) refuse(named ? join("has the key ", words, " twice") : join("has the key ", number, " twice"));
            value(*type.element, row);
        }
    }
};
}  // namespace

bool unpack(std::string_view bytes, GameConfigData& into) {
    Unpacker file{bytes, "", "the root"};
    if (file.nil()) return false;
    file.record(gameConfig, &into);
    return true;
}

void MsgPackHelper::read(std::string_view bytes, const Type& type, void* into) {
    Unpacker{bytes, "", "the root"}.value(type, into);
}
