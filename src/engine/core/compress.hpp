#pragma once
#include <span>
#include <string>
#include <string_view>

// Bare deflate streams travel between client and game server and hold pictures, gzip ones hold packed files.
std::string deflated(std::string_view bytes);
std::string gzipped(std::string_view bytes);
std::string zlibbed(std::string_view bytes);  // for PNG files, as is this
uint32_t crc32Of(std::string_view bytes);

// Throw BadData for what is no such stream, is cut, or grows beyond the limit: a few bytes can claim to be gigabytes.
std::string inflated(std::string_view stream, size_t limit = 64 << 20);
std::string gunzipped(std::string_view stream, size_t limit = 64 << 20);

// When the size is known. False: it is no such stream, or of another size.
bool inflateInto(std::span<std::byte> target, std::string_view stream);
