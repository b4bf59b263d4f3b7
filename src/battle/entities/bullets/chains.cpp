// Chain lightning leaps from monster to monster, and strikes each of them once.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/entities/world/effects.hpp"
#include "engine/core/contains.hpp"

// Without any monster the cast is lost.
void castLightningChains(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    if (hero.foes.empty()) return;
    for (int i = 0; i < data.bullet_num; i++) {
        SDLComponentData bolt{bullet(data, hero, i)};
        bolt.super = data.super();
        launch(world, bolt.super ? "ShanDianLianSuperEntity" : "ShanDianLianEntity", bolt);
    }
}

// --- What it throws ---

namespace {
// The first bolt finds the whole chain at once; the leaps follow one another a moment apart.
void findChain(World& world, SDLComponentData& first) {
    // A bolt with 4 damage times strikes up to 4 monsters, a super one up to 8.
    int most = first.bullet_damageTimes * (first.super ? 2 : 1);
    // Belongs to this chain alone, so two bolts of one cast may strike the same monster.
    std::vector<Entity> struck;
    Vec3 from = owner(first).pos;
    do {
        const Foe* foe =
            nearestFoe(owner(first), from, [&](const Foe& each) { return !contains(struck, each.entity); });
        // With fewer monsters than leaps the chain just ends early. If there is none at all, the
        // first bolt stays without a target, which tells SDLSystem to destroy it.
        if (!foe) return;
        SDLComponentData leap = first;
        leap.origin = struck.empty() ? owner(first).entity : struck.back();
        leap.createPos = from;
        leap.target = foe->entity;
        // The next search starts from this monster, not from the hero.
        leap.targetPos = from = foe->pos;
        if (struck.empty()) {
            first = leap;
        } else {
            // Copied from a bolt that is already under way. Only one that has yet to start gets to
            // the hit in SDLSystem.
            leap.bMove = false;
            // The second monster is struck after 0.03 seconds, the third after 0.06.
            leap.delayTime = 0.03f * float(struck.size());
            launch(world, first.super ? "ShanDianLianSuperEntity" : "ShanDianLianEntity", leap, {});
        }
        struck.push_back(leap.target);
    } while (int(struck.size()) < most);
}

// Made at scale 0, at which SheetSystem holds back the frames of a sheet that plays once.
void follow(World& world, std::string_view look, Entity whom, Vec3 at, float seconds) {
    world.later().copy(templates[look], FollowComponentData{whom, seconds}, Transform{.pos = at, .scale = 0});
}

// When the entity at one end is gone, that end stays where it was.
void stretch(World& world, Transform& at, Sheet& look, SDLComponentData& bolt) {
    if (const Transform* from = world.find<Transform>(bolt.origin)) bolt.createPos = from->pos;
    if (const Transform* to = world.find<Transform>(bolt.target)) bolt.targetPos = to->pos;
    at.pos = bolt.createPos;
    at.turn = angleOf(bolt.targetPos - bolt.createPos);
    // Keeps a length above zero when both ends are in one place.
    look.beam = std::max(distance(bolt.createPos, bolt.targetPos), 0.01f);
}
}  // namespace

void SDLSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, look, bolt] : world.each<Transform, Sheet, SDLComponentData>()) {
        if (!bolt.bMove) {
            if (!starts(at, bolt, dt, bolt.createPos)) continue;
            // Only a freshly cast bolt has no target yet. The leaps get theirs in findChain, and
            // so don't search again and branch into chains of their own.
            bool first = !bolt.target;
            if (first) findChain(world, bolt);
            // The foes may also have gone while a leap was waiting for its turn.
            if (!bolt.target || owner(bolt).foes.empty()) {
                world.later().destroy(self);
                continue;
            }
            if (first)
                follow(world, bolt.super ? "ShanDianLianSuperEmitEntity" : "ShanDianLianEmitEntity", bolt.origin,
                       bolt.createPos, bolt.liveTime);
            follow(world, bolt.super && first ? "ShanDianLianSuperHitEntity" : "ShanDianLianHitEntity", bolt.target,
                   bolt.targetPos, bolt.liveTime);
            hit(world, bolt.target, bolt, {ShanDianLian});
        }
        // Done in the frame of the start and in each one after it, so the beam keeps up with
        // monsters that walk on.
        stretch(world, at, look, bolt);
        ends(world, self, bolt, dt);
    }
}
