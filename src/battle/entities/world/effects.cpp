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
    return "emptyEntity";
}

Entity attach(World& world, Entity to, std::string_view look, float size) {
    return world.later().copy(templates[look], Transform{},
                              Attached{.parent = to, .pos = templates.placeOf(look) * size, .scale = size});
}

void EffectCreateSystem(World& world, float) {
    struct Look {
        std::string_view name;
        bool ownTimes = false;  // the request says how long and how large
    };
    static const Look looks[] = {
        {"TongaYongEntity"},           {"QingZhuanBoomEntity"},          {"ZuanXinDingBoomEntity"},
        {"ShenHuoZhaoBoomEntity"},     {"ShenHuoZhaoBoomLv6Entity"},     {"QingYunJianBoomEntity"},
        {"BaoZhuBoomEntity"},          {"YanHuoZhuBoomEntity", true},    {"FengHuoLunBoomEntity", true},
        {"FuZiDieEntity", true},       {"HuoJianQiangBoomEntity", true}, {"ZhanLongJueBoomEntity", true},
        {"JinGuBangBoomEntity", true}, {"ShanDianBoomEntity", true},     {"BingZhuiBoomEntity", true}};
    for (const EffectCreateRequest& effect : world.requests<EffectCreateRequest>().take()) {
        bool listed = effect.type > 0 && size_t(effect.type) < std::size(looks);
        Look look = effect.type == BOSSCreate ? Look{"BossCreateWarningEntity", true} : looks[listed ? effect.type : 0];
        float seconds = look.ownTimes ? effect.liveTime : listed ? 2 : 0.4f;
        world.later().copy(templates[look.name], EffectDeletData{seconds},
                           Transform{.pos = effect.pos, .scale = look.ownTimes ? effect.scale : 1});
    }
}

void CreateMonsterDieEffectSystem(World& world, float) {
    for (const MonsterDieEffectRequest& effect : world.requests<MonsterDieEffectRequest>().take())
        world.later().copy(templates["MonsterDie"], EffectDeletData{effect.liveTime}, Transform{.pos = effect.pos});
}

void EffectDeleteSystem(World& world, float dt) {
    for (auto [self, effect] : world.each<EffectDeletData>())
        if ((effect.liveTime -= dt) <= 0 && dt > 0) world.later().destroy(self);
    for (auto [self, look] : world.each<Sheet, FloatEffectEvent>())
        if (look.once && look.frame >= look.columns) world.later().destroy(self);
}

void FollowSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, effect] : world.each<Transform, FollowComponentData>()) {
        if (effect.bMove && (effect.liveTime -= dt) <= 0) world.later().destroy(self);
        if (!effect.bMove && (effect.delayTime -= dt) > 0) continue;
        if (!std::exchange(effect.bMove, true)) at.scale = effect.scale;
        if (const Transform* to = world.find<Transform>(effect.followed)) at.pos = to->pos;
    }
}

void WarningSystem(World& world, float dt) {
    Vec3 hero = fight.self().pos;
    for (auto [self, at, warning] : world.each<Transform, WarningData>()) {
        if ((warning.liveTime -= dt) <= 0 && dt > 0) world.later().destroy(self);
        if (warning.warningType == 1) at.turn = aimAngle(at.pos, hero);
        if (warning.warningType == 2) at.pos = hero;
    }
}
