#include "server/account/accounts.hpp"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include "engine/core/base64.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "server/random.hpp"

// What comes from outside must not become a path.
std::string PhoneAccounts::file(const std::string& phone) const { return folder + md5(phone) + ".json"; }

PhoneAccount* PhoneAccounts::find(const std::string& phone) {
    if (auto found = known.find(phone); found != known.end()) return &found->second;
    auto text = readFile(file(phone));
    PhoneAccount read;
    if (!text || !guarded(file(phone), [&] { readJson(*text, typeOf<PhoneAccount>, &read); })) return nullptr;
    return &(known[phone] = std::move(read));
}

PhoneAccount& PhoneAccounts::add(const std::string& phone) {
    return known[phone] = {.phone = phone, .uid = "u" + drawn(12, "0123456789")};
}

void PhoneAccounts::save(const PhoneAccount& account) const { writeFile(file(account.phone), toJson(account)); }

static std::string hash(const std::string& digest, const std::string& salt) {
    std::string bytes(32, 0);
    constexpr int rounds = 100000;
    PKCS5_PBKDF2_HMAC(digest.data(), int(digest.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                      int(salt.size()), rounds, EVP_sha256(), int(bytes.size()),
                      reinterpret_cast<unsigned char*>(bytes.data()));
    return Base64Util::Encode(bytes, false);
}

void setPassword(PhoneAccount& account, const std::string& digest) {
    account.salt = drawn(22, "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ");
    account.password = hash(digest, account.salt);
}
bool isPassword(const PhoneAccount& account, const std::string& digest) {
    std::string hashed = hash(digest, account.salt);
    return hashed.size() == account.password.size() &&
           CRYPTO_memcmp(hashed.data(), account.password.data(), hashed.size()) == 0;
}
