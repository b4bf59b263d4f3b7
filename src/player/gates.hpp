#pragma once
#include "engine/core/record.hpp"

struct sm_gate;

// The player's progress in one gate (a stage). "TZ" is TiaoZhan, the gate's main challenge, which has three levels.
struct Ins_GateInfo {
    RECORD(Ins_GateInfo);
    FIELD(int, GateId);
    FIELD(std::vector<int>, FirstReward);  // claimed boxes, 1 to 3
    FIELD(int, MaxSeconds);                // longest survival
    FIELD(int, pass);                      // 1 once it was won
    FIELD(int, plotStart);                 // unused
    FIELD(int, fightNum);
    FIELD(int, fightNum_fail);
    FIELD(int, tz_state);    // challenge levels completed
    FIELD(int, tz_rewards);  // claimed rewards, one bit each

    const sm_gate& Mo() const;
    void setMaxSeconds(int seconds) { MaxSeconds = std::max(MaxSeconds, seconds); }
};

// Skills by slot, active (zhudong) and passive (beidong) ones. Slot 0 of the active ones is the hero's own skill.
struct Ins_TowerGateInfo {
    using Slots = Ordered<int, int>;
    RECORD(Ins_TowerGateInfo);
    FIELD(int, CurLayer);      // where the next attempt starts
    FIELD(int, TodayChanNum);  // attempts left today
    FIELD(int, RefreshSkillTimes);
    FIELD(Slots, skill_zhudong);
    FIELD(Slots, skill_beidong);
    FIELD(Slots, skill_zhudong_lockState);  // 1: kept when the offer is refreshed
    FIELD(Slots, skill_beidong_lockState);
};

int MaxTowerLayer();  // the tower's last layer

struct Info_Gates {
    using Gates = Ordered<int, Ins_GateInfo>;
    using Claims = Ordered<int, std::vector<int>>;
    RECORD(Info_Gates);
    FIELD(int, CurrentGateId);       // chosen in the lobby
    FIELD(int, UnlockedGatesMaxId);  // the gate of the patrol; 0: no patrol
    FIELD(Gates, GateList);
    FIELD(Claims, GatesChallengeRecord);  // unused
    FIELD(int64_t, xunluo_StartTs);       // start of the patrol (xunluo)
    FIELD(int, xunluo_quick_buyRecord);   // unused
    FIELD(int, evolveMaxId_left);         // highest node of each branch of the evolve tree
    FIELD(int, evolveMaxId_right);
    FIELD(int, fightSweepNum);  // today
    FIELD(int64_t, fightSweepTs);
    FIELD(Ins_TowerGateInfo, TowerGate);
    FIELD(int, lastStartFightTs);  // unused

    Ins_GateInfo* CurrentGate() { return GateList.find(CurrentGateId); }
    int maxPassGateNumId() const;  // number of the furthest gate that was passed, 0 none
    int maxPassGateId() const;     // and its id
    bool IsFirstFight() const;     // no fight was ever finished; the player may have quit the tutorial
    bool TowerGate_ChallengeRedTip() const { return TowerGate.TodayChanNum != 0; }
    int GetPreviewGateId() const;  // the next gate that the lobby announces, 0 none
    bool isReceivedGateTs(int gateId, int box) const;
    bool isExistGateTs(int gateId, int seconds) const;  // survived that long, or passed the gate
};
