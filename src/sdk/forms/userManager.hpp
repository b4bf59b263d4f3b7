#pragma once
// The user who is logged in through the game's own account service, and the requests to it.
#include "engine/scene/routine.hpp"
#include "net/accountService.hpp"

namespace UserManager {
struct UserData {
    std::string userId, account;
    bool authentication = false;  // the real name is proved
};
inline std::optional<UserData> user;

// The last login, in a file that only this user of the device may read, because the digest is as good as the password.
struct SaveUserData {
    RECORD(SaveUserData);
    FIELD(std::string, account);
    FIELD(Secret, passWord);  // its MD5 digest; empty after a logout
    FIELD(std::string, lastLoginTime);
};
SaveUserData GetSaveUser();
void SetSaveUserData(const std::string& account, const std::string& passWord);

void logOut();  // keeps the saved account, but not the password

// Arrives with the text of a successful answer. A refusal holds a message for the player.
Answer<std::string> send(SdkOperation, SdkRequest::Secrets paras);

// Arrives with any answer's text, for services that have other forms of answers.
enum class Shown { no, yes };  // whether a waiting sign is shown, which also blocks taps
Answer<std::string> NetRequest(const std::string& url, const std::string& packet, Shown = Shown::yes);
}  // namespace UserManager
