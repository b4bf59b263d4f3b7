// Wounds, healing, and the ways back from death.
#include "battle/controller/gateManager.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/effects.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/fight.hpp"
#include "engine/scene/standstill.hpp"
#include "foundation/constants.hpp"
#include "foundation/logHelper.hpp"

// Takes a wound as a negative number and returns what is left of it. Shares are added up, not
// compounded, and flat values come on top. With -100, dec_damage 5 and shares of 0.2 in all, 25 is
// spared and -75 remains; shares of 1.2 would spare 125, which is held at 0.
static float reduced(GateBattlingInfo& side, float num) {
    ECSAttrBuffInfo buff = side.dynamicBuffInfo();
    float less = side.HeroBase.BaseBuff.mulDecDamage;
    for (float share : shares(side, HeroValue::Guard, side.hp / side.hpMax())) less += share;
    float reduction =
        std::nearbyint(side.HeroBase.dec_damage + std::abs(num) * (buff.mulDecDamage + less) + buff.addDecDamage);
    if (Config_Debug::ShowHeroHPMsg) LogHelper::Log("玩家扣血", num, ", 伤害减免", reduction, ".");
    return std::min(num + reduction, 0.0f);  // never a heal
}

static void revive(GateBattlingInfo& side) {
    GateManager::clearBomb();
    fight.world->requests<DestroyBulletTag>().push({});  // or what has just killed him would hit him again
    // Works on a copy: the reviving flag goes to the world with this request and isn't kept in the
    // side.
    EcsPlayerProps stats = side.EcsPlayer();
    stats.isReliveIng = true;
    fight.world->requests<EcsPlayerProps>().push(stats);
    if (&side == &gate.self) {
        UpdateEcsPlayerSkills(side);
        // Saved last, when hit points and the number of revivals are already the new ones.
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
    // The hero himself stays dead while the question is open. Only the copy that is saved has half
    // his hit points and one more revival, so the price below still follows from the old number.
    GateBattlingInfo& side = gate.self;
    GateBattlingInfo revived = side;  // who closes the game now goes on as if he had taken the free one
    revived.hp = side.hpMax() * 0.5f;
    revived.reliveNum++;
    SSR::Save(revived);
    battleScreen->revive({.price = FightProxy::reviveCost(side.reliveNum),
                          .giveUp =
                              [] {
                                  LogHelper::Log("玩家放弃复活!");
                                  GateManager::Fail(false);
                              },
                          .pay = payRevive,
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
    // Also when he lives again by now: a second revival would count and refill him once more.
    if (!fight.isFightStarted || int(gate.self.hp) >= 1) co_return;  // it was for an earlier fight
    if (!paid) co_return askRevive();
    LogHelper::Log("玩家花费元宝复活!");
    // Paying restores all hit points, the free way half of them. The number of revivals rises only
    // here, after the server was asked with the same number that set the price.
    reviveWith(gate.self.hpMax());
}

static void die(GateBattlingInfo& side) {
    // Effects come first. When one acts, the death costs no revival and asks nothing, and the
    // fight goes on, for the opponent as well.
    if (setOff(side, On::Death)) return revive(side);
    if (&side == &gate.ai) {
        GateManager::Win();
        return publish(side);
    }
    publish(side);
    // The forced end shows the result without delay, and still counts as won if the current wave
    // is.
    if (!side.hasReviveLeft()) return GateManager::Fail(true);
    askRevive();
}

static void changeHp(GateBattlingInfo& side, float num) {
    side.changeHp(num);
    if (Config_Debug::ShowHeroHPMsg)
        LogHelper::Log(side.PlayerId() ? "AI " : "", "玩家血量变化", side.hp, "(", num > 0 ? "+" : "", num,
                       ") max:", side.hpMax());
    // Less than one whole hit point is death: 0.7 counts as 0. AddHp and payRevive use the same
    // limit, so they agree on who is dead.
    if (int(side.hp) < 1) return die(side);
    publish(side);
}

void GateManager::AddHp(float num) {
    GateBattlingInfo& side = gate.self;
    // A dead hero takes neither wounds nor healing, so further hits in the same report can't make
    // him die twice. He comes back only through revive.
    if (!fight.isFightStarted || int(side.hp) < 1) return;
    // Once the wave is won, what is still flying can't turn the victory into a defeat.
    if (num < 0 && gate.waves.curWave.isWon()) return;
    if (num < 0) {
        num = reduced(side, num);
        // A wound that was spared completely sets off no effect.
        if (num < 0) setOff(side, On::Wound);
    } else {
        setOff(side, On::Heal);
        // These bonuses compound: a heal of 100 with 0.5 and 0.2 becomes 150, then 180.
        for (float bonus : shares(side, HeroValue::Heal, side.hp / side.hpMax())) {
            num += bonus * num;
            LogHelper::Log("吃鸡腿后获得回血加成", bonus);
        }
    }
    changeHp(side, num);
}

void GateManager::AddAIHp(float num) {
    GateBattlingInfo& side = gate.ai;
    if (!fight.isFightStarted || !side.player) return;
    if (num < 0) {
        ECSAttrBuffInfo buff = side.dynamicBuffInfo();
        // Simpler than for the hero: neither the Guard shares nor the base buff's mulDecDamage
        // count for the opponent.
        float reduction = side.HeroBase.dec_damage + std::abs(num) * buff.mulDecDamage + buff.addDecDamage;
        if (Config_Debug::ShowHeroHPMsg) LogHelper::Log("AI 玩家扣血", num, ", 伤害减免", reduction, ".");
        num = std::min(num + reduction, 0.0f);
    }
    changeHp(side, num);
}

void GateManager::heal(GateBattlingInfo& side, float num) {
    if (&side == &gate.self)
        AddHp(num);
    else
        AddAIHp(num);
}

void GateManager::recover(GateBattlingInfo& side, const char* by, float share) {
    // Healing effects are strengthened here, and for the hero a second time by the Heal shares in
    // AddHp. With 1000 hit points, a share of 0.1 and mulHpRecover 0.2, 120 is passed on.
    float num = side.hpMax() * share, bonus = num * side.fullBuff().mulHpRecover;
    if (Config_Debug::ShowHeroHPMsg) LogHelper::Log(by, "玩家回血", num + bonus, ", 恢复效果加成", bonus, ".");
    heal(side, num + bonus);
}
