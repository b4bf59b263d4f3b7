// Rings, drills and crescents start on the hero and don't aim: from edge to edge of the screen until their time is up.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "foundation/random.hpp"

void castRings(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        SkillQKQComponentData ring{bullet(data, hero, i)};
        point(ring, 0);
        launch(world, data.super() ? "QianKunQuanLV6Entity" : "QianKunQuanEntity", ring);
    }
}

void castCrescents(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        SkillXYFWComponentData crescent{bullet(data, hero, i)};
        point(crescent, 45);
        crescent.moveDir = {0.5f, 0.5f, 0};  // slower than what the super one sheds
        if (data.super())
            launch(world, "XinYueFeiWuSuperEntity", SkillXYFWSuperComponentData{crescent});
        else
            launch(world, "XinYueFeiWuEntity", crescent);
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
            launch(world, "HongLianChanXinJianEntity", SkillHLZXJComponentData{made});
        else
            launch(world, "ZuanXinDingEntity", SkillZXDComponentData{made});
    }
    skill.count = data.super();
}

// The blades follow all changes of their skill, also while a choice of skills is open.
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

// --- What it throws ---

// True when its contacts count: in its last step too.
static bool rebounds(World& world, Entity self, Transform& at, Bullet& bullet, float dt) {
    if (waits(at, bullet, dt, owner(bullet).pos)) return false;
    rebound(at, bullet, dt);
    ends(world, self, bullet, dt);
    return true;
}

// The ring turns away from what it hits.
void SkilllQKQSystem(World& world, float dt) {
    for (auto [self, at, ring] : world.each<Transform, SkillQKQComponentData>())
        if (rebounds(world, self, at, ring, dt)) bounceOff(world, self, at, ring, {QianKunQuan});
}

// Drills and crescents keep their course. All of them count as the drill's hits.
template <class Kind>
static void reboundThrough(World& world, float dt) {
    for (auto [self, at, bullet] : world.each<Transform, Kind>())
        if (rebounds(world, self, at, bullet, dt)) hitEntered(world, self, bullet, {ZuanXinDing});
}
void SkillZXDSystem(World& world, float dt) { reboundThrough<SkillZXDComponentData>(world, dt); }
void SkillXYFWSystem(World& world, float dt) { reboundThrough<SkillXYFWComponentData>(world, dt); }

void SkillXYFWSuperSystem(World& world, float dt) {
    for (auto [self, at, crescent] : world.each<Transform, SkillXYFWSuperComponentData>()) {
        if (!rebounds(world, self, at, crescent, dt)) continue;
        hitEntered(world, self, crescent, {ZuanXinDing});
        if ((crescent.bandTime += dt) < 2) continue;
        crescent.bandTime = 0;
        for (int i = 0; i < 8; i++) {
            SkillXYFWSonComponentData child{crescent};
            child.liveTime = 5;
            point(child, float(i) * 45);
            world.later().copy(templates["XinYueFeiWuSonEntity"], child,
                               Transform{.pos = at.pos, .scale = at.scale, .turn = child.angle});
        }
    }
}

void SkillXYFWSonSystem(World& world, float dt) { flyThrough<SkillXYFWSonComponentData>(world, dt, {ZuanXinDing}); }
