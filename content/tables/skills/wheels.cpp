/*
 * Adds two active skills that circle the player and burn the bullets of small monsters: fire
 * wheels and fox fire. Both light enemies once they have broken through, which is where their
 * buffId is given. The fox fire also brings an explosion for one hero, whose rows are added in
 * staffs.cpp.
 */
#include "content/tables/skills/active.hpp"

void wheels(GameConfigData& all) {
    // The breakthrough brings the cooldown down to 4 seconds, the same as bullet_sustainTime, and
    // its words promise that the wheels never rest.
    active(all,
           {.typeId = 6008, .name = "风火轮", .icon = "FireWheel", .composeSkill = "7005", .prime_bullet_speed = 1, .bullet_speed = 200,
            .bullet_sustainTime = 4, .repulse_distance = 0.8f, .unlock_order = 4, .unlock_acc_id_new = "1:1"},
           {.name = "七曜火轮", .buffId = "1:100"},
           {.rate = {1.1f, 1.3f, 1.5f, 1.8f, 2.1f, 2.8f},
            .num = {2, 3, 3, 4, 5, 7},
            .size = {1, 1.05f, 1.15f, 1.25f, 1.35f, 1.6f},
            .cool = {6.6f, 6.4f, 6.2f, 6, 5.6f, 4}},
           [](const sm_skills& s) {
               return text(s.bullet_num, "只火轮绕身飞转，烧毁小怪的弹幕", s.starLv < super ? "" : "，点燃敌人，永不停歇", "，伤害", percent(s.atkRate), "%");
           });
    // The ids 6110001 to 6110005 belong to the explosion that staffs() adds for the wand, and hero
    // 6 is the same too. Renumbering it there breaks this reference.
    active(all,
           {.typeId = 6018, .name = "狐火", .icon = "FoxFire", .composeSkill = "7006", .prime_bullet_speed = 1, .bullet_speed = 240,
            .bullet_sustainTime = 5, .repulse_distance = 0.3f, .extraSkillId = "6110001,6110002,6110003,6110004,6110005",
            .extraHeroId = 6, .unlock_order = 20, .unlock_acc_id_new = "1:9"},
           {.name = "九尾天火", .buffId = "1:100"},
           {.rate = {1.2f, 1.4f, 1.65f, 1.9f, 2.2f, 3},
            .num = {3, 4, 5, 6, 7, 9},
            .size = {1, 1.1f, 1.2f, 1.4f, 1.6f, 2.5f},
            .cool = {8, 7.8f, 7.6f, 7.4f, 7.2f, 4.5f}},
           [](const sm_skills& s) {
               // The final burst is told only below the breakthrough; after it, setting enemies
               // alight takes its place.
               return text(s.bullet_num, "朵狐火盘旋，烧毁小怪的弹幕", s.starLv < super ? "，最后爆开" : "，点燃敌人", "，伤害", percent(s.atkRate),
                           "%。老烟斗使出时，命中即炸");
           });
}
