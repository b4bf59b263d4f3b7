/*
 * Draws items as cells. The ItemVo overload of itemCell() passes equipment and pets on to their
 * own overloads by way of equipOf() and petOf(), and draws the rest itself; all three share
 * fill(). frameOf() and equipFrame() turn a quality into a frame number, from which quality() and
 * lightOf() make the theme's style names. Cells are filled again with other items, so each
 * overload must set or hide every part that another one may have shown.
 */
#include "kit/cells.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "kit/equipmentInfo.hpp"
#include "kit/windows.hpp"

namespace {
// `step` is "+1" and so on, when it is above the first quality of its colour.
void fill(Behaviour& window, Obj cell, int frame, std::string_view icon, const std::string& step, Call tapped) {
    quality(cell["Border"], frame);
    cell["IconImage"].pic(icon);
    quality(cell["LevelBG"].show(!step.empty()), frame);
    cell["LevelNum"].text(step);
    window.onTap(cell["ClickImage"], std::move(tapped));
}
// The position that a piece of equipment or a gem belongs to.
void badge(Obj cell, int frame, int position, bool isS = false) {
    quality(cell["Position"].show(), frame);
    cell["Position"].only(isS ? "S" : "Icon");
    cell["Position/Icon"].pic(config().equip_position[position].icon);
}
// The open slots of a piece, each with its gem.
void gemStrip(Obj strip, const Ins_Equip& piece, const Player& owner) {
    // Null below quality 4, or if the table has no row for this quality; then the strip is hidden
    // and the loop doesn't run.
    const sm_gem_slotposition* slots = piece.qual < 4 ? nullptr : config().gem_slotposition.find(piece.qual);
    strip.show(slots);
    for (int slot = 1; slots && slot <= strip.count(); slot++) {
        const Ins_Gem* gem = owner.store.gemStore.find(piece.gemSetSlot.get(slot));
        // Slots count from 1, children from 0. A slot beyond the initial number shows once the
        // piece has an entry for it: with 2 initial slots and an entry for slot 3, the first three
        // places show.
        Obj place = strip.child(slot - 1).show(slot <= slots->initNum_slot || piece.gemSetSlot.has(slot));
        place.pic(gem ? pictureOf(gem->icon()) : Picture());
    }
}
}  // namespace

int equipFrame(int quality) {
    // The last quality of each frame but the highest. The search finds the first entry that isn't
    // below the quality: 5 stops at the 6 with index 3, which makes frame 4, and 16 runs past the
    // end, index 6, which makes frame 7.
    constexpr int lastOf[] = {1, 2, 3, 6, 10, 15};
    return int(std::ranges::lower_bound(lastOf, quality) - lastOf) + 1;
}
// Equipment, pets and their composing material have the finer scale of equipFrame(). For other
// kinds the quality is the frame number already.
int frameOf(const ItemVo& item) {
    switch (EnumItemType(item.ItemType())) {
        case EnumItemType::Equip:
            return equipFrame(equipOf(item).qual);
        case EnumItemType::Pet:
            return equipFrame(petOf(item).qual);
        case EnumItemType::ComposeMaterial_Equip:
            return equipFrame(item.qual());
        default:
            return item.qual();
    }
}
// Keeps the style names within 1 to 7, so a quality of 0 is drawn as frame 1.
static int shownFrame(int frame) { return std::clamp(frame, 1, 7); }
void quality(Obj border, int frame) { border.dress(join('q', shownFrame(frame))); }

bool isRare(const ItemVo& item) {
    constexpr int purple = 4;
    switch (EnumItemType(item.ItemType())) {
        case EnumItemType::RoleCard:
        case EnumItemType::Pet:
            return true;
        case EnumItemType::Equip:
        case EnumItemType::Gem:
        case EnumItemType::ComposeMaterial_Equip:
            // Compares the frame and not the raw quality: equipment of quality 4, 5 or 6 is
            // purple.
            return frameOf(item) >= purple;
        default:
            return false;
    }
}
const ItemVo* rarest(const Items& items) {
    // Items that aren't rare count as 0, and of equals the first wins. If none is rare this still
    // finds the first item, so the result is checked once more below; an empty list gives end().
    auto best = std::ranges::max_element(items, {}, [](auto& item) { return isRare(item) ? frameOf(item) : 0; });
    return best != items.end() && isRare(*best) ? &*best : nullptr;
}
std::string lightOf(const ItemVo& item) { return join("light", shownFrame(frameOf(item))); }

void qualityEffects(Obj list, std::string_view prototype, Obj how, const Pairs& effects, int qual,
                    std::string (*words)(int id)) {
    // Hidden at first, then shown by any row that is still locked: with quality 5 and effects from
    // 4 and 6, the second row brings it back.
    how.hide();
    list.fill(prototype, effects, [&](Obj row, std::pair<int, int> effect) {
        auto [from, id] = effect;
        bool has = qual >= from;
        if (!has) how.show();
        quality(row["BG"], equipFrame(from));
        row["Lock"].show(!has);
        row["Content"].text(words(id)).color(has ? "ink" : "locked");
    });
}

// One that the player has, else one as it would be won.
template <class Kind>
static Kind ownedOr(const ItemVo& item, const Ordered<int, Kind>& owned) {
    // An item without a uid isn't looked up. One whose uid the player doesn't own also falls
    // through to the new piece of level 1.
    if (auto* had = item.uid.empty() ? nullptr : owned.find(number<int>(item.uid))) return *had;
    Kind fresh;
    fresh.typeId = item.typeId, fresh.level = 1, fresh.qual = item.qual();
    return fresh;
}
Ins_Equip equipOf(const ItemVo& item) { return ownedOr(item, me.store.equip); }
Ins_Pet petOf(const ItemVo& item) { return ownedOr(item, me.store.pet); }

void itemCell(Behaviour& window, Obj cell, const Ins_Equip& piece, Call tapped, const Player& owner) {
    int frame = equipFrame(piece.qual);
    // Captures copies, since the tap comes long after this call, when the caller's piece may be
    // gone.
    if (!tapped) tapped = [=] { open<UI_EquipmentInfoWindow>(piece, cell); };
    fill(window, cell, frame, piece.icon(), piece.qualAdd_num(), std::move(tapped));
    cell["Num"].text(piece.level, "级");
    cell["Taozhuang"].pic(piece.icon_suit()).show();
    badge(cell, frame, piece.Mo().position, piece.Mo().rarity == 2);
    gemStrip(cell["GemSlot"], piece, owner);
}

void itemCell(Behaviour& window, Obj cell, const Ins_Pet& pet, Call tapped) {
    if (!tapped) tapped = [=] { open<UI_EquipmentInfoWindow>(static_cast<const ItemVo&>(pet), cell); };
    int frame = equipFrame(pet.qual);
    fill(window, cell, frame, pet.itemMo().icon, pet.qualAdd_num(), std::move(tapped));
    cell["Num"].text(pet.level, "级");
    for (auto part : {"Taozhuang", "Position", "GemSlot"}) cell[part].hide();
}

void itemCell(Behaviour& window, Obj cell, const ItemVo& item, Call tapped) {
    // Set before the item is passed on, so the details of equipment and pets open with the item as
    // given and not with the piece made from it.
    if (!tapped) tapped = [=] { open<UI_EquipmentInfoWindow>(item, cell); };
    if (EnumItemType::Equip == item.ItemType()) return itemCell(window, cell, equipOf(item), std::move(tapped));
    if (EnumItemType::Pet == item.ItemType()) return itemCell(window, cell, petOf(item), std::move(tapped));
    bool isGem = EnumItemType::Gem == item.ItemType();
    int frame = frameOf(item);
    fill(window, cell, frame, item.itemMo().icon, "", std::move(tapped));
    cell["Num"].text(isGem ? "" : join('X', item.count));
    for (auto part : {"Taozhuang", "Position", "GemSlot"}) cell[part].hide();
    if (isGem) badge(cell, frame, config().gem[item.typeId].position);
}

void itemCells(Behaviour& window, std::string_view prototype, const Items& items) {
    window.ui.fill(prototype, items, [&](Obj cell, const ItemVo& item) { itemCell(window, cell, item); });
}

void itemSlots(Behaviour& window, Obj holder, std::string_view name, const Items& items, int first) {
    size_t i = 0;
    // Runs until the template has no cell of the next number. With `first` at 1, "Item1" gets
    // items[0]. A cell left over is hidden and so not active, which keeps items[i] within the
    // list.
    for (Obj cell; (cell = holder.find(join(name, first + i))); i++)
        if (cell.show(i < items.size()).active()) itemCell(window, cell, items[i]);
    if (i < items.size()) logError(windowOf(holder).name(), " has only ", i, " cells for ", items.size(), " items");
}

namespace {
struct LongList : Behaviour {
    std::string prototype;
    // Called in later frames too, so whatever it refers to must live until the last row is filled.
    std::function<void(Obj, int)> each;
    int count = 0, filled = 0;

    // Fills up to `more` rows, first those that the list has, then new ones. A list of 100 gets 40
    // at once and the other 60 in the next 8 frames.
    void fill(int more) {
        for (Obj rows = ui.listOf(prototype); filled < count && more--; filled++)
            each(filled < rows.count() ? rows.child(filled).show() : ui.add(prototype), filled);
    }
    void update(float) override { fill(8); }
};
}  // namespace
void fillLong(Obj list, std::string_view prototype, int count, std::function<void(Obj, int)> each) {
    Obj rows = list.listOf(prototype);
    while (rows.count() > count) rows.child(rows.count() - 1).destroy();
    // Filling starts over from row 0 with the new function, even if an earlier call hadn't
    // finished, so no row keeps old contents.
    auto& filling = theOnly<LongList>(list);
    filling.prototype = prototype, filling.each = std::move(each);
    filling.count = count, filling.filled = 0;
    filling.fill(40);
}

// Rows of 300 in all give a height of 300 if `most` is 500, rows of 800 give 500.
void fitList(Obj scroll, float most) { scroll.size({-1, std::min(most, scroll["Viewport/Content"].natural().y)}); }
