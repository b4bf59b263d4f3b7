/*
 * Answers what a piece of equipment needs for its next level or quality, what it gains, and what a
 * reset returns. The costs come from the config tables and the stock from the player's store, and
 * the results are handed back as values without changing either. composeMaterial supplies the
 * recipe on which the missing material, the preview and the refund are built. composeMissing
 * combines it with the store's equips_compose, and nextRise puts the outcome into words.
 */
#include "player/equipment.hpp"

#include <algorithm>
#include <limits>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/listTexts.hpp"
#include "player/gemSet.hpp"

namespace {
constexpr int gold = 1;

int blueprintOf(const Ins_Equip& piece) { return config().equip_position[piece.Mo().position].costTuzhiId; }
int maxLevel(const Ins_Equip& piece) { return GetMaxLevel(piece.Mo().rarity, piece.qual, piece.Mo().position); }
// The highest level that the table has. `maxLevel` counts its rows, which is less if levels are left out.
int levelCap(const Ins_Equip& piece) {
    const sm_equip& kind = piece.Mo();
    // Stays 0 if no row matches, and then isCanLevelUp is false at every level from 0 up.
    int cap = 0;
    for (const sm_equip_levelupgrade& row : config().equip_levelupgrade)
        if (row.rarity == kind.rarity && row.qual == piece.qual && row.posId == kind.position)
            cap = std::max(cap, row.level);
    return cap;
}

// The qualities of the same colour; a reset goes back to the first of them. Empty when no group lists this quality.
std::vector<int> groupOf(int qual) {
    for (std::string_view group : config().globalsettings.equipQualUnlockSkillId) {
        std::vector<int> qualities = Ints(group).all();
        if (contains(qualities, qual)) return qualities;
    }
    return {};
}
}  // namespace

ComposeMaterial composeMaterial(int qual) {
    const sm_equip_compose* row = qual > lastComposable ? nullptr : config().equip_compose.find(qual);
    std::vector<int> numbers = row ? row->compose_condition.all() : std::vector<int>{};
    // The three numbers are type, quality and count. An incomplete row gives zeros like a missing
    // one, and callers take a materialNum of 0 as no recipe.
    if (numbers.size() < 3) return {};
    return {numbers[0], numbers[1], numbers[2]};
}

Vo_Equip_levelUpGrade Equip_levelUpGradeVo(const Ins_Equip& piece, const Player& player) {
    // The row of the current level holds the price of leaving it, so the row of level 1 pays for
    // the step to 2.
    const sm_equip_levelupgrade& next = piece.levelMo(piece.level);
    int blueprint = blueprintOf(piece);
    return {.level = piece.level,
            .maxLevel = levelCap(piece),
            .self_Gold = player.baseInfo.gold,
            .need_Gold = next.needGold,
            .self_ItemVo = {.count = player.store.items.get(blueprint), .typeId = blueprint},
            .need_ItemVo = {.count = next.needItemNum, .typeId = blueprint}};
}

int betterThanWorn(const Ins_Equip& piece, const Player& player) {
    const Ins_Equip* worn = player.store.equip.find(player.store.equipLocation.get(piece.posId()));
    if (!worn) return 0;
    Vo_Equip_Suit set = player.store.Equip_Suit(*worn);
    // A complete set counts for more than numbers: a piece from another suit is turned down before
    // any comparison.
    if (set.max() > 0 && set.cur == set.max() && piece.Mo().suitId != set.typeId) return 0;
    Ins_Equip raised = piece;
    // Works on a copy. If the worn piece is at 30 and this one's table ends at 20, they're
    // compared at 20 and 30.
    raised.level = std::min(worn->level, levelCap(piece));
    // With sums of 120 against 100 the answer is 20; a weaker piece gives 0 instead of a negative
    // number.
    return std::max(0, raised.Atk() + raised.Hp() - worn->Atk() - worn->Hp());
}

std::optional<Ins_Equip> Equip_NewCompose(const Ins_Equip& piece) {
    if (piece.qual > lastComposable) return {};
    Ins_Equip next;
    // The uid and level carry over, but the gem slots aren't copied here; slotsAt works them out.
    next.uid = piece.uid, next.typeId = piece.typeId, next.level = piece.level, next.qual = piece.qual + 1;
    // Up to quality 4 each quality has its own row, whose id ends in the digits 0, quality, 0, 0, rarity.
    constexpr int ending = 100000;
    // Kind 1203002 with quality 3 and rarity 2 becomes 1200000 + 4000 + 2 = 1204002. From quality
    // 4 on the typeId stays and only qual grows.
    if (piece.qual < 4) next.typeId = piece.typeId / ending * ending + next.qual * 1000 + piece.Mo().rarity;
    return next;
}

Ins_Equip::Slots slotsAt(int qual, const Ins_Equip& piece) {
    auto openAtFirst = [](int quality) {
        const sm_gem_slotposition* row = config().gem_slotposition.find(quality);
        return row ? row->initNum_slot : 0;
    };
    // The difference to the free slots of the present quality is what was bought. With 3 slots of
    // which 1 was free, 2 were bought; a quality with 2 free slots then opens 4.
    int open = int(piece.gemSetSlot.size()) - openAtFirst(piece.qual) + openAtFirst(qual);
    Ins_Equip::Slots slots;
    // Slots count from 1. If fewer are open than before, those with higher numbers are left out of
    // the result.
    for (int slot = 1; slot <= open; slot++) slots[slot] = piece.gemSetSlot.get(slot);
    return slots;
}

ComposeMissing composeMissing(const Ins_Equip& piece, const Player& player) {
    ComposeMaterial needed = composeMaterial(piece.qual);
    int usable = std::max(0, int(player.store.equips_compose(piece).size()) - 1);  // without the piece itself
    if (usable >= needed.materialNum) return {};
    const sm_equip_position& place = config().equip_position[piece.Mo().position];
    const sm_gate* source = GetMoByGateNum(place.position);
    // A gate is named only where pieces for the position will do and the player's list has that
    // gate. The text is a view into the config and must not outlive it.
    bool isKnown = !needed.isSameKind() && source && player.gates.GateList.has(source->gateId);
    return {needed.materialNum - usable, isKnown ? std::string_view(place.desc) : ""};
}

std::string nextRise(const Ins_Equip& piece, const Player& player) {
    // Has to come first: at the top quality composeMissing reports 0 as well, which would read as
    // ready to compose.
    if (piece.qual > lastComposable) return "品质也到顶了";
    auto [num, source] = composeMissing(piece, player);
    if (!num) return join("该合成", piece.name(), "了");
    ComposeMaterial needed = composeMaterial(piece.qual);
    std::string lacks = join("还差", num, "件", qualName(needed.materialQual));
    // Only the same kind will do here, so the piece's own name is given instead of its position or
    // a gate.
    if (needed.isSameKind()) return lacks + piece.name();
    if (source.empty()) return join(lacks, config().equip_position[piece.Mo().position].name);
    return join(lacks, "装备，", source);
}
std::string nextRise(const Player& player) {
    auto worn = player.store.GetEquipeds();
    if (worn.size() < config().equip_position.size()) return "";
    std::string next;
    int least = std::numeric_limits<int>::max();
    for (auto& [_, piece] : worn) {
        // Ends the search even if a candidate was found, because one piece below its cap makes the
        // advice premature. This also holds for pieces of the top quality, so it precedes the
        // quality test.
        if (piece.level < levelCap(piece)) return "";
        int lacking = composeMissing(piece, player).num;
        // On a tie the earlier piece stays. If all worn pieces have the top quality, the text
        // remains empty.
        if (piece.qual > lastComposable || lacking >= least) continue;
        least = lacking;
        next = nextRise(piece, player);
    }
    return next;
}

Vo_Equip_AttrChange GetVo_Equip_AttrChange(const Ins_Equip& old, const Ins_Equip& composed) {
    Vo_Equip_AttrChange change{composeMaterial(old.qual)};
    if (change.isSameKind()) change.materialName = old.name();
    if (int bonus = config().globalsettings.equipQualAdd.get(change.materialQual)) change.addNum = join('+', bonus);
    // The entries are filled in the order before, after: `val` takes the old value and `lastVal`
    // the new one.
    change.attrs.push_back({E_AttrType::Level_MaxLimit, join(maxLevel(old)), join(maxLevel(composed))});
    // Odd positions show attack, even ones hit points.
    if (old.Mo().position % 2)
        change.attrs.push_back({E_AttrType::Attck, join(old.Atk()), join(composed.Atk())});
    else
        change.attrs.push_back({E_AttrType::Hp, join(old.Hp()), join(composed.Hp())});
    // The effect is looked up by the new quality in the composed kind's row; 0 means none.
    if (int effect = composed.Mo().qual_predicateId.get(composed.qual))
        change.predicateDesc = getPredicateDesc(config().predicate[effect]);
    return change;
}

bool isCanCompose(const Info_Store& store) { return !store.Equip_Red_CanCompose(E_EquipPositionNew::None).empty(); }
bool isCanCompose_Onekey(const Info_Store& store) {
    return std::ranges::any_of(store.Equip_Red_CanCompose(E_EquipPositionNew::None),
                               [](const Ins_Equip& piece) { return piece.qual < 4; });
}

Items Vo_Equip_DownGrading::refund() const {
    Items items;
    if (composeMaterial) items.push_back(*composeMaterial);
    items.push_back(tuzhiItem);
    items.push_back(gold);
    // Drops parts that pay nothing, such as the gold and blueprints of a piece at level 1.
    std::erase_if(items, [](const ItemVo& item) { return item.count < 1; });
    return items;
}

Vo_Equip_DownGrading Equip_DownGrading_Vo(const Ins_Equip& piece, E_DownGradingType type) {
    Vo_Equip_DownGrading is{.gold = {.typeId = ::gold}, .tuzhiItem = {.typeId = blueprintOf(piece)}};
    // Adds up the steps already paid: a piece at level 4 returns the rows of levels 1, 2 and 3, at
    // its present quality. Both types of reset include this sum.
    for (int level = 1; level < piece.level; level++) {
        is.gold.count += piece.levelMo(level).needGold;
        is.tuzhiItem.count += piece.levelMo(level).needItemNum;
    }
    is.equip.typeId = piece.typeId, is.equip.level = piece.level, is.equip.qual = piece.qual;
    if (type == E_DownGradingType::DownGrading_Level) {
        is.isNotDownGrading = piece.level == 1;
        is.equip.level = 1;
        return is;
    }
    std::vector<int> group = groupOf(piece.qual);
    std::vector<int> fixed = config().globalsettings.equipQual_NotDownGrading.all();
    // Gold and blueprints are already filled in by now, so a caller has to look at this flag
    // before it pays out refund().
    is.isNotDownGrading = group.empty() || contains(fixed, piece.qual);
    if (is.isNotDownGrading) return is;
    is.equip.level = 1, is.equip.qual = group[0];
    ItemVo& material = is.composeMaterial.emplace();
    material.typeId = GetComposeMaterial(int(piece.posId()), group[0]);
    // For a group 5, 6, 7 and a piece at 7, this adds the counts for leaving 5 and 6. The loop
    // counts up by one, so a group has to hold consecutive qualities with the lowest first.
    for (int quality = group[0]; quality < piece.qual; quality++)
        material.count += composeMaterial(quality).materialNum;
    return is;
}

bool isHadRedTip_equip(int uid, const Player& player) {
    const Ins_Equip* piece = player.store.equip.find(uid);
    // A uid that isn't in the store gives false, so the search over all places needs no check of
    // its own.
    return piece && (Equip_levelUpGradeVo(*piece, player).isCanLevelUp() || RedTip_GemSet(*piece, player.store));
}
bool isHadRedTip_equip_all(const Player& player) {
    return std::ranges::any_of(player.store.equipLocation,
                               [&](auto& worn) { return isHadRedTip_equip(worn.value, player); });
}
