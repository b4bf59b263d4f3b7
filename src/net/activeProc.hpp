#pragma once
// Gifts for signing in and for being online, and gift codes.
#include "net/command.hpp"

struct sm_activity_onlinegift;

namespace ActiveProc {

inline constexpr Command<Rewarded(int day)> Day7_DrawReward{
    CmdCode::active_day7_drawreward, gifts,
    [](Player& me, auto&, int day) { me.privateState.day7_drawed.push_back(day); }};
inline constexpr Command<Rewarded(int days)> Day7_AccumulateDrawReward{CmdCode::active_day7_accumulateDrawreward,
                                                                       gifts | "privateState"};
inline constexpr Command<Rewarded(int day)> Day7_DrawReward_NewPlayer{
    CmdCode::active_day7_drawreward_newPlayer, gifts,
    [](Player& me, auto&, int day) { me.privateState.day7_drawed_newPlayer.push_back(day); }};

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
std::vector<rewardVo> LimitTsBuy(const Player& = mine());
int64_t LimitTsBuy_refershTs();  // when the packs change
std::vector<rewardVo> YanBaoBuyItemActive(const Player& = mine());
inline constexpr Command<Rewarded(int typeId)> LimitTsBuy_Drawreward{CmdCode::cmd_active_limitTsBuy,
                                                                     gifts | "privateState"};
inline constexpr Command<Rewarded(int typeId)> YanBaoBuyItemActive_DrawReward{
    CmdCode::active_YanBaoBuyItemActive_drawReward, gifts,
    [](Player& me, auto&, int typeId) { me.privateState.YuanbaoBuy_RewardRecord.push_back(typeId); }};

// One of the five boxes for days signed in, in the current loop.
struct active_accumulate {
    int day = 0;         // days signed in that open it
    int id = 0;          // its row in the table
    float progress = 0;  // on the way from the previous box; above 1 beyond this one

    Items price() const;
    bool isCanReceived(const Player& = mine()) const;
    bool isReceived(const Player& = mine()) const;
};
std::vector<active_accumulate> accumulateList(const Player& = mine());
bool isHasNoReceived_Sign();  // a sign-in reward can be claimed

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
