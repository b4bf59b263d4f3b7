// Wounds, healing, and the ways back from death.
#include "battle/controller/gateManager.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/scene/standstill.hpp"
#include "foundation/constants.hpp"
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
    float reduction =
        std::nearbyint(side.HeroBase.dec_damage + std::abs(num) * (buff.mulDecDamage + less) + buff.addDecDamage);
    if (Config_Debug::ShowHeroHPMsg) LogHelper::Log("玩家扣血", num, ", 伤害减免", reduction, ".");
    return std::min(num + reduction, 0.0f);  // never a heal
}

static void change(GateBattlingInfo& side, float num) {
    side.change(num);
    if (Config_Debug::ShowHeroHPMsg)
        LogHelper::Log(side.PlayerId() ? "AI " : "", "玩家血量变化", side.hp, "(", num > 0 ? "+" : "", num,
                       ") max:", side.hpMax());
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
}

static void reviveWith(float hp) {
    gate.self.reliveNum++;
    gate.self.hp = hp;
    revive(gate.self);
}

static Answer<> payRevive();
static void askRevive() {
    GateBattlingInfo& side = gate.self;
    battleScreen->revive({.price = FightProxy::reviveCost(side.reliveNum),
                          .giveUp =
                              [] {
                                  LogHelper::Log("玩家放弃复活!");
                                  GateManager::Fail(false);
                              },
                          .pay = [] { payRevive(); },
                          .free =
                              [] {
                                  LogHelper::Log("玩家看广告复活!");
                                  reviveWith(gate.self.hpMax() * 0.5f);
                              }});
}
// The game stands still until the server has answered. After a refusal the player is asked again.
static Answer<> payRevive() {
    Standstill paying;
    auto paid = co_await FightProxy::ReliveCost(gate.self.reliveNum).outcome();
    if (!fight.isFightStarted) co_return;
    if (!paid) co_return askRevive();
    LogHelper::Log("玩家花费元宝复活!");
    reviveWith(gate.self.hpMax());
}

static void die(GateBattlingInfo& side) {
    if (revivedByEffect(side)) return revive(side);
    if (&side == &gate.ai) {
        GateManager::Win();
        return publish(side);
    }
    publish(side);
    if (side.reliveNum >= side.GateMo().reliveLimit) return GateManager::Fail(true);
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
            eachEffect(side, releaseSkillAfterHurt,
                       [&](const PredicateIns& live) { releaseSkill(side, live, "受伤"); });
        }
    } else {
        eachEffect(side, releaseSkillAfterRecoverHP,
                   [&](const PredicateIns& live) { releaseSkill(side, live, "回血后"); });
        eachEffect(side, mulRecoverHpAfterEatMeat, [&](const PredicateIns& live) {
            float bonus = std::min(P1(live) * float(live.effectedTimes), P2(live));
            num += bonus * num;
            LogHelper::Log("吃鸡腿后获得回血加成", bonus);
        });
    }
    change(side, num);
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
        float reduction = side.HeroBase.dec_damage + std::abs(num) * buff.mulDecDamage + buff.addDecDamage;
        if (Config_Debug::ShowHeroHPMsg) LogHelper::Log("AI 玩家扣血", num, ", 伤害减免", reduction, ".");
        num = std::min(num + reduction, 0.0f);
    }
    change(side, num);
    int(side.hp) >= 1 ? publish(side) : die(side);
}

void GateManager::heal(GateBattlingInfo& side, float num) { &side == &gate.self ? AddHp(num) : AddAIHp(num); }
