#pragma once
// The users of the account service, one file each.
#include <optional>

#include "engine/core/record.hpp"

struct PhoneAccount {
    RECORD(PhoneAccount);
    FIELD(std::string, phone);
    FIELD(std::string, uid);  // the player's id at the game server
    FIELD(Secret, salt);
    FIELD(Secret, password);       // a slow hash of the digest that clients send
    FIELD(std::string, birthday);  // "19901231", once the real name is proved. The ID number isn't kept
    FIELD(int, playedDay);
    FIELD(int, played);        // seconds on that day
    FIELD(int64_t, reported);  // when the client last reported play
};

class PhoneAccounts {
public:
    explicit PhoneAccounts(std::string folder) : folder(std::move(folder)) {}
    // These throw SaveFault.
    std::optional<PhoneAccount> find(const std::string& phone) const;  // none: not registered
    void save(const PhoneAccount&) const;

private:
    std::string file(const std::string& phone) const;
    std::string folder;
};

PhoneAccount newAccount(const std::string& phone);  // not saved yet
void setPassword(PhoneAccount&, const std::string& digest);
bool isPassword(const PhoneAccount&, const std::string& digest);
