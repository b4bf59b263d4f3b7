#pragma once
// The game's side of the account service: logins for the login window, adverts and payments for all windows.
#include <functional>

#include "engine/scene/routine.hpp"
#include "foundation/enums.hpp"
#include "sdk/corvidGameSDK.hpp"

enum class E_SubFunUnlockType : int;

namespace SDKCallBack {
// Set by the login window until the player enters.
using sdkcallbackdelegate = std::function<void(const CorvidGameCallbackData&)>;
inline sdkcallbackdelegate InitCompelete, LoginCompelete, LoginCancelled, LogoutCompelete;

// Opens the page of a pass that was bought.
inline std::function<void(E_SubFunUnlockType)> showPass;

// Shows an advert (guang gao) that earns something. Arrives once it was watched, and fails if it was skipped. With the
// privilege card, and where no advert can be played, it arrives at once.
Answer<> GuangGao();

// Arrives when the goods were delivered, before they are shown.
Answer<> Pay(const CorvidGamePayData&);

void init(const CorvidGameCallbackData&);  // handles all messages
}  // namespace SDKCallBack
