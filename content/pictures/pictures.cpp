#include "content/pictures/pictures.hpp"

#include <map>
#include <mutex>

#include "engine/draw/batch.hpp"
#include "engine/draw/pictures.hpp"

namespace {
struct Thing {
    std::function<Bitmap()> paint;
    std::once_flag painted;
    Bitmap picture;
};

std::map<std::string, Thing, std::less<>>& things() {
    static auto& all = *new std::map<std::string, Thing, std::less<>>;
    static std::once_flag listed;
    std::call_once(listed, [] {
        Pictures rows;
        smallThings(rows);
        for (auto& [name, paint] : rows) all[std::string(nameOf(pictureOf(name)))].paint = paint;
    });
    return all;
}
}  // namespace

Bitmap bare(std::string_view name) {
    static std::mutex names;  // and the font, which serve one thread at a time
    std::unique_lock lock(names);
    auto thing = things().find(nameOf(pictureOf(name)));
    if (thing == things().end()) return bareEmoji(name);
    lock.unlock();
    auto& [paint, painted, picture] = thing->second;
    std::call_once(painted, [&] { picture = paint(); });
    return picture;
}

Pictures allPictures(const std::set<std::string>& emoji) {
    std::set<std::string> names = emoji;
    for (auto& [name, thing] : things()) names.insert(name);
    Pictures all;
    for (const std::string& name : names)
        all.emplace_back(name, [name] {
            Bitmap picture = bare(name);
            return rimmed(picture, 0.035f * float(picture.h), bark);
        });
    fightPictures(all);
    groundPictures(all);
    figurePictures(all);
    itemPictures(all);
    scenePictures(all);
    return all;
}
