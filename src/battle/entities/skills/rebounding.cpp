// Rings, drills and crescents start on the hero. None of them aims.
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "engine/core/random.hpp"

void CreateSkilllQKQSystem(World& world, float dt) {
    emitter<SkillQianKunQuanMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        const EcsSkillMo& data = skill.skillData;
        for (int i = 0; i < data.bullet_num; i++) {
            SkillQKQComponentData ring{bullet(data, skill.playerId, hero, i)};
            point(ring, 0);
            world.later().copy(templates[data.super() ? "QianKunQuanLV6Entity" : "QianKunQuanEntity"], ring,
                               parked(hero));
        }
    });
}

void CreateXYFWSystem(World& world, float dt) {
    emitter<SkillXinYueFeiWuMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        const EcsSkillMo& data = skill.skillData;
        for (int i = 0; i < data.bullet_num; i++) {
            SkillXYFWComponentData crescent{bullet(data, skill.playerId, hero, i)};
            point(crescent, 45);
            crescent.moveDir = {0.5f, 0.5f, 0};  // slower than what the super one sheds
            if (data.super())
                world.later().copy(templates["XinYueFeiWuSuperEntity"], SkillXYFWSuperComponentData{crescent},
                                   parked(hero));
            else
                world.later().copy(templates["XinYueFeiWuEntity"], crescent, parked(hero));
        }
    });
}

// The blades of the super drill are made once. They stay, and take up whatever the skill gains.
void CreateZXDSystem(World& world, float dt) {
    emitter<SkillZuanXinDingMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        const EcsSkillMo& data = skill.skillData;
        if (skill.skillCount > 0) return;
        for (int i = 0; i < data.bullet_num; i++) {
            Bullet made = bullet(data, skill.playerId, hero, i);
            point(made, battleRandom.fraction() * 360);
            if (data.super())
                world.later().copy(templates["HongLianChanXinJianEntity"], SkillHLZXJComponentData{made}, parked(hero));
            else
                world.later().copy(templates["ZuanXinDingEntity"], SkillZXDComponentData{made}, parked(hero));
        }
        skill.skillCount = data.super();
    });
    for (auto [owned, skill] : world.each<SkillZuanXinDingMo>())
        for (auto [self, blade] : world.each<SkillHLZXJComponentData>()) {
            if (blade.playerID != skill.playerId) continue;
            Bullet now = bullet(skill.skillData, skill.playerId, fight.side(skill.playerId), 0);  // draws nothing
            now.bMove = blade.bMove, now.delayTime = blade.delayTime;
            static_cast<Bullet&>(blade) = now;
        }
}
