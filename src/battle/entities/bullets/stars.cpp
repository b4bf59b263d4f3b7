// Frost stars fall on monsters, strike where they land, and burst there when they melt.
#include "battle/entities/bullets/steps.hpp"
#include "battle/entities/skills/emitters.hpp"

static const char* lookOf(bool super) { return super ? "ShuangDongXinXing6Entity" : "ShuangDongXinXingEntity"; }

// The first frost star of a cast falls on the nearest monster, the others on any.
void castFrostStars(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    const EcsSkillMo& data = skill.data;
    bool super = data.super();
    for (int i = 0; i < data.bullet_num; i++) {
        SDXXComponentData star{bullet(data, hero, i)};
        star.landing = i == 0 ? star.onNearest : star.onRandom;
        star.super = super;
        star.extraSkill = extraSkill(data, hero);
        launch(world, lookOf(super), star);
    }
}

// --- What it throws ---

namespace {
// A super star hits all monsters around it. Where the first two of them stood, an echo strikes again.
void strike(World& world, const SDXXComponentData& star) {
    bool isEcho = star.landing == star.onCreatePos;
    int echoes = 0;
    for (const Foe& foe : owner(star).foes) {
        if (distance(foe.pos, star.createPos) - foe.skin > star.scale) continue;
        hit(world, foe.entity, star, {ShuangDongXinXing});
        if (isEcho || echoes == 2) continue;
        SDXXComponentData echo = restarted(star, foe.pos);
        echo.delayTime = 0.05f * float(++echoes);
        echo.landing = echo.onCreatePos;
        echo.extraSkill = 0;
        launch(world, lookOf(true), echo, foe.pos);
    }
}

// The stars of a second skill, which come with each that lands.
void bringMore(World& world, const SDXXComponentData& star) {
    const sPlayerAttribute& side = owner(star);
    const EcsSkillMo* extra = side.extraSkills.find(star.extraSkill);
    if (!extra) return;
    for (int i = 0; i < extra->bullet_num; i++) {
        SDXXComponentData child{bullet(*extra, side, i + 1)};
        launch(world, lookOf(extra->super()), child);
    }
}

void burst(World& world, const Transform& at, const SDXXComponentData& star) {
    SkillBoomComponentData boom = blast(star, ShuangDongXinXing);
    boom.damageInfo = boom.damageInfo.part(0.4f);
    explode(world, "ShuangDongXinXingBoomEntity", boom, at.pos, 5);
}
}  // namespace

void SDXXSystem(World& world, float dt) {
    for (auto [self, at, star] : world.each<Transform, SDXXComponentData>()) {
        if (star.bMove) {
            if (goesOff(world, self, star, dt)) burst(world, at, star);
            continue;
        }
        if (!starts(at, star, dt, star.createPos)) continue;
        // Without any monster it lands where its hero stood.
        const sPlayerAttribute& hero = owner(star);
        if (star.landing == star.onNearest)
            star.createPos = hero.nearMonsterInfo.pos;
        else if (star.landing == star.onRandom)
            if (const Foe* foe = randomFoe(hero)) star.createPos = foe->pos;
        at.pos = star.createPos;
        if (star.super)
            strike(world, star);
        else
            world.later().add(self, blast(star, ShuangDongXinXing));
        bringMore(world, star);
    }
}
