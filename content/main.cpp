// Makes the data that the game loads, except pictures and music: pack <content folder> <output folder>
// It also lists all emoji of the content, so that none has to be named by hand for the program `paint`.
#include <cstdio>
#include <set>

#include "config/store/msgpack.hpp"
#include "content/sounds/sounds.hpp"
#include "content/tables/tables.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/files.hpp"
#include "engine/draw/font.hpp"
#include "engine/draw/pictures.hpp"

namespace fs = std::filesystem;

namespace {
std::string emojiIn(const fs::path& folder) {
    std::set<std::string_view> found;
    for (auto& file : fs::recursive_directory_iterator(folder)) {
        if (!file.is_regular_file()) continue;
        std::string text = readFile(file.path().string()).value_or("");
        for (std::string_view rest = text; !rest.empty();)
            if (Sign sign = nextSign(rest); sign.emoji) found.insert(nameOf(pictureOf(sign.bytes)));
    }
    std::string lines;
    for (std::string_view emoji : found) lines.append(emoji) += '\n';
    return lines;
}
}  // namespace

int main(int count, char** words) {
    if (count != 3) {
        std::fprintf(stderr, "pack <content folder> <output folder>\n");
        return 2;
    }
    fs::path content = words[1], output = words[2];
    fs::remove_all(output / "ui");  // or a template that is gone would hide that something still asks for it
    fs::create_directories(output);
    fs::copy(content / "ui", output / "ui");
    fs::copy(content / "battle" / "battle.txt", output / "battle.txt", fs::copy_options::overwrite_existing);
    for (auto file : {"settings.json", "senswords.txt", "NameList.txt", "Privacy.html"})
        fs::copy(content / file, output, fs::copy_options::overwrite_existing);
    makeSounds(output / "sounds");

    GameConfigData tables;
    designTables(tables);
    if (!writeFile((output / "Client.msgp").string(), gzipped(pack(tables)))) return 1;

    // An unchanged list keeps its time, and so nothing is painted anew.
    std::string list = (output / "emoji").string(), emoji = emojiIn(content);
    return readFile(list) == emoji || writeFile(list, emoji) ? 0 : 1;
}
