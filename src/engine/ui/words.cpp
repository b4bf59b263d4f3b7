#include "engine/ui/words.hpp"

#include <algorithm>

#include "engine/core/text.hpp"

namespace {
struct Format {
    float size;
    std::optional<Color> color;
};

struct Piece {
    Sign sign;
    uint32_t from;
    Format format;
    float width;
    bool mayStart;  // a line may begin with it
};

bool isIn(char32_t code, std::u32string_view all) { return all.find(code) != all.npos; }
bool closes(char32_t code) { return isIn(code, U"，。、；：？！）》」』】〉”’…—～%,.;:?!)]}>"); }
bool opens(char32_t code) { return isIn(code, U"（《「『【〈“‘([{<"); }
bool endsPhrase(char32_t code) { return isIn(code, U"，。；：！？”"); }
bool isWide(const Sign& sign) { return sign.emoji || sign.code >= 0x2E80; }

bool mayBreak(const Sign& before, const Sign& after) {
    if (before.code == ' ') return after.code != ' ';
    if (!isWide(before) && !isWide(after)) return false;
    return after.code != ' ' && !closes(after.code) && !opens(before.code);
}

// Takes a known tag off the front and changes the format; false: it is ordinary text.
bool takeTag(std::string_view& rest, std::vector<Format>& formats) {
    size_t end = rest.find('>');
    if (!rest.starts_with('<') || end == rest.npos) return false;
    std::string_view tag = rest.substr(1, end - 1);
    if (tag == "/color" || tag == "/size") {
        if (formats.size() > 1) formats.pop_back();
    } else if (tag.starts_with("color=")) {
        auto color = readColor(tag.substr(6));
        if (!color) return false;
        formats.push_back({formats.back().size, color});
    } else if (tag.starts_with("size=")) {
        auto size = number<float>(tag.substr(5));
        if (!(size > 0 && size < 1000)) return false;
        formats.push_back({size, formats.back().color});
    } else {
        return false;
    }
    rest.remove_prefix(end + 1);
    return true;
}

std::vector<Piece> split(std::string_view words, const Style& style) {
    std::vector<Piece> all;
    std::vector<Format> formats{{style.letters.size, {}}};
    for (std::string_view rest = words; !rest.empty();) {
        if (!style.plain && takeTag(rest, formats)) continue;
        uint32_t from = uint32_t(words.size() - rest.size());
        Sign sign = nextSign(rest);
        if (sign.code == '\r') continue;  // Windows ends lines with \r\n
        const Format& format = formats.back();
        float width = sign.code == '\n' ? 0 : advanceOf(style.letters.face, sign) * format.size;
        all.push_back({sign, from, format, width, !all.empty() && mayBreak(all.back().sign, sign)});
    }
    return all;
}

// Adds the pieces as one line below those that are there.
void addLine(Lines& lines, const Piece* first, const Piece* last, const Style& style, uint32_t from) {
    if (last > first && last[-1].sign.code == '\n') last--;
    float tallest = first == last ? style.letters.size : 0, x = 0;
    for (auto* piece = first; piece < last; piece++) tallest = std::max(tallest, piece->format.size);
    float middle = lines.height + tallest * style.lead / 2;
    size_t start = lines.runs.size();
    for (auto* piece = first; piece < last; x += piece++->width) {
        auto& [size, color] = piece->format;
        uint32_t length = uint32_t(piece->sign.bytes.size());
        Run* run = lines.runs.size() > start ? &lines.runs.back() : nullptr;
        if (run && run->from + run->length == piece->from && run->size == size && run->color == color)
            run->length += length;
        else  // all sizes stand on one base line, about a third of the size below the middle
            lines.runs.push_back({piece->from, length, {x, middle + (tallest - size) * 0.35f}, size, color});
    }
    lines.width = std::max(lines.width, x);
    lines.height += tallest * style.lead;
    if (first == last) lines.runs.push_back({from, 0, {0, middle}, style.letters.size, {}});  // for the caret
    // They are aligned within the widest line once that is known. Until then each is shifted by its own line's width.
    for (size_t i = start; i < lines.runs.size(); i++) lines.runs[i].left.x -= x * style.align;
}

// Where a line ends that begins there. It always takes one sign, however narrow the room is.
const Piece* lineEnd(const Piece* first, const Piece* end, float room) {
    const Piece* mayEnd = first;
    float width = 0;
    for (auto* piece = first; piece < end; width += piece++->width) {
        if (piece->mayStart) mayEnd = piece;
        if (width + piece->width > room + 0.5f && piece > first && piece->sign.code != ' ')  // half a unit for rounding
            return mayEnd > first ? mayEnd : piece;  // or within a single word that is too long
        if (piece->sign.code == '\n') return piece + 1;
    }
    return end;
}

// As many lines as the rest of a paragraph needs.
int linesFrom(const Piece* first, const Piece* end, float room) {
    int count = 0;
    do first = lineEnd(first, end, room), count++;
    while (first < end && first[-1].sign.code != '\n');
    return count;
}

// Lines that end with a phrase are easier to read, and leave no single sign for the last one. But not more than three
// fifths of the room stay empty, and the paragraph gets no further line.
const Piece* phraseEnd(const Piece* first, const Piece* last, const Piece* end, float room) {
    float width = 0;
    const Piece* phrase = last;
    for (auto* piece = first; piece <= last; width += piece++->width)
        if (piece->mayStart && endsPhrase(piece[-1].sign.code) && width > room * 0.4f) phrase = piece;
    return linesFrom(phrase, end, room) > linesFrom(last, end, room) ? last : phrase;
}

Lines broken(const std::vector<Piece>& pieces, std::string_view words, const Style& style, float room) {
    Lines lines;
    for (float natural = 0; auto& piece : pieces) {
        natural = piece.sign.code == '\n' ? 0 : natural + piece.width;
        lines.natural = std::max(lines.natural, natural);
    }
    const Piece *first = pieces.data(), *end = first + pieces.size();
    auto add = [&](const Piece* last) {
        addLine(lines, first, last, style, first < end ? first->from : uint32_t(words.size()));
    };
    while (first < end) {
        const Piece *next = lineEnd(first, end, room), *last = next;
        if (next < end && next[-1].sign.code != '\n') {
            if (style.acts != Acts::field) last = next = phraseEnd(first, next, end, room);
            while (last > first && last[-1].sign.code == ' ') last--;
            lines.torn += !endsPhrase(next[-1].sign.code);
        }
        add(last);
        first = next;
    }
    if (pieces.empty() || end[-1].sign.code == '\n') add(end);
    for (auto& run : lines.runs) run.left.x += lines.width * style.align;
    return lines;
}
}  // namespace

Lines breakWords(std::string_view words, const Style& style, float room) {
    std::vector<Piece> pieces = split(words, style);
    Lines lines = broken(pieces, words, style, room);
    // Centred lines look best when they are equally long: finds the narrowest room that needs no further line and tears
    // no further phrase.
    if (style.align == 0.5f && lines.natural > room)
        for (float narrow = room * 0.95f; narrow > room / 2; narrow -= room * 0.05f) {
            Lines other = broken(pieces, words, style, narrow);
            if (other.height > lines.height) break;
            if (other.torn <= lines.torn) lines = std::move(other);
        }
    lines.room = room;
    return lines;
}

Point placeOf(const Lines& lines, std::string_view words, const Style& style, size_t byte) {
    Point place;
    for (auto& run : lines.runs) {
        if (run.from > byte) break;
        size_t length = std::min<size_t>(run.length, byte - run.from);
        place = {run.left.x + widthOf(style.letters.face, run.size, words.substr(run.from, length)), run.left.y};
    }
    return place;
}

std::string withoutTags(std::string_view name) {
    std::string text;
    for (char c : name) c == '<' ? text += "＜" : text += c;
    return text;
}
