#pragma once
// Packs of the day, gifts for being online, and gift codes.
#include "net/command.hpp"

struct sm_activity_onlinegift;

namespace ActiveProc {

inline constexpr Command<Ret_null(int activeId, std::string code)> DrawPackageByCode{CmdCode::active_drawPackageByCode,
                                                                                     "gold cash store redTip_Mail"};

// A pack in the limited-time shop or in the cash mall.
struct rewardVo {
    int typeId = 0;
    Items reward;
    int maxBuyNum = 0, curBuyNum = 0;
    int costType = 0, costNum = 0;  // an item, which may be gold or cash; costNum 0: free

    bool isLeft() const { return curBuyNum < maxBuyNum; }
};
std::vector<rewardVo> limitedPacks(const Player& = mine());
int64_t limitedPacksEnd();  // when the packs change
std::vector<rewardVo> mallPacks(const Player& = mine());
inline constexpr Command<Rewarded(int typeId)> LimitTsBuy_Drawreward{CmdCode::cmd_active_limitTsBuy,
                                                                     gifts | "privateState"};
inline constexpr Command<Rewarded(int typeId)> YanBaoBuyItemActive_DrawReward{
    CmdCode::active_YanBaoBuyItemActive_drawReward, gifts,
    [](Player& me, auto&, int typeId) { me.privateState.YuanbaoBuy_RewardRecord.push_back(typeId); }};

inline constexpr Command<Ret_null()> GetOnlineInfo{CmdCode::active_getTodayOnlineInfos, "onlineGiftts onlineGiftIDs"};

inline constexpr Command<Rewarded(int typeId)> Draw_onlinegift{CmdCode::active_draw_onlinegift,
                                                               gifts | "privateState onlineGiftts onlineGiftIDs"};

// A gift for the time spent online today. The server reports it now and then, and the clock goes on in between.
struct OnlineGift_UIVO {
    int typeId = 0;

    const sm_activity_onlinegift& Mo() const;
    Items rewards() const;
    int64_t remainTs() const;  // seconds
    bool CanDraw() const { return remainTs() == 0; }
    bool HasDrawed(const Player& = mine()) const;
};
std::vector<OnlineGift_UIVO> GetOnlineGift_UIVOs();
int64_t onlineGiftts();  // seconds online today, so far

}  // namespace ActiveProc
