#include "engine/ui/template.hpp"

#include <algorithm>
#include <charconv>
#include <map>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/values.hpp"

namespace {
using View = std::string_view;
using Tokens = std::vector<std::string>;
using Values = std::map<std::string, std::string, std::less<>>;  // what $text, $pic, $n … stand for

struct Line {
    const std::string* file;
    int number, indent;
    Tokens tokens;
    std::vector<Line> below;
};

struct Declared {
    std::map<std::string, Tokens, std::less<>> styles;
    std::map<std::string, Line, std::less<>> pieces;
    Palette colors;
};

const std::string* fileName(View name) {
    static std::map<std::string, int> all;  // lives on with the pieces that come from it
    return &all.try_emplace(std::string(name)).first->first;
}

// Parts between spaces; what stands in quotes stays together.
Tokens tokensOf(View text) {
    Tokens all;
    bool quoted = false, fresh = true;
    for (char c : text) {
        if (c == '"') quoted = !quoted;
        if (c == ' ' && !quoted) {
            fresh = true;
        } else {
            if (fresh) all.emplace_back();
            fresh = false;
            all.back() += c;
        }
    }
    if (quoted) throw Fault{"a \" is missing"};
    return all;
}

std::string unquoted(View text) {
    if (text.size() < 2 || text.front() != '"' || text.back() != '"') return std::string(text);
    std::string words(text.substr(1, text.size() - 2));
    for (size_t at = 0; (at = words.find("\\n", at)) != words.npos;) words.replace(at, 2, "\n");
    return words;
}

bool mentions(const Line& line, View name) {
    for (auto& token : line.tokens)
        for (size_t at = token.find('$'); at != token.npos; at = token.find('$', at + 1))
            if (View(token).substr(at + 1).starts_with(name)) return true;
    return std::ranges::any_of(line.below, [&](const Line& below) { return mentions(below, name); });
}

struct Kind {
    View name;
    Flow flow = Flow::over;
    Acts acts = Acts::nothing;
};
constexpr Kind kinds[] = {
    {"over"},
    {"text"},
    {"img"},
    {"bar"},
    {"row", Flow::row},
    {"col", Flow::col},
    {"grid", Flow::grid},
    {"scroll", Flow::col, Acts::scroll},
    {"toggle", Flow::over, Acts::toggle},
    {"slider", Flow::over, Acts::slider},
    {"choice", Flow::over, Acts::choice},
    {"field", Flow::over, Acts::field},
    {"stick", Flow::over, Acts::stick},
};
const Kind* kindOf(View name) {
    auto kind = std::ranges::find(kinds, name, &Kind::name);
    return kind == std::end(kinds) ? nullptr : kind;
}

// A flag stands for a key and its value.
std::string meaningOf(View flag) {
    if (flag == "float") return "at=fill";
    if (flag == "grow") return "grow=1";
    for (View yes :
         {"hidden", "proto", "across", "clip", "solid", "press", "slides", "fit", "plain", "masked", "lines"})
        if (flag == yes) return std::string(flag) + "=yes";
    return {};
}

enum class Part { words, styles, value, flag, picture, name };
Part partOf(View token) {
    if (token[0] == '"') return Part::words;
    if (token[0] == '.') return Part::styles;
    if (token.find('=') != token.npos) return Part::value;
    if (!meaningOf(token).empty()) return Part::flag;
    return uint8_t(token[0]) >= 0x80 ? Part::picture : Part::name;
}

// Puts values in place of $text, $pic, $n …; what has none becomes empty.
Tokens filled(Tokens tokens, const Values& values) {
    for (auto& token : tokens)
        for (size_t at = 0; (at = token.find('$', at)) != token.npos;) {
            size_t end = at + 1;
            while (end < token.size() && isalpha(token[end])) end++;
            auto value = values.find(View(token).substr(at + 1, end - at - 1));
            View text = value == values.end() ? View() : View(value->second);
            token.replace(at, end - at, text);
            at += text.size();
        }
    return tokens;
}

Node* childOf(Node& node, View name) {
    for (auto& child : node.children)
        if (child->name == name) return child.get();
    return nullptr;
}

class Reader {
public:
    explicit Reader(const Declared& known) : known(known) {}

    Declared known;
    std::optional<int> order;  // of the window
    Faults faults;

    // Takes over the declarations and hands back the lines with controls.
    std::vector<Line> read(const std::string* file, View text) {
        Line all{file, 0, -1, {}, {}};
        std::vector<Line*> open{&all};
        for (int number = 1; !text.empty(); number++) {
            size_t end = std::min(text.find('\n'), text.size());
            View line = text.substr(0, end);
            text.remove_prefix(std::min(end + 1, text.size()));
            size_t indent = line.find_first_not_of(' ');
            if (indent == line.npos || line[indent] == '#') continue;
            Line next{file, number, int(indent), {}, {}};
            guarded(next, [&] {
                next.tokens = tokensOf(line.substr(indent));
                while (open.back()->indent >= next.indent) open.pop_back();
                auto& siblings = open.back()->below;
                if (!siblings.empty() && siblings[0].indent != next.indent)
                    throw Fault{"indented like nothing above it"};
                siblings.push_back(std::move(next));
                open.push_back(&siblings.back());
            });
        }
        std::erase_if(all.below, [&](Line& line) { return declare(line); });
        return std::move(all.below);
    }

    void build(const std::vector<Line>& lines, Node& under, const Values& values) {
        for (auto& line : lines) guarded(line, [&] { repeat(line, under, values); });
    }

private:
    // A control in the making.
    struct Making {
        Control& control;
        Style style;
        bool active = true, across = false, prototype = false;
    };
    // A piece called by a piece called by a line: one control with all their tokens and all their lines below.
    struct Plan {
        const Kind* kind;
        Tokens tokens;
        std::vector<std::pair<const std::vector<Line>*, Values>> below;
    };

    template <class Do>
    void guarded(const Line& line, Do&& work) {
        try {
            work();
        } catch (const Fault& fault) {
            std::string text = *line.file + ":" + std::to_string(line.number) + ": " + fault.what;
            if (std::ranges::find(faults, text) == faults.end()) faults.push_back(text);
        }
    }

    bool declare(Line& line) {
        Tokens& tokens = line.tokens;
        std::string what = tokens[0];
        if (what != "colors" && what != "style" && what != "piece" && what != "order") return false;
        guarded(line, [&] {
            if (tokens.size() < 2) throw Fault{"a name is missing"};
            std::string name = tokens[1];
            if (what == "order") {
                order = std::atoi(name.c_str());
            } else if (what == "colors") {
                for (size_t i = 1; i < tokens.size(); i++) {
                    size_t equals = tokens[i].find('=');
                    auto color = equals == View::npos ? std::nullopt : readColor(View(tokens[i]).substr(equals + 1));
                    if (!color) throw Fault{"'" + tokens[i] + "' is no name=#rrggbb"};
                    known.colors.insert_or_assign(tokens[i].substr(0, equals), *color);
                }
            } else if (tokens.erase(tokens.begin(), tokens.begin() + 2); what == "style") {
                Control nobody;
                Making trial{nobody, {}};
                for (auto& token : tokens) apply(trial, token);
                known.styles.insert_or_assign(name, tokens);
            } else {  // from now on an ordinary line
                auto kind = std::ranges::find_if(tokens, [](View token) { return token.starts_with("kind="); });
                std::string first = kind == tokens.end() ? "over" : kind->substr(5);
                if (kind != tokens.end()) tokens.erase(kind);
                tokens.insert(tokens.begin(), first);
                known.pieces.insert_or_assign(name, std::move(line));
            }
        });
        return true;
    }

    // "star1..9" makes nine, with $n as the number.
    void repeat(const Line& line, Node& under, const Values& values) {
        for (size_t i = 1; i < line.tokens.size(); i++) {
            View token = line.tokens[i];
            size_t dots = token.find(".."), start = dots;
            if (dots == token.npos || partOf(token) != Part::name) continue;
            while (start > 0 && isdigit(token[start - 1])) start--;
            int first = -1, last = -1;
            std::from_chars(token.data() + start, token.data() + dots, first);
            std::from_chars(token.data() + dots + 2, token.data() + token.size(), last);
            if (first < 0 || last < first || last > first + 999)
                throw Fault{"'" + std::string(token) + "' counts nothing"};
            Line one = line;
            Values numbered = values;
            for (int n = first; n <= last; n++) {
                numbered["n"] = std::to_string(n);
                one.tokens[i] = std::string(token.substr(0, start)) + numbered["n"];
                make(one, under, numbered);
            }
            return;
        }
        make(line, under, values);
    }

    void make(const Line& line, Node& under, const Values& values) {
        if (line.tokens[0] == "set" || line.tokens[0] == "copy") return change(line, under, values);
        Plan plan = planOf(line, values);
        Node* parent = &under;
        std::string name;
        for (auto& token : plan.tokens)
            if (partOf(token) == Part::name) {
                if (!name.empty()) throw Fault{"two names, '" + name + "' and '" + token + "'"};
                name = token;
            }
        for (size_t slash; (slash = name.find('/')) != name.npos; name.erase(0, slash + 1)) {
            std::string above = name.substr(0, slash);
            Node* there = childOf(*parent, above);
            parent = there ? there : &parent->add(above);
        }
        Node& node = parent->add(name);
        Making made{node.control, {}};
        made.style.flow = plan.kind->flow, made.style.acts = plan.kind->acts;
        made.style.plain = plan.kind->acts == Acts::field;
        for (auto& token : plan.tokens) apply(made, token);
        Node& inside = plan.kind->acts == Acts::scroll ? openScroll(node, made) : node;
        node.control.style = std::make_shared<Style>(made.style);
        node.active = made.active && !made.prototype;
        for (auto& [lines, inner] : plan.below) build(*lines, inside, inner);
        if (Acts acts = plan.kind->acts; acts == Acts::toggle || acts == Acts::slider || acts == Acts::choice)
            setValue(node, node.control.value);
        if (made.prototype) moveInto(*parent->parent, node);
    }

    Plan planOf(const Line& line, const Values& values, int depth = 0) {
        Tokens tokens = filled(line.tokens, values);
        const Kind* kind = kindOf(tokens[0]);
        auto piece = known.pieces.find(tokens[0]);
        tokens.erase(tokens.begin());
        if (kind) return {kind, tokens, {{&line.below, values}}};
        if (piece == known.pieces.end()) throw Fault{"no kind or piece '" + line.tokens[0] + "'"};
        if (depth > 20) throw Fault{"a piece within itself"};
        Values inner;
        std::erase_if(tokens, [&](const std::string& token) {
            Part part = partOf(token);
            size_t equals = part == Part::value ? token.find('=') : token.npos;
            std::string name = part == Part::words ? "text" : part == Part::picture ? "pic" : token.substr(0, equals);
            if (part == Part::name || !mentions(piece->second, name)) return false;
            inner[name] = unquoted(part == Part::value ? token.substr(equals + 1) : token);
            return true;
        });
        Plan plan = planOf(piece->second, inner, depth + 1);
        plan.tokens.insert(plan.tokens.end(), tokens.begin(), tokens.end());
        plan.below.emplace_back(&line.below, values);
        return plan;
    }

    // "set" changes a control that is there, "copy" the next row that it makes of a prototype.
    void change(const Line& line, Node& under, const Values& values) {
        Tokens tokens = filled(line.tokens, values);
        Obj there = tokens.size() > 1 ? Obj(under).find(tokens[1]) : Obj();
        if (!there) throw Fault{"nothing of that name"};
        Node* node = (tokens[0] == "copy" ? Obj(under).add(tokens[1]) : there).node();
        Making made{node->control, *node->control.style, node->active};
        for (size_t i = 2; i < tokens.size(); i++) apply(made, tokens[i]);
        node->control.style = std::make_shared<Style>(made.style);
        node->active = made.active;
        build(line.below, *node, values);
    }

    void apply(Making& made, const std::string& token) {
        switch (partOf(token)) {
            case Part::name:
                return;
            case Part::words:
                made.control.words = unquoted(token);
                return;
            case Part::picture:
                made.control.picture = pictureOf(token);
                return;
            case Part::flag:
                return apply(made, meaningOf(token));
            case Part::styles:
                return applyStyles(made, View(token).substr(1));
            case Part::value:
                break;
        }
        size_t equals = token.find('=');
        View key = View(token).substr(0, equals);
        std::string value = unquoted(View(token).substr(equals + 1));
        if (key == "style") return applyStyles(made, value);
        if (key == "value")
            made.control.value = std::strtof(value.c_str(), nullptr);
        else if (key == "amount")
            made.control.amount = std::strtof(value.c_str(), nullptr);
        else if (key == "text")
            made.control.words = value;
        else if (key == "pic")
            made.control.picture = pictureOf(value);
        else if (key == "hidden")
            made.active = value == "no";
        else if (key == "proto")
            made.prototype = true;
        else if (key == "across")
            made.across = true;
        else if (!set(made.style, key, value, known.colors))
            throw Fault{"no key '" + std::string(key) + "'"};
    }

    void applyStyles(Making& made, View names) {
        while (!names.empty()) {
            size_t dot = std::min(names.find('.'), names.size());
            auto style = known.styles.find(names.substr(0, dot));
            if (style == known.styles.end()) throw Fault{"no style '" + std::string(names.substr(0, dot)) + "'"};
            for (auto& token : style->second) apply(made, token);
            names.remove_prefix(std::min(dot + 1, names.size()));
        }
    }

    // The scroll view itself is the frame; its layout is that of Viewport/Content.
    Node& openScroll(Node& node, Making& made) {
        Style &frame = made.style, window, content;
        for (int i : {0, 1}) {
            content.before[i] = frame.before[i], content.after[i] = frame.after[i];
            frame.before[i] = frame.after[i] = frame.box.edge;
        }
        content.gap = frame.gap, content.pack = frame.pack, content.cols = frame.cols;
        content.flow = made.across ? Flow::row : frame.cols != Style::single ? Flow::grid : Flow::col;
        frame.flow = Flow::over;
        window.clips = true;
        content.inFlow = false;
        content.fills[made.across] = true;
        Node& viewport = node.add("Viewport");
        viewport.control.style = std::make_shared<Style>(window);
        Node& inside = viewport.add("Content");
        inside.control.style = std::make_shared<Style>(content);
        return inside;
    }
};

std::optional<std::string> packed(View name) { return readFile(join(GetStreamingPath(), "ui/", name, ".ui")); }

void log(const Faults& faults) {
    for (auto& fault : faults) logError(fault);
}

// What all templates share.
const Declared& theme() {
    static const Declared known = [] {
        Reader reader{{}};
        auto text = packed("theme");
        for (auto& line : reader.read(fileName("theme"), text.value_or("")))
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
    reader.build(reader.read(fileName(file), text), *under.node(), {});
    if (reader.order) under.order(*reader.order);
    return reader.faults;
}

Obj makeWindow(std::string_view name) {
    auto text = packed(name);
    if (!text) return logError("no template ", name), Obj();
    Obj root = makeRoot(std::string(name));
    log(build(name, *text, root));
    return root;
}
