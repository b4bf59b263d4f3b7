#include "foundation/nickname.hpp"

#include "engine/core/text.hpp"

NameList::NameList(std::string_view file) {
    for (std::string_view line : split(file, '\n')) {
        size_t part = 0;
        for (std::string_view item : split(line, ','))
            if (item = trim(item); !item.empty() && part < parts.size()) parts[part++].emplace_back(item);
    }
}

std::string NameList::GetRandomName(Random& random) const {
    auto any = [&](int part) { return parts[part].empty() ? "" : parts[part][random.below(int(parts[part].size()))]; };
    int kind = random.below(3);
    std::string name = any(0);
    if (kind != 2) name += any(1);
    if (kind != 1) name += any(2);
    return join(name, 1 + random.below(99));
}
