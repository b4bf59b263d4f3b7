#pragma once
// The tower is fought with twelve skills that are drawn before it, in place of what level-ups offer. The client draws,
// the server keeps them in the player's tower record. Slot 0 of the active ones always holds the hero's own.
#include "net/command.hpp"
#include "player/skillItem.hpp"

namespace FightProxy {

using TowerSlots = Ins_TowerGateInfo::Slots;

// The choice as its window shows it.
struct ChallengeStateSkillInfo {
    std::vector<SkillItemVo> zhudongSkillList, beidongSkillList;  // by slot; id 0 where there was nothing to draw
    int remainTime = 0;                                           // free draws left today
    ItemVo cost;                                                  // of one beyond them
};
ChallengeStateSkillInfo GetTowerGateSkillInfo();  // draws for who has none yet, and follows a change of hero
void drawFirstTowerSkills(Player&);               // without a word to the server

// Keeps a skill when the others are drawn anew, or no longer does. Arrives with what the choice is now.
Answer<ChallengeStateSkillInfo> ChangeTowerGateSkillLock(int skillId);
Answer<ChallengeStateSkillInfo> TowerRefreshSkills(bool isFree);  // draws the others anew

// The whole choice goes to the server. The first value tells why: 1 the first one, 3 another hero, or for a new draw
// whether it is free.
inline constexpr Command<Ret_null(int why, TowerSlots zhudong, TowerSlots beidong, TowerSlots zhudong_lockState,
                                  TowerSlots beidong_lockState)>
    keepTowerSkills{CmdCode::fight_tower_RefreshSkills};
void drawn(Player&, Ret_null&, bool isFree, TowerSlots, TowerSlots, TowerSlots, TowerSlots);
inline constexpr Command<Ret_null(bool isFree, TowerSlots zhudong, TowerSlots beidong, TowerSlots zhudong_lockState,
                                  TowerSlots beidong_lockState)>
    refreshTowerSkills{CmdCode::fight_tower_RefreshSkills, "task", drawn};
void locked(Player&, Ret_null&, TowerSlots, TowerSlots, TowerSlots, TowerSlots);
inline constexpr Command<Ret_null(TowerSlots zhudong, TowerSlots beidong, TowerSlots zhudong_lockState,
                                  TowerSlots beidong_lockState)>
    lockTowerSkills{CmdCode::fight_tower_ChangeTowerGateSkillLock, "", locked};

// The first choice, and one for another hero, cost nothing. `now` is what stood before.
bool fitsHero(const Ins_TowerGateInfo& now, const Player&);
ItemVo towerRefreshPrice();                  // of a draw beyond the free ones
int& purseOf(Player&, const ItemVo& price);  // his gold or his cash

}  // namespace FightProxy
