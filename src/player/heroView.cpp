/*
 * Derives a hero's battle numbers, shard needs and texts from his table row and the player's
 * record. stats takes its bonuses from BaseBuff, which extends SelfBuff with what the player adds.
 * The shard methods feed the red tip and shardNews, and shardNews walks the heroes in the order of
 * heroSort. Results are computed on each call, and a Vo_Hero only points to its player, who must
 * outlive it.
 */
#include "player/heroView.hpp"

#include <limits>
#include <ranges>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/sorted.hpp"
#include "foundation/digits.hpp"
#include "foundation/sequences.hpp"

namespace {
std::string describe(const Predicates& all) {
    return Implode(all | std::views::transform(&sm_predicate::desc), "\r\n");
}
const std::vector<sm_heroType_typeId>& starLevels(const sm_hero& row) { return config().heroType_typeId[row.typeID]; }
}  // namespace

Predicates Vo_Hero::SpecialPredicates() const { return predicates(Mo().special_predicate); }
std::string Vo_Hero::spectialPredicateDesc() const { return describe(SpecialPredicates()); }

// What the hero brings along himself: the bonuses of his row plus his special predicates. BaseBuff
// adds the player's share on top.
ECSAttrBuffInfo Vo_Hero::SelfBuff() const {
    const sm_hero& row = Mo();
    ECSAttrBuffInfo own;
    own.mulAtk = row.mul_atk;
    own.mulBullet_speed = row.mul_bullet_speed;
    own.mulBullet_sustainTime = row.mul_bullet_sustainTime;
    own.addBullet_num = row.add_bulletnum;
    own.addReliveTimes = row.add_reliveTimes;
    own.mulCoolTime = row.mul_cooldown;
    own.mulAtkRange = row.mul_atk_range;
    own.mulGainExp = row.mul_gainExp;
    own.mulGainGold = row.mul_gainGold;
    return own + Buffs(SpecialPredicates());
}
ECSAttrBuffInfo Vo_Hero::BaseBuff() const {
    return SelfBuff() + Buffs(player->EnvovleLeft()) + Buffs(player->EnvovleRight()) +
           Buffs(player->EquipInlayPredicates());
}

Battle_HeroBase Vo_Hero::stats() const {
    const sm_hero& row = Mo();
    Battle_HeroBase is;
    is.HeroId = Id;
    is.BaseBuff = BaseBuff();
    const ECSAttrBuffInfo& buff = is.BaseBuff;

    // Flat bonuses come first, and the percentages, added to each other, then apply to the whole
    // sum. Attack 100, equipment 50 and addAtk 10 make 160; with mulAtk 0.2 and mulEquipAtk 0.05
    // that is 160 + 160 * 0.25 = 200. Health follows the same pattern.
    float attack = float(row.attack) + float(player->store.EquipExtraAtk()) + buff.addAtk;
    is.atk = rounded(attack + attack * (buff.mulAtk + buff.mulEquipAtk));
    float health = float(row.hp) + float(player->store.EquipExtraHp()) + buff.addHp;
    is.hp = rounded(health + health * (buff.mulHp + buff.mulEquipHp));
    float speed = row.speed + buff.addHeroSpeed;
    // Speed keeps its fraction, unlike attack, health and the collecting radius, which are
    // rounded.
    is.speed = speed + speed * buff.mulHeroSpeed;
    float reach = row.pickup_radius + buff.addHeroCollectRadius;
    is.collectRadius = float(rounded(reach + reach * buff.mulHeroCollectRadius));

    is.dec_damage = row.dec_demage + buff.addDecDamage;
    is.hevHit_multy = row.bigHit_Val + buff.addBigHitVal;
    is.hevHit_rate = row.bigHit_rate + buff.addBigHitRate;
    is.sentHit_rate = row.sentHit_rate + buff.addSantHitRate;
    is.instantKillMonsterRate = row.instantKillMonsterRate;
    return is;
}

// The sum is cut off, not rounded: 100 attack, 500 health and 0.9 dec_demage give 600.
int Vo_Hero::fightPower() const {
    const sm_hero& row = Mo();
    return int(float(row.attack + row.hp) + row.dec_demage);
}
int Vo_Hero::starLv() const { return Mo().starLv; }
std::string_view Vo_Hero::Name() const { return Mo().name; }

int Vo_Hero::heroDebris_self() const { return player->store.GetHeroDebrisCount(Id); }
int Vo_Hero::heroDebris_UnlockNeed() const { return firstOf(Mo().heroDebris_need).count; }
// The price of a star stands in the row of the next level, not in the hero's own. 0 means that
// there is no next row.
int Vo_Hero::heroDebris_UpStarNeed() const {
    const sm_hero& row = Mo();
    for (const sm_hero& next : starLevels(row))
        if (next.starLv == row.starLv + 1) return firstOf(next.heroDebris_need).count;
    return 0;
}
bool Vo_Hero::isCanUnlock() const { return isUnlock != 1 && heroDebris_self() >= heroDebris_UnlockNeed(); }
bool Vo_Hero::isCanStrengthenStar() const {
    // The limit on the level matters: with no next row the need is 0, which any number of shards
    // would meet.
    return isUnlock != 0 && starLv() <= 4 && heroDebris_self() >= heroDebris_UpStarNeed();
}

std::string_view Vo_Hero::Specific_SkillDesc() const { return Mo().specific_skillDesc; }
std::string_view Vo_Hero::SpecificSkillIcon() const { return config().skills[Mo().specific_skillId].icon; }
std::string_view Vo_Hero::SpecificSkillName() const { return config().skills[Mo().specific_skillId].name; }
std::map<int, std::string> Vo_Hero::GetHeroStarPredicateInfo() const {
    std::map<int, std::string> levels;
    for (const sm_hero& row : starLevels(Mo())) levels[row.starLv] = describe(predicates(row.special_predicate));
    return levels;
}
std::map<int, std::string> Vo_Hero::GetSpecificSkillInfo() const {
    std::map<int, std::string> levels;
    // Levels without a skill get no entry, so the map can have gaps.
    for (const sm_hero& row : starLevels(Mo()))
        if (row.specific_skillId) levels[row.starLv] = config().skills[row.specific_skillId].desc;
    return levels;
}

bool isHasRedTip_heroLock_strengthen(const Player& player) {
    return std::ranges::any_of(player.heros.Dic, [&](auto& item) {
        Vo_Hero hero(item.value, player);
        return hero.isCanUnlock() || hero.isCanStrengthenStar();
    });
}

std::vector<Vo_Hero> heroSort(const Player& player) {
    std::vector<Vo_Hero> others, order;
    Vo_Hero current = player.CurHero();
    // The current hero leads whatever his rarity. The list behind him takes only S and A.
    if (current.Id) order.push_back(current);
    for (auto& [id, hero] : player.heros.Dic) {
        bool known = hero.Mo().rarity == "S" || hero.Mo().rarity == "A";
        if (known && (hero.isUnlock == 0 || (hero.isUnlock == 1 && id != current.Id)))
            others.emplace_back(hero, player);
    }
    // Unlocked S, unlocked A, locked A, locked S.
    std::ranges::move(sorted(std::move(others),
                             [](const Vo_Hero& hero) {
                                 // False sorts before true, so the first two parts run (0,0)
                                 // unlocked S, (0,1) unlocked A, (1,0) locked A, (1,1) locked S.
                                 // Within a group the lower id comes first.
                                 bool isS = hero.Mo().rarity == "S";
                                 return std::tuple(!hero.isUnlock, hero.isUnlock ? !isS : isS, hero.Id);
                             }),
                      std::back_inserter(order));
    return order;
}

std::string shardNews(const Items& prizes, bool areTaken, const Player& player) {
    // Pairs compare the missing shards first, then isUnlock, so at equal distance a locked hero
    // beats an unlocked one. On a full tie the hero who comes earlier in heroSort stays.
    std::pair nearest{std::numeric_limits<int>::max(), 0};
    std::string news;
    for (const Vo_Hero& hero : heroSort(player)) {
        const ItemVo* shards = itemWith(prizes, firstOf(hero.Mo().heroDebris_need).typeId, &ItemVo::typeId);
        int need = hero.isUnlock ? hero.heroDebris_UpStarNeed() : hero.heroDebris_UnlockNeed();
        if (!shards || !need) continue;  // he may have all stars
        // With a need of 20, 12 shards owned and a prize of 5, 8 are lacking and 3 are left after
        // claiming. Once the prize is taken the record says 17, so lacking is already 3 and
        // subtracting the prize again would count it twice.
        int lacking = std::max(0, need - hero.heroDebris_self());
        int left = areTaken ? lacking : std::max(0, lacking - shards->count);
        std::pair near{left, hero.isUnlock};
        if (near >= nearest) continue;
        nearest = near;
        std::string_view gain = hero.isUnlock ? "升星" : "解锁";
        // The wording has three cases: shards are still missing after the prizes, claiming the
        // prizes completes them, or the record holds enough already.
        news = lacking ? join(left ? join("再得", left, "枚碎片") : "领取后", "，", hero.Name(), "就能", gain)
                       : join("碎片集齐，", hero.Name(), "可以", gain, "了");
    }
    return news;
}
