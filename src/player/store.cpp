/*
 * Turns the player's store into sorted and grouped lists of items, gems, equipment and pets.
 * Equipment and pets lie in tables by uid, while separate positions hold the uids in use, so a
 * worn piece or deployed pet is found by looking up its position's uid. GetEquipeds does this for
 * the sums and the sets, and find does it for pets. The lists are copies, so changing one leaves
 * the record alone.
 */
#include "player/store.hpp"

#include "config/store/store.hpp"
#include "engine/core/sorted.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "foundation/listTexts.hpp"

namespace {
template <class Piece>
std::vector<Piece> values(const Ordered<int, Piece>& table) {
    std::vector<Piece> all;
    for (auto& [_, piece] : table) all.push_back(piece);
    return all;
}

template <class Piece>
Items named(const Ordered<int, Piece>& table, std::string_view uids) {
    Items items;
    // Uids that the table doesn't hold are skipped, so the result can be shorter than the text.
    for (std::string_view uid : Words(Text(uids)))
        if (const Piece* piece = table.find(number<int>(uid)))
            items.push_back({.uid = std::string(uid), .count = 1, .typeId = piece->typeId});
    return items;
}
}  // namespace

Items Info_Store::GetItems_Store() const {
    Items all;
    for (auto [typeId, count] : items) all.push_back({.count = count, .typeId = typeId});
    return all;
}
Items Info_Store::GetGems_Store() const {
    Items all;
    // Stacking serves only the order here: it brings like gems together, and then each gem becomes
    // an item of its own with count 1.
    for (const gemVo& stack : Gems_Stacking(values(gemStore)))
        for (const Ins_Gem& gem : stack.gem)
            all.push_back({.count = 1, .typeId = gem.typeId, .desc = gem.predicateDesc()});
    return all;
}
Items Info_Store::GetStoreItems_All() const {
    Items all = GetItems_Store();
    std::ranges::move(GetGems_Store(), std::back_inserter(all));
    return sorted(std::move(all), [](const ItemVo& item) { return -item.typeId; });
}
int Info_Store::GetHeroDebrisCount(int heroId) const {
    return items.get(firstOf(config().hero[heroId].heroDebris_need).typeId);
}

std::vector<gemVo> Gems_Stacking(const std::vector<Ins_Gem>& gems) {
    std::vector<gemVo> stacks;
    Ordered<std::string, size_t> known;
    for (const Ins_Gem& gem : gems) {
        // Locked gems have stacks of their own. `place` counts from 1; 0 is a new kind.
        size_t& place = known[join(gem.typeId, '/', gem.predicateMo().uniqueKey, gem.isUnlock ? "/" : "")];
        // A new key reads as 0, and writing through the reference keeps its place in `known`. Gems
        // A, B, A get places 1, 2, 1, which makes stacks of 2 and 1 in order of first appearance.
        if (!place) stacks.emplace_back(), place = stacks.size();
        stacks[place - 1].num++;
        stacks[place - 1].gem.push_back(gem);
    }
    return stacks;
}
std::vector<gemVo> Info_Store::GetIns_Gems(E_EquipPositionNew position) const {
    Ordered<int, bool> set;
    // Goes through all owned equipment, worn or not, because a gem set in an unworn piece isn't
    // loose either.
    for (auto& [_, piece] : equip)
        for (auto [slot, uid] : piece.gemSetSlot) set[uid] = true;
    std::vector<Ins_Gem> loose;
    for (auto& [uid, gem] : gemStore)
        if (position == gem.Mo().position && !set.has(uid)) loose.push_back(gem);
    // front() needs no check, since a stack is made only together with its first gem. The minus
    // puts the highest quality first.
    return sorted(Gems_Stacking(loose), [](const gemVo& stack) { return -stack.gem.front().qual(); });
}
bool Info_Store::isGemSetd(const Ins_Gem& gem) const {
    int wanted = number<int>(gem.uid);
    for (auto& [_, piece] : equip)
        for (auto [slot, uid] : piece.gemSetSlot)
            if (uid == wanted) return true;
    return false;
}
std::optional<ItemVo> xiLianStone(int qual) {
    ItemVo price = firstOf(config().globalsettings.XILianGemlNeedXILianStone.get(qual));
    return price.typeId ? std::optional(price) : std::nullopt;
}

Ordered<E_EquipPositionNew, Ins_Equip> Info_Store::GetEquipeds() const {
    Ordered<E_EquipPositionNew, Ins_Equip> worn;
    // A position whose uid has no piece is left out, so callers needn't test what they get.
    for (auto [position, uid] : equipLocation)
        if (const Ins_Equip* piece = equip.find(uid)) worn[position] = *piece;
    return worn;
}
int Info_Store::EquipExtraAtk() const {
    int sum = 0;
    for (auto& [_, piece] : GetEquipeds()) sum += piece.Atk();
    return sum;
}
int Info_Store::EquipExtraHp() const {
    int sum = 0;
    for (auto& [_, piece] : GetEquipeds()) sum += piece.Hp();
    return sum;
}
std::vector<Ins_Equip> Info_Store::GetIns_Equips(E_EquipSelecType order) const {
    if (nameOf(order).empty()) return {};
    // Keys compare from left to right, and a minus puts the highest first: by Qual, quality 5 at
    // level 1 precedes quality 4 at level 10. The arrays are filled up with 0 to five places
    // because the lambda must return a single type.
    return sorted(values(equip), [order](const Ins_Equip& piece) {
        const sm_equip& kind = piece.Mo();
        int qual = -piece.qual, rarity = -kind.rarity, level = -piece.level, typeId = -piece.typeId;
        switch (order) {
            case E_EquipSelecType::Qual:
                return std::array{qual, rarity, level, typeId, 0};
            case E_EquipSelecType::Position:
                return std::array{kind.position, rarity, qual, level, typeId};
            case E_EquipSelecType::TaoZhuang:
                return std::array{kind.suitId, rarity, qual, typeId, 0};
            case E_EquipSelecType::Level:
                return std::array{level, rarity, qual, typeId, 0};
        }
        return std::array<int, 5>{};
    });
}
bool Info_Store::Equip_isEquipped(int uid) const {
    const Ins_Equip* piece = equip.find(uid);
    return piece && equipLocation.get(piece->posId()) == uid;
}

std::vector<Vo_Equip_Suit> Info_Store::Equip_Suit_All() const {
    Ordered<int, int> worn;
    for (auto& [_, piece] : GetEquipeds()) worn[piece.Mo().suitId]++;
    std::vector<Vo_Equip_Suit> complete;
    for (auto [typeId, count] : worn) {
        Vo_Equip_Suit suit{typeId, count};
        int max = suit.max();
        // A max below 1 means that these pieces form no set. With a max of 4, three worn pieces
        // are left out and five would be shown as 4.
        if (max < 1 || count < max) continue;
        suit.cur = max;
        complete.push_back(suit);
    }
    return complete;
}
Vo_Equip_Suit Info_Store::Equip_Suit(const Ins_Equip& piece) const {
    // A piece with a known uid is judged by the store's copy, any other by itself. Either way the
    // count covers worn pieces only, so an unworn piece doesn't add to its own set.
    const Ins_Equip* owned = piece.uid.empty() ? nullptr : equip.find(number<int>(piece.uid));
    Vo_Equip_Suit suit{(owned ? *owned : piece).Mo().suitId, 0};
    for (auto& [_, worn] : GetEquipeds()) suit.cur += worn.Mo().suitId == suit.typeId;
    suit.cur = std::min(suit.cur, suit.max());
    return suit;
}

static std::optional<Ins_Pet> find(const Info_Store::Pets& pets, int uid) {
    const Ins_Pet* pet = uid > 0 ? pets.find(uid) : nullptr;
    return pet ? std::optional(*pet) : std::nullopt;
}
std::optional<Ins_Pet> Info_Store::GetPet_Fight() const { return ::find(pet, petUid_fight_position); }
std::optional<Ins_Pet> Info_Store::supportPet(int place) const {
    return ::find(pet, petUids_supportFight_position.get(place));
}
std::vector<Ins_Pet> Info_Store::GetIns_Pets(E_PetType camp) const {
    std::vector<Ins_Pet> chosen;
    for (auto& [_, each] : pet)
        if (camp == E_PetType::All || camp == each.Mo().petType) chosen.push_back(each);
    return sorted(std::move(chosen), [](const Ins_Pet& each) {
        const sm_pet& kind = each.Mo();
        // nextCompose builds on this order: its stable sort keeps the higher level first among
        // pets of the same quality, petType and rarity.
        return std::array{-each.qual, kind.petType, -kind.rarity, -each.level, -each.typeId};
    });
}

Items Info_Store::ParsItemContentStr_gem_zip(std::string_view uids) const { return named(gemStore, uids); }
Items Info_Store::ParsItemContentStr_equip_zip(std::string_view uids) const { return named(equip, uids); }
