/*
 * Works out what the gem slots of one piece of equipment hold and what its owner can do with loose
 * gems. GetGemSlotVos rebuilds the slots on each call from the piece, the store and the
 * gem_slotposition table, and the other slot functions start from its result, so nothing here is
 * cached. gemComposeInfo plans on its own copy of the gems. Piece and store are read and not
 * changed.
 */
#include "player/gemSet.hpp"

#include <algorithm>
#include <span>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/sorted.hpp"
#include "foundation/enums.hpp"

namespace {
bool sameBonus(const Ins_Gem& one, const Ins_Gem& other) {
    return one.predicateMo().uniqueKey == other.predicateMo().uniqueKey;
}
bool isSet(const GemSlotVo& slot) { return slot.ins_gem.has_value(); }
}  // namespace

std::vector<GemSlotVo> GetGemSlotVos(const Ins_Equip& piece, const Info_Store& store) {
    const sm_gem_slotposition* row = config().gem_slotposition.find(piece.qual);
    if (piece.qual < 4 || !row) return {};
    std::vector<GemSlotVo> slots;
    // Prices run along with the slots that aren't open from the start. With initNum_slot 2 and
    // buyNum_slot 2, slot 3 takes the first entry and slot 4 the second. A slot that was already
    // opened still uses up its price, since the check for a gem comes later; otherwise the prices
    // behind it would shift.
    auto price = row->cost.begin();
    for (int id = 1; id <= row->initNum_slot + row->buyNum_slot; id++) {
        GemSlotVo& slot = slots.emplace_back(GemSlotVo{.slotId = id, .isUnlock = id <= row->initNum_slot});
        if (!slot.isUnlock && price != row->cost.end()) {
            slot.buySlot_Cost = {.count = (*price).second, .typeId = (*price).first};
            ++price;
        }
        // An entry in gemSetSlot opens the slot by itself. If the store doesn't know the gem, the
        // slot stays open and counts as empty.
        const int* gem = piece.gemSetSlot.find(id);
        if (!gem) continue;
        slot.isUnlock = true;
        if (const Ins_Gem* set = store.gemStore.find(*gem)) slot.ins_gem = *set;
    }
    // The first gem speaks for its stack. A stack whose bonus the piece already has doesn't fit,
    // even if it is stronger.
    auto fits = [&](const gemVo& stack) {
        return std::ranges::none_of(
            slots, [&](const GemSlotVo& slot) { return slot.ins_gem && sameBonus(*slot.ins_gem, stack.gem.front()); });
    };
    if (std::ranges::any_of(slots, &GemSlotVo::isEmpty) && std::ranges::any_of(store.GetIns_Gems(piece.posId()), fits))
        for (GemSlotVo& slot : slots) slot.isRedTip = slot.isEmpty();
    return slots;
}
// The check for an empty list is needed because all_of is true for no slots at all.
bool isFull_GemSlot(const Ins_Equip& piece, const Info_Store& store) {
    std::vector<GemSlotVo> slots = GetGemSlotVos(piece, store);
    return !slots.empty() && std::ranges::all_of(slots, isSet);
}

// An example for a gem with the same bonus: quality 3 in the slot and 5 loose replaces it, and
// equal qualities are refused. With 5 in the slot and 3 loose, the player is asked if no open slot
// is empty, and refused otherwise. Without such a gem the slotId stays 0.
GemPlace placeFor(const Ins_Gem& gem, const Ins_Equip& piece, const Info_Store& store) {
    std::vector<GemSlotVo> slots = GetGemSlotVos(piece, store);
    bool hasEmpty = std::ranges::any_of(slots, &GemSlotVo::isEmpty);
    auto* same = itemThat(slots, [&](const GemSlotVo& slot) { return isSet(slot) && sameBonus(*slot.ins_gem, gem); });
    if (!same) return {hasEmpty ? GemSetType::fills : GemSetType::asks};
    int old = same->ins_gem->qual(), fresh = gem.qual();
    if (old < fresh) return {GemSetType::replaces, same->slotId};
    return {!hasEmpty && old > fresh ? GemSetType::asks : GemSetType::refused, same->slotId};
}

std::vector<std::string> GetGemPredicate(const Ins_Equip& piece, const Info_Store& store) {
    struct Sum {
        std::string_view desc;
        std::array<float, 3> numbers{};
    };
    Ordered<std::string, Sum> sums;
    for (const GemSlotVo& slot : GetGemSlotVos(piece, store)) {
        if (!isSet(slot)) continue;
        const sm_predicate& effect = slot.ins_gem->predicateMo();
        // Words without a place for the number tell only of their own gem.
        bool tellsSum = effect.desc.find_first_of("XYZ") != effect.desc.npos;
        // Effects with a place for a number share one entry per key, so bonuses of 5 and 3 become
        // one line with 8. The others get the slot number added to the key, which keeps a line for
        // each gem.
        Sum& sum = sums[tellsSum ? effect.uniqueKey.str() : join(effect.uniqueKey, slot.slotId)];
        if (sum.desc.empty()) sum.desc = effect.desc;
        std::array<float, 3> numbers = predicateAddNum(effect);
        for (size_t i = 0; i < numbers.size(); i++) sum.numbers[i] += numbers[i];
    }
    std::vector<std::string> lines;
    for (auto& [_, sum] : sums) lines.push_back(predicateDescDeal(sum.desc, sum.numbers));
    return lines;
}

GemComposeInfo gemComposeInfo(const Ins_Equip& piece, const Info_Store& store) {
    std::vector<Ins_Gem> gems;  // includes gems that an earlier step makes: these have no uid
    for (const gemVo& stack : store.GetIns_Gems(piece.posId()))
        for (const Ins_Gem& gem : stack.gem)
            if (!gem.isUnlock) gems.push_back(gem);

    GemComposeInfo plan;
    for (auto& [_, target] : GetGemConfInfo(int(piece.posId()))) {
        // The recipe is position, quality and number of gems. Skipping a number below 1 also
        // protects the division below.
        std::vector<int> need = target->synthesis.all();
        if (need.size() < 3 || need[2] < 1) continue;
        std::vector<Ins_Gem> fitting;
        for (const Ins_Gem& gem : gems)
            if (gem.Mo().position == need[0] && gem.qual() == need[1]) fitting.push_back(gem);
        // Only whole sets count: 7 fitting gems at 3 each make 2, use 6 and leave one.
        size_t made = fitting.size() / need[2];
        if (!made) continue;

        std::string uids;
        std::vector<gemVo> used;
        for (const Ins_Gem& gem : std::span(fitting).first(made * need[2])) {
            // A gem without uid was made by an earlier step, so it leaves the final count and
            // can't be named to the server. For example, 9 gems at 3 each make 3, and those make 1
            // of the next quality: 3 - 3 + 1 = 1. This must come before sameBonus, because such a
            // gem has no predicateId yet.
            if (gem.uid.empty()) {
                plan.made--;
                continue;
            }
            uids += ',' + gem.uid;
            auto* stack = itemThat(used, [&](const gemVo& one) { return sameBonus(one.gem.front(), gem); });
            if (!stack) stack = &used.emplace_back();
            stack->num++;
            stack->gem.push_back(gem);
        }
        std::ranges::move(used, std::back_inserter(plan.used));

        Ins_Gem fresh;
        fresh.typeId = target->typeId;
        // Added to the pool so that the targets that follow can use them; the order of the targets
        // therefore decides how long a chain can get.
        gems.insert(gems.end(), made, fresh);
        plan.made += int(made);
        plan.ComposeGemParas += (plan.ComposeGemParas.empty() ? "" : ";") + uids + '-';
        for (size_t i = 0; i < made; i++) plan.ComposeGemParas += join(',', target->typeId);
    }
    plan.used = sorted(std::move(plan.used), [](const gemVo& stack) { return -stack.gem.front().qual(); });
    return plan;
}

bool RedTip_GemSet(const Ins_Equip& piece, const Info_Store& store) {
    std::vector<GemSlotVo> slots = GetGemSlotVos(piece, store);
    // Without this, a piece that has no slots would show the tip whenever gems for its position
    // can be composed.
    if (slots.empty()) return false;
    return std::ranges::any_of(slots, &GemSlotVo::isRedTip) || !gemComposeInfo(piece, store).ComposeGemParas.empty();
}
