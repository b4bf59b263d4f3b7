#pragma once
// Who is logged in through the game's own account service, and what is asked of it.
#include "engine/scene/routine.hpp"
#include "net/accountService.hpp"

namespace UserManager {
struct UserData {
    std::string userId, account;
    bool authentication = false;  // has proved his real name
};
inline std::optional<UserData> user;

// The last login, in a file that only this user of the device may read: the digest is as good as the password.
struct SaveUserData {
    RECORD(SaveUserData);
    FIELD(std::string, account);
    FIELD(Secret, passWord);  // its MD5 digest; empty after a logout
    FIELD(std::string, lastLoginTime);
};
SaveUserData GetSaveUser();
void SetSaveUserData(const std::string& account, const std::string& passWord);

void logOut();  // the account is remembered, the password isn't

// The text of a successful answer. A refusal brings words for the player.
Answer<std::string> send(SdkOperation, SdkRequest::Secrets paras);

// The same for the other services of its servers, whatever the text says.
enum class Shown { no, yes };  // as waiting, which keeps taps away
Answer<std::string> NetRequest(const std::string& url, const std::string& packet, Shown = Shown::yes);
}  // namespace UserManager
