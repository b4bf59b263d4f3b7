/*
 * Turns requests for short-lived looks into entities copied from templates, and ends them when
 * their time is up. Creation and removal are queued through world.later(), and the remaining time
 * sits in a component that runsOut lowers, for plain effects and followers alike. Marks have no
 * clock of their own: WarningSystem removes those that keepMark has not renewed since its last
 * run. The announcement made along with a mark is a separate entity that counts down by itself.
 */
#include "battle/entities/world/effects.hpp"

#include "battle/entities/monsters/bullets.hpp"
#include "battle/templates.hpp"

std::string_view buffEffect(E_BuffDisplayType type) {
    using enum E_BuffDisplayType;
    constexpr struct {
        E_BuffDisplayType type;
        std::string_view look;
    } looks[] = {{frozen, "frozenEntity"},     {burning, "burningEntity"},
                 {bleeding, "bleedingEntity"}, {frostbittenBleeding, "dongShangEntity"},
                 {slowness, "jianSuEntity"},   {stun, "stunEntity"},
                 {mabi, "mabiEntity"}};
    for (auto& row : looks)
        if (row.type == type) return row.look;
    // Types without a row still get a template name, so callers need no special case.
    return "emptyEntity";
}

// The size scales the offset together with the picture, which keeps a sign at the same relative
// place on a larger carrier.
Entity attach(World& world, Entity to, std::string_view look, float size) {
    return world.later().copy(templates[look], Transform{},
                              Attached{.parent = to, .pos = templates.placeOf(look) * size, .scale = size});
}

// The sign must come from attach(), since its Attached is used unchecked. Only picture and offset
// change; the scale stays as attached, so pass the same size.
void turnInto(World& world, Entity sign, std::string_view look, float size) {
    Sheet* its = world.find<Sheet>(sign);
    if (!its) return;
    *its = *templates[look].find<Sheet>();
    world.find<Attached>(sign)->pos = templates.placeOf(look) * size;
}

namespace {
// Serves as a marker in the table: EffectCreateSystem takes liveTime from the request where it
// stands, and ignores liveTime for the other rows.
constexpr float asked = 0;  // the request says how long it lasts
constexpr struct Look {
    eEffectType type;
    std::string_view name;
    float seconds = 2;
} looks[] = {{EffectCommon, "TongaYongEntity", 0.4f},
             {QingZhuanEffect, "QingZhuanBoomEntity"},
             {ZuanXinDingEffect, "ZuanXinDingBoomEntity"},
             {ShenHuoZhaoEffect, "ShenHuoZhaoBoomEntity"},
             {ShenHuoZhao6Effect, "ShenHuoZhaoBoomLv6Entity"},
             {QingYunJianEffect, "QingYunJianBoomEntity"},
             {BaoZhuEffect, "BaoZhuBoomEntity"},
             {BaoZhu6Effect, "BaoZhuBoomLv6Entity"},
             {LanternEffect, "lanternBlast"},
             {YanHuoZhuEffect, "YanHuoZhuBoomEntity", asked},
             {FengHuoLunEffect, "FengHuoLunBoomEntity", asked},
             {QingZhuanPoSuiEffect, "FuZiDieEntity", asked},
             {HuoJianQiangEffect, "HuoJianQiangBoomEntity", asked},
             {ZhanLongJueEffect, "ZhanLongJueBoomEntity", asked},
             {JinGuBangEffect, "JinGuBangBoomEntity", asked},
             {ShanDianEffect, "ShanDianBoomEntity", asked},
             {BingZhuiEffect, "BingZhuiBoomEntity", asked},
             {BOSSCreate, "BossCreateWarningEntity", asked}};

const Look& lookOf(eEffectType type) {
    for (const Look& row : looks)
        if (row.type == type) return row;
    // An unlisted type is shown as the first row, so EffectCommon has to stay on top.
    return looks[0];
}
}  // namespace

void EffectCreateSystem(World& world, float) {
    for (const EffectCreateRequest& effect : world.requests<EffectCreateRequest>().take()) {
        const Look& look = lookOf(effect.type);
        world.later().copy(templates[look.name],
                           EffectDeletData{look.seconds == asked ? effect.liveTime : look.seconds},
                           Transform{.pos = effect.pos, .scale = effect.scale});
    }
}

void CreateMonsterDieEffectSystem(World& world, float) {
    for (const MonsterDieEffectRequest& effect : world.requests<MonsterDieEffectRequest>().take())
        world.later().copy(templates["MonsterDie"], EffectDeletData{effect.liveTime}, Transform{.pos = effect.pos});
}

bool runsOut(World& world, Entity self, float& left, float dt) {
    left -= dt;
    // The sheet gets the remaining time because the fading is drawn from there.
    if (Sheet* look = world.find<Sheet>(self)) look->left = left;
    if (left > 0) return false;
    world.later().destroy(self);
    return true;
}

void EffectDeleteSystem(World& world, float dt) {
    if (dt > 0)
        for (auto [self, effect] : world.each<EffectDeletData>()) runsOut(world, self, effect.liveTime, dt);
    // Needs no clock, as the animation itself has run through once its frame reaches the number of
    // columns.
    for (auto [self, look] : world.each<Sheet, FloatEffectEvent>())
        if (look.once && look.frame >= look.columns) world.later().destroy(self);
}

void FollowSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, effect] : world.each<Transform, FollowComponentData>()) {
        // The lifetime counts only after the start. As this stands before the switch below, the
        // step in which the effect starts costs it nothing.
        if (effect.bMove) runsOut(world, self, effect.liveTime, dt);
        if (!effect.bMove && (effect.delayTime -= dt) > 0) continue;
        // Switches bMove on and sets the scale just once, in the step when the delay has run out.
        if (!std::exchange(effect.bMove, true)) at.scale = effect.scale;
        if (const Transform* to = world.find<Transform>(effect.followed)) at.pos = to->pos;
    }
}

void keepMark(World& world, Entity mark) {
    if (MarkData* its = world.find<MarkData>(mark)) its->isKept = true;
}

Entity announce(World& world, std::string_view look, const Transform& at, float seconds, int warningType) {
    // Starts as kept, so that it outlasts the first run of WarningSystem. From then on the striker
    // has to call keepMark between runs.
    Entity mark = world.later().copy(templates[look], at, MarkData{true});
    world.later().make(at, WarningData{seconds, warningType, mark});
    return mark;
}

void WarningSystem(World& world, float dt) {
    // Reading the flag also clears it. With dt at zero the exchange is not reached, so a pause
    // neither uses up the flag nor removes a mark.
    for (auto [self, mark] : world.each<MarkData>())
        if (dt > 0 && !std::exchange(mark.isKept, false)) world.later().destroy(self);
    Vec3 hero = fight.self().pos;
    for (auto [self, at, warning] : world.each<Transform, WarningData>()) {
        if ((warning.liveTime -= dt) <= 0 && dt > 0) world.later().destroy(self);
        if (warning.warningType == 1) at.turn = aimAngle(at.pos, hero);
        if (warning.warningType == 2) at.pos = hero;
    }
}
