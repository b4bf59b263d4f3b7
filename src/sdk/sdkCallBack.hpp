#pragma once
// The game's side of the account service: logins for the login window, adverts and payments for all windows.
#include <functional>

#include "engine/scene/routine.hpp"
#include "sdk/corvidGameSDK.hpp"

namespace SDKCallBack {
// The login window's, while it is shown.
using sdkcallbackdelegate = std::function<void(const CorvidGameCallbackData&)>;
inline sdkcallbackdelegate InitCompelete, LoginCompelete, LogoutCompelete;

// An advert (guang gao) that earns something. Arrives when it was watched; who waits ends when it was skipped. At once
// with the privilege card, and where nobody can play one.
Answer<> GuangGao();

// Arrives when the goods were delivered and shown.
Answer<> Pay(const CorvidGamePayData&);

void init(const CorvidGameCallbackData&);  // takes every message
}  // namespace SDKCallBack
