/*
 * Adds the roaming sandstorms as one active skill that can carry enemies off from level 1 on.
 */
#include "content/tables/skills/active.hpp"

void sandStorms(GameConfigData& all) {
    active(all,
           {.typeId = 6015, .name = "流沙漫天", .icon = "SandStormIcon", .composeSkill = "7008", .prime_bullet_speed = 1, .bullet_speed = 3,
            .bullet_ejectInterval = 0.4f, .bullet_sustainTime = 4, .buffId = "6:40", .hitBoxDelay = 0.3f, .unlock_order = 12,
            .unlock_acc_id_new = "1:5"},
           {.name = "葬城沙暴", .buffId = "6:100"},
           {.rate = {0.5f, 0.6f, 0.7f, 0.85f, 1, 1.8f},
            .num = {1, 1, 2, 2, 3, 3},
            .size = {0.8f, 0.9f, 1, 1.1f, 1.25f, 1.5f},
            .cool = {8, 7.5f, 7, 6.5f, 6, 6}},
           [](const sm_skills& s) {
               // The clauses add up: small storms join at level 4, and the final stand comes on
               // top with the breakthrough. Moving either stage in the fight means moving its test
               // here.
               return text(s.bullet_num, "道沙暴在敌群间游走，", perhaps(s), "卷走敌人", s.starLv < 4 ? "" : "，分出小沙暴", s.starLv < super ? "" : "，最后原地肆虐", "，伤害", percent(s.atkRate), "%");
           });
}
