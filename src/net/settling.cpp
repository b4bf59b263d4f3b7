// Reports finished fights to the server.

#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/preferences.hpp"
#include "foundation/sequences.hpp"
#include "net/fightProxy.hpp"
#include "net/paidFight.hpp"
#include "net/shell.hpp"
#include "net/worldBoss.hpp"

using Model = E_FightModel;

namespace {
struct Noted {
    RECORD(Noted);
    FIELD(int, number);  // `numberOf` the fight before it was settled
    FIELD(FightEnd, fight);
};
std::string file() { return ownFile("fightEnd"); }
Ordered<std::string, std::string> unwritten;  // what a full disk didn't take, by file

// A number that changes once the server has settled the fight, so that nothing is settled twice. The world boss's only
// changes with his round, of which the best fight counts. Challenges have none: a second settlement only counts once
// more for a task.
int numberOf(const FightEnd& fight) {
    if (fight.model == Model::Tower) return me.gates.TowerGate.CurLayer;
    const Ins_GateInfo* gate = me.gates.GateList.find(fight.gateId);
    if (fight.model == Model::MainPlot) return gate ? gate->fightNum : 0;
    const sm_worldboss_turnnum* round = fight.model == Model::WorldBoss ? WorldBoss::round() : nullptr;
    return round ? round->turnId : 0;
}

std::optional<Noted> noted() {
    std::optional<std::string> text = unwritten.get(file());
    if (text->empty()) text = readFile(file());
    Noted left;
    if (!text || !guarded(file(), [&] { left = fromJson<Noted>(*text); })) return {};
    return left;
}
// The result as far as it is known without the server's reply.
FightSettle shown(const FightEnd& fight) {
    FightSettle result{.gateId = fight.gateId, .curTs = fight.seconds, .settleType = fight.won};
    if (fight.model == Model::MainPlot) result.gold = fight.gold, result.pickedUpItems = fight.pickups;
    return result;
}

// The server refuses this fight itself, and always will: its note has to go, or it would block all later fights.
bool isFinal(int refusal) {
    return !mayHaveRun(refusal) && !endsGame(refusal) && refusal != int(ErrCode::err_db) &&
           refusal != int(ErrCode::err_retry);
}

std::string lampPreference() { return "GateToLight-" + md5(me.uid); }
// Once the server has counted the fight.
void noteFirstVictory(const FightEnd& fight) {
    const Ins_GateInfo* gate = me.gates.GateList.find(fight.gateId);
    if (fight.model == Model::MainPlot && fight.won && gate && gate->fightNum - gate->fightNum_fail == 1)
        FightProxy::setGateToLight(fight.gateId);
}

Answer<FightSettle> settleTower(FightEnd fight) {
    int from = me.gates.TowerGate.CurLayer;
    co_await FightProxy::GateTowerChallengeRewards(fight.waveId, fight.killed, fight.bossesKilled);
    std::vector<std::string> rewards;
    for (const sm_waves& layer : config().waves[fight.gateId])
        if (layer.waveId >= from && layer.waveId < fight.waveId && !layer.rewards.empty())
            rewards.push_back(layer.rewards.str());
    FightSettle result = shown(fight);
    result.settleType = true;
    result.pickedUpItems = ParsItemContentStr_zip(Implode(rewards, ";"));
    co_return result;
}

Answer<FightSettle> settleGate(FightEnd fight) {
    const Ins_GateInfo* before = me.gates.GateList.find(fight.gateId);
    FightSettle result = shown(fight);
    result.historyTs = before ? before->MaxSeconds : 0;
    result.settleType = fight.seconds >= 1800;
    FightProxy::FightSEttle_ret reply = co_await FightProxy::settle(
        fight.won, fight.gateId, fight.gold, fight.seconds, rewardText(fight.pickups), fight.waveId, fight.hpPercent,
        fight.killed, fight.bossesKilled, fight.level, fight.revives);
    result.gold = reply.gold;
    result.exp = reply.exp;
    result.pickedUpItems = reply.items();
    noteFirstVictory(fight);
    co_return result;
}
}  // namespace

int FightProxy::gateToLight() { return Preference<int>{lampPreference()}; }
void FightProxy::setGateToLight(int gateId) { Preference<int>{lampPreference()} = gateId; }

Answer<FightSettle> FightProxy::settleFight(FightEnd fight) {
    if (fight.model == Model::MainPlot) co_return co_await settleGate(fight);
    if (fight.model == Model::Tower) co_return co_await settleTower(fight);
    if (fight.model == Model::MainChallenge && fight.won)
        co_await PassMainTZ(fight.gateId, fight.difficulty, fight.killed, fight.bossesKilled);
    if (fight.model == Model::WorldBoss) co_await WorldBoss_settle(fight.damage);
    FightSettle result = shown(fight);
    result.settleType |= fight.model == Model::WorldBoss;
    co_return result;
}

bool FightProxy::counts(E_FightModel model, bool won) {
    return model != Model::PvP && (won || model != Model::MainChallenge);
}

bool FightProxy::noteEnd(const FightEnd& fight, bool isOver) {
    if (!counts(fight.model, fight.won)) return false;
    std::string note = toJson(Noted{numberOf(fight), fight});
    bool toDisk = isOver;  // it survives a power cut, and after the fight the short wait isn't noticed
    unwritten.erase(file());
    if (!writeFile(file(), note, toDisk)) unwritten[file()] = note;
    return true;
}
void FightProxy::forgetEnd() {
    unwritten.erase(file());
    deleteFile(file());
}
bool FightProxy::isUnsettled() { return noted().has_value(); }

Answer<FightSettle> FightProxy::settleNoted() {
    auto left = noted();
    if (!left) co_return FightSettle{};
    if (numberOf(left->fight) != left->number) {  // it was settled after all, or the boss's round is over
        forgetEnd();
        noteFirstVictory(left->fight);
        co_return shown(left->fight);
    }
    Answer<FightSettle> settled = settleFight(left->fight);
    auto outcome = co_await settled.outcome();
    if (outcome || isFinal(outcome.refusal.code)) forgetEnd();
    co_return co_await settled;
}

Answer<> FightProxy::settleLeft() {
    if (!isUnsettled()) co_return;
    auto settled = co_await settleNoted().outcome();
    if (settled)
        shell.tip(settled->gold || !settled->pickedUpItems.empty() ? "上一场战斗的奖励已到账" : "上一场战斗已结算");
    if (isUnsettled()) co_await refused(settled.refusal);
}
