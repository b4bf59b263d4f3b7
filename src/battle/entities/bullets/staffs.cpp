#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/entities/world/effects.hpp"

// The golden staff sweeps along with its owner, but strikes only in its first moment.
void SkillJGBSystem(World& world, float dt) {
    for (auto [self, at, staff] : world.each<Transform, SkillJGBComponentData>()) {
        const sPlayerAttribute& hero = owner(staff);
        if (!staff.bMove) {
            if (starts(at, staff, dt, hero.pos)) at.turn = hero.lastInputDir ? angleOf(hero.lastInputDir) : 90;
            continue;
        }
        ends(world, self, staff, dt);  // its last step still hits
        at.pos = hero.pos;
        if ((staff.elapsedTime += dt) > 0.05f) continue;
        hitEntered(world, self, staff, {JinGuBang, JinGuBangEffect});
    }
}

// The heavy strike comes down on the nearest monster. Its blast counts as lightning.
void SkillJGB99System(World& world, float dt) {
    for (auto [self, at, strike] : world.each<Transform, SkillJGB99ComponentData>()) {
        if (waits(at, strike, dt, owner(strike).nearMonsterInfo.pos)) continue;
        strike.bombDelayTime += dt;
        if (strike.bombDelayTime >= 0.21f && !std::exchange(strike.isBomb, true))
            explode(world, "JinGuBang99BoomEntity", blast(strike, ShanDian), at.pos, strike.liveTime);
        ends(world, self, strike, dt);
    }
}

// The magic bolt flies to where the nearest monster stands when its turn comes. Without any monster it is spared.
void MoZhangSystem(World& world, float dt) {
    for (auto [self, at, bolt] : world.each<Transform, MoZhangData>()) {
        if (!bolt.bMove) {
            if (owner(bolt).foes.empty())
                world.later().destroy(self);
            else if (starts(at, bolt, dt, owner(bolt).pos))
                point(bolt, aim(owner(bolt)));
            continue;
        }
        fly(at, bolt, dt);
        if (ends(world, self, bolt, dt)) continue;
        for (Entity monster : entered(world, self)) {
            addedBlast(world, at, bolt, bolt.extraSkill);
            hit(world, monster, bolt, {MoZhang});
            if (--bolt.bullet_damageTimes <= 0) world.later().destroy(self);
        }
    }
}
