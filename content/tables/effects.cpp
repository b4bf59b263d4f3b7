#include "content/tables/effects.hpp"

int effect(GameConfigData& all, const sm_predicate& row) {
    add(all.predicate, row.id, row);
    return row.id;
}

// What lingers after a hit or a kill.
void buffs(GameConfigData& all) {
    for (const sm_buff& buff : {
             sm_buff{.id = 1, .name = "灼烧", .attachTarget = "smallMonster,bigMonster", .actionType = "bleed",
                     .actionParam1 = 0.04f, .lifeTime = 3, .effectInterval = 0.5f, .displayType = "burning"},
             sm_buff{.id = 2, .name = "霜冻", .attachTarget = "smallMonster,bigMonster,boss", .actionType = "moderate",
                     .actionParam1 = 0.35f, .lifeTime = 2.5f, .displayType = "slowness"},
             // The same from a hero's star: it comes beside the one that his skill brings by chance.
             sm_buff{.id = 7, .name = "霜冻", .attachTarget = "smallMonster,bigMonster,boss", .actionType = "moderate",
                     .actionParam1 = 0.35f, .lifeTime = 2.5f, .displayType = "slowness"},
             sm_buff{.id = 3, .name = "麻痹", .attachTarget = "smallMonster,bigMonster", .actionType = "fixation",
                     .lifeTime = 1.2f, .displayType = "mabi"},
             sm_buff{.id = 6, .name = "流沙", .attachTarget = "smallMonster,bigMonster", .actionType = "attract",
                     .actionParam1 = 5, .actionParam2 = 1.6f},
             sm_buff{.id = 4, .name = "回灯", .attachTarget = "hero", .actionType = "regainHP", .actionParam1 = 0.02f,
                     .actionParam2 = 8},
             sm_buff{.id = 5, .name = "护体金光", .attachTarget = "hero", .actionType = "invincible", .lifeTime = 3},
         })
        add(all.buff, buff.id, buff);
}
