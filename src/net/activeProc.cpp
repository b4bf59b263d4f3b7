#include "net/activeProc.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"

static ActiveProc::rewardVo packOf(int typeId, std::string_view reward, int limit, std::string_view cost,
                                   const std::vector<int>& bought) {
    ActiveProc::rewardVo pack{typeId, ParsItemContentStr(reward), limit, int(std::ranges::count(bought, typeId))};
    ItemVo price = firstOf(cost);
    pack.costType = price.typeId, pack.costNum = price.count;
    return pack;
}
std::vector<ActiveProc::rewardVo> ActiveProc::limitedPacks(const Player& player) {
    std::vector<rewardVo> packs;
    for (int id : player.privateState.limitTsBuy_RandIds) {
        const sm_activity_promopackinfo& row = config().activity_promopackinfo[id];
        packs.push_back(packOf(id, row.reward, row.limitNum, row.cost, player.privateState.limitTsBuy_RewardRecord));
    }
    return packs;
}
int64_t ActiveProc::limitedPacksEnd() {
    auto days = number<double>(config().subfun_unlock[int(E_SubFunUnlockType::LimitTsSale)].ts);
    int64_t ts = chinaMidnight(me.privateState.nextDayLogin + int64_t(days * 86400), 0);
    LogHelper::Log("downTs-------------", ts);
    return ts;
}
std::vector<ActiveProc::rewardVo> ActiveProc::mallPacks(const Player& player) {
    std::vector<rewardVo> packs;
    for (const sm_activity_cashmall& row : config().activity_cashmall)
        packs.push_back(
            packOf(row.typeId, row.reward, row.limitNum, row.cost, player.privateState.YuanbaoBuy_RewardRecord));
    return packs;
}

int64_t ActiveProc::onlineGiftts() {
    static int64_t reported = -1, since = 0;
    if (reported != me.privateState.onlineGiftts) reported = me.privateState.onlineGiftts, since = serverNow();
    // After a longer gap between two reports the game was suspended, and the server doesn't count that time.
    constexpr int64_t longest = 60;
    int64_t passed = serverNow() - since;
    return reported + (passed < 0 || passed > longest ? 0 : passed);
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
    return contains(player.privateState.onlineGiftIDs, typeId);
}
