#include "config/battle/skill.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/listTexts.hpp"

bool CanEffectedByBuffType(const sm_skills& skill, EF_BuffEffectType wanted) {
    uint32_t mask = 0;
    for (int number : Ints(skill.buffEffectTabel))
        if (number >= 0 && number <= 255) mask |= 1u << ((number + 31) % 32);
    return (uint8_t(wanted) & ~mask) == 0;
}

std::vector<const sm_predicate*> GetPredicates(const sm_skills& skill) { return predicates(skill.predicates); }

const sm_skills* SuperSkill(const sm_skills& skill) {
    if (skill.supperLv == 99) return nullptr;
    for (const sm_skills& row : config().skills)
        if (row.typeId == skill.typeId && row.starLv == skill.supperLv) return &row;
    return nullptr;
}

std::vector<const sm_skills*> GetSkillListByTypeId(int typeId) {
    std::vector<const sm_skills*> rows;
    for (const sm_skills& row : config().skills)
        if (row.typeId == typeId) rows.push_back(&row);
    std::stable_sort(rows.begin(), rows.end(), [](auto* a, auto* b) { return a->skillId < b->skillId; });
    return rows;
}
