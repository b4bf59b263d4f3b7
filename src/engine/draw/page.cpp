#include "engine/draw/page.hpp"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/draw/batch.hpp"
#include "engine/draw/sheet.hpp"

namespace {
constexpr int frame = 2;  // of pictures
enum Kind : uint64_t { ofPicture, ofStep, ofGlyph, ofDisc };
constexpr auto background = std::launch::async | std::launch::deferred;  // the latter where no thread can begin

constexpr uint64_t keyOf(Kind kind, uint64_t a, uint64_t b, uint64_t c, uint64_t d) {
    return kind << 60 | a << 36 | b << 24 | c << 12 | d;
}

// Takes long to unpack.
bool isLarge(Picture picture) {
    Point natural = sizeOf(picture);
    return natural.x * natural.y > 300'000;
}

// Darker than snow and lighter than most grounds. The contour is what borders on empty pixels.
Bitmap iced(const Bitmap& picture) {
    constexpr Color deep{0x2c, 0x5c, 0xb8}, pale{0x8e, 0xdc, 0xff}, frost{0xd4, 0xf6, 0xff};
    int contour = std::max(1, picture.h / 30);
    auto alpha = [&](int x, int y) {
        return x < 0 || y < 0 || x >= picture.w || y >= picture.h ? 0 : int(picture.at(x, y).a);
    };
    Bitmap ice(picture.w, picture.h);
    for (int y = 0; y < picture.h; y++)
        for (int x = 0; x < picture.w; x++) {
            Color c = picture.at(x, y);
            if (!c.a) continue;
            int around = std::min(
                {int(c.a), alpha(x - contour, y), alpha(x + contour, y), alpha(x, y - contour), alpha(x, y + contour)});
            float light = float(c.r * 77 + c.g * 151 + c.b * 28) / float(256 * c.a);
            Color tone = mix(frost, mix(deep, pale, std::min(light, 1.0f)), float(around) / float(c.a));
            ice.at(x, y) = tone * Color{c.a, c.a, c.a, c.a};
        }
    return ice;
}

Bitmap changed(Bitmap picture, Toning toning) {
    if (toning == Toning::ice) return iced(picture);
    for (Color& c : picture.pixels) {
        uint8_t grey = toning == Toning::silhouette ? c.a : uint8_t((c.r * 77 + c.g * 151 + c.b * 28) >> 8);
        c = {grey, grey, grey, c.a};
    }
    return picture;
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

// Halved like mipmaps, or small pictures would sparkle.
Bitmap halved(Bitmap bitmap, int times) {
    for (int i = 0; i < times; i++) bitmap = halved(bitmap);
    return bitmap;
}
}  // namespace

void Page::clear() {
    spots.clear();
    filled.fill(0);
    full = false;
}

void Page::makeRoom(std::span<const Vertex> shown) {
    if (!full && std::accumulate(filled.begin(), filled.end(), 0) / int(filled.size()) <= size * 7 / 8) return;
    auto before = std::move(spots);
    clear();
    missed.clear();
    for (auto& [key, spot] : before) {
        if (key >> 60 != ofPicture || !isLarge({uint16_t(key >> 36)})) continue;
        Rect area = spot.area().grown(frame);
        auto isOn = [&](const Vertex& corner) { return area.has(corner.on * float(size)); };
        if (std::ranges::none_of(shown, isOn)) continue;
        if (spot.stayed) {  // not again, since the room above it lies idle
            missed.insert(key);
            continue;
        }
        spot.stayed = true;
        spots[key] = spot;
        for (int x = int(area.x); x < int(area.right()); x += column)
            filled[x / column] = std::max(filled[x / column], int(area.bottom()));
    }
}

// Places each picture where its lower edge ends highest. Its spot lies within its frame, which is that wide.
Spot Page::keep(uint64_t key, const Bitmap& framed, int frame, Spot spot) {
    if (!framed.w) return spots[key] = {};  // there is no such picture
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
    spot.x = uint16_t(x + frame), spot.y = uint16_t(lowest + frame);
    spot.w = uint16_t(framed.w - 2 * frame), spot.h = uint16_t(framed.h - 2 * frame);
    return spots[key] = spot;
}

// Only the part that isn't empty, which saves a quarter of the page. `room` is what lies around the picture.
Page::Ready Page::ready(Bitmap bitmap, Toning toning, float room) {
    if (!bitmap.w) return {};
    if (toning != Toning::plain) bitmap = changed(std::move(bitmap), toning);
    Area seen = seenPart(bitmap, 1);  // scaling half covers the pixels beside it
    float w = float(bitmap.w) - 2 * room, h = float(bitmap.h) - 2 * room;
    return {framed(cutOut(bitmap, seen), 1),
            {(float(seen.x) - room) / w, (float(seen.y) - room) / h, float(seen.w) / w, float(seen.h) / h}};
}

Spot Page::picture(Picture name, Toning toning, float height, Step step) {
    if (step.motion != Motion::still) return stepOf(name, toning, height, step);
    Point natural = sizeOf(name);
    constexpr int most = 5;
    int halvings = std::clamp(int(std::floor(std::log2(natural.y / std::max(height, 1.0f)) + 0.2f)), 0, most);
    auto sized = [&](int times) { return keyOf(ofPicture, name.id, 0, uint64_t(toning), times); };
    uint64_t key = sized(halvings);
    if (auto known = spots.find(key); known != spots.end()) return known->second;
    if (full) return {};  // or each tile of a large ground would unpack it again
    Ready made;
    if (patient && isLarge(name) && !missed.erase(key)) {
        auto [job, isNew] = underway.try_emplace(key);
        if (isNew)
            job->second = std::async(background, [called = nameOf(name), toning, halvings] {
                return std::vector{ready(halved(unpackPicture(called), halvings), toning)};
            });
        if (job->second.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) {
            for (int times = 0; times <= most; times++)  // one that grows stays in the size that is there
                if (auto known = spots.find(sized(times)); known != spots.end()) return known->second;
            return {};
        }
        made = std::move(job->second.get()[0]);
        underway.erase(job);
    }
    if (!made.framed.w) made = ready(halved(loadPicture(name), halvings), toning);
    return keep(key, made.framed, frame, {.seen = made.seen});
}

Spot Page::stepOf(Picture name, Toning toning, float height, Step step) {
    // In steps of the root of two, since eight frames take much room. Who leaps or pulses passes through several sizes:
    // one that is there already will do.
    float large = sizeOf(name).y / std::clamp(height, 9.0f, 296.0f);
    int shrunk = std::max(0, int(std::floor(std::log2(large) * 2 + 0.4f)));
    auto key = [&](int size, int number) {
        return keyOf(ofStep, name.id, uint64_t(step.motion) << 4 | uint64_t(number), uint64_t(toning), size + 1);
    };
    for (int size : {shrunk, shrunk + 1, shrunk - 1})
        if (auto known = spots.find(key(size, step.number)); known != spots.end()) return known->second;
    if (full) return {};
    // All at once and in the background: one after the other they would flicker, and a new horde would be felt.
    auto [job, isNew] = underway.try_emplace(key(shrunk, 0));
    if (isNew)
        job->second = std::async(patient ? background : std::launch::deferred, [called = nameOf(name), toning, shrunk,
                                                                                motion = step.motion] {
            Bitmap picture = halved(unpackPicture(called), shrunk / 2);
            float scale = shrunk % 2 ? std::sqrt(0.5f) : 1;
            std::vector<Ready> steps(Step::count);
            for (uint8_t i = 0; i < Step::count && picture.w; i++)
                steps[i] = ready(bent(picture, scale, {motion, i}), toning, Step::room * float(picture.h) * scale);
            return steps;
        });
    if (job->second.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) return {};
    std::vector<Ready> steps = job->second.get();
    underway.erase(job);
    for (int i = 0; const Ready& made : steps) keep(key(shrunk, i++), made.framed, frame, {.seen = made.seen});
    return spots[key(shrunk, step.number)];
}

Spot Page::glyph(FontFile file, char32_t code, int size, float outline) {
    uint64_t key = keyOf(ofGlyph, code, uint64_t(file), size, uint64_t(outline * 4));
    if (auto known = spots.find(key); known != spots.end()) return known->second;
    TTF_Font* font = openFont(file);
    if (!font || TTF_SetFontSize(font, size) != 0) return {};
    SDL_Surface* drawn = TTF_RenderGlyph32_Blended(font, code, {255, 255, 255, 255});
    if (!drawn) return spots[key] = {};
    int room = int(std::ceil(outline)), bearing = 0;
    TTF_GlyphMetrics32(font, code, &bearing, nullptr, nullptr, nullptr, nullptr);
    Bitmap glyph(drawn->w + 2 * room, drawn->h + 2 * room);
    for (int y = 0; y < drawn->h; y++)
        for (int x = 0; x < drawn->w; x++) {
            uint8_t a = static_cast<uint8_t*>(drawn->pixels)[y * drawn->pitch + x * 4 + 3];
            glyph.at(x + room, y + room) = {a, a, a, a};
        }
    SDL_FreeSurface(drawn);
    if (outline > 0) glyph = rimmed(glyph, outline, white);
    Area seen = seenPart(glyph, 0);
    int pen = room + std::max(-bearing, 0);  // where it stands in the drawing
    return keep(key, framed(cutOut(glyph, seen)), 1,
                {.left = int16_t(seen.x - pen), .top = int16_t(seen.y - room - TTF_FontAscent(font))});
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
    return keep(key, framed(bitmap), 1);
}
