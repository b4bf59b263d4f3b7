/*
 * Decides what fights cost and bring. The client reports how a fight went, and the answers hold
 * most of its numbers to limits before they change the record. A gate takes stamina at the start;
 * when it is settled, it gives gold, experience and pickups, and after a win it also gives its
 * prize and opens the gates that follow. The tower and the challenges have answers of their own,
 * but their kills count for the same task. Several answers only check and refuse, and leave the
 * change to the row's effect.
 */
#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/serverClock.hpp"
#include "net/fightProxy.hpp"
#include "net/towerSkills.hpp"
#include "server/game/kit.hpp"

namespace {
Ins_GateInfo& gateOf(Account& who, int gateId) {
    return needed(who.gates.GateList.find(gateId), ErrCode::gate_GateNoUnlock);
}
// A gate in GateList is open, but that doesn't mean it was won; pass tells that.
Ins_GateInfo& passedGateOf(Account& who, int gateId) {
    Ins_GateInfo& gate = gateOf(who, gateId);
    if (!gate.pass) throw Refused{ErrCode::gate_GateNoUnlock};
    return gate;
}

// Opens the gates that follow a passed one, and selects them in the lobby.
void openNext(Account& who, int gateId) {
    // Several gates may follow the same one; the last of them in the table is then selected. Those
    // already open are skipped, so winning an old gate again doesn't move the selection.
    for (const sm_gate& gate : config().gate) {
        if (gate.unlockGateId != gateId || who.gates.GateList.has(gate.gateId)) continue;
        who.gates.GateList[gate.gateId].GateId = gate.gateId;
        who.gates.CurrentGateId = gate.gateId;
        who.gates.UnlockedGatesMaxId = std::max(who.gates.UnlockedGatesMaxId, gate.gateId);
    }
}

template <class Reply>
void gainXp(Account& who, Reply& reply, int xp) {
    const Info_PrivateState& state = who.privateState;  // it may hold a rise that the player hasn't been told yet
    // If the untold rise began at level 5 and this xp lifts the player from 6 to 7, the reply says
    // 5 to 7.
    reply.oldLevel = state.upLevel ? state.oldLevel : who.baseInfo.level;
    gainXp(who, xp);
    reply.newLevel = who.baseInfo.level;
}

void checkSkills(const FightProxy::TowerSlots& skills, E_SkillType kind) {
    // 0 is an empty slot and passes without a look at the table.
    for (auto& [_, skill] : skills)
        if (skill && kind != config().skills[skill].skillType) throw Refused{ErrCode::paras_err};
}

void countKills(Account& who, int killed) { happened(who, E_TaskCmd::KillMonster, std::clamp(killed, 0, 20000)); }

// Whole numbers, with each share rounded down: 125 seconds and 47 kills without a win make 20 + 2
// + 0 = 22.
int fightXp(int seconds, int killed, bool won) { return seconds / 6 + killed / 20 + (won ? 40 : 0); }

// Counts a fight in a gate, and gives what it brings.
FightProxy::FightSEttle_ret settleFight(Account& who, const FightEnd& fight) {
    Ins_GateInfo& gate = gateOf(who, fight.gateId);
    constexpr int most = 100000;  // of one item: no fight brings more
    // Too many of an item refuse the whole settlement, while gold is merely cut to its limit, as
    // are seconds and kills for the experience.
    for (const ItemVo& item : fight.pickups)
        if (item.count > most) throw Refused{ErrCode::paras_err};
    FightProxy::FightSEttle_ret reply;
    reply.gold = std::clamp(fight.gold, 0, 1000000);
    // The limits allow at most 3600 / 6 + 20000 / 20 + 40 = 1640.
    reply.exp = fightXp(std::clamp(fight.seconds, 0, 3600), std::clamp(fight.killed, 0, 20000), fight.won);
    gate.fightNum++;
    happened(who, E_TaskCmd::FightGate, 1, fight.gateId);
    countKills(who, fight.killed);
    gate.fightNum_fail += !fight.won;
    gate.setMaxSeconds(fight.seconds);
    grow(who.baseInfo.gold, reply.gold);
    if (fight.won) {
        give(who, ParsItemContentStr(config().gate[fight.gateId].reward_win));
        gate.pass = 1;
        happened(who, E_TaskCmd::PassGate, 1, fight.gateId);
        // gate isn't used after this, because openNext adds entries to the list that it refers
        // into.
        openNext(who, fight.gateId);
        renewRanks(who);
    }
    // After the prizes: the guides point at the first piece, and only for the tutorial's prize blueprints come soon.
    give(who, fight.pickups);
    gainXp(who, reply, reply.exp);
    return reply;
}
}  // namespace

// Opens what follows gates that were passed already, as when the table has gained a gate since. It
// goes through a copy of the list, because openNext adds to the original. The new gates aren't
// passed yet, so one run is enough.
void continueGates(Account& who) {
    for (auto& [id, gate] : Info_Gates::Gates(who.gates.GateList))
        if (gate.pass) openNext(who, id);
}

void fightAnswers(Answers& answer, Players& players) {
    using namespace FightProxy;
    answer(startFight, [](Account& who, int gateId, int) {
        // The tower costs no stamina but needs a try left today.
        if (gateId == config().globalsettings.TowerGateId) {
            if (who.gates.TowerGate.TodayChanNum < 1) throw Refused{ErrCode::tower_timeNo};
            happened(who, E_TaskCmd::Tower);  // at its end it would count twice for who signs in meanwhile
            return Ret_StartFight{};
        }
        // Refuses a gate that isn't open before its price is looked up.
        gateOf(who, gateId);
        payTili(who, config().gate[gateId].cost_tili);
        return Ret_StartFight{.tili = who.baseInfo.tili, .tili_ts = who.baseInfo.tili_ts};
    });

    answer(settle, [](Account& who, bool won, int gateId, int gold, int seconds, const std::string& pickups, int waveId,
                      int hpPercent, int killed, int bossesKilled, int level, int revives) {
        return settleFight(who, {.won = won,
                                 .gateId = gateId,
                                 .gold = gold,
                                 .seconds = seconds,
                                 .pickups = ParsItemContentStr_zip(pickups),
                                 .waveId = waveId,
                                 .hpPercent = hpPercent,
                                 .killed = killed,
                                 .bossesKilled = bossesKilled,
                                 .level = level,
                                 .revives = revives});
    });

    answer(GateTowerChallengeRewards, [](Account& who, int finalLayer, int killed, int) {
        constexpr int oneFight = 20;  // layers
        auto& layers = config().waves[config().globalsettings.TowerGateId];
        int from = who.gates.TowerGate.CurLayer;
        // finalLayer is the layer reached, not the last one cleared, so it may be one past the
        // end. From layer 5 to 8, the loop pays for 5, 6 and 7, which are layers[4] to layers[6].
        if (finalLayer < from || finalLayer > std::min(from + oneFight, int(layers.size()) + 1))
            throw Refused{ErrCode::tower_layerNum};
        countKills(who, killed);
        for (int layer = from; layer < finalLayer; layer++) give(who, ParsItemContentStr(layers[layer - 1].rewards));
    });

    answer(refreshTowerSkills, [](Account& who, bool isFree, const TowerSlots& actives, const TowerSlots& passives,
                                  const TowerSlots&, const TowerSlots&) {
        checkSkills(actives, E_SkillType::Auto), checkSkills(passives, E_SkillType::Passive);
        const Ins_TowerGateInfo& now = who.gates.TowerGate;
        if (!fitsHero(now, who)) return;
        // With 2 free ones a day, counts of 0 and 1 pass and 2 is refused. newDay sets the count
        // back.
        if (isFree && now.RefreshSkillTimes >= config().globalsettings.tower_daily_refreshChanceNum)
            throw Refused{ErrCode::tower_refreshNo};
        if (!isFree && purseOf(who, towerRefreshPrice()) < towerRefreshPrice().count)
            throw Refused{ErrCode::notenough_cash_msg};
    });
    answer(lockTowerSkills);

    answer(PassMainTZ, [](Account& who, int gateId, int difficulty, int killed, int) {
        passedGateOf(who, gateId);
        if (difficulty < 1 || difficulty > 3) throw Refused{ErrCode::gate_GateNoUnlock};
        happened(who, E_TaskCmd::Challenge);
        countKills(who, killed);
    });
    answer(GetMainTZReward, [](Account& who, int gateId, int level) {
        Ins_GateInfo& gate = passedGateOf(who, gateId);
        if (level < 1 || level > gate.tz_state) throw Refused{ErrCode::gate_GateNoUnlock};
        // One bit for each level, the first in the lowest: 5 is binary 101, so levels 1 and 3 are
        // claimed and 2 isn't.
        if (gate.tz_rewards >> (level - 1) & 1) throw Refused{ErrCode::gate_GatePriceHasReceive};
        give(who, GateInfoVo{gateId}.tzReward(level));
    });
    answer(ResetChallange_RedMask);

    // Another player of this server or, if there is none, a copy of the player.
    answer(PvPmatchOnePlayer, [&players](Account& who) {
        auto other = players.opponentOf(who);
        const Player& from = other ? *other : who;
        Player opponent;  // without the uid: anyone who knows it could log in as that player
        opponent.heros = from.heros, opponent.store = from.store, opponent.gates = from.gates;
        opponent.baseInfo.name = other ? from.baseInfo.name : "镜中人";
        opponent.baseInfo.level = from.baseInfo.level;
        opponent.privateState.skillReLocked = from.privateState.skillReLocked;
        return opponent;
    });
    answer(ReliveCost, [](Account& who, int before) {
        if (who.baseInfo.cash < reviveCost(before)) throw Refused{ErrCode::notenough_cash_msg};
    });

    answer(selectGate, [](Account& who, int gateId) { gateOf(who, gateId); });
    answer(PassGateTsPrizeReceive, [](Account& who, int gateId, int box) {
        Ins_GateInfo& gate = gateOf(who, gateId);
        GateBoxVo prize{gateId, box};
        // The range is tested first, so the condition isn't asked about a box outside 1 to 3.
        if (box < 1 || box > 3 || !prize.IsSatisfyCondition(who)) throw Refused{ErrCode::tower_rewardNo};
        if (prize.isReviced(who)) throw Refused{ErrCode::gate_GatePriceHasReceive};
        gate.FirstReward.push_back(box);
        give(who, prize.prizeList());
        broadcast(who, EnumSysMessageType::GetGem_GreaterOrangeQual_MainGate, gate.Mo().gateName.str());
    });
    answer(FightSweep, [](Account& who) {
        const sm_globalsettings& settings = config().globalsettings;
        // Sweeps the gate that the button names, not the selected one, which is mostly the newest and not passed yet.
        int gate = who.gates.maxPassGateId();
        if (!gate) throw Refused{ErrCode::gate_NoSweep};
        // There is no daily limit: adverts and the honour card allow more than the first ones, and each costs stamina.
        payTili(who, settings.sweep_cost_tili);
        happened(who, E_TaskCmd::Sweep);
        who.gates.fightSweepNum++;
        // Counted just above, so with a sweepMaxNum of 3 the fourth sweep is the first to start a
        // wait.
        if (who.gates.fightSweepNum > settings.sweepMaxNum) who.gates.fightSweepTs = deviceNow() + sweepPause;
        FightSweep_ret reply;
        give(who, ParsItemContentStr(config().gate[gate].reward_win));
        broadcast(who, EnumSysMessageType::GetGem_GreaterOrangeQual_SweepMainGateIndex,
                  config().gate[gate].gateName.str());
        // As for a win in 180 seconds with 300 kills: 30 + 15 + 40 = 85.
        gainXp(who, reply, fightXp(180, 300, true));
        return reply;
    });
}
