#pragma once
// What changes a hero's numbers. Predicates are effects from a table. The static ones are summed into a set of
// modifiers; those that react to an event of the fight (a kill, a wound, a meal) keep counters of their own.
#include "engine/core/record.hpp"

struct sm_buff;
struct sm_hero;
struct sm_predicate;
enum class E_BuffEffectType : int;

using Predicates = std::vector<const sm_predicate*>;

// add…: amounts. mul…: fractions that are added to 1, so 0.2 is 20 % more. Two sets combine by adding each member.
struct ECSAttrBuffInfo {
    RECORD(ECSAttrBuffInfo);
    FIELD(float, addHp);
    FIELD(float, mulHp);
    FIELD(float, addEatFood);  // healing by food
    FIELD(float, mulEatFood);
    FIELD(float, addHpRecover);
    FIELD(float, mulHpRecover);
    FIELD(float, addHeroSpeed);
    FIELD(float, mulHeroSpeed);
    FIELD(float, addHeroCollectRadius);
    FIELD(float, mulHeroCollectRadius);
    FIELD(float, addAtk);
    FIELD(float, mulAtk);
    FIELD(float, addDamage);
    FIELD(float, mulDamage);
    FIELD(float, addDecDamage);  // less damage to the hero
    FIELD(float, mulDecDamage);
    FIELD(float, addAtkRange);
    FIELD(float, mulAtkRange);
    FIELD(float, mulBulletSize);
    FIELD(float, addModerate);  // slowing down
    FIELD(float, mulModerate);
    FIELD(float, addCoolTime);
    FIELD(float, mulCoolTime);
    FIELD(int, addBullet_num);
    FIELD(int, addBullet_DamageTimes);
    FIELD(float, addRepulse_Distance);
    FIELD(float, mulRepulse_Distance);
    FIELD(float, addBullet_speed);
    FIELD(float, mulBullet_speed);
    FIELD(float, addBulletEjectInterval);
    FIELD(float, mulBulletEjectInterval);
    FIELD(float, addBullet_sustainTime);
    FIELD(float, mulBullet_sustainTime);
    FIELD(float, mulGainExp);
    FIELD(float, mulGainGold);
    FIELD(float, addBigHitRate);  // heavy hits
    FIELD(float, addBigHitVal);
    FIELD(float, addSantHitRate);  // holy strikes
    FIELD(float, addInstantKillMonsterRate);
    FIELD(int, addReliveTimes);
    FIELD(float, mulEquipAtk);
    FIELD(float, mulEquipHp);
    FIELD(float, mulSpecialAndBossDamage);
    FIELD(float, mulDamageOnMonster);

    ECSAttrBuffInfo& operator+=(const ECSAttrBuffInfo&);
    friend ECSAttrBuffInfo operator+(ECSAttrBuffInfo a, const ECSAttrBuffInfo& b) { return a += b; }
};

// A buff on one side of a fight. `now` is the fight's game time in seconds.
struct Ins_Buff {
    RECORD(Ins_Buff);
    FIELD(int, tid);
    FIELD(E_BuffEffectType, effectType);
    FIELD(float, BornTime);
    FIELD(int, effectedTimes);
    FIELD(float, lastEffectTs);

    Ins_Buff() = default;
    Ins_Buff(int buffId, float now);  // throws BadData when the row names no effect
    const sm_buff& Mo() const;
    const sm_predicate* effect() const;  // what a buff of the effect `variable` names; null for the others
    float LiveTime(float now) const { return now - BornTime; }
    bool isFinish() const;  // it has acted more often than its row allows
    bool isExpired(float now) const;
};

// A predicate that reacts to events, during a fight.
struct PredicateIns {
    RECORD(PredicateIns);
    FIELD(int, uid);
    FIELD(int, tid);
    FIELD(int, innerCounter);   // events so far
    FIELD(int, effectedTimes);  // how often it acted

    static PredicateIns From_sm(const sm_predicate&);
    const sm_predicate& Mo() const;
};

void AddBuffEffect(const sm_predicate&, ECSAttrBuffInfo&);
ECSAttrBuffInfo Buffs(const Predicates&);
ECSAttrBuffInfo Buffs(const std::vector<Ins_Buff>&);  // the predicates that buffs of the effect `variable` name
std::vector<PredicateIns> Inss(const Predicates&);

// A hero's numbers at the start of a fight, which keeps this copy.
struct Battle_HeroBase {
    int HeroId = 0;
    int hp = 0;
    int atk = 0;
    float dec_damage = 0;  // share of the damage that the hero doesn't take
    float speed = 0;
    float collectRadius = 0;
    float hevHit_rate = 0;  // heavy hits, and their factor
    float hevHit_multy = 0;
    float sentHit_rate = 0;  // holy strikes
    float instantKillMonsterRate = 0;
    ECSAttrBuffInfo BaseBuff;
    std::vector<PredicateIns> PredicateInss_Special;  // the hero's own
    std::vector<PredicateIns> PredicateInss_Equip;
    std::vector<PredicateIns> PredicateInss_EnvovleR;  // from the evolve tree's right branch

    const sm_hero& Mo() const;
};
