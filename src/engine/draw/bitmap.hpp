#pragma once
#include <string>
#include <vector>

#include "engine/core/color.hpp"

struct Bitmap {
    int w = 0, h = 0;
    std::vector<Color> pixels;  // premultiplied by alpha, so that averages are right

    Bitmap() = default;
    Bitmap(int w, int h) : w(w), h(h), pixels(size_t(w) * h, Color{0, 0, 0, 0}) {}
    Color& at(int x, int y) { return pixels[size_t(y) * w + x]; }
    Color at(int x, int y) const { return pixels[size_t(y) * w + x]; }
};

struct Area {  // in pixels
    int x = 0, y = 0, w = 0, h = 0;
};
Area seenPart(const Bitmap&, int border);  // what isn't empty, with some of the empty pixels around it
Bitmap cutOut(const Bitmap&, Area);

Bitmap halved(const Bitmap&);
Bitmap rimmed(const Bitmap&, float width, Color);  // the same size: the picture must leave room for it

inline constexpr int emojiSize = 148;
Bitmap bareEmoji(std::string_view emoji);
Bitmap emojiBitmap(std::string_view emoji);  // a square with its dark contour; empty: no emoji
void savePng(const std::string& path, const Bitmap&);
