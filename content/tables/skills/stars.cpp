/*
 * Adds the falling frost stars as an active skill, and the small stars that they bring when one
 * hero casts them.
 */
#include "content/tables/skills/active.hpp"

void stars(GameConfigData& all) {
    active(all,
           {.typeId = 6017, .name = "霜星坠", .icon = "FrostStar", .composeSkill = "7006", .bullet_ejectInterval = 0.2f, .bullet_sustainTime = 1.2f,
            .repulse_distance = 0.3f, .buffId = "2:40", .extraSkillId = "6117001,6117002,6117003,6117004,6117005",
            .extraHeroId = 2, .unlock_order = 9, .unlock_acc_id_new = "1:3"},
           {.name = "星河尽霜", .buffId = "2:100,8:30"},
           {.rate = {1, 1.15f, 1.3f, 1.45f, 1.6f, 1.7f},
            .num = {1, 1, 2, 2, 3, 4},
            .size = {1.1f, 1.2f, 1.2f, 1.2f, 1.3f, 1.4f},
            .cool = {2.6f, 2.6f, 2.6f, 2.4f, 2.4f, 2.2f}},
           [](const sm_skills& s) {
               // bullet_num counts just the first stars. After the breakthrough it is 4, and with
               // the two that each brings down, 12 fall in all; that two is fixed wording.
               return text("坠下", s.bullet_num, s.starLv < super ? "颗霜星，" : "颗霜星，每颗再引落两颗，", perhaps(s), "拖慢敌人", s.starLv < super ? "" : "，冻住其中一些", "，融化时再炸，伤害", percent(s.atkRate),
                           "%。霜娘使出时，另有小霜星");
           });
    // Weaker copies for the hero of extraHeroId: a rate of 0.4 against 1 for the skill's first
    // level. The typeId must fit the ids 6117001 to 6117005 above.
    added(all, {.typeId = 6117, .name = "小霜星", .icon = "FrostStar", .desc = "霜娘的霜星带来的小霜星", .atkRate = 0.4f, .bullet_num = 1,
                .bullet_size = 0.8f, .bullet_ejectInterval = 0.2f, .bullet_sustainTime = 0.8f});
}
