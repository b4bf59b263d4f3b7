/*
 * Splits text into signs, decides which of them are emoji, and measures them as parts of the text
 * size. countSigns and widthOf call nextSign until the text is used up, and advanceOf measures
 * what it returns. openFont opens a font at first use and keeps it in a table; which characters
 * the fonts have helps to decide what is an emoji and which font a title takes a character from.
 */
#include "engine/draw/font.hpp"

#include <unordered_map>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/draw/typeface.hpp"

namespace {
constexpr int referenceSize = 1000;  // widths come in whole pixels of it
constexpr char32_t joiner = 0x200D, emojiForm = 0xFE0F;

// Indexed by int(FontFile), so the rows must keep the order of that enum.
struct FontEntry {
    const char* path;
    int face = 0;  // of a collection: 2 has the simplified Chinese forms
    TTF_Font* font = nullptr;
    bool tried = false;
} fonts[] = {{"/usr/share/fonts/truetype/smiley-sans/SmileySans-Oblique.ttf"},
             {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", 2},
             {"/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf"}};

char32_t peek(std::string_view rest) { return rest.empty() ? 0 : nextCode(rest); }

bool isFlagLetter(char32_t code) { return code >= 0x1F1E6 && code <= 0x1F1FF; }

// Code points that modify the emoji before them: variation selector, skin tones, keycap, tags.
bool extends(char32_t code) {
    return code == emojiForm || code == 0x20E3 || (code >= 0x1F3FB && code <= 0x1F3FF) ||
           (code >= 0xE0020 && code <= 0xE007F);
}

bool provides(FontFile file, char32_t code) {
    TTF_Font* font = openFont(file);
    return font && TTF_GlyphIsProvided32(font, code);
}

// Older symbols are in text fonts too, and are taken from there unless the text asks for the emoji.
bool isEmoji(char32_t code, char32_t next) {
    if (code >= 0x1F000 && code < 0x20000) return true;
    // So even a digit can begin an emoji: 1, FE0F and 20E3 are read as one sign, a keycap.
    if (next == emojiForm || next == joiner) return true;
    return code >= 0x2190 && code < 0x2E80 && !provides(FontFile::body, code) && provides(FontFile::emoji, code);
}
}  // namespace

const char* fontPath(FontFile file) { return fonts[int(file)].path; }

TTF_Font* openFont(FontFile file) {
    FontEntry& entry = fonts[int(file)];
    if (!entry.tried) {
        // Set before the attempt, so a missing font is logged once and then stays null.
        entry.tried = true;
        if (!TTF_WasInit()) TTF_Init();
        // In memory, since each glyph is read in dozens of little pieces.
        std::string_view bytes = mappedFile(entry.path);
        // The bytes aren't copied: they must stay mapped as long as the font is in use.
        SDL_RWops* from = bytes.empty() ? nullptr : SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
        entry.font = TTF_OpenFontIndexRW(from, 1, referenceSize, entry.face);
        if (entry.font)
            TTF_SetFontHinting(entry.font, TTF_HINTING_NONE);
        else
            logError("font missing: ", entry.path);
    }
    return entry.font;
}

FontFile fileOf(Face face, char32_t code) {
    return face == Face::title && provides(FontFile::title, code) ? FontFile::title : FontFile::body;
}

Sign nextSign(std::string_view& rest) {
    std::string_view all = rest;
    if (all.empty()) return {};
    Sign sign;
    sign.code = nextCode(rest);
    sign.emoji = isEmoji(sign.code, peek(rest));
    if (sign.emoji) {
        // Flag letters go in pairs, so four in a row make two flags.
        if (isFlagLetter(sign.code) && isFlagLetter(peek(rest))) nextCode(rest);
        for (char32_t next = peek(rest); extends(next) || next == joiner; next = peek(rest)) {
            nextCode(rest);
            // A joiner also takes the code point behind it, and the loop goes on with the
            // modifiers of that one.
            if (next == joiner && !rest.empty()) nextCode(rest);
        }
    }
    sign.bytes = all.substr(0, all.size() - rest.size());
    return sign;
}

int countSigns(std::string_view words) {
    int count = 0;
    for (; !words.empty(); count++) nextSign(words);
    return count;
}

float advanceOf(Face face, const Sign& sign) {
    if (sign.emoji) return 1.15f;
    static std::unordered_map<uint32_t, float> known;
    // The lowest bit holds the face, which is enough for two of them. If measuring fails, 0.5 is
    // what stays known.
    auto [entry, isNew] = known.try_emplace(uint32_t(sign.code) << 1 | uint32_t(face), 0.5f);
    if (isNew) {
        TTF_Font* font = openFont(fileOf(face, sign.code));
        int advance = 0;
        // The size is set anew because Page::glyph leaves the shared font at the size it drew
        // last.
        if (font && TTF_FontHeight(font) && TTF_SetFontSize(font, referenceSize) == 0 &&
            TTF_GlyphMetrics32(font, sign.code, nullptr, nullptr, nullptr, nullptr, &advance) == 0)
            entry->second = float(advance) / referenceSize;
    }
    return entry->second;
}

float widthOf(Face face, float size, std::string_view words) {
    float width = 0;
    while (!words.empty()) width += advanceOf(face, nextSign(words));
    // Two emoji at size 30 are 2 * 1.15 * 30 = 69 wide.
    return width * size;
}
