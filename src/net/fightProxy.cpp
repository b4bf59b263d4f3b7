/*
 * Starts fights, writes server replies into the player's state, and answers what the lobby asks
 * about gates. StartFight notes a payment before it asks the server, so that a fight paid for
 * isn't charged again after a lost reply. The gate objects hold just an id, or an id and a box
 * index, and look up the tables and the player's progress at each call.
 */
#include "net/fightProxy.hpp"

#include <algorithm>
#include <ranges>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/functions.hpp"
#include "foundation/logHelper.hpp"
#include "net/paidFight.hpp"
#include "net/unlocks.hpp"

void FightProxy::levelUp(Player& me, int from, int to) {
    // Equal levels return early, so a level-up noted before isn't overwritten by a fight without
    // one.
    if (from == to) return;
    me.privateState.oldLevel = from;
    me.privateState.upLevel = to;
}

void FightProxy::started(Player& me, Ret_StartFight& reply, int gateId, int) {
    // A tower start lowers TodayChanNum and returns, so it changes neither the stamina nor the
    // battle pass count.
    if (E_FightModel::Tower == gateType(config().gate[gateId])) {
        me.gates.TowerGate.TodayChanNum--;
        LogHelper::LogWarning("挑战模式 次数--");
        return;
    }
    // Both values are taken together or not at all, so a reply without a time can't set the
    // stamina to 0.
    if (reply.tili_ts) me.baseInfo.tili = reply.tili, me.baseInfo.tili_ts = reply.tili_ts;
    me.privateState.battlePass_tili += config().gate[gateId].cost_tili;
}

Answer<int> FightProxy::StartFight(FightGate_StartInfo fight) {
    if (fight.model != E_FightModel::PvP) co_await settleLeft();
    current = fight;
    // It may have been paid while the connection was lost, or before the game was closed.
    if (!costs(fight.model) || isPaid(fight.gateId)) co_return me.CurTili();
    // Written before the request: if the reply gets lost, the note remains for isPaid at the next
    // attempt.
    notePayment(fight, false);
    Answer<Ret_StartFight> started = startFight(fight.gateId, fight.waveId);
    auto outcome = co_await started.outcome();
    if (!outcome && !mayHaveRun(outcome.refusal.code)) forgetPaidFight();  // nothing was paid
    // Awaiting the answer itself passes a failure on to the caller, so the payment is confirmed
    // below only after a success. After an unclear failure the unconfirmed note stays.
    co_await started;
    notePayment(fight, true);
    co_return me.CurTili();
}

int FightProxy::reviveCost(int revivesBefore) {
    std::vector<int> prices = config().globalsettings.Relive_cost.all();
    if (prices.empty()) return 0;
    // The last price holds for further revives: with three prices, 0 takes the first, 2 and 5 both
    // the third. An empty list must be ruled out before, since the upper bound would be -1.
    return prices[std::clamp(revivesBefore, 0, int(prices.size()) - 1)];
}

void FightProxy::swept(Player& me, FightSweep_ret& reply) {
    me.privateState.battlePass_tili += config().globalsettings.sweep_cost_tili;
    levelUp(me, reply.oldLevel, reply.newLevel);
}

bool FightProxy::isHasRedTip_Challange() {
    return UserProxy::isUnlock_FunType(E_FunUnlockType::Challange) && !me.privateState.challange_RedMask;
}

static std::string_view minutes(const sm_gate& gate, int box) { return box == 1 ? gate.first_ts1 : gate.first_ts2; }

std::string_view FightProxy::GateBoxVo::gateName() const { return config().gate[gateId].gateName; }
std::string FightProxy::GateBoxVo::IndexDesc() const {
    return index == 3 ? "通过" : join(minutes(config().gate[gateId], index), "分钟");
}
std::string FightProxy::GateBoxVo::titleName() const {
    const sm_gate& gate = config().gate[gateId];
    return index == 3 ? join("通过", gate.gateName) : join("生存超过", minutes(gate, index), "分钟");
}
std::string FightProxy::GateBoxVo::chest() const {
    constexpr std::string_view chests[] = {"WoodChest", "BlueChest", "GoldChest"};
    // The index isn't checked here and must be 1 to 3. A claimed box 2 gives "OpenBlueChest".
    return join(isReviced() ? "Open" : "", chests[index - 1]);
}
Items FightProxy::GateBoxVo::prizeList() const {
    const sm_gate& gate = config().gate[gateId];
    return ParsItemContentStr(index == 1 ? gate.first_reward1 : index == 2 ? gate.first_reward2 : gate.first_reward3);
}
bool FightProxy::GateBoxVo::IsSatisfyCondition(const Player& player) const {
    constexpr int onlyByPassing = 1999999999;
    // The table gives minutes as text and the query takes seconds, so "5" becomes 300.
    return player.gates.isExistGateTs(
        gateId, index == 3 ? onlyByPassing : number<int>(minutes(config().gate[gateId], index)) * 60);
}
bool FightProxy::GateBoxVo::isReviced(const Player& player) const {
    return player.gates.isReceivedGateTs(gateId, index);
}

const sm_gate& FightProxy::GateInfoVo::gateMo() const { return config().gate[gateId]; }
std::string FightProxy::GateInfoVo::unlockDesc() const {
    int before = gateMo().unlockGateId;
    return before ? join("通过", config().gate[before].gateName, "解锁") : "";
}
Predicates FightProxy::GateInfoVo::tzPredicates(int level) const { return ::tzPredicates(gateMo(), level); }
Items FightProxy::GateInfoVo::tzReward(int level) const {
    const sm_gate& gate = gateMo();
    return ParsItemContentStr(level == 1 ? gate.tz_reward1 : level == 2 ? gate.tz_reward2 : gate.tz_reward3);
}

const sm_gate& FightProxy::XunLuoDataUI::gateMo() const { return config().gate[gateId]; }
int FightProxy::XunLuoDataUI::bashGold() const { return gateMo().goldBujiBox; }

std::vector<FightProxy::GateInfoVo> FightProxy::GetGateVo() {
    constexpr int tutorial = 11000;
    std::vector<GateInfoVo> all;
    for (const sm_gate& gate : config().gate)
        if (E_FightModel::MainPlot == gateType(gate) && gate.gateId != tutorial) all.push_back({gate.gateId});
    return all;
}
std::vector<FightProxy::GateBoxVo> FightProxy::openGateBoxes() {
    std::vector<GateBoxVo> all;
    // Locked gates have no gateInfo and are left out. Four open gates give 12 boxes.
    for (const GateInfoVo& gate : GetGateVo())
        if (gate.gateInfo()) std::ranges::copy(gate.GetGateBoxVos(), std::back_inserter(all));
    return all;
}
int FightProxy::GateVo(int gateId) {
    auto all = GetGateVo();
    auto* found = itemWith(all, gateId, &GateInfoVo::gateId);
    // The index is the distance from the first element, 2 for the third gate. A result of 0 can
    // mean the first gate or none.
    return found ? int(found - &all[0]) : 0;
}
