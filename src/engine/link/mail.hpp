#pragma once
#include <string>

struct Mail {
    std::string server;
    int port = 587;
    std::string sender, password;  // of the account that sends it
    std::string recipient;
    std::string subject, text;
};

// Sends only over an encrypted connection. Blocks for up to 200 seconds, so it belongs in the background. Gives the
// reason of a failure, or an empty string.
std::string sendMail(const Mail&);
