#include "engine/ui/field.hpp"

#include <algorithm>
#include <utility>

#include "engine/draw/screen.hpp"
#include "engine/link/host.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/place.hpp"
#include "engine/ui/taps.hpp"

namespace {
constexpr std::string_view mask = "●";

Weak<Node> edited;
size_t caret = 0;  // in the words
Point rolled;      // how far the words are moved, so that the caret is seen

size_t before(std::string_view words, size_t at) {
    size_t start = 0;
    for (std::string_view rest = words; !rest.empty() && words.size() - rest.size() < at; nextSign(rest))
        start = words.size() - rest.size();
    return start;
}
size_t after(std::string_view words, size_t at) {
    std::string_view rest = words.substr(at);
    nextSign(rest);
    return words.size() - rest.size();
}

// The game may have set other words since the last key.
std::string* editedWords() {
    Node* node = edited.get();
    if (!node || !visible(*node)) return nullptr;
    caret = std::min(caret, node->control.words.size());
    return &node->control.words;
}

void replace(size_t from, size_t to, std::string_view words) {
    Node& node = *edited.get();
    node.control.words.replace(from, to - from, words);
    caret = from + words.size();
    node.control.lines.reset();
    changed(node);
    node.control.tell(&Touch::changed);
}

float lineOf(const Control& c) { return c.style->letters.size * c.style->lead; }

// The middle of the caret before this byte, from the upper left corner of the words.
Point caretAt(const Control& c, size_t byte) {
    if (!c.lines) return {0, lineOf(c) / 2};
    if (c.style->masked) byte = countSigns(std::string_view(c.words).substr(0, byte)) * mask.size();
    return placeOf(*c.lines, shownWords(c), *c.style, byte);
}

// Where the caret comes nearest to a point of the words: first the line, then the place in it.
size_t nearest(const Control& c, Point at) {
    auto distance = [&](size_t byte) {
        Point way = caretAt(c, byte) - at;
        return std::pair(std::abs(way.y), std::abs(way.x));
    };
    size_t best = 0;
    for (size_t byte = 0; byte < c.words.size();) {
        byte = after(c.words, byte);
        if (distance(byte) < distance(best)) best = byte;
    }
    return best;
}

void listFields(Node& node, std::vector<Node*>& all) {
    if (node.control.style->acts == Acts::field && visible(node)) all.push_back(&node);
    for (auto& child : node.children) listFields(*child, all);
}

// From the last field of a panel to its first.
void editNext() {
    std::vector<Node*> fields;
    listFields(*panelAround(*edited.get()).node(), fields);
    size_t next = std::ranges::find(fields, edited.get()) - fields.begin() + 1;
    edit(*fields[next % fields.size()]);
}

// The key that writes this sign, also in the wide form that input methods give it. 0: there is none.
char keyFor(char32_t code) {
    if (code >= U'！' && code <= U'～') code -= U'！' - U'!';
    return code >= ' ' && code <= '~' ? char(code) : '\0';
}
}  // namespace

bool isTyping() { return editedWords(); }

void edit(Node& node) {
    caret = node.control.words.size();
    if (edited == node.self) return;
    endEditing();
    edited = node.self;
    rolled = {};
}

void edit(Node& node, Point at) {
    size_t tapped = nearest(node.control, within(node, at) - wordsIn(node));
    edit(node);
    if (!node.control.style->masked) caret = tapped;
}

void endEditing() {
    if (Node* node = std::exchange(edited, {}).get()) node->control.tell(&Touch::ended);
}

bool type(std::string_view typed) {
    std::string* words = editedWords();
    if (!words) return false;
    const Style& style = *edited.get()->control.style;
    std::string fitting;
    for (int room = style.limit ? style.limit - countSigns(*words) : 1 << 20; !typed.empty() && room > 0;) {
        Sign sign = nextSign(typed);
        if (sign.code < ' ' && !(style.lines && sign.code == '\n')) continue;
        if (sign.code == '?' && sign.bytes != "?") continue;  // a broken byte, which no server could read
        char key = keyFor(sign.code);
        if (style.masked && !key) continue;  // its dots would hide that an input method writes other words
        if (style.code && !std::isalnum(key)) continue;
        style.masked || style.code ? fitting += key : fitting += sign.bytes;
        room--;
    }
    if (!fitting.empty()) replace(caret, caret, fitting);
    return true;
}

bool type(Key key) {
    std::string* words = editedWords();
    if (!words) return false;
    switch (key) {
        case Key::left:
            caret = before(*words, caret);
            return true;
        case Key::right:
            caret = after(*words, caret);
            return true;
        case Key::up:
        case Key::down: {
            const Control& c = edited.get()->control;
            caret = nearest(c, caretAt(c, caret) + Point{0, key == Key::up ? -lineOf(c) : lineOf(c)});
            return true;
        }
        case Key::tab:
            editNext();
            return true;
        case Key::home:
            caret = 0;
            return true;
        case Key::end:
            caret = words->size();
            return true;
        case Key::erase:
            if (caret) replace(before(*words, caret), caret, "");
            return true;
        case Key::remove:
            if (caret < words->size()) replace(caret, after(*words, caret), "");
            return true;
        case Key::enter:
            edited.get()->control.style->lines ? void(type("\n")) : endEditing();
            return true;
        case Key::copy:
            return edited.get()->control.style->masked || host::copyText(*words);
        case Key::back:
            endEditing();
            return true;
        default:
            return false;
    }
}

std::string shownWords(const Control& c) {
    if (!c.style->masked) return c.words;
    std::string dots;
    for (int i = countSigns(c.words); i > 0; i--) dots += mask;
    return dots;
}

std::optional<Point> caretOf(const Node& node) {
    if (!(edited == node.self) || !editedWords()) return {};
    return caretAt(node.control, caret);
}

Point wordsIn(const Node& field) {
    const Control& c = field.control;
    const Style& style = *c.style;
    Point room = c.size - style.before - style.after, from = style.before;
    if (!style.lines) from.y += (room.y - lineOf(c)) / 2, room.y = lineOf(c);
    auto caret = caretOf(field);
    if (!caret) return from;
    // They move only as far as they must, and leave no room free that they could fill.
    Point first = *caret - Point{0, lineOf(c) / 2}, last = first + Point{caretWidth, lineOf(c)};
    Point all = c.lines ? Point{c.lines->width + caretWidth, c.lines->height} : last;
    for (int axis : {0, 1})
        rolled[axis] = std::max({std::min({rolled[axis], 0.f, room[axis] - last[axis]}), -first[axis],
                                 std::min(0.f, room[axis] - all[axis])});
    return from + rolled;
}

std::optional<Rect> caretOnCanvas() {
    if (!editedWords()) return {};
    layoutNow();  // without its lines the words would roll back to their beginning
    const Node& field = *edited.get();
    Point at = onCanvas(field, wordsIn(field) + *caretOf(field));
    float high = field.control.style->letters.size;
    return Rect{at.x, at.y - high / 2, caretWidth, high};
}
