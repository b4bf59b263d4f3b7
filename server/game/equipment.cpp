// Equipment and gems: wearing, levels, composing, resets, gem slots.
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/listTexts.hpp"
#include "net/storeProxy.hpp"
#include "player/equipment.hpp"
#include "player/gemSet.hpp"
#include "server/game/kit.hpp"

namespace {
// The reference points into the store, so it must not be used once that piece is erased. An
// unknown uid ends the whole command.
Ins_Equip& pieceOf(Account& who, int uid) { return needed(who.store.equip.find(uid), ErrCode::user_store_NoEquip); }
Ins_Gem& gemOf(Account& who, int uid) { return needed(who.store.gemStore.find(uid), ErrCode::user_store_NotExistGem); }

// Returns false if the piece has its highest level or the player can't pay.
bool raiseLevel(Account& who, Ins_Equip& piece) {
    // Price and limits are worked out anew from the piece's present level, so callers can repeat
    // this until it returns false. The check comes before both payments.
    auto next = Equip_levelUpGradeVo(piece, who);
    if (!next.isCanLevelUp()) return false;
    payGold(who, next.need_Gold);
    pay(who, next.need_ItemVo);
    piece.level++;
    happened(who, E_TaskCmd::EquipUpgrade);
    return true;
}

// Turns the piece into another quality in place. Its uid stays, so equipLocation still finds it if
// it is worn. The slots are worked out first, while slotsAt can still see the old quality.
void changeQuality(Ins_Equip& piece, const Ins_Equip& into) {
    piece.gemSetSlot = slotsAt(into.qual, piece);
    piece.typeId = into.typeId, piece.level = into.level, piece.qual = into.qual;
}

// Uses up a piece. Its gems return to the bag, and the price of its levels and bought slots is paid back.
void consume(Account& who, int uid) {
    // A copy, because the entry is erased below while its place and the refund still need the
    // piece.
    Ins_Equip piece = pieceOf(who, uid);
    for (const GemSlotVo& slot : GetGemSlotVos(piece, who.store))
        if (slot.isUnlock && slot.buySlot_Cost.count) give(who, {slot.buySlot_Cost});
    who.store.equip.erase(uid);
    if (who.store.equipLocation.get(piece.posId()) == uid) who.store.equipLocation.erase(piece.posId());
    give(who, Equip_DownGrading_Vo(piece, E_DownGradingType::DownGrading_Level).refund());
}

// Raises the target in place and uses up pieces, materials or both. The two lists are counted
// together: if the quality needs 2, two pieces pass, or one piece and one material, or two
// materials. A refusal may come halfway, after some pieces are gone, so `who` must be a copy that
// is then dropped.
void compose(Account& who, int uid, const std::vector<int>& pieces, const std::vector<int>& materials) {
    const Ins_Equip target = pieceOf(who, uid);
    auto composed = Equip_NewCompose(target);
    if (!composed) throw Refused{ErrCode::err_illegal};
    ComposeMaterial need = composeMaterial(target.qual);
    if (need.materialNum < 1 || int(pieces.size() + materials.size()) != need.materialNum)
        throw Refused{ErrCode::notenough_item};
    // Listed once, before anything is used up, so it still has pieces that the loop has consumed.
    // For those, the refusal comes from pieceOf in consume.
    std::vector<Ins_Equip> fitting = who.store.equips_compose(target);
    // If a worn piece is used up, the composed one is worn instead.
    bool wears = std::ranges::any_of(pieces, [&](int piece) { return who.store.Equip_isEquipped(piece); });
    for (int piece : pieces) {
        bool fits = contains(fitting, join(piece), &Ins_Equip::uid);
        if (!fits || piece == uid) throw Refused{ErrCode::user_store_NoEquip};
        consume(who, piece);  // so a piece that is listed twice is refused
    }
    for (int typeId : materials) {
        if (typeId != GetComposeMaterial(int(target.posId()), need.materialQual)) throw Refused{ErrCode::err_illegal};
        pay(who, {.count = 1, .typeId = typeId});
    }
    // Looked up again, because target is a copy and the store has lost entries since.
    changeQuality(pieceOf(who, uid), *composed);
    if (wears) who.store.equipLocation[target.posId()] = uid;
    happened(who, E_TaskCmd::EquipCompose);
}

// Composes equal pieces of the lower qualities until none are left. A worn piece is raised, never used up.
std::vector<int> composeAll(Account& who) {
    std::vector<int> made;
    // Passes repeat because what one makes can serve the next quality. They end, since each
    // composition uses up at least one piece.
    for (bool again = true; again;) {
        again = false;
        for (const Ins_Equip& piece : who.store.Equip_Red_CanCompose(E_EquipPositionNew::None)) {
            if (piece.qual > 3) continue;
            std::vector<int> same;
            for (auto& [uid, other] : who.store.equip)
                if (other.typeId == piece.typeId && other.qual == piece.qual) same.push_back(uid);
            // Worn comes first, then the higher level: a worn piece of level 1 stands before an
            // unworn one of level 20. So same[0] is the one to raise, and the next in line are
            // used up.
            std::ranges::stable_sort(same, std::greater{}, [&](int uid) {
                return std::pair(who.store.Equip_isEquipped(uid), who.store.equip.find(uid)->level);
            });
            // One more than this must be there, as the target isn't among those used up: with a
            // need of 2, same[0] is raised, and same[1] and same[2] are spent.
            auto need = size_t(composeMaterial(piece.qual).materialNum);
            if (same.size() <= need) continue;  // an earlier step has used them up
            compose(who, same[0], {same.begin() + 1, same.begin() + 1 + long(need)}, {});
            if (!contains(made, same[0])) made.push_back(same[0]);
            again = true;
        }
    }
    // A piece raised in one step may have been used up for a better one later, so the reply lists
    // those that are left.
    std::erase_if(made, [&](int uid) { return !who.store.equip.has(uid); });
    return made;
}

void reset(Account& who, int uid, E_DownGradingType type) {
    Ins_Equip& piece = pieceOf(who, uid);
    auto back = Equip_DownGrading_Vo(piece, type);
    if (back.isNotDownGrading) throw Refused{ErrCode::err_illegal};
    changeQuality(piece, back.equip);
    give(who, back.refund());
}

// The client says how it expects the gem to be placed, but placeFor decides, and a different type
// is refused. The client's slotId counts only if the gem neither fills an empty slot nor replaces
// one that placeFor names.
void setGem(Account& who, Ins_Equip& piece, int gemUid, int type, int slotId) {
    const Ins_Gem& gem = gemOf(who, gemUid);
    if (who.store.isGemSetd(gem) || gem.Mo().position != piece.Mo().position)
        throw Refused{ErrCode::user_store_GemCanotSet};
    GemPlace place = placeFor(gem, piece, who.store);
    if (place.type == GemSetType::refused) throw Refused{ErrCode::user_store_SameGemCanotEquip};
    if (int(place.type) != type) throw Refused{ErrCode::user_store_GemCanotSet};
    auto slots = GetGemSlotVos(piece, who.store);
    if (place.type == GemSetType::fills)
        slotId = itemThat(slots, std::mem_fn(&GemSlotVo::isEmpty))->slotId;
    else if (place.type == GemSetType::replaces)
        slotId = place.slotId;
    // Slots are numbered from 1 but the list starts at 0, so slot 3 is slots[2]. The range must be
    // checked before the list is read.
    if (slotId < 1 || slotId > int(slots.size()) || !slots[slotId - 1].isUnlock)
        throw Refused{ErrCode::user_store_NoExistGemReplace};
    piece.gemSetSlot[slotId] = gemUid;
    happened(who, E_TaskCmd::GemSet);
}

void buySlot(Account& who, int uid) {
    Ins_Equip& piece = pieceOf(who, uid);
    for (const GemSlotVo& slot : GetGemSlotVos(piece, who.store))
        if (!slot.isUnlock) {
            pay(who, slot.buySlot_Cost);
            // An entry with 0 stands for a slot that is open but empty; Equip_RemoveGem leaves the
            // same behind.
            piece.gemSetSlot[slot.slotId] = 0;
            return;
        }
    throw Refused{ErrCode::err_illegal};
}

// The plan has "uids used-kinds made" for each quality. A quality may use what the one before it made.
std::vector<int> composeGems(Account& who, std::string_view plan) {
    Ordered<int, int> made;
    for (std::string_view step : Groups(Text(plan))) {
        std::vector<int> used = Ints(cut(step, '-')).all(), kinds = Ints(step).all();
        const sm_gem* target = kinds.empty() ? nullptr : config().gem.find(kinds[0]);
        // synthesis holds the position and quality of the gems to use, and how many of them make
        // one new gem.
        std::vector<int> need = target ? target->synthesis.all() : std::vector<int>{};
        // An empty list of kinds leaves need empty too, so the test stops before it reads
        // kinds[0]. All kinds in one step must be equal.
        if (need.size() < 3 || std::ranges::count(kinds, kinds[0]) != long(kinds.size()))
            throw Refused{ErrCode::user_store_GemCanotCompose};
        for (int uid : used) {
            const Ins_Gem& gem = gemOf(who, uid);
            if (gem.Mo().position != need[0] || gem.qual() != need[1] || gem.isUnlock || who.store.isGemSetd(gem))
                throw Refused{ErrCode::user_store_GemCanotCompose};
            // Erased at once, so a uid that comes twice in the plan is refused the second time.
            who.store.gemStore.erase(uid);
        }
        // Gems that an earlier quality made have no uid yet, so the plan doesn't list them: they fill what is missing.
        int missing = int(kinds.size()) * need[2] - int(used.size());
        // For 2 new gems of 3 each and 4 uids, 2 are missing. If an earlier step made 3 that
        // match, 2 are taken and 1 remains to be given.
        for (auto& [typeId, count] : made)
            if (missing > 0 && config().gem[typeId].position == need[0] && config().gem[typeId].qual == need[1]) {
                int taken = std::min(count, missing);
                count -= taken, missing -= taken;
            }
        // Too many uids make missing negative, which is refused just like too few.
        if (missing) throw Refused{ErrCode::user_store_GemCanotCompose};
        made[kinds[0]] += int(kinds.size());
        happened(who, E_TaskCmd::GemCompose, int(kinds.size()));
    }
    for (auto [typeId, count] : made) give(who, {{.count = count, .typeId = typeId}});
    std::vector<int> uids;
    // got was emptied before the work began, so it holds what this command gave.
    for (auto& uid : who.got.reward_Gem) uids.push_back(number<int>(uid));
    return uids;
}
}  // namespace

void equipmentAnswers(Answers& answer) {
    using namespace StoreProxy;
    answer(Equiped, [](Account& who, int uid) { pieceOf(who, uid); });
    answer(RemoveEquiped, [](Account& who, int uid) {
        if (who.store.equipLocation.get(pieceOf(who, uid).posId()) != uid) throw Refused{ErrCode::user_store_NoEquip};
    });
    answer(EquipLevelUpgrade, [](Account& who, int uid) {
        if (!raiseLevel(who, pieceOf(who, uid))) throw Refused{ErrCode::notenough_item};
    });
    answer(EquipLevelUpgrade_MaxLevel, [](Account& who, int uid) {
        Ins_Equip& piece = pieceOf(who, uid);
        if (!raiseLevel(who, piece)) throw Refused{ErrCode::notenough_item};
        // Failing to reach yet another level is no refusal here, since the first one has
        // succeeded.
        while (raiseLevel(who, piece)) {}
    });
    answer(Equip_Compose, [](Account& who, int uid, const std::string& pieces, const std::string& materials) {
        compose(who, uid, Ints(Text(std::string_view(pieces))).all(), Ints(Text(std::string_view(materials))).all());
    });
    answer(Equip_OnekeyCompose, [](Account& who) { return OnekeyCompose_ret{composeAll(who)}; });
    answer(Equip_DownGradingLevel,
           [](Account& who, int uid) { reset(who, uid, E_DownGradingType::DownGrading_Level); });
    answer(Equip_DownGradingQual, [](Account& who, int uid) { reset(who, uid, E_DownGradingType::DownGrading_Qual); });

    answer(ComsumeTili, [](Account& who, int amount) {
        if (amount < 1) throw Refused{ErrCode::paras_err};
        payTili(who, amount);
    });

    answer(Gem_BuySlot, [](Account& who, int uid) { buySlot(who, uid); });
    answer(Equip_GemSet, [](Account& who, int equipUid, int gemUid, int type, int slotId) {
        setGem(who, pieceOf(who, equipUid), gemUid, type, slotId);
    });
    answer(Equip_RemoveGem, [](Account& who, int uid) {
        gemOf(who, uid);
        for (auto& [_, piece] : who.store.equip)
            for (auto& [slot, gem] : piece.gemSetSlot)
                if (gem == uid) gem = 0;
    });
    answer(gemLockState, [](Account& who, int uid) {
        Ins_Gem& gem = gemOf(who, uid);
        gem.isUnlock = !gem.isUnlock;
    });
    answer(NewGemTip);
    answer(gemCompose, [](Account& who, const std::string& plan) {
        GemCompose_ret reply{composeGems(who, plan)};
        broadcast(who, EnumSysMessageType::GetGem_GreaterOrangeQual_GemCompose);
        return reply;
    });
    answer(GemXiLian, [](Account& who, int uid) {
        const Ins_Gem& gem = gemOf(who, uid);
        auto price = xiLianStone(gem.qual());
        std::vector<int> pool = gem.predicateIds();
        if (!gem.isOpenXilian() || !price || pool.empty()) throw Refused{ErrCode::user_store_NoFindPredicate};
        // Nothing is changed here. The reply holds the rolled id and the stones that would be
        // left, and the row's effect gets this reply: 12 stones at a price of 5 give 7, while 4
        // stones are refused.
        int left = who.store.items.get(price->typeId) - price->count;
        if (left < 0) throw Refused{ErrCode::user_store_XilianStoneNoEnough};
        return xilian_ret{
            .xilianStone = left, .xilianStoneId = price->typeId, .predicateId = pool[roll(int(pool.size()))]};
    });
}
