// Rings, drills and crescents: from edge to edge of the screen until their time is up, through everything.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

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
