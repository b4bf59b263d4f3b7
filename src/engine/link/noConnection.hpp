#pragma once
#include <string_view>

// How HttpReply::failure begins when nothing can have reached the other side.
inline constexpr std::string_view noConnection = "no connection: ";
// What it is when an answer came, but more than the limit allows.
inline constexpr std::string_view tooLarge = "the reply is too large";
