/*
 * Fills the tables with predicates and with the buffs that run for a while. buffs() first stores
 * two predicates through effect() and keeps the ids it returns; the two hero buffs at the end of
 * its list carry these ids as their parameter, so the size of the bonus stands in the predicate
 * and its duration in the buff. The other buffs hold their numbers themselves. The equipment and
 * gate tables store their predicates through effect() too.
 */
#include "content/tables/effects.hpp"

// The row must come with its id already set, since nothing is numbered here. Because the id is
// returned, a caller can store a predicate in the middle of building the row that refers to it.
int effect(GameConfigData& all, const sm_predicate& row) {
    add(all.predicate, row.id, row);
    return row.id;
}

// What lasts for a while after a hit or a kill.
void buffs(GameConfigData& all) {
    // The effects of the last two buffs.
    int quick = effect(all, {.id = 230001, .desc = "移动速度提高20%", .attachTarget = "hero", .actionType = "mulMoveSpeed",
                             .actionParam1 = "0", .actionParam2 = "0.2"});
    // Both ids pass through a float parameter below. A float holds every whole number up to
    // 16777216 exactly, so 230001 and 230002 stay apart.
    int angry = effect(all, {.id = 230002, .desc = "伤害提高20%", .attachTarget = "hero", .actionType = "mulDamage", .actionParam1 = "0.2"});
    // The equipment sets name buffs 12 and 13 in text parameters, so the compiler won't notice if
    // an id changes here.
    for (const sm_buff& buff : {
             sm_buff{.id = 1, .name = "灼烧", .attachTarget = "smallMonster,bigMonster", .actionType = "bleed",
                     .actionParam1 = 0.04f, .lifeTime = 3, .effectInterval = 0.5f, .displayType = "burning"},
             sm_buff{.id = 2, .name = "霜冻", .attachTarget = "smallMonster,bigMonster,boss", .actionType = "moderate",
                     .actionParam1 = 0.35f, .lifeTime = 2.5f, .displayType = "slowness"},
             // The same once more, for a hero's star: it is certain, while buff 2 comes by chance.
             sm_buff{.id = 7, .name = "霜冻", .attachTarget = "smallMonster,bigMonster,boss", .actionType = "moderate",
                     .actionParam1 = 0.35f, .lifeTime = 2.5f, .displayType = "slowness"},
             sm_buff{.id = 3, .name = "麻痹", .attachTarget = "smallMonster,bigMonster", .actionType = "fixation",
                     .lifeTime = 1.2f, .displayType = "mabi"},
             sm_buff{.id = 8, .name = "冰封", .attachTarget = "smallMonster,bigMonster", .actionType = "fixation",
                     .lifeTime = 1.5f, .displayType = "frozen"},
             sm_buff{.id = 9, .name = "晕眩", .attachTarget = "smallMonster,bigMonster", .actionType = "fixation",
                     .lifeTime = 1, .displayType = "stun"},
             sm_buff{.id = 10, .name = "流血", .attachTarget = "smallMonster,bigMonster", .actionType = "bleed",
                     .actionParam1 = 0.05f, .lifeTime = 3, .effectInterval = 0.5f, .displayType = "bleeding"},
             sm_buff{.id = 11, .name = "冻伤", .attachTarget = "smallMonster,bigMonster", .actionType = "bleed",
                     .actionParam1 = 0.04f, .lifeTime = 3, .effectInterval = 0.5f, .displayType = "frostbittenBleeding"},
             sm_buff{.id = 6, .name = "流沙", .attachTarget = "smallMonster,bigMonster", .actionType = "attract",
                     .actionParam1 = 5, .actionParam2 = 1.6f},
             sm_buff{.id = 4, .name = "回灯", .attachTarget = "hero", .actionType = "regainHP", .actionParam1 = 0.02f,
                     .actionParam2 = 8},
             sm_buff{.id = 5, .name = "护体金光", .attachTarget = "hero", .actionType = "invincible", .lifeTime = 3},
             sm_buff{.id = 12, .name = "疾风", .attachTarget = "hero", .actionType = "variable", .actionParam1 = float(quick),
                     .lifeTime = 3},
             sm_buff{.id = 13, .name = "怒火", .attachTarget = "hero", .actionType = "variable", .actionParam1 = float(angry),
                     .lifeTime = 5},
         })
        add(all.buff, buff.id, buff);
}
