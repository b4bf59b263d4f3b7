#pragma once
#include "server/game/kit.hpp"

// Does to the player who is signed in what the server does, without asking it. Gives what he got.
template <class Work>
Rewarded asServer(Work work) {
    Account who{me};
    work(who);
    me = who;
    return who.got;
}
inline Rewarded own(const Items& items) {
    return asServer([&](Account& who) { give(who, items); });
}
inline void startAsNewPlayer() {
    asServer([](Account& who) { startAsNewPlayer(who, ""); });
}
