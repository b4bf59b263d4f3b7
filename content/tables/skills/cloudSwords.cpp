/*
 * Adds the flying swords of typeId 6019 as one active skill, with values by level and a
 * description made from the row.
 */
#include "content/tables/skills/active.hpp"

// The size is how far the swords fly.
void cloudSwords(GameConfigData& all) {
    active(all,
           {.typeId = 6019, .name = "青云剑", .icon = "CloudSwordIcon", .composeSkill = "7007", .prime_bullet_speed = 1, .bullet_speed = 12,
            .bullet_ejectInterval = 0.04f, .bullet_sustainTime = 2, .repulse_distance = 0.6f, .unlock_order = 15, .unlock_acc_id_new = "1:6"},
           {.name = "青云剑阵"},
           {.rate = {0.9f, 1, 1.15f, 1.3f, 1.5f, 1.5f},
            .num = {1, 2, 2, 3, 3, 4},
            .size = {3.6f, 3.8f, 4, 4.2f, 4.4f, 5},
            .cool = {1.2f, 1.15f, 1.1f, 1.05f, 1, 1}},
           [](const sm_skills& s) {
               // The number of swords and the damage come from the row, so a rate of 0.9 reads as
               // 90%. Only the middle clause changes with the breakthrough.
               return text(s.bullet_num, s.starLv < super ? "柄飞剑贯穿近处的敌人" : "柄飞剑贯穿近处的敌人，金剑紧随其后", "，时而斩向四方，伤害", percent(s.atkRate), "%");
           });
}
