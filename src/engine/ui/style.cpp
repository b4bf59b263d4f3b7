/*
 * Turns the text of a style into fields of Style, one key and value at a time. set looks the key
 * up in two tables: flags hold a pointer to a bool member, keys hold a function that writes one or
 * more fields. Both work on a Value, which splits the text at commas and converts a part when
 * asked for it. An unknown key makes set return false, while a value that can't be read throws a
 * Fault.
 */
#include "engine/ui/style.hpp"

#include <algorithm>

#include "engine/core/text.hpp"

namespace {
// The parts of "12,#ff8a5a/70,bark".
class Value {
public:
    // The parts are views into the text and the palette is kept by reference, so a Value must not
    // outlive either; set makes one for a single call.
    Value(std::string_view text, const Palette& palette) : parts(split(text, ',')), palette(palette) {}
    size_t size() const { return parts.size(); }
    std::string_view word() const { return parts[0]; }
    float number(size_t at = 0) const { return read(part(at)); }
    // A name or "#rrggbb", with "/70" for 70 % of it.
    Color color(size_t at = 0) const {
        std::string_view percent = part(at), name = cut(percent, '/');
        std::optional<Color> found = readColor(name);
        // The palette is asked last and wins, so a name found there counts even if readColor
        // understood it too.
        if (auto known = palette.find(name); known != palette.end()) found = known->second;
        if (!found) throw Fault{"no color '" + std::string(name) + "'"};
        // data() tells a missing percentage from a given one: "bark/70" is faded by 70 / 100 =
        // 0.7, plain "bark" is returned as it is.
        return percent.data() ? found->faded(read(percent) / 100) : *found;
    }
    // The last color is repeated if the second is missing. In a rim of "3,bark" both are part 1,
    // while "3" alone fails in color(1) with too few values.
    Fill fill(size_t at = 0) const { return {color(at), color(std::min(at + 1, size() - 1))}; }
    // Its index among the words.
    int choice(std::initializer_list<std::string_view> words) const {
        std::string all;
        for (auto& known : words) {
            // The index comes from the address, so known must stay a reference. Callers cast it to
            // enums such as Side and Face, so the order of their words matters.
            if (known == word()) return int(&known - words.begin());
            all += (all.empty() ? "" : ", ") + std::string(known);
        }
        throw Fault{"'" + std::string(word()) + "' is none of " + all};
    }
    bool yes() const { return choice({"no", "yes"}); }

private:
    std::string_view part(size_t at) const {
        if (at >= size()) throw Fault{"too few values"};
        return parts[at];
    }
    static float read(std::string_view text) {
        if (auto number = readNumber<float>(text)) return *number;
        throw Fault{"'" + std::string(text) + "' is no number"};
    }
    std::vector<std::string_view> parts;
    const Palette& palette;
};

void pad(Style& s, const Value& v) {
    // Two values serve both sides, four set them apart: "8,4" gives before and after {8, 4},
    // "8,4,2,6" gives after {2, 6}. One or three values throw.
    for (int i = 0; i < 2; i++) s.before[i] = v.number(i), s.after[i] = v.size() > 2 ? v.number(i + 2) : s.before[i];
}

void place(Style& s, const Value& v) {
    struct {
        std::string_view name;
        Point at;
        bool fillsX = false, fillsY = false;
    } places[] = {
        // clang-format off
        {"topleft",    {0, 0}}, {"top",    {.5f, 0}}, {"topright",    {1, 0}}, {"topfill",    {0, 0}, true},
        {"left",     {0, .5f}}, {"mid",  {.5f, .5f}}, {"right",     {1, .5f}}, {"fill",   {.5f, .5f}, true, true},
        {"bottomleft", {0, 1}}, {"bottom", {.5f, 1}}, {"bottomright", {1, 1}}, {"bottomfill", {0, 1}, true},
        // clang-format on
    };
    for (auto& [name, at, fillsX, fillsY] : places)
        if (name == v.word()) {
            // Both fills are written each time, so a later "top" clears what an earlier "fill" has
            // set.
            s.inFlow = false, s.at = at, s.fills[0] = fillsX, s.fills[1] = fillsY;
            return;
        }
    throw Fault{"no place '" + std::string(v.word()) + "'"};
}

// The words of the style text may differ from the members they set: "press" sets yields, "proto"
// sets isRow. isFlag and set both read this table, so a new flag needs just an entry here.
constexpr std::pair<std::string_view, bool Style::*> flags[] = {
    {"hidden", &Style::popsUp}, {"proto", &Style::isRow},       {"across", &Style::across}, {"clip", &Style::clips},
    {"solid", &Style::solid},   {"press", &Style::yields},      {"closes", &Style::closes}, {"slides", &Style::slides},
    {"fit", &Style::fit},       {"plain", &Style::plain},       {"covers", &Style::covers}, {"masked", &Style::masked},
    {"code", &Style::code},     {"mirrored", &Style::mirrored}, {"lines", &Style::lines},   {"silent", &Style::silent},
    {"waits", &Style::waits},
};

using Set = void (*)(Style&, const Value&);
// clang-format off
constexpr std::pair<std::string_view, Set> keys[] = {
    {"w",      [](Style& s, const Value& v) { s.size.x = v.number(); }},
    {"h",      [](Style& s, const Value& v) { s.size.y = v.number(); }},
    {"grow",   [](Style& s, const Value& v) { s.grow = v.number(); }},
    {"gap",    [](Style& s, const Value& v) { s.gap = v.number(); }},
    {"pad",    pad},
    {"x",      [](Style& s, const Value& v) { s.shift.x = v.number(); }},
    {"y",      [](Style& s, const Value& v) { s.shift.y = v.number(); }},
    {"at",     place},
    {"pack",   [](Style& s, const Value& v) { s.pack = v.choice({"start", "center", "end"}) / 2.f; }},
    {"cols",   [](Style& s, const Value& v) { s.cols = v.word() == "fit" ? Style::fitting : int(v.number()); }},
    {"range",  [](Style& s, const Value& v) { s.least = v.number(), s.most = v.number(1), s.step = v.size() > 2 ? v.number(2) : 0; }},
    {"limit",  [](Style& s, const Value& v) { s.limit = int(v.number()); }},
    {"fill",   [](Style& s, const Value& v) { s.box.fill = v.fill(); }},
    {"r",      [](Style& s, const Value& v) { s.box.radius = v.number(); }},
    {"edge",   [](Style& s, const Value& v) { s.box.edge = v.number(), s.box.edgeColor = v.color(1); }},
    {"rim",    [](Style& s, const Value& v) { s.box.rim = v.number(), s.box.rimFill = v.fill(1); }},
    {"lip",    [](Style& s, const Value& v) { s.box.lip = v.number(), s.box.lipFill = v.fill(1); }},
    {"gloss",  [](Style& s, const Value& v) { s.box.gloss = v.number(); }},
    {"shadow", [](Style& s, const Value& v) { s.box.shadow = v.number(); }},
    {"glow",   [](Style& s, const Value& v) { s.box.glow = v.number(), s.box.glowColor = v.color(1); }},
    {"tint",   [](Style& s, const Value& v) { s.tint = v.color(); }},
    {"alpha",  [](Style& s, const Value& v) { s.alpha = v.number(); }},
    {"falling",[](Style& s, const Value& v) { s.falling = int(v.number()), s.fallSpeed = v.number(1); }},
    {"moves",  [](Style& s, const Value& v) { s.moves = Moves(1 + v.choice({"breathes", "rocks", "turns"})); }},
    {"cells",  [](Style& s, const Value& v) { s.cells[0] = std::max(1, int(v.number())), s.cells[1] = std::max(1, int(v.number(1))); }},
    {"pace",   [](Style& s, const Value& v) { s.pace = v.number(); }},
    {"runs",   [](Style& s, const Value& v) { s.runs = {v.number(), v.number(1)}; }},
    {"from",   [](Style& s, const Value& v) { s.from = Side(v.choice({"left", "right", "top", "bottom"})); }},
    {"size",   [](Style& s, const Value& v) { s.letters.size = v.number(); }},
    {"font",   [](Style& s, const Value& v) { s.letters.face = Face(v.choice({"body", "title"})); }},
    {"color",  [](Style& s, const Value& v) { s.letters.color = v.fill(); }},
    {"outline",[](Style& s, const Value& v) { s.letters.outline = v.color(); }},
    {"align",  [](Style& s, const Value& v) { s.align = v.choice({"left", "center", "right"}) / 2.f; }},
    {"lead",   [](Style& s, const Value& v) { s.lead = v.number(); }},
};
// clang-format on
}  // namespace

bool isFlag(std::string_view key) {
    return std::ranges::any_of(flags, [&](auto& flag) { return flag.first == key; });
}

bool set(Style& style, std::string_view key, std::string_view value, const Palette& palette) {
    // Flags come first, so a key of the same name in the other table would never be reached.
    for (auto& [name, flag] : flags)
        if (name == key) return style.*flag = Value(value, palette).yes(), true;
    // Each function reads just the parts it needs and ignores further ones: "w" takes the first of
    // "10,20". For "pack", "center" has index 1 and is stored as 1 / 2.f = 0.5.
    for (auto& [name, apply] : keys)
        if (name == key) return apply(style, Value(value, palette)), true;
    return false;
}
