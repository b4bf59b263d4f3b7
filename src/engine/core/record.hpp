#pragma once
// Records: a config row, a server reply, a section of the player. Each is declared once, a line for each member:
//
//     struct sm_gem {
//         RECORD(sm_gem);
//         FIELD(int,  typeId);
//         FIELD(Text, name);
//         FIELD(int,  level, 1);      // starts at 1
//     };
//     struct Ins_Gem : ItemVo {       // the base's members come first
//         RECORD(Ins_Gem, ItemVo);
//         FIELD(int, isShowToCompose, 1);
//     };
//
// The compiler makes a constant description of it. Reading, writing, comparing and printing are each one ordinary
// function that follows this description (recordOps.hpp), not a template for every record.
// Nested types are declared before RECORD. A member's type that contains a comma needs a `using` first.
#include <array>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/ordered.hpp"

// A view of a string in the loaded config file, so that rows stay plain bytes. An absent one has null data.
struct Text : std::string_view {
    constexpr Text() = default;
    constexpr Text(const char* words) : std::string_view(words) {}
    constexpr explicit Text(std::string_view words) : std::string_view(words) {}  // the words must outlive all rows
    Text(std::string&&) = delete;
    constexpr bool absent() const { return data() == nullptr; }
    std::string str() const { return std::string(*this); }
};

// A token or a password: read and written like any text, but printed as stars, so that it can't reach a log.
struct Secret : std::string {
    using std::string::string;
    Secret(std::string words) : std::string(std::move(words)) {}
};

// Seconds since 1970 with the fraction in nanoseconds, as the packed file stores it.
struct Date {
    int64_t seconds = 0;
    uint32_t nanoseconds = 0;
    bool operator==(const Date&) const = default;
};

// From here on columns are set by hand.
// clang-format off

enum class Kind : uint8_t { boolean, int8, uint8, int16, uint16, int32, uint32, int64, uint64, float32, float64, text,
                            string, date, record, list, table, optional };

struct Members;

// The type of a member. Containers bring the few functions that readers and writers need.
struct Type {
    Kind kind;
    uint32_t size;
    bool secret = false;
    const Members* members = nullptr;  // of a record
    const Type* element = nullptr;     // of a list, table or optional
    const Type* key = nullptr;         // of a table: int32, string or text, or an enumeration as its number
    void (*reset)(void*) = nullptr;    // back to empty
    // Adds an element, to be filled in place. For a table `key` points to a value of its key type, and the result is
    // null when that key is there already.
    void* (*add)(void*, const void* key) = nullptr;
    void* (*find)(void*, const void* key) = nullptr;  // table: null when absent
    void (*reserve)(void*, size_t count) = nullptr;
    size_t (*count)(const void*) = nullptr;
    void (*each)(const void*, void* context, void (*)(void* context, const void* key, const void* element)) = nullptr;
    void (*take)(void*, void* into) = nullptr;  // optional: moves its value out of it
};

struct Field {
    std::string_view name;
    uint32_t offset;
    const Type* type;
};

struct Members {
    std::string_view name;
    const Field* first;
    size_t count;
    constexpr const Field* begin() const { return first; }
    constexpr const Field* end() const { return first + count; }
};

template <int N>
using FieldIndex = std::integral_constant<int, N>;

#pragma GCC diagnostic ignored "-Winvalid-offsetof"  // records have one base at most and nothing virtual

#define RECORD(Name, ...)                                            \
    using RecordSelf = Name;                                         \
    using RecordBase = recordDetail::Base<__VA_ARGS__>;              \
    static constexpr std::string_view recordName = #Name;            \
    enum { recordStart = __COUNTER__ };                              \
    template <class Self>                                            \
    static constexpr void field(FieldIndex<-1>) {} /* hides the base's */ \
    template <std::same_as<Name> Other> /* a template, since the members are not declared yet */ \
    bool operator==(const Other& other) const { return equalRecords(membersOf<Other>, this, &other); } \
    template <std::same_as<Name> Other>                              \
    friend std::ostream& operator<<(std::ostream& out, const Other& self) { return printRecord(out, membersOf<Other>, &self); }

// field() is a template, since otherwise every object file with debug data would contain all descriptions.
#define FIELD(type, name, ...)                                                              \
    template <class Self>                                                                   \
    static constexpr Field field(FieldIndex<__COUNTER__ - recordStart - 1>) {               \
        return {#name, offsetof(Self, name), &typeOf<decltype(Self::name)>};                \
    }                                                                                       \
    type name { __VA_ARGS__ }

bool equalRecords(const Members&, const void* a, const void* b);
std::ostream& printRecord(std::ostream&, const Members&, const void* record, std::string_view derived = {});

namespace recordDetail {
template <class...>
struct Choose { using type = void; };
template <class B>
struct Choose<B> { using type = B; };
template <class... B>
using Base = typename Choose<B...>::type;

template <class T>
concept Record = requires { typename T::RecordSelf; } && std::is_same_v<typename T::RecordSelf, T>;
template <class T, int N>
concept HasField = requires { T::template field<T>(FieldIndex<N>{}); };

template <class T, int N = 0>
constexpr int ownCount() {
    if constexpr (HasField<T, N>)
        return ownCount<T, N + 1>();
    else
        return N;
}
template <class T>
constexpr int fieldCount() {
    if constexpr (std::is_void_v<T>)
        return 0;
    else
        return fieldCount<typename T::RecordBase>() + ownCount<T>();
}
template <class T, size_t Size>
constexpr void collect(std::array<Field, Size>& all) {
    if constexpr (!std::is_void_v<T>) {
        collect<typename T::RecordBase>(all);
        constexpr int start = fieldCount<typename T::RecordBase>();
        [&]<int... N>(std::integer_sequence<int, N...>) {
            ((all[start + N] = T::template field<T>(FieldIndex<N>{})), ...);
        }(std::make_integer_sequence<int, ownCount<T>()>{});
    }
}
template <class T>
inline constexpr auto fields = [] {
    std::array<Field, fieldCount<T>()> all{};
    collect<T>(all);
    return all;
}();

template <class T>
struct Describe;
}  // namespace recordDetail

template <class T>
inline constexpr Type typeOf = recordDetail::Describe<T>::type();

template <class T>
inline constexpr Members membersOf{T::recordName, recordDetail::fields<T>.data(), recordDetail::fields<T>.size()};

namespace recordDetail {
template <class T>
constexpr Kind scalarKind() {
    if constexpr (std::is_same_v<T, bool>) return Kind::boolean;
    else if constexpr (std::is_enum_v<T>) return scalarKind<std::underlying_type_t<T>>();
    else if constexpr (std::is_same_v<T, float>) return Kind::float32;
    else if constexpr (std::is_same_v<T, double>) return Kind::float64;
    else if constexpr (std::is_base_of_v<Text, T>) return Kind::text;  // also lists in one string, read while iterated
    else if constexpr (std::is_base_of_v<std::string, T>) return Kind::string;
    else if constexpr (std::is_same_v<T, Date>) return Kind::date;
    else {
        static_assert(std::is_integral_v<T>, "a record's member is a scalar, a text, a record, a list or a table");
        constexpr int order = sizeof(T) == 1 ? 0 : sizeof(T) == 2 ? 2 : sizeof(T) == 4 ? 4 : 6;
        return Kind(int(Kind::int8) + order + !std::is_signed_v<T>);
    }
}
template <class T>
struct Describe {
    static constexpr Type type() {
        if constexpr (Record<T>)
            return {.kind = Kind::record, .size = sizeof(T), .members = &membersOf<T>,
                    .reset = [](void* self) { *static_cast<T*>(self) = T{}; }};
        else
            return {.kind = scalarKind<T>(), .size = sizeof(T), .secret = std::is_same_v<T, Secret>,
                    .reset = [](void* self) { *static_cast<T*>(self) = T{}; }};
    }
};
template <class V>
struct Describe<std::vector<V>> {
    using List = std::vector<V>;
    static constexpr Type type() {
        static_assert(!std::is_same_v<V, bool>);
        return {.kind = Kind::list, .size = sizeof(List), .element = &typeOf<V>,
                .reset = [](void* self) { static_cast<List*>(self)->clear(); },
                .add = [](void* self, const void*) -> void* { return &static_cast<List*>(self)->emplace_back(); },
                .reserve = [](void* self, size_t count) { static_cast<List*>(self)->reserve(count); },
                .count = [](const void* self) { return static_cast<const List*>(self)->size(); },
                .each = [](const void* self, void* context, void (*visit)(void*, const void*, const void*)) {
                    for (auto& value : *static_cast<const List*>(self)) visit(context, nullptr, &value);
                }};
    }
};
template <class K, class V>
struct Describe<Ordered<K, V>> {
    using Table = Ordered<K, V>;
    static constexpr Type type() {
        return {.kind = Kind::table, .size = sizeof(Table), .element = &typeOf<V>, .key = &typeOf<K>,
                .reset = [](void* self) { static_cast<Table*>(self)->clear(); },
                .add = [](void* self, const void* key) -> void* { return static_cast<Table*>(self)->add(*static_cast<const K*>(key)); },
                .find = [](void* self, const void* key) -> void* { return static_cast<Table*>(self)->find(*static_cast<const K*>(key)); },
                .reserve = [](void* self, size_t count) { static_cast<Table*>(self)->reserve(count); },
                .count = [](const void* self) { return static_cast<const Table*>(self)->size(); },
                .each = [](const void* self, void* context, void (*visit)(void*, const void*, const void*)) {
                    for (auto& [key, value] : *static_cast<const Table*>(self)) visit(context, &key, &value);
                }};
    }
};
template <class V>
struct Describe<std::optional<V>> {
    using Maybe = std::optional<V>;
    static constexpr Type type() {
        return {.kind = Kind::optional, .size = sizeof(Maybe), .element = &typeOf<V>,
                .reset = [](void* self) { static_cast<Maybe*>(self)->reset(); },
                .add = [](void* self, const void*) -> void* { return &static_cast<Maybe*>(self)->emplace(); },
                .count = [](const void* self) { return size_t(static_cast<const Maybe*>(self)->has_value()); },
                .each = [](const void* self, void* context, void (*visit)(void*, const void*, const void*)) {
                    if (auto& value = *static_cast<const Maybe*>(self)) visit(context, nullptr, &*value);
                },
                .take = [](void* self, void* into) {
                    *static_cast<V*>(into) = std::move(**static_cast<Maybe*>(self));
                    static_cast<Maybe*>(self)->reset();
                }};
    }
};
}  // namespace recordDetail
