/*
 * Turns template text into a tree of controls in two passes. The first cuts the text into lines
 * nested by indentation and sets declarations of colours, styles and pieces aside. The second
 * makes nodes from the lines that remain: it expands counts and pieces, then applies the words to
 * a style in the order they stand. A Reader begins with a copy of the theme's declarations, so a
 * template can replace them for itself. Code that can't read a line throws Fault; `guarded` turns
 * that into an entry of `faults`, and the work goes on with the next line.
 */
#include "engine/ui/template.hpp"

#include <algorithm>
#include <map>

#include "engine/core/contains.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/values.hpp"

namespace {
using View = std::string_view;
template <class T>
using ByName = std::map<std::string, T, std::less<>>;
using Values = ByName<std::string>;  // what $text, $pic, $n … stand for

// All words after a control's kind are keys with values; most have a shorter form.
struct Word {
    std::string key, value;
};
using Words = std::vector<Word>;

// `file` only points at the name the caller gave, which must live as long as the line. The theme's
// lines, kept for good in its pieces, point at a literal.
struct Line {
    View file;
    int number, indent;
    std::string kind;
    Words words;
    std::vector<Line> below;
};

struct Declared {
    ByName<Words> styles;
    ByName<Line> pieces;
    Palette colors;
};

struct Kind {
    View name;
    Flow flow = Flow::over;
    Acts acts = Acts::nothing;
};
constexpr Kind kinds[] = {
    // clang-format off
    {"over"}, {"text"}, {"img"}, {"bar"},
    {"row", Flow::row}, {"col", Flow::col}, {"grid", Flow::grid}, {"scroll", Flow::col, Acts::scroll},
    {"toggle", Flow::over, Acts::toggle}, {"slider", Flow::over, Acts::slider}, {"choice", Flow::over, Acts::choice},
    {"field", Flow::over, Acts::field}, {"stick", Flow::over, Acts::stick},
    // clang-format on
};

// Drops quotes wherever they stand, not just at the ends; a backslash followed by n becomes a line
// break.
std::string unquoted(View text) {
    std::string words(text);
    std::erase(words, '"');
    for (size_t at; (at = words.find("\\n")) != words.npos;) words.replace(at, 2, "\n");
    return words;
}

Word wordOf(View text) {
    // The order of the tests matters: "a=b" in quotes is text, not a key, and a word that is a
    // flag can't serve as a plain name. The text must not be empty. So `Star gap=4 grow` reads as
    // name=Star, gap=4, grow=1.
    size_t equals = text.find('=');
    if (text[0] == '"') return {"text", unquoted(text)};
    if (text[0] == '.') return {"style", std::string(text.substr(1))};
    if (equals != text.npos) return {std::string(text.substr(0, equals)), unquoted(text.substr(equals + 1))};
    if (text == "float") return {"at", "fill"};
    if (text == "grow") return {"grow", "1"};
    if (isFlag(text)) return {std::string(text), "yes"};
    return {uint8_t(text[0]) >= 0x80 ? "pic" : "name", std::string(text)};
}

// Splits the text at spaces, but not within quotes.
Line lineOf(View text) {
    Line line{};
    while (!text.empty()) {
        size_t end = 0;
        for (bool quoted = false; end < text.size() && (quoted || text[end] != ' '); end++)
            if (text[end] == '"') quoted = !quoted;
        // An odd number of quotes means that the part ran on to the end of the line.
        if (View part = text.substr(0, end); std::ranges::count(part, '"') % 2)
            throw Fault{"a \" is missing"};
        else if (line.kind.empty())
            line.kind = part;
        else if (!part.empty())
            line.words.push_back(wordOf(part));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return line;
}

// Replaces every $name in a text with what `use` gives for it.
template <class Use>
std::string replaceNames(std::string text, Use&& use) {
    for (size_t at = 0; (at = text.find('$', at)) != text.npos;) {
        size_t end = at + 1;
        while (end < text.size() && isalpha(uint8_t(text[end]))) end++;
        std::string value = use(View(text).substr(at + 1, end - at - 1));
        text.replace(at, end - at, value);
        // Goes on behind the inserted value, so a $ in that stays as it is. A name ends at the
        // first sign that is no letter: with n=3, "$n/9" gives "3/9".
        at += value.size();
    }
    return text;
}

// Fills values, not keys. A name without a value becomes empty.
Words filled(Words words, const Values& values) {
    for (auto& word : words)
        word.value = replaceNames(std::move(word.value), [&](View name) {
            auto value = values.find(name);
            return value == values.end() ? std::string() : value->second;
        });
    return words;
}

bool mentions(const Line& line, View name) {
    bool found = false;
    for (auto& word : line.words)
        replaceNames(word.value, [&](View other) {
            found |= other == name;
            return std::string();
        });
    return found || std::ranges::any_of(line.below, [&](const Line& below) { return mentions(below, name); });
}

// Removes the first word with the key; empty if there is none. A second call finds a repeated key.
std::string take(Words& words, View key) {
    auto found = std::ranges::find(words, key, &Word::key);
    if (found == words.end()) return {};
    std::string value = found->value;
    words.erase(found);
    return value;
}

class Reader {
public:
    explicit Reader(const Declared& known) : known(known) {}

    Declared known;
    std::optional<int> order;  // of the window
    Faults faults;

    // Takes over the declarations and hands back the lines with controls.
    std::vector<Line> read(View file, View text) {
        // Its indent of -1 is below that of a real line, so the search for a parent ends here at
        // the latest.
        Line all{.indent = -1};
        std::vector<Line*> open{&all};
        for (int number = 1; !text.empty(); number++) {
            View line = cut(text, '\n');
            size_t indent = line.find_first_not_of(' ');
            if (indent == line.npos || line[indent] == '#') continue;
            guarded({file, number}, [&] {
                Line next = lineOf(line.substr(indent));
                next.file = file, next.number = number, next.indent = int(indent);
                while (open.back()->indent >= next.indent) open.pop_back();
                auto& siblings = open.back()->below;
                // With indents 0, 4, 2 the third line falls back to the first as its parent, whose
                // children stand at 4: a fault.
                if (!siblings.empty() && siblings[0].indent != next.indent)
                    throw Fault{"indented like nothing above it"};
                // This may move the siblings in memory. The pointers in `open` stay good, since
                // the loop above has dropped those to siblings, and the parent stays where it is.
                siblings.push_back(std::move(next));
                open.push_back(&siblings.back());
            });
        }
        // Declarations count at the outermost level. They are taken out before building starts, so
        // a control may use a piece that is declared further down.
        std::erase_if(all.below, [&](Line& line) { return declare(line); });
        return std::move(all.below);
    }

    void build(const std::vector<Line>& lines, Node& under, const Values& values) {
        for (auto& line : lines) guarded(line, [&] { repeat(line, under, values); });
    }

private:
    // A line can use a piece that uses another piece: together they make one control, with all their words and lines.
    struct Plan {
        const Kind* kind;
        Words words;
        // Groups of lines, each with the values for its $names: those of a piece see what the
        // piece was given, those written below its use see the values around the use. The pointers
        // lead into the lines that were read and into `known.pieces`, which must not change while
        // building.
        std::vector<std::pair<const std::vector<Line>*, Values>> below;
    };

    template <class Do>
    void guarded(const Line& line, Do&& work) {
        try {
            work();
        } catch (const Fault& fault) {
            std::string text = join(line.file, ":", line.number, ": ", fault.what);
            // A line built many times, by a count or a piece, is reported once.
            if (!contains(faults, text)) faults.push_back(text);
        }
    }

    bool declare(Line& line) {
        auto kind = line.kind == "order"    ? &Reader::declareOrder
                    : line.kind == "colors" ? &Reader::declareColors
                    : line.kind == "style"  ? &Reader::declareStyle
                    : line.kind == "piece"  ? &Reader::declarePiece
                                            : nullptr;
        if (kind) guarded(line, [&] { (this->*kind)(line); });
        // True even after a fault, so that a broken declaration isn't built as a control.
        return kind;
    }
    void declareOrder(Line& line) { order = number<int>(take(line.words, "name")); }
    void declareColors(Line& line) {
        for (auto& [color, value] : line.words) {
            auto read = readColor(value);
            if (!read) throw Fault{"'" + value + "' is no #rrggbb"};
            known.colors.insert_or_assign(color, *read);
        }
    }
    // Tries the words on a throwaway style, so that a wrong one is reported here and not where the
    // style is used. The words are kept, not the result: they must lay over what a control has set
    // before. A style named among them must be known by then.
    void declareStyle(Line& line) {
        std::string name = take(line.words, "name");
        Control nobody;
        Style trial;
        for (auto& word : line.words) apply(nobody, trial, word);
        known.styles.insert_or_assign(name, line.words);
    }
    void declarePiece(Line& line) {  // from now on an ordinary line
        std::string name = take(line.words, "name");
        // "piece Card kind=col gap=8" is kept under Card as "col gap=8", with the lines below it.
        line.kind = take(line.words, "kind");
        known.pieces.insert_or_assign(name, std::move(line));
    }

    // "star1..9" makes nine, with $n as the number.
    void repeat(const Line& line, Node& under, const Values& values) {
        auto* name = itemWith(line.words, "name", &Word::key);
        size_t dots = name ? name->value.find("..") : View::npos;
        if (dots == View::npos) return make(line, under, values);
        // In "star1..9" the digits before the dots go off the stem, which leaves "star", 1 and 9.
        // One count makes at most 1000 controls.
        View text = name->value, stem = text.substr(0, dots);
        while (!stem.empty() && isdigit(uint8_t(stem.back()))) stem.remove_suffix(1);
        auto first = readNumber<int>(text.substr(stem.size(), dots - stem.size()));
        auto last = readNumber<int>(text.substr(dots + 2));
        if (!first || !last || *first < 0 || *last < *first || *last > *first + 999)
            throw Fault{"'" + std::string(text) + "' counts nothing"};
        Line one = line;
        Values numbered = values;
        for (int n = *first; n <= *last; n++) {
            numbered["n"] = std::to_string(n);
            one.words[size_t(name - &line.words[0])].value = join(stem, n);
            make(one, under, numbered);
        }
    }

    void make(const Line& line, Node& under, const Values& values) {
        if (line.kind == "set" || line.kind == "copy") return change(line, under, values);
        Plan plan = planOf(line, values);
        std::string name = take(plan.words, "name");
        if (std::string second = take(plan.words, "name"); !second.empty())
            throw Fault{"two names, '" + name + "' and '" + second + "'"};
        Node* parent = &under;
        // "A/B/C" goes into A, then B, and leaves C as the name. A step that isn't there yet is
        // added.
        for (size_t slash; (slash = name.find('/')) != name.npos; name.erase(0, slash + 1)) {
            std::string step = name.substr(0, slash);
            auto* above = itemThat(parent->children, [&](auto& child) { return child->name == step; });
            parent = above ? above->get() : &parent->add(step);
        }
        Node& node = parent->add(name);
        auto [kind, flow, acts] = *plan.kind;
        Style style{.flow = flow, .acts = acts, .plain = acts == Acts::field};
        for (auto& word : plan.words) apply(node.control, style, word);
        // Must come before the style is stored, as it moves parts of it to the content. The lines
        // below are then built in the content.
        Node& inside = acts == Acts::scroll ? openScroll(node, style) : node;
        node.control.style = std::make_shared<Style>(style);
        node.active = !style.popsUp && !style.isRow;
        for (auto& [lines, inner] : plan.below) build(*lines, inside, inner);
        // Comes after the style and the children, because it shows the value in On and Off, Fill
        // or Label.
        if (acts == Acts::toggle || acts == Acts::slider || acts == Acts::choice) setValue(node, node.control.value);
        if (style.isRow) moveInto(*parent->parent, node);
    }

    Plan planOf(const Line& line, const Values& values, int depth = 0) {
        Words words = filled(line.words, values);
        // The end of the recursion. A kind goes before a piece of the same name.
        if (auto* kind = itemWith(kinds, line.kind, &Kind::name)) return {kind, words, {{&line.below, values}}};
        auto piece = known.pieces.find(line.kind);
        if (piece == known.pieces.end()) throw Fault{"no kind or piece '" + line.kind + "'"};
        if (depth > 20) throw Fault{"a piece within itself"};
        // A word whose key the piece mentions as $key goes inside, the others stay on the control.
        // If Card holds a text "$cost", then "Card cost=5 gap=8" shows 5 and sets the gap. The
        // values start empty: an $n from outside must be handed on as n=$n.
        Values inner;
        std::erase_if(words, [&](const Word& word) {
            bool goesInside = mentions(piece->second, word.key);
            if (goesInside) inner[word.key] = word.value;
            return goesInside;
        });
        Plan plan = planOf(piece->second, inner, depth + 1);
        // The words of the use come after those of the piece and so win.
        plan.words.insert(plan.words.end(), words.begin(), words.end());
        plan.below.emplace_back(&line.below, values);
        return plan;
    }

    // "set" changes a control that is there, "copy" first adds a row that it copies from a prototype.
    void change(const Line& line, Node& under, const Values& values) {
        Words words = filled(line.words, values);
        std::string path = take(words, "name");
        Obj there = Obj(under).find(path);
        if (!there || path.empty()) throw Fault{"no control '" + path + "'"};
        Node& node = *(line.kind == "copy" ? Obj(under).add(path) : there).node();
        // Styles are shared, so it changes a copy and gives the control that.
        Style style = *node.control.style;
        for (auto& word : words) apply(node.control, style, word);
        if (style.popsUp != node.control.style->popsUp) node.active = !style.popsUp;
        node.control.style = std::make_shared<Style>(style);
        build(line.below, node, values);
    }

    void apply(Control& c, Style& style, const Word& word) {
        auto& [key, value] = word;
        // clang-format off
        if (key == "style") applyStyles(c, style, value);
        else if (key == "text") c.words = value;
        else if (key == "pic") c.picture = pictureOf(value);
        else if (key == "blink") c.blink = pictureOf(value);
        else if (key == "frames") c.picture = readFrames(style, value);
        else if (key == "value") c.value = number<float>(value);
        else if (key == "amount") c.amount = number<float>(value);
        else if (!set(style, key, value, known.colors)) throw Fault{"no key '" + key + "'"};
        // clang-format on
    }

    static Picture readFrames(Style& style, View names) {
        style.frames.clear();
        for (View name : split(names, ',')) style.frames.push_back(pictureOf(name));
        return style.frames[0];
    }

    // "a.b" lays b over a. A style stands for its words at that place: what follows it on the line
    // wins.
    void applyStyles(Control& c, Style& style, View names) {
        while (!names.empty()) {
            View name = cut(names, '.');
            auto named = known.styles.find(name);
            if (named == known.styles.end()) throw Fault{"no style '" + std::string(name) + "'"};
            for (auto& word : named->second) apply(c, style, word);
        }
    }

    // The scroll view itself is the frame; its layout is that of Viewport/Content.
    Node& openScroll(Node& node, Style& frame) {
        Style window, content;
        // The room around the children moves to the content and scrolls with it; the frame keeps
        // just the edge of its box free.
        content.before = frame.before, content.after = frame.after;
        frame.before = frame.after = {frame.box.edge, frame.box.edge};
        content.gap = frame.gap, content.pack = frame.pack, content.cols = frame.cols;
        content.flow = frame.across ? Flow::row : frame.cols != Style::single ? Flow::grid : Flow::col;
        frame.flow = Flow::over;
        window.clips = true;
        content.inFlow = false, content.scrolls = true;
        // The bool is the index: 0, the width, for a view that scrolls up and down, and 1, the
        // height, for one that runs to the side.
        content.fills[frame.across] = true;
        Node& viewport = node.add("Viewport");
        viewport.control.style = std::make_shared<Style>(window);
        Node& inside = viewport.add("Content");
        inside.control.style = std::make_shared<Style>(content);
        return inside;
    }
};

std::optional<std::string> packed(View name) { return readFile(packedFile(join("ui/", name, ".ui"))); }

void log(const Faults& faults) {
    for (auto& fault : faults) logError(fault);
}

// What all templates share.
const Declared& theme() {
    // Read once, at the first use. Lines that aren't declarations are reported, not built.
    static const Declared known = [] {
        Reader reader{{}};
        auto text = packed("theme");
        for (auto& line : reader.read("theme", text.value_or("")))
            reader.faults.push_back(join("theme:", line.number, ": only colors, styles and pieces stand here"));
        if (!text) reader.faults.push_back("no theme for the windows");
        log(reader.faults);
        return reader.known;
    }();
    return known;
}
}  // namespace

Faults build(std::string_view file, std::string_view text, Obj under) {
    Reader reader(theme());
    if (!under) return {};
    reader.build(reader.read(file, text), *under.node(), {});
    if (reader.order) under.order(*reader.order);
    return reader.faults;
}

std::shared_ptr<const Style> themeStyle(std::string_view name) {
    static ByName<std::shared_ptr<const Style>> made;
    auto known = made.find(name);
    if (known == made.end()) {
        // Builds a single control with the style under a throwaway root. The shared pointer keeps
        // the style when that is destroyed. A name that failed is remembered as null, so its fault
        // is logged once.
        Obj trial = makeRoot("");
        Faults faults = build("style", join("over .", name), trial);
        log(faults);
        known = made.emplace(name, faults.empty() ? trial.child(0).node()->control.style : nullptr).first;
        trial.destroy();
    }
    return known->second;
}

std::optional<Color> themeColor(std::string_view name) {
    auto known = theme().colors.find(name);
    return known == theme().colors.end() ? readColor(name) : known->second;
}

Obj makeWindow(std::string_view name) {
    auto text = packed(name);
    if (!text) return logError("no template ", name), Obj();
    Obj root = makeRoot(std::string(name));
    log(build(name, *text, root));
    return root;
}
