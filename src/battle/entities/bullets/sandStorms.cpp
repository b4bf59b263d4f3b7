// Sand storms wander from one monster's place to another's. What they catch they can pull along.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

// No target is chosen here. Each storm picks one in rises, when its delay is over.
void castSandStorms(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        Storm storm{bullet(data, hero, i)};
        storm.hitBoxDelay = data.hitBoxDelay;
        if (!data.super())
            launch(world, "LiuShaManTianEntity", LSMTComponentData{storm});
        else
            launch(world, "LiuShaManTianSuperEntity", LSMTSuperComponentData{storm});
    }
}

// --- What it throws ---

namespace {
// True as long as the storm had not started before this step, the starting step included, so
// callers skip the rest and it roams from the next step on. The nearest monster is read at the
// start, not at the cast.
bool rises(Transform& at, Storm& storm, float dt, Vec3 from) {
    if (storm.bMove) return false;
    const sNearPositionInfo& nearest = owner(storm).nearMonsterInfo;
    if (starts(at, storm, dt, from)) storm.targetMonsterData = nearest.entity, storm.targetPoint = nearest.pos;
    return true;
}

// It never follows: it goes where the monster stood, and there chooses another one.
void roam(Transform& at, Storm& storm, float dt) {
    // Exactly on the point there is no direction to take, so the storm keeps its last one.
    if (Vec3 way = normalized(storm.targetPoint - at.pos)) storm.moveDir = way;
    fly(at, storm, dt);
    // A storm that started without a monster doesn't wait to arrive, but looks for one in every
    // step.
    if (storm.targetMonsterData && distance(at.pos, storm.targetPoint) > 0.2f) return;
    const Foe* next = randomFoe(owner(storm));
    // A refused pick leaves the old point in place, and the next step draws again. With a single
    // monster left, the storm therefore stays about the place where that one stood.
    if (!next || next->entity == storm.targetMonsterData || !owner(storm).view.InScreen(next->pos)) return;
    storm.targetMonsterData = next->entity, storm.targetPoint = next->pos;
}

// Hits each monster that enters, and in each interval one that stays inside. True in the step of its first hit.
bool rage(World& world, Entity self, Storm& storm, float dt) {
    int before = storm.bullet_damageCount;
    storm.timer += dt;
    for (const Contact& touch : world.contacts(self)) {
        if (!touch.entered && storm.timer < storm.hitBoxDelay) continue;
        // The timer is shared by all that stay inside. With a delay of 0.5, the first one found
        // when it is due takes the hit and sets it to 0, and the others wait for another interval.
        // Entering monsters neither need nor reset it.
        if (!touch.entered) storm.timer = 0;
        storm.bullet_damageCount++;
        hit(world, touch.other, storm, {LiuShaManTian, EffectCommon, self, storm.scale});
    }
    // The count only rises, so this is true at most once for a storm, even if several monsters
    // enter together.
    return before == 0 && storm.bullet_damageCount > 0;
}

Storm piece(const Storm& storm, Vec3 here) {
    Storm made = restarted(storm, here);
    // Without this the new storm would take over the time that the old one had already gathered.
    made.timer = 0;
    return made;
}

// The small storm gets half the time that piece gives it, 8 seconds becoming 4, and a reduced
// damage. It chooses its own target when it rises.
void throwOff(World& world, const Transform& at, const Storm& storm) {
    LSMTXiaoComponentData small{piece(storm, at.pos)};
    small.liveTime *= 0.5f;
    small.damageInfo = small.damageInfo.part(0.3f);
    launch(world, "LiuShaManTianXiaoEntity", small, at.pos);
}
}  // namespace

void LiuShaManTianSystem(World& world, float dt) {
    for (auto [self, at, storm] : world.each<Transform, LSMTComponentData>()) {
        if (rises(at, storm, dt, owner(storm).pos)) continue;
        roam(at, storm, dt);
        if (ends(world, self, storm, dt)) continue;
        // rage has to stand on the left: it deals the damage, and behind the level check storms up
        // to level 3 would hurt nothing.
        if (rage(world, self, storm, dt) && storm.skillLV > 3) throwOff(world, at, storm);
    }
}

// Starts where it was thrown off, and ignores what rage returns, so small storms don't throw off
// others.
void LiuShaManTianXiaoSystem(World& world, float dt) {
    for (auto [self, at, storm] : world.each<Transform, LSMTXiaoComponentData>()) {
        if (rises(at, storm, dt, storm.createPos)) continue;
        roam(at, storm, dt);
        if (!ends(world, self, storm, dt)) rage(world, self, storm, dt);
    }
}

// The super storm stands still for a while where its way ends.
void LiuShaManTianSuperSystem(World& world, float dt) {
    for (auto [self, at, storm] : world.each<Transform, LSMTSuperComponentData>()) {
        if (rises(at, storm, dt, owner(storm).pos)) continue;
        // There is no continue here: in the step in which it goes off, the storm still moves and
        // hurts. What it leaves stands where it was before that move. Super storms throw off a
        // small one at any level.
        if (goesOff(world, self, storm, dt)) {
            LSMTSuper2ComponentData rest{piece(storm, at.pos)};
            rest.liveTime = 6;
            launch(world, "LiuShaManTianSuper2Entity", rest, at.pos);
        }
        roam(at, storm, dt);
        if (rage(world, self, storm, dt)) throwOff(world, at, storm);
    }
}

// It calls neither rises nor roam, so it needs no target and stays in place. The result of ends is
// ignored, which lets its last step still hurt.
void LiuShaManTianSuper2System(World& world, float dt) {
    for (auto [self, at, storm] : world.each<Transform, LSMTSuper2ComponentData>()) {
        if (waits(at, storm, dt, storm.createPos)) continue;
        ends(world, self, storm, dt);
        rage(world, self, storm, dt);
    }
}
