#pragma once
// Skills as level-ups and the tower offer and show them. "Zhudong" are active ones, "beidong" passive ones.
#include "player/buffs.hpp"

struct sm_skills;

// A type that a passive skill combines with.
struct ComposeSkillVo {
    int type = 0;
    std::string_view icon;
    bool isFlicker = false;  // the hero has it, so the icon lights up
};

struct SkillItemVo {
    int typeId = 0;       // skill id
    bool isLock = false;  // stays when the tower's skills are drawn again
    bool isFlicker = false;

    const sm_skills& mo() const;
    bool isTupo() const;  // a breakthrough (tupo), the super form: it follows the last level of an active skill
    int lv() const;
    int maxLv() const;
    std::vector<ComposeSkillVo> composeSkill(const std::vector<int>& zhudongList) const;  // of a passive skill
    Ordered<int, PredicateIns> PredicateInss() const;  // only those that heal every second or revive, by predicate id
};

// The skills that a level-up offers, and those that the hero has.
struct FightSkillInfo {
    std::vector<SkillItemVo> randomSkillList;
    std::vector<int> zhudongList, beidongList;

    std::vector<SkillItemVo> zhudongSkill() const;  // lit up if an offered passive skill combines with them
    std::vector<SkillItemVo> beidongSkill() const;
};

// Boxes in a fight: what they may hold, and what came out.
struct SkillBoxVo {
    std::vector<int> boxList, prizeList;  // skills
    int gold = 0;
};
struct GoldBujiVo {  // supplies
    int id = 0;
    std::string_view name, icon;
    int goldNum = 0;
    std::string_view desc;
};
struct GoldBoxVo {
    std::vector<GoldBujiVo> boxList, prizeList;
};
