#pragma once
#include <array>
#include <string>
#include <vector>

#include "foundation/random.hpp"

// A name as others see it: with usual blanks, none around it, and without signs that nobody sees.
std::string tidyName(std::string_view);

// A random name for a new player: two or three parts and a number. Each line of the file has one of each part.
struct NameList {
    std::array<std::vector<std::string>, 3> parts;
    explicit NameList(std::string_view file);
    std::string GetRandomName(Random& = generalRandom) const;
};
