/*
 * Reads a skill's level and super form from the design tables and works out which skills combine,
 * so that their icons can light up. The rows that share a typeId are the levels of one skill, and
 * their number decides where the super form begins. zhudongSkill puts each held skill to
 * composeSkill of the offered ones.
 */
#include "player/skillItem.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/enums.hpp"
#include "foundation/predicates.hpp"

const sm_skills& SkillItemVo::mo() const { return config().skills[typeId]; }

static int levels(const sm_skills& skill) { return int(GetSkillListByTypeId(skill.typeId).size()); }

bool SkillItemVo::isTupo() const {
    const sm_skills& skill = mo();
    // With 6 rows of this type, starLv 6 is the super form and starLv 5 is not.
    return E_SkillType::Auto == skill.skillType && skill.starLv > levels(skill) - 1;
}
int SkillItemVo::lv() const { return isTupo() ? 1 : mo().starLv; }
int SkillItemVo::maxLv() const {
    const sm_skills& skill = mo();
    return E_SkillType::Auto == skill.skillType ? skill.supperLv - 1 : levels(skill);
}

std::vector<ComposeSkillVo> SkillItemVo::composeSkill(const std::vector<int>& zhudongList) const {
    std::vector<ComposeSkillVo> partners;
    if (E_SkillType::Auto == mo().skillType) return partners;
    for (int type : mo().composeSkill) {
        auto rows = GetSkillListByTypeId(type);
        // zhudongList holds skill ids but `type` is a typeId, so each id is compared through its
        // row.
        bool held = std::ranges::any_of(zhudongList, [&](int id) { return config().skills[id].typeId == type; });
        partners.push_back({type, rows.empty() ? "" : rows.front()->icon, held});
    }
    return partners;
}

Ordered<int, PredicateIns> SkillItemVo::PredicateInss() const {
    Ordered<int, PredicateIns> live;
    for (const sm_predicate* predicate : GetPredicates(mo())) {
        auto action = PredicateActionType(*predicate);
        if (action == E_PredicateActionType::recoverHpPerSecs || action == E_PredicateActionType::extraReliveTime)
            if (auto* made = live.add(predicate->id)) *made = PredicateIns::From_sm(*predicate);
    }
    return live;
}

std::vector<SkillItemVo> FightSkillInfo::zhudongSkill() const {
    std::vector<SkillItemVo> held;
    for (int id : zhudongList) {
        bool combines = std::ranges::any_of(randomSkillList, [&](const SkillItemVo& offered) {
            // The list holds just this id, so a lit partner means this very skill. With the whole
            // zhudongList, one match would light up every held skill. Offered active skills have
            // no partners and light nothing.
            return std::ranges::any_of(offered.composeSkill({id}), &ComposeSkillVo::isFlicker);
        });
        held.push_back({.typeId = id, .isFlicker = combines});
    }
    return held;
}
std::vector<SkillItemVo> FightSkillInfo::beidongSkill() const {
    std::vector<SkillItemVo> held;
    for (int id : beidongList) held.push_back({.typeId = id});
    return held;
}
