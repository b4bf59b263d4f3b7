#pragma once
// Skills as a fight and the tower offer, hold and show them. "Zhudong" are active ones, "beidong" passive ones.
#include "player/buffs.hpp"

struct sm_skills;

// A type that a passive skill combines with.
struct ComposeSkillVo {
    int type = 0;
    std::string_view icon;
    bool isFlicker = false;  // the hero has it: the choice lights up
};

struct SkillItemVo {
    int typeId = 0;       // skill id
    bool isLock = false;  // kept when the tower's offer is drawn anew
    bool isFlicker = false;

    const sm_skills& mo() const;
    bool isTupo() const;  // a breakthrough: the row beyond the last level of an active skill
    int lv() const;
    int maxLv() const;
    std::vector<ComposeSkillVo> composeSkill(const std::vector<int>& zhudongList) const;  // of a passive skill
    Ordered<int, PredicateIns> PredicateInss() const;  // what heals every second or revives, by predicate
};

// What a level-up offers, beside what the hero has.
struct FightSkillInfo {
    std::vector<SkillItemVo> randomSkillList;
    std::vector<int> zhudongList, beidongList;

    std::vector<SkillItemVo> zhudongSkill() const;  // those that an offered passive combines with light up
    std::vector<SkillItemVo> beidongSkill() const;
};

// Boxes of a fight: what could come out, and what did.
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
