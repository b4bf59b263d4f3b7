/*
 * Adds two active skills, a staff swept around the player and a wand that shoots stars, each
 * followed by the extra skill that it brings for one hero. The active skill points to its extra by
 * id and names the hero in extraHeroId. The explosion added last is shared with the fox fire in
 * wheels.cpp.
 */
#include "content/tables/skills/active.hpp"

void staffs(GameConfigData& all) {
    // emit_number holds one number for each of the five ids in extraSkillId, falling from 8 to 4.
    // Keep both lists equally long.
    active(all,
           {.typeId = 5001, .name = "金箍棒", .icon = "GoldenStaff", .composeSkill = "7004", .bullet_ejectInterval = 0.25f,
            .bullet_sustainTime = 0.3f, .repulse_distance = 2, .extraSkillId = "5099001,5099002,5099003,5099004,5099005",
            .extraHeroId = 7, .emit_number = "8,7,6,5,4", .unlock_order = 22, .unlock_acc_id_new = "2:7"},
           {.name = "如意金箍棒", .buffId = "9:30"},
           {.rate = {1.1f, 1.3f, 1.6f, 1.9f, 2.2f, 3.5f},
            .num = {1, 1, 1, 1, 2, 2},
            .size = {1, 1.12f, 1.24f, 1.36f, 1.48f, 1.8f},
            .cool = {1.2f, 1.1f, 1, 0.95f, 1.1f, 0.95f}},
           [](const sm_skills& s) {
               // Any number but 1 reads as two sweeps, so a bullet_num of 3 would need another
               // wording.
               return text(s.bullet_num == 1 ? "挥棒横扫四周" : "挥棒连扫四周两次", s.starLv < super ? "，击退敌人" : text("，击退敌人，", perhaps(s), "打晕它们"), "，伤害",
                           percent(s.atkRate), "%", s.starLv < super ? "" : "。侯三棒使出时，另有巨棒从天而降");
           });
    // Gives the ids 5099001 to 5099005 named above their skill.
    added(all, {.typeId = 5099, .name = "定海一棒", .icon = "GoldenStaff", .desc = "从天而降的巨棒", .atkRate = 5, .bullet_num = 1,
                .bullet_size = 2.2f, .bullet_ejectInterval = 0.2f, .bullet_sustainTime = 0.8f, .repulse_distance = 3});
    active(all,
           {.typeId = 6010, .name = "摘星杖", .icon = "🪄", .composeSkill = "7011", .prime_bullet_speed = 1, .bullet_speed = 10,
            .bullet_ejectInterval = 0.12f, .bullet_sustainTime = 1.2f, .repulse_distance = 0.8f,
            .extraSkillId = "6110001,6110002,6110003,6110004,6110005", .extraHeroId = 6, .unlock_order = 16, .unlock_acc_id_new = "5:33"},
           {.name = "万星齐发", .buffId = "2:50"},
           {.rate = {1, 1.15f, 1.35f, 1.55f, 1.8f, 2.4f},
            .num = {2, 2, 3, 4, 5, 8},
            .hits = {2, 3, 3, 4, 5, 9},
            .size = {1, 1, 1.1f, 1.1f, 1.2f, 1.4f},
            .cool = {1.5f, 1.45f, 1.4f, 1.35f, 1.3f, 1.2f}},
           [](const sm_skills& s) {
               // Both the number of stars and the enemies each one pierces come from the row: 2
               // and 2 at level 1, 8 and 9 after the breakthrough.
               return text("向最近的敌人射出", s.bullet_num, "颗星，各贯穿", s.bullet_damageTimes, "个敌人", s.starLv < super ? "" : text("，", perhaps(s), "拖慢它们"), "，伤害",
                           percent(s.atkRate), "%。老烟斗使出时，命中即炸");
           });
    // The fox fire names the same ids, 6110001 to 6110005, so a change of rate or range here
    // alters the explosions of both skills.
    added(all, {.typeId = 6110, .name = "余烬", .icon = "🔥", .desc = "老烟斗的技能命中时的爆炸", .atkRate = 0.4f, .bullet_num = 1,
                .bullet_size = 1, .bullet_explodeRange = 1.1f});
}
