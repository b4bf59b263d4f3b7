// What the hero's modifiers make of his skills, and how they reach the world.
#include <algorithm>
#include <cmath>

#include "battle/controller/side.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/logHelper.hpp"

namespace {
using enum E_PredicateActionType;
using Kind = E_SkillEffectType;
using Set = ECSAttrBuffInfo;

struct Effect {
    float mul = 0, add = 0;
    Effect operator+(Effect other) const { return {mul + other.mul, add + other.add}; }
};

// The hero's own share comes first, then the effects of the fight.
float changed(float base, float own, Effect effect) { return (base * own + base) * (effect.mul + 1) + effect.add; }

Kind kindOf(std::string_view text) { return named<Kind>(text).value_or(Kind::None); }

// A skill that names several kinds has a number for each: "Damage,CoolTime" and "0.5,-0.1".
float listed(const PredicateIns& live, Kind kind) {
    float sum = 0;
    auto kinds = split(live.Mo().actionParam2, ',');
    auto numbers = split(live.Mo().actionParam3, ',');
    for (size_t i = 0; i < std::min(kinds.size(), numbers.size()); i++)
        if (kindOf(kinds[i]) == kind) sum += number<float>(numbers[i]);
    return sum;
}

// Effects that act while the hero is above or below a share of his hit points.
constexpr struct {
    E_PredicateActionType action;
    Kind kind;
    bool above = false;
} byHealth[] = {{mulAtkWhenHpGreatThanX, Kind::Damage, true},
                {mulAtkWhenHpLittleThanX, Kind::Damage},
                {mulAtkRangeWhenHpLittleThanX, Kind::BulletSize},
                {mulCoolDownWhenHpLittleThanX, Kind::CoolTime},
                {mulBulletSustainWhenHpLittleThanX, Kind::Bullet_SustainTime}};

// The damage that worn equipment and the evolve tree always give. Their other bonuses are in HeroBase.BaseBuff.
float standingDamage(const GateBattlingInfo& side) {
    float sum = 0;
    for (const Predicates* effects : {&side.gear, &side.tree})
        for (const sm_predicate* effect : *effects) {
            auto action = PredicateActionType(*effect);
            if (action == mulDamage) sum += number<float>(effect->actionParam1);
            if (action != mulDamageByLevel) continue;
            int step = int(number<float>(effect->actionParam1));
            float levels = step ? float(side.CurrLevel / step) : 0;
            sum += std::min(number<float>(effect->actionParam2) * levels, number<float>(effect->actionParam3));
        }
    return sum;
}

Effect effectOn(const GateBattlingInfo& side, int skillType, Kind kind) {
    Effect sum;
    if (kind == Kind::Damage) sum.mul += standingDamage(side);
    float health = side.hp / side.hpMax();
    for (const PredicateIns& live : side.PredicateInss) {
        auto action = PredicateActionType(live.Mo());
        float times = float(live.effectedTimes);
        for (auto& row : byHealth)
            if (row.action == action && row.kind == kind && (row.above ? health > P1(live) : health < P1(live)))
                sum.mul += P2(live);
        if (action == addDamageOnKillNumber && kind == Kind::Damage && times >= 1)
            sum.mul += std::min(P2(live) * times, P3(live));
        if (action == addSkillCooldownOnKillNumber && kind == Kind::CoolTime && times >= 1)
            sum.mul += std::max(P2(live) * times, P3(live));  // shorter, down to the third number
        if (action != extraBulletNum && action != extraAtkByLvl && action != addSkillEffect && action != mulSkillEffect)
            continue;
        if (!actsOn(live, skillType)) continue;
        if (action == extraBulletNum && kind == Kind::Bullet_num) sum.add += times;
        if (action == extraAtkByLvl && kind == Kind::Damage && side.CurrLevel >= 2)
            sum.mul += P2(live) * float(int(P3(live)) < side.CurrLevel ? int(P3(live)) : side.CurrLevel - 1) / 100;
        if (action == addSkillEffect) sum.add += listed(live, kind);
        if (action == mulSkillEffect) sum.mul += listed(live, kind);
    }
    return sum;
}

// Speed, size, cool time and interval take some of the hero's modifiers even where the skill's flag is missing.
EcsSkillMo compute(const GateBattlingInfo& side, const sm_skills& row) {
    using Flag = EF_BuffEffectType;
    EcsSkillMo made = ecsSkill(row);
    const Set psk = side.dynamicBuffInfo(), &bsk = side.HeroBase.BaseBuff;
    auto can = [&row](Flag flag) { return CanEffectedByBuffType(row, flag); };
    auto on = [&](Kind kind) { return effectOn(side, row.typeId, kind); };

    float attack = float(int(float(side.HeroBase.atk) * psk.mulAtk + float(side.HeroBase.atk) + psk.addAtk));
    if (can(Flag::Atk)) attack = changed(attack, 0, on(Kind::Damage) + Effect{psk.mulDamage, psk.addDamage});
    made.damage = int(std::clamp(std::round(attack * row.atkRate), -2e9f, 2e9f));

    Effect cool = can(Flag::CoolDown) ? on(Kind::CoolTime) + Effect{psk.mulCoolTime, psk.addCoolTime} : Effect{};
    made.coolTime = changed(row.coolTime, bsk.mulCoolTime, cool);
    if (made.coolTime < 0) LogHelper::LogWarning("冷却触发<0条件, 数值超出合理范围!");

    Effect speed = can(Flag::BulletSpeed) ? on(Kind::BulletSpeed) : Effect{};
    made.bullet_speed = changed(row.bullet_speed * row.prime_bullet_speed, bsk.mulBullet_speed,
                                speed + Effect{psk.mulBullet_speed, psk.addBullet_speed});

    if (can(Flag::BulletSubstanTime))
        made.bullet_sustainTime =
            changed(row.bullet_sustainTime, bsk.mulBullet_sustainTime,
                    on(Kind::Bullet_SustainTime) + Effect{psk.mulBullet_sustainTime, psk.addBullet_sustainTime});

    Effect size =
        can(Flag::AtkRange_or_BulletSize) ? on(Kind::BulletSize) + Effect{psk.mulAtkRange, psk.addAtkRange} : Effect{};
    made.bullet_size = changed(row.bullet_size, bsk.mulAtkRange, size);

    auto counted = [&](Flag flag, Kind kind, int base, int mine, int passive) {  // a factor takes the place of 1
        if (!can(flag)) return base;
        Effect more = on(kind);
        return int(float(base + mine) * (more.mul > 0 ? more.mul : 1) + (more.add + float(passive)));
    };
    made.bullet_num =
        counted(Flag::BulletNumber, Kind::Bullet_num, row.bullet_num, bsk.addBullet_num, psk.addBullet_num);
    made.bullet_damageTimes = counted(Flag::DamageTimes, Kind::DamageTimes, row.bullet_damageTimes,
                                      bsk.addBullet_DamageTimes, psk.addBullet_DamageTimes);

    if (can(Flag::Repulse_Distance))
        made.repulse_distance =
            changed(row.repulse_distance + bsk.addRepulse_Distance, 0,
                    on(Kind::Repulse_Distance) + Effect{psk.mulRepulse_Distance, psk.addRepulse_Distance});
    made.bullet_ejectInterval =
        changed(row.bullet_ejectInterval, bsk.mulBulletEjectInterval,
                on(Kind::Bullet_EjectInterval) + Effect{psk.mulBulletEjectInterval, psk.addBulletEjectInterval});

    const Predicates own = predicates(side.HeroBase.Mo().special_predicate);
    for (const Predicates* effects : {&side.gear, &own, &side.tree})
        for (const sm_predicate* effect : *effects)
            if (PredicateActionType(*effect) == addSkillBuff && actsOn(PredicateIns{.tid = effect->id}, row.typeId))
                for (auto [buff, percent] : Chances(effect->actionParam2)) made.AddBuffId(buff, percent);
    return made;
}

void push(GateBattlingInfo& side, const sm_skills& row) {
    EcsSkillMo skill = compute(side, row);
    bool opponentAtPeace = side.PlayerId() && !mode(E_FightModel::PvP);
    if (fight.isFightStarted && !opponentAtPeace && row.skillType == int(E_SkillType::Auto))
        learn(side.PlayerId(), skill);
    for (int extra : Ints(row.extraSkillId))
        if (const sm_skills* more = config().skills.find(extra))
            fight.side(side.PlayerId()).extraSkills[extra] = compute(side, *more);
}
}  // namespace

void UpdateEcsPlayerSkills(GateBattlingInfo& side) {
    side.RecalculateSkillInfo();
    for (int id : side.skill_zhudong) push(side, config().skills[id]);
}

void UpdateEcsPlayerSkill(GateBattlingInfo& side, const sm_skills& row) {
    if (row.skillType == int(E_SkillType::Passive)) {
        LogHelper::Log("提升被动技能:", row.name, " lv ", row.starLv);
        if (float more = Buffs(GetPredicates(row)).mulHp; more > 0) {
            LogHelper::Log(row.name, " 提升血量上限的同时, 修改玩家血量(", side.hp, "->", side.hp * (1 + more), ")");
            side.hp *= 1 + more;
        }
    }
    side.RecalculateSkillInfo();
    push(side, row);
    // A passive skill changes all others.
    if (row.skillType == int(E_SkillType::Passive)) publishAll(side);
}
