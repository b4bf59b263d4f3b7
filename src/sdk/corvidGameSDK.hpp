#pragma once
// The account and payment service of the channel, the store from which the player got the game. Calls go to the host
// app around the game (engine/link/host.hpp), which answers later with messages.
#include "engine/core/record.hpp"

// One message: an event, with an account or an order in `data`.
struct CorvidGameCallbackData {
    std::string action, msg, data;
};

// A purchase, for the host's payment form.
struct CorvidGamePayData {
    RECORD(CorvidGamePayData);
    FIELD(std::string, productid);
    FIELD(std::string, productname);
    FIELD(std::string, productprice);
    FIELD(std::string, productcount);
    FIELD(std::string, productdesc);
    FIELD(std::string, amount);  // price in yuan
    FIELD(std::string, coinname);
    FIELD(std::string, coinrate);
    FIELD(std::string, roleid);
    FIELD(std::string, rolename);
    FIELD(std::string, rolegrade);
    FIELD(std::string, rolebalance);
    FIELD(std::string, viplevel);
    FIELD(std::string, partyid);
    FIELD(std::string, partyname);
    FIELD(std::string, zoneid);
    FIELD(std::string, zonename);
    FIELD(std::string, callbackinfo);  // the player's uid and zone: "uid,zone"
    FIELD(std::string, ageRange);
};

namespace CorvidGameSDK {
inline std::string plantName;  // the channel, once the service is ready; "corvid" is the game's own service

void Init();                                   // answered by "initSuccees"
void Login(const std::string& platform = "");  // answered by "loginSuccees"
void LoginSDK(bool autoLogin);                 // the same with a phone number, through the game's own service
void Logout();                                 // answered by "logoutSuccees"
bool Pay(const CorvidGamePayData&);            // use SDKCallBack::Pay, which waits for the goods
void ExitGame();                               // asks first, in the channel's own form if it has one

// Other functions of a channel's host app. Without a host app, a notice says what would happen.
void CallOther(const std::string& funcName, const std::string& param);
void Restar();    // restarts the game
void FoceExit();  // ends the game at once

// Any message of the service or the host, as JSON with "action", "msg" and "data".
void OnSDKCallBack(const std::string& json);

int GetUserAge();  // as the host reports it, else 99
}  // namespace CorvidGameSDK
