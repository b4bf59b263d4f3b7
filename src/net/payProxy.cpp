/*
 * Turns delivered reward texts into items, and derives from the player's records which recharge
 * gifts are waiting, claimed or still out of reach.
 */
#include "net/payProxy.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/functions.hpp"
#include "net/unlocks.hpp"

Items PayProxy::DeliverRet::items() const {
    Items all;
    for (const std::string& text : ret)
        for (const ItemVo& item : ParsItemContentStr(text)) all.push_back(item);
    return all;
}

bool PayProxy::FirstRechargeUI_OpenTip() {
    return UserProxy::isUnlock_FunType(E_FunUnlockType::FirstRecharge) && me.privateState.firstRechargeUI_OpenTip;
}
Enum_RewardReceiveType PayProxy::firstRecharge(const Player& player) {
    const Info_PrivateState& state = player.privateState;
    if (!player.baseInfo.charge_amt) return Enum_RewardReceiveType::NotCompleted;
    // Finish means that a gift waits, Draw that all open days are claimed. With a receiveTag of 2
    // and only day 1 recorded, day 2 is missing and gives Finish.
    for (int day = 1; day <= state.firstRecharge_receiveTag; day++)
        if (!contains(state.firstRechargeRewardRecord, day)) return Enum_RewardReceiveType::Finish;
    return Enum_RewardReceiveType::Draw;
}

// The amount is both the threshold and the key in the claim record. `finish` is earned but
// unclaimed, `drawed` is claimed.
Enum_TaskCardStateType PayProxy::accumulateRecharge(int yuanbao, const Player& player) {
    if (player.baseInfo.accumulateYuanBao < yuanbao) return Enum_TaskCardStateType::ing;
    bool claimed = contains(player.privateState.accumulateRechargeRewardRecord, yuanbao);
    return claimed ? Enum_TaskCardStateType::drawed : Enum_TaskCardStateType::finish;
}
bool PayProxy::isHasRedTip_AccumulateRecharge() {
    return std::ranges::any_of(config().accumulaterecharge, [](auto& row) {
        return accumulateRecharge(row.yuanbao) == Enum_TaskCardStateType::finish;
    });
}
