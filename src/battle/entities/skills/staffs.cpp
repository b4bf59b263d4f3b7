#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

// In the hands of its own hero the super staff strikes heavily after so many sweeps, the sooner the more stars he has.
static void heavyStrike(World& world, SkillJGBMo& skill, const sPlayerAttribute& side) {
    const EcsSkillMo& data = skill.skillData;
    int added = extraSkill(data, side);
    if (!added || skill.skillCount < data.emit_number[side.starLV]) return;
    skill.skillCount = 0;
    const EcsSkillMo* strike = SharedStaticTool::skill(added);
    for (int i = 0; strike && i < strike->bullet_num; i++)
        world.later().copy(templates["JinGuBang99Entity"],
                           SkillJGB99ComponentData{bullet(*strike, skill.playerId, side, i)}, parked(side));
}

// Several staffs sweep one after another: of hits at the same moment a monster takes only one.
void CreateSkillJGBSystem(World& world, float dt) {
    emitter<SkillJGBMo>(world, dt, [&](auto& skill, sPlayerAttribute& side) {
        const EcsSkillMo& data = skill.skillData;
        bool super = data.super();
        skill.skillCount += data.bullet_num;
        if (super) heavyStrike(world, skill, side);
        for (int i = 0; i < data.bullet_num; i++)
            world.later().copy(templates[super ? "RuYiJinGuBangEntity" : "JinGuBangEntity"],
                               SkillJGBComponentData{bullet(data, skill.playerId, side, i)}, parked(side));
    });
}

void CreateMoZhangSystem(World& world, float dt) {
    emitter<SkillMoZhangMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        const EcsSkillMo& data = skill.skillData;
        const Prefab& look = templates[data.super() ? "MoZhangLV6Entity" : "MoZhangEntity"];
        for (int i = 0; i < data.bullet_num; i++) {
            MoZhangData bolt{bullet(data, skill.playerId, hero, i)};
            bolt.extraSkill = extraSkill(data, hero);
            world.later().copy(look, bolt, parked(hero));
        }
    });
}
