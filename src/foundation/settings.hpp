#pragma once
#include "engine/core/record.hpp"

// Addresses and credentials: the settings.json that is packed with the game, overridden by the one in the user-data
// folder, which only needs the values that differ. Without a Server_URL the game runs its own server, also for content,
// accounts and payments. Whoever sets it must set their addresses, too.
struct FSConfig {
    RECORD(FSConfig);
    FIELD(std::string, Server_URL);          // of the game server, with a "/" at the end
    FIELD(std::string, ContentServer_URL);   // of tables, pictures and word lists
    FIELD(std::string, FilingRegistry_URL);  // the public registry of internet services
    FIELD(std::string, Maker_URL);           // the game's web site

    // The makers' own servers, by host name.
    FIELD(std::string, Production_Host);
    FIELD(std::string, Test_Host);

    // The account service: its addresses, and the secrets that it shares with its clients.
    FIELD(std::string, SDKServer_URL);   // with a "/" at the end
    FIELD(std::string, PayRecords_URL);  // the list of payments
    FIELD(Secret, keyStr);               // signs reports of the time played
    FIELD(Secret, payRecordsKey);        // signs requests for this list
    FIELD(Secret, registrationToken);    // permits the text message to a new phone

    // The player's feedback goes out as a mail.
    FIELD(std::string, mailServer);
    FIELD(int, mailPort, 587);
    FIELD(std::string, mailSender);
    FIELD(std::string, mailRecipient);
    FIELD(Secret, mailAuthorizationCode_qoruvi);

    static FSConfig& Ins();  // read at first use
    static void reload();    // at the next use
    void Save() const;       // into the file that is packed with the game

    std::string ImitatePayUrl() const { return Server_URL + "service_call/pay/official/imitate/pay.php"; }
    std::string imitatePaidUrl() const { return Server_URL + "service_call/pay/official/imitate/paid.php"; }
    std::string payServer() const;  // of the channel
    std::string payWx() const { return payServer() + "service_call/pay/official/wxpayv2/pay.php"; }
    std::string payZfb() const { return payServer() + "service_call/pay/official/alipay/pay.php"; }
    std::string api_url() const { return SDKServer_URL + "sdk/WebServer/Amfphp/index.php"; }
    std::string realReport_url() const {
        return SDKServer_URL + "sdk/WebServer/Amfphp/service_call/InquireApi/ReportGTS.php";
    }
    std::string chargeInfoUrl() const {
        return PayRecords_URL + "bkfo/Gameserver/Amfphp/service_call/pay/charge_info.php";
    }
};
