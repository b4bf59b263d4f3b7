#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"

// In the hands of its own hero the super staff strikes heavily after so many sweeps, the sooner the more stars he has.
static void heavyStrike(World& world, SkillState& skill, const sPlayerAttribute& side) {
    const EcsSkillMo& data = skill.data;
    int added = extraSkill(data, side);
    if (!added || skill.count < data.emit_number[side.Starlvl]) return;
    skill.count = 0;
    const EcsSkillMo* strike = side.extraSkills.find(added);
    for (int i = 0; strike && i < strike->bullet_num; i++)
        world.later().copy(templates["JinGuBang99Entity"], SkillJGB99ComponentData{bullet(*strike, side, i)},
                           parked(side));
}

// Several staffs sweep one after another: of hits at the same moment a monster takes only one.
void castStaffs(World& world, SkillState& skill, const sPlayerAttribute& side) {
    const EcsSkillMo& data = skill.data;
    bool super = data.super();
    skill.count += data.bullet_num;
    if (super) heavyStrike(world, skill, side);
    for (int i = 0; i < data.bullet_num; i++)
        world.later().copy(templates[super ? "RuYiJinGuBangEntity" : "JinGuBangEntity"],
                           SkillJGBComponentData{bullet(data, side, i)}, parked(side));
}

void castMagicBolts(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    const Prefab& look = templates[data.super() ? "MoZhangLV6Entity" : "MoZhangEntity"];
    for (int i = 0; i < data.bullet_num; i++) {
        MoZhangData bolt{bullet(data, hero, i)};
        bolt.extraSkill = extraSkill(data, hero);
        world.later().copy(look, bolt, parked(hero));
    }
}
