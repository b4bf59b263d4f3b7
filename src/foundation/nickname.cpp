/*
 * Cleans up names and makes up random ones. tidyName checks a name code by code against tables of
 * ranges, while NameList sorts the pieces of a text into three lists and joins random picks from
 * them.
 */
#include "foundation/nickname.hpp"

#include <algorithm>
#include <span>

#include "engine/core/text.hpp"

namespace {
struct Range {
    char32_t first, last;
};
constexpr Range blanks[] = {{0x9, 0x20},      {0xA0, 0xA0},     {0x1680, 0x1680}, {0x2000, 0x200A}, {0x2028, 0x2029},
                            {0x202F, 0x202F}, {0x205F, 0x205F}, {0x2800, 0x2800}, {0x3000, 0x3000}};
constexpr Range unseen[] = {{0, 0x8},         {0x7F, 0x9F},     {0xAD, 0xAD},     {0x115F, 0x1160},
                            {0x180B, 0x180F}, {0x200B, 0x200F}, {0x202A, 0x202E}, {0x2060, 0x206F},
                            {0x3164, 0x3164}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}};
constexpr Range joining[] = {{0x200D, 0x200D}, {0xFE00, 0xFE0F}, {0xE0020, 0xE007F}};  // the parts of an emoji

bool in(std::span<const Range> ranges, char32_t code) {
    return std::ranges::any_of(ranges, [=](Range range) { return range.first <= code && code <= range.last; });
}
}  // namespace

std::string tidyName(std::string_view name) {
    std::string tidy;
    while (!name.empty()) {
        std::string_view all = name;
        char32_t code = nextCode(name);
        if (in(blanks, code))
            tidy += ' ';
        else if (in(joining, code) ? !trim(tidy).empty() : !in(unseen, code))
            tidy += all.substr(0, all.size() - name.size());
    }
    return std::string(trim(tidy));
}

NameList::NameList(std::string_view file) {
    for (std::string_view line : split(file, '\n')) {
        size_t part = 0;
        // An empty piece takes no place: "a,,b" puts b into the second list. Pieces after the
        // third filled one are dropped.
        for (std::string_view item : split(line, ','))
            if (item = trim(item); !item.empty() && part < parts.size()) parts[part++].emplace_back(item);
    }
}

std::string NameList::GetRandomName(Random& random) const {
    auto any = [&](int part) { return parts[part].empty() ? "" : parts[part][random.below(int(parts[part].size()))]; };
    // 0 takes all three parts, 1 leaves out the third and 2 the second.
    int kind = random.below(3);
    std::string name = any(0);
    if (kind != 2) name += any(1);
    if (kind != 1) name += any(2);
    return join(name, 1 + random.below(99));
}
