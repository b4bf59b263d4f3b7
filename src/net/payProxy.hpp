#pragma once
// Purchases with real money: the payment channel takes it, the game server delivers. YuanBao is the premium currency.
#include "net/command.hpp"

// What is for sale, by the numbers that the payment service knows. 8001 to 8006 are the packs of cash.
enum class Product { cash = 8000, monthCard = 8007, honourCard, gatePass, pointPass, staminaPass };

namespace PayProxy {

struct DeliverRet {
    using Texts = std::vector<std::string>;
    RECORD(DeliverRet);
    FIELD(Texts, ret);        // rewards
    FIELD(std::string, mod);  // what was bought: "cash", "monthcard", "battlePass_gate"…

    Items items() const;
};
inline constexpr Command<DeliverRet()> PayCheckOrder{
    CmdCode::mpay_CheckOrder, "baseInfo store task privateState heros"};  // delivers missing purchases
inline constexpr Command<DeliverRet(int64_t cpOrderId)> PayDeliverGoods{
    .number = CmdCode::mpay_DeliverGoods, .brings = "baseInfo store task privateState heros", .silent = true};

// Rewards on top of what was bought.
inline constexpr Command<Rewarded()> m_GetFirstPayGift{
    CmdCode::pay_getfirstpaygift,
    "gold cash tili tili_ts accumulateYuanBao privateState store heros"};  // of all days that are open
inline constexpr Command<Ret_null()> ResetFirstRechargeUI_OpenTip{
    CmdCode::pay_resetFirstRechargeUI_OpenTip, "",
    [](Player& me, auto&) { me.privateState.firstRechargeUI_OpenTip = 0; }};
bool FirstRechargeUI_OpenTip();  // whether its window opens by itself
Enum_RewardReceiveType firstRecharge(const Player& = mine());

inline constexpr Command<Rewarded(int yuanbao)> m_accumulateRecharge{
    CmdCode::pay_accumulateRechargeRewardReceived, "gold cash tili tili_ts accumulateYuanBao privateState store heros"};
Enum_TaskCardStateType accumulateRecharge(int yuanbao, const Player& = mine());
bool isHasRedTip_AccumulateRecharge();

}  // namespace PayProxy
