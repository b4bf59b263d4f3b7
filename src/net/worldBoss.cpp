/*
 * Works out which round of the world boss is running and what its damage milestones and ranks pay,
 * and keeps the player's own score. The round comes from the server's clock through roundAt, and
 * its orderId selects the milestones. Claims already made are read from worldBoss_received in the
 * player's private state. WorldBoss_GetSelfRank copies the server's score into ownDamage, together
 * with the end of the round.
 */
#include "net/worldBoss.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"

namespace {
constexpr int64_t settling = 600;  // seconds

// The round that has at least `left` seconds to go. Its last second belongs to it, but milestones are closed by then.
const sm_worldboss_turnnum* roundAt(int64_t now, int64_t left) {
    return itemThat(config().worldboss_turnnum, [&](const sm_worldboss_turnnum& row) {
        return number<int64_t>(row.startTs) <= now && now <= number<int64_t>(row.endTs) - left;
    });
}
}  // namespace

const sm_worldboss_turnnum* WorldBoss::round() {
    int64_t now = serverNow();
    const sm_worldboss_turnnum* row = roundAt(now, 0);
    LogHelper::Log("获取当前轮次的时候的时间----------------", now);
    LogHelper::Log("获取当前轮次----", row ? "有效" : "无效", "------------", row ? row->turnId : 0);
    return row;
}
int64_t WorldBoss::turns_endDownTs() {
    const sm_worldboss_turnnum* now = round();
    return now ? number<int64_t>(now->endTs) : 0;
}
// Without a round the end is 0, so the time is compared with -600 and fighting is off. With an end
// of 10000, the last second for fighting is 9399.
bool WorldBoss::isCanFighting() { return serverNow() < turns_endDownTs() - settling; }

std::vector<damageRewardInfo> WorldBoss::damageReward(double damage, const Player& player) {
    // Asks for one second to go, so at endTs itself the list is empty although round() still
    // returns the round.
    return damageReward(damage, player, roundAt(serverNow(), 1));
}
std::vector<damageRewardInfo> WorldBoss::damageReward(double damage, const Player& player,
                                                      const sm_worldboss_turnnum* round) {
    std::vector<damageRewardInfo> all;
    const auto* rows = round ? config().worldboss_demagereward.find(round->orderId) : nullptr;
    if (!rows) return all;
    using enum Enum_RewardReceiveType;
    for (const sm_worldboss_demagereward& row : *rows) {
        bool taken = contains(player.privateState.worldBoss_received, row.demageValId);
        // A claim is tested before the damage, so a claimed milestone stays Draw. With damage 500,
        // an unclaimed 300 is Finish and 1000 is NotCompleted.
        all.push_back({row.demageValId,
                       taken                       ? Draw
                       : damage >= row.demageValId ? Finish
                                                   : NotCompleted,
                       ParsItemContentStr(row.reward)});
    }
    return all;
}
bool WorldBoss::isRedTip_DamageReward(double damage, const Player& player) {
    return contains(damageReward(damage, player), Enum_RewardReceiveType::Finish, &damageRewardInfo::type);
}

double WorldBoss::lastDamageNum(double damage) {
    // Takes the first larger milestone, so the table has to list them in rising order. With 300
    // and 1000, damage 300 gives 700.
    for (auto& milestone : damageReward(damage))
        if (milestone.damageNum > damage) return milestone.damageNum - damage;
    return 0;
}

std::vector<Vo_WorldBoss_RankReward> WorldBoss::rankRewardList() {
    std::vector<Vo_WorldBoss_RankReward> all;
    for (const sm_worldboss_rankreward& row : config().worldboss_rankreward)
        all.push_back({row.rank_start, row.rank_end, ParsItemContentStr(row.reward)});
    return all;
}
Items WorldBoss::rewardsOf(int rank) {
    Items all;
    for (auto& band : rankRewardList())
        if (band.rank_start <= rank && rank <= band.rank_end)
            all.insert(all.end(), band.reward.begin(), band.reward.end());
    return all;
}

Answer<FightProxy::selfRank_Ret> FightProxy::WorldBoss_GetSelfRank() {
    selfRank_Ret reply = co_await worldBoss_GetSelfRank();
    WorldBoss::ownDamage = reply.selfRank.score;
    WorldBoss::ownRoundEnds = WorldBoss::turns_endDownTs();
    co_return reply;
}
void FightProxy::cutToShown(Player&, RankInfo& info) {
    // The minimum keeps resize from padding a short list with empty entries.
    info.rankInfo.resize(std::min(info.rankInfo.size(), size_t(config().glc2.WorldBoss_RankShow)));
}
