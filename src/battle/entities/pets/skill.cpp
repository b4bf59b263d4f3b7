// The pet's skill. Each bullet starts where the pet is at that moment. Only its time ends it, not its hits.
#include <algorithm>

#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/pets/pet.hpp"
#include "battle/places.hpp"
#include "foundation/random.hpp"

namespace {
// The types add nothing to Bullet. They exist so that each system below finds its own bullets
// through world.each.
struct PetSkillTSLHData : Bullet {};
struct PetSkillBingCiData : Bullet {};
struct PetSkillXuanFengData : Bullet {};

// At the nearest monster, or anywhere.
Vec3 aimFrom(Vec3 from) {
    const auto& foes = fight.self().foes;
    auto nearest = std::ranges::min_element(foes, {}, [from](const Foe& foe) { return distance(foe.pos, from); });
    // With no foes min_element returns end, which must not be dereferenced.
    return nearest != foes.end() ? normalized(nearest->pos - from) : anyDirection();
}

template <class Missile>
void cast(World& world, const EcsPetSkill& skill, Vec3 from, const char* look) {
    // One missile serves the whole volley, so all its bullets share the direction aimed here. Only
    // delayTime grows, by one interval after each launch.
    Missile missile;
    // Nothing is rolled here, unlike in GetDamageInfo: a pet's bullet has no instant kill and no
    // heavy hit.
    missile.damageInfo = {Common, Common, skill.damage, skill.damage};
    missile.scale = skill.bullet_size;
    missile.speed = skill.bullet_speed;
    missile.liveTime = skill.bullet_sustainTime;
    missile.moveDir = aimFrom(from);
    for (int i = 0; i < skill.bullet_num; i++, missile.delayTime += skill.bullet_ejectInterval)
        launch(world, look, missile, {from.x, from.y, -100});
}
}  // namespace

void PetSkillCreateSystem(World& world, float dt) {
    if (dt == 0 || !fight.isFightStarted) return;
    for (auto [self, pet, skill] : world.each<PetData, EcsPetSkill>()) {
        // The order matters: a dead pet leaves before the subtraction, so its cooldown stands
        // still.
        if (pet.state == ePetState::Die || (pet.skillCD -= dt) > 0) continue;
        // The cooldown starts again in full, and what the last step took below zero is dropped. A
        // typeId that matches none of the three still spends it.
        pet.skillCD = skill.coolTime;
        if (skill.typeId == TanSheLianHua) cast<PetSkillTSLHData>(world, skill, pet.pos, "TanSheLianHuaEntity");
        if (skill.typeId == BingCi) cast<PetSkillBingCiData>(world, skill, pet.pos, "BingCiEntity");
        if (skill.typeId == XuanFeng) cast<PetSkillXuanFengData>(world, skill, pet.pos, "XuanFengEntity");
    }
}

// Thrown back by the edges of the screen, and by each monster that it hits.
void PetSkillTSLHSystem(World& world, float dt) {
    Vec3 pet = world.one<PetData>().pos;
    for (auto [self, at, lotus] : world.each<Transform, PetSkillTSLHData>()) {
        if (waits(at, lotus, dt, pet)) continue;
        rebound(at, lotus, dt);
        ends(world, self, lotus, dt);
        bounceOff(world, self, at, lotus, {SkillNone});
    }
}

void PetSkillXuanFengSystem(World& world, float dt) {
    Vec3 pet = world.one<PetData>().pos;
    for (auto [self, at, wind] : world.each<Transform, PetSkillXuanFengData>()) {
        if (waits(at, wind, dt, pet)) continue;
        fly(at, wind, dt);
        // The result of ends isn't asked, so hitEntered still runs in the frame in which the time
        // runs out.
        ends(world, self, wind, dt);
        hitEntered(world, self, wind, {SkillNone});
    }
}

// Each thorn chooses a victim on the screen when it starts, and each hit takes a little of its time.
void PetSkillBingCiSystem(World& world, float dt) {
    Vec3 pet = world.one<PetData>().pos;
    for (auto [self, at, thorn] : world.each<Transform, PetSkillBingCiData>()) {
        if (!thorn.bMove) {
            // The frame in which it starts goes to aiming alone. Flight and hits come in a later
            // one.
            if (!starts(at, thorn, dt, pet)) continue;
            // A copy, because the foes off the screen are erased from it and the list of the side
            // must stay whole.
            auto seen = fight.self().foes;
            std::erase_if(seen, [](const Foe& foe) { return !fight.self().view.InScreen(foe.pos); });
            // With nobody on the screen it keeps the direction that cast gave it.
            if (!seen.empty())
                thorn.moveDir = normalized(seen[size_t(battleRandom.below(int(seen.size())))].pos - at.pos);
            at.turn = thorn.angle = angleOf(thorn.moveDir);
            continue;
        }
        fly(at, thorn, dt);
        // A thorn whose time is up hits nobody any more, unlike the other two kinds.
        if (ends(world, self, thorn, dt)) continue;
        for (Entity monster : entered(world, self)) {
            hit(world, monster, thorn, {SkillNone});
            // Charges one more dt for each hit: a frame with three new monsters costs four dt in
            // all. The loop goes on even if that uses up the time, so everyone entered in this
            // frame is hit.
            ends(world, self, thorn, dt);
        }
    }
}
