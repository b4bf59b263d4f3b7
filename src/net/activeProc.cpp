#include "net/activeProc.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/serverClock.hpp"

int64_t ActiveProc::onlineGiftts() {
    static int64_t reported = -1, since = 0;
    if (reported != me.privateState.onlineGiftts) reported = me.privateState.onlineGiftts, since = serverNow();
    return reported + std::max<int64_t>(0, serverNow() - since);
}

std::vector<ActiveProc::OnlineGift_UIVO> ActiveProc::GetOnlineGift_UIVOs() {
    std::vector<OnlineGift_UIVO> all;
    for (const sm_activity_onlinegift& row : config().activity_onlinegift) all.push_back({row.typeId});
    return all;
}
const sm_activity_onlinegift& ActiveProc::OnlineGift_UIVO::Mo() const { return config().activity_onlinegift[typeId]; }
Items ActiveProc::OnlineGift_UIVO::rewards() const { return ParsItemContentStr(Mo().rewardstr); }
int64_t ActiveProc::OnlineGift_UIVO::remainTs() const { return std::max<int64_t>(0, Mo().onlineSec - onlineGiftts()); }
bool ActiveProc::OnlineGift_UIVO::HasDrawed(const Player& player) const {
    return std::ranges::count(player.privateState.onlineGiftIDs, typeId) > 0;
}
