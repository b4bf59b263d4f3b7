// Which pieces of equipment can rise in quality, and what they may consume.
#include "config/store/store.hpp"
#include "engine/core/sorted.hpp"
#include "foundation/enums.hpp"
#include "player/equipment.hpp"

namespace {
// What a piece's next quality consumes. A materialNum of 0 means that it can't rise, and then
// nothing fits.
struct Rule : ComposeMaterial {
    int standIn = 0;  // the item that fits as well, if there is one

    explicit Rule(const Ins_Equip& piece) : ComposeMaterial(composeMaterial(piece.qual)) {
        if (materialNum && !isSameKind()) standIn = GetComposeMaterial(int(piece.posId()), materialQual);
    }
    bool takes(const Ins_Equip& other, const Ins_Equip& piece) const {
        // The uid test keeps a piece from being counted as its own material.
        return materialNum && other.qual == materialQual && other.uid != piece.uid &&
               (isSameKind() ? other.typeId == piece.typeId : other.posId() == piece.posId());
    }
};

// Counts the pieces once, because `enoughFor` is asked for every piece of the bag.
class Materials {
public:
    // The counts are a snapshot and the store is held by reference, so use this object only while
    // the store lives and stays unchanged.
    explicit Materials(const Info_Store& store) : store(store) {
        for (auto& [_, piece] : store.equip) {
            kinds[key(piece.typeId, piece.qual)]++;
            positions[key(int(piece.posId()), piece.qual)]++;
        }
    }
    bool enoughFor(const Ins_Equip& piece) {
        if (EnumItemType::ComposeMaterial_Equip == piece.ItemType()) return false;
        int position = int(piece.posId());
        // A rule depends on nothing but position and quality, so pieces that share both share one
        // cached rule.
        auto known = rules.find(key(position, piece.qual));
        const Rule& rule = known ? **known : *(rules[key(position, piece.qual)] = Rule(piece));
        if (!rule.materialNum) return false;
        int pieces = rule.isSameKind() ? kinds.get(key(piece.typeId, rule.materialQual))
                                       : positions.get(key(position, rule.materialQual));
        // A piece from the bag is in the counts too and must not pay for itself. If 2 of its own
        // quality are needed and the bag holds 3 with it, 3 - 1 = 2 is enough. A piece without a
        // uid isn't in the bag, so nothing is taken off.
        bool countedItself = piece.qual == rule.materialQual && !piece.uid.empty();
        return pieces - countedItself + store.items.get(rule.standIn) >= rule.materialNum;
    }

private:
    // Kind 1204002 at quality 4 becomes 1204002004. Keys stay distinct while qualities are below
    // 1000, and such products can exceed 32 bits.
    static int64_t key(int64_t what, int qual) { return what * 1000 + qual; }
    const Info_Store& store;
    Ordered<int64_t, int> kinds, positions;
    Ordered<int64_t, std::optional<Rule>> rules;
};

void addUnits(std::vector<Ins_Equip>& list, const Info_Store& store, int typeId) {
    Ins_Equip unit;
    unit.count = unit.level = 1;
    unit.typeId = typeId;
    // The quality comes from the item's own row, so typeId has to be set first.
    unit.qual = unit.ItemVo::qual();
    // One entry per unit. A negative count would turn into a huge unsigned number, hence the 0.
    list.insert(list.end(), std::max(0, store.items.get(typeId)), unit);
}
bool standsIn(int typeId) { return EnumItemType::ComposeMaterial_Equip == config().item[typeId].itemType; }

// Highest quality first, then by position, then the higher level and the larger typeId.
auto composeOrder = [](const Ins_Equip& piece) {
    return std::tuple(-piece.qual, piece.posId(), -piece.level, -piece.typeId);
};

std::vector<Ins_Equip> pieces(const Info_Store& store, E_EquipPositionNew position, bool canRise) {
    Materials materials(store);
    std::vector<Ins_Equip> found;
    for (auto& [_, piece] : store.equip)
        if ((position == E_EquipPositionNew::None || position == piece.posId()) &&
            materials.enoughFor(piece) == canRise)
            found.push_back(piece);
    return sorted(std::move(found), composeOrder);
}
}  // namespace

// Counts the whole bag for this one answer; for many pieces, one Materials object is much cheaper.
bool Info_Store::isCanCompose(const Ins_Equip& piece) const { return Materials(*this).enoughFor(piece); }

std::vector<Ins_Equip> Info_Store::Equip_Red_CanCompose(E_EquipPositionNew position) const {
    return pieces(*this, position, true);
}
std::vector<Ins_Equip> Info_Store::GetIns_Equips_Compose(E_EquipPositionNew position) const {
    std::vector<Ins_Equip> all = pieces(*this, position, true);
    // Each half is sorted by itself, so a piece that can rise comes before a better one that
    // can't.
    std::ranges::move(pieces(*this, position, false), std::back_inserter(all));
    return all;
}

std::vector<Ins_Equip> Info_Store::equips_compose(const Ins_Equip& piece) const {
    if (piece.qual > lastComposable) return {};
    Rule rule(piece);
    // The piece itself comes first, and composeMissing relies on that when it takes 1 off the
    // size.
    std::vector<Ins_Equip> all{piece};
    if (rule.standIn) addUnits(all, *this, rule.standIn);
    for (auto& [_, other] : equip)
        if (rule.takes(other, piece)) all.push_back(other);
    return all;
}
std::vector<Ins_Equip> Info_Store::equips_noCompose(const Ins_Equip& piece) const {
    if (piece.qual > lastComposable) return {};
    Rule rule(piece);
    std::vector<Ins_Equip> all;
    for (auto [typeId, _] : items)
        if (typeId != rule.standIn && standsIn(typeId)) addUnits(all, *this, typeId);
    for (auto& [_, other] : equip)
        if (other.uid != piece.uid && !rule.takes(other, piece)) all.push_back(other);
    return all;
}
std::vector<Ins_Equip> Info_Store::GetEquip_ComposeMaterial_All(bool isDistribute) const {
    std::vector<Ins_Equip> all;
    for (auto [typeId, count] : items) {
        if (!standsIn(typeId)) continue;
        // For 3 units of an item, this gives three entries with a count of 1; otherwise there is
        // one entry with a count of 3.
        if (isDistribute) {
            addUnits(all, *this, typeId);
            continue;
        }
        Ins_Equip& stack = all.emplace_back();
        stack.typeId = typeId;
        stack.count = count;
        stack.qual = stack.ItemVo::qual();
    }
    return all;
}
