/*
 * Adds the ice cone as an active skill with its levels and breakthrough, and beside it a gust that
 * has a single level. The two are tied by id: the cone names the gust in extraSkillId, and the
 * gust is written straight into all.skills under that number.
 */
#include "content/tables/skills/active.hpp"

void cones(GameConfigData& all) {
    // The 4 in emit_number is the count of casts that brings 6013001. The description spells that
    // four out, so change both together, and keep the id equal to the row added below.
    active(all,
           {.typeId = 6012, .name = "玄冰锥", .icon = "IceAwls", .composeSkill = "7007", .prime_bullet_speed = 1, .bullet_speed = 9,
            .bullet_ejectInterval = 0.08f, .bullet_sustainTime = 1.2f, .repulse_distance = 0.6f, .buffId = "2:30",
            .extraSkillId = "6013001", .emit_number = "4", .unlock_order = 3},
           {.name = "霜河倾", .buffId = "2:80,11:60"},
           {.rate = {0.9f, 1, 1.15f, 1.3f, 1.5f, 1.9f},
            .num = {1, 1, 2, 2, 3, 4},
            .hits = {1, 2, 2, 3, 3, 4},
            .size = {1, 1, 1, 1.1f, 1.2f, 1.4f},
            .cool = {1.5f, 1.4f, 1.4f, 1.3f, 1.2f, 1.1f}},
           [](const sm_skills& s) {
               // The shards are left out at level 1, the one level with a single hit in the list.
               return text("射出", s.bullet_num, "枚冰锥，", perhaps(s), "拖慢", s.starLv < super ? "" : "并冻伤", "敌人", s.starLv == 1 ? "" : "，命中后碎成三片", "，伤害", percent(s.atkRate),
                           "%。每施放四次，引来一阵冰风");
           });
    // The gust that every fourth cast of the ice cone brings. Players can't choose it.
    add(all.skills, 6013001,
        {.id = 6013001, .skillId = 6013001, .typeId = 6013, .starLv = 1, .supperLv = 99, .name = "冰风", .icon = "🌬️",
         .skillType = 1, .desc = "玄冰锥带来的冰风", .atkRate = 0.8f, .bullet_num = 4, .bullet_size = 0.9f,
         .prime_bullet_speed = 1, .bullet_speed = 10, .bullet_ejectInterval = 0.05f, .bullet_sustainTime = 1,
         .bullet_damageTimes = 2, .buffId = "2:50", .buffEffectTabel = "1,2,3,4,5,6,7,8", .unlock_acc_id_new = "4:0"});
}
