/*
 * Adds the homing swords as one active skill whose breakthrough changes how they fly, and so has a
 * sentence of its own.
 */
#include "content/tables/skills/active.hpp"

void flyingSwords(GameConfigData& all) {
    active(all,
           {.typeId = 6021, .name = "游隼飞剑", .icon = "FlyingSwords", .composeSkill = "7002", .prime_bullet_speed = 1, .bullet_speed = 12,
            .bullet_ejectInterval = 0.1f, .bullet_sustainTime = 5, .repulse_distance = 0.4f, .unlock_order = 8,
            .unlock_acc_id_new = "5:12"},
           {.name = "万剑归巢"},
           {.rate = {1, 1.15f, 1.3f, 1.5f, 1.7f, 1.5f},
            .num = {2, 2, 3, 3, 4, 8},
            .hits = {4, 5, 6, 7, 8, 1},
            .size = {1, 1, 1, 1.1f, 1.1f, 1.3f},
            .cool = {4, 4, 3.8f, 3.6f, 3.5f, 5}},
           [](const sm_skills& s) {
               // Up to the breakthrough the hits tell how often a sword chases an enemy, 4 times
               // at level 1. Afterwards the list drops from 8 to 1, and the words leave the number
               // out, since the swords pierce all in their way.
               return s.starLv < super ? text("放出", s.bullet_num, "柄飞剑，各自追击", s.bullet_damageTimes, "次，护在你身边，伤害", percent(s.atkRate), "%")
                                       : text("放出", s.bullet_num, "柄飞剑盘旋而起，贯穿沿途所有敌人，伤害", percent(s.atkRate), "%");
           });
}
