/*
 * Packs and unpacks bytes with libdeflate, as raw deflate or as gzip. The public functions only
 * choose the format, by handing the library's matching calls to shared templates. Each attempt
 * allocates its own tool and frees it at the end, so calls share no state.
 */
#include "engine/core/compress.hpp"

#include <libdeflate.h>

#include <memory>

#include "engine/core/recordOps.hpp"

namespace {
template <class Bound, class Compress>
std::string packed(std::string_view bytes, Bound bound, Compress compress) {
    std::unique_ptr<libdeflate_compressor, void (*)(libdeflate_compressor*)> tool(libdeflate_alloc_compressor(6),
                                                                                  libdeflate_free_compressor);
    // The bound is the most that this many bytes can take when packed, so the output fits at the
    // first try and is then cut to its real length.
    std::string out(bound(tool.get(), bytes.size()), '\0');
    out.resize(compress(tool.get(), bytes.data(), bytes.size(), out.data(), out.size()));
    return out;
}

// With a null `size` the library accepts only output that fills `room` exactly; otherwise shorter
// output succeeds too, and `size` receives its length.
template <class Decompress>
libdeflate_result unpack(Decompress decompress, std::string_view from, void* to, size_t room, size_t* size) {
    std::unique_ptr<libdeflate_decompressor, void (*)(libdeflate_decompressor*)> tool(libdeflate_alloc_decompressor(),
                                                                                      libdeflate_free_decompressor);
    return decompress(tool.get(), from.data(), from.size(), to, room, size);
}

template <class Decompress>
std::string unpacked(Decompress decompress, std::string_view stream, size_t limit) {
    std::string out;
    // 100 packed bytes get room for 1424, then 5696 and so on; each try unpacks from the start
    // again.
    for (size_t room = stream.size() * 4 + 1024;; room *= 4) {  // mostly enough at once
        out.resize(std::min(room, limit));
        size_t size = 0;
        auto result = unpack(decompress, stream, out.data(), out.size(), &size);
        if (result == LIBDEFLATE_SUCCESS) return out.resize(size), out;
        if (result != LIBDEFLATE_INSUFFICIENT_SPACE) throw BadData("packed bytes are broken");
        // This try already had the whole limit as room, so a larger one isn't allowed. Output of
        // exactly `limit` bytes still succeeds above.
        if (room >= limit) throw BadData("packed bytes grow too large");
    }
}
}  // namespace

std::string deflated(std::string_view bytes) {
    return packed(bytes, libdeflate_deflate_compress_bound, libdeflate_deflate_compress);
}
std::string gzipped(std::string_view bytes) {
    return packed(bytes, libdeflate_gzip_compress_bound, libdeflate_gzip_compress);
}

std::string inflated(std::string_view stream, size_t limit) {
    return unpacked(libdeflate_deflate_decompress, stream, limit);
}
std::string gunzipped(std::string_view stream, size_t limit) {
    return unpacked(libdeflate_gzip_decompress, stream, limit);
}
bool inflateInto(std::span<std::byte> target, std::string_view stream) {
    return unpack(libdeflate_deflate_decompress, stream, target.data(), target.size(), nullptr) == LIBDEFLATE_SUCCESS;
}
