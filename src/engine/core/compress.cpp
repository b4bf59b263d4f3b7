#include "engine/core/compress.hpp"

#include <zlib.h>

#include "engine/core/recordOps.hpp"

namespace {
constexpr int bare = -MAX_WBITS, gzip = MAX_WBITS + 16;

void feed(z_stream& stream, std::string_view bytes) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = uInt(bytes.size());
}

std::string compress(std::string_view bytes, int format) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, format, 8, Z_DEFAULT_STRATEGY);
    std::string out(deflateBound(&stream, uLong(bytes.size())), '\0');
    feed(stream, bytes);
    stream.next_out = reinterpret_cast<Bytef*>(out.data());
    stream.avail_out = uInt(out.size());
    deflate(&stream, Z_FINISH);
    out.resize(stream.total_out);
    deflateEnd(&stream);
    return out;
}

std::string expand(std::string_view bytes, int format, size_t limit) {
    z_stream stream{};
    inflateInit2(&stream, format);
    feed(stream, bytes);
    std::string out;
    int state = Z_OK;
    while (state == Z_OK && out.size() < limit) {
        size_t had = out.size();
        out.resize(std::min(limit, std::max(had * 2, bytes.size() * 4 + 1024)));
        stream.next_out = reinterpret_cast<Bytef*>(out.data() + had);
        stream.avail_out = uInt(out.size() - had);
        state = inflate(&stream, Z_NO_FLUSH);
        out.resize(out.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    if (state == Z_STREAM_END) return out;
    throw BadData(out.size() >= limit ? "packed bytes grow too large" : "packed bytes are broken");
}
}  // namespace

std::string deflated(std::string_view bytes) { return compress(bytes, bare); }
std::string gzipped(std::string_view bytes) { return compress(bytes, gzip); }
std::string inflated(std::string_view stream, size_t limit) { return expand(stream, bare, limit); }
std::string gunzipped(std::string_view stream, size_t limit) { return expand(stream, gzip, limit); }
