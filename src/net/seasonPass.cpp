/*
 * Tells how far the player has come in each of the three passes and which steps have a prize to
 * claim. The table holds pointers to fields of the player's record, so the same methods serve
 * every pass. `stateOf` judges one step by progress and by the claims on record, and `is_redTip`
 * searches the steps for one that is ready.
 */
#include "net/seasonPass.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"

namespace ActiveProc {

using State = Info_PrivateState;
// The last row leaves `points` and `begun` null, which makes the methods below count gates and
// report no end.
const ZhangLing_UI passes[3] = {
    {E_SubFunUnlockType::ActivePoint_BattlePass, Product::pointPass, "battlePass_activePoint", "唐僧赐福",
     &State::battlePass_activePoint_cost_ts, &State::battlePass_taskPoint, &State::battlePass_activePoint_refersh_ts},
    {E_SubFunUnlockType::Tili_BattleBass, Product::staminaPass, "battlePass_tili", "仙缘赠礼",
     &State::battlePass_tili_cost_ts, &State::battlePass_tili, &State::battlePass_tili_refersh_ts},
    {E_SubFunUnlockType::Gate_BattleBass, Product::gatePass, "battlePass_gate", "大圣赠礼",
     &State::battlePass_gate_cost_ts},
};
// Type 3, step 15, tier 2 gives "3-2-15". `stateOf` looks for exactly this text among the claims,
// so the format must stay the same.
std::string claimOf(const sm_activity_battlepass& step, int tier) {
    return join(step.type, '-', tier, '-', step.typeId);
}
const ZhangLing_UI& passOf(E_SubFunUnlockType type) { return *std::ranges::find(passes, type, &ZhangLing_UI::type); }

std::string ZhangLing_UI::zhanLingValue() const {
    if (points) return std::to_string(me.privateState.*points);
    // 0 means that no gate was passed, and then no row is looked up.
    int gate = me.gates.maxPassGateId();
    return gate ? config().gate[gate].gateName.str() : "";
}
int64_t ZhangLing_UI::ts(const Player& player) const {
    return begun && player.privateState.*begun ? chinaMidnight(player.privateState.*begun, 30) : 0;
}
const std::vector<sm_activity_battlepass_type>& ZhangLing_UI::rewards() const {
    return config().activity_battlepass_type[int(type)];
}
Enum_RewardReceiveType ZhangLing_UI::stateOf(const sm_activity_battlepass& row, const Player& player) const {
    // For the gate pass `typeId` is a gate's id. Progress is compared by `gateNum`, so the id is
    // translated first.
    bool reached = points ? player.privateState.*points >= row.typeId
                          : player.gates.maxPassGateNumId() >= config().gate[row.typeId].gateNum;
    if (!reached) return Enum_RewardReceiveType::NotCompleted;
    auto& claimed = player.privateState.battlePassRewardReceived;
    // A claim of tier 2 settles the step for everyone, one of tier 1 only for players without the
    // pass. Who claimed "3-1-15" and buys the pass later sees that step ready again, until
    // "3-2-15" is on record.
    bool done = contains(claimed, claimOf(row, 2)) || (!isHasBuy(player) && contains(claimed, claimOf(row, 1)));
    return done ? Enum_RewardReceiveType::Draw : Enum_RewardReceiveType::Finish;
}
bool ZhangLing_UI::is_redTip() const {
    return std::ranges::any_of(rewards(), [&](auto& row) { return stateOf(row) == Enum_RewardReceiveType::Finish; });
}

}  // namespace ActiveProc
