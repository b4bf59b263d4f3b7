#pragma once
// Passes (ZhangLing): each step has a free prize, and a second one for players who bought the pass.
#include "net/activeProc.hpp"
#include "net/payProxy.hpp"

enum class E_SubFunUnlockType : int;

struct sm_activity_battlepass;
struct sm_activity_battlepass_type;

namespace ActiveProc {

struct ZhangLing_UI {
    E_SubFunUnlockType type;
    Product product;  // unlocks the second prizes
    const char* mod;  // its name in PayProxy::DeliverRet
    const char* name;
    int64_t Info_PrivateState::*bought;           // when it was bought, 0 never
    int Info_PrivateState::*points = nullptr;     // null: it counts the gates that were passed
    int64_t Info_PrivateState::*begun = nullptr;  // start of its thirty days, if it has any

    std::string zhanLingValue() const;
    int64_t ts(const Player& = mine()) const;  // end of its thirty days, 0 if it has none
    bool isHasBuy(const Player& player = mine()) const { return player.privateState.*bought > 0; }
    const std::vector<sm_activity_battlepass_type>& rewards() const;
    Enum_RewardReceiveType stateOf(const sm_activity_battlepass&, const Player& = mine()) const;
    bool is_redTip() const;
};
extern const ZhangLing_UI passes[3];
const ZhangLing_UI& passOf(E_SubFunUnlockType);
// The name of a claimed prize in the player's record. Tier 1 is free, 2 belongs to the pass.
std::string claimOf(const sm_activity_battlepass& step, int tier);

inline constexpr Command<Rewarded(int id)> BattlePass_DrawReward{CmdCode::cmd_active_battlePassDrawReward,
                                                                 gifts | "privateState"};

}  // namespace ActiveProc
