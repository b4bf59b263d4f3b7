/*
 * Prepares the replies about the two boards for display and stores what has been claimed. The
 * Board picks the config table, the claim list and the red tip that belong together. Commands run
 * cutToShown and claimed on their replies, while honours joins a table with the holders and the
 * player's claims.
 */
#include "net/ranks.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"

using namespace FightProxy;

std::string_view FightProxy::explanation(Board board) {
    const sm_globalsettings& settings = config().globalsettings;
    return board == Board::gates ? settings.Rank_MainGateIndex_Explain : settings.Rank_FightPower_Explain;
}

void FightProxy::cutToShown(Player&, RankInfo& info, Board board) {
    const sm_globalsettings& settings = config().globalsettings;
    size_t shown = board == Board::gates ? settings.Rank_MainGateIndex_ShowRank : settings.Rank_FightPower_ShowRank;
    // Without the minimum, resize would fill up a short board with blank ranks: 3 entries with a
    // limit of 50 stay 3.
    info.rankInfo.resize(std::min(info.rankInfo.size(), shown));
}

std::vector<rankReward> FightProxy::honours(Board board, const rankReward_ret& reply, const Player& player) {
    std::vector<rankReward> all;
    // The key column has a different name in each table, so it comes as a member pointer. Without
    // a holder an honour is NotCompleted, whatever the claims say.
    auto list = [&](const auto& table, auto key, const std::vector<int>& claimed) {
        using enum Enum_RankRewardReceiveType;
        for (auto& row : table) {
            const Ins_rank* holder = reply.rankReward.find(row.*key);
            auto type = !holder ? NotCompleted : contains(claimed, row.*key) ? Draw : Finish;
            all.push_back({row.*key, row.name, holder ? *holder : Ins_rank{}, ParsItemContentStr(row.reward), type});
        }
    };
    const Info_PrivateState& state = player.privateState;
    if (board == Board::gates)
        list(config().rank_passgatereward, &sm_rank_passgatereward::passGateId, state.rankReward_drawed_MainGate);
    else
        list(config().rank_fightpowerreward, &sm_rank_fightpowerreward::fightPower, state.rankReward_drawed_fightPower);
    return all;
}

bool FightProxy::isClaimable(const std::vector<rankReward>& all) {
    return contains(all, Enum_RankRewardReceiveType::Finish, &rankReward::type);
}

// Only the board that was claimed changes; the other one keeps its tip and list.
void FightProxy::claimed(Player& me, AllRankRewards& reply, Board board) {
    Info_PrivateState& state = me.privateState;
    if (board == Board::gates) {
        state.redTip_RewardMainGateRank = reply.redTip;
        state.rankReward_drawed_MainGate = reply.rankReward_drawed_MainGate;
    } else {
        state.redTip_RewardFightPowerRank = reply.redTip;
        state.rankReward_drawed_fightPower = reply.rankReward_drawed_fightPower;
    }
}
