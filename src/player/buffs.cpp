/*
 * Turns predicates and buffs into one set of modifiers, and into live instances for the predicates
 * that react to events. AddBuffEffect looks up a predicate's action in the effects table and adds
 * its parameter to the member named there. Both forms of Buffs start from an empty set and call it
 * for each predicate, so the result is a plain sum. A buff contributes through effect(), which
 * leads from its row to a predicate.
 */
#include "player/buffs.hpp"

#include "config/store/store.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "foundation/predicates.hpp"

namespace {
using enum E_PredicateActionType;
using Set = ECSAttrBuffInfo;

// Which modifier a predicate's parameter adds to. Two actions change two modifiers each.
constexpr struct {
    E_PredicateActionType action;
    // Points to float members only, which is why AddBuffEffect handles the int addBullet_num by
    // itself.
    float Set::*member;
    Text sm_predicate::*parameter = &sm_predicate::actionParam1;
} effects[] = {
    {addHp, &Set::addHp},
    {mulHp, &Set::mulHp},
    {addEatFood, &Set::addEatFood},
    {mulEatFood, &Set::mulEatFood},
    {addHpRecover, &Set::addHpRecover},
    {mulHpRecover, &Set::mulHpRecover},
    {addMoveSpeed, &Set::addHeroSpeed},
    {mulMoveSpeed, &Set::mulHeroSpeed},
    {addHeroCollectRadius, &Set::addHeroCollectRadius},
    {mulHeroCollectRadius, &Set::mulHeroCollectRadius},
    {addModerate, &Set::addModerate},
    {mulModerate, &Set::mulModerate},
    {addAtk, &Set::addAtk},
    {mulAtk, &Set::mulAtk},
    {addDamage, &Set::addDamage},
    {mulDamage, &Set::mulDamage},
    {addDecDamage, &Set::addDecDamage},
    {mulDecDamage, &Set::mulDecDamage},
    {addAtkRange, &Set::addAtkRange},
    {mulAtkRange, &Set::mulAtkRange},
    {mulBulletSize, &Set::mulBulletSize},
    {mulCoolTime, &Set::mulCoolTime},
    {addBulletSpeed, &Set::addBullet_speed},
    {mulBulletSpeed, &Set::mulBullet_speed},
    {addBulletEjectInterval, &Set::addBulletEjectInterval},
    {mulBulletEjectInterval, &Set::mulBulletEjectInterval},
    {addBullet_SustainTime, &Set::addBullet_sustainTime},
    {mulBullet_SustainTime, &Set::mulBullet_sustainTime},
    {mulExpGain, &Set::mulGainExp},
    {mulGoldGain, &Set::mulGainGold},
    {addBigHitRate, &Set::addBigHitRate},
    {addBigHitVal, &Set::addBigHitVal},
    {addSantHitRate, &Set::addSantHitRate},
    {addBigHitRateAndVal, &Set::addBigHitRate},
    {addBigHitRateAndVal, &Set::addBigHitVal, &sm_predicate::actionParam2},
    {addInstantKillMonsterRate, &Set::addInstantKillMonsterRate},
    {mulEquipBasicProps, &Set::mulEquipAtk},
    {mulEquipBasicProps, &Set::mulEquipHp, &sm_predicate::actionParam2},
    {mulSpecialAndBossDamage, &Set::mulSpecialAndBossDamage},
    {mulDamageOnMonster, &Set::mulDamageOnMonster},
};
}  // namespace

ECSAttrBuffInfo& ECSAttrBuffInfo::operator+=(const ECSAttrBuffInfo& other) {
    // Walks the record's field list, so a new FIELD is summed without a change here. It has to be
    // a float or an int, because whatever isn't float32 is added as an int.
    for (const Field& field : membersOf<ECSAttrBuffInfo>) {
        void* into = reinterpret_cast<char*>(this) + field.offset;
        const void* more = reinterpret_cast<const char*>(&other) + field.offset;
        if (field.type->kind == Kind::float32)
            *static_cast<float*>(into) += *static_cast<const float*>(more);
        else
            *static_cast<int*>(into) += *static_cast<const int*>(more);
    }
    return *this;
}

void AddBuffEffect(const sm_predicate& predicate, ECSAttrBuffInfo& set) {
    E_PredicateActionType action = PredicateActionType(predicate);
    if (action == addBullet_num) set.addBullet_num += number<int>(predicate.actionParam1);
    // Goes on after a match, since an action may have a second row: addBigHitRateAndVal adds
    // actionParam1 to the rate and actionParam2 to the value. An action without a row leaves these
    // members alone.
    for (auto& effect : effects)
        if (effect.action == action) set.*effect.member += number<float>(predicate.*effect.parameter);
}
ECSAttrBuffInfo Buffs(const Predicates& predicates) {
    ECSAttrBuffInfo sum;
    // The pointers are dereferenced unchecked, so none may be null. A predicate listed twice
    // counts twice.
    for (const sm_predicate* predicate : predicates) AddBuffEffect(*predicate, sum);
    return sum;
}
ECSAttrBuffInfo Buffs(const std::vector<Ins_Buff>& buffs) {
    ECSAttrBuffInfo sum;
    // Neither isFinish nor isExpired is asked here: a buff counts for as long as it's in the list.
    for (const Ins_Buff& buff : buffs)
        if (auto* effect = buff.effect()) AddBuffEffect(*effect, sum);
    return sum;
}
std::vector<PredicateIns> Inss(const Predicates& predicates) {
    std::vector<PredicateIns> live;
    // Actions 200 to 399, both included, are the ones that become instances; the rest are left
    // out.
    for (const sm_predicate* predicate : predicates)
        if (int action = int(PredicateActionType(*predicate)); action >= 200 && action <= 399)
            live.push_back(PredicateIns::From_sm(*predicate));
    return live;
}

// tid has to be set before the body runs, because Mo() finds the row by it.
Ins_Buff::Ins_Buff(int buffId, float now) : tid(buffId), BornTime(now) {
    auto effect = named<E_BuffEffectType>(Mo().actionType);
    if (!effect) throw BadData(join("buff ", buffId, " has no effect named \"", Mo().actionType, '"'));
    effectType = *effect;
}
const sm_buff& Ins_Buff::Mo() const { return config().buff[tid]; }
const sm_predicate* Ins_Buff::effect() const {
    // actionParam1 is read as a predicate's id for `variable` alone; for other effects it isn't
    // looked up.
    return effectType == E_BuffEffectType::variable ? &config().predicate[int(Mo().actionParam1)] : nullptr;
}
// An effectTimes below 1 means no limit. With 3, a count of 3 isn't finished yet, but 4 is.
bool Ins_Buff::isFinish() const { return Mo().effectTimes >= 1 && effectedTimes > Mo().effectTimes; }
// A lifeTime of 0 or less never runs out. Born at 10 with a lifeTime of 5, a buff still lives at
// 15 and is expired just after.
bool Ins_Buff::isExpired(float now) const { return Mo().lifeTime > 0 && LiveTime(now) > Mo().lifeTime; }

PredicateIns PredicateIns::From_sm(const sm_predicate& predicate) {
    // One counter serves all calls and isn't reset, so two instances of the same predicate still
    // differ in uid.
    static int sid = 0;
    return {.uid = sid++, .tid = predicate.id};
}
const sm_predicate& PredicateIns::Mo() const { return config().predicate[tid]; }

const sm_hero& Battle_HeroBase::Mo() const { return config().hero[HeroId]; }
