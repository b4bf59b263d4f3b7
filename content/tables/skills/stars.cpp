#include "content/tables/skills/active.hpp"

void stars(GameConfigData& all) {
    active(all,
           {.typeId = 6017, .name = "霜星坠", .icon = "FrostStar", .composeSkill = "7006", .bullet_ejectInterval = 0.2f, .bullet_sustainTime = 1.2f,
            .repulse_distance = 0.3f, .buffId = "2:40", .extraSkillId = "60171001,60171001,60171002,60171002,60171003",
            .extraHeroId = 2, .unlock_order = 13, .unlock_acc_id_new = "1:3"},
           {.name = "星河尽霜", .buffId = "2:100"},
           {.rate = {1, 1.1f, 1.2f, 1.3f, 1.4f, 1.6f},
            .num = {1, 1, 2, 2, 3, 4},
            .hits = {1, 1, 1, 1, 1, 1},
            .size = {1.1f, 1.2f, 1.2f, 1.2f, 1.3f, 1.4f},
            .cool = {2.6f, 2.6f, 2.6f, 2.4f, 2.4f, 2.2f}},
           [](const sm_skills& s) {
               return text("坠下", s.bullet_num, "颗霜星，砸中并减速敌人，融化时再炸一次", s.starLv < super ? "" : "，身边还有回星相随", "，伤害",
                           percent(s.atkRate), "%。霜娘还会带来小霜星");
           });
    // The small stars that each one brings along for 霜娘, more with her star levels. Nobody can choose them.
    for (int level = 1; level <= 3; level++)
        add(all.skills, 60171000 + level,
            sm_skills{.id = 60171000 + level, .skillId = 60171000 + level, .typeId = 60171, .starLv = level, .supperLv = 99,
                      .name = "小霜星", .icon = "FrostStar", .skillType = 1, .desc = "霜星坠带来的小霜星", .atkRate = 0.5f,
                      .bullet_num = level, .bullet_size = 0.8f, .bullet_ejectInterval = 0.15f, .bullet_sustainTime = 0.8f,
                      .buffEffectTabel = "1,2,3,4,5,6,7,8", .unlock_acc_id_new = "4:0"});
}
