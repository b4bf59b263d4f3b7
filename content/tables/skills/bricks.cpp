/*
 * Adds one skill, bricks thrown up high that break after a number of enemies. Its super form flies
 * in all directions and goes through everyone in its way.
 */
#include "content/tables/skills/active.hpp"

void bricks(GameConfigData& all) {
    // The super form's rate is lower than at level 5, 2.2 against 2.3, but it has 8 bullets
    // instead of 4.
    active(all,
           {.typeId = 6001, .name = "青砖", .icon = "🧱", .composeSkill = "7001", .prime_bullet_speed = 1, .bullet_speed = 13,
            .bullet_ejectInterval = 0.12f, .bullet_sustainTime = 1.6f, .repulse_distance = 1.5f, .unlock_order = 10, .unlock_acc_id_new = "1:4"},
           {.name = "四方镇印"},
           {.rate = {1.4f, 1.6f, 1.8f, 2, 2.3f, 2.2f},
            .num = {2, 2, 3, 3, 4, 8},
            .hits = {2, 3, 3, 4, 4, 99},
            .size = {1, 1.05f, 1.1f, 1.15f, 1.2f, 1.4f},
            .cool = {1.6f, 1.55f, 1.5f, 1.45f, 1.4f, 1.5f}},
           [](const sm_skills& s) {
               return s.starLv < super ? text("高高抛起", s.bullet_num, "块青砖，每块砸中", s.bullet_damageTimes, "个敌人才碎，伤害", percent(s.atkRate), "%")
                                       : text("向四面八方打出", s.bullet_num, "枚飞印，贯穿沿途所有敌人，伤害", percent(s.atkRate), "%");
           });
}
