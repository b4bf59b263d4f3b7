// Slash waves, and the blades that never leave.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

// Slash waves leave all around the hero. They home in; those of the super form curl outwards.
void castSlashWaves(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    for (int i = 0; i < data.bullet_num; i++) {
        Bullet wave = bullet(data, hero, i);
        float angle = 360.0f / float(data.bullet_num) * float(i);
        point(wave, data.super() ? angle + 90 : angle);
        if (data.super())
            launch(world, "ZhanLongJueLV6Entity", SkillZLJLV6ComponentData{wave});
        else
            launch(world, "ZhanLongJueEntity", SkillXZLJComponentData{wave});
    }
    // Their own hero also sends a wave that flies straight ahead and comes back.
    const EcsSkillMo* added = hero.extraSkills.find(extraSkill(data, hero));
    for (int i = 0; added && i < added->bullet_num; i++) {
        SkillZLJComponentData wave{bullet(*added, hero, i)};
        point(wave, spread(aim(hero), i, added->bullet_num, 20));
        launch(world, "ZhanLongJueEntity", wave);
    }
}

// --- What it throws ---

// The first on the screen, and not the last one again if there is another. Each bullet begins elsewhere, or all would
// soon fly as one.
static Entity search(Entity self, const Chaser& bullet, int spared) {
    const sPlayerAttribute& side = owner(bullet);
    for (size_t i = 0, count = side.foes.size(); i < count; i++) {
        const Foe& foe = side.foes[(self.place + i) % count];
        if (foe.monsterType == spared || (foe.entity == bullet.lastTarget && bullet.findCount < 2)) continue;
        if (side.view.InScreen(foe.pos)) return foe.entity;
    }
    return {};
}

// Turns by at most `most` degrees. False in a step that is spent looking for a target.
static bool chases(World& world, Entity self, Transform& at, Chaser& bullet, float most, int spared = -1) {
    if (!bullet.target) {
        bullet.findCount++;
        bullet.target = search(self, bullet, spared);
        if (bullet.target) bullet.lastTarget = bullet.target, bullet.findCount = 0;
        return false;
    }
    const Transform* monster = standing(world, bullet.target);
    if (!monster) {
        bullet.target = {};
        return false;
    }
    // While it touches its target it flies straight. Otherwise it would circle inside a boss and hit it only once.
    auto touches = [&](const Contact& touch) { return touch.other == bullet.target; };
    if (!std::ranges::any_of(world.contacts(self), touches)) turnTowards(at, monster->pos, most);
    return true;
}

// Homes in until its last second, which it flies straight.
void SkillXZLJSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, wave] : world.each<Transform, SkillXZLJComponentData>()) {
        if (waits(at, wave, dt, owner(wave).pos)) continue;
        if (wave.liveTime > 1) {
            if (chases(world, self, at, wave, 300 * dt)) wave.moveDir = directionOf(at.turn);
            rebound(at, wave, dt);
        } else {
            fly(at, wave, dt);
        }
        if (ends(world, self, wave, dt)) continue;
        hitEntered(world, self, wave, {ZhanLongJue, ZhanLongJueEffect});
    }
}

// Flies straight, ever slower, then back the same way, ever faster. Its last step still hits.
void SkillZLJSystem(World& world, float dt) {
    for (auto [self, at, wave] : world.each<Transform, SkillZLJComponentData>()) {
        if (waits(at, wave, dt, owner(wave).pos)) continue;
        wave.decelerationRate -= 1.2f * dt;
        at.pos += wave.moveDir * (wave.speed * wave.decelerationRate * dt);
        keepToHalf(at, wave);
        ends(world, self, wave, dt);
        hitEntered(world, self, wave, {ZhanLongJue});
    }
}

// Curls outwards, ever faster.
void SkillZLJLV6System(World& world, float dt) {
    for (auto [self, at, wave] : world.each<Transform, SkillZLJLV6ComponentData>()) {
        if (waits(at, wave, dt, owner(wave).pos)) continue;
        point(wave, wave.angle + 300 * dt);
        wave.speed *= std::pow(1.82f, dt);
        fly(at, wave, dt);
        ends(world, self, wave, dt);
        hitEntered(world, self, wave, {ZhanLongJue});
    }
}

// Flies from foe to foe for the rest of the fight, and stands still while it looks for the next one.
void SkillHLZXJSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, blade] : world.each<Transform, SkillHLZXJComponentData>()) {
        if (waits(at, blade, dt, owner(blade).pos)) continue;
        at.scale = blade.scale;
        if (chases(world, self, at, blade, 4000 * dt, LeftAlone)) at.pos += directionOf(at.turn) * (blade.speed * dt);
        for (Entity monster : entered(world, self)) {
            hit(world, monster, blade, {ZuanXinDing});
            blade.target = {};
        }
    }
}
