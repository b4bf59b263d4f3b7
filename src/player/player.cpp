/*
 * Computes hero, pet and stamina values and collects the predicates that evolve nodes, gems,
 * equipment and sets grant. CurHero is the start of the fighting values: Atk, Hp, BaseBuff,
 * FightPower and BattleHero each build a fresh view of the current hero, and pet values build on
 * Atk and Hp. Results aren't kept, so a changed record shows at the next call. Two functions serve
 * writing: UpdateGuideTypeState sets the guide fields, and purseOf hands out a reference into the
 * record.
 */
#include "player/player.hpp"

#include <algorithm>
#include <stdexcept>
#include <thread>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/digits.hpp"
#include "foundation/enums.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "player/heroView.hpp"

namespace {
void add(Predicates& all, int id) {
    // A row with id 0 adds nothing, so callers needn't check their ids first. The list keeps
    // pointers to the config's rows, not copies.
    const sm_predicate& row = config().predicate[id];
    if (row.id) all.push_back(&row);
}
}  // namespace

// Initialised with the program's statics, so it is the thread that starts the program. If mine()
// set it at its first call, it would take whichever thread came first.
static const std::thread::id mainThread = std::this_thread::get_id();
const Player& mine() {
    if (std::this_thread::get_id() != mainThread) throw std::logic_error("a rule was called without its player");
    return me;
}

Vo_Hero Player::CurHero() const {
    const Ins_Hero* hero = heros.CurHero();
    // Without a current hero an empty one stands in, so callers need no null check.
    return hero ? Vo_Hero(*hero, *this) : Vo_Hero({}, *this);
}
int Player::Atk() const { return CurHero().stats().atk; }
int Player::Hp() const { return CurHero().stats().hp; }
ECSAttrBuffInfo Player::BaseBuff() const { return CurHero().BaseBuff(); }

Predicates Player::EnvovleLeft() const {
    Predicates all;
    for (const sm_evolve& node : config().evolve)
        if (node.typeId <= gates.evolveMaxId_left) add(all, node.predicateId);
    return all;
}
Predicates Player::EnvovleRight() const {
    Predicates all;
    // The lower bound matters: a row with specificEvolveId 0 would otherwise pass the comparison
    // with evolveMaxId_right and count as unlocked.
    for (const sm_evolve& node : config().evolve)
        if (node.specificEvolveId >= 1 && node.specificEvolveId <= gates.evolveMaxId_right)
            add(all, node.specificPredicateId);
    return all;
}
Predicates Player::EquipInlayPredicates() const {
    Predicates all;
    for (auto& [_, piece] : store.GetEquipeds()) {
        for (auto [slot, uid] : piece.gemSetSlot)
            if (const Ins_Gem* gem = store.gemStore.find(uid)) add(all, gem->predicateId);
        for (const sm_predicate* unlocked : piece.UnlockedPredicates()) all.push_back(unlocked);
    }
    for (const Vo_Equip_Suit& suit : store.Equip_Suit_All()) add(all, number<int>(suit.Mo().effect));
    return all;
}

int Player::FightPower() const {
    const Battle_HeroBase hero = CurHero().stats();
    const ECSAttrBuffInfo& buff = hero.BaseBuff;
    float mulAtk = config().globalsettings.fightPower_MulAtk, mulHp = config().globalsettings.fightPower_MulHp;
    float equipment = 0;
    for (auto& [_, piece] : store.GetEquipeds()) equipment += piece.mulFightPower();

    // Single precision, and in this order: the result must equal the server's.
    float power = mulAtk * float(hero.atk) + mulHp * float(hero.hp);
    power += config().glc2.fightPower_bitHitParas * (mulAtk * ((hero.hevHit_rate + 1) * (hero.hevHit_multy + 1)));
    power += mulHp * (buff.addEatFood * (buff.mulEatFood + 1));
    power += mulHp * (buff.addDecDamage * (buff.mulDecDamage + 1));
    // The multiplier starts from 1, so a hero without equipment keeps the whole sum. Equipment of
    // 0.2 and a hero's 0.1 give 1.3 times the power.
    power *= equipment + 1 + hero.Mo().mulFightPower;
    LogHelper::Log("基础攻击力:", hero.atk, " * 攻击力系数: ", mulAtk, " ");
    LogHelper::Log("基础生命值:", hero.hp, " *  生命值系数: ", mulHp, " ");
    LogHelper::Log("(1+暴击率): ", hero.hevHit_rate + 1, " * (1+暴击伤害): ", hero.hevHit_multy + 1, " *攻击力系数 ",
                   mulAtk);
    LogHelper::Log("肉食恢复加成:", buff.addEatFood, " * (1+肉食恢复效果): ", buff.mulEatFood + 1, " * 生命值系数",
                   mulHp);
    LogHelper::Log("伤害减免值:", buff.addDecDamage, " * (1+伤害减免效果)", buff.mulDecDamage + 1, " * 生命值系数",
                   mulHp);
    LogHelper::Log("1+装备系数", equipment, " +角色系数 ", hero.Mo().mulFightPower);
    return rounded(power);
}

Battle_HeroBase Player::BattleHero() const {
    Vo_Hero hero = CurHero();
    Battle_HeroBase copy = hero.stats();
    copy.PredicateInss_Special = Inss(hero.SpecialPredicates());
    copy.PredicateInss_Equip = Inss(EquipInlayPredicates());
    copy.PredicateInss_EnvovleR = Inss(EnvovleRight());
    return copy;
}

// Pets inherit only whole hundreds of percent of the player's value.
static int petValue(int inheritPercent, int players, int base, int perLevel, int level) {
    // For 250 percent the integer division gives 2: with a player's value of 100, base 10 and 3
    // per level, level 4 gets 200 + 10 + 12 = 222. Dividing as double would count the odd 50
    // percent too.
    return int(double(inheritPercent / 100) * players + base + double(perLevel) * level);
}
int Player::GetIns_Pet_atk(const Ins_Pet& pet) const {
    const sm_pet_attr& row = config().pet_attr(pet.Mo().rarity, pet.qual);
    return petValue(row.inherit_attack, Atk(), row.attack, row.addNum_attack, pet.level);
}
int Player::GetIns_Pet_hp(const Ins_Pet& pet) const {
    const sm_pet_attr& row = config().pet_attr(pet.Mo().rarity, pet.qual);
    return petValue(row.inherit_hp, Hp(), row.hp, row.addNum_hp, pet.level);
}

int Player::GetTili_RecoverrMax() const {
    constexpr int64_t thirtyDays = 30 * 86400;
    int64_t bought = privateState.honourCardShop_ts;
    bool honoured = bought >= 1 && serverNow() - bought < thirtyDays;
    const sm_globalsettings& settings = config().globalsettings;
    return settings.tili_RecoverrMax + (honoured ? settings.tili_RecoverrMax_Add_HonourCard : 0);
}
Player::Regained Player::regained() const {
    int64_t passed = deviceNow() - baseInfo.tili_ts, period = config().globalsettings.tili_RecoverTS;
    // A clock behind tili_ts regains nothing, and a period below 1 must stop here because the next
    // line divides by it.
    if (passed < 0 || period < 1) return {};
    // With a period of 300, 1000 seconds give 3 points and 100 seconds towards the next. The
    // minimum is taken in 64 bits, so a huge count is cut down before it becomes an int.
    return {int(std::min<int64_t>(passed / period, GetTili_RecoverrMax())), int(passed % period)};
}
int Player::CurTili() const { return baseInfo.tili + regained().tili; }

int Player::isTriggerGuide() const {
    return privateState.funUnlockRecord_3.empty() ? 0 : privateState.funUnlockRecord_3.front();
}
void Player::UpdateGuideTypeState(int guide, bool forceSave) {
    baseInfo.guide_type = guide;
    baseInfo.guide_type_forceSave = forceSave;
}

int& purseOf(Player& player, const ItemVo& price) {
    // Every type but Cash falls to gold, so callers should pass only prices in one of the two.
    return EnumItemType::Cash == price.ItemType() ? player.baseInfo.cash : player.baseInfo.gold;
}
