#pragma once
// Fights from the server's side: their price, their rewards, and the player's progress through the gates.
#include "foundation/digits.hpp"
#include "net/command.hpp"

struct sm_gate;

// The fight that was entered last. It stays until the next one, and the battle may read it at any time.
struct FightGate_StartInfo {
    int gateId = 0;
    int waveId = 0;  // the tower's layer, or where an interrupted fight goes on
    E_FightModel model{};
    uint8_t difficaultIndex = 0;  // of a main challenge, 1 to 3
};

// The result of a fight, as it is reported to the server.
struct FightEnd {
    RECORD(FightEnd);
    FIELD(bool, won);
    FIELD(int, gateId);
    FIELD(int, gold);
    FIELD(int, seconds);
    FIELD(Items, pickups);
    FIELD(int, waveId);  // the wave reached; in the tower the first layer that wasn't cleared
    FIELD(int, hpPercent);
    FIELD(int, killed);
    FIELD(int, bossesKilled);
    FIELD(int, level);  // the hero's, in the fight
    FIELD(int, revives);
    FIELD(E_FightModel, model, E_FightModel::MainPlot);
    FIELD(int, difficulty);  // of a main challenge, 1 to 3
    FIELD(int64_t, damage);  // to the world boss
};

// What the result windows show.
struct FightSettle {
    int gold = 0, exp = 0;  // from the server, or the fight's own gold if no reply came
    int gateId = 0;
    int historyTs = 0;        // longest survival before this fight, in seconds
    int curTs = 0;            // of this fight
    bool settleType = false;  // half an hour survived; in other modes a success
    Items pickedUpItems;

    bool isNewTs() const { return historyTs < curTs; }
    int maxTs() const { return std::max(historyTs, curTs); }
};

namespace FightProxy {

inline FightGate_StartInfo current;
inline const FightGate_StartInfo& PickCurGateId() { return current; }

constexpr bool costs(E_FightModel model) { return model == E_FightModel::MainPlot || model == E_FightModel::Tower; }
// Enters a fight. Only those that cost something are reported to the server. Arrives with the stamina that is left.
Answer<int> StartFight(FightGate_StartInfo);
Answer<FightSettle> settleFight(FightEnd);
bool counts(E_FightModel, bool won);  // nothing comes of a duel, nor of a lost challenge

// The result of a finished fight is kept in a file until the server has it, so that neither a lost connection nor a
// closed game costs the player the rewards. It is settled only once. While the disk is full, memory keeps the note.
bool noteEnd(const FightEnd&, bool isOver = true);  // false: there is nothing to settle
void forgetEnd();
bool isUnsettled();  // of the player who is signed in
Answer<FightSettle> settleNoted();
Answer<> settleLeft();  // before the next fight and after the sign-in; a tip says that it is done

// The last gate that this player has won for the first time, 0 once the lobby has shown its lamp catch fire. Stays on
// the device, since he may close the game before.
int gateToLight();
void setGateToLight(int gateId);

struct Ret_StartFight {
    RECORD(Ret_StartFight);
    FIELD(int, tili);
    FIELD(int64_t, tili_ts);  // 0: the reply brings none
};
struct FightSEttle_ret : Rewarded {
    RECORD(FightSEttle_ret, Rewarded);
    FIELD(int, gold);  // won
    FIELD(int, exp);
    FIELD(int, oldLevel);
    FIELD(int, newLevel);
};

void levelUp(Player&, int from, int to);  // for the level-up window
void started(Player&, Ret_StartFight&, int gateId, int waveId);
inline constexpr Command<Ret_StartFight(int gateId, int waveId)> startFight{CmdCode::fight_startFight, "task", started};

inline constexpr Command<FightSEttle_ret(bool won, int gateId, int gold, int seconds, std::string pickups, int waveId,
                                         int hpPercent, int killed, int bossesKilled, int level, int revives)>
    settle{CmdCode::fight_settle, "gates store heros task baseInfo privateState",
           [](Player& me, FightSEttle_ret& reply, auto...) { levelUp(me, reply.oldLevel, reply.newLevel); }};

// A tower fight ends.
inline constexpr Command<Ret_null(int finalLayer, int killed, int bossesKilled)> GateTowerChallengeRewards{
    CmdCode::fight_gateChallengeRewards, "store task gold cash",
    [](Player& me, auto&, int finalLayer, auto...) { me.gates.TowerGate.CurLayer = finalLayer; }};

// A main challenge was won. Winning an easier one later doesn't lower the state.
inline constexpr Command<Ret_null(int gateId, int difficulty, int killed, int bossesKilled)> PassMainTZ{
    CmdCode::fight_MainTZPass, "task privateState", [](Player& me, auto&, int gateId, int difficulty, auto...) {
        if (Ins_GateInfo* gate = me.gates.GateList.find(gateId)) gate->tz_state = std::max(gate->tz_state, difficulty);
    }};

inline constexpr Command<Player()> PvPmatchOnePlayer{CmdCode::fight_PvP_GetPlayerData};  // an opponent for a duel

int reviveCost(int revivesBefore);  // premium currency
inline constexpr Command<Ret_null(int revivesBefore)> ReliveCost{
    CmdCode::fihgt_ReliveCost, "", [](Player& me, auto&, int before) { me.baseInfo.cash -= reviveCost(before); }};

// --- Gates ---

inline constexpr Command<Ret_null(int gateId)> selectGate{
    CmdCode::fight_selectGate, "", [](Player& me, auto&, int gateId) { me.gates.CurrentGateId = gateId; }};

// One of a gate's three prizes: two for surviving a while, the third for passing.
struct GateBoxVo {
    int gateId = 0;
    int index = 1;  // 1 to 3

    std::string_view gateName() const;
    std::string IndexDesc() const;  // "5分钟"
    std::string titleName() const;
    std::string desc() const { return titleName() + "才可领取"; }
    std::string chest() const;  // its picture: open once it is claimed
    Items prizeList() const;
    bool IsSatisfyCondition(const Player& = mine()) const;
    bool isReviced(const Player& = mine()) const;  // claimed
    bool isWaiting(const Player& who = mine()) const { return IsSatisfyCondition(who) && !isReviced(who); }
};

// A main gate as the lobby shows it. `level` is one of the three of its main challenge.
struct GateInfoVo {
    int gateId = 0;

    const sm_gate& gateMo() const;
    const Ins_GateInfo* gateInfo() const { return me.gates.GateList.find(gateId); }  // none before it is unlocked
    bool isPass() const { return gateInfo() && gateInfo()->pass > 0; }
    int maxTs() const { return gateInfo() ? gateInfo()->MaxSeconds : 0; }
    // Each fight begins with the first one. The others come before a boss or a victory, which he may not have reached.
    bool knowsStory(int stage) const { return isPass() || (stage == 1 && maxTs() > 0); }
    bool isCurSelected() const { return me.gates.CurrentGateId == gateId; }
    std::string unlockDesc() const;
    std::array<GateBoxVo, 3> GetGateBoxVos() const { return {{{gateId, 1}, {gateId, 2}, {gateId, 3}}}; }

    Predicates tzPredicates(int level) const;
    Items tzReward(int level) const;
    bool tzCanGetReward(int level) const { return isPass() && gateInfo()->tz_state >= level; }
    bool tzRewarded(int level) const { return isPass() && Bit(gateInfo()->tz_rewards, level - 1); }
};
std::vector<GateInfoVo> GetGateVo();     // all main gates but the tutorial, in the order of the table
int GateVo(int gateId);                  // its index in that list, 0 if it isn't there
std::vector<GateBoxVo> openGateBoxes();  // of all gates that the player may enter

inline constexpr Command<Rewarded(int gateId, int box)> PassGateTsPrizeReceive{
    CmdCode::fight_passGateTsPrizeReceive, "store gates task heros gold cash funUnlockRecord_2"};

inline constexpr Command<Rewarded(int gateId, int level)> GetMainTZReward{
    CmdCode::fight_MainTZGetReward, "gold cash store", [](Player& me, auto&, int gateId, int level) {
        if (Ins_GateInfo* gate = me.gates.GateList.find(gateId)) SetBitValue(gate->tz_rewards, level - 1, true);
    }};

inline constexpr Command<Ret_null()> ResetChallange_RedMask{
    CmdCode::fight_ResetChallange_RedMask, "", [](Player& me, auto&) { me.privateState.challange_RedMask = 1; }};
bool isHasRedTip_Challange();

struct FightSweep_ret : Rewarded {
    RECORD(FightSweep_ret, Rewarded);
    FIELD(int, oldLevel);
    FIELD(int, newLevel);
};
// Takes the rewards of the highest gate passed, without a fight.
void swept(Player&, FightSweep_ret&);
inline constexpr Command<FightSweep_ret()> FightSweep{
    CmdCode::fight_sweep, "gold cash tili tili_ts xp maxXp level fightSweepNum fightSweepTs store task", swept};

// What a patrol (xunluo) earned while the player was away. The server has no patrols: nothing is earned, and a quick
// one is never possible.
struct XunLuoDataUI {
    struct xunluoQuick {  // some hours of patrol at once, for stamina
        Items prize;
        int num = 0;  // how often it can be had
        int costTili = 15;
        bool isCanBuy() const { return me.CurTili() >= costTili; }
    };
    int64_t startTs = me.gates.xunluo_StartTs;
    int gateId = me.gates.UnlockedGatesMaxId;
    int bashExp = 0;
    Items xunluoPrize;
    bool isCanFastXunLuo = false;
    std::optional<xunluoQuick> GetXunluoQuick;

    const sm_gate& gateMo() const;
    int bashGold() const;
};
inline Answer<> XunluoPrizeReceived(int /*type*/) { co_return; }  // 1: the patrol's, 2: the quick one's

}  // namespace FightProxy
