#include "config/battle/skill.hpp"

#include <algorithm>
#include <sstream>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/listTexts.hpp"

EF_BuffEffectType EeffectedBuffType(const sm_skills& skill) {
    uint32_t mask = 0;
    for (int number : Ints(skill.buffEffectTabel))
        if (number >= 0 && number <= 255) mask |= 1u << ((number + 31) % 32);  // 1 is the first bit, and so is 33
    return EF_BuffEffectType(mask);
}
bool CanEffectedByBuffType(const sm_skills& skill, EF_BuffEffectType wanted) {
    return (uint8_t(wanted) & ~uint8_t(EeffectedBuffType(skill))) == 0;
}

std::vector<const sm_predicate*> GetPredicates(const sm_skills& skill) { return predicates(skill.predicates); }

const sm_skills* SuperSkill(const sm_skills& skill) {
    if (skill.supperLv == 99) return nullptr;
    return itemThat(config().skills,
                    [&](const sm_skills& row) { return row.typeId == skill.typeId && row.starLv == skill.supperLv; });
}

std::vector<const sm_skills*> GetSkillListByTypeId(int typeId) {
    std::vector<const sm_skills*> rows;
    for (const sm_skills& row : config().skills)
        if (row.typeId == typeId) rows.push_back(&row);
    std::stable_sort(rows.begin(), rows.end(), [](auto* a, auto* b) { return a->skillId < b->skillId; });
    return rows;
}

Ordered<int, std::vector<const sm_predicate*>> GetAllPredicatesForSkillType(int typeId) {
    Ordered<int, std::vector<const sm_predicate*>> all;
    for (const sm_skills* row : GetSkillListByTypeId(typeId)) all[row->starLv] = GetPredicates(*row);
    return all;
}

std::ostream& operator<<(std::ostream& out, const sm_skills& row) {
    std::ostringstream super;
    if (auto* form = SuperSkill(row); form && form != &row) super << *form;
    return printRecord(out, membersOf<sm_skills>, &row, join(", SuperSkill = ", super.str()));
}
