/*
 * Stores each account of the service as a file and makes and checks passwords. A new account
 * exists only in memory until it has its password and is saved. The password that clients send is
 * already a digest; it is hashed again with the account's own salt, and a check repeats that hash
 * and compares.
 */
#include "server/account/accounts.hpp"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include "engine/core/base64.hpp"
#include "engine/core/md5.hpp"
#include "server/random.hpp"
#include "server/saves.hpp"

// The phone number comes from outside and must not become a path, so its digest names the file.
std::string PhoneAccounts::file(const std::string& phone) const { return folder + md5(phone) + ".json"; }

std::optional<PhoneAccount> PhoneAccounts::find(const std::string& phone) const {
    PhoneAccount account;
    // Only a missing file means "not registered".
    if (readSave(file(phone), account) == Save::none) return {};
    return account;
}
void PhoneAccounts::save(const PhoneAccount& account) const { writeSave(file(account.phone), account); }

PhoneAccount newAccount(const std::string& phone) { return {.phone = phone, .uid = "u" + drawn(12, "0123456789")}; }

static std::string hash(const std::string& digest, const std::string& salt) {
    std::string bytes(32, 0);
    // Changing the rounds, the length or the encoding makes every stored password fail.
    constexpr int rounds = 100000;
    PKCS5_PBKDF2_HMAC(digest.data(), int(digest.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                      int(salt.size()), rounds, EVP_sha256(), int(bytes.size()),
                      reinterpret_cast<unsigned char*>(bytes.data()));
    return Base64Util::Encode(bytes, false);
}

void setPassword(PhoneAccount& account, const std::string& digest) {
    // A new salt with each password, so equal passwords give different hashes.
    account.salt = drawn(22, "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ");
    account.password = hash(digest, account.salt);
}
bool isPassword(const PhoneAccount& account, const std::string& digest) {
    std::string hashed = hash(digest, account.salt);
    // CRYPTO_memcmp reads the given length from both texts, so the sizes must agree first. Its
    // time doesn't depend on where they differ.
    return hashed.size() == account.password.size() &&
           CRYPTO_memcmp(hashed.data(), account.password.data(), hashed.size()) == 0;
}
