// Makes all data that the game loads, except music: pack <content folder> <output folder>
#include <cstdio>
#include <fstream>

#include "config/store/msgpack.hpp"
#include "content/pictures/pictures.hpp"
#include "content/sounds/sounds.hpp"
#include "content/tables/tables.hpp"
#include "engine/core/compress.hpp"
#include "engine/draw/pictures.hpp"

namespace fs = std::filesystem;

int main(int count, char** words) {
    if (count != 3) {
        std::fprintf(stderr, "pack <content folder> <output folder>\n");
        return 2;
    }
    fs::path content = words[1], output = words[2];
    fs::create_directories(output / "ui");
    if (fs::exists(content / "ui"))
        fs::copy(content / "ui", output / "ui", fs::copy_options::update_existing | fs::copy_options::recursive);
    fs::copy(content / "battle" / "battle.txt", output / "battle.txt", fs::copy_options::overwrite_existing);
    for (auto file : {"settings.json", "senswords.txt", "NameList.txt", "Privacy.html"})
        fs::copy(content / file, output, fs::copy_options::overwrite_existing);
    savePictures(output / "pictures", allPictures(content));
    makeSounds(output / "sounds");

    GameConfigData tables;
    designTables(tables);
    std::ofstream(output / "Client.msgp", std::ios::binary) << gzipped(pack(tables));
}
