/*
 * Turns bytes into Base64 text and back with OpenSSL's block functions; with `deflated` the bytes
 * are packed before encoding and unpacked after decoding.
 */
#include "engine/core/base64.hpp"

#include <openssl/evp.h>

#include "engine/core/compress.hpp"
#include "engine/core/recordOps.hpp"

namespace {
const unsigned char* bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
}  // namespace

std::string Base64Util::Encode(std::string_view rawString, bool deflated) {
    if (deflated) return Encode(::deflated(rawString), false);
    // Every started group of 3 bytes becomes 4 characters: 4 bytes need (4 + 2) / 3 * 4 = 8, plus
    // the zero, which the resize cuts off.
    std::string text((rawString.size() + 2) / 3 * 4 + 1, '\0');  // with the zero that the library appends
    text.resize(size_t(
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes(rawString), int(rawString.size()))));
    return text;
}

std::string Base64Util::Decode(std::string_view base64edString, bool deflated) {
    std::string raw(base64edString.size() / 4 * 3, '\0');
    int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(raw.data()), bytes(base64edString),
                               int(base64edString.size()));
    if (size < 0 || size_t(size) != raw.size()) throw BadData("no Base64 text");
    // "QQ==" decodes to 3 bytes; each "=" takes one off again, which leaves 1.
    for (int i = 0; i < 2 && base64edString.ends_with('='); i++) {  // the library writes padding as zeros
        base64edString.remove_suffix(1);
        raw.pop_back();
    }
    return deflated ? inflated(raw) : raw;
}
