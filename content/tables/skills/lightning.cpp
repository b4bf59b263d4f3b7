/*
 * Adds the thunderbolts that strike nearby enemies as one active skill with a steady cooldown of
 * 1.2 seconds.
 */
#include "content/tables/skills/active.hpp"

void lightning(GameConfigData& all) {
    active(all,
           {.typeId = 6009, .name = "惊雷", .icon = "⚡", .composeSkill = "7003", .bullet_ejectInterval = 0.12f,
            .bullet_sustainTime = 0.6f, .unlock_order = 2},
           {.name = "万钧雷狱", .buffId = "3:40"},
           {.rate = {1.2f, 1.35f, 1.5f, 1.7f, 1.9f, 1.8f},
            .num = {1, 2, 2, 3, 4, 6},
            .size = {1.9f, 1.9f, 2, 2.1f, 2.2f, 2.3f},
            .cool = {1.2f, 1.2f, 1.2f, 1.2f, 1.2f, 1.2f}},
           [](const sm_skills& s) {
               // The double strike of the breakthrough is fixed wording, not a value of the row.
               // The rate beside it falls from 1.9 to 1.8 while the bolts rise from 4 to 6.
               return text("召来", s.bullet_num, "道落雷，击中附近的敌人", s.starLv < super ? "" : text("，每道连击两次，", perhaps(s), "麻痹它们"), "，伤害",
                           percent(s.atkRate), "%");
           });
}
