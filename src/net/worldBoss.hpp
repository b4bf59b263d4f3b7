#pragma once
// The world boss. It comes in rounds of its own; all players hit it, and each one's best damage of the round counts.
#include "net/ranks.hpp"

struct sm_worldboss_turnnum;

struct Vo_WorldBoss_RankReward {
    int rank_start = 0, rank_end = 0;  // both included
    Items reward;
};
struct damageRewardInfo {  // a milestone
    int damageNum = 0;
    Enum_RewardReceiveType type{};
    Items reward;
};

namespace WorldBoss {
inline double ownDamage = 0;          // of the round in which the server reported it last
inline int64_t ownRoundEnds = 0;      // the end of that round
const sm_worldboss_turnnum* round();  // the current one, null between two rounds
int64_t turns_endDownTs();            // its end, 0 without a round
bool isCanFighting();                 // not in its last ten minutes, which are for settling
std::vector<damageRewardInfo> damageReward(double damage, const Player& = mine());
std::vector<damageRewardInfo> damageReward(double damage, const Player&, const sm_worldboss_turnnum* ofRound);
bool isRedTip_DamageReward(double damage, const Player& = mine());
double lastDamageNum(double damage);  // what the next milestone still needs, 0 beyond the last
std::vector<Vo_WorldBoss_RankReward> rankRewardList();
Items rewardsOf(int rank);
}  // namespace WorldBoss

namespace FightProxy {

struct selfRank_Ret {
    RECORD(selfRank_Ret);
    FIELD(Ins_rank, selfRank);
};
inline constexpr Command<Ret_null(int64_t damage)> WorldBoss_settle{CmdCode::fight_WorldBoss_settle};  // of a fight
inline constexpr Command<selfRank_Ret()> worldBoss_GetSelfRank{CmdCode::fight_WorldBoss_getSelfRank,
                                                               "worldBoss_received"};
Answer<selfRank_Ret> WorldBoss_GetSelfRank();

void cutToShown(Player&, RankInfo&);
inline constexpr Command<RankInfo()> WorldBoss_RankInfo{CmdCode::fight_WorldBoss_rankInfo, "", cutToShown};

struct DamageVal_Ret {
    RECORD(DamageVal_Ret);
    FIELD(int64_t, DamageVal);
};
inline constexpr Command<DamageVal_Ret()> WorldBoss_GetRankDamageVal{CmdCode::fight_WorldBoss_getRankDamageVal};

inline constexpr Command<Rewarded(int damage)> WorldBoss_ClaimRewards{
    CmdCode::fight_WorldBoss_ClaimRewards, "gold cash store",
    [](Player& me, auto&, int damage) { me.privateState.worldBoss_received.push_back(damage); }};

}  // namespace FightProxy
