/*
 * Hashes in one OpenSSL call, then writes each byte with its high half first: 0x4f becomes "4f".
 */
#include "engine/core/md5.hpp"

#include <openssl/evp.h>

std::string md5(std::string_view bytes) {
    unsigned char digest[16];
    EVP_Digest(bytes.data(), bytes.size(), digest, nullptr, EVP_md5(), nullptr);
    std::string text;
    for (unsigned char byte : digest)
        for (int digit : {byte >> 4, byte & 15}) text += "0123456789abcdef"[digit];
    return text;
}
