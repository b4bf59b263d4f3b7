#pragma once
// Pictures are made of shapes with a light and a dark side, and of one another.
#include <functional>

#include "engine/core/rect.hpp"
#include "engine/draw/batch.hpp"
#include "engine/draw/bitmap.hpp"

// A colour, or its digits: "ff9a2a", "ffffffb0".
struct Tone : Color {
    constexpr Tone(Color color) : Color(color) {}
    constexpr Tone(const char* hex) : Color(*readColor(hex)) {}
};

// The distance of a point to the border, below 0 inside. A picture reaches from -1 at the top to 1 at the bottom.
using Shape = std::function<float(Point)>;
using Paint = std::function<Color(Point)>;

Shape disc(float radius, float high = 0);  // an ellipse when the height differs
Shape box(float wide, float high, float round = 0.1f);
Shape line(Point from, Point to, float width, float widthAtEnd = -1);
Shape curve(Point from, Point bend, Point to, float width, float widthAtEnd = -1);
Shape polygon(std::vector<Point>);
Shape polygon(std::initializer_list<float>);  // x and y of each corner
Shape star(int rays, float outer, float inner);
Shape lens(float radius, float aside);  // what two discs share: pointed above and below
Shape bolt();                           // of lightning
Shape ring(Shape, float width);
Shape moved(Shape, float x, float y, float turn = 0, float scale = 1);
Shape pair(Shape, float x = 0, float y = 0, float turn = 0);  // there, and its mirror image on the left
Shape scattered(Shape, std::vector<Point> places);            // at each of them
inline Shape leaning(Shape upright) { return moved(std::move(upright), 0, 0, 45); }  // to the right, as weapons do
Shape around(Shape, int count);  // as often around the middle; the one that is given lies above it
Shape both(Shape, Shape);
Shape either(Shape, Shape);
template <class... More>
Shape either(Shape a, Shape b, Shape c, More... more) {
    return either(either(std::move(a), std::move(b)), std::move(c), std::move(more)...);
}
Shape without(Shape, Shape);
Shape lowerHalf(Shape);  // which lies in shadow, as the right one of what stands upright
Shape rightHalf(Shape);

Paint shaded(Tone light, Tone dark, float from = -1, float to = 1, float turn = 0);  // from above to below
// The same material looks the same everywhere, as if one hand had painted all.
struct Material {
    Tone light, dark;
};
namespace materials {
inline constexpr Tone ink = "2c1820", cream = "fff0d0";  // eyes and nostrils; collars and bands
inline constexpr Material gold{"fff0a0", "e09a1a"}, lacquer{"ff6a4a", "c02a20"}, jade{"d8ffe0", "3aa878"},
    steel{"ffffff", "a8bcd0"}, wood{"d89858", "7a4420"}, newWood{"e0a060", "8a5428"}, bronze{"ffe08a", "c07820"},
    iron{"7a7488", "262230"}, paper{"fffaf0", "e0cfa8"}, celadon{"8ac0a8", "2e5a4a"}, river{"4a8ad0", "24487e"},
    leaf{"a8dc68", "4a8a3e"}, stone{"c8c4b8", "6a665c"}, blossom{"ffd8e8", "f07aa8"}, violet{"d0a0ff", "6a38b0"},
    greenTiles{"6ca494", "25463f"}, greyTiles{"8a9aa8", "3a4654"};
}  // namespace materials
inline Paint shaded(Material of, float from = -1, float to = 1, float turn = 0) {
    return shaded(of.light, of.dark, from, to, turn);
}
// From a middle outwards: the tones lie there, half way, and where an ellipse of this size ends.
Paint glowing(Tone core, Tone halfWay, Tone rim, Point middle, float wide, float high);
Point onCurve(Point from, Point bend, Point to, float part);  // from 0 to 1
Point directionAt(float degrees);                             // 0 to the right, 90 downwards

struct Put {
    float x = 0, y = 0, size = 1;  // 1 fills the picture
    float turn = 0;
    bool mirrored = false;
    float hue = 0;        // degrees along the colour circle
    float colourful = 1;  // 0 is grey
    Tone tint = white;    // multiplies
};

inline constexpr int fine = 2 * emojiSize;   // pixels, for things
inline constexpr int large = 3 * emojiSize;  // and for parts of what fills half a screen

class Art {
public:
    explicit Art(int height = 148, float wide = 1) : bitmap(int(height * wide), height) {}
    explicit Art(Bitmap bitmap) : bitmap(std::move(bitmap)) {}
    Art& paint(const Shape&, const Paint&);
    Art& paint(const Shape& shape, Tone color) {
        return paint(shape, Paint([color](Point) { return color; }));
    }
    Art& light(const Shape&, float reach, Tone);    // a glow around it, added to what lies below the picture
    Art& emoji(std::string_view, const Put& = {});  // a thing of that name, or the font's emoji
    Art& picture(const Bitmap&, const Put& = {});
    Art& over(const Art&, float x = 0, float y = 0);  // puts that on top, pixel by pixel, with its middle there
    Art& layer(const Art&, float contour = 0.05f);    // the same, with a contour where it covers something
    Art& cut(const Shape&);                           // leaves only what is inside
    Art& rim(float width = 0.07f, Tone = bark);       // around all that is there so far
    int height() const { return bitmap.h; }           // pixels
    Art empty() const { return Art(Bitmap(bitmap.w, bitmap.h)); }  // for a part that is laid over this one
    operator Bitmap() const { return bitmap; }

private:
    void near(const Shape&, float reach, const std::function<void(Color&, Point)>&);
    Point at(int x, int y) const { return {(2 * x + 1.0f - bitmap.w) / bitmap.h, (2 * y + 1.0f) / bitmap.h - 1}; }
    Bitmap bitmap;
};
