/*
 * Adds the sword waves as an active skill, and with it the returning wave that one hero gets as an
 * extra.
 */
#include "content/tables/skills/active.hpp"

void slashes(GameConfigData& all) {
    active(all,
           {.typeId = 6006, .name = "斩龙诀", .icon = "🐉", .composeSkill = "7011", .prime_bullet_speed = 1, .bullet_speed = 7,
            .bullet_sustainTime = 2.6f, .repulse_distance = 0.5f, .extraSkillId = "6106001,6106002,6106003,6106004,6106005",
            .extraHeroId = 5, .unlock_order = 14, .unlock_acc_id_new = "5:26"},
           {.name = "游龙卷浪", .buffId = "10:60"},
           {.rate = {0.55f, 0.7f, 0.85f, 1, 1.1f, 1.8f},
            .num = {1, 2, 2, 3, 4, 5},
            .size = {1, 1.05f, 1.1f, 1.15f, 1.2f, 1.4f},
            .cool = {4, 3.9f, 3.8f, 3.7f, 3.6f, 3.4f}},
           [](const sm_skills& s) {
               // The level is tested twice because the number stands between the verb and the rest
               // of the sentence. The hero named at the end must be the one of extraHeroId.
               return text(s.starLv < super ? "斩出" : "卷起", s.bullet_num, s.starLv < super ? "道追踪敌人的剑气，穿透一切" : "道越卷越远的剑浪，扫过四周所有敌人，可能割得它们流血",
                           "，伤害", percent(s.atkRate), "%。白鹭使出时，另有一道去而复返");
           });
    // The typeId is the front part of the ids in extraSkillId above, 6106001 to 6106005, so the
    // two must change together.
    added(all, {.typeId = 6106, .name = "归鹭", .icon = "🐉", .desc = "去而复返的剑气", .atkRate = 0.6f, .bullet_num = 1,
                .bullet_size = 1.2f, .prime_bullet_speed = 1, .bullet_speed = 9, .bullet_sustainTime = 1.7f, .repulse_distance = 0.5f});
}
