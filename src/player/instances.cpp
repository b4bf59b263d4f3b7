// What the design tables say about a single piece, gem or pet of the player.
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "foundation/listTexts.hpp"
#include "player/store.hpp"

const sm_equip& Ins_Equip::Mo() const { return config().equip[typeId]; }
E_EquipPositionNew Ins_Equip::posId() const { return E_EquipPositionNew(Mo().position); }
std::string_view Ins_Equip::icon() const { return Mo().icon; }
std::string_view Ins_Equip::icon_suit() const { return config().equip_suit[Mo().suitId].icon; }

// Qualities 4 to 6, 7 to 10 and 11 to 15 each form a band named by its first number; others stand
// for themselves. 13 gives 11, and 16 stays 16. The bounds must be tried from the highest down, or
// 4 would match first for all of them.
int firstOfColour(int qual) {
    if (qual <= 15)
        for (int first : {11, 7, 4})
            if (qual >= first) return first;
    return qual;
}

// The steps above the start of the band: 13 gives "+2", 11 gives an empty text.
std::string qualAdd_num(int qual) {
    int steps = qual - firstOfColour(qual);
    return steps ? join('+', steps) : "";
}
std::string_view qualName(int qual) { return config().globalsettings.equipQualName.get(firstOfColour(qual)); }

const sm_equip_levelupgrade& Ins_Equip::levelMo(int level) const {
    const sm_equip& kind = Mo();
    return config().equip_levelupgrade(kind.rarity, qual, kind.position, level);
}
// The position decides which number a piece has: odd ones give attack, even ones health, and the
// other is 0.
int Ins_Equip::Atk() const { return Mo().position % 2 ? levelMo(level).attckNum : 0; }
int Ins_Equip::Hp() const { return Mo().position % 2 ? 0 : levelMo(level).hpNum; }
float Ins_Equip::mulFightPower() const {
    const sm_equip& kind = Mo();
    return config().equip_power(kind.rarity, qual, kind.position).power;
}

Predicates Ins_Equip::UnlockedPredicates() const {
    Predicates unlocked;
    for (auto [from, id] : Mo().qual_predicateId) {
        if (from > qual || id < 1) continue;
        const sm_predicate& effect = config().predicate[id];
        if (!effect.id) continue;
        // One effect for each actionType: a later entry that is unlocked replaces the earlier one
        // and moves to the end. The order in qual_predicateId decides this, not the larger
        // quality. The result points into the config tables.
        auto same = std::ranges::find(unlocked, effect.actionType, &sm_predicate::actionType);
        if (same != unlocked.end()) unlocked.erase(same);
        unlocked.push_back(&effect);
    }
    return unlocked;
}

const sm_gem& Ins_Gem::Mo() const { return config().gem[typeId]; }
int Ins_Gem::qual() const { return Mo().qual; }
std::string Ins_Gem::icon() const { return join("Gem_", qual(), "_Icon"); }
const sm_predicate& Ins_Gem::predicateMo() const { return config().predicate[predicateId]; }
std::string Ins_Gem::predicateDesc() const { return getPredicateDesc(predicateMo()); }

// The other effects that a gem of this quality and position could have; its present one is left
// out.
std::vector<int> Ins_Gem::predicateIds() const {
    std::vector<int> pool;
    const sm_gem& kind = Mo();
    for (const sm_predicate& effect : config().predicate) {
        if (effect.attachTarget != "gem" || effect.id == predicateId || effect.qual != kind.qual) continue;
        // Stopping at the first match keeps an effect from entering twice if its positions repeat.
        for (int position : effect.positions)
            if (position == kind.position) {
                pool.push_back(effect.id);
                break;
            }
    }
    return pool;
}
std::vector<std::string> Ins_Gem::predicateList() const {
    std::vector<std::string> words;
    for (int id : predicateIds()) words.push_back(getPredicateDesc(config().predicate[id]));
    return words;
}

const sm_pet& Ins_Pet::Mo() const { return config().pet[typeId]; }
// Takes the entry with the highest starting quality that is reached, in whatever order they stand.
// With 1: 101, 4: 102 and 7: 103, quality 5 gives 102. The test for no skill yet lets in a first
// entry that starts at 0. The result is 0 if nothing is reached.
static int skillOf(const Pairs& byQuality, int quality) {
    int best = 0, skill = 0;
    for (auto [from, id] : byQuality)
        if (from <= quality && (!skill || from > best)) best = from, skill = id;
    return skill;
}
int Ins_Pet::skillId() const { return skillOf(Mo().fightSkillId, qual); }
int Ins_Pet::supportSkillId() const { return skillOf(Mo().supportSkillId, qual); }

const sm_equip_suit& Vo_Equip_Suit::Mo() const { return config().equip_suit[typeId]; }
int Vo_Equip_Suit::max() const { return Mo().num; }
std::string Vo_Equip_Suit::predicateDesc() const {
    return getPredicateDesc(config().predicate[number<int>(Mo().effect)]);
}
