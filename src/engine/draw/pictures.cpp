#include "engine/draw/pictures.hpp"

#include <zlib.h>

#include <cstring>
#include <fstream>
#include <unordered_map>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"

namespace {
// Each picture in the file: this header, its name, its packed pixels. They are unpacked when first seen.
struct Header {
    uint16_t nameSize, w, h, unused;
    uint32_t packedSize;
};
struct Packed {
    Header header;
    const char* pixels;
};

const std::unordered_map<std::string_view, Packed>& packedPictures() {
    static std::string file;
    static const auto all = [] {
        file = readFile(GetStreamingPath() + "pictures").value_or("");
        std::unordered_map<std::string_view, Packed> found;
        size_t at = 0;
        for (Header header; file.size() - at >= sizeof header;) {
            std::memcpy(&header, &file[at], sizeof header);
            at += sizeof header;
            if (file.size() - at < size_t(header.nameSize) + header.packedSize) break;
            found[{&file[at], header.nameSize}] = {header, &file[at] + header.nameSize};
            at += header.nameSize + header.packedSize;
        }
        if (file.empty() || at != file.size()) logWarning("pictures: the file is missing or cut off");
        return found;
    }();
    return all;
}

const Packed* packed(Picture picture) {
    auto& all = packedPictures();
    auto found = all.find(nameOf(picture));
    return found == all.end() ? nullptr : &found->second;
}
}  // namespace

Point sizeOf(Picture picture) {
    const Packed* found = packed(picture);
    return found ? Point{float(found->header.w), float(found->header.h)} : Point{emojiSize, emojiSize};
}

Bitmap loadPicture(Picture picture) {
    if (const Packed* found = packed(picture)) {
        Bitmap bitmap(found->header.w, found->header.h);
        uLongf size = bitmap.pixels.size() * sizeof(Color);
        auto target = reinterpret_cast<Bytef*>(bitmap.pixels.data());
        if (uncompress(target, &size, reinterpret_cast<const Bytef*>(found->pixels), found->header.packedSize) == Z_OK)
            return bitmap;
    }
    if (Bitmap emoji = emojiBitmap(nameOf(picture)); emoji.w) return emoji;
    logWarning("picture missing: ", nameOf(picture));
    return emojiBitmap("❓");
}

void savePictures(const std::string& path, const std::vector<std::pair<std::string, Bitmap>>& all) {
    std::ofstream file(path, std::ios::binary);
    for (auto& [name, bitmap] : all) {
        uLong size = bitmap.pixels.size() * sizeof(Color);
        uLongf packedSize = compressBound(size);
        std::string pixels(packedSize, '\0');
        compress(reinterpret_cast<Bytef*>(pixels.data()), &packedSize,
                 reinterpret_cast<const Bytef*>(bitmap.pixels.data()), size);
        Header header{uint16_t(name.size()), uint16_t(bitmap.w), uint16_t(bitmap.h), 0, uint32_t(packedSize)};
        file.write(reinterpret_cast<const char*>(&header), sizeof header);
        file << name;
        file.write(pixels.data(), packedSize);
    }
}
