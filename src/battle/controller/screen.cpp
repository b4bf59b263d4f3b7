/*
 * Answers a fight's requests by calling straight back into the controller, without waiting for a
 * player.
 */
#include "battle/controller/screen.hpp"

#include "battle/controller/gateManager.hpp"
#include "foundation/sequences.hpp"

// Without a window the skill is chosen at random.
void BattleScreen::UpGradeExp(int, Call closed) {
    auto offer = GateBattlingSkill::GetFightSelectSkill(gate.self);
    if (!offer.empty()) GateBattlingSkill::SelectOneSkill(gate.self, RandomItem(offer));
    // Called even when nothing was offered, since the game stays paused until then.
    closed();
}
void BattleScreen::PickupSkillBox() { GateBattlingSkill::GetFightSkillBoxOpen(gate.self); }
void BattleScreen::PickupNormalBox() { GateManager::GetFightGoldBoxOpen(); }
void BattleScreen::Init() { GateManager::StartFight(); }
