/*
 * Adds the chain lightning as one active skill, from the fields its levels share, what the
 * breakthrough changes, a list of values by level and a function that words the description from a
 * row.
 */
#include "content/tables/skills/active.hpp"

void chains(GameConfigData& all) {
    active(all,
           {.typeId = 6016, .name = "连环闪电", .icon = "🌩️", .composeSkill = "7003", .bullet_ejectInterval = 0.25f, .bullet_sustainTime = 0.35f,
            .repulse_distance = 0.2f, .unlock_order = 11, .unlock_acc_id_new = "5:16"},
           {.name = "天网雷索", .buffId = "3:30"},
           {.rate = {1.5f, 1.9f, 2.4f, 3, 3.7f, 5.5f},
            .num = {1, 1, 1, 1, 1, 2},
            .hits = {4, 5, 6, 7, 8, 6},
            .size = {1, 1, 1.1f, 1.1f, 1.2f, 1.2f},
            .cool = {1.6f, 1.55f, 1.5f, 1.45f, 1.4f, 1.6f}},
           [](const sm_skills& s) {
               // The breakthrough shows its hits doubled: the list holds 6 for it, so the words
               // say 12 enemies for each of the 2 bolts.
               return s.starLv < super ? text("闪电在", s.bullet_damageTimes, "个敌人之间跳跃，伤害", percent(s.atkRate), "%")
                                       : text("放出", s.bullet_num, "道闪电，各在", s.bullet_damageTimes * 2, "个敌人之间跳跃，", perhaps(s), "麻痹它们，伤害", percent(s.atkRate), "%");
           });
}
