#pragma once
#include <string_view>

std::string_view firstLetters(std::string_view, int count);  // of several bytes each: never cut within one
