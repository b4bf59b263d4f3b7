#pragma once
// What the host app knows of this installation. Each is asked once.
#include <string>

const std::string& GetVersionName();  // without a host the version of this program
const std::string& GetPlatStr();      // the channel that the player got the game from, "dev" without a host

struct Version {
    int major = 999, minor = 999, build = 999;  // what can't be read counts as newer than any
    std::string text() const;                   // "1.4.2"
};
Version ClientVer();
