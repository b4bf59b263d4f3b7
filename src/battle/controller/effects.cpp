/*
 * Turns effects, which the design tables describe by an action and text parameters, into acts and
 * bonuses during a fight. An event reaches setOff, which finds the matching row in reactions,
 * raises the effect's counters and runs the row's act, if it has one. Later shares and changeOf
 * look the same effects up in ofHero and ofSkills, and work out bonuses from health, level and
 * those counters. So a bonus that grows with kills or meals needs two rows: one that counts, and
 * one that turns the count into a share.
 */
#include "battle/controller/effects.hpp"

#include <algorithm>

#include "battle/controller/gateManager.hpp"
#include "battle/controller/screen.hpp"
#include "battle/fight.hpp"
#include "battle/report.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/predicates.hpp"
#include "foundation/random.hpp"

namespace {
using enum E_PredicateActionType;
using Side = GateBattlingInfo;
using Effect = PredicateIns;

// The meaning of a parameter depends on the action: param1 may be a number of kills, a limit of
// health or a skill's id.
float param1(const Effect& effect) { return number<float>(effect.Mo().actionParam1); }
float param2(const Effect& effect) { return number<float>(effect.Mo().actionParam2); }
float param3(const Effect& effect) { return number<float>(effect.Mo().actionParam3); }

// --- What sets them off ---

// By how much the number of times rises that an effect has acted.
int always(const Effect&) { return 1; }
int everyFew(const Effect& effect) {  // once, however many kills are reported together
    int few = int(param1(effect));
    // With param1 10, 35 kills and 2 earlier acts, 2 < 3 gives 1. A jump from 5 to 45 kills acts
    // once now and catches up by one at each later event. A param1 of 0 never acts.
    return few && effect.effectedTimes < effect.innerCounter / few;
}
int allUses(const Effect& effect) { return int(param1(effect)) - effect.effectedTimes; }
int oneUse(const Effect& effect) { return allUses(effect) > 0; }
int byChance(const Effect& effect) {
    if (!generalRandom.passes(param2(effect))) return 0;
    // With "2,5" and 4 so far, min(2, 5 - 4) adds 1. The resize fills a missing number with 0, so
    // that nothing is added and nothing is read past the end.
    auto numbers = Ints(effect.Mo().actionParam3).all();  // how many more, up to how many
    numbers.resize(2);
    return std::min(numbers[0], numbers[1] - effect.effectedTimes);
}

void addBuffs(Side& side, const Text& ids) {
    for (int buff : Ints(ids)) side.AddBuff(buff);
}
void buffsByKills(Side& side, const Effect& effect) {
    addBuffs(side, effect.Mo().actionParam2);
    publishAll(side);
}
void buffsByLargeKill(Side& side, const Effect& effect) {
    addBuffs(side, effect.Mo().actionParam1);
    publishAll(side);
}
void buffsByWound(Side& side, const Effect& effect) { addBuffs(side, effect.Mo().actionParam1); }

void healByTime(Side& side, const Effect& effect) { GateManager::recover(side, "[技能词条]", param2(effect)); }
void healByKills(Side& side, const Effect& effect) {
    side.changeHp(side.hpMax() * param2(effect));
    publish(side);
}
void healByLevel(Side& side, const Effect& effect) {
    // The heal goes out as a reported event; hp isn't changed here.
    report(*fight.world, {.type = EventHp, .val = int(param1(effect) * side.hpMax()), .playerID = side.PlayerId()});
}
void revive(Side& side, const Effect& effect) {
    // The share is taken of hpMax as it stands before the buffs are added: 0.5 of 2000 gives 1000.
    side.hp = side.hpMax() * param2(effect);
    addBuffs(side, effect.Mo().actionParam3);
}

void addShield(Side& side, const Effect& effect) {
    EcsPlayerProps stats = side.EcsPlayer();
    stats.sheildLayer = int(param2(effect));
    fight.world->requests<EcsPlayerProps>().push(stats);
}

void offerSkill(Side& side, const Effect&) {
    battleScreen->UpGradeExp(side.CurrLevel, [] {});
}
void releaseSkill(Side& side, const Effect& effect) {
    const sm_skills& skill = config().skills[int(param1(effect))];
    auto typeOf = [](int id) { return config().skills[id].typeId; };
    if (!skill.skillId || contains(side.skill_zhudong, skill.typeId, typeOf)) return;  // a learnt one keeps its level
    auto action = PredicateActionType(effect.Mo());
    const char* cause = action == releaseSkillAfterHurt      ? "受伤"
                        : action == releaseSkillAfterEatMeat ? "吃鸡腿后"
                                                             : "回血后";
    LogHelper::Log(cause, "释放新技能", skill.name);
    publishSkill(side, skill);
}

// reactionOf takes the row whose action and event both match. Rows without an act leave their mark
// in effectedTimes, which byMeals, byKills, count and usesLeft read.
constexpr struct Reaction {
    E_PredicateActionType action;
    On on;
    int (*rise)(const Effect&) = always;
    void (*act)(Side&, const Effect&) = nullptr;  // once for each time. Without one it only counts
} reactions[] = {
    {extraSkillSelect, On::Start, allUses, offerSkill},
    {extraSkillRefresh, On::Refresh, oneUse},
    {recoverHpPerSecs, On::Second, everyFew, healByTime},
    {recoverHPOnLevelUP, On::Level, always, healByLevel},
    {extraBulletNum, On::Level, byChance},
    {recoverHpOnKillNumber, On::Kill, everyFew, healByKills},
    {addSheildOnKillNumber, On::Kill, everyFew, addShield},
    {addDamageOnKillNumber, On::Kill, everyFew},
    {addDecDamageOnKillNumber, On::Kill, everyFew},
    {addSkillCooldownOnKillNumber, On::Kill, everyFew},
    {addHeroBuffOnKillNumber, On::Kill, everyFew, buffsByKills},
    {addHeroBuffOnKillBossOrSpecial, On::LargeKill, always, buffsByLargeKill},
    {releaseSkillAfterEatMeat, On::Meal, always, releaseSkill},
    {mulRecoverHpAfterEatMeat, On::Meal},
    {mulSpeedAfterEatMeat, On::Meal},
    {addBuffAfterHurt, On::Wound, always, buffsByWound},
    {releaseSkillAfterHurt, On::Wound, always, releaseSkill},
    {releaseSkillAfterRecoverHP, On::Heal, always, releaseSkill},
    {extraReliveTime, On::Death, oneUse, revive},
};
const Reaction* reactionOf(const Effect& effect, On on) {
    auto action = PredicateActionType(effect.Mo());
    return itemThat(reactions, [&](const Reaction& row) { return row.action == action && row.on == on; });
}

// --- What they change while they last ---

struct Asked {
    float health;  // the share of his hit points
    int level = 0;
    E_SkillEffectType value{};  // of a skill
};

float seconds(const Effect& effect, const Asked&) { return param1(effect); }
// Both comparisons are strict: with health at exactly param1, above and below each give 0.
float above(const Effect& effect, const Asked& now) { return now.health > param1(effect) ? param2(effect) : 0; }
float below(const Effect& effect, const Asked& now) { return now.health < param1(effect) ? param2(effect) : 0; }
float byMeals(const Effect& effect, const Asked&) {
    // At 0.1 a meal and a limit of 0.5, seven meals give min(0.7, 0.5) = 0.5.
    return std::min(param1(effect) * float(effect.effectedTimes), param2(effect));
}
float byKills(const Effect& effect, const Asked&) {  // the third number is the most, or of a shorter cooldown the least
    // Twelve acts of 0.05 make 0.6, which an end of 0.5 cuts to 0.5. Twenty acts of -0.02 make
    // -0.4, which an end of -0.3 holds at -0.3. The end's sign picks the comparison, so it must
    // match that of param2.
    float share = param2(effect) * float(effect.effectedTimes), end = param3(effect);
    return end < 0 ? std::max(share, end) : std::min(share, end);
}
float byLevel(const Effect& effect, const Asked& now) {
    // Level 1 gives nothing. At level 11, with param2 5 and param3 8, min(8, 10) levels give 5 * 8
    // / 100 = 0.4.
    return param2(effect) * float(std::min(int(param3(effect)), now.level - 1)) / 100;
}
float count(const Effect& effect, const Asked&) { return float(effect.effectedTimes); }

// It names several values with a number for each: "Damage,CoolTime" and "0.5,-0.1".
float byName(const Effect& effect, const Asked& now) {
    float sum = 0;
    auto values = split(effect.Mo().actionParam2, ',');
    auto numbers = split(effect.Mo().actionParam3, ',');
    // Names and numbers pair up by position, and what one list has beyond the other is ignored.
    // Asked for CoolTime, the example gives -0.1.
    for (size_t i = 0; i < std::min(values.size(), numbers.size()); i++)
        if (named<E_SkillEffectType>(values[i]) == now.value) sum += number<float>(numbers[i]);
    return sum;
}

constexpr struct {
    E_PredicateActionType action;
    HeroValue value;
    float (*share)(const Effect&, const Asked&);
} ofHero[] = {
    {mulSpeedWhenHpGreatThanX, HeroValue::Speed, above},
    {mulSpeedAfterEatMeat, HeroValue::Speed, byMeals},
    {mulRecoverHpAfterEatMeat, HeroValue::Heal, byMeals},
    {mulDecDamageWhenHpLittleThanX, HeroValue::Guard, below},
    {addDecDamageOnKillNumber, HeroValue::Guard, byKills},
    {extraInvincibleOnDeath, HeroValue::SparedDeath, seconds},
    {setPlayerSheildProtectTime, HeroValue::ShieldTime, seconds},
};

constexpr auto anyValue = E_SkillEffectType::None;
// In a listed row actionParam1 holds skill types, so its share function must keep to param2 and
// param3. A row with anyValue is asked for every value, and byName gives 0 for those that the
// effect doesn't name.
constexpr struct {
    E_PredicateActionType action;
    E_SkillEffectType value;
    float (*share)(const Effect&, const Asked&);
    float Change::*part = &Change::mul;
    bool listed = false;  // it acts only on the skills that it lists
} ofSkills[] = {
    {mulAtkWhenHpGreatThanX, E_SkillEffectType::Damage, above},
    {mulAtkWhenHpLittleThanX, E_SkillEffectType::Damage, below},
    {mulAtkRangeWhenHpLittleThanX, E_SkillEffectType::BulletSize, below},
    {mulCoolDownWhenHpLittleThanX, E_SkillEffectType::CoolTime, below},
    {mulBulletSustainWhenHpLittleThanX, E_SkillEffectType::Bullet_SustainTime, below},
    {addDamageOnKillNumber, E_SkillEffectType::Damage, byKills},
    {addSkillCooldownOnKillNumber, E_SkillEffectType::CoolTime, byKills},
    {extraBulletNum, E_SkillEffectType::Bullet_num, count, &Change::add, true},
    {extraAtkByLvl, E_SkillEffectType::Damage, byLevel, &Change::mul, true},
    {addSkillEffect, anyValue, byName, &Change::add, true},
    {mulSkillEffect, anyValue, byName, &Change::mul, true},
};

// The damage that worn equipment and the evolve tree always give. Their other bonuses are in HeroBase.BaseBuff.
float standingDamage(const Side& side) {
    float sum = 0;
    for (const Predicates* effects : {&side.gear, &side.tree})
        for (const sm_predicate* effect : *effects) {
            auto action = PredicateActionType(*effect);
            if (action == mulDamage) sum += number<float>(effect->actionParam1);
            if (action != mulDamageByLevel) continue;
            int step = int(number<float>(effect->actionParam1));
            // Only whole steps count: with a step of 5, level 23 has 4, and 0.02 for each gives
            // 0.08 before the limit. A step of 0 must not reach the division.
            float levels = step ? float(side.CurrLevel / step) : 0;
            sum += std::min(number<float>(effect->actionParam2) * levels, number<float>(effect->actionParam3));
        }
    return sum;
}
}  // namespace

// What an effect does may renew the passive skills' effects, so each is counted first, and acts as a copy.
bool setOff(GateBattlingInfo& side, On on, int num) {
    bool acted = false;
    for (auto* effects : {&side.PredicateInss, &side.SkillPredicateInss})
        for (size_t i = 0; i < effects->size(); i++) {
            PredicateIns& live = (*effects)[i];
            const Reaction* row = reactionOf(live, on);
            bool worn = effects == &side.PredicateInss;
            if (!row || (worn && row->action == recoverHpPerSecs)) continue;  // only passive skills heal so
            // innerCounter holds what was reported, such as kills, and effectedTimes how often the
            // effect acted; everyFew compares the two.
            live.innerCounter += num;
            int times = std::max(row->rise(live), 0);
            live.effectedTimes += times;
            acted |= times > 0;
            // An act may renew the list that live points into, so live must not be used once the
            // first act has run.
            for (const PredicateIns copy = live; times > 0 && row->act; times--) row->act(side, copy);
        }
    return acted;
}

// Publishes again the skills that these effects have released, and leaves the counters alone. The
// search goes by action without an event, which works because each action that releases a skill
// has a single row.
void releaseAgain(GateBattlingInfo& side) {
    for (const PredicateIns& live : side.PredicateInss) {
        auto action = PredicateActionType(live.Mo());
        const Reaction* row = itemWith(reactions, action, &Reaction::action);
        if (live.effectedTimes && row && row->act == releaseSkill) releaseSkill(side, live);
    }
}

// Each time all of them are used, so they don't add up.
int usesLeft(const GateBattlingInfo& side, On on) {
    int left = 0;
    // Effects with 1 and 3 uses left give 3, not 4, since one event uses up both.
    for (const PredicateIns& live : side.PredicateInss)
        if (reactionOf(live, on)) left = std::max(left, allUses(live));
    return left;
}

// The shares stay separate, one for each effect. An effect whose condition isn't met still puts in
// a 0.
std::vector<float> shares(const GateBattlingInfo& side, HeroValue value, float health) {
    std::vector<float> all;
    for (const PredicateIns& live : side.PredicateInss)
        for (auto& row : ofHero)
            if (row.value == value && row.action == PredicateActionType(live.Mo())) {
                // Only health is filled in; level stays 0, so byLevel would give a wrong share in
                // ofHero.
                all.push_back(row.share(live, {health}));
                if (row.action == mulSpeedAfterEatMeat) LogHelper::Log("吃鸡腿后获得速度加成 ", all.back());
            }
    return all;
}

// Shares add up and don't multiply: 0.2 and 0.3 raise mul by 0.5. The part that a row names
// decides whether its share goes to mul or to add.
Change changeOf(const GateBattlingInfo& side, int skillType, E_SkillEffectType value) {
    Change sum;
    if (value == E_SkillEffectType::Damage) sum.mul += standingDamage(side);
    Asked now{side.hp / side.hpMax(), side.CurrLevel, value};
    for (const PredicateIns& live : side.PredicateInss) {
        auto action = PredicateActionType(live.Mo());
        for (auto& row : ofSkills)
            if (row.action == action && (row.value == value || row.value == anyValue) &&
                (!row.listed || actsOn(live.Mo(), skillType)))
                sum.*row.part += row.share(live, now);
    }
    return sum;
}

// A 0 in the list stands for every skill type; a list without numbers matches none.
bool actsOn(const sm_predicate& effect, int skillType) {
    for (int type : Ints(effect.actionParam1))
        if (type == skillType || type == 0) return true;
    return false;
}
