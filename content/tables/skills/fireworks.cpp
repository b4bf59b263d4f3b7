/*
 * Adds the falling fireworks that burn the ground as one active skill, its words taken from the
 * row of each level.
 */
#include "content/tables/skills/active.hpp"

void fireworks(GameConfigData& all) {
    active(all,
           {.typeId = 6007, .name = "烟花雨", .icon = "🎆", .composeSkill = "7008", .prime_bullet_speed = 1, .bullet_speed = 14,
            .bullet_ejectInterval = 0.15f, .bullet_sustainTime = 2.5f, .hitBoxDelay = 0.5f, .unlock_order = 13, .unlock_acc_id_new = "5:20"},
           {.name = "不夜天", .buffId = "1:60"},
           {.rate = {0.25f, 0.35f, 0.5f, 0.6f, 0.75f, 1},
            .num = {1, 1, 2, 2, 3, 5},
            .size = {0.9f, 1, 1, 1.1f, 1.1f, 1.3f},
            .cool = {4.8f, 4.6f, 4.4f, 4.2f, 4, 3.2f}},
           [](const sm_skills& s) {
               // The burning time is read from the row, but the half second between two hits is
               // written out, so a hitBoxDelay other than 0.5 needs new words here.
               return text("天上落下", s.bullet_num, "朵烟花，灼烧地面", decimal(s.bullet_sustainTime), "秒", s.starLv < super ? "" : "，越烧越大，慢慢向你靠拢",
                           "，每半秒伤害", percent(s.atkRate), "%");
           });
}
