#pragma once
#include <string_view>

std::string_view firstLetters(std::string_view, int count);  // of UTF-8, never cut inside a character
