#pragma once
#include <random>
#include <string>
#include <string_view>

// Tokens and codes that nobody can guess.
inline std::string drawn(int count, std::string_view characters) {
    std::random_device random;
    std::uniform_int_distribution<size_t> place(0, characters.size() - 1);
    std::string text;
    while (count--) text += characters[place(random)];
    return text;
}
