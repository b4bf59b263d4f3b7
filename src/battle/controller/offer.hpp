#pragma once
// Which skills a hero is offered at a level-up, and what a chosen one changes.
#include <vector>

#include "foundation/enums.hpp"
#include "player/skillItem.hpp"

struct GateBattlingInfo;

namespace GateBattlingSkill {
std::vector<int> GetFightSelectSkill(GateBattlingInfo&);  // up to three rows; each call counts as an offer
// Types of one kind that may be offered: unlocked and not sealed, or learnt in this fight.
std::vector<int> GetSkill(const GateBattlingInfo&, E_SkillType);
void SelectOneSkill(GateBattlingInfo&, int skillId);
int GetComposeSkillId(const GateBattlingInfo&, int skillId);  // the owned skill that lets this one break through, or 0

SkillBoxVo GetFightSkillBoxOpen(GateBattlingInfo&);
}  // namespace GateBattlingSkill
