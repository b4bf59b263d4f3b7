// The skill cycle of a monster that has reached the hero: it casts a skill in waves, rests while walking on, and
// chooses the next.
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/roles.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/systems.hpp"
#include "battle/templates.hpp"
#include "engine/core/random.hpp"

namespace {
// The ids fill their places from the first on.
void choose(MonsterData& monster, MonsterBehaviorData& acting) {
    monster.skillCount = 0;
    for (int id : monster.skillIds) monster.skillCount += id > 0;
    acting.ecsMonsterSkill = SharedStaticTool::monsterSkill(monster.skillIds[battleRandom.below(monster.skillCount)]);
    acting.subEcsMonsterSkill = SharedStaticTool::monsterSkill(acting.ecsMonsterSkill.subSkill);
    acting.waveCD = acting.ecsMonsterSkill.waveInterval;
    acting.waveCount = acting.ecsMonsterSkill.waves;
}

// True when it is time for a cast.
bool ready(Transform& at, Sheet& look, MonsterData& monster, MonsterBehaviorData& acting, float dt) {
    if (acting.ecsMonsterSkill.skillId <= 0) choose(monster, acting);
    if (monster.waitTime > 0 || monster.skilling || (acting.waveCD -= dt) > 0) return false;
    if (acting.waveCount >= 1) {
        acting.waveCount--;
        acting.waveCD = acting.ecsMonsterSkill.waveInterval;
    } else {
        if ((acting.curCD -= dt) > 0) {
            walk(at, look, normalized(fight.self().pos - at.pos), monster.moveSpeed * dt);
            monster.pos = at.pos;
            return false;
        }
        choose(monster, acting);
        acting.waveCount--;
    }
    acting.curCD = acting.ecsMonsterSkill.coolTime;
    return true;
}

void cast(World& world, const Transform& at, const MonsterData& monster, const MonsterBehaviorData& acting) {
    const EcsMonsterSkill& skill = acting.ecsMonsterSkill;
    if (skill.skillType == 1)
        CreateBulletSKill(world, skill, at.pos,
                          aimAngle(at.pos, fight.self().pos) + float(acting.waveCount * skill.waveAngle),
                          int(skill.atkRate * float(monster.damage)), true);
}
}  // namespace

void MonsterBehaviorSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, look, monster, acting] : world.each<Transform, Sheet, MonsterData, MonsterBehaviorData>()) {
        if (monster.hp < 1 || monster.isDie || !ready(at, look, monster, acting, dt)) continue;
        cast(world, at, monster, acting);
        if (monster.monsterType != CastAndVanish) continue;
        world.later().copy(templates["MonsterXiaoShi"], EffectDeletData{1}, Transform{.pos = at.pos});
        world.later().add(self, MonsterDieData{.noDieAnimation = true});
    }
}
