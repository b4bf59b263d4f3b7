#pragma once
// Gifts for signing in and for being online, and gift codes.
#include "net/command.hpp"

struct sm_activity_onlinegift;

namespace ActiveProc {

struct Gift_ret : Rewarded {
    RECORD(Gift_ret, Rewarded);
    FIELD(New<int>, gold);
    FIELD(New<int>, cash);
    FIELD(New<Info_Store>, store);
    FIELD(New<Info_Heros>, heros);
    FIELD(New<int>, tili);
    FIELD(New<int>, tili_ts);
    FIELD(New<Info_Task>, task);  // buying and drawing count for some
};
struct Day7_DrawReward_ret : Gift_ret {
    RECORD(Day7_DrawReward_ret, Gift_ret);
    FIELD(New<Info_PrivateState>, privateState);
};
inline constexpr Command<Gift_ret(int day)> Day7_DrawReward{
    CmdCode::active_day7_drawreward, [](Player& me, auto&, int day) { me.privateState.day7_drawed.push_back(day); }};
inline constexpr Command<Day7_DrawReward_ret(int days)> Day7_AccumulateDrawReward{
    CmdCode::active_day7_accumulateDrawreward};
inline constexpr Command<Gift_ret(int day)> Day7_DrawReward_NewPlayer{
    CmdCode::active_day7_drawreward_newPlayer,
    [](Player& me, auto&, int day) { me.privateState.day7_drawed_newPlayer.push_back(day); }};

struct DrawPackageByCode_ret {
    RECORD(DrawPackageByCode_ret);
    FIELD(New<int>, gold);
    FIELD(New<int>, cash);
    FIELD(New<Info_Store>, store);
};
inline constexpr Command<DrawPackageByCode_ret(int activeId, std::string code)> DrawPackageByCode{
    CmdCode::active_drawPackageByCode};

// A pack of the limited-time shop or the mall for cash.
struct rewardVo {
    int typeId = 0;
    Items reward;
    int maxBuyNum = 0, curBuyNum = 0;
    int costNum = 0;  // 0: free

    bool isLeft() const { return curBuyNum < maxBuyNum; }
};
std::vector<rewardVo> LimitTsBuy(const Player& = me);
int64_t LimitTsBuy_refershTs();  // when there are others
std::vector<rewardVo> YanBaoBuyItemActive(const Player& = me);
inline constexpr Command<Day7_DrawReward_ret(int typeId)> LimitTsBuy_Drawreward{CmdCode::cmd_active_limitTsBuy};
inline constexpr Command<Gift_ret(int typeId)> YanBaoBuyItemActive_DrawReward{
    CmdCode::active_YanBaoBuyItemActive_drawReward,
    [](Player& me, auto&, int typeId) { me.privateState.YuanbaoBuy_RewardRecord.push_back(typeId); }};

// One of the five boxes for days signed in, of the present loop.
struct active_accumulate {
    int day = 0;         // as many open it
    int id = 0;          // its row in the table
    float progress = 0;  // from the box before; above 1 once it is passed

    Items price() const;
    bool isCanReceived(const Player& = me) const;
    bool isReceived(const Player& = me) const;
};
std::vector<active_accumulate> accumulateList(const Player& = me);
bool isHasNoReceived_Sign();  // something of the sign-in can be claimed

struct OnlineGiftInfo_RetVo {
    using Ids = std::vector<int>;
    RECORD(OnlineGiftInfo_RetVo);
    FIELD(New<int64_t>, onlineGiftts);
    FIELD(New<Ids>, onlineGiftIDs);
};
inline constexpr Command<OnlineGiftInfo_RetVo()> GetOnlineInfo{CmdCode::active_getTodayOnlineInfos};

struct Onlinegift_DrawReward_ret : Day7_DrawReward_ret {
    using Ids = std::vector<int>;
    RECORD(Onlinegift_DrawReward_ret, Day7_DrawReward_ret);
    FIELD(New<int64_t>, onlineGiftts);
    FIELD(New<Ids>, onlineGiftIDs);
};
inline constexpr Command<Onlinegift_DrawReward_ret(int typeId)> Draw_onlinegift{CmdCode::active_draw_onlinegift};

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
