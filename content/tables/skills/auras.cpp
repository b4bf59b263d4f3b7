/*
 * Adds two skills that strike around the hero, a ring of fire that stays and a drum that knocks
 * enemies back. Both keep one bullet and the default of one hit, so they grow through damage and
 * size, and the drum also through its cooldown.
 */
#include "content/tables/skills/active.hpp"

void auras(GameConfigData& all) {
    // No cooldown goes with a duration of 99999 seconds: the ring simply stays, and hitBoxDelay
    // sets the half second between its burns.
    active(all,
           {.typeId = 6003, .name = "护灯火", .icon = "🔥", .composeSkill = "7005", .bullet_sustainTime = 99999,
            .hitBoxDelay = 0.5f, .unlock_order = 17, .unlock_acc_id_new = "1:7"},
           {.name = "青莲业火", .buffId = "1:50"},
           {.rate = {0.5f, 0.75f, 1, 1.25f, 1.6f, 3.6f},
            .num = {1, 1, 1, 1, 1, 1},
            .size = {1.9f, 2.1f, 2.3f, 2.5f, 2.8f, 3.4f},
            .cool = {0, 0, 0, 0, 0, 0}},
           [](const sm_skills& s) {
               return text("身边燃起不灭的火圈，每半秒灼伤圈内敌人", s.starLv < super ? "" : text("，", perhaps(s), "点燃它们"), "，伤害", percent(s.atkRate), "%");
           });
    active(all,
           {.typeId = 10001, .name = "震山鼓", .icon = "🥁", .composeSkill = "7004", .bullet_sustainTime = 0.35f, .repulse_distance = 4,
            .unlock_order = 19, .unlock_acc_id_new = "1:8"},
           {.name = "撼岳鼓", .buffId = "9:60"},
           {.rate = {1.2f, 1.7f, 2.3f, 3.2f, 4.2f, 7},
            .num = {1, 1, 1, 1, 1, 1},
            .size = {2, 2.2f, 2.4f, 2.6f, 2.8f, 3.6f},
            .cool = {2.4f, 2.3f, 2.2f, 2, 1.8f, 1.7f}},
           [](const sm_skills& s) {
               // The super form's 9:60 is below 100, so perhaps() puts 可能 before the stun.
               return text("擂响山鼓，震退身边的敌人", s.starLv < super ? "" : text("，", perhaps(s), "震得它们动弹不得"), "，伤害", percent(s.atkRate), "%");
           });
}
