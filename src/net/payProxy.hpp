#pragma once
// What real money buys: the channel takes it, the game server hands out the goods.
#include "net/command.hpp"

namespace PayProxy {

struct DeliverRet {
    using Texts = std::vector<std::string>;
    RECORD(DeliverRet);
    FIELD(New<Info_UserBase>, baseInfo);
    FIELD(New<Info_Store>, store);
    FIELD(New<Info_Task>, task);
    FIELD(New<Info_PrivateState>, privateState);
    FIELD(New<Info_Heros>, heros);
    FIELD(Texts, ret);        // rewards
    FIELD(std::string, mod);  // what was bought: "cash", "monthcard", "battlePass_gate"…

    Items items() const;
};
inline constexpr Command<DeliverRet()> PayCheckOrder{CmdCode::mpay_CheckOrder};  // paid, but never handed out
inline constexpr Command<DeliverRet(int64_t cpOrderId)> PayDeliverGoods{.number = CmdCode::mpay_DeliverGoods,
                                                                        .silent = true};

// Rewards on top of what was bought.
struct FirstPay_ret : Rewarded {
    RECORD(FirstPay_ret, Rewarded);
    FIELD(New<int>, gold);
    FIELD(New<int>, cash);
    FIELD(New<int>, tili);
    FIELD(New<int>, tili_ts);
    FIELD(New<int>, accumulateYuanBao);
    FIELD(New<Info_PrivateState>, privateState);
    FIELD(New<Info_Store>, store);
    FIELD(New<Info_Heros>, heros);
};
inline constexpr Command<FirstPay_ret()> m_GetFirstPayGift{CmdCode::pay_getfirstpaygift};  // all days that are open
inline constexpr Command<Ret_null()> ResetFirstRechargeUI_OpenTip{
    CmdCode::pay_resetFirstRechargeUI_OpenTip, [](Player& me, auto&) { me.privateState.firstRechargeUI_OpenTip = 0; }};
Enum_RewardReceiveType firstRecharge(const Player& = me);

inline constexpr Command<FirstPay_ret(int yuanbao)> m_accumulateRecharge{CmdCode::pay_accumulateRechargeRewardReceived};
Enum_TaskCardStateType accumulateRecharge(int yuanbao, const Player& = me);
bool isHasRedTip_AccumulateRecharge();

}  // namespace PayProxy
