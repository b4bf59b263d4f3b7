// Wounds, healing, and the ways back from death.
#include "battle/controller/gateManager.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "foundation/logHelper.hpp"

using enum E_PredicateActionType;

static float reduced(GateBattlingInfo& side, float num) {
    ECSAttrBuffInfo buff = side.dynamicBuffInfo();
    float less = side.HeroBase.BaseBuff.mulDecDamage;
    for (const PredicateIns& live : side.PredicateInss) {
        auto action = PredicateActionType(live.Mo());
        if (action == mulDecDamageWhenHpLittleThanX && side.hp / side.hpMax() < P1(live)) less += P2(live);
        if (action == addDecDamageOnKillNumber && live.effectedTimes >= 1)
            less += std::min(P2(live) * float(live.effectedTimes), P3(live));
    }
    float reduction = side.HeroBase.dec_damage + std::abs(num) * (buff.mulDecDamage + less) + buff.addDecDamage;
    return std::min(num + std::nearbyint(reduction), 0.0f);  // never a heal
}

// An effect that revives, while it has uses left.
static bool revivedByEffect(GateBattlingInfo& side) {
    bool revived = false;
    for (auto* effects : {&side.PredicateInss, &side.SkillPredicateInss})
        for (PredicateIns& live : *effects) {
            if (PredicateActionType(live.Mo()) != extraReliveTime || live.effectedTimes >= int(P1(live))) continue;
            live.effectedTimes++;
            side.hp = side.hpMax() * P2(live);
            for (int buff : Ints(live.Mo().actionParam3)) side.AddBuff(buff);
            revived = true;
        }
    return revived;
}

static void revive(GateBattlingInfo& side) {
    GateManager::clearBomb();
    EcsPlayerProps stats = side.EcsPlayer();
    stats.isReliveIng = true;
    fight.world->requests<EcsPlayerProps>().push(stats);
    if (&side == &gate.self) {
        UpdateEcsPlayerSkills(side);
        SSR::Save(side);
    }
    TimeManager::Resume(false);
}

static void reviveWith(float hp) {
    gate.self.reliveNum++;
    gate.self.hp = hp;
    revive(gate.self);
}

// A refused payment asks again: the player is never left with a fight that stands still.
static Answer<> payRevive();
static void askRevive() {
    GateBattlingInfo& side = gate.self;
    battleScreen->revive({.price = FightProxy::reviveCost(side.reliveNum),
                          .giveUp =
                              [] {
                                  GateManager::Fail(false);
                                  TimeManager::Resume(false);
                              },
                          .pay = [] { payRevive(); },
                          .free = [] { reviveWith(gate.self.hpMax() * 0.5f); }});
}
static Answer<> payRevive() {
    auto paid = co_await FightProxy::ReliveCost(gate.self.reliveNum).outcome();
    if (!fight.isFightStarted) co_return;
    if (paid)
        reviveWith(gate.self.hpMax());
    else
        askRevive();
}

static void die(GateBattlingInfo& side) {
    if (revivedByEffect(side)) return revive(side);
    if (&side == &gate.ai) {
        GateManager::Win();
        return publish(side);
    }
    publish(side);
    if (side.reliveNum >= side.GateMo().reliveLimit) return GateManager::Fail(true);
    TimeManager::Pause(false);
    askRevive();
}

void GateManager::AddHp(float num) {
    GateBattlingInfo& side = gate.self;
    if (!fight.isFightStarted || int(side.hp) < 1) return;
    if (num < 0 && gate.waves.curWave.isHarvest()) return;
    if (num < 0) {
        num = reduced(side, num);
        if (num < 0) {
            eachEffect(side, addBuffAfterHurt, [&](const PredicateIns& live) {
                for (int buff : Ints(live.Mo().actionParam1)) side.AddBuff(buff);
            });
            eachEffect(side, releaseSkillAfterHurt, [&](const PredicateIns& live) { setFree(side, live); });
        }
    } else {
        eachEffect(side, releaseSkillAfterRecoverHP, [&](const PredicateIns& live) { setFree(side, live); });
        eachEffect(side, mulRecoverHpAfterEatMeat, [&](const PredicateIns& live) {
            num += std::min(P1(live) * float(live.effectedTimes), P2(live)) * num;
        });
    }
    side.change(num);
    if (int(side.hp) >= 1)
        publish(side);
    else
        die(side);
}

void GateManager::AddAIHp(float num) {
    GateBattlingInfo& side = gate.ai;
    if (!fight.isFightStarted || !side.player) return;
    if (num < 0) {
        ECSAttrBuffInfo buff = side.dynamicBuffInfo();
        num = std::min(num + side.HeroBase.dec_damage + std::abs(num) * buff.mulDecDamage + buff.addDecDamage, 0.0f);
    }
    side.change(num);
    int(side.hp) >= 1 ? publish(side) : die(side);
}

void GateManager::heal(GateBattlingInfo& side, float num) { &side == &gate.self ? AddHp(num) : AddAIHp(num); }
