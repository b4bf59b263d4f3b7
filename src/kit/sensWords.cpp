/*
 * Finds listed words in a text and covers them with a mask. The list is fetched and made into a
 * detector in the background; until that is stored, the functions answer as if nothing were
 * forbidden. Text and list go through the same conversion to code points, and a search narrows the
 * sorted list with each letter it reads. The positions it finds count characters, and the masking
 * walks the original text by the same count.
 */
#include "kit/sensWords.hpp"

#include <algorithm>
#include <memory>
#include <span>

#include "engine/core/text.hpp"
#include "engine/core/worker.hpp"
#include "foundation/settings.hpp"
#include "net/downloadCache.hpp"

namespace {
// Characters that may stand between the letters of a word without hiding it. The ASCII comma is not among them.
constexpr std::pair<char32_t, char32_t> skipped[] = {
    // clang-format off
    {0x9, 0xA}, {0xD, 0xD}, {0x20, 0x2B}, {0x2D, 0x2D}, {0x3A, 0x3B}, {0x3D, 0x3D}, {0x40, 0x40}, {0x5E, 0x5F},
    {0x7B, 0x7E}, {0xA4, 0xA4}, {0xA7, 0xA8}, {0xB0, 0xB1}, {0xB7, 0xB7}, {0xD7, 0xD7}, {0xF7, 0xF7}, {0x2C9, 0x2C9},
    {0x391, 0x3A1}, {0x3A3, 0x3A9}, {0x3B1, 0x3C1}, {0x3C3, 0x3C9}, {0x2014, 0x2016}, {0x2018, 0x2019},
    {0x201C, 0x201D}, {0x2026, 0x2026}, {0x2030, 0x2030}, {0x203B, 0x203B}, {0x20AC, 0x20AC}, {0x2103, 0x2103},
    {0x2116, 0x2116}, {0x2160, 0x216B}, {0x2190, 0x2193}, {0x2208, 0x2208}, {0x220F, 0x220F}, {0x2211, 0x2211},
    {0x221A, 0x221A}, {0x221D, 0x221E}, {0x2220, 0x2220}, {0x2225, 0x2225}, {0x2227, 0x222B}, {0x222E, 0x222E},
    {0x2234, 0x2237}, {0x223D, 0x223D}, {0x2248, 0x2248}, {0x224C, 0x224C}, {0x2260, 0x2261}, {0x2264, 0x2265},
    {0x226E, 0x226F}, {0x2299, 0x2299}, {0x22A5, 0x22A5}, {0x2312, 0x2312}, {0x2460, 0x2469}, {0x2474, 0x249B},
    {0x2500, 0x250E}, {0x2510, 0x254B}, {0x25A0, 0x25A1}, {0x25B2, 0x25B3}, {0x25C6, 0x25C7}, {0x25CB, 0x25CB},
    {0x25CE, 0x25CF}, {0x2605, 0x2606}, {0x2640, 0x2640}, {0x2642, 0x2642}, {0x3001, 0x3003}, {0x3005, 0x3005},
    {0x3008, 0x3011}, {0x3013, 0x3017}, {0x3220, 0x3229}, {0xFE3F, 0xFE3F}, {0xFF01, 0xFF03}, {0xFF06, 0xFF09},
    {0xFF0B, 0xFF0F}, {0xFF1A, 0xFF20}, {0xFF3B, 0xFF3D}, {0xFF3F, 0xFF40}, {0xFF5B, 0xFF5E}, {0xFFE3, 0xFFE3},
    // clang-format on
};
bool isSkipped(char32_t c) {
    return std::ranges::any_of(skipped, [c](auto range) { return range.first <= c && c <= range.second; });
}

// Null until the list has arrived, so whoever reads it tests it first.
std::shared_ptr<const IllegalWordDetection> detection;
}  // namespace

// Gives one element for each character, because positions in the result serve as positions in the
// text. Only ASCII capitals change, so "Ab" and "ab" become equal.
static std::u32string lettersOf(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) {
        char32_t c = nextCode(text);
        letters += c >= U'A' && c <= U'Z' ? c - U'A' + U'a' : c;
    }
    return letters;
}

IllegalWordDetection::IllegalWordDetection(std::string_view list) {
    for (std::string_view word : split(list, ','))
        if (!word.empty()) words.push_back(lettersOf(word));
    // The binary search in DetectIllegalWords needs this order.
    std::ranges::sort(words);
}

std::map<int, int> IllegalWordDetection::DetectIllegalWords(std::string_view text) const {
    std::u32string letters = lettersOf(text);
    std::map<int, int> found;
    for (size_t start = 0; start < letters.size();) {
        std::span<const std::u32string> possible = words;  // those that match the text so far
        size_t read = 0;                                   // number of their letters that matched
        int length = 0;
        for (size_t at = start; at < letters.size() && length < 2; at++) {
            // A sign is passed over only once a first letter has matched. Before that it is
            // compared like a letter.
            if (read && isSkipped(letters[at])) continue;
            auto letter = [read](const std::u32string& word) { return read < word.size() ? word[read] : 0; };
            // The words left share their first `read` letters, so they are also in order of the
            // next one. A word that has ended counts as 0 there and comes first, which is why
            // possible[0] tells whether one is complete.
            possible = std::ranges::equal_range(possible, letters[at], {}, letter);
            if (possible.empty()) break;
            // For the word "ab" in "xa-b" the match starts at 1 and its length is 3, with the
            // sign. At a length of two or more the loop ends, so the shortest such word wins.
            if (possible[0].size() == ++read) length = int(at - start) + 1;  // one letter: a longer word may follow
        }
        if (length) found[int(start)] = length;
        // Goes on behind the match, so that matches don't overlap, or one character further.
        start += std::max(length, 1);
    }
    return found;
}

std::string IllegalWordDetection::Filter(std::string_view text, std::string_view mask) const {
    auto found = DetectIllegalWords(text);
    std::string shown;
    for (int at = 0, end = 0; !text.empty(); at++) {
        // With "ab" listed and the mask "*", "xA-b" becomes "x***": the match at 1 sets `end` to
        // 4.
        if (auto word = found.find(at); word != found.end()) end = at + word->second;
        std::string_view letter = firstLetter(text);
        shown += at < end ? firstLetter(mask) : letter;
        text.remove_prefix(letter.size());
    }
    return shown;
}

void SensWordFilter::Init() {
    if (detection) return;
    // Splitting and sorting the list also belong to the background task; only the finished
    // detector is handed over.
    inBackground(
        [url = FSConfig::Ins().ContentServer_URL + "qvtm2024/senswords.txt"] {
            return std::make_shared<const IllegalWordDetection>(DownLoadWithCache(url));
        },
        [](std::shared_ptr<const IllegalWordDetection> ready) { detection = std::move(ready); });
}
bool SensWordFilter::HasSenswords(std::string_view text) {
    return detection && !detection->DetectIllegalWords(text).empty();
}
std::string SensWordFilter::Filter(std::string_view text, std::string_view mask) {
    return detection ? detection->Filter(text, mask) : std::string(text);
}
