/*
 * Turns boxes, pictures and text into textured triangles that all take their image from one page.
 * begin() starts a frame; place() and clip() save the current transform or clip rectangle, and
 * endPlace() and endClip() must restore them in reverse order. box(), image() and text() scale
 * their areas to pixels, ask the page for a spot and end in quad(), which turns, moves, clips and
 * appends to `corners` and `order`. A visible picture without a spot makes the frame incomplete.
 */
#include "engine/draw/batch.hpp"

#include <algorithm>
#include <cmath>

#include "engine/draw/page.hpp"

namespace {
constexpr float whole = 1e9f;  // a ring without a hole

// Gives colours already multiplied by their opacity: 200 with full alpha, at `alpha` 0.5, becomes
// 100 with alpha 128. Glowing ones get alpha 0, which in premultiplied blending adds their light
// and hides nothing behind.
Color multiplied(Color c, float alpha, bool glowing) {
    float a = c.a * alpha;
    auto part = [a](uint8_t v) { return uint8_t(v * a / 255 + 0.5f); };
    return {part(c.r), part(c.g), part(c.b), uint8_t(glowing ? 0 : a + 0.5f)};
}

// Without width or height if they share nothing.
Rect common(Rect a, Rect b) {
    float left = std::max(a.x, b.x), top = std::max(a.y, b.y);
    return {left, top, std::max(0.0f, std::min(a.right(), b.right()) - left),
            std::max(0.0f, std::min(a.bottom(), b.bottom()) - top)};
}

Vertex between(const Vertex& a, const Vertex& b, float part) {
    auto mid = [part](Point from, Point to) { return from + (to - from) * part; };
    return {mid(a.at, b.at), mix(a.color, b.color, part), mid(a.on, b.on)};
}

// Clips a convex shape to the rectangle, one side after the other. Each can add one corner.
struct Shape {
    // Room for the 4 corners of a quad and one more for each of the 4 sides.
    Vertex corners[8];
    int count;
};
void cutTo(Rect cut, Shape& shape) {
    // How far the corner lies inside that side; negative is outside.
    auto depth = [&cut](const Vertex& v, int side) {
        switch (side) {
            case 0:
                return v.at.x - cut.x;
            case 1:
                return v.at.y - cut.y;
            case 2:
                return cut.right() - v.at.x;
            default:
                return cut.bottom() - v.at.y;
        }
    };
    for (int side = 0; side < 4 && shape.count; side++) {
        Shape left{.count = 0};
        for (int i = 0; i < shape.count; i++) {
            const Vertex &a = shape.corners[i], &b = shape.corners[(i + 1) % shape.count];
            float from = depth(a, side), to = depth(b, side);
            if (from >= 0) left.corners[left.count++] = a;
            // The edge crosses the side here. From 6 inside to 2 outside it is 6 / (6 + 2) = 0.75
            // of the way. The signs differ, so the divisor is never 0.
            if ((from >= 0) != (to >= 0)) left.corners[left.count++] = between(a, b, from / (from - to));
        }
        shape = left;
    }
}
}  // namespace

void Batch::begin(Rect pixels, float scale) {
    // Gets the corners of the frame before, so it has to come before they are cleared.
    page.makeRoom(corners);
    corners.clear(), order.clear(), places.clear(), cuts.clear();
    now = {.scale = scale, .offset = pixels.corner()};
    cut = pixels;
    unit = scale;
    complete = true;
}

bool Batch::isComplete() const { return complete && !page.isFull(); }

Rect Batch::visible(Rect area) const {
    Point from = now(area.corner()), to = now({area.right(), area.bottom()});
    return common(cut, {from.x, from.y, to.x - from.x, to.y - from.y});
}

void Batch::clip(Rect area) {
    cuts.push_back(cut);
    // Intersected with the outer clip, so an inner one can only narrow it.
    cut = visible(area);
}

void Batch::endClip() {
    cut = cuts.back();
    cuts.pop_back();
}

// Scales and turns around a point that stays where it is on the screen. With scale 1 and no
// offset, doubling around x = 100 would move it to 200, so the offset becomes -100: 100 stays, 110
// goes to 120.
void Batch::place(Point around, float scale, float turn, float alpha) {
    places.push_back(now);
    Point fixed = now(around);
    now.scale *= scale;
    now.turn = Turn(now.degrees += turn);
    now.alpha *= alpha;
    now.offset = {};
    now.offset = fixed - now(around);
}

void Batch::endPlace() {
    now = places.back();
    places.pop_back();
}

// The scale for which letters and round corners are made: that of rest. While something grows or shrinks for a moment
// they are stretched, or each frame would put new ones on the page.
float Batch::made() const { return unit * std::exp2(std::ceil(std::log2(now.scale / unit) * 2 - 0.3f) / 2); }

// The rectangle is in pixels, but not turned and moved yet: so round corners and letters can keep to whole pixels.
void Batch::quad(Rect r, Rect on, Fill fill, bool glowing, float turn, Point around, const Color* colors) {
    Point at[4] = {{r.x, r.y}, {r.right(), r.y}, {r.right(), r.bottom()}, {r.x, r.bottom()}};
    if (turn != 0) {
        Turn by(turn);
        for (Point& p : at) p = around + by(p - around);
    }
    for (Point& p : at) p = now.turn(p) + now.offset;

    // The bounds of the turned shape. Outside the clip nothing is added; wholly inside it, the
    // clipping is spared.
    auto [left, right] = std::minmax({at[0].x, at[1].x, at[2].x, at[3].x});
    auto [top, bottom] = std::minmax({at[0].y, at[1].y, at[2].y, at[3].y});
    if (r.w <= 0 || right <= cut.x || left >= cut.right() || bottom <= cut.y || top >= cut.bottom()) return;
    bool inside = left >= cut.x && right <= cut.right() && top >= cut.y && bottom <= cut.bottom();

    constexpr float texel = 1.0f / Page::size;
    Color upper = multiplied(fill.top, now.alpha, glowing), lower = multiplied(fill.bottom, now.alpha, glowing);
    Shape shape{{{at[0], upper, {on.x * texel, on.y * texel}},
                 {at[1], upper, {on.right() * texel, on.y * texel}},
                 {at[2], lower, {on.right() * texel, on.bottom() * texel}},
                 {at[3], lower, {on.x * texel, on.bottom() * texel}}},
                4};
    // Own colours, one for each corner clockwise from the top left, replace the fill.
    for (int i = 0; colors && i < 4; i++) shape.corners[i].color = multiplied(colors[i], now.alpha, glowing);
    if (!inside) cutTo(cut, shape);
    int first = int(corners.size());
    corners.insert(corners.end(), shape.corners, shape.corners + shape.count);
    // A fan around the first corner, which suffices for a convex shape: 5 corners give the
    // triangles 0 1 2, 0 2 3 and 0 3 4. Fewer than 3 give none.
    for (int i = 2; i < shape.count; i++) order.insert(order.end(), {first, first + i - 1, first + i});
}

// Measured in pixels. The ring's thickness counts inwards from the outline, and `soft` up to 1
// means an ordinary sharp edge.
struct Batch::Round {
    Fill fill;
    float radius;
    float ring = whole;
    float soft = 1;
    float from = 0;  // height at the top that is left out, since something covers it
};

// Nine-slice scaling of one disc; a ring leaves out the middle.
void Batch::round(Rect r, const Round& how) {
    if (!how.fill.seen() || r.w <= 0 || r.h <= 0) return;
    bool hollow = how.ring < whole;
    // A corner slice must hold the whole thickness of a ring, so a ring of 3 needs a radius of at
    // least 4. Half the width or height is the limit, or opposite corners would overlap.
    float radius = std::min({std::max({how.radius, 1.0f, hollow ? how.ring + 1 : 0}), r.w / 2, r.h / 2});
    // The disc is made for the scale of made() and stretched to this one. At 1.2 times the unit,
    // made() gives 1.41 times, so shrink is 0.85 and a radius of 12 is drawn with 14.
    float shrink = now.scale / made() * (how.soft > 8 ? 4 : 1);  // what is soft may be enlarged
    float drawn = radius / shrink;
    // Only whole pixels: otherwise translucent surfaces would show a line where the slices overlap.
    if (how.soft <= 1) drawn = std::max(1.0f, std::floor(drawn)), radius = std::max(1.0f, std::floor(radius));
    Spot disc = page.disc(drawn, how.ring / shrink, how.soft > 1 ? how.soft / shrink : 1);
    if (!disc.w) return;  // the page is full
    float half = disc.w / 2.0f, texels = half / radius;
    // Further in, the sides of a ring are clear, so those pixels aren't drawn: a ring of 3 needs a
    // strip of 4.
    float strip = hollow ? std::min(radius, std::ceil(how.ring) + 1) : radius;  // how far the straight sides reach in

    float xs[4] = {r.x, r.x + radius, r.right() - radius, r.right()},
          ys[4] = {r.y, r.y + radius, r.bottom() - radius, r.bottom()};
    // The middle column begins and ends at the disc's centre, so the straight sides stretch a
    // single line of it. The same goes for the rows below.
    float us[4] = {float(disc.x), disc.x + half, disc.x + half, float(disc.x + disc.w)};
    float vs[4] = {float(disc.y), disc.y + half, disc.y + half, float(disc.y + disc.h)};
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            if (hollow && row == 1 && column == 1) continue;
            float x0 = xs[column], x1 = xs[column + 1], y0 = ys[row], y1 = ys[row + 1];
            float u0 = us[column], u1 = us[column + 1], v0 = vs[row], v1 = vs[row + 1];
            if (column == 1 && row == 0) y1 = y0 + strip, v1 = v0 + strip * texels;
            if (column == 1 && row == 2) y0 = y1 - strip, v0 = v1 - strip * texels;
            if (row == 1 && column == 0) x1 = x0 + strip, u1 = u0 + strip * texels;
            if (row == 1 && column == 2) x0 = x1 - strip, u0 = u1 - strip * texels;
            // v needs no change, being the same at both ends of the middle row.
            if (row == 1) y0 = std::max(y0, r.y + how.from);
            if (x1 <= x0 || y1 <= y0 || (row == 0 && how.from > radius)) continue;
            // The gradient runs over the whole height, and each slice takes its share: with height
            // 100 and radius 20 the top row covers 0 to 0.2.
            auto at = [&](float y) {
                return mix(how.fill.top, how.fill.bottom, std::clamp((y - r.y) / r.h, 0.0f, 1.0f));
            };
            quad({x0, y0, x1 - x0, y1 - y0}, {u0, v0, u1 - u0, v1 - v0}, {at(y0), at(y1)});
        }
}

void Batch::box(Rect area, const Box& box) {
    float k = now.scale;
    Rect r = area * k;
    // Rounds the edges and not the width, so that neighbours with a common edge meet without a
    // gap: 10.4 to 30.7 becomes 10 to 31. The offset is taken off again because quad() adds it.
    if (now.degrees == 0) {
        float left = std::round(r.x + now.offset.x), top = std::round(r.y + now.offset.y);
        r = {left - now.offset.x, top - now.offset.y, std::round(r.right() + now.offset.x) - left,
             std::round(r.bottom() + now.offset.y) - top};
    }
    float radius = box.radius * k, edge = box.edge * k, rim = box.rim * k, lip = box.lip * k;

    if (box.shadow > 0) {
        float reach = box.shadow * k;
        Rect below = r.grown(reach / 2);
        below.y += reach * 0.3f;
        round(below, {.fill = Color{10, 5, 20, 120}, .radius = radius + reach / 2, .soft = reach});
    }
    if (box.glow > 0)
        round(r.grown(box.glow * k),
              {.fill = box.glowColor, .radius = radius + box.glow * k, .soft = box.glow * k * 1.5f});

    // Each surface reaches one pixel below the ring around it, so that nothing shines through between them.
    float hidden = edge > 0 ? edge - 1 : 0;
    // With an edge of 4 the face is 3 smaller on each side, and its radius is 3 less too, which
    // keeps both curves parallel.
    Rect face = r.grown(-hidden);
    bool opaque = box.fill.top.a == 255 && box.fill.bottom.a == 255;
    if (lip > 0) {
        // The face drawn over it ends `lip` higher. With height 100, lip 8 and radius 12 its lower
        // corners begin at 80, so the lip is drawn from 79 on.
        float from = opaque ? face.h - lip - radius - 1 : 0;  // else the lip would shine through as a band
        round(face, {.fill = box.lipFill, .radius = radius - hidden, .from = from});
        face.h -= lip;
    }
    // Below a page's ground nothing is seen. It was visited all the same, so its pictures are there once that closes.
    Rect ground{face.x + now.offset.x, face.y + now.offset.y, face.w, face.h};
    // Only a square, opaque, unturned box hides all that lies beneath it. Within a clip, `cut`
    // would be just a part of the frame, and dropping everything would lose what is outside.
    bool plain = opaque && radius == 0 && now.degrees == 0 && now.alpha == 1 && cuts.empty();
    if (plain && common(ground, cut) == cut) corners.clear(), order.clear(), complete = true;
    round(face, {.fill = box.fill, .radius = radius - hidden});
    if (box.gloss > 0) {
        Rect light = r.grown(-(edge + rim + 3 * k));
        // A box too small for the gloss leaves no width or height here, and round() then draws
        // nothing.
        light.h = (light.h - lip) * 0.46f;
        auto shine = [&](float part) { return Color{255, 255, 255, uint8_t(255 * box.gloss * part)}; };
        round(light, {.fill = {shine(1), shine(0.35f)}, .radius = radius - edge - rim - 3 * k});
    }
    // With an edge, the face begins one pixel beneath it, so the ring is one wider: of 3 pixels, a
    // rim of 2 stays visible.
    if (rim > 0) round(face, {.fill = box.rimFill, .radius = radius - hidden, .ring = rim + (edge > 0)});
    if (edge > 0) round(r, {.fill = box.edgeColor, .radius = radius, .ring = edge});
}

// Gives the picture whose spot was used, which can be `how.instead`, or `picture` itself while
// neither has one.
Picture Batch::image(Rect area, Picture picture, const Image& how) {
    if (!picture) return {};
    Picture ready = picture;
    Rect r = area * now.scale;
    auto draw = [&](Toning toning, Color tint, bool glowing) {
        // The height that the whole picture would have: if half of it fills 50 pixels, 100 are
        // asked for. The lower limit prevents a division by zero.
        float height = r.h / std::max(how.part.h * how.grown, 0.01f);
        if (toning == Toning::silhouette) height /= 2;  // light needs no fine edges
        Spot spot;
        // The first of the two that has a spot wins, so `instead` goes before `picture`.
        for (Picture name : {how.instead, picture})
            if (name && !spot.w) spot = page.picture(name, toning, height, how.step), ready = name;
        if (!spot.w) spot = page.picture(picture, toning, height);  // its steps are being made
        if (!spot.w) {                                              // it is being unpacked, or the page is full
            constexpr float nearlyClear = 0.1f * 255;
            Rect missed = visible(area);
            // A gap that is clipped away or almost clear doesn't count. Otherwise the frame stays
            // incomplete until begin() or a covering ground.
            complete &= missed.w <= 0 || missed.h <= 0 || now.alpha * float(tint.a) < nearlyClear;
            return;
        }
        const Rect &part = how.part, &seen = spot.seen;
        Rect drawn = part == Rect{0, 0, 1, 1} ? seen : common(seen, part);  // steps reach beyond the whole picture
        if (!drawn.w || !drawn.h) return;
        // The spot holds only the `seen` share of the picture. If that is 0.25 to 0.75 across and
        // the part is the left half, 0.25 to 0.5 is drawn, which fills the right half of the area.
        // A spot 100 wide means 200 for the whole, so 50 of it are read.
        float x = (drawn.x - part.x) / part.w, w = drawn.w / part.w;
        float wide = spot.w / seen.w, high = spot.h / seen.h;  // of the whole picture
        Rect on{spot.x + (drawn.x - seen.x) * wide, spot.y + (drawn.y - seen.y) * high, drawn.w * wide, drawn.h * high};
        // The place is mirrored within the area, 0.1 to 0.7 becoming 0.3 to 0.9, and the negative
        // width reads the spot from right to left.
        if (how.mirrored) x = 1 - x - w, on = {on.right(), on.y, -on.w, on.h};
        quad({r.x + x * r.w, r.y + (drawn.y - part.y) / part.h * r.h, w * r.w, drawn.h / part.h * r.h}, on, tint,
             glowing, how.turn, r.middle(), how.colors);
    };
    draw(how.frozen ? Toning::ice : how.grey ? Toning::grey : Toning::plain, how.tint, how.glowing);
    // Added as light over the picture, and fading along with its tint.
    if (how.flash.a) draw(Toning::silhouette, how.flash.faded(how.tint.a / 255.0f), true);
    return ready;
}

void Batch::text(Point left, std::string_view words, const Letters& letters) {
    float size = letters.size * now.scale;
    // Whole sizes only, so that the page holds few of them; beyond 400 letters are stretched.
    int drawn = std::clamp(int(std::round(letters.size * made())), 1, 400);
    float stretch = size / drawn;
    // Nearly unstretched letters keep their own pixel size and go to whole pixels, which leaves
    // them sharp. The pen itself isn't rounded, so the errors don't add up.
    bool still = now.degrees == 0 && std::abs(stretch - 1) < 0.05f;

    float middle = left.y * now.scale, top = middle - size / 2,
          base = middle + size * (letters.face == Face::title ? 0.36f : 0.38f);
    auto at = [&](float y) {
        return mix(letters.color.top, letters.color.bottom, std::clamp((y - top) / size, 0.0f, 1.0f));
    };
    float outline = letters.outline.a ? std::max(1.0f, drawn * 0.09f) : 0;
    // All outlines come first, or each would cover part of the letter before it. The pen takes the
    // same way in both rounds, emoji included.
    for (bool below : {true, false}) {
        if (below && outline == 0) continue;
        float pen = left.x * now.scale;
        for (std::string_view rest = words; !rest.empty();) {
            Sign sign = nextSign(rest);
            float advance = advanceOf(letters.face, sign) * size;
            if (sign.emoji && !below) {
                // image() multiplies by the scale itself, so it is divided out here.
                image(Rect{pen, middle - advance / 2, advance, advance} * (1 / now.scale), pictureOf(sign.bytes),
                      {.tint = white.faded(letters.color.top.a / 255.0f)});
            } else if (!sign.emoji) {
                Spot spot = page.glyph(fileOf(letters.face, sign.code), sign.code, drawn, below ? outline : 0);
                Rect r{pen + spot.left * stretch, base + spot.top * stretch, spot.w * stretch, spot.h * stretch};
                if (still)
                    r = {std::round(r.x + now.offset.x) - now.offset.x, std::round(r.y + now.offset.y) - now.offset.y,
                         float(spot.w), float(spot.h)};
                // The colours depend on the height within the line, so small letters show only
                // their part of the gradient. A glyph without a spot has no width, and quad()
                // skips it.
                quad(r, spot.area(), below ? Fill(letters.outline) : Fill(at(r.y), at(r.bottom())));
            }
            pen += advance;
        }
    }
}
