#pragma once
#include <string_view>

// How HttpReply::failure begins when nothing can have reached the other side.
inline constexpr std::string_view noConnection = "no connection: ";
