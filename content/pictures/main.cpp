// Paints all pictures of the game:
//     paint <file with the names of emoji> <output file>
// Or only some, side by side on the lobby's blue, to look at them; a number is the height of those that follow:
//     build/release/paint sheet.png 300 Hero_1_Big 🏮 60 Hero_1_Big 🏮
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <span>
#include <sstream>
#include <thread>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"
#include "engine/core/files.hpp"
#include "engine/draw/pictures.hpp"

namespace {
// Each thread takes the next free number and fills just that place of the list, so the result
// keeps the order of `pictures` whichever thread finishes first. The list has its full length
// beforehand, since growing it would move places that others write to.
std::vector<std::pair<std::string, Bitmap>> painted(const Pictures& pictures) {
    std::vector<std::pair<std::string, Bitmap>> all(pictures.size());
    std::atomic<size_t> next = 0;
    // hardware_concurrency may give 0 when the number of cores is unknown; one painter is started
    // then.
    std::vector<std::jthread> painters(std::max(1u, std::thread::hardware_concurrency()));
    for (std::jthread& painter : painters)
        painter = std::jthread([&] {
            for (size_t i; (i = next++) < all.size();) all[i] = {pictures[i].first, pictures[i].second()};
        });
    // Destroying a jthread joins it. Without this the list could be returned while painters still
    // write to it.
    painters.clear();
    return all;
}

Art sheet(std::span<char*> words) {
    // The keys are views of the names in `all`, which has to stay unchanged while they are in use.
    std::map<std::string_view, std::function<Bitmap()>> known;
    Pictures all = allPictures({});
    for (auto& [name, paint] : all) known[name] = paint;
    struct Place {
        int x, y, size;
        Bitmap picture;
    };
    std::vector<Place> places;
    int x = 0, y = 0, size = 296, wide = 0, high = 0;
    for (std::string_view word : words) {
        // Words come from the command line and end with a zero, as atoi needs. Text that doesn't
        // start with a number gives 0 and is taken for a name.
        if (int number = std::atoi(word.data()); number > 0) {
            size = number, x = 0, y = high;
            continue;
        }
        // At 296 five pictures fit in a row and end at 1480; the sixth would end at 1776, so it
        // starts a new row below everything placed so far.
        if (x + size > 1600) x = 0, y = high;
        std::string_view name = nameOf(pictureOf(word));
        places.push_back({x, y, size, known.contains(name) ? known[name]() : emojiBitmap(name)});
        x += size;
        wide = std::max(wide, x), high = std::max(high, y + size);
    }
    Art art(high, float(wide) / float(high));
    art.paint(box(99, 99, 0), "2a3450");
    // From pixels at the upper left to Art's coordinates, which have their origin in the middle
    // and half the height as unit: of two pictures of 296 side by side, the left one gets x = (0 +
    // 296 - 592) / 296 = -1. A picture wider than high is shrunk until its width fits its square.
    for (auto& [left, top, side, picture] : places)
        art.over(Art(side).picture(picture, {.size = float(picture.h) / float(std::max(picture.w, picture.h))}),
                 float(2 * left + side - wide) / float(high), float(2 * top + side - high) / float(high));
    return art;
}
}  // namespace

int main(int count, char** words) {
    if (count < 3) {
        std::fprintf(stderr, "paint <emoji> <pictures>, or paint <sheet.png> <name…>\n");
        return 2;
    }
    if (std::string_view(words[1]).ends_with(".png")) {
        savePng(words[1], sheet({words + 2, words + count}));
        return 0;
    }
    // The set drops names that occur twice. A list that can't be read counts as empty, and then
    // the game's own things are still painted.
    std::set<std::string> emoji;
    std::istringstream names(readFile(words[1]).value_or(""));
    for (std::string name; names >> name;) emoji.insert(name);
    return savePictures(words[2], painted(allPictures(emoji))) ? 0 : 1;
}
