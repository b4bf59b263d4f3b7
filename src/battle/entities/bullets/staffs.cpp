#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

// With its own hero the super staff strikes heavily after some sweeps. The more stars he has, the fewer it needs.
static void heavyStrike(World& world, SkillState& skill, const sPlayerAttribute& side) {
    const EcsSkillMo& data = skill.data;
    int added = extraSkill(data, side);
    if (!added || skill.count < data.emit_number[side.Starlvl]) return;
    skill.count = 0;
    const EcsSkillMo* strike = side.extraSkills.find(added);
    for (int i = 0; strike && i < strike->bullet_num; i++)
        launch(world, "JinGuBang99Entity", SkillJGB99ComponentData{bullet(*strike, side, i)});
}

// Several staffs sweep one after another: of hits at the same moment a monster takes only one.
void castStaffs(World& world, SkillState& skill, const sPlayerAttribute& side) {
    const EcsSkillMo& data = skill.data;
    bool super = data.super();
    skill.count += data.bullet_num;
    if (super) heavyStrike(world, skill, side);
    for (int i = 0; i < data.bullet_num; i++)
        launch(world, super ? "RuYiJinGuBangEntity" : "JinGuBangEntity", SkillJGBComponentData{bullet(data, side, i)});
}

void castMagicBolts(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    if (hero.foes.empty()) return;
    const char* look = data.super() ? "MoZhangLV6Entity" : "MoZhangEntity";
    for (int i = 0; i < data.bullet_num; i++) {
        MoZhangData bolt{bullet(data, hero, i)};
        bolt.extraSkill = extraSkill(data, hero);
        bolt.angle = spread(0, i, data.bullet_num, 5);  // a volley leaves as a fan
        launch(world, look, bolt);
    }
}

// --- What it throws ---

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

// The magic bolt flies to where the nearest monster stands when its turn comes. Without a monster it isn't fired.
void MoZhangSystem(World& world, float dt) {
    for (auto [self, at, bolt] : world.each<Transform, MoZhangData>()) {
        if (!bolt.bMove) {
            if (owner(bolt).foes.empty())
                world.later().destroy(self);
            else if (starts(at, bolt, dt, owner(bolt).pos))
                point(at, bolt, aim(owner(bolt)) + bolt.angle), bolt.targetPos = owner(bolt).nearMonsterInfo.pos;
            continue;
        }
        constexpr float turnSpeed = 50;
        bolt.isLockTarget &= distance(at.pos, bolt.targetPos) >= 1;
        if (bolt.isLockTarget) {
            turnTowards(at, bolt.targetPos, turnSpeed * dt);
            point(bolt, at.turn);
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
