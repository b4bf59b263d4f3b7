// What the hero's modifiers make of his skills, and how they reach the world.
#include <algorithm>
#include <cmath>

#include "battle/controller/effects.hpp"
#include "battle/controller/side.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/predicates.hpp"

namespace {
using Kind = E_SkillEffectType;
using Set = ECSAttrBuffInfo;

// The hero's own share comes first, then the effects of the fight.
float changed(float base, float own, Change effect) { return (base * own + base) * (effect.mul + 1) + effect.add; }

// Speed, size, cool time and interval take some of the hero's modifiers even where the skill's flag is missing.
EcsSkillMo compute(const GateBattlingInfo& side, const sm_skills& row) {
    using Flag = EF_BuffEffectType;
    // Starts from the table's row, so what isn't changed below keeps the table's value.
    EcsSkillMo made = ecsSkill(row);
    const Set psk = side.dynamicBuffInfo(), &bsk = side.HeroBase.BaseBuff;
    auto can = [&row](Flag flag) { return CanEffectedByBuffType(row, flag); };
    auto on = [&](Kind kind) { return changeOf(side, row.typeId, kind); };

    // Cut to a whole number like the attack in EcsPlayer, so both agree. It applies even without
    // the Atk flag: 100 with a share of 0.5 and 10 more gives 160.
    float attack = float(int(float(side.HeroBase.atk) * psk.mulAtk + float(side.HeroBase.atk) + psk.addAtk));
    if (can(Flag::Atk)) attack = changed(attack, 0, on(Kind::Damage) + Change{psk.mulDamage, psk.addDamage});
    // The limits lie just inside the range of int; converting a larger float would be undefined.
    made.damage = int(std::clamp(std::round(attack * row.atkRate), -2e9f, 2e9f));

    Change cool = can(Flag::CoolDown) ? on(Kind::CoolTime) + Change{psk.mulCoolTime, psk.addCoolTime} : Change{};
    // For example, 10 seconds with an own share of -0.2 become 8; an effect of -0.25 and -1 then
    // makes them 6, and finally 5.
    made.coolTime = changed(row.coolTime, bsk.mulCoolTime, cool);
    // Tested before the limit below is applied, which would hide a negative result.
    if (made.coolTime < 0) LogHelper::LogWarning("冷却触发<0条件, 数值超出合理范围!");
    // Reductions add up over months. Without a limit a skill would fire in every step.
    made.coolTime = std::max(made.coolTime, row.coolTime / 5);

    // The flag decides only about the effects for this kind of change; the shares of the hero and
    // of psk count either way.
    Change speed = can(Flag::BulletSpeed) ? on(Kind::BulletSpeed) : Change{};
    made.bullet_speed = changed(row.bullet_speed * row.prime_bullet_speed, bsk.mulBullet_speed,
                                speed + Change{psk.mulBullet_speed, psk.addBullet_speed});

    // Without the flag even the hero's own share is left out.
    if (can(Flag::BulletSubstanTime))
        made.bullet_sustainTime =
            changed(row.bullet_sustainTime, bsk.mulBullet_sustainTime,
                    on(Kind::Bullet_SustainTime) + Change{psk.mulBullet_sustainTime, psk.addBullet_sustainTime});

    // Here the flag holds back psk as well, and only the hero's own share remains.
    Change size =
        can(Flag::AtkRange_or_BulletSize) ? on(Kind::BulletSize) + Change{psk.mulAtkRange, psk.addAtkRange} : Change{};
    made.bullet_size = changed(row.bullet_size, bsk.mulAtkRange, size);

    // Here `mul` is the factor itself; elsewhere it is added to 1.
    auto counted = [&](Flag flag, Kind kind, int base, int mine, int passive) {
        // Without the flag the hero's own extra is ignored too.
        if (!can(flag)) return base;
        Change more = on(kind);
        // A factor of 0 means that there is none, and mustn't wipe out the count. The hero's extra
        // is multiplied, the passive one isn't: base 2, own 1, factor 2, then 1 and 1 more make 8.
        return int(float(base + mine) * (more.mul > 0 ? more.mul : 1) + (more.add + float(passive)));
    };
    made.bullet_num =
        counted(Flag::BulletNumber, Kind::Bullet_num, row.bullet_num, bsk.addBullet_num, psk.addBullet_num);
    made.bullet_damageTimes = counted(Flag::DamageTimes, Kind::DamageTimes, row.bullet_damageTimes,
                                      bsk.addBullet_DamageTimes, psk.addBullet_DamageTimes);

    // The hero's flat bonus joins the base, so effects multiply it too: 3 and 1 with a share of
    // 0.5 give 6.
    if (can(Flag::Repulse_Distance))
        made.repulse_distance =
            changed(row.repulse_distance + bsk.addRepulse_Distance, 0,
                    on(Kind::Repulse_Distance) + Change{psk.mulRepulse_Distance, psk.addRepulse_Distance});
    made.bullet_ejectInterval =
        changed(row.bullet_ejectInterval, bsk.mulBulletEjectInterval,
                on(Kind::Bullet_EjectInterval) + Change{psk.mulBulletEjectInterval, psk.addBulletEjectInterval});

    // Buffs that the skill may inflict come from equipment, the hero and the evolve tree, each
    // with its percentage. Effects of passive skills aren't looked at here.
    const Predicates own = predicates(side.HeroBase.Mo().special_predicate);
    for (const Predicates* effects : {&side.gear, &own, &side.tree})
        for (const sm_predicate* effect : *effects)
            if (PredicateActionType(*effect) == E_PredicateActionType::addSkillBuff && actsOn(*effect, row.typeId))
                for (auto [buff, percent] : Chances(effect->actionParam2)) made.AddBuffId(buff, percent);
    return made;
}

void push(GateBattlingInfo& side, const sm_skills& row) {
    EcsSkillMo skill = compute(side, row);
    // Outside PvP the opponent's skills are worked out but not learnt.
    bool opponentAtPeace = side.PlayerId() && !mode(E_FightModel::PvP);
    if (fight.isFightStarted && !opponentAtPeace && row.skillType == int(E_SkillType::Auto))
        learn(side.PlayerId(), skill);
    // Extra skills are stored whatever the conditions above say, and a later push overwrites them
    // with new numbers. Unknown ids are skipped, and the extras of an extra aren't followed.
    for (int extra : Ints(row.extraSkillId))
        if (const sm_skills* more = config().skills.find(extra))
            fight.side(side.PlayerId()).extraSkills[extra] = compute(side, *more);
}
}  // namespace

void UpdateEcsPlayerSkills(GateBattlingInfo& side) {
    // Comes first because compute reads the sum that it rebuilds.
    side.RecalculateSkillInfo();
    for (int id : side.skill_zhudong) push(side, config().skills[id]);
    // Also those that effects have released: a bonus for seconds would stay with them, and a later one never come.
    for (const SkillState& skill : fight.skills)
        if (skill.playerID == side.PlayerId() && !contains(side.skill_zhudong, skill.data.skillId))
            push(side, config().skills[skill.data.skillId]);
}

// A passive skill must already be in skill_beidong, or the recalculation misses it.
void publishSkill(GateBattlingInfo& side, const sm_skills& row) {
    if (row.skillType == int(E_SkillType::Passive)) {
        LogHelper::Log("提升被动技能:", row.name, " lv ", row.starLv);
        // Current health grows by the share that this row adds to the maximum: without other
        // bonuses, 50 of 100 becomes 60 of 120 at 0.2. It bypasses changeHp, so no change is
        // reported as healing.
        if (float more = Buffs(GetPredicates(row)).mulHp; more > 0) {
            LogHelper::Log(row.name, " 提升血量上限的同时, 修改玩家血量(", side.hp, "->", side.hp * (1 + more), ")");
            side.hp *= 1 + more;
        }
    }
    side.RecalculateSkillInfo();
    // Needs the new sum. With an earlier bonus of 0.5 on a base of 100, a further 0.2 lifts 150 to
    // 180, but the maximum is only 170.
    side.hp = std::min(side.hp, side.hpMax());
    // For a passive row this only stores its extra skills, since push has just Auto skills learnt.
    push(side, row);
    // A passive skill changes all others.
    if (row.skillType == int(E_SkillType::Passive)) publishAll(side);
}
