/*
 * Shapes are functions that give a point's distance to an edge, negative inside, and paints are
 * functions that give its colour. Shapes are combined by taking the smaller or larger distance,
 * and nothing touches a pixel until an Art method walks its bitmap and asks them. A picture is 2
 * units high with 0 in the middle, whatever its count of pixels. Colours in a bitmap are already
 * multiplied by their alpha, so the methods that write pixels must keep to that. The Art methods
 * change the picture in place and return it, which allows chains in which later calls lie on top.
 */
#include "content/pictures/art.hpp"

#include <algorithm>
#include <cmath>

#include "content/pictures/pictures.hpp"

namespace {
float away(float x, float y) { return std::sqrt(x * x + y * y); }  // hypot is slower, for numbers that don't occur here
// From a point to a line.
float toLine(Point p, Point a, Point b, float width, float more) {
    // `part` is how far along the line the nearest point lies, from 0 at a to 1 at b, and the
    // width grows with it. The two points must differ, as the squared length is the divisor.
    Point along = b - a, from = p - a;
    float part =
        std::clamp((from.x * along.x + from.y * along.y) / (along.x * along.x + along.y * along.y), 0.0f, 1.0f);
    return away(from.x - along.x * part, from.y - along.y * part) - (width + more * part);
}

// Between four pixels, or the mean of more when the picture gets smaller.
struct Light {
    float r = 0, g = 0, b = 0, a = 0;
    void add(Color c, float part) { r += c.r * part, g += c.g * part, b += c.b * part, a += c.a * part; }
};
void sample(const Bitmap& from, float x, float y, float part, Light& sum) {
    // The four weights add up to `part`: for x = 2.25 and a whole y, pixel 2 gets three quarters
    // and pixel 3 one quarter. Pixels outside the bitmap add nothing, so a picture fades out at
    // its border. The floor matters for negative places, which a plain cast would round towards 0.
    int left = int(std::floor(x)), top = int(std::floor(y));
    float right = (x - float(left)) * part, below = y - float(top);
    auto add = [&](int px, int py, float much) {
        if (px >= 0 && py >= 0 && px < from.w && py < from.h) sum.add(from.at(px, py), much);
    };
    add(left, top, (part - right) * (1 - below)), add(left + 1, top, right * (1 - below));
    add(left, top + 1, (part - right) * below), add(left + 1, top + 1, right * below);
}

// The usual rotation around the grey axis, and the tint.
auto recolouring(const Put& how) {
    float cosine = std::cos(how.hue * radiansPerDegree) * how.colourful,
          sine = -std::sin(how.hue * radiansPerDegree) * how.colourful;
    // A picture that needs no change skips the arithmetic below, whose rounded factors would shift
    // its colours slightly.
    bool keeps = how.hue == 0 && how.colourful == 1 && how.tint == white;
    return [=, tint = how.tint](Light c) -> Light {
        if (keeps) return c;
        float grey = 0.299f * c.r + 0.587f * c.g + 0.114f * c.b;
        float r = grey + (c.r - grey) * cosine + (0.168f * c.r + 0.330f * c.g - 0.497f * c.b) * sine;
        float g = grey + (c.g - grey) * cosine + (-0.328f * c.r + 0.035f * c.g + 0.292f * c.b) * sine;
        float b = grey + (c.b - grey) * cosine + (1.250f * c.r - 1.050f * c.g - 0.203f * c.b) * sine;
        // A colour multiplied by its alpha can't be larger than that alpha, and turning the hue
        // may push it out of that range.
        auto within = [&](float v, uint8_t part) { return std::clamp(v, 0.0f, c.a) * part / 255; };
        return {within(r, tint.r), within(g, tint.g), within(b, tint.b), c.a};
    };
}

Color multiplied(Color c) {
    return {uint8_t(c.r * c.a / 255), uint8_t(c.g * c.a / 255), uint8_t(c.b * c.a / 255), c.a};
}

void put(Color& below, Color top) {
    // With a top alpha of 128, a top value of 100 over 200 gives 100 + 200 * 127 / 255 = 199. The
    // top colour must already be multiplied, or it would come out too bright.
    auto over = [&](uint8_t own, uint8_t under) { return uint8_t(std::min(255, own + under * (255 - top.a) / 255)); };
    below = {over(top.r, below.r), over(top.g, below.g), over(top.b, below.b), over(top.a, below.a)};
}
}  // namespace

// Exact for a circle only. For an ellipse the result is never more than the true distance, which
// Art::near relies on: disc(0.56, 0.98) gives 0.28 for the point (0, 1.47), which is 0.49 away.
Shape disc(float radius, float high) {
    if (high == 0) high = radius;
    return [=](Point p) { return (away(p.x / radius, p.y / high) - 1) * std::min(radius, high); };
}
// The corners are rounded inwards: the box shrinks by `round` and then grows by it again, so its
// outer size stays `wide` and `high`, both measured from the middle.
Shape box(float wide, float high, float round) {
    return [=](Point p) {
        float x = std::abs(p.x) - wide + round, y = std::abs(p.y) - high + round;
        return away(std::max(x, 0.0f), std::max(y, 0.0f)) + std::min(std::max(x, y), 0.0f) - round;
    };
}
Shape line(Point a, Point b, float width, float widthAtEnd) {
    if (widthAtEnd < 0) widthAtEnd = width;
    return [=](Point p) { return toLine(p, a, b, width, widthAtEnd - width); };
}
// The curve is drawn towards the bend but doesn't reach it. From (0, 0) over (1, 2) to (2, 0) its
// middle is (1, 1).
Point onCurve(Point from, Point bend, Point to, float part) {
    Point a = from + (bend - from) * part, b = bend + (to - bend) * part;
    return a + (b - a) * part;
}
Shape curve(Point from, Point bend, Point to, float width, float widthAtEnd) {
    if (widthAtEnd < 0) widthAtEnd = width;
    // Where the width changes it takes more pieces, or the edge looks like a saw.
    int pieces = 14 + int(90 * std::abs(widthAtEnd - width));
    // Neighbouring pieces share their end point and the width there, so no step shows. A change
    // from 0.15 to 0 takes 14 + 13 = 27 pieces, and each point asked for later is measured against
    // all of them.
    std::vector<Shape> all;
    auto at = [&](float part) { return onCurve(from, bend, to, part); };
    for (int i = 0; i < pieces; i++) {
        float begin = float(i) / float(pieces), end = float(i + 1) / float(pieces), more = widthAtEnd - width;
        all.push_back(line(at(begin), at(end), width + more * begin, width + more * end));
    }
    return [=](Point p) {
        float nearest = 1e9f;
        for (const Shape& piece : all) nearest = std::min(nearest, piece(p));
        return nearest;
    };
}
Shape polygon(std::vector<Point> corners) {
    return [corners = std::move(corners)](Point p) {
        float nearest = 1e9f;
        bool inside = false;
        // j is the corner before i, starting with the last, so the outline closes itself. Each
        // edge that passes to the right of the point flips `inside`, which makes the direction of
        // the corners irrelevant. The first test also rules out level edges, for which the
        // division would fail.
        for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
            Point a = corners[i], b = corners[j];
            nearest = std::min(nearest, toLine(p, a, b, 0, 0));
            if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
        }
        return inside ? -nearest : nearest;
    };
}
Shape polygon(std::initializer_list<float> places) {
    std::vector<Point> corners;
    // Takes two numbers at a time, x and y, so their count must be even.
    for (auto at = places.begin(); at != places.end(); at += 2) corners.push_back({at[0], at[1]});
    return polygon(std::move(corners));
}
Shape star(int rays, float outer, float inner) {
    std::vector<Point> corners;
    for (int i = 0; i < 2 * rays; i++) corners.push_back(Turn(180.0f * i / rays)({0, i % 2 ? -inner : -outer}));
    return polygon(corners);
}
Shape lens(float radius, float aside) { return both(moved(disc(radius), -aside, 0), moved(disc(radius), aside, 0)); }
Shape bolt() { return polygon({0.3f, -1, -0.6f, 0.16f, -0.06f, 0.16f, -0.3f, 1, 0.6f, -0.24f, 0.06f, -0.24f}); }
Shape ring(Shape shape, float width) {
    // Keeps the band from the edge to `width` inside it. With 0.05, a distance of -0.02 stays
    // -0.02, while -0.05 becomes 0, the inner edge.
    return [=](Point p) { return std::abs(shape(p) + width / 2) - width / 2; };
}
Shape moved(Shape shape, float x, float y, float turn, float scale) {
    // Instead of the shape, the point is moved, the opposite way. The result is multiplied by the
    // scale again so that it stays a distance in the picture's units, which the soft edges in
    // paint need.
    return [=, back = Turn(-turn)](Point p) {
        Point own = back({p.x - x, p.y - y});
        return shape({own.x / scale, own.y / scale}) * scale;
    };
}
Shape both(Shape a, Shape b) {
    return [=](Point p) { return std::max(a(p), b(p)); };
}
Shape pair(Shape shape, float x, float y, float turn) {
    // The shape is moved and turned before it is mirrored, so its twin leans the other way.
    return [shape = moved(std::move(shape), x, y, turn)](Point p) { return std::min(shape(p), shape({-p.x, p.y})); };
}
Shape scattered(Shape shape, std::vector<Point> places) {
    return [shape = std::move(shape), places = std::move(places)](Point p) {
        float nearest = 1e9f;
        for (Point at : places) nearest = std::min(nearest, shape(p - at));
        return nearest;
    };
}
Shape around(Shape shape, int count) {
    return [shape = std::move(shape), part = 360 / float(count)](Point p) {
        // Turns the point back to the copy nearest to it and asks the shape once. For six copies,
        // a point at 100 degrees from the top belongs to the copy at 120 and is looked up at -20.
        // A shape must therefore fit into its own sector, or it is cut off at the border.
        float way = std::atan2(p.x, -p.y) / radiansPerDegree;
        return shape(Turn(-part * std::round(way / part))(p));
    };
}
Shape either(Shape a, Shape b) {
    return [=](Point p) { return std::min(a(p), b(p)); };
}
Shape without(Shape a, Shape b) {
    return [=](Point p) { return std::max(a(p), -b(p)); };
}
Shape lowerHalf(Shape shape) { return both(std::move(shape), moved(box(9, 1, 0), 0, 1)); }
Shape rightHalf(Shape shape) { return both(std::move(shape), moved(box(1, 2, 0), 1, 0)); }

Paint shaded(Tone light, Tone dark, float from, float to, float turn) {
    return [=, back = Turn(-turn)](Point p) {
        return mix(light, dark, std::clamp((back(p).y - from) / (to - from), 0.0f, 1.0f));
    };
}
Paint glowing(Tone core, Tone halfWay, Tone rim, Point middle, float wide, float high) {
    return [=](Point p) {
        // `out` is 1 at half of `wide` or `high`, where the middle colour is pure, and 2 at the
        // full size, where the rim's begins to stay.
        float out = 2 * std::hypot((p.x - middle.x) / wide, (p.y - middle.y) / high);
        return out < 1 ? mix(core, halfWay, out) : mix(halfWay, rim, std::min(1.0f, out - 1));
    };
}
Point directionAt(float degrees) { return Turn(degrees)({1, 0}); }

// Calls `pixel` for every pixel that may lie within the reach of a shape. A shape gives distances, so one look at the
// middle is enough for most blocks.
void Art::near(const Shape& shape, float reach, const std::function<void(Color&, Point)>& pixel) {
    // From the middle of a block to its corner it is about 0.71 of its side, so 0.75 and one more
    // pixel leave room for soft edges. A shape that gave more than the true distance would lose
    // whole blocks here.
    constexpr int block = 16;
    float unit = 2.0f / float(bitmap.h), across = block * unit * 0.75f + unit;
    for (int top = 0; top < bitmap.h; top += block)
        for (int left = 0; left < bitmap.w; left += block) {
            if (shape(at(left + block / 2, top + block / 2)) > reach + across) continue;
            for (int y = top; y < std::min(top + block, bitmap.h); y++)
                for (int x = left; x < std::min(left + block, bitmap.w); x++) pixel(bitmap.at(x, y), at(x, y));
        }
}

Art& Art::paint(const Shape& shape, const Paint& paint) {
    near(shape, 0, [&](Color& c, Point p) {
        // The distance in pixels becomes the part of the pixel that is covered: half on the edge
        // itself, all from half a pixel inside, nothing from half a pixel outside.
        if (float part = std::clamp(0.5f - shape(p) * bitmap.h / 2, 0.0f, 1.0f); part > 0)
            put(c, multiplied(paint(p).faded(part)));
    });
    return *this;
}

Art& Art::light(const Shape& shape, float reach, Tone color) {
    near(shape, reach, [&](Color& c, Point p) {
        // Full up to the shape's edge and 0 at `reach`, then squared, so half way out a quarter is
        // left. The light fades with what is already painted, and alpha stays as it was, so it
        // adds to whatever the picture is later laid on.
        float part = std::clamp(1 - shape(p) / reach, 0.0f, 1.0f);
        part *= part * color.a / 255 * (255 - c.a) / 255;
        auto lit = [part](uint8_t own, uint8_t light) { return uint8_t(std::min(255.0f, own + light * part)); };
        c = {lit(c.r, color.r), lit(c.g, color.g), lit(c.b, color.b), c.a};
    });
    return *this;
}

Art& Art::emoji(std::string_view name, const Put& how) { return picture(bare(name), how); }

Art& Art::picture(const Bitmap& picture, const Put& how) {
    // Its pixels for each pixel here.
    float scale = 1 / how.size * float(picture.h) / bitmap.h, pixels = bitmap.h / 2.0f;
    // A picture 512 high, put at size 0.5 into one of 256, has 4 of its pixels for each one here,
    // so 4 * 4 samples are averaged. Enlarging still takes one.
    int steps = std::max(1, int(std::ceil(scale)));
    const Turn back(-how.turn);
    auto recoloured = recolouring(how);
    near(moved(box(how.size * float(picture.w) / float(picture.h), how.size, 0), how.x, how.y, how.turn), 0.02f,
         [&](Color& below, Point p) {
             Light sum;
             for (int i = 0; i < steps * steps; i++) {
                 // Spreads the samples evenly over the pixel, at -0.25 and 0.25 for two steps.
                 // Mirroring comes after turning back, so it flips the picture itself and not its
                 // tilt.
                 float px = (p.x - how.x) * pixels - 0.5f + (i % steps + 0.5f) / steps;
                 float py = (p.y - how.y) * pixels - 0.5f + (i / steps + 0.5f) / steps;
                 Point own = back({px * scale, py * scale});
                 if (how.mirrored) own.x = -own.x;
                 sample(picture, own.x + picture.w / 2.0f - 0.5f, own.y + picture.h / 2.0f - 0.5f,
                        1.0f / (steps * steps), sum);
             }
             if (std::max({sum.r, sum.g, sum.b, sum.a}) < 1) return;
             Light c = recoloured(sum);
             auto over = [&](float top, uint8_t under) {
                 return uint8_t(std::min(255.0f, top + under * (1 - c.a / 255) + 0.5f));
             };
             below = {over(c.r, below.r), over(c.g, below.g), over(c.b, below.b), over(c.a, below.a)};
         });
    return *this;
}

Art& Art::over(const Art& top, float x, float y) {
    const Bitmap& own = top.bitmap;
    // Both middles coincide when x and y are 0, and 1 stands for half of this picture's height.
    // The loops below skip whatever falls outside.
    int left = int(std::round((bitmap.w + x * bitmap.h - own.w) / 2)),
        above = int(std::round((bitmap.h + y * bitmap.h - own.h) / 2));
    for (int row = std::max(0, -above); row < std::min(own.h, bitmap.h - above); row++)
        for (int column = std::max(0, -left); column < std::min(own.w, bitmap.w - left); column++)
            put(bitmap.at(left + column, above + row), own.at(column, row));
    return *this;
}

Art& Art::layer(const Art& top, float contour) {
    float width = contour * bitmap.h / 2;
    Area part = seenPart(top.bitmap, int(width) + 2);  // with room for the contour
    Bitmap seen = cutOut(top.bitmap, part), framed = rimmed(seen, width, bark);
    for (int y = 0; y < seen.h; y++)
        for (int x = 0; x < seen.w; x++) {
            Color& c = bitmap.at(part.x + x, part.y + y);
            // `bare` is the pixel without the contour. Where the contour would make the pixel
            // denser than that, all four values are scaled back, so on clear ground it vanishes
            // and the outline of the whole picture doesn't grow. Over solid paint nothing is
            // scaled and the contour stays. `top` must have this picture's size, as its places are
            // used unchanged.
            Color bare = c;
            put(bare, seen.at(x, y));
            put(c, framed.at(x, y));
            if (c.a <= bare.a) continue;
            auto cut = [&](uint8_t part) { return uint8_t(part * bare.a / c.a); };
            c = {cut(c.r), cut(c.g), cut(c.b), bare.a};
        }
    return *this;
}

Art& Art::cut(const Shape& shape) {
    // Visits every pixel instead of using near, since those far from the shape are the ones to
    // clear. Colour and alpha shrink together, as the colours are already multiplied.
    for (int y = 0; y < bitmap.h; y++)
        for (int x = 0; x < bitmap.w; x++) {
            float part = std::clamp(0.5f - shape(at(x, y)) * bitmap.h / 2, 0.0f, 1.0f);
            Color& c = bitmap.at(x, y);
            c = {uint8_t(c.r * part), uint8_t(c.g * part), uint8_t(c.b * part), uint8_t(c.a * part)};
        }
    return *this;
}

Art& Art::rim(float width, Tone color) {
    // The width is turned into pixels as in layer, but here nothing is scaled back afterwards.
    bitmap = rimmed(bitmap, width * bitmap.h / 2, color);
    return *this;
}
