#pragma once
#include <bit>
#include <cstdint>

// The first 8 bytes of a file of the game: what it is, and the version of its format.
struct FileHeader {
    int32_t MagicBytes = 0;
    uint8_t verYear = 0, verMonth = 0, verDate = 0, prereseved = 0;
    int64_t asLong() const { return std::bit_cast<int64_t>(*this); }
    bool operator==(const FileHeader&) const = default;
};
static_assert(sizeof(FileHeader) == 8);
