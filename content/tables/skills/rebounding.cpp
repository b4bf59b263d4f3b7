/*
 * Adds three active skills whose missiles turn back or bounce instead of flying off: rings, nails
 * and crescents. Each call of active() stands alone, with its own shared fields, breakthrough,
 * values by level and wording. None of them has a list of hits, so no description gives a number
 * of enemies.
 */
#include "content/tables/skills/active.hpp"

void rebounding(GameConfigData& all) {
    active(all,
           {.typeId = 6004, .name = "乾坤圈", .icon = "GoldRing", .composeSkill = "7009", .prime_bullet_speed = 1, .bullet_speed = 7,
            .bullet_ejectInterval = 0.3f, .bullet_sustainTime = 4, .repulse_distance = 0.8f, .unlock_order = 6, .unlock_acc_id_new = "1:2"},
           {.name = "日月双环", .buffId = "3:30"},
           {.rate = {1.3f, 1.5f, 1.7f, 2, 2.3f, 3.2f},
            .num = {1, 2, 2, 3, 3, 5},
            .size = {1, 1.05f, 1.1f, 1.15f, 1.2f, 1.4f},
            .cool = {4, 3.9f, 3.8f, 3.7f, 3.6f, 3.4f}},
           [](const sm_skills& s) {
               // perhaps(s) is called in the breakthrough's branch alone, since the buffId of this
               // skill is first given there.
               return text("抛出", s.bullet_num, "只金圈，在敌人之间来回弹射", s.starLv < super ? "" : text("，", perhaps(s), "麻痹它们"), "，伤害", percent(s.atkRate), "%");
           });
    active(all,
           {.typeId = 6002, .name = "钻心钉", .icon = "DrillIcon", .composeSkill = "7010", .prime_bullet_speed = 1, .bullet_speed = 12,
            .bullet_ejectInterval = 0.2f, .bullet_sustainTime = 3, .repulse_distance = 0.3f, .unlock_order = 18, .unlock_acc_id_new = "5:40"},
           {.name = "红莲缠心剑", .buffId = "1:100"},
           {.rate = {0.9f, 1.05f, 1.2f, 1.35f, 1.55f, 1.3f},
            .num = {1, 2, 2, 3, 4, 4},
            .size = {1, 1.05f, 1.1f, 1.15f, 1.2f, 1.4f},
            .cool = {4, 3.9f, 3.8f, 3.7f, 3.6f, 3.6f}},
           [](const sm_skills& s) {
               // Two whole sentences, because the breakthrough turns nails that fly back at the
               // edge into swords that hunt enemies one by one. Their number stays at 4 and the
               // rate falls from 1.55 to 1.3.
               return s.starLv < super ? text("射出", s.bullet_num, "枚飞钉，穿透一切，碰到边缘便折返，伤害", percent(s.atkRate), "%")
                                       : text(s.bullet_num, "柄红莲剑永不消失，追着敌人逐个刺去，并点燃它们，伤害", percent(s.atkRate), "%");
           });
    active(all,
           {.typeId = 6022, .name = "新月飞舞", .icon = "Crescent", .composeSkill = "7010", .prime_bullet_speed = 1, .bullet_speed = 9,
            .bullet_ejectInterval = 0.35f, .bullet_sustainTime = 4.2f, .repulse_distance = 0.4f, .unlock_order = 21, .unlock_acc_id_new = "5:46"},
           {.name = "月满千山", .buffId = "2:50"},
           {.rate = {1.7f, 2, 2.3f, 2.7f, 3.1f, 2.2f},
            .num = {2, 2, 3, 3, 4, 3},
            .size = {1, 1.1f, 1.15f, 1.2f, 1.3f, 1.4f},
            .cool = {3.8f, 3.7f, 3.6f, 3.5f, 3.4f, 4}},
           [](const sm_skills& s) {
               // The breakthrough has fewer and weaker crescents than level 5, 3 instead of 4 and
               // a rate of 2.2 instead of 3.1, but each spreads small ones. Their number and the
               // two seconds are fixed words, so keep them in step with the fight.
               return text(s.bullet_num, s.starLv < super ? "弯新月斜飞折返，穿透一切" : text("弯新月来回穿行，每两秒散出八弯小月，", perhaps(s), "拖慢敌人"), "，伤害", percent(s.atkRate), "%");
           });
}
