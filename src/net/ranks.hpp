#pragma once
// The boards of the best players, and the honours that everybody may claim once somebody has earned them.
#include "net/command.hpp"

struct Ins_rank {
    RECORD(Ins_rank);
    FIELD(int, rank);  // 0: not on the board
    FIELD(std::string, uid);
    FIELD(std::string, name);
    FIELD(std::string, headImg);
    FIELD(double, score);  // the gate's place in the story, fight power, or damage
};

namespace FightProxy {

enum class Board : int { gates = 1, fightPower = 2 };
std::string_view explanation(Board);  // how the board is sorted, in words

struct RankInfo {
    RECORD(RankInfo);
    FIELD(std::vector<Ins_rank>, rankInfo);  // best first
    FIELD(Ins_rank, selfRank);
    FIELD(int, selfIsHasRank);
    FIELD(bool, isExistFinishReward);        // the player can claim an honour of this board
    FIELD(bool, isExistFinishReward_other);  // one of the other board
};
void cutToShown(Player&, RankInfo&, Board);
inline constexpr Command<RankInfo(Board)> GetRankInfo{CmdCode::fight_rankInfo, "", cutToShown};

// Another player, with nothing but heroes, store and gates.
inline constexpr Command<Player(std::string uid)> GetUidEquipInfo{CmdCode::fight_rank_uidEquipInfo};

struct rankReward_ret {
    using Holders = Ordered<int, Ins_rank>;
    RECORD(rankReward_ret);
    FIELD(Holders, rankReward);  // who was the first, by the honour's key
};
inline constexpr Command<rankReward_ret()> GetMainGateRankRewardInfo{CmdCode::fight_rank_GetMainGateRankRewardInfo};
inline constexpr Command<rankReward_ret()> GetFightPowerRankRewardInfo{CmdCode::fight_rank_GetFightPowerRankRewardInfo};

struct rankReward {
    int key = 0;  // a gate, or a fight power
    std::string_view conditionName;
    Ins_rank holder;
    Items reward;
    Enum_RankRewardReceiveType type{};
};
std::vector<rankReward> honours(Board, const rankReward_ret&, const Player& = mine());
bool isClaimable(const std::vector<rankReward>&);

struct RankRewardRedMask : Rewarded {
    RECORD(RankRewardRedMask, Rewarded);
    FIELD(int, redTip);  // 1: another honour of this board can be claimed
};
struct AllRankRewards : RankRewardRedMask {
    using Ids = std::vector<int>;
    RECORD(AllRankRewards, RankRewardRedMask);
    FIELD(Ids, rankReward_drawed_MainGate);  // only the list of the claimed board is used
    FIELD(Ids, rankReward_drawed_fightPower);
};
inline constexpr Command<RankRewardRedMask(int gateId)> ReceiveRankReward_MainGate{
    CmdCode::fight_rank_ReceiveRankReward_MainGate, "task store cash",
    [](Player& me, RankRewardRedMask& reply, int gateId) {
        me.privateState.rankReward_drawed_MainGate.push_back(gateId);
        me.privateState.redTip_RewardMainGateRank = reply.redTip;
    }};
inline constexpr Command<RankRewardRedMask(int fightPower)> ReceiveRankReward_FightPower{
    CmdCode::fight_rank_ReceiveRankReward_FightPower, "task store cash",
    [](Player& me, RankRewardRedMask& reply, int fightPower) {
        me.privateState.rankReward_drawed_fightPower.push_back(fightPower);
        me.privateState.redTip_RewardFightPowerRank = reply.redTip;
    }};
void claimed(Player&, AllRankRewards&, Board);
inline constexpr Command<AllRankRewards(Board)> ReceiveRankReward{CmdCode::fight_rank_ReceiveRankReward,
                                                                  "task store cash", claimed};

inline bool isHasRedTip_Rank() {
    return me.privateState.redTip_RewardMainGateRank == 1 || me.privateState.redTip_RewardFightPowerRank == 1;
}

}  // namespace FightProxy
