#include <limits>

#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/roles.hpp"
#include "battle/places.hpp"
#include "battle/systems.hpp"

void PlayerMoveSystem(World& world, float dt) {
    if (dt == 0 || !fight.canMove) return;
    sPlayerAttribute& hero = fight.self();
    for (auto [self, at, look, animation] : world.each<Transform, Sheet, RoleAnimationData, PlayerData>()) {
        auto become = [&, &animation = animation](eRoleState state, const RoleAnimationData& row) {
            if (std::exchange(hero.roleState, state) != state) animation = row;
        };
        if (hero.HP <= 0) {
            become(Dead, rows::falling);
            continue;
        }
        Vec3 stick = fight.joystickInput;
        if (stick) {
            hero.lastInputDir = stick;
            become(Move, rows::moving);
        } else {
            become(Idle, rows::waiting);
        }
        walk(at, look, stick, hero.MoveSpeed * dt);
        Vec3 inside = GetSceenInPos(at.pos, 0);
        standAt(at, inside.x, inside.y);
        hero.pos = at.pos;
        hero.inputDir = stick;
    }
}

// Kept when no monster is left: skills then go on along the last direction.
void PlayerNearMonsterSystem(World& world, float) {
    sPlayerAttribute& hero = fight.self();
    if (hero.HP < 1) return;
    const MonsterData* nearest = nullptr;
    float least = 999;
    for (auto [self, monster] : world.each<MonsterData, BuleCampData>()) {
        float away = distance(hero.pos, monster.pos);
        if (away < least) least = away, nearest = &monster;
    }
    if (nearest) hero.nearMonsterInfo = {normalized(nearest->pos - hero.pos), least, nearest->monsterEntity, *nearest};
}
