#pragma once
// Colours, 8 bits each. Only those of a Vertex and a Bitmap are premultiplied by alpha.
#include <algorithm>
#include <cstdint>
#include <optional>
#include <string_view>

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Color&) const = default;
    constexpr Color faded(float by) const {  // 0: invisible, 1: unchanged
        return {r, g, b, uint8_t(float(a) * std::clamp(by, 0.0f, 1.0f) + 0.5f)};
    }
    // Multiplies them, as when light falls on a tinted picture.
    friend constexpr Color operator*(Color x, Color y) {
        return {uint8_t(x.r * y.r / 255), uint8_t(x.g * y.g / 255), uint8_t(x.b * y.b / 255), uint8_t(x.a * y.a / 255)};
    }
};
inline constexpr Color white{}, transparent{0, 0, 0, 0};

constexpr Color mix(Color from, Color to, float part) {
    auto between = [part](int a, int b) { return uint8_t(a + (b - a) * part + 0.5f); };
    return {between(from.r, to.r), between(from.g, to.g), between(from.b, to.b), between(from.a, to.a)};
}

// "#rrggbb" or "#rrggbbaa"; the "#" may be missing. None for anything else.
constexpr std::optional<Color> readColor(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return {};
    uint8_t bytes[4] = {0, 0, 0, 255};
    for (size_t i = 0; i < text.size(); i++) {
        char c = text[i];
        int digit = c >= '0' && c <= '9'   ? c - '0'
                    : c >= 'a' && c <= 'f' ? c - 'a' + 10
                    : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                           : -1;
        if (digit < 0) return {};
        bytes[i / 2] = uint8_t(i % 2 ? bytes[i / 2] * 16 + digit : digit);
    }
    return Color{bytes[0], bytes[1], bytes[2], bytes[3]};
}
