#include "battle/templates.hpp"

#include <algorithm>
#include <map>

#include "battle/entities/roles.hpp"
#include "battle/entities/world/effects.hpp"
#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/draw/sheet.hpp"
#include "foundation/enums.hpp"

namespace {
std::map<std::string, Prefab, std::less<>> all;
std::map<std::string, Vec3, std::less<>> places;  // of signs: offsets from the entities that carry them

const Prefab* find(std::string_view name) {
    auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}

struct Reader {
    int line = 0;
    void fault(std::string_view what, std::string_view word) const {
        logError("battle.txt:", line, ": ", what, " ", word);
    }

    static std::optional<uint32_t> layersOf(std::string_view names) {
        static constexpr std::pair<std::string_view, uint32_t> known[] = {{"heroes", layer::heroes},
                                                                          {"monsters", layer::monsters},
                                                                          {"heroBullets", layer::heroBullets},
                                                                          {"monsterBullets", layer::monsterBullets},
                                                                          {"walls", layer::walls}};
        uint32_t bits = 0;
        for (std::string_view name : split(names, ',')) {
            auto layer = std::ranges::find(known, name, &std::pair<std::string_view, uint32_t>::first);
            if (layer == std::end(known)) return {};
            bits |= layer->second;
        }
        return bits;
    }
    static bool motion(std::string_view word, Sheet& look) {
        static constexpr std::pair<std::string_view, Motion> known[] = {
            {"still", Motion::still},     {"walker", Motion::walker}, {"flyer", Motion::flyer},
            {"floater", Motion::floater}, {"slider", Motion::slider}, {"hopper", Motion::hopper},
            {"spin", Motion::spin},       {"pulse", Motion::pulse},   {"flame", Motion::flame},
            {"burst", Motion::burst},     {"drop", Motion::drop},     {"strike", Motion::strike},
            {"rise", Motion::rise},       {"grow", Motion::grow}};
        for (auto [name, value] : known)
            if (name == word) return look.motion = value, true;
        return false;
    }

    bool flag(std::string_view word, Sheet& look, Collider& body) const {
        if (word == "glowing") return look.glowing = true;
        if (word == "lies") return look.lies = true;
        if (word == "yields") return look.yields = true;
        if (word == "once") return look.once = true;
        if (word == "solid") return body.solid = true;
        if (word == "trigger") return body.solid = false, true;
        if (word == "listens") return body.listens = true;
        if (word == "hearsAll") return body.listens = body.hearsAll = true;
        return motion(word, look);
    }
    // False for an unknown key, and for a value that can't be read.
    static bool value(std::string_view key, std::string_view text, Sheet& look, Collider& body, Vec3& place) {
        auto take = [](auto& into, auto read) {
            if (read) into = *read;
            return read.has_value();
        };
        if (key == "layers") return take(body.layers, layersOf(text));
        if (key == "mask") return take(body.mask, layersOf(text));
        if (key == "tint") return take(look.tint, readColor(text));
        static constexpr std::pair<std::string_view, float Sheet::*> looks[] = {
            {"size", &Sheet::size},     {"speed", &Sheet::speed}, {"beam", &Sheet::beam},
            {"shadow", &Sheet::shadow}, {"depth", &Sheet::depth}, {"light", &Sheet::light}};
        static constexpr std::pair<std::string_view, float Collider::*> bodies[] = {{"r", &Collider::radius},
                                                                                    {"mass", &Collider::mass},
                                                                                    {"w", &Collider::halfWidth},
                                                                                    {"h", &Collider::halfHeight}};
        auto amount = readNumber<float>(text);
        for (auto [name, member] : looks)
            if (name == key) return take(look.*member, amount);
        for (auto [name, member] : bodies)
            if (name == key) return take(body.*member, amount);
        return (key == "x" && take(place.x, amount)) || (key == "y" && take(place.y, amount));
    }

    // "monster_1101 : monster 🦋 flyer size=0.8 r=0.3"
    struct Thing {
        Prefab made;
        Vec3 place;          // offset from its carrier or parent
        bool rides = false;  // a sign: some entity carries it
    };
    Thing thing(std::string_view words) const {
        Thing thing;
        auto& [made, place, rides] = thing;
        Sheet look;
        Collider body;
        bool touches = false;
        for (std::string_view word : split(words, ' ')) {
            if (word.empty() || word == ":") continue;
            if (const Prefab* base = find(word)) {
                made = *base;
                if (Sheet* of = made.find<Sheet>()) look = *of;
                if (Collider* of = made.find<Collider>()) body = *of, touches = true;
                if (auto of = places.find(word); of != places.end()) place = of->second, rides = true;
                continue;
            }
            if (word == "rides") {
                rides = true;
                continue;
            }
            std::string_view text = word, key = cut(text, '=');
            touches |= key == "r" || key == "w";
            if (key == "frames") {
                Frames frames;
                look.columns = 0;
                for (std::string_view picture : split(text, ','))
                    if (look.columns < frames.pictures.size()) frames.pictures[look.columns++] = pictureOf(picture);
                look.picture = frames.pictures[0];
                made.with(frames);
                continue;
            }
            if (auto seconds = readNumber<float>(text); seconds && key == "lasts") {
                made.with(EffectDeletData{*seconds});
                continue;
            }
            if (text.data() ? value(key, text, look, body, place) : flag(word, look, body)) continue;
            if (text.data() || word.find_first_not_of("abcdefghijklmnopqrstuvwxyz") == word.npos)
                fault("means nothing:", word);
            else
                look.picture = pictureOf(word);
        }
        made.with(Transform{}).with(look);
        if (touches) made.with(body);
        return thing;
    }
};
}  // namespace

void loadTemplates(std::string_view text) {
    all.clear();
    places.clear();
    Reader reader;
    Prefab* parent = nullptr;
    for (std::string_view line : split(text, '\n')) {
        reader.line++;
        std::string_view words = trim(line);
        if (words.empty() || words.starts_with('#')) continue;
        if (line.starts_with(' ')) {  // a child of the last one
            auto [made, place, rides] = reader.thing(words);
            if (parent)
                parent->child(made, {.pos = place});
            else
                reader.fault("a child without a parent:", words);
            continue;
        }
        std::string name(cut(words, ' '));
        auto [made, place, rides] = reader.thing(words);
        if (rides)
            places[name] = place;
        else if (place)
            reader.fault("has a place, but rides on nobody:", name);
        parent = &(all[name] = made);
    }
}

const Prefab& Templates::operator[](std::string_view name) const {
    if (const Prefab* found = find(name)) return *found;
    logWarning("no battle template ", name);
    static const Prefab nothing;
    all.emplace(name, nothing);  // so that it is logged only once
    return nothing;
}

Vec3 Templates::placeOf(std::string_view name) const {
    auto found = places.find(name);
    return found == places.end() ? Vec3{} : found->second;
}

const Prefab& Templates::numbered(std::string_view kind, int id) const {
    if (const Prefab* found = find(join(kind, id))) return *found;
    static constexpr std::pair<std::string_view, std::string_view> fallbacks[] = {
        {"monster_", "monster_1100"}, {"player", "player1"}, {"pet", "pet1"},           {"skill", "skillEmpty"},
        {"flash", "flash"},           {"Map", "Map1001"},    {"Element", "emptyEntity"}};
    for (auto [name, fallback] : fallbacks)
        if (name == kind) return (*this)[fallback];
    return (*this)[join(kind, id)];
}
