#pragma once
#include "engine/core/record.hpp"

// Addresses and credentials: "settings.json" as it was packed with the game, and over it the one in the user-data
// folder, which need only name what differs.
struct FSConfig {
    RECORD(FSConfig);
    FIELD(std::string, Server_URL);          // of the game server, with a "/" at the end. Empty: the game runs its own
    FIELD(std::string, ContentServer_URL);   // of tables, pictures and word lists; the same
    FIELD(std::string, FilingRegistry_URL);  // the public registry of internet services

    // The player's feedback goes out as a mail.
    FIELD(std::string, mailServer);
    FIELD(int, mailPort, 587);
    FIELD(std::string, mailSender);
    FIELD(std::string, mailRecipient);
    FIELD(Secret, mailAuthorizationCode_qoruvi);

    static FSConfig& Ins();  // read at first use
    static void Reload();    // at the next use
    std::string ImitatePayUrl() const {
        return Server_URL + "service_call/pay/official/imitate/pay.php";
    }  // test purchases
};
