// Outside bytes: nothing is trusted, no length, no depth, no type. The usual library builds a tree first, which takes
// longer than all of this, and a forged header makes it ask for any amount of memory.
#include <algorithm>
#include <bit>
#include <cstring>

#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "engine/core/recordOps.hpp"

namespace {
struct Unpacker {
    std::string_view left;
    std::string_view where = "the root";  // row type or column that is being read

    [[noreturn]] void refuse(std::string_view why) const {
        throw BadData(join("config file: ", where, ": ", why, ", ", left.size(), " bytes before the end"));
    }
    std::string_view take(size_t count) {
        if (count > left.size()) refuse("it ends within a value");
        std::string_view taken = left.substr(0, count);
        left.remove_prefix(count);
        return taken;
    }
    template <class T>
    T number() {
        auto bytes = take(sizeof(T));
        T value = 0;
        for (char byte : bytes) value = T(value << 8 | uint8_t(byte));
        return value;
    }
    uint8_t byte() { return number<uint8_t>(); }
    bool nil() {
        if (left.empty() || uint8_t(left[0]) != 0xc0) return false;
        left.remove_prefix(1);
        return true;
    }

    // Headers: a short form within the first byte, then forms with 16 and 32 bits.
    size_t count(uint8_t shortForm, uint8_t longForm, const char* what) {
        uint8_t head = byte();
        if ((head & 0xf0) == shortForm) return head & 15;
        if (head == longForm) return number<uint16_t>();
        if (head == longForm + 1) return number<uint32_t>();
        refuse(what);
    }
    size_t map() { return count(0x80, 0xde, "a map was expected"); }
    size_t list() { return count(0x90, 0xdc, "a list was expected"); }
    // No data for nil.
    Text text() {
        uint8_t head = byte();
        if ((head & 0xe0) == 0xa0) return Text(take(head & 31));
        if (head == 0xc0) return {};
        if (head == 0xd9) return Text(take(byte()));
        if (head == 0xda) return Text(take(number<uint16_t>()));
        if (head == 0xdb) return Text(take(number<uint32_t>()));
        refuse("a text was expected");
    }

    // Skips a value whole. Counting what is still to come needs no stack, however deep it is nested.
    void skip() {
        for (uint64_t values = 1; values; values--) {
            if (values > left.size()) refuse("it ends within a value");
            uint8_t head = byte();
            if (head >= 0xe0 || head < 0x80 || head == 0xc0 || head == 0xc2 || head == 0xc3) continue;
            if (head < 0x90)
                values += 2 * (head & 15);
            else if (head < 0xa0)
                values += head & 15;
            else if (head < 0xc0)
                take(head & 31);
            else if (head == 0xc4 || head == 0xd9)
                take(byte());
            else if (head == 0xc5 || head == 0xda)
                take(number<uint16_t>());
            else if (head == 0xc6 || head == 0xdb)
                take(number<uint32_t>());
            else if (head == 0xc7)
                take(1 + size_t(byte()));
            else if (head == 0xc8)
                take(1 + size_t(number<uint16_t>()));
            else if (head == 0xc9)
                take(1 + size_t(number<uint32_t>()));
            else if (head == 0xca)
                take(4);
            else if (head == 0xcb)
                take(8);
            else if (head >= 0xcc && head <= 0xd3)
                take(size_t(1) << (head & 3));
            else if (head >= 0xd4 && head <= 0xd8)
                take(1 + (size_t(1) << (head - 0xd4)));
            else if (head == 0xdc)
                values += number<uint16_t>();
            else if (head == 0xdd)
                values += number<uint32_t>();
            else if (head == 0xde)
                values += 2 * uint64_t(number<uint16_t>());
            else if (head == 0xdf)
                values += 2 * uint64_t(number<uint32_t>());
            else
                refuse("0xc1 is no value");
        }
    }

    void readNumber(const Type& type, void* into) {
        uint8_t head = byte();
        bool fits = false;
        if (head < 0x80)
            fits = storeNumber(type, into, uint64_t(head));
        else if (head >= 0xe0)
            fits = storeNumber(type, into, int64_t(int8_t(head)));
        else
            switch (head) {
                case 0xca:
                    fits = storeNumber(type, into, double(std::bit_cast<float>(number<uint32_t>())));
                    break;
                case 0xcb:
                    fits = storeNumber(type, into, std::bit_cast<double>(number<uint64_t>()));
                    break;
                case 0xcc:
                    fits = storeNumber(type, into, uint64_t(number<uint8_t>()));
                    break;
                case 0xcd:
                    fits = storeNumber(type, into, uint64_t(number<uint16_t>()));
                    break;
                case 0xce:
                    fits = storeNumber(type, into, uint64_t(number<uint32_t>()));
                    break;
                case 0xcf:
                    fits = storeNumber(type, into, number<uint64_t>());
                    break;
                case 0xd0:
                    fits = storeNumber(type, into, int64_t(int8_t(number<uint8_t>())));
                    break;
                case 0xd1:
                    fits = storeNumber(type, into, int64_t(int16_t(number<uint16_t>())));
                    break;
                case 0xd2:
                    fits = storeNumber(type, into, int64_t(int32_t(number<uint32_t>())));
                    break;
                case 0xd3:
                    fits = storeNumber(type, into, int64_t(number<uint64_t>()));
                    break;
            }
        if (!fits) refuse("its type can't hold the value");
    }
    // A timestamp: 32 bits of seconds, 30 bits of nanoseconds with 34 of seconds, or 32 and 64.
    Date date() {
        uint8_t head = byte();
        size_t size = head == 0xd6 ? 4 : head == 0xd7 ? 8 : head == 0xc7 ? byte() : 0;
        if ((size != 4 && size != 8 && size != 12) || byte() != 0xff) refuse("a date was expected");
        if (size == 4) return {number<uint32_t>(), 0};
        if (size == 12) {
            uint32_t nanoseconds = number<uint32_t>();
            return {int64_t(number<uint64_t>()), nanoseconds};
        }
        uint64_t both = number<uint64_t>();
        return {int64_t(both & 0x3ffffffff), uint32_t(both >> 34)};
    }

    void value(const Type& type, void* into) {
        switch (type.kind) {
            case Kind::text:
                *static_cast<Text*>(into) = text();
                break;
            case Kind::record:
                record(*type.members, into);
                break;
            case Kind::list:
                rows(type, into);
                break;
            case Kind::table:
                table(type, into);
                break;
            case Kind::date:
                *static_cast<Date*>(into) = date();
                break;
            case Kind::boolean: {
                uint8_t head = byte();
                if (head != 0xc2 && head != 0xc3) refuse("true or false was expected");
                *static_cast<bool*>(into) = head == 0xc3;
                break;
            }
            default:
                readNumber(type, into);
        }
    }
    // Nil leaves the empty record.
    void record(const Members& members, void* into) {
        if (nil()) return;
        const Field* next = members.begin();  // columns mostly come in their own order
        for (size_t columns = map(); columns; columns--) {
            std::string_view name = text();
            const Field* found = next;
            for (size_t tried = 0; found->name != name; tried++) {
                if (tried == members.count) {
                    found = nullptr;
                    break;
                }
                if (++found == members.end()) found = members.begin();
            }
            if (!found) {
                skip();
                continue;
            }
            where = found->name;
            if (found->type->kind >= Kind::record) found->type->reset(static_cast<char*>(into) + found->offset);
            value(*found->type, static_cast<char*>(into) + found->offset);
            next = found + 1 == members.end() ? members.begin() : found + 1;
        }
    }
    // Room is made only for what the remaining bytes can hold; a row of fewer than 16 bytes holds nothing.
    void rows(const Type& type, void* into) {
        if (nil()) return;
        size_t count = list();
        type.reserve(into, std::min(count, left.size() / 16));
        while (count--) value(*type.element, type.add(into, nullptr));
    }
    void table(const Type& type, void* into) {
        if (nil()) return;
        std::string_view name = where;
        size_t count = map();
        type.reserve(into, std::min(count, left.size() / 16));
        while (count--) {
            alignas(8) char key[sizeof(Text)];
            if (type.key->kind == Kind::text) {
                new (key) Text(text());
                if (reinterpret_cast<Text*>(key)->absent()) refuse("a key is nil");
            } else {
                readNumber(*type.key, key);
            }
            void* row = type.add(into, key);
            if (!row) refuse("a key is there twice");
            value(*type.element, row);
            where = name;
        }
    }
};
}  // namespace

bool unpack(std::string_view bytes, GameConfigData& into) {
    Unpacker file{bytes};
    if (file.nil()) return false;
    file.record(membersOf<GameConfigData>, &into);
    return true;
}
