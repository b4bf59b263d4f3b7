// The boards, their honours and the world boss.

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "net/worldBoss.hpp"
#include "server/game/kit.hpp"
#include "server/game/rivals.hpp"

using namespace FightProxy;

namespace {
// All who have a score, best first. With equal scores the player comes first.
template <class ScoreOf>
std::vector<Ins_rank> ranked(const Player& who, double own, ScoreOf scoreOfRival) {
    std::vector<Ins_rank> all;
    // Scores of 0 stay off the board, so the player may be missing from the result.
    auto enter = [&](const Player& player, double score) {
        if (score > 0) all.push_back({0, player.uid, player.baseInfo.name, player.baseInfo.headImg, score});
    };
    enter(who, own);
    for (const Player& rival : rivals::around(who)) enter(rival, scoreOfRival(rival));
    // The tie rule rests on two things: the player was entered first, and the sort is stable. With
    // either one gone, a rival with the same score could stand above the player.
    std::ranges::stable_sort(all, std::greater{}, &Ins_rank::score);
    // Ranks start at 1 and aren't shared: scores of 90, 90 and 50 get 1, 2 and 3. Rank 0 stays
    // free for those who have none.
    for (int rank = 0; Ins_rank & each : all) each.rank = ++rank;
    return all;
}
std::vector<Ins_rank> ranked(const Player& who, Board board) {
    // The player and the rivals are measured by the same function, so their scores can be
    // compared.
    auto score = [board](const Player& player) {
        return board == Board::gates ? player.gates.maxPassGateNumId() : player.FightPower();
    };
    return ranked(who, score(who), score);
}

// A player who isn't on the board gets rank 0 and score 0, which infoOf reads as having no rank.
Ins_rank own(const Player& who, const std::vector<Ins_rank>& all) {
    if (auto* found = itemWith(all, who.uid, &Ins_rank::uid)) return *found;
    return {0, who.uid, who.baseInfo.name, who.baseInfo.headImg, 0};
}
RankInfo infoOf(const Player& who, std::vector<Ins_rank> all) {
    // The player's own entry must be taken out before the list is moved into the reply below.
    RankInfo info{.selfRank = own(who, all)};
    info.selfIsHasRank = info.selfRank.rank > 0;
    info.rankInfo = std::move(all);
    return info;
}

// --- Honours ---

using Holders = rankReward_ret::Holders;
// Returns a reference into the account, so holders found through it are saved with the player.
Holders& holders(Account& who, Board board) { return board == Board::gates ? who.firstInGates : who.firstInPower; }

// The first one to earn an honour keeps it. If several had earned it before this was checked, one of them gets it.
template <class Table, class Key, class NeedOf>
void findHolders(Holders& known, const Table& table, Key key, const std::vector<Ins_rank>& all, NeedOf needOf) {
    for (auto& row : table) {
        if (known.has(row.*key)) continue;
        auto reached = std::ranges::count_if(all, [need = needOf(row)](auto& each) { return each.score >= need; });
        // The list is sorted best first, so those who reached the need are its first entries, and
        // the remainder picks one of them. With key 1005 and 4 who reached it, 1005 % 4 = 1 names
        // the second best. If nobody has reached it, the honour stays open for a later check.
        if (reached) known[row.*key] = all[row.*key % reached];
    }
}
std::vector<rankReward> honours(Account& who, Board board) { return honours(board, {holders(who, board)}, who); }

void renewHonours(Account& who) {
    // The table names a gate by its id, but the board scores by gate number, so the need is
    // translated first.
    findHolders(holders(who, Board::gates), config().rank_passgatereward, &sm_rank_passgatereward::passGateId,
                ranked(who, Board::gates), [](auto& row) { return config().gate[row.passGateId].gateNum; });
    findHolders(holders(who, Board::fightPower), config().rank_fightpowerreward, &sm_rank_fightpowerreward::fightPower,
                ranked(who, Board::fightPower), [](auto& row) { return row.fightPower; });
    // The red tips depend on the holders, so both searches must be done by now.
    who.privateState.redTip_RewardMainGateRank = isClaimable(honours(who, Board::gates));
    who.privateState.redTip_RewardFightPowerRank = isClaimable(honours(who, Board::fightPower));
}

// Gives the honours that are ready and wanted; those ready but not wanted light the red tip. If
// the command has brought no reward by the end, it is refused.
RankRewardRedMask claim(Account& who, Board board, auto wanted) {
    RankRewardRedMask reply;
    for (const rankReward& honour : honours(who, board)) {
        bool ready = honour.type == Enum_RankRewardReceiveType::Finish;
        // The order of the two tests matters: ReceiveRankReward notes each key inside its wanted,
        // so that must not run for an honour that isn't ready.
        if (ready && wanted(honour.key))
            give(who, honour.reward);
        else
            reply.redTip |= ready;
    }
    if (who.got.reward.empty()) throw Refused{ErrCode::rankReward_HasReceive};
    return reply;
}

// --- The world boss ---

std::vector<Ins_rank> worldBossRanks(const Player& who, double own, int round, double passed) {
    return ranked(who, own, [=](const Player& rival) { return rivals::worldBossDamage(rival, round, passed); });
}

// Its ranks at the moment.
std::vector<Ins_rank> worldBossRanks(const Account& who) {
    const sm_worldboss_turnnum* now = WorldBoss::round();
    // Between rounds the board is empty, so the player shows up without a rank.
    if (!now) return {};
    double start = number<double>(now->startTs), end = number<double>(now->endTs);
    return worldBossRanks(who, double(who.worldBoss.damage), now->turnId,
                          (double(serverNow()) - start) / (end - start));
}

// What a round brought that is over: for the rank, and for milestones that weren't claimed.
void mailReward(Account& who) {
    // This is the round in which the player last took part, not the current one. It may have left
    // the table, and then the player is ranked at his present age.
    auto [round, damage] = who.worldBoss;
    const sm_worldboss_turnnum* over = config().worldboss_turnnum.find(round);
    Player then = who;  // as old as he was at its end: his rivals have grown since
    // A later first login makes him younger: if the round ended two days ago, it moves 172800
    // seconds on.
    if (over) then.baseInfo.firstLogin += deviceNow() - number<int64_t>(over->endTs);
    // The 1 stands for the whole round, so the rivals count with their final damage.
    int rank = own(who, worldBossRanks(then, double(damage), round, 1)).rank;
    Items reward = WorldBoss::rewardsOf(rank);
    for (auto& milestone : WorldBoss::damageReward(double(damage), who, over))
        if (milestone.type == Enum_RewardReceiveType::Finish)
            reward.insert(reward.end(), milestone.reward.begin(), milestone.reward.end());
    sendMail(who, "世界首领排名奖励", join("上一轮讨伐中，你排在第", rank, "名。这是你的奖励，请查收。"),
             rewardText(ParsItemContentStr_zip(rewardText(reward))));
}

void endRound(Account& who) {  // if it is over
    // Between rounds the number is 0. If it equals the saved one nothing happens, so this can run
    // before every request about the boss.
    const sm_worldboss_turnnum* now = WorldBoss::round();
    int current = now ? now->turnId : 0;
    if (who.worldBoss.round == current) return;
    // The mail is worked out from the old round and damage, so it must be sent before they are
    // reset. A record of round 7 with 500 damage, met in round 8, brings the mail for 7 and
    // becomes round 8 with 0. Without damage there is no mail.
    if (who.worldBoss.damage) mailReward(who);
    who.worldBoss = {current};
    who.privateState.worldBoss_received.clear();
}
}  // namespace

void renewRanks(Account& who) {
    renewHonours(who);
    endRound(who);
}

void rankAnswers(Answers& answer) {
    answer(GetRankInfo, [](Account& who, Board board) {
        // Renewed first, because the red tips read below are set by it.
        renewHonours(who);
        RankInfo info = infoOf(who, ranked(who, board));
        bool gates = who.privateState.redTip_RewardMainGateRank, power = who.privateState.redTip_RewardFightPowerRank;
        // The first flag belongs to the board that was asked for and the second to the other one,
        // so they swap with the request.
        info.isExistFinishReward = board == Board::gates ? gates : power;
        info.isExistFinishReward_other = board == Board::gates ? power : gates;
        return info;
    });
    answer(GetUidEquipInfo, [](Account& who, const std::string& uid) {
        Player seen;
        for (const Player& each : rivals::around(who))
            if (each.uid == uid) seen = each;
        if (uid == who.uid) seen = who;
        // The uid is still empty if neither a rival nor the player matched.
        if (seen.uid.empty()) throw Refused{ErrCode::err_illegal};
        // The reply is a blank record with just these three parts, so the rest of the player's
        // data isn't sent.
        Player shown;
        shown.heros = seen.heros, shown.store = seen.store, shown.gates = seen.gates;
        return shown;
    });

    answer(GetMainGateRankRewardInfo, [](Account& who) { return rankReward_ret{holders(who, Board::gates)}; });
    answer(GetFightPowerRankRewardInfo, [](Account& who) { return rankReward_ret{holders(who, Board::fightPower)}; });
    answer(ReceiveRankReward_MainGate,
           [](Account& who, int gate) { return claim(who, Board::gates, [gate](int key) { return key == gate; }); });
    answer(ReceiveRankReward_FightPower, [](Account& who, int power) {
        return claim(who, Board::fightPower, [power](int key) { return key == power; });
    });
    answer(ReceiveRankReward, [](Account& who, Board board) {
        const Info_PrivateState& state = who.privateState;
        AllRankRewards reply;
        reply.rankReward_drawed_MainGate = state.rankReward_drawed_MainGate;
        reply.rankReward_drawed_fightPower = state.rankReward_drawed_fightPower;
        // The reply starts with a copy of the keys claimed earlier, and the lambda adds those
        // claimed now to the list of the chosen board.
        auto& keys = board == Board::gates ? reply.rankReward_drawed_MainGate : reply.rankReward_drawed_fightPower;
        claim(who, board, [&](int key) {
            keys.push_back(key);
            return true;
        });
        return reply;
    });

    answer(WorldBoss_settle, [](Account& who, int64_t damage) {
        // Closes an old round first, so that this damage counts for the current one and doesn't
        // raise the old result.
        endRound(who);
        constexpr int64_t most = int64_t(1) << 53;  // the scores are doubles, which are exact up to here
        int64_t& best = who.worldBoss.damage;
        // Keeps the best fight: after 500, a report of 300 changes nothing and 800 replaces it. A
        // negative report counts as 0.
        best = std::max(best, std::clamp<int64_t>(damage, 0, most));
    });
    answer(WorldBoss_RankInfo, [](Account& who) {
        endRound(who);
        return infoOf(who, worldBossRanks(who));
    });
    answer(worldBoss_GetSelfRank, [](Account& who) {
        endRound(who);
        return selfRank_Ret{own(who, worldBossRanks(who))};
    });
    answer(WorldBoss_GetRankDamageVal, [](Account& who) {
        endRound(who);
        return DamageVal_Ret{who.worldBoss.damage};
    });
    // The number names a milestone and is not the damage done. An unknown milestone and one that
    // isn't reached yet end in the same refusal at the bottom, while a claimed one has its own.
    answer(WorldBoss_ClaimRewards, [](Account& who, int damage) {
        endRound(who);
        for (auto& milestone : WorldBoss::damageReward(double(who.worldBoss.damage), who)) {
            if (milestone.damageNum != damage) continue;
            if (milestone.type == Enum_RewardReceiveType::Draw) throw Refused{ErrCode::rankReward_HasReceive};
            if (milestone.type != Enum_RewardReceiveType::Finish) break;
            return give(who, milestone.reward);
        }
        throw Refused{ErrCode::tower_rewardNo};
    });
}
