/*
 * Gives names small numbers and finds the pixels behind them. The name table grows whenever a new
 * name is asked for, while the table of packed pictures is built once, at its first use, from a
 * mapped file. Loading goes from number to name, then to the packed pixels, then to the emoji of
 * that name, and last to a question mark. The saving function writes the same records that the
 * reading loop expects.
 */
#include "engine/draw/pictures.hpp"

#include <cstring>
#include <deque>
#include <unordered_map>

#include "engine/core/compress.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/draw/bitmap.hpp"

namespace {
struct Names {
    std::deque<std::string> all{""};  // never moves, so the map's keys are views into it
    std::unordered_map<std::string_view, uint16_t> ids{{"", 0}};
};
Names& names() {
    static Names known;
    return known;
}

// Each picture in the file: this header, its name, its packed pixels. They are unpacked when first seen.
struct Header {
    uint16_t nameSize, w, h, unused;
    uint32_t packedSize;
};
struct Packed {
    Header header;
    std::string_view pixels;
};

const std::unordered_map<std::string_view, Packed>& packedPictures() {
    static const auto all = [] {
        std::string_view file = mappedFile(packedFile("pictures")), rest = file;
        std::unordered_map<std::string_view, Packed> found;
        for (Header header; rest.size() >= sizeof header;) {
            // Copied, because names and packed pixels of any length come before it, so a header
            // may start at an unaligned address.
            std::memcpy(&header, rest.data(), sizeof header);
            // The sum is made in size_t, since 32 bits could wrap. A record that is cut off ends
            // the loop with bytes left over, which brings the warning; the pictures before it stay
            // usable.
            if (rest.size() - sizeof header < size_t(header.nameSize) + header.packedSize) break;
            rest.remove_prefix(sizeof header);
            // Name and pixels are views into the mapping, not copies. Of two records with the same
            // name the later one counts.
            found[rest.substr(0, header.nameSize)] = {header, rest.substr(header.nameSize, header.packedSize)};
            rest.remove_prefix(header.nameSize + header.packedSize);
        }
        if (file.empty() || !rest.empty()) logWarning("pictures: the file is missing or cut off");
        return found;
    }();
    return all;
}

const Packed* packed(std::string_view name) {
    auto& all = packedPictures();
    auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}
}  // namespace

Picture pictureOf(std::string_view name) {
    // Emoji come with or without the variation selector U+FE0F. Names never contain it.
    constexpr std::string_view colourForm = "\xEF\xB8\x8F";
    if (size_t at = name.find(colourForm); at != name.npos)
        return pictureOf(std::string(name.substr(0, at)).append(name.substr(at + colourForm.size())));
    auto& [all, ids] = names();
    if (auto known = ids.find(name); known != ids.end()) return {known->second};
    all.emplace_back(name);
    // The key must view the stored copy, as the caller's characters may be a temporary's. The
    // first new name gets 1, because "" already has 0.
    ids.emplace(all.back(), uint16_t(all.size() - 1));
    return {uint16_t(all.size() - 1)};
}

std::string_view nameOf(Picture picture) { return names().all[picture.id]; }

bool isThere(Picture picture) { return packed(nameOf(picture)) || emojiBitmap(nameOf(picture)).w; }

Point sizeOf(Picture picture) {
    const Packed* found = packed(nameOf(picture));
    return found ? Point{float(found->header.w), float(found->header.h)} : Point{emojiSize, emojiSize};
}

// Takes a name, not a number, and so stays clear of the name table, which grows without a lock.
Bitmap unpackPicture(std::string_view name) {
    const Packed* found = packed(name);
    if (!found) return {};
    Bitmap bitmap(found->header.w, found->header.h);
    return inflateInto(std::as_writable_bytes(std::span(bitmap.pixels)), found->pixels) ? bitmap : Bitmap();
}

Bitmap loadPicture(Picture picture) {
    if (Bitmap bitmap = unpackPicture(nameOf(picture)); bitmap.w) return bitmap;
    if (Bitmap emoji = emojiBitmap(nameOf(picture)); emoji.w) return emoji;
    logWarning("picture missing: ", nameOf(picture));
    return emojiBitmap("❓");
}

bool savePictures(const std::string& path, const std::vector<std::pair<std::string, Bitmap>>& all) {
    std::string file;
    for (auto& [name, bitmap] : all) {
        auto bytes = std::as_bytes(std::span(bitmap.pixels));
        std::string pixels = deflated({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        Header header{uint16_t(name.size()), uint16_t(bitmap.w), uint16_t(bitmap.h), 0, uint32_t(pixels.size())};
        file.append(reinterpret_cast<const char*>(&header), sizeof header).append(name).append(pixels);
    }
    return writeFile(path, file);  // a game that runs keeps the old one
}
