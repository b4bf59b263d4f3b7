// The boards, their honours and the world boss.
#include "server/game/ranks.hpp"

#include <algorithm>
#include <ranges>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/sequences.hpp"
#include "foundation/serverClock.hpp"
#include "net/worldBoss.hpp"
#include "server/game/answers.hpp"
#include "server/game/give.hpp"
#include "server/game/mails.hpp"
#include "server/game/players.hpp"
#include "server/game/rivals.hpp"

using namespace FightProxy;

namespace {
// All who have a score, the best first. Among equals the player leads.
template <class ScoreOf>
std::vector<Ins_rank> ranked(const Player& who, double own, ScoreOf scoreOfRival) {
    std::vector<Ins_rank> all;
    auto enter = [&](const Player& player, double score) {
        if (score > 0) all.push_back({0, player.uid, player.baseInfo.name, player.baseInfo.headImg, score});
    };
    enter(who, own);
    for (const Player& rival : rivals::around(who)) enter(rival, scoreOfRival(rival));
    std::ranges::stable_sort(all, std::greater{}, &Ins_rank::score);
    for (int rank = 0; Ins_rank & each : all) each.rank = ++rank;
    return all;
}
std::vector<Ins_rank> ranked(const Player& who, Board board) {
    auto score = [board](const Player& player) {
        return board == Board::gates ? player.gates.maxPassGateNumId() : player.FightPower();
    };
    return ranked(who, score(who), score);
}

Ins_rank own(const Player& who, const std::vector<Ins_rank>& all) {
    auto found = std::ranges::find(all, who.uid, &Ins_rank::uid);
    if (found != all.end()) return *found;
    return {0, who.uid, who.baseInfo.name, who.baseInfo.headImg, 0};
}
RankInfo infoOf(const Player& who, std::vector<Ins_rank> all) {
    RankInfo info{.selfRank = own(who, all)};
    info.selfIsHasRank = info.selfRank.rank > 0;
    info.rankInfo = std::move(all);
    return info;
}

// --- Honours ---

using Holders = rankReward_ret::Holders;
Holders& holders(Player& who, Board board) {
    return board == Board::gates ? accountOf(who).firstInGates : accountOf(who).firstInPower;
}

// Who had it first keeps the honour. Where several were there before anybody looked, it falls to one of them.
template <class Table, class Key, class NeedOf>
void findHolders(Holders& known, const Table& table, Key key, const std::vector<Ins_rank>& all, NeedOf needOf) {
    for (auto& row : table) {
        if (known.has(row.*key)) continue;
        auto reached = std::ranges::count_if(all, [need = needOf(row)](auto& each) { return each.score >= need; });
        if (reached) known[row.*key] = all[row.*key % reached];
    }
}
std::vector<rankReward> honours(Player& who, Board board) { return honours(board, {holders(who, board)}, who); }

void renewHonours(Player& who) {
    findHolders(holders(who, Board::gates), config().rank_passgatereward, &sm_rank_passgatereward::passGateId,
                ranked(who, Board::gates), [](auto& row) { return config().gate[row.passGateId].gateNum; });
    findHolders(holders(who, Board::fightPower), config().rank_fightpowerreward, &sm_rank_fightpowerreward::fightPower,
                ranked(who, Board::fightPower), [](auto& row) { return row.fightPower; });
    who.privateState.redTip_RewardMainGateRank = isClaimable(honours(who, Board::gates));
    who.privateState.redTip_RewardFightPowerRank = isClaimable(honours(who, Board::fightPower));
}

template <class Reply = RankRewardRedMask>
Reply claim(Player& who, Board board, auto wanted) {
    Reply reply;
    for (const rankReward& honour : honours(who, board)) {
        bool ready = honour.type == Enum_RankRewardReceiveType::Finish;
        if (ready && wanted(honour.key))
            give(who, reply, honour.reward);
        else
            reply.redTip |= ready;
    }
    if (reply.reward.empty()) throw Refused{ErrCode::rankReward_HasReceive};
    return reply;
}

// --- The world boss ---

std::vector<Ins_rank> worldBossRanks(const Player& who, double own, int round, double passed) {
    return ranked(who, own, [=](const Player& rival) { return rivals::worldBossDamage(rival, round, passed); });
}

// The one of this moment. What the player won in the last one comes by mail.
std::vector<Ins_rank> renewRound(Player& who) {
    auto& [round, damage] = accountOf(who).worldBoss;
    const sm_worldboss_turnnum* now = WorldBoss::round();
    int current = now ? now->turnId : 0;
    if (round != current) {
        if (damage) {
            int rank = own(who, worldBossRanks(who, damage, round, 1)).rank;
            Items reward = WorldBoss::rewardsOf(rank);
            sendMail(who, "世界首领排名奖励", join("上一轮讨伐中，你排在第", rank, "名。这是你的奖励，请查收。"),
                     Implode(reward | std::views::transform(&ItemVo::ToString), ";"));
        }
        round = current, damage = 0;
        who.privateState.worldBoss_received.clear();
    }
    if (!now) return {};
    double start = number<double>(now->startTs), end = number<double>(now->endTs);
    return worldBossRanks(who, double(damage), round, (double(serverNow()) - start) / (end - start));
}
}  // namespace

void renewRanks(Player& who) {
    renewHonours(who);
    renewRound(who);
}

void rankAnswers(Answers& answer) {
    answer(GetRankInfo, [](Player& who, Board board) {
        renewHonours(who);
        RankInfo info = infoOf(who, ranked(who, board));
        bool gates = who.privateState.redTip_RewardMainGateRank, power = who.privateState.redTip_RewardFightPowerRank;
        info.isExistFinishReward = board == Board::gates ? gates : power;
        info.isExistFinishReward_other = board == Board::gates ? power : gates;
        return info;
    });
    answer(GetUidEquipInfo, [](Player& who, const std::string& uid) {
        Player seen;
        for (const Player& each : rivals::around(who))
            if (each.uid == uid) seen = each;
        if (uid == who.uid) seen = who;
        if (seen.uid.empty()) throw Refused{ErrCode::err_illegal};
        Player shown;
        shown.heros = seen.heros, shown.store = seen.store, shown.gates = seen.gates;
        return shown;
    });

    answer(GetMainGateRankRewardInfo, [](Player& who) { return rankReward_ret{holders(who, Board::gates)}; });
    answer(GetFightPowerRankRewardInfo, [](Player& who) { return rankReward_ret{holders(who, Board::fightPower)}; });
    answer(ReceiveRankReward_MainGate,
           [](Player& who, int gate) { return claim(who, Board::gates, [gate](int key) { return key == gate; }); });
    answer(ReceiveRankReward_FightPower, [](Player& who, int power) {
        return claim(who, Board::fightPower, [power](int key) { return key == power; });
    });
    answer(ReceiveRankReward, [](Player& who, Board board) {
        Info_PrivateState& state = who.privateState;
        auto& claimed = board == Board::gates ? state.rankReward_drawed_MainGate : state.rankReward_drawed_fightPower;
        return claim<AllRankRewards>(who, board, [&](int key) {
            claimed.push_back(key);
            return true;
        });
    });

    answer(WorldBoss_settle, [](Player& who, int64_t damage) {
        renewRound(who);
        constexpr int64_t most = 1'000'000'000;
        int64_t& best = accountOf(who).worldBoss.damage;
        best = std::max(best, std::clamp<int64_t>(damage, 0, most));
    });
    answer(WorldBoss_RankInfo, [](Player& who) { return infoOf(who, renewRound(who)); });
    answer(WorldBoss_GetSelfRank, [](Player& who) { return selfRank_Ret{own(who, renewRound(who))}; });
    answer(WorldBoss_GetRankDamageVal, [](Player& who) {
        renewRound(who);
        return DamageVal_Ret{int(accountOf(who).worldBoss.damage)};
    });
    answer(WorldBoss_ClaimRewards, [](Player& who, int damage) {
        renewRound(who);
        for (auto& milestone : WorldBoss::damageReward(double(accountOf(who).worldBoss.damage), who)) {
            if (milestone.damageNum != damage) continue;
            if (milestone.type == Enum_RewardReceiveType::Draw) throw Refused{ErrCode::rankReward_HasReceive};
            if (milestone.type != Enum_RewardReceiveType::Finish) break;
            WorldBoss_ClaimRewards_ret reply;
            give(who, reply, milestone.reward);
            return reply;
        }
        throw Refused{ErrCode::tower_rewardNo};
    });
}
