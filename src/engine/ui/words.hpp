#pragma once
// Words of a control broken into lines, with their tags: <color=#rrggbb>, <color=#rrggbbaa> and <size=n>.
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/style.hpp"

// A part of a line in one colour and size.
struct Run {
    uint32_t from, length;  // in the words
    Point left;             // middle of its left end, from the upper left corner of the lines
    float size;
    std::optional<Color> color;  // from a tag
};

struct Lines {
    std::vector<Run> runs;
    float width = 0, height = 0;  // of the widest line, of all lines
    float natural = 0;            // the width that needs no break
    float room = 0;               // the width that it was broken for
    int torn = 0;                 // how many lines end within a phrase
};

inline constexpr float endless = 1e9f;
Lines breakWords(std::string_view words, const Style&, float room = endless);

// Where the caret stands before this byte of the words.
Point placeOf(const Lines&, std::string_view words, const Style&, size_t byte);

// Makes a player's name safe inside a text with tags: each < becomes a character that looks alike and begins none.
std::string withoutTags(std::string_view name);
