/*
 * Turns rows of the skill tables into the records that bullets are made from. Hero and pet rows
 * share one template for their common columns; hero rows then add star levels and extra skills.
 * Damage isn't filled in here.
 */
#include "battle/skills.hpp"

#include "config/store/store.hpp"
#include "foundation/listTexts.hpp"

namespace {
// What the rows of hero skills and pet skills have in common.
template <class Row>
void take(EcsPetSkill& made, const Row& row) {
    made.skillId = row.skillId;
    made.typeId = row.typeId;
    made.bullet_num = row.bullet_num;
    made.bullet_size = row.bullet_size;
    made.emit_number = Int6::FromList(Ints(row.emit_number));
    made.bullet_speed = row.prime_bullet_speed * row.bullet_speed;
    made.bullet_sustainTime = row.bullet_sustainTime;
    made.bullet_ejectInterval = row.bullet_ejectInterval;
    made.bullet_explodeRange = row.bullet_explodeRange;
    made.repulse_distance = row.repulse_distance;
    made.bullet_damageTimes = row.bullet_damageTimes;
    made.coolTime = row.coolTime;
    made.hitBoxDelay = row.hitBoxDelay;
    // Debuffs beyond the record's slots are dropped silently.
    size_t slot = 0;
    for (auto [buff, percent] : Chances(row.buffId))
        if (slot < made.debuffs.size()) made.debuffs[slot++] = {buff, percent};
}
}  // namespace

EcsSkillMo ecsSkill(const sm_skills& row) {
    EcsSkillMo made;
    take(made, row);
    made.extraSkillId = Int6::FromList(Ints(row.extraSkillId));
    made.extraHeroId = row.extraHeroId;
    made.starLv = row.starLv;
    made.supperLv = row.supperLv;
    return made;
}
EcsPetSkill ecsPetSkill(const sm_pet_skills& row) {
    EcsPetSkill made;
    take(made, row);
    return made;
}

// Takes the first slot whose id isn't positive. A buff found before that keeps its old percent and
// still counts as success: with ids 5, 7, 0, 0, adding 7 changes nothing and adding 9 fills the
// third slot.
bool EcsPetSkill::AddBuffId(int newBuffId, int percent) {
    for (Debuff& slot : debuffs) {
        if (slot.id == newBuffId) return true;
        if (slot.id > 0) continue;
        slot = {newBuffId, percent};
        return true;
    }
    return false;
}
