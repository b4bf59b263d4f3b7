#include "engine/ui/field.hpp"

#include <algorithm>
#include <utility>

#include "engine/draw/screen.hpp"
#include "engine/link/host.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/place.hpp"

namespace {
constexpr std::string_view dot = "●";

Weak<Node> edited;
size_t caret = 0;  // in the words

int signsIn(std::string_view words) {
    int count = 0;
    for (; !words.empty(); count++) nextSign(words);
    return count;
}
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
}  // namespace

bool isTyping() { return editedWords(); }

void edit(Node& node) {
    if (edited == node.self) return;
    endEditing();
    edited = node.self;
    caret = node.control.words.size();
}

void endEditing() {
    if (Node* node = std::exchange(edited, {}).get()) node->control.tell(&Touch::ended);
}

bool type(std::string_view typed) {
    std::string* words = editedWords();
    if (!words) return false;
    const Style& style = *edited.get()->control.style;
    std::string fitting;
    for (int room = style.limit ? style.limit - signsIn(*words) : 1 << 20; !typed.empty() && room > 0;) {
        Sign sign = nextSign(typed);
        if (sign.code < ' ' && !(style.lines && sign.code == '\n')) continue;
        if (sign.code == '?' && sign.bytes != "?") continue;  // a broken byte, which no server could read
        if (style.code && !(sign.code < 128 && std::isalnum(int(sign.code)))) continue;
        fitting += sign.bytes;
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

static float lineOf(const Control& c) { return c.style->letters.size * c.style->lead; }

std::string shownWords(const Control& c) {
    if (!c.style->masked) return c.words;
    std::string dots;
    for (int i = signsIn(c.words); i > 0; i--) dots += dot;
    return dots;
}

std::optional<Point> caretOf(const Node& node) {
    if (!(edited == node.self) || !editedWords()) return {};
    const Control& c = node.control;
    if (!c.lines) return Point{0, lineOf(c) / 2};
    size_t at = c.style->masked ? signsIn(std::string_view(c.words).substr(0, caret)) * dot.size() : caret;
    return placeOf(*c.lines, shownWords(c), *c.style, at);
}

Point wordsIn(const Node& field) {
    const Control& c = field.control;
    const Style& style = *c.style;
    Point room = c.size - style.before - style.after, caret = caretOf(field).value_or(Point());
    float above = style.lines ? 0 : (room.y - lineOf(c)) / 2;
    return style.before +
           Point{std::min(0.f, room.x - caret.x - caretWidth), above + std::min(0.f, room.y - caret.y - lineOf(c) / 2)};
}

std::optional<Rect> caretOnCanvas() {
    if (!editedWords()) return {};
    const Node& field = *edited.get();
    Point at = onCanvas(field, wordsIn(field) + *caretOf(field));
    float high = field.control.style->letters.size;
    return Rect{at.x, at.y - high / 2, caretWidth, high};
}
