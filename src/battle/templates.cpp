/*
 * Turns the text of battle.txt into prefabs by name and hands them out. loadTemplates empties both
 * maps, then feeds the words of a line to a Thing, which gathers look, body and offset and joins
 * them into a Prefab at the end of the line. A word that already names a template copies it, so a
 * base must stand above the lines that use it. Lookups read the same maps, and operator[] adds an
 * entry for a missing name. A new load destroys the prefabs behind references handed out before.
 */
#include "battle/templates.hpp"

#include <algorithm>
#include <map>

#include "battle/entities/world/effects.hpp"
#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/draw/sheet.hpp"

namespace {
// std::map leaves its entries where they are when others are added, so pointers from find() and
// the parent pointer in loadTemplates stay valid until the map is cleared.
std::map<std::string, Prefab, std::less<>> all;
std::map<std::string, Vec3, std::less<>> places;  // of signs: offsets from the entities that carry them

const Prefab* find(std::string_view name) {
    auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}

// False when there was nothing to read.
template <class T, class Read>
bool store(T& into, const std::optional<Read>& read) {
    // A failed read leaves the earlier value in place, and the false result gets the word logged.
    if (read) into = T(*read);
    return read.has_value();
}

// What is read of one line: "monster_1101 monster Moth flyer size=0.8 r=0.3"
struct Thing {
    Prefab made;  // without its look and body until the end of the line
    Sheet look;
    Collider body;
    bool touches = false;  // has a body
    Vec3 place;            // offset from its carrier or parent
    bool rides = false;    // a sign: some entity carries it

    // False when the word means nothing.
    bool take(std::string_view word) {
        std::string_view text = word, key = cut(text, '=');
        // Template names are tried first, so they win over flags, motions and pictures spelled the
        // same. A base overwrites the look, so words that change it belong after the base.
        if (const Prefab* base = find(word)) return begin(word, *base), true;
        if (text.data()) return set(key, text);
        if (flag(word)) return true;
        // Lowercase letters alone must name a motion, so a misspelt flag is reported; "Moth" has a
        // capital and is taken as a picture.
        if (word.find_first_not_of("abcdefghijklmnopqrstuvwxyz") == word.npos)
            return store(look.motion, named<Motion>(word));
        look.picture = pictureOf(word);
        return true;
    }
    Prefab whole() {
        // Look and body were edited outside made, so they go in last. Without touches the values
        // collected in body are dropped here.
        made.with(Transform{}).with(look);
        if (touches) made.with(body);
        return made;
    }

private:
    void begin(std::string_view name, const Prefab& base) {
        made = base;
        if (const Sheet* its = base.find<Sheet>()) look = *its;
        if (const Collider* its = base.find<Collider>()) body = *its, touches = true;
        if (auto its = places.find(name); its != places.end()) place = its->second, rides = true;
    }
    bool flag(std::string_view word) {
        if (word == "lies") return look.lies = true;
        if (word == "flat") return look.flat = true;
        if (word == "yields") return look.yields = true;
        if (word == "once") return look.once = true;
        if (word == "rides") return rides = true;
        if (word == "solid") return body.solid = true;
        // The assignment itself yields false, so the comma supplies the true that marks the word
        // as understood.
        if (word == "trigger") return body.solid = false, true;
        if (word == "listens") return body.listens = true;
        if (word == "hearsAll") return body.listens = body.hearsAll = true;
        return false;
    }
    // False for an unknown key, and for a value that can't be read.
    bool set(std::string_view key, std::string_view text) {
        if (key == "frames") return takeTurns(split(text, ',')), true;
        if (key == "layers") return store(body.layers, named<Layer>(text));
        if (key == "mask") return store(body.mask, named<Layer>(text));
        if (key == "tint") return store(look.tint, readColor(text));
        auto amount = readNumber<float>(text);
        if (key == "x") return store(place.x, amount);
        if (key == "y") return store(place.y, amount);
        if (key == "lasts") return made.with(EffectDeletData{amount.value_or(0)}), amount.has_value();
        static constexpr std::pair<std::string_view, float Sheet::*> looks[] = {
            {"size", &Sheet::size},     {"speed", &Sheet::speed}, {"beam", &Sheet::beam},
            {"shadow", &Sheet::shadow}, {"depth", &Sheet::depth}, {"rim", &Sheet::rim}};
        static constexpr std::pair<std::string_view, float Collider::*> bodies[] = {{"r", &Collider::radius},
                                                                                    {"mass", &Collider::mass},
                                                                                    {"w", &Collider::halfWidth},
                                                                                    {"h", &Collider::halfHeight}};
        for (auto [name, member] : looks)
            if (name == key) return store(look.*member, amount);
        // A radius or a width gives the thing a body; mass, h or solid alone leave touches as it
        // was.
        touches |= key == "r" || key == "w";
        for (auto [name, member] : bodies)
            if (name == key) return store(body.*member, amount);
        return false;
    }
    void takeTurns(const std::vector<std::string_view>& pictures) {
        Frames frames;
        // Pictures beyond the room in Frames are ignored, and the first one also becomes the
        // picture of the look.
        look.columns = uint8_t(std::min(pictures.size(), frames.pictures.size()));
        for (int i = 0; i < look.columns; i++) frames.pictures[i] = pictureOf(pictures[i]);
        look.picture = frames.pictures[0];
        made.with(frames);
    }
};
}  // namespace

void loadTemplates(std::string_view text) {
    all.clear();
    places.clear();
    int number = 0;
    auto fault = [&](std::string_view what, std::string_view word) {
        logError("battle.txt:", number, ": ", what, " ", word);
    };
    Prefab* parent = nullptr;
    for (std::string_view line : split(text, '\n')) {
        number++;
        std::string_view words = trim(line);
        if (words.empty() || words.starts_with('#')) continue;
        // Tested on the untrimmed line, since trim takes the indent away. A child has no name, so
        // its first word stays among the words to read.
        bool child = line.starts_with(' ');  // of the last one
        std::string name(child ? "" : cut(words, ' '));
        Thing thing;
        for (std::string_view word : split(words, ' '))
            if (!word.empty() && !thing.take(word)) fault("means nothing:", word);
        if (child) {
            if (parent)
                parent->child(thing.whole(), {.pos = thing.place});
            else
                fault("a child without a parent:", words);
            continue;
        }
        if (thing.rides)
            places[name] = thing.place;
        else if (thing.place)
            fault("has a place, but rides on nobody:", name);
        // A name that comes twice is replaced, so the later line wins and the children that follow
        // go to it.
        parent = &(all[name] = thing.whole());
    }
}

const Prefab& Templates::operator[](std::string_view name) const {
    if (const Prefab* found = find(name)) return *found;
    logWarning("no battle template ", name);
    // Returned itself on the first miss; later calls find its copy in the map, until a reload
    // clears that and the name is logged again.
    static const Prefab nothing = Prefab().with(Transform{}).with(Sheet{});
    all.emplace(name, nothing);  // so that it is logged only once
    return nothing;
}

Vec3 Templates::placeOf(std::string_view name) const {
    auto found = places.find(name);
    return found == places.end() ? Vec3{} : found->second;
}

// With no "monster_1234", numbered("monster_", 1234) gives "monster_1100" without a warning. The
// kind must equal a listed one in full; others go through operator[], which logs the joined name.
const Prefab& Templates::numbered(std::string_view kind, int id) const {
    if (const Prefab* found = find(join(kind, id))) return *found;
    static constexpr std::pair<std::string_view, std::string_view> fallbacks[] = {
        {"monster_", "monster_1100"}, {"player", "player1"}, {"pet", "pet1"},           {"skill", "skillEmpty"},
        {"flash", "flash"},           {"Map", "Map1001"},    {"Element", "emptyEntity"}};
    for (auto [name, fallback] : fallbacks)
        if (name == kind) return (*this)[fallback];
    return (*this)[join(kind, id)];
}
