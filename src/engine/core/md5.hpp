#pragma once
#include <string>
#include <string_view>

std::string md5(std::string_view bytes);  // as 32 lower-case hexadecimal digits
