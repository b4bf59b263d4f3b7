#pragma once
// What the host app knows about this installation. It is asked once for each.
#include <string>

const std::string& GetVersionName();  // without a host the version of this program
const std::string& GetPlatStr();      // the channel that the player got the game from, "dev" without a host

struct Version {
    int major = 999, minor = 999, build = 999;  // an unreadable version counts as newer than all
    std::string text() const;                   // "1.4.2"
};
Version ClientVer();
