// Rings, drills and crescents start on the hero. None of them aims.
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "engine/core/random.hpp"

void castRings(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        SkillQKQComponentData ring{bullet(data, hero, i)};
        point(ring, 0);
        world.later().copy(templates[data.super() ? "QianKunQuanLV6Entity" : "QianKunQuanEntity"], ring, parked(hero));
    }
}

void castCrescents(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        SkillXYFWComponentData crescent{bullet(data, hero, i)};
        point(crescent, 45);
        crescent.moveDir = {0.5f, 0.5f, 0};  // slower than what the super one sheds
        if (data.super())
            world.later().copy(templates["XinYueFeiWuSuperEntity"], SkillXYFWSuperComponentData{crescent},
                               parked(hero));
        else
            world.later().copy(templates["XinYueFeiWuEntity"], crescent, parked(hero));
    }
}

// The blades of the super drill are made once, and stay.
void castDrills(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    if (skill.count > 0) return;
    for (int i = 0; i < data.bullet_num; i++) {
        Bullet made = bullet(data, hero, i);
        point(made, battleRandom.fraction() * 360);
        if (data.super())
            world.later().copy(templates["HongLianChanXinJianEntity"], SkillHLZXJComponentData{made}, parked(hero));
        else
            world.later().copy(templates["ZuanXinDingEntity"], SkillZXDComponentData{made}, parked(hero));
    }
    skill.count = data.super();
}

// They take up whatever their skill gains, also while a choice of skills is open.
void DrillBladeSystem(World& world, float) {
    for (const SkillState& skill : fight.skills) {
        if (skill.data.typeId != ZuanXinDing) continue;
        for (auto [self, blade] : world.each<SkillHLZXJComponentData>()) {
            if (blade.playerID != skill.playerID) continue;
            Bullet now = bullet(skill.data, fight.side(skill.playerID), 0);  // draws nothing
            now.bMove = blade.bMove, now.delayTime = blade.delayTime;
            static_cast<Bullet&>(blade) = now;
        }
    }
}
