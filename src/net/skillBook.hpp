#pragma once
// The skill book: how the player unlocks each skill, and which ones are sealed (relocked). Level-ups offer no sealed
// skill but the hero's own.
#include "net/fightProxy.hpp"

struct sm_hero;
struct sm_skills;

// How the player gets a skill. One without a rule is there from the start.
struct SkillRule {
    enum Kind { byDefault = 0, gatePassed, heroOwned, fightsLost, unusable, playerLevel };
    int kind = byDefault, value = 1;
};
SkillRule ruleOf(const sm_skills&);

namespace UI_SkillBooks {

struct SkillInfo {
    int skillId = 0;

    const sm_skills& Mo() const;
    bool Relocked() const;
    bool isUnlocked(const Player& = mine()) const;
    std::string UnlockCondition() const;
    const sm_hero* SpecialHero() const;  // the hero whose own skill it is
    // Pairs of icons: a skill that it combines with, and the super form that results.
    std::vector<std::pair<std::string_view, std::string_view>> CombinedSkillIcons() const;
};
std::vector<SkillInfo> skills();  // one for each type, in the order of the book
std::vector<SkillInfo> UnlockedSkills();

bool SkillReLockBtnEnable();
int SkillRelockerMaxCount();  // types that may be sealed at once
int SkillRelockedNumber();
// The next number of them for sale, and its price in cash. (0, 0): none.
std::pair<int, int> BuySkillRelockInfo(const Player& = mine());

}  // namespace UI_SkillBooks

namespace FightProxy {

// Seals a type, or opens it again.
inline constexpr Command<Ret_null(int skillType)> SkillLock{CmdCode::fight_SkillLock, "task",
                                                            [](Player& me, auto&, int type) {
                                                                if (!std::erase(me.privateState.skillReLocked, type))
                                                                    me.privateState.skillReLocked.push_back(type);
                                                            }};

int relockerPrice(int count);  // 0 for a number that is not for sale
inline constexpr Command<Ret_null(int count)> BuySkillLockerCount{CmdCode::fight_BuySkillLockerCount, "",
                                                                  [](Player& me, auto&, int count) {
                                                                      me.privateState.skillLockerNumber = count;
                                                                      me.baseInfo.cash -= relockerPrice(count);
                                                                  }};

}  // namespace FightProxy
