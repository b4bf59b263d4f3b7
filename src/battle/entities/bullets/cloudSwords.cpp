#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

namespace {
// Degrees off the middle: pairs, ten degrees apart. An odd one flies straight.
float fan(int index, int count) {
    float off = count % 2 ? 10 * float((index + 1) / 2) : 5 + 10 * float(index / 2);
    return index % 2 == count % 2 ? -off : off;
}

// Calls place(sword, i) for each of a volley. The super form repeats the volley with golden swords a moment later.
template <class Kind, class Place>
void volley(World& world, const SkillState& skill, const sPlayerAttribute& side, int count, Place place) {
    for (bool super : {false, true}) {
        if (super && !skill.data.super()) return;
        for (int i = 0; i < count; i++) {
            Bullet sword = bullet(skill.data, side, 0);
            if (super) sword.delayTime += 0.2f;
            place(sword, i);
            if (super)
                launch(world, "NewQingYunJianLV6Entity", NewQYJSuperComponentData{sword});
            else
                launch(world, "NewQingYunJianEntity", Kind{sword});
        }
    }
}
}  // namespace

// A fan towards the nearest foe, or where the hero walks; every few casts four more, across his way.
void castCloudSwords(World& world, SkillState& skill, const sPlayerAttribute& side) {
    const int n = skill.data.bullet_num;
    const float interval = skill.data.bullet_ejectInterval;
    int casts = !skill.data.super() ? 5 : skill.alternate ? 6 : 4;
    skill.count += n;  // counts swords
    if (skill.count >= casts * n) {
        skill.count = 0;
        if (skill.data.super()) skill.alternate = !skill.alternate;
        volley<NewQYJ2ComponentData>(world, skill, side, 4 * n, [&](Bullet& sword, int i) {
            int group = i / n;
            sword.delayTime += 0.2f * float(group + 1) + interval * float(i % n + 1);
            point(sword, angleOf(side.inputDir) + 45 + 90 * float(group) + fan(i, 4 * n));
        });
    }
    Vec3 walks = side.inputDir ? side.inputDir : side.lastInputDir;
    float ahead = angleOf(side.nearMonsterInfo.dir ? side.nearMonsterInfo.dir : walks);
    volley<NewQYJComponentData>(world, skill, side, n, [&](Bullet& sword, int i) {
        sword.delayTime += interval * float(i);
        point(sword, ahead + fan(i, n));
    });
}

// --- What it throws ---

// Straight out as far as it reaches, through everything.
template <class Kind>
static void flyOut(World& world, float dt) {
    for (auto [self, at, sword] : world.each<Transform, Kind>()) {
        if (!sword.bMove) {
            if (starts(at, sword, dt, sword.createPos = owner(sword).pos)) at.scale = 1;
            continue;
        }
        fly(at, sword, dt);
        if (distance(at.pos, sword.createPos) > sword.scale)
            world.later().destroy(self);
        else if (!ends(world, self, sword, dt))
            hitEntered(world, self, sword, {NewQingYunJian});
    }
}
void NewQYJSystem(World& world, float dt) { flyOut<NewQYJComponentData>(world, dt); }
void NewQYJ2System(World& world, float dt) { flyOut<NewQYJ2ComponentData>(world, dt); }
void NewQYJSuperSystem(World& world, float dt) { flyOut<NewQYJSuperComponentData>(world, dt); }
