#include "content/tables/skills/active.hpp"

void bombs(GameConfigData& all) {
    active(all,
           {.typeId = 6014, .name = "西瓜雷", .icon = "🍉", .composeSkill = "7002", .bullet_ejectInterval = 0.25f, .bullet_sustainTime = 8,
            .repulse_distance = 1, .unlock_order = 14, .unlock_acc_id_new = "1:1"},
           {.name = "瓜落惊天"},
           {.rate = {1, 1.1f, 1.2f, 1.3f, 1.5f, 2},
            .num = {1, 1, 1, 1, 2, 3},
            .hits = {0, 1, 1, 2, 2, 3},
            .size = {1.2f, 1.2f, 1.3f, 1.4f, 1.4f, 1.8f},
            .cool = {2.4f, 2.4f, 2.2f, 2.2f, 2.2f, 2.2f}},
           [](const sm_skills& s) {
               return text("抛出", s.bullet_num, "颗西瓜，落地炸开后再蹦", s.bullet_damageTimes, "次，伤害", percent(s.atkRate),
                           s.starLv < super ? "%，越靠边越轻" : "%，谁也躲不开");
           });
}
