#include "engine/draw/page.hpp"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/draw/batch.hpp"
#include "engine/draw/pictures.hpp"

namespace {
enum Kind : uint64_t { ofPicture, ofGlyph, ofDisc };

constexpr uint64_t keyOf(Kind kind, uint64_t a, uint64_t b, uint64_t c, uint64_t d) {
    return kind << 60 | a << 36 | b << 24 | c << 12 | d;
}

Bitmap changed(Bitmap picture, Toning toning) {
    for (Color& c : picture.pixels) {
        uint8_t grey = toning == Toning::silhouette ? c.a : uint8_t((c.r * 77 + c.g * 151 + c.b * 28) >> 8);
        c = {grey, grey, grey, c.a};
    }
    return picture;
}

// A glyph without the empty border around it.
struct Cut {
    int left, top;
    Bitmap seen;
};
Cut cutOut(SDL_Surface* drawn) {
    auto alpha = [&](int x, int y) { return static_cast<uint8_t*>(drawn->pixels)[y * drawn->pitch + x * 4 + 3]; };
    int left = drawn->w, right = 0, top = drawn->h, bottom = 0;
    for (int y = 0; y < drawn->h; y++)
        for (int x = 0; x < drawn->w; x++)
            if (alpha(x, y)) {
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
    Cut cut{left, top, {std::max(right - left, 0), std::max(bottom - top, 0)}};
    for (int y = 0; y < cut.seen.h; y++)
        for (int x = 0; x < cut.seen.w; x++) {
            uint8_t a = alpha(left + x, top + y);
            cut.seen.at(x, y) = {a, a, a, a};
        }
    return cut;
}

// With a transparent border, or its neighbours on the page and what was there before would shine through when it is
// scaled. Tiles of the ground also repeat their outermost pixels, or there would be lines where they meet.
Bitmap framed(const Bitmap& picture, int repeated = 0) {
    int border = repeated + 1;
    Bitmap all(picture.w + 2 * border, picture.h + 2 * border);
    for (int y = -repeated; y < picture.h + repeated; y++) {
        const Color* row = &picture.pixels[size_t(std::clamp(y, 0, picture.h - 1)) * picture.w];
        Color* to = std::copy_n(row, picture.w, &all.at(border, y + border));
        if (repeated) to[0] = to[-1], to[-picture.w - 1] = row[0];
    }
    return all;
}

Rect seenPart(const Bitmap& bitmap) {
    auto empty = [&](int x, int y, int across, int down) {
        for (; x < bitmap.w && y < bitmap.h; x += across, y += down)
            if (Color c = bitmap.at(x, y); c.r | c.g | c.b | c.a) return false;
        return true;
    };
    int left = 0, top = 0, right = bitmap.w, bottom = bitmap.h;
    while (top < bottom && empty(0, top, 1, 0)) top++;
    if (top == bottom) return {};
    while (empty(0, bottom - 1, 1, 0)) bottom--;
    while (empty(left, top, 0, 1)) left++;
    while (empty(right - 1, top, 0, 1)) right--;
    // With the half-covered pixel around it that scaling makes.
    left = std::max(left - 1, 0), top = std::max(top - 1, 0);
    right = std::min(right + 1, bitmap.w), bottom = std::min(bottom + 1, bitmap.h);
    float w = float(bitmap.w), h = float(bitmap.h);
    return {left / w, top / h, (right - left) / w, (bottom - top) / h};
}
}  // namespace

void Page::clear() {
    spots.clear();
    filled.fill(0);
    full = false;
}

void Page::makeRoom() {
    if (full || std::accumulate(filled.begin(), filled.end(), 0) / int(filled.size()) > size * 7 / 8) clear();
}

// Places each picture where its lower edge ends highest.
Spot Page::keep(uint64_t key, const Bitmap& framed, int left, int top) {
    auto begin = filled.begin(), end = filled.end(), best = end;
    int columns = (framed.w + column - 1) / column, lowest = size - framed.h + 1;
    for (auto at = begin; end - at >= columns; ++at)
        if (int y = *at < lowest ? *std::max_element(at, at + columns) : lowest; y < lowest) best = at, lowest = y;
    if (best == end) {
        full = true;  // this frame goes without it
        return {};
    }
    std::fill_n(best, columns, lowest + framed.h);
    int x = int(best - begin) * column;
    upload({uint16_t(x), uint16_t(lowest), uint16_t(framed.w), uint16_t(framed.h)}, framed);
    return spots[key] = {uint16_t(x + 1),        uint16_t(lowest + 1), uint16_t(framed.w - 2),
                         uint16_t(framed.h - 2), int16_t(left),        int16_t(top)};
}

Spot Page::picture(Picture name, Toning toning, float height) {
    // Halved like mipmaps, or small pictures would sparkle.
    Point natural = sizeOf(name);
    int halvings = std::clamp(int(std::floor(std::log2(natural.y / std::max(height, 1.0f)) + 0.2f)), 0, 5);
    uint64_t key = keyOf(ofPicture, name.id, 0, uint64_t(toning), halvings);
    if (auto known = spots.find(key); known != spots.end()) return known->second;
    if (full) return {};  // or each tile of a large ground would unpack it again
    Ready made;
    if (patient && natural.x * natural.y > 300'000) {
        auto [job, isNew] = underway.try_emplace(key);
        if (isNew)
            job->second = std::async(std::launch::async, [called = nameOf(name), toning, halvings] {
                return ready(unpackPicture(called), toning, halvings);
            });
        if (job->second.valid()) {
            if (job->second.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {};
            made = job->second.get();
        }
    }
    if (!made.framed.w) made = ready(loadPicture(name), toning, halvings);
    Spot all = keep(key, made.framed);
    if (!all.w) return all;
    return spots[key] = {
               uint16_t(all.x + 1), uint16_t(all.y + 1), uint16_t(all.w - 2), uint16_t(all.h - 2), 0, 0, made.seen};
}

Page::Ready Page::ready(Bitmap bitmap, Toning toning, int halvings) {
    if (!bitmap.w) return {};
    for (int i = 0; i < halvings; i++) bitmap = halved(bitmap);
    if (toning != Toning::plain) bitmap = changed(std::move(bitmap), toning);
    return {framed(bitmap, 1), seenPart(bitmap)};
}

Spot Page::glyph(FontFile file, char32_t code, int size, float outline) {
    uint64_t key = keyOf(ofGlyph, code, uint64_t(file), size, uint64_t(outline * 4));
    if (auto known = spots.find(key); known != spots.end()) return known->second;
    TTF_Font* font = openFont(file);
    if (!font || TTF_SetFontSize(font, size) != 0) return {};
    SDL_Surface* drawn = TTF_RenderGlyph32_Blended(font, code, {255, 255, 255, 255});
    if (!drawn) return keep(key, framed({}));
    int bearing = 0;
    TTF_GlyphMetrics32(font, code, &bearing, nullptr, nullptr, nullptr, nullptr);
    Cut cut = cutOut(drawn);
    SDL_FreeSurface(drawn);
    int room = int(std::ceil(outline));
    Bitmap glyph(cut.seen.w + 2 * room, cut.seen.h + 2 * room);
    for (int y = 0; y < cut.seen.h; y++)
        for (int x = 0; x < cut.seen.w; x++) glyph.at(x + room, y + room) = cut.seen.at(x, y);
    if (outline > 0) glyph = rimmed(glyph, outline, white);
    return keep(key, framed(glyph), bearing - room, cut.top - TTF_FontAscent(font) - room);
}

Spot Page::disc(float radius, float ring, float soft) {
    ring = std::min(ring, 1000.0f);  // fits its part of the key
    uint64_t key = keyOf(ofDisc, std::lround(radius * 4), std::lround(ring * 4), std::lround(soft * 4), 0);
    if (auto known = spots.find(key); known != spots.end()) return known->second;
    int side = int(std::ceil(radius)) * 2;
    Bitmap bitmap(side, side);
    float middle = (side - 1) / 2.0f;
    auto inside = [soft](float depth) {
        float part = std::clamp(depth / soft + (soft > 1 ? 0 : 0.5f), 0.0f, 1.0f);
        return soft > 1 ? part * part * (3 - 2 * part) : part;
    };
    for (int y = 0; y < side; y++)
        for (int x = 0; x < side; x++) {
            float depth = radius > 1 ? radius - std::hypot(x - middle, y - middle) : 1;  // 1: a full square
            float cover = inside(depth) * (ring < radius ? 1 - inside(depth - ring) : 1);
            uint8_t a = uint8_t(cover * 255 + 0.5f);
            bitmap.at(x, y) = {a, a, a, a};
        }
    return keep(key, framed(bitmap));
}
