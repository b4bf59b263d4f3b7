#pragma once
// How a skill fires. Each emitter counts its skill down and makes its bullets, parked out of sight until their turn.
#include "battle/fight.hpp"
#include "battle/skills.hpp"
#include "battle/templates.hpp"

// Calls fire(skill, side) when the skill is ready. Nothing counts down while the game stands still, or a skill that was
// learnt during a level-up would fire in the pause.
template <class State, class Fire>
void emitter(World& world, float dt, Fire fire) {
    if (dt == 0) return;
    for (auto [self, skill] : world.each<State>()) {
        sPlayerAttribute& side = fight.side(skill.playerId);
        if (side.HP < 1) continue;
        bool heroesOwn = !skill.playerId && skill.skillData.typeId == fight.defaultSkillID;
        skill.skillCD -= dt;
        if (heroesOwn) fight.defaultSkillCD = skill.skillCD;
        if (skill.skillCD > 0) continue;
        skill.skillCD = skill.skillData.coolTime;
        if (heroesOwn) fight.defaultSkillMaxCD = skill.skillData.coolTime;
        fire(skill, side);
    }
}

sEcsSkillDamageInfo GetDamageInfo(const EcsSkillMo&, const sPlayerAttribute&);

// The values that all bullets take from their skill. The damage roll is the bullet's first draw.
Bullet bullet(const EcsSkillMo&, int playerId, const sPlayerAttribute&, int index);

// The id of the skill that the hero himself adds to this one, by his stars. Other heroes add none: 0.
inline int extraSkill(const EcsSkillMo& skill, const sPlayerAttribute& side) {
    return skill.extraHeroId == side.playerTypeID ? skill.extraSkillId[side.starLV] : 0;
}

Vec3 aimDirection(const sPlayerAttribute&);  // at the nearest monster, or anywhere
inline float aim(const sPlayerAttribute& side) { return angleOf(aimDirection(side)); }  // degrees
float spread(float base, int index, int count, float width);  // degrees of one of several around the base
inline void point(Bullet& bullet, float degrees) {
    bullet.angle = degrees;
    bullet.moveDir = directionOf(degrees);
}
inline Transform parked(const sPlayerAttribute& side) { return {.pos = {side.pos.x, side.pos.y, -100}, .scale = 0}; }
