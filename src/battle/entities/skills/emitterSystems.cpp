// One emitter for each skill, in the order of their types.
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/systems.hpp"
#include "engine/core/random.hpp"

// Lightning strikes monsters close to the hero, else those on the screen. Without any monster its time stands still.
void CreateSDSystem(World& world, float dt) {
    if (!world.any<MonsterData>()) return;
    emitter<SkillShanDianMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        // Both lists are filled in one pass, and a monster that is close and on the screen stands
        // in both.
        std::vector<Vec3> close, seen;
        for (auto [self, monster] : world.each<MonsterData>()) {
            if (distance(monster.pos, hero.pos) < 3) close.push_back(monster.pos);
            if (fight.camera.InScreen(monster.pos)) seen.push_back(monster.pos);
        }
        const auto& targets = close.empty() ? seen : close;
        // Monsters may exist and yet all be far away and off the screen. Then this cast brings no
        // strike.
        if (targets.empty()) return;
        const EcsSkillMo& data = skill.skillData;
        bool super = data.starLv >= data.supperLv;
        for (int i = 0; i < data.bullet_num; i++) {
            SkillSDComponentData strike{bullet(data, skill.playerId, hero, i)};
            // Each strike draws for itself, so one monster may take several of a cast while
            // another takes none.
            strike.createPos = targets[battleRandom.below(int(targets.size()))];
            strike.super = super;
            world.later().copy(templates[super ? "ShanDianLV6Entity" : "ShanDianEntity"], strike, parked(hero));
        }
    });
}

void CreateHuoJianQiangSystem(World& world, float dt) {
    emitter<SkillHuoJianQiangMo>(world, dt, [&](auto& skill, sPlayerAttribute& hero) {
        const EcsSkillMo& data = skill.skillData;
        bool super = data.starLv >= data.supperLv;
        float base = 0;
        for (int i = 0, n = data.bullet_num; i < n; i++) {
            HJQComponentData lance{bullet(data, skill.playerId, hero, i)};
            // Asked once because aim draws a random direction when there is no nearest monster,
            // and a second call would tear the fan apart.
            if (i == 0) base = aim(hero);  // the whole volley flies along one aim
            // Three lances lie at -7.5, 0 and 7.5 degrees from the aim, three super ones at -15, 0
            // and 15.
            point(lance, spread(base, i, n, super ? 10 : 5));
            if (super)
                world.later().copy(templates["HuoJianQiangLV6Entity"], HJQLV6ComponentData{lance}, parked(hero));
            else
                world.later().copy(templates["HuoJianQiangEntity"], lance, parked(hero));
        }
    });
}

// Every few casts the ice cone brings the bolts of its extra skill along, which start side by side.
static void iceStorm(World& world, SkillBingZhuiMo& cone, sPlayerAttribute& side) {
    // Counts the casts of the cone, not time. A limit of 0 or 1 brings the storm with every cast.
    if (++cone.skillCount < cone.skillData.emit_number[1]) return;
    // Reset before the lookup, so a storm that isn't found costs the whole round of casts too.
    cone.skillCount = 0;
    const EcsSkillMo* storm = SharedStaticTool::skill(cone.skillData.extraSkillId[1]);
    if (!storm) return;
    // A quarter turn of the aim: for an aim along (1, 0), across is (0, 1). The bolts are shifted
    // along it and so start beside each other, not behind.
    Vec3 aimed = side.nearMonsterInfo.dir, ahead = normalized(aimed), across{-ahead.y, ahead.x, ahead.z};
    for (int i = 0, n = storm->bullet_num; i < n; i++) {
        BFBComponentData bolt{bullet(*storm, cone.playerId, side, i)};
        // Three bolts and a fraction of 0.75 give 4.5 - 3 = 1.5, which the next line halves to
        // 0.75 aside. A single bolt draws nothing.
        float aside = n >= 2 ? battleRandom.fraction() * float(2 * n) - float(n) : 0;
        // The first bolt stays on the line of the aim, though its number was drawn as well.
        if (i > 0) bolt.createPos += across * (aside * 0.5f);
        bolt.moveDir = aimed;
        bolt.angle = angleOf(aimed);
        world.later().copy(templates["BingFengBaoEntity"], bolt, parked(side));
    }
}

void CreateBingZhuiSystem(World& world, float dt) {
    emitter<SkillBingZhuiMo>(
        world, dt,
        [&](auto& skill, sPlayerAttribute& side) {
            // Has to run on every cast, since it does the counting, even when no bolt comes of it.
            iceStorm(world, skill, side);
            const EcsSkillMo& data = skill.skillData;
            // The second look comes at four stars, or sooner if supperLv is lower. It doesn't
            // decide the component, which changes at five stars below.
            const Prefab& look =
                templates[data.starLv < data.supperLv && data.starLv < 4 ? "BingZhuiEntity" : "BingZhui3Entity"];
            for (int i = 0, n = data.bullet_num; i < n; i++) {
                BZComponentData cone{bullet(data, skill.playerId, side, i)};
                // Two cones lie at -5 and 0 degrees from the aim. Without a nearest monster each
                // starts from its own random direction, so they form no fan.
                point(cone, spread(aim(side), i, n, 5));  // each cone aims for itself
                if (data.starLv < 5)
                    world.later().copy(look, cone, parked(side));
                else
                    world.later().copy(look, BZ3ComponentData{cone}, parked(side));
            }
        },
        Serves::owner);
}
