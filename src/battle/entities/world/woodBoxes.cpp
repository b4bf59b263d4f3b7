// Wood boxes: monsters of one hit point that hold something.
#include "battle/places.hpp"
#include "battle/templates.hpp"

void WoodBoxSpawnerSystem(World& world, float) {
    if (!fight.map.mapType) return;
    auto boxes = world.requests<WoodBoxWave>().take();
    if (mode(E_FightModel::WorldBoss) || mode(E_FightModel::PvP)) return;
    for (const WoodBoxWave& box : boxes) {
        Vec3 at = GetSeenOutBoxPos(fight.self().pos);
        MonsterData monster;
        monster.monsterTypeID = monster.monsterType = WoodBoxMonster;
        monster.hp = monster.maxHP = 1;
        monster.DropId = box.dropId;
        monster.monsterEntity = world.later().copy(templates["woodBoxEntity"], Transform{.pos = at});
        world.later().add(monster.monsterEntity, monster);
    }
}
