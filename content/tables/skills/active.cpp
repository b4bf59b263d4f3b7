/*
 * Turns one description of a skill into a row of all.skills for each level or star. Both functions
 * take the skill by value and use that copy as the working row, so a field that the loop leaves
 * alone passes on to the next row. In active() the words are made last, since describe() reads the
 * numbers, star and debuffs set before it.
 */
#include "content/tables/skills/active.hpp"

void active(GameConfigData& all, sm_skills skill, const sm_skills& superForm, const Growth& grow,
            Text (*describe)(const sm_skills&)) {
    for (int level = 1; level <= super; level++) {
        int i = level - 1;
        skill.id = skill.skillId = skill.typeId * 1000 + level;
        skill.next = level < super ? skill.skillId + 1 : 0;
        skill.isTupo = 1;
        skill.starLv = level;
        skill.supperLv = super;
        skill.skillType = 1;
        skill.atkRate = grow.rate[i];
        skill.bullet_num = grow.num[i];
        skill.bullet_damageTimes = grow.hits[i];
        skill.bullet_size = grow.size[i];
        skill.coolTime = grow.cool[i];
        skill.bullet_hitType = "PassThrough";
        skill.rarety = level == 1 ? 100 : level < super ? 300 : 900;  // a skill that was chosen once is offered more often
        skill.buffEffectTabel = "1,2,3,4,5,6,7,8";  // all modifiers of the hero act on it
        // Comes before describe(), so that perhaps() sees the debuffs of the super form.
        if (level == super) skill.name = superForm.name, skill.buffId = superForm.buffId;
        skill.desc = describe(skill);
        add(all.skills, skill.skillId, skill);
    }
}

void added(GameConfigData& all, sm_skills skill) {
    for (int star = 1; star <= 5; star++) {
        skill.id = skill.skillId = skill.typeId * 1000 + star;
        skill.starLv = star, skill.supperLv = 99;
        skill.skillType = 1;
        skill.buffEffectTabel = "1,2,3,4,5,6,7,8";
        skill.unlock_acc_id_new = "4:0";
        add(all.skills, skill.skillId, skill);
        // Raised after the row is added: star 1 has the caller's rate, star 5 has 0.8 more.
        skill.atkRate += 0.2f;
    }
}
