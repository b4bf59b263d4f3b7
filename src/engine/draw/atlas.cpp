#include "engine/draw/atlas.hpp"

#include <deque>
#include <string>
#include <unordered_map>

namespace {
struct Names {
    std::deque<std::string> all{""};  // never moves, so the map's keys are views into it
    std::unordered_map<std::string_view, uint16_t> ids{{"", 0}};
};
Names& names() {
    static Names known;
    return known;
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
    ids.emplace(all.back(), uint16_t(all.size() - 1));
    return {uint16_t(all.size() - 1)};
}

std::string_view nameOf(Picture picture) { return names().all[picture.id]; }
