#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/systems.hpp"

// All bombs of a cast come down where the nearest monster stands now; their hops part them.
void CreateXiGuaZhaDanSystem(World& world, float dt) {
    emitter<SkillXiGuaZhaDanMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        const EcsSkillMo& data = skill.skillData;
        bool super = data.starLv >= data.supperLv;
        for (int i = 0; i < data.bullet_num; i++) {
            XGZDComponentData bomb{bullet(data, skill.playerId, hero, i)};
            bomb.targetPoint = hero.nearMonsterInfo.monsterData.pos;
            bomb.super = super;
            world.later().copy(templates[super ? "XiGuaZhaDanSuperEntity" : "XiGuaZhaDanEntity"], bomb, parked(hero));
        }
    });
}
