#pragma once
// In the tower the hero has twelve skills that are drawn before the fight; level-ups offer none. The client draws, the
// server keeps them in the player's tower record. Slot 0 of the active ones always holds the hero's own skill.
#include "net/command.hpp"
#include "player/skillItem.hpp"

namespace FightProxy {

using TowerSlots = Ins_TowerGateInfo::Slots;

// The choice as its window shows it.
struct ChallengeStateSkillInfo {
    std::vector<SkillItemVo> zhudongSkillList, beidongSkillList;  // by slot; id 0 where there was nothing to draw
    int remainTime = 0;                                           // free draws left today
    ItemVo cost;                                                  // of a draw beyond them

    bool isPartner(const SkillItemVo&) const;  // a passive one that an active one owes its super form to
};
ChallengeStateSkillInfo GetTowerGateSkillInfo();  // draws the first ones, and adapts them to another hero
void drawFirstTowerSkills(Player&);               // without telling the server

// Locks or unlocks a skill; a locked one stays when the others are drawn again. Arrives with the new choice.
Answer<ChallengeStateSkillInfo> ChangeTowerGateSkillLock(int skillId);
Answer<ChallengeStateSkillInfo> TowerRefreshSkills(bool isFree);  // draws the others again

// The whole choice goes to the server. The first value is the reason, 1 for the first choice and 3 for another hero, or
// for a new draw whether it is free.
inline constexpr Command<Ret_null(int why, TowerSlots zhudong, TowerSlots beidong, TowerSlots zhudong_lockState,
                                  TowerSlots beidong_lockState)>
    keepTowerSkills{CmdCode::fight_tower_RefreshSkills};
void storeSlots(Player&, Ret_null&, TowerSlots, TowerSlots, TowerSlots, TowerSlots);
void payDraw(Player&, bool isFree);
inline constexpr Command<Ret_null(bool isFree, TowerSlots zhudong, TowerSlots beidong, TowerSlots zhudong_lockState,
                                  TowerSlots beidong_lockState)>
    refreshTowerSkills{CmdCode::fight_tower_RefreshSkills, "task",
                       [](Player& me, Ret_null& none, bool isFree, auto... slots) {
                           payDraw(me, isFree);
                           storeSlots(me, none, slots...);
                       }};
inline constexpr Command<Ret_null(TowerSlots zhudong, TowerSlots beidong, TowerSlots zhudong_lockState,
                                  TowerSlots beidong_lockState)>
    lockTowerSkills{CmdCode::fight_tower_ChangeTowerGateSkillLock, "", storeSlots};

// Whether the kept choice belongs to the current hero. If not, the next one costs nothing.
bool fitsHero(const Ins_TowerGateInfo& kept, const Player&);
ItemVo towerRefreshPrice();  // of a draw beyond the free ones

}  // namespace FightProxy
