/*
 * Carries out the operations on records by following their Type descriptions: a switch on the kind
 * handles plain values, and containers recurse into their members or elements. Values come as
 * untyped pointers, so the given type must match what lies there. Printed text also feeds hashing
 * and, for numbers and table keys, JSON, so a change to its form reaches further than the log.
 */
#include "engine/core/recordOps.hpp"

#include <charconv>
#include <cmath>
#include <cstring>
#include <limits>
#include <ostream>
#include <utility>

namespace {
// Calls f with a value of the C++ type behind a number's kind.
template <class F>
bool asNumber(Kind kind, F f) {
    // The zero passed to f only carries its type. Other kinds, booleans and dates included, give
    // false, which storeNumber returns as a refusal.
    switch (kind) {
        case Kind::int8:
            return f(int8_t());
        case Kind::uint8:
            return f(uint8_t());
        case Kind::int16:
            return f(int16_t());
        case Kind::uint16:
            return f(uint16_t());
        case Kind::int32:
            return f(int32_t());
        case Kind::uint32:
            return f(uint32_t());
        case Kind::int64:
            return f(int64_t());
        case Kind::uint64:
            return f(uint64_t());
        case Kind::float32:
            return f(float());
        case Kind::float64:
            return f(double());
        default:
            return false;
    }
}

// On false the target is untouched. Integers must fit, so 300 and -1 are refused for a uint8, and
// an integer target takes no floating-point number at all.
template <class N>
bool store(const Type& type, void* into, N number) {
    return asNumber(type.kind, [&]<class T>(T) {
        if constexpr (std::is_integral_v<T>) {
            if constexpr (std::is_integral_v<N>) {
                if (!std::in_range<T>(number)) return false;
            } else {
                return false;
            }
        } else if (std::abs(double(number)) > double(std::numeric_limits<T>::max()) && std::isfinite(double(number))) {
            // A finite number out of range, such as 1e39 for a float32, is refused; infinity and
            // NaN pass.
            return false;
        }
        *static_cast<T*>(into) = T(number);
        return true;
    });
}

template <class T>
bool same(const void* a, const void* b) {
    T left = *static_cast<const T*>(a), right = *static_cast<const T*>(b);
    // NaN counts as equal to NaN, otherwise a record holding one would differ from its own copy.
    return left == right || (left != left && right != right);
}

// `each` walks one container at a time, so the places in `a` are gathered first and then matched
// while walking `b`. Order counts, also for tables. The count check keeps `next` inside `left`.
bool sameElements(const Type& type, const void* a, const void* b) {
    if (type.count(a) != type.count(b)) return false;
    std::vector<std::pair<const void*, const void*>> left;
    left.reserve(type.count(a));
    eachElement(type, a, [&](const void* key, const void* value) { left.emplace_back(key, value); });
    bool equal = true;
    auto next = left.begin();
    eachElement(type, b, [&](const void* key, const void* value) {
        equal = equal && (!key || equalValues(*type.key, next->first, key)) &&
                equalValues(*type.element, next->second, value);
        next++;
    });
    return equal;
}
}  // namespace

bool storeNumber(const Type& type, void* into, int64_t number) { return store(type, into, number); }
bool storeNumber(const Type& type, void* into, uint64_t number) { return store(type, into, number); }
bool storeNumber(const Type& type, void* into, double number) { return store(type, into, number); }

bool equalValues(const Type& type, const void* a, const void* b) {
    switch (type.kind) {
        case Kind::float32:
            return same<float>(a, b);
        case Kind::float64:
            return same<double>(a, b);
        case Kind::text:
            return *static_cast<const std::string_view*>(a) == *static_cast<const std::string_view*>(b);
        case Kind::string:
            return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
        case Kind::date:
            return *static_cast<const Date*>(a) == *static_cast<const Date*>(b);
        case Kind::record:
            return equalRecords(*type.members, a, b);
        case Kind::list:
        case Kind::table:
        case Kind::optional:
            return sameElements(type, a, b);
        default:
            // Integers, enumerations and booleans get here. Floats can't, since 0 and -0 are equal
            // but differ in their bytes.
            return std::memcmp(a, b, type.size) == 0;
    }
}

bool equalRecords(const Members& members, const void* a, const void* b) {
    for (auto& field : members)
        if (!equalValues(*field.type, static_cast<const char*>(a) + field.offset,
                         static_cast<const char*>(b) + field.offset))
            return false;
    return true;
}

void printValue(std::string& out, const Type& type, const void* value) {
    const char* between = "";
    auto next = [&] { out += between, between = ", "; };
    if (type.secret) {
        out += "***";
        return;
    }
    switch (type.kind) {
        case Kind::boolean:
            out += *static_cast<const bool*>(value) ? "true" : "false";
            break;
        case Kind::text:
            out += *static_cast<const std::string_view*>(value);
            break;
        case Kind::string:
            out += *static_cast<const std::string*>(value);
            break;
        case Kind::date:
            out += std::to_string(static_cast<const Date*>(value)->seconds);
            break;
        case Kind::record:
            (out += type.members->name) += " { ";
            for (auto& field : *type.members) {
                next(), (out += field.name) += " = ";
                printValue(out, *field.type, static_cast<const char*>(value) + field.offset);
            }
            out += " }";
            break;
        case Kind::list:
        case Kind::table:
        case Kind::optional:
            // A list gives [1, 2], a table [7: 3], a full optional just its value and an empty one
            // nothing.
            if (type.kind != Kind::optional) out += '[';
            eachElement(type, value, [&](const void* key, const void* element) {
                next();
                if (key) printValue(out, *type.key, key), out += ": ";
                printValue(out, *type.element, element);
            });
            if (type.kind != Kind::optional) out += ']';
            break;
        default:
            asNumber(type.kind, [&]<class T>(T) {
                char digits[32];
                // equalValues takes 0 and -0 as equal, so they must also print and hash alike.
                T number = T(*static_cast<const T*>(value) + T());  // -0 is 0
                out.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
                return true;
            });
    }
}

// What printValue leaves out, such as nanoseconds or the words of a secret, doesn't change the
// hash, so equal hashes still need equalValues.
size_t hashValue(const Type& type, const void* value) {
    std::string text;
    printValue(text, type, value);
    return std::hash<std::string>()(text);
}

std::ostream& printRecord(std::ostream& out, const Members& members, const void* record, std::string_view derived) {
    std::string text;
    printValue(text, {.kind = Kind::record, .size = 0, .members = &members}, record);
    // `derived` goes before the closing " }" and brings its own comma: ", y = 2" turns "A { x = 1
    // }" into "A { x = 1, y = 2 }".
    return out << text.insert(text.size() - 2, derived);
}
