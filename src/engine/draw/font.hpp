#pragma once
// Measures text, even without a screen: at one reference size and then scaled, so that a layout is the same at every
// resolution.
#include <cstdint>
#include <string_view>

enum class Face : uint8_t { body, title };  // running text; titles, buttons and numbers

// What players see as one sign: a character, or an emoji with all code points that belong to it.
struct Sign {
    std::string_view bytes;  // none at the end of the text
    char32_t code = 0;
    bool emoji = false;  // drawn as the picture of that name
};
Sign nextSign(std::string_view& rest);  // removes it from the front; a broken byte reads as "?"
int countSigns(std::string_view words);

float advanceOf(Face, const Sign&);                       // its width as a part of the text size
float widthOf(Face, float size, std::string_view words);  // of one line, without tags
inline constexpr float lineHeight = 1.2f;                 // of the text size
