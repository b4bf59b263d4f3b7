#pragma once
#include "player/player.hpp"

struct sm_activity_onlinegift;

namespace ActiveProc {

// A gift for the time spent online today. The server reports it now and then, and the clock goes on in between.
struct OnlineGift_UIVO {
    int typeId = 0;

    const sm_activity_onlinegift& Mo() const;
    Items rewards() const;
    int64_t remainTs() const;  // seconds
    bool CanDraw() const { return remainTs() == 0; }
    bool HasDrawed(const Player& = me) const;
};
std::vector<OnlineGift_UIVO> GetOnlineGift_UIVOs();
int64_t onlineGiftts();  // seconds online today, so far

}  // namespace ActiveProc
