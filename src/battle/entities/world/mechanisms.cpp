// A fire spout burns monsters for a while, an altar gives chicken legs and a gold mine gold, again and again.
#include "battle/entities/world/mechanisms.hpp"

#include <algorithm>

#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/places.hpp"
#include "battle/report.hpp"
#include "battle/templates.hpp"

namespace {
struct Kind {
    std::string_view look;
    float waitingTime;  // seconds of charge that it needs
    bool enterRange;    // charges only while the hero stands in it
};
constexpr Kind kinds[] = {{}, {"penhuoPrefab", 2.5f, true}, {"jitanPrefab", 9, true}, {"jinkuangPrefab", 20, false}};
constexpr float burning = 8;  // seconds that an open spout works

struct JiGuanRotationData {  // the head of an open spout
    float rotationSpeed = 120;
};
struct PenHuoJiGuanData {  // its nozzles
    float cdTime = 0;
};
}  // namespace

void JiGuanCreateSystem(World& world, float) {
    if (mode(E_FightModel::PvP)) return;
    for (const JiGuanCreateRequest& wanted : world.requests<JiGuanCreateRequest>().take()) {
        if (wanted.jiguanIndex == JinKuang && !paysGold()) continue;
        // Away from a wall the hero is outside its ring at first, or an altar would heal a player who never moves.
        Vec3 at = wanted.at ? *wanted.at : GetSceenInPos(somewhereAround(fight.self().pos, 2, 5), 0);
        JiGuanData made{
            .jiguanType = wanted.jiguanIndex == JiTan || wanted.jiguanIndex == JinKuang ? wanted.jiguanIndex : PenHuo,
            .curTime = wanted.charge};
        Entity self = world.later().copy(templates[kinds[made.jiguanType].look], Transform{.pos = at});
        made.progressEntity = attach(world, self, "JiGuanProgress");
        if (made.jiguanType != PenHuo) made.fullEffectEntity = attach(world, self, "JiGuanFull");
        world.later().add(self, made);
    }
}

namespace {
void openSpout(World& world, Entity self) {
    Entity head = world.later().copy(templates["PenHuoHead"], JiGuanRotationData{}, Attached{.parent = self});
    for (float turn : {0, 90, 180, 270})
        world.later().copy(templates["PenHuoNozzle"], PenHuoJiGuanData{},
                           Attached{.parent = head, .pos = directionOf(turn) * 1.9f, .turn = turn});
}

void pay(World& world, const JiGuanData& mechanism, Vec3 at) {
    if (mechanism.jiguanType == JiTan)
        report(world, {.type = EventGetItem, .val = ChickenLeg, .id = ChickenLeg, .num = 1});
    else
        report(world, {.type = EventGold, .val = 100});
    world.later().copy(templates["JiGuanGet"], Transform{.pos = at});
}

bool heroIsIn(World& world, Entity self) {  // skills and the pet touch it too
    return std::ranges::any_of(world.contacts(self), [&](const Contact& touch) {
        return !touch.entered && world.has<PlayerData>(touch.other);
    });
}
}  // namespace

void JiGuanTriggerSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, at, mechanism] : world.each<Transform, JiGuanData>()) {
        const auto& kind = kinds[mechanism.jiguanType];
        bool within = heroIsIn(world, self), spout = mechanism.jiguanType == PenHuo;
        float whole = mechanism.open && spout ? burning : kind.waitingTime;
        if (!mechanism.open) {  // charges, or drains as fast
            mechanism.curTime = std::max(mechanism.curTime + (within || !kind.enterRange ? dt : -dt), 0.0f);
            mechanism.open = mechanism.curTime >= whole;
            if (mechanism.open && spout) mechanism.curTime = burning, openSpout(world, self);
        } else if (spout) {  // burns down
            runsOut(world, self, mechanism.curTime, dt);
        } else if (within) {  // pays, and begins anew
            pay(world, mechanism, at.pos);
            mechanism.open = false, mechanism.curTime = 0;
        }
        if (Sheet* disc = world.find<Sheet>(mechanism.progressEntity))
            disc->frame = std::clamp(mechanism.curTime / whole, 0.0f, 1.0f) * float(disc->columns);
        if (Attached* full = world.find<Attached>(mechanism.fullEffectEntity))
            full->scale = mechanism.open && !kind.enterRange;
    }
}

// Whatever stands in a flame burns about three times a second.
void PenHuoJiGuanSystem(World& world, float dt) {
    if (dt == 0) return;
    for (auto [self, place, head] : world.each<Attached, JiGuanRotationData>()) place.turn += head.rotationSpeed * dt;
    for (auto [self, nozzle] : world.each<PenHuoJiGuanData>()) {
        if ((nozzle.cdTime -= dt) > 0) continue;
        nozzle.cdTime = 0.3f;
        int damage = 10 * fight.self().atk;
        for (const Contact& touch : world.contacts(self))
            world.later().add(touch.other,
                              SkillHitData{{.damageInfo = {.damage = damage, .bossDamage = damage}}, {YaoHuYiHuo}});
    }
}
