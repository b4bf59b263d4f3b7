/*
 * Gathers the painters of all families in one table and keeps each thing's picture once it is
 * painted. bare looks a name up there, paints the thing on first use and falls back to the font.
 * allPictures puts a contour around what bare gives and adds the composed pictures. Several
 * threads may paint at once: a mutex guards names and font, a flag in each thing its painting.
 */
#include "content/pictures/pictures.hpp"

#include <map>
#include <mutex>
#include <utility>

#include "content/pictures/art.hpp"
#include "engine/draw/pictures.hpp"

namespace {
// Things of one family have a contour of the same width.
constexpr struct {
    void (*rows)(Pictures&);
    float contour;
} families[] = {
    {heads, 0.07f},     {beastHeads, 0.07f}, {animals, 0.06f},   {spirits, 0.06f},   {bosses, 0.05f},
    {figures, 0.05f},   {regalia, 0.07f},    {treasures, 0.07f}, {household, 0.07f}, {buildings, 0.05f},
    {equipment, 0.07f}, {nature, 0.06f},     {tools, 0.07f},     {symbols, 0.07f},
};

struct Thing {
    std::function<Bitmap()> paint;
    float contour;
    std::once_flag painted;
    Bitmap picture;
};

std::map<std::string, Thing, std::less<>>& things() {
    // Left on the heap on purpose of lifetime: it is never destroyed, and a map doesn't move its
    // entries, so pointers to things stay valid.
    static auto& all = *new std::map<std::string, Thing, std::less<>>;
    static std::once_flag listed;
    std::call_once(listed, [] {
        for (auto [family, contour] : families) {
            Pictures rows;
            family(rows);
            for (auto& [name, paint] : rows) {
                // Names are brought into one form first, as bare does when it searches. If two
                // families have the same name, the later one wins.
                Thing& thing = all[std::string(nameOf(pictureOf(name)))];
                thing.paint = paint, thing.contour = contour;
            }
        }
    });
    return all;
}
}  // namespace

Bitmap bare(std::string_view name) {
    static std::mutex names;                            // and the font, which serve one thread at a time
    static thread_local const Thing* inside = nullptr;  // what is being painted: there its name is the font's emoji
    std::unique_lock lock(names);
    auto thing = things().find(nameOf(pictureOf(name)));
    // A thing may use the font's emoji of its own name. Without this test it would wait for its
    // own painting to end.
    if (thing == things().end() || &thing->second == inside) return bareEmoji(name);
    // Painters call bare for other things, and this mutex can't be locked twice by one thread.
    lock.unlock();
    Thing& found = thing->second;
    std::call_once(found.painted, [&] {
        // Just the innermost thing is remembered, and put back afterwards. Two things therefore
        // must not be composed of each other.
        const Thing* around = std::exchange(inside, &found);
        found.picture = found.paint();
        inside = around;
    });
    return found.picture;
}

Pictures allPictures(const std::set<std::string>& emoji) {
    std::map<std::string, float> contours;
    // The default width for emoji from the font; the next line replaces it for names that are
    // things.
    for (const std::string& name : emoji) contours[name] = 0.07f;
    for (auto& [name, thing] : things()) contours[name] = thing.contour;
    Pictures all;
    for (auto& [name, contour] : contours)
        all.emplace_back(name, [name, contour] { return Art(bare(name)).rim(contour); });
    fightPictures(all);
    groundPictures(all);
    itemPictures(all);
    scenePictures(all);
    spiritTreePictures(all);
    return all;
}
