// Wood boxes: monsters of one hit point that hold something.
#include "battle/places.hpp"
#include "battle/templates.hpp"

static void putBox(World& world, Vec3 at, int dropId) {
    MonsterData monster;
    monster.monsterTypeID = monster.monsterType = WoodBoxMonster;
    monster.hp = monster.maxHP = 1;
    monster.DropId = dropId;
    monster.monsterEntity = world.later().copy(templates["woodBoxEntity"], Transform{.pos = at});
    world.later().add(monster.monsterEntity, monster);
}

void WoodBoxSpawnerSystem(World& world, float) {
    auto boxes = world.requests<WoodBoxWave>().take();
    if (mode(E_FightModel::WorldBoss) || mode(E_FightModel::PvP)) return;
    for (const WoodBoxWave& box : boxes) putBox(world, GetSeenOutBoxPos(fight.self().pos), box.dropId);
    for (auto [self, box] : world.each<SecretBox>()) {
        constexpr float near = 12;  // still out of sight. If it appeared earlier, skills would aim at it all the time
        Vec3 at{box.PosX, box.PosY, 0};
        if (distance(at, fight.self().pos) > near) continue;
        putBox(world, at, box.sboxId);
        world.later().destroy(self);
    }
}
