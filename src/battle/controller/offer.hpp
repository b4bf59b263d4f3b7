#pragma once
// Which skills a hero is offered at a level-up, and what a chosen one changes.
#include <vector>

#include "player/skillItem.hpp"

struct GateBattlingInfo;

namespace GateBattlingSkill {
std::vector<int> GetFightSelectSkill(GateBattlingInfo&);  // up to three rows; each call counts as an offer
bool isOpen(const GateBattlingInfo&, int type);  // may be offered: unlocked and not sealed, or learnt in this fight
void SelectOneSkill(GateBattlingInfo&, int skillId);
int GetComposeSkillId(const GateBattlingInfo&, int skillId);  // the owned skill that lets this one break through, or 0

SkillBoxVo GetFightSkillBoxOpen(GateBattlingInfo&);
}  // namespace GateBattlingSkill
