#pragma once
// How a skill fires: its emitter makes the bullets, which wait out of sight for their turn.
#include "battle/fight.hpp"
#include "battle/skills.hpp"

// A skill that the side has already keeps its cooldown and count.
void learn(int playerID, const EcsSkillMo&);

sEcsSkillDamageInfo GetDamageInfo(const EcsSkillMo&, const sPlayerAttribute&);

// The values that all bullets take from their skill. The damage roll is the bullet's first draw.
Bullet bullet(const EcsSkillMo&, const sPlayerAttribute&, int index);

// The id of the skill that a hero adds to his own one, by his stars: 0 when this isn't his own, and -1 while his stars
// add none, which is seen but hurts nobody.
inline int extraSkill(const EcsSkillMo& skill, const sPlayerAttribute& side) {
    int added = skill.extraSkillId[side.Starlvl];
    return skill.extraHeroId != side.typeID ? 0 : added ? added : -1;
}

Vec3 aimDirection(const sPlayerAttribute&);  // at the nearest monster, or anywhere
inline float aim(const sPlayerAttribute& side) { return angleOf(aimDirection(side)); }  // degrees
float spread(float base, int index, int count, float width);  // the direction of one bullet of a fan, in degrees
inline void point(Bullet& bullet, float degrees) {
    bullet.angle = degrees;
    bullet.moveDir = directionOf(degrees);
}
inline void point(Transform& at, Bullet& bullet, float degrees) {  // one that is seen already: its picture turns along
    point(bullet, at.turn = degrees);
}
