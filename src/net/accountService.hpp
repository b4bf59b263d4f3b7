#pragma once
// Messages to and from the account service: a phone number and a password go in, and the id by which the game server
// knows the player comes out. Passwords travel as MD5 digests, except the old one at a change.
#include "engine/core/record.hpp"

struct SdkRequest {
    using Secrets = std::vector<Secret>;
    RECORD(SdkRequest);
    FIELD(Secret, uid, "pellarzero");
    FIELD(std::string, ope);  // with `cmd` one of the operations below
    FIELD(std::string, cmd);
    FIELD(Secrets, paras);
    FIELD(std::string, clientVer, "1.0.1");
    FIELD(std::string, sign);
};

struct SdkOperation {
    const char *ope, *cmd;
};
namespace SdkOperations {
inline constexpr SdkOperation login{"600", "6001"},  // account, digest, app id
    verify{"600", "6003"},                           // account, name, ID number
    registration{"600", "6004"},                     // phone number, digest, code
    change{"600", "6006"},                           // account, new digest, old password as it was typed
    recovery{"600", "6007"},                         // phone number, new digest, code
    registrationCode{"604", "4001"},                 // phone number, the game's name; `uid` is the registration token
    recoveryCode{"604", "4002"};
}

struct SdkAnswer {
    struct Tag {
        RECORD(Tag);
        FIELD(std::string, errmsg);
    };
    RECORD(SdkAnswer);
    FIELD(std::string, err);  // "0" is success
    FIELD(Tag, tag);
};
struct SdkLogin {
    struct Result {
        RECORD(Result);
        FIELD(std::string, uid);
        FIELD(bool, realname_verified);
    };
    RECORD(SdkLogin);
    FIELD(Result, result);
};

// How long the player has played today, and whether the law limits it.
struct RealInfo_ret {
    struct UserAgeAuditRet {
        RECORD(UserAgeAuditRet);
        FIELD(bool, isRealname);
        FIELD(std::string, ageType);  // "00" is an adult
        FIELD(int, todayGameTime);    // seconds
    };
    RECORD(RealInfo_ret);
    FIELD(int, ret);  // 0, or the rest isn't valid
    FIELD(UserAgeAuditRet, data);
    FIELD(std::string, sign);
    FIELD(std::string, msg);
};
inline constexpr int longestPlayOfMinors = 5400;  // seconds a day

// A payment request for the game server's pay endpoints.
struct PayOrder {
    RECORD(PayOrder);
    FIELD(std::string, accountId);  // the player's uid
    FIELD(std::string, amount);     // yuan
    FIELD(std::string, channel, "soft");
    FIELD(std::string, callbackInfo);
    FIELD(std::string, zoneid);
    FIELD(std::string, product_id);
    FIELD(std::string, product_name);
    FIELD(std::string, product_count);
    FIELD(std::string, product_price);
    FIELD(std::string, party_id);
    FIELD(std::string, party_name);
    FIELD(std::string, ageRange);
    FIELD(std::string, clientVer);
};
// What the local server sends to the stand-in payment app. The game passes it on unread: each app has its own format.
struct PayReceipt {
    RECORD(PayReceipt);
    FIELD(std::string, cpOrderId);
    FIELD(std::string, name);
    FIELD(std::string, amount);
    FIELD(Secret, token);
};
struct PayRecordsRequest {
    RECORD(PayRecordsRequest);
    FIELD(std::string, uid);
    FIELD(std::string, sign);  // MD5 of the uid and a shared secret
};
struct PayRecords {
    struct Order {
        RECORD(Order);
        FIELD(std::string, product_name);
        FIELD(std::string, cpOrderId);
        FIELD(std::string, amount);  // fen, a hundredth of a yuan
        FIELD(std::string, order_ts);
    };
    using Orders = std::vector<Order>;
    RECORD(PayRecords);
    FIELD(Orders, array);
};

// Checks of what the player typed. Each returns the error message, or an empty text.
namespace RegexInspection {
std::string AccountInspection(std::string_view phone);
std::string PassWordInspection(std::string_view);
std::string OldPassWordInspection(std::string_view);
std::string CodeInspection(std::string_view);  // the code from the text message
std::string NameInspection(std::string_view);
std::string IDCardInspection(std::string_view);
}  // namespace RegexInspection

namespace IDCardValidation {
bool CheckIDCard(std::string_view number);           // a resident's ID number: 18 characters, or 15 as until 1999
std::string birthday(std::string_view validNumber);  // "19901231"
}  // namespace IDCardValidation
