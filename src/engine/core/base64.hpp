/*
 * Base64 for bytes of any kind, with `deflated` as raw deflate inside.
 */
#pragma once
#include <string>
#include <string_view>

namespace Base64Util {
std::string Encode(std::string_view rawString, bool deflated);
std::string Decode(std::string_view base64edString, bool deflated);  // throws BadData
}  // namespace Base64Util
