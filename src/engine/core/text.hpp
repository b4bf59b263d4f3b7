#pragma once
// Splits strings and reads numbers from them; join.hpp does the reverse. The decimal point is "." whatever the device's
// language, and spaces around a number are allowed.
#include <charconv>
#include <cmath>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/join.hpp"

std::string_view trim(std::string_view);  // without the white space around it

// Removes the piece before the separator from the front, and gives it. After the last one `rest.data()` is null.
std::string_view cut(std::string_view& rest, char separator);
std::vector<std::string_view> split(std::string_view, char separator);  // empty pieces included

char32_t nextCode(std::string_view& rest);       // removes the first character, and gives it; "?" for a broken byte
std::string_view firstLetter(std::string_view);  // never cut inside a character

// Every match of a regular expression replaced: RegReplace(name, "\\(.*\\)", "").
std::string RegReplace(std::string_view, const char* pattern, const char* replacement);

std::string two(int number);  // at least two digits: two(hours) + ":" + two(minutes)

// Reads the whole text as one number. None: it is something else, or too large for the type.
template <class Number>
std::optional<Number> readNumber(std::string_view text) {
    text = trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number;
    auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (fault != std::errc{} || end != text.data() + text.size()) return {};
    if (!std::isfinite(double(number))) return {};  // it may say "nan"
    return number;
}
// The same, but 0 instead of none.
template <class Number>
Number number(std::string_view text) {
    return readNumber<Number>(text).value_or(0);
}
