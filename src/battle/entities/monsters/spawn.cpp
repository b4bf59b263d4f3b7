/*
 * Turns a wanted monster into an entity: its values come from the table row and the hero it
 * chases, its looks from a prefab, and signs such as a shield or a fuse are attached to it. The
 * duel system makes its monsters with the same function, both those that were requested and the
 * pair that opens a duel.
 */
#include "battle/entities/monsters/spawn.hpp"

#include "battle/entities/world/effects.hpp"
#include "battle/places.hpp"
#include "battle/report.hpp"
#include "battle/tables.hpp"
#include "battle/templates.hpp"

Entity spawnMonster(World& world, const NewMonster& wanted) {
    const MonsterComponent& row = SharedStaticTool::monster(wanted.id);
    const sPlayerAttribute& foe = fight.side(wanted.chases);
    MonsterData monster;
    monster.monsterTypeID = wanted.id;
    monster.moveSpeed = row.GetSpeed();
    // Measured by the hero it chases: his level sets the hit points and, below, his hpMax the
    // damage. In a duel the same id can therefore differ between the sides.
    monster.hp = monster.maxHP = row.GetHp(foe.level);
    monster.damage = row.GetAtk(foe.hpMax);
    monster.chases = wanted.chases;
    monster.targetDir = normalized(foe.pos - wanted.at);
    monster.deleteTime = wanted.deleteTime ? wanted.deleteTime : row.monsterType == Runner ? 30.0f : 1800.0f;
    monster.initScale = row.GetScale();
    monster.bossBianshen = wanted.bossBianshen;
    monster.atkRange = row.atkRange;
    monster.monsterType = row.monsterType;
    monster.DropIds = {row.GetDropItems()};
    monster.shieldLayers = row.GetShieldLayers();
    monster.repulse_distance = row.repulse_distance;
    monster.death_repulse_distance = row.death_repulse_distance;
    monster.skillIds = row.skillIds;
    monster.waitTime = wanted.waitTime;
    monster.birthTime = wanted.birthTime;

    // Scale 0 hides it while it is being born. MonsterMoveSystem gives it initScale when birthTime
    // has run out.
    Transform at{.pos = wanted.at, .scale = wanted.birthTime > 0 ? 0 : monster.initScale};
    const Prefab& look = templates.numbered("monster_", row.monsterResID);
    Entity made = monster.monsterEntity = world.later().copy(look, at);
    float size = signSize(*look.find<Sheet>());
    if (monster.shieldLayers >= 1) monster.shieldEntity = attach(world, made, "huDunEntity", size);
    if (row.monsterType == SelfExploding) monster.fuseEntity = attach(world, made, "selfExplosionEntity", size);
    if (row.displayEffect != E_MonsterDisplayEffect::none) attach(world, made, "leiJia", size);
    // Comes after the signs, because monster has to carry their entities.
    world.later().add(made, monster);
    return made;
}

// A duel begins with one monster for each side, and every kill sends two more. It begins again after a bomb
// has killed them all.
void AIMonsterCreateSystem(World& world, float) {
    auto all = world.requests<AIMonsterCreateRequest>().take();
    bool nobody = fight.self().foes.empty() && fight.side(1).foes.empty();
    // A waiting request counts as monsters on their way, so the opening pair isn't sent on top of
    // it.
    if (all.empty() && nobody && fight.isFightStarted)
        for (int side : {0, 1}) sendMonsters(world, side, 1);
    for (const AIMonsterCreateRequest& sent : all) {
        // Sent monsters fight the other side: those from player 0 chase side 1, those from any
        // other player side 0.
        int chased = sent.playerID == 0;
        for (int i = 0; i < sent.count; i++)
            spawnMonster(world, {.id = sent.monsterID,
                                 .at = somewhereAround(fight.side(chased).pos, 2, 4),
                                 .waitTime = 1,
                                 .chases = chased});
    }
}
