/*
 * Adds two skills that explode, a melon that hops on and a firecracker that bursts on touch. The
 * numbers in their descriptions come from the same rows that active() fills, and the super forms
 * change the wording as well.
 */
#include "content/tables/skills/active.hpp"

void bombs(GameConfigData& all) {
    // Here hits counts the hops after the first landing, so it may be 0. At level 1 the
    // description then leaves that clause out.
    active(all,
           {.typeId = 6014, .name = "西瓜雷", .icon = "🍉", .composeSkill = "7002", .bullet_ejectInterval = 0.25f, .bullet_sustainTime = 8,
            .repulse_distance = 1, .unlock_order = 5},
           {.name = "瓜落惊天", .buffId = "4:50"},
           {.rate = {1, 1.1f, 1.2f, 1.3f, 1.5f, 2},
            .num = {1, 1, 1, 1, 2, 3},
            .hits = {0, 1, 1, 2, 2, 3},
            .size = {1.2f, 1.2f, 1.2f, 1.3f, 1.4f, 1.8f},
            .cool = {2.4f, 2.4f, 2.4f, 2.4f, 2.4f, 2.2f}},
           [](const sm_skills& s) {
               return text("抛出", s.bullet_num, "颗西瓜，落地炸开", s.bullet_damageTimes ? text("后再蹦", s.bullet_damageTimes, "次") : "", "，伤害",
                           percent(s.atkRate), s.starLv < super ? "%，越靠边越轻" : "%，靠边也一样疼，击败敌人可能恢复生命");
           });
    // The super form keeps the rate of 3 and waits longer, 1.8 seconds instead of 1.4, but throws
    // 10 instead of 5.
    active(all,
           {.typeId = 6005, .name = "爆竹", .icon = "🧨", .composeSkill = "7009", .prime_bullet_speed = 1, .bullet_speed = 9,
            .bullet_sustainTime = 1.2f, .repulse_distance = 1.4f, .unlock_order = 7},
           {.name = "开门红", .buffId = "1:40"},
           {.rate = {1.8f, 2, 2.3f, 2.6f, 3, 3},
            .num = {3, 3, 4, 4, 5, 10},
            .size = {1.8f, 1.9f, 2, 2.1f, 2.2f, 2.4f},
            .cool = {1.6f, 1.5f, 1.5f, 1.4f, 1.4f, 1.8f}},
           [](const sm_skills& s) {
               return s.starLv < super ? text("点着", s.bullet_num, "枚爆竹，碰到敌人就炸开，伤害", percent(s.atkRate), "%")
                                       : text("向四面八方射出", s.bullet_num, "枚爆竹，", perhaps(s), "点燃沿途的敌人，最后齐响，伤害", percent(s.atkRate), "%");
           });
}
