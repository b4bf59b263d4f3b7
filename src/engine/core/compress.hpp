#pragma once
#include <span>
#include <string>
#include <string_view>

// Raw deflate streams are for pictures, and between client and game server; the design tables are a gzip stream.
std::string deflated(std::string_view bytes);
std::string gzipped(std::string_view bytes);

// Both throw BadData when the stream is broken, cut off, or grows beyond the limit: a few bytes can become gigabytes.
std::string inflated(std::string_view stream, size_t limit = 64 << 20);
std::string gunzipped(std::string_view stream, size_t limit = 64 << 20);

// For a known unpacked size. False: the stream is broken, or has another size.
bool inflateInto(std::span<std::byte> target, std::string_view stream);
