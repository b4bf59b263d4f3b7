/*
 * Works on bitmaps in memory: trims empty margins, halves the size, lays a contour beneath a
 * picture, draws emoji and writes PNG files. seenPart finds the area that cutOut copies, and
 * emojiBitmap hands the drawing of bareEmoji to rimmed. Input bitmaps stay as they are, and the
 * result is a new one. Colours are premultiplied by alpha, so averages and overlays can treat each
 * channel alone.
 */
#include "engine/draw/bitmap.hpp"

#include <png.h>

#include <algorithm>
#include <cmath>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/draw/batch.hpp"
#include "engine/draw/typeface.hpp"

Area seenPart(const Bitmap& bitmap, int border) {
    // Colour without alpha counts as something too, since such a pixel adds light.
    auto empty = [&](int x, int y, int across, int down) {
        for (; x < bitmap.w && y < bitmap.h; x += across, y += down)
            if (Color c = bitmap.at(x, y); c.r | c.g | c.b | c.a) return false;
        return true;
    };
    // Rows come first: once one with something in it is found, that pixel also stops the three
    // loops after it, so they need no bounds.
    int left = 0, top = 0, right = bitmap.w, bottom = bitmap.h;
    while (top < bottom && empty(0, top, 1, 0)) top++;
    if (top == bottom) return {0, 0, 1, 1};
    while (empty(0, bottom - 1, 1, 0)) bottom--;
    while (empty(left, top, 0, 1)) left++;
    while (empty(right - 1, top, 0, 1)) right--;
    left = std::max(left - border, 0), top = std::max(top - border, 0);
    right = std::min(right + border, bitmap.w), bottom = std::min(bottom + border, bitmap.h);
    return {left, top, right - left, bottom - top};
}

Bitmap cutOut(const Bitmap& from, Area part) {
    Bitmap cut(part.w, part.h);
    for (int y = 0; y < cut.h; y++)
        std::copy_n(&from.pixels[size_t(part.y + y) * from.w + part.x], cut.w, &cut.at(0, y));
    return cut;
}

// A missing neighbour still counts as one of four: of 5 columns the third pixel takes only the
// last one, and 255 in both its rows becomes 128.
Bitmap halved(const Bitmap& big) {
    Bitmap half((big.w + 1) / 2, (big.h + 1) / 2);
    for (int y = 0; y < half.h; y++) {
        // Past the right or lower border there is nothing.
        int below = 2 * y + 1 < big.h, whole = big.w / 2;
        // Without a row below, the second pointer repeats the first to stay within the pixels, and
        // its sum is multiplied by 0.
        const Color* rows[] = {&big.pixels[size_t(2 * y) * big.w], &big.pixels[size_t(2 * y + below) * big.w]};
        for (int x = 0; x < half.w; x++) {
            int beside = x < whole;
            auto mean = [&](uint8_t Color::*part) {
                auto both = [&](const Color* row) { return row[2 * x].*part + beside * row[2 * x + beside].*part; };
                return uint8_t((both(rows[0]) + below * both(rows[1]) + 2) / 4);
            };
            half.at(x, y) = {mean(&Color::r), mean(&Color::g), mean(&Color::b), mean(&Color::a)};
        }
    }
    return half;
}

Bitmap rimmed(const Bitmap& picture, float width, Color color) {
    // A disc is stamped on every pixel of the border, sixteen pixels at once.
    constexpr int step = 16;
    // The contour of an emoji is 5.18 wide: reach 6, side 13, and 16 columns, since rows are
    // padded to whole steps.
    int reach = int(std::ceil(width)), side = 2 * reach + 1, columns = (side + step - 1) / step * step;
    std::vector<uint8_t> disc(size_t(side) * columns);
    for (int y = 0; y < side; y++)
        for (int x = 0; x < side; x++) {
            // Coverage fades within one pixel at the edge: with width 5.18 a pixel 5 away gets
            // 0.68, one 6 away nothing.
            float depth = width + 0.5f - std::hypot(float(x - reach), float(y - reach));
            disc[size_t(y) * columns + x] = uint8_t(std::clamp(depth, 0.0f, 1.0f) * 255);
        }

    // Room for a whole padded disc at the last pixel. Everything in cover lies shifted right and
    // down by reach.
    int wide = picture.w + columns, high = picture.h + side;
    std::vector<uint8_t> cover(size_t(wide) * high);
    auto alpha = [&](int x, int y) {
        return x < 0 || y < 0 || x >= picture.w || y >= picture.h ? 0 : picture.at(x, y).a;
    };
    for (int y = 0; y < picture.h; y++)
        for (int x = 0; x < picture.w; x++) {
            int own = alpha(x, y);
            // Only the border can reach outside.
            if (!own ||
                (alpha(x - 1, y) == 255 && alpha(x + 1, y) == 255 && alpha(x, y - 1) == 255 && alpha(x, y + 1) == 255))
                continue;
            for (int row = 0; row < side; row++)
                for (int part = 0; part < columns; part += step) {
                    uint8_t* to = &cover[size_t(y + row) * wide + x + part];
                    const uint8_t* from = &disc[size_t(row) * columns + part];
                    // Discs overlap, so the strongest value counts; a sum would overflow the byte.
                    for (int i = 0; i < step; i++) to[i] = std::max(to[i], uint8_t(from[i] * own >> 8));
                }
        }
    Bitmap all = picture;
    for (size_t i = 0; i < all.pixels.size(); i++) {
        Color& c = all.pixels[i];
        // The rim shows only where the picture lets it through: under alpha 255 this is 0 and the
        // pixel stays as it was.
        int below = cover[(i / picture.w + reach) * wide + i % picture.w + reach] * (255 - c.a) / 255;
        auto over = [below](uint8_t top, uint8_t rim) { return uint8_t(top + rim * below / 255); };
        c = {over(c.r, color.r), over(c.g, color.g), over(c.b, color.b), over(c.a, 255)};
    }
    return all;
}

Bitmap bareEmoji(std::string_view emoji) {
    TTF_Font* font = openFont(FontFile::emoji);
    if (std::string_view rest = emoji; !font || !TTF_GlyphIsProvided32(font, nextSign(rest).code) || !rest.empty())
        return {};
    SDL_Surface* drawn = TTF_RenderUTF8_Blended(font, std::string(emoji).c_str(), {255, 255, 255, 255});
    if (!drawn) return {};
    Bitmap picture(emojiSize, emojiSize);
    // The font has one size, 136 x 128. A joined emoji that it lacks comes as two, of which the first is kept.
    int left = (emojiSize - std::min(drawn->w, 136)) / 2, top = (emojiSize - drawn->h) / 2;
    // A drawing taller than the square is cut above and below. At the sides at least 6 pixels stay
    // free, which the contour needs.
    for (int y = std::max(0, -top); y < std::min(drawn->h, emojiSize - top); y++)
        for (int x = 0; x < std::min(drawn->w, 136); x++) {
            uint32_t argb = reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(drawn->pixels) + y * drawn->pitch)[x];
            uint32_t a = argb >> 24;
            auto part = [&](int shift) { return uint8_t((argb >> shift & 255) * a / 255); };
            picture.at(left + x, top + y) = {part(16), part(8), part(0), uint8_t(a)};
        }
    SDL_FreeSurface(drawn);
    return picture;
}

// An empty bitmap passes through rimmed unchanged, so its width of 0 still tells of the failure.
Bitmap emojiBitmap(std::string_view emoji) { return rimmed(bareEmoji(emoji), emojiSize * 0.035f, bark); }

void savePng(const std::string& path, const Bitmap& picture) {
    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = png_uint_32(picture.w),
                    .height = png_uint_32(picture.h),
                    .format = PNG_FORMAT_RGBA};
    // An upper bound, so that one call is enough; afterwards size holds the bytes really used.
    std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = file.size();
    if (!png_image_write_to_memory(&image, file.data(), &size, false, picture.pixels.data(), 0, nullptr))
        return logError("can't write ", path, ": ", image.message);
    file.resize(size);
    writeFile(path, file);
}
