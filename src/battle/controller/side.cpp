/*
 * Turns a hero's base values, passive skills and timed buffs into the numbers that the world gets.
 * fightAs fills a side from a player, and RecalculateSkillInfo sums the passive skills into
 * skillsBuffInfo, which stays as it is until the next call. Timed buffs are added afresh at each
 * reading, so they count at once. EcsPlayer gathers the result for publish and empties hpChange,
 * so it should be called only to send.
 */
#include "battle/controller/side.hpp"

#include <algorithm>

#include "battle/controller/effects.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/digits.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/predicates.hpp"
#include "player/skillItem.hpp"

const sm_gate& GateBattlingInfo::GateMo() const { return config().gate[GateId]; }
bool GateBattlingInfo::hasReviveLeft() const { return reliveNum < GateMo().reliveLimit; }
ECSAttrBuffInfo GateBattlingInfo::dynamicBuffInfo() const { return skillsBuffInfo + Buffs(RunTimeExtraBuffs); }

// `mul` is a share on top of the base and `add` isn't multiplied: 100 with 0.2 and 5 gives 125.
static float raised(float base, float mul, float add) { return base * mul + base + add; }
float GateBattlingInfo::hpMax() const {
    ECSAttrBuffInfo buff = dynamicBuffInfo();
    return raised(float(HeroBase.hp), buff.mulHp, buff.addHp);
}
float GateBattlingInfo::speed() const {
    ECSAttrBuffInfo buff = dynamicBuffInfo();
    return raised(HeroBase.speed, buff.mulHeroSpeed, buff.addHeroSpeed);
}
float GateBattlingInfo::collectRadius() const {
    ECSAttrBuffInfo buff = dynamicBuffInfo();
    return raised(HeroBase.collectRadius, buff.mulHeroCollectRadius, buff.addHeroCollectRadius);
}
// Unlike the values above, this one also takes BaseBuff, through fullBuff.
float GateBattlingInfo::mulSkillAtkRange() const { return HeroBase.Mo().mul_atk_range + fullBuff().mulAtkRange; }
int GateBattlingInfo::killedBossNum() const {
    int sum = 0;
    for (auto& [boss, kills] : bossStat) sum += kills;
    return sum;
}

// Keeps a pointer to the player, who must outlive the side. The hero's skill is appended to
// skill_zhudong, so the side is expected to be fresh.
void GateBattlingInfo::fightAs(const Player& who) {
    player = &who;
    HeroBase = who.BattleHero();
    gear = who.EquipInlayPredicates();
    tree = who.EnvovleRight();
    PredicateInss.clear();
    for (auto* live :
         {&HeroBase.PredicateInss_Special, &HeroBase.PredicateInss_Equip, &HeroBase.PredicateInss_EnvovleR})
        PredicateInss.insert(PredicateInss.end(), live->begin(), live->end());
    // Zero means full health. This needs HeroBase, from which hpMax is worked out.
    Initialize(0);
    int own = HeroBase.Mo().skillId;
    if (own < 1)
        logError(HeroBase.Mo().name, "的技能数据未设定!");
    else
        skill_zhudong.push_back(own);
}

// Effects of skills that are still owned keep their counters: a passive revive would never end otherwise.
void GateBattlingInfo::RecalculateSkillInfo() {
    // The list is rebuilt from nothing, so effects of skills no longer owned drop out; the old one
    // only supplies counters.
    auto before = std::exchange(SkillPredicateInss, {});
    skillsBuffInfo = {};
    for (int id : skill_beidong) {
        skillsBuffInfo += Buffs(GetPredicates(config().skills[id]));
        for (auto& [effect, fresh] : SkillItemVo{id}.PredicateInss()) {
            // An effect that two skills share is kept once, though the buffs of both are summed.
            if (contains(SkillPredicateInss, effect, &PredicateIns::tid)) continue;
            auto* known = itemWith(before, effect, &PredicateIns::tid);
            SkillPredicateInss.push_back(known ? *known : fresh);
        }
    }
}

void GateBattlingInfo::changeHp(float num) {
    // Only the top is limited; below zero EcsPlayer reports 0. The pending change keeps the full
    // amount: healing 10 at 95 of 100 gives 100 hit points and a change of 10.
    hp = std::min(hp + num, hpMax());
    hpChange += num;
}

void GateBattlingInfo::AddBuff(int buffId) {
    if (!config().buff.find(buffId)) return logError("未知的buff: ", buffId);
    guarded("buff", [&] {
        Ins_Buff buff(buffId, float(fight.world->time()));
        LogHelper::Log("获得", buff.Mo().name, "buff(", buffId, ")");
        // The same buff doesn't stack: the new one, with its later start time, replaces the old.
        RemoveBuff(buffId);
        RunTimeExtraBuffs.push_back(buff);
    });
}
void GateBattlingInfo::RemoveBuff(int buffId) {
    if (std::erase_if(RunTimeExtraBuffs, [buffId](const Ins_Buff& buff) { return buff.tid == buffId; }))
        LogHelper::Log("移除buff(", buffId, ")");
}

// Effects of equipment and timed buffs: speed, shield and invincibility.
static void addEffects(const GateBattlingInfo& side, EcsPlayerProps& stats) {
    // A maximum of 0 counts as no health, which avoids a division by zero.
    float health = stats.hpMax ? float(stats.hp) / float(stats.hpMax) : 0;
    // Shares compound: two of 0.1 turn a speed of 100 into 110, then 121.
    auto faster = [&](float by) { stats.speed += stats.speed * by; };
    for (float by : shares(side, HeroValue::Speed, health)) faster(by);
    // Of several the last one holds.
    for (float seconds : shares(side, HeroValue::SparedDeath, health)) stats.extraInvincibleOnDeath = int(seconds);
    for (float seconds : shares(side, HeroValue::ShieldTime, health)) stats.sheildProtectTime = seconds;
    for (const Ins_Buff& buff : side.RunTimeExtraBuffs) {
        stats.isInvincible |= buff.effectType == E_BuffEffectType::invincible;
        // A buff may have no effect. One for speed counts only above its share of health: with 0.5
        // and 0.2, a hero at 60% gets a fifth more speed, one at exactly 50% nothing.
        const sm_predicate* effect = buff.effect();
        if (effect && PredicateActionType(*effect) == E_PredicateActionType::mulMoveSpeed &&
            health > number<float>(effect->actionParam1))
            faster(number<float>(effect->actionParam2));
    }
}

EcsPlayerProps GateBattlingInfo::EcsPlayer() {
    ECSAttrBuffInfo buff = dynamicBuffInfo();
    const sm_hero& hero = HeroBase.Mo();
    EcsPlayerProps stats;
    stats.playerId = PlayerId();
    stats.ReseId = hero.heroResID;
    stats.typeID = hero.typeID;
    stats.Starlvl = hero.starLv;
    stats.skillId = config().skills[hero.skillId].typeId;
    stats.atk = int(raised(float(HeroBase.atk), buff.mulAtk, buff.addAtk));
    // Rounding alone would turn 0.7 into 1 and keep a dead hero alive.
    stats.hp = int(hp) < 1 ? 0 : rounded(hp);  // with less than one he is dead
    // Taken out here, so a change is reported once; a second call gives 0.
    stats.hpChange = rounded(std::exchange(hpChange, 0));
    stats.hpMax = rounded(hpMax());
    stats.level = CurrLevel;
    stats.speed = speed();
    stats.defaultCollectRadius = hero.pickup_radius;
    stats.collectRadius = collectRadius();
    stats.bigHitRate = HeroBase.hevHit_rate;
    stats.bigHitVal = HeroBase.hevHit_multy;
    stats.santHitRate = HeroBase.sentHit_rate;
    stats.instantKillMonsterRate = HeroBase.instantKillMonsterRate + buff.addInstantKillMonsterRate;
    stats.mulDamageOnBoss = HeroBase.BaseBuff.mulSpecialAndBossDamage;
    // Has to follow hp, hpMax and speed, since it reads the first two and raises the third.
    addEffects(*this, stats);
    return stats;
}

void EcsPlayerProps::Dump() const {
    LogHelper::Log("Hero :");
    for (const Field& field : membersOf<EcsPlayerProps>) {
        std::string value;
        printValue(value, *field.type, reinterpret_cast<const char*>(this) + field.offset);
        LogHelper::Log(field.name, ':', value);
    }
}

void publish(GateBattlingInfo& side) { fight.world->requests<EcsPlayerProps>().push(side.EcsPlayer()); }
// The hero goes out with skillsBuffInfo as it stands, because the recalculation happens in the
// second call. After a change to skill_beidong, RecalculateSkillInfo must run first, as it does in
// publishSkill.
void publishAll(GateBattlingInfo& side) {
    publish(side);
    UpdateEcsPlayerSkills(side);
}
