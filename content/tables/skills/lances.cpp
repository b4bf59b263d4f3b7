/*
 * Adds the thrown fire lance as one active skill that pierces more enemies as its level grows.
 */
#include "content/tables/skills/active.hpp"

void lances(GameConfigData& all) {
    active(all,
           {.typeId = 6011, .name = "火尖枪", .icon = "🔱", .composeSkill = "7001", .prime_bullet_speed = 1, .bullet_speed = 11,
            .bullet_ejectInterval = 0.06f, .bullet_sustainTime = 1, .repulse_distance = 1.2f, .unlock_order = 1},
           {.name = "焚夜枪", .buffId = "1:100"},
           {.rate = {1, 1.15f, 1.3f, 1.45f, 1.6f, 1.8f},
            .num = {1, 1, 2, 2, 3, 4},
            .hits = {2, 3, 3, 4, 4, 99},
            .size = {1, 1, 1.1f, 1.1f, 1.2f, 1.5f},
            .cool = {0.8f, 0.78f, 0.75f, 0.7f, 0.65f, 0.6f}},
           [](const sm_skills& s) {
               // The breakthrough has 99 hits, which stands for no limit: the words say that the
               // lance pierces every enemy on its way instead of showing the number. Below it the
               // list is shown as it is, 2 at level 1.
               return s.starLv < super ? text("掷出", s.bullet_num, "支火尖枪，每支贯穿", s.bullet_damageTimes, "个敌人，伤害", percent(s.atkRate), "%")
                                       : text("掷出", s.bullet_num, "支焚夜长枪，贯穿沿途所有敌人并点燃它们，伤害", percent(s.atkRate), "%");
           });
}
