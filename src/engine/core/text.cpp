/*
 * Cuts text into views and decodes UTF-8 in place; only the regular expression and the padded
 * number make new strings. split() repeats cut() until no rest is left, and firstLetter() measures
 * what one nextCode() takes. The views point into the caller's text, which must outlive them.
 */
#include "engine/core/text.hpp"

#include <regex>

namespace {
bool isSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
}  // namespace

std::string_view trim(std::string_view text) {
    while (!text.empty() && isSpace(text.front())) text.remove_prefix(1);
    while (!text.empty() && isSpace(text.back())) text.remove_suffix(1);
    return text;
}

std::string_view cut(std::string_view& rest, char separator) {
    size_t end = rest.find(separator);
    std::string_view piece = rest.substr(0, end);
    rest = end == rest.npos ? std::string_view{} : rest.substr(end + 1);
    return piece;
}

std::vector<std::string_view> split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    // Only a null rest ends this. "a," leaves an empty rest that still points into the text, so a
    // last piece "" follows.
    do pieces.push_back(cut(text, separator));
    while (text.data());
    return pieces;
}

std::string RegReplace(std::string_view text, const char* pattern, const char* replacement) {
    return std::regex_replace(std::string(text), std::regex(pattern), replacement);
}

std::string two(int number) { return join(number >= 0 && number < 10 ? "0" : "", number); }

// The rest must not be empty, since at least one byte is removed. C3 A9 gives 3 << 6 | 0x29 =
// 0xE9.
char32_t nextCode(std::string_view& rest) {
    auto byte = [&](size_t i) { return i < rest.size() ? uint8_t(rest[i]) : 0; };
    uint8_t lead = byte(0);
    int more = lead < 0x80                   ? 0
               : lead >= 0xC2 && lead < 0xE0 ? 1
               : lead >= 0xE0 && lead < 0xF0 ? 2
               : lead >= 0xF0 && lead < 0xF5 ? 3
                                             : -1;
    char32_t code = more <= 0 ? lead : lead & (0x3F >> more);
    for (int i = 1; i <= more; i++) {
        // Behind the end byte() gives 0, which fails here too, so a character cut short counts as
        // broken.
        if ((byte(i) & 0xC0) != 0x80) more = -1;
        code = code << 6 | (byte(i) & 0x3F);
    }
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};  // of this length
    if (more > 0 && (code < least[more] || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000))) more = -1;
    // Of a broken character only one byte goes, so reading resumes at the very next one.
    rest.remove_prefix(more < 0 ? 1 : more + 1);
    return more < 0 ? U'?' : code;
}

std::string_view firstLetter(std::string_view text) {
    std::string_view rest = text;
    if (!rest.empty()) nextCode(rest);
    return text.substr(0, text.size() - rest.size());
}
