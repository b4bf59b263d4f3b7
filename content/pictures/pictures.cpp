#include "content/pictures/pictures.hpp"

#include <fstream>
#include <iterator>
#include <set>

#include "engine/draw/font.hpp"
#include "engine/draw/pictures.hpp"

namespace {
// Finds all emoji in templates, tables and code, so that none has to be listed by hand.
std::set<std::string> emojiIn(const std::filesystem::path& folder) {
    std::set<std::string> found;
    for (auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (!file.is_regular_file()) continue;
        std::ifstream stream(file.path(), std::ios::binary);
        std::string text(std::istreambuf_iterator<char>(stream), {});
        for (std::string_view rest = text; !rest.empty();)
            if (Sign sign = nextSign(rest); sign.emoji) found.emplace(nameOf(pictureOf(sign.bytes)));
    }
    return found;
}
}  // namespace

Pictures allPictures(const std::filesystem::path& content) {
    Pictures all;
    for (const std::string& emoji : emojiIn(content)) all.emplace_back(emoji, emojiBitmap(emoji));
    fightPictures(all);
    groundPictures(all);
    figurePictures(all);
    itemPictures(all);
    scenePictures(all);
    return all;
}
