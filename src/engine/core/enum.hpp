#pragma once
// Enumerations that know the names of their values, since tables hold names as well as numbers:
//
//     ENUM(E_FightModel, uint8_t, MainPlot = 1, MainChallenge, WorldBoss = 7);
//     nameOf(E_FightModel::WorldBoss)        "WorldBoss"
//     named<E_FightModel>(row.model)         none for an unknown name
//     row.number == E_FightModel::WorldBoss  numbers of records compare with them
//
// FLAGS is the same for values that combine with |.
#include <cstdint>
#include <optional>
#include <string_view>

#define ENUM(Name, Number, ...)                                        \
    enum class Name : Number { __VA_ARGS__ };                          \
    constexpr std::string_view enumText(Name) { return #__VA_ARGS__; } \
    constexpr bool operator==(Name value, int number) { return int(value) == number; }

#define FLAGS(Name, Number, ...)                                                     \
    ENUM(Name, Number, __VA_ARGS__)                                                  \
    constexpr Name operator|(Name a, Name b) { return Name(Number(a) | Number(b)); } \
    constexpr bool has(Name all, Name any) { return (Number(all) & Number(any)) != 0; }

namespace enumDetail {
std::string_view nameOf(std::string_view values, int64_t number);
std::optional<int64_t> named(std::string_view values, std::string_view text);
}  // namespace enumDetail

// Empty for a number that has no name.
template <class Enum>
std::string_view nameOf(Enum value) {
    return enumDetail::nameOf(enumText(value), int64_t(value));
}

// Reads a name (case-sensitive) or any number, or several with commas between them, which are combined. Spaces around
// them don't matter.
template <class Enum>
std::optional<Enum> named(std::string_view text) {
    auto number = enumDetail::named(enumText(Enum{}), text);
    if (!number || int64_t(Enum(*number)) != *number) return {};
    return Enum(*number);
}
