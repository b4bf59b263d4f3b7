#include "kit/equipmentInfo.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "engine/ui/layout.hpp"
#include "foundation/enums.hpp"
#include "foundation/listTexts.hpp"
#include "kit/cells.hpp"

namespace {
// An owned gem is described by its own bonus, everything else by its kind.
std::string describe(const ItemVo& item) {
    const Ins_Gem* gem = item.uid.empty() ? nullptr : me.store.gemStore.find(number<int>(item.uid));
    std::string effect = gem ? gem->predicateDesc() : "";
    return effect.empty() ? std::string(item.description()) : effect;
}
}  // namespace

void tellPiece(Behaviour& window, Obj panel, const Ins_Equip& piece, const Player& owner) {
    const sm_equip& kind = piece.Mo();
    panel["TitleText"].text(piece.qualName(), piece.name(), piece.qualAdd_num());
    panel["DescText"].text(piece.description());
    panel["LVText"].text("等级:", piece.level, "/", GetMaxLevel(kind.rarity, piece.qual, kind.position));
    panel["ATK"].show(piece.Atk() > 0 && piece.Hp() <= 0)["Num"].text(piece.Atk());
    panel["HP"].show(piece.Hp() > 0)["Num"].text(piece.Hp());
    itemCell(
        window, panel["ItemPrefab"], piece, [] {}, owner);
}

void tellEffects(Obj panel, const Ins_Equip& piece, const Player& owner) {
    panel["Quality"].fill("SkillPrefab", piece.Mo().qual_predicateId, [&](Obj row, std::pair<int, int> effect) {
        auto [from, id] = effect;
        bool has = piece.qual >= from;
        quality(row["BG"], equipFrame(from));
        row["Lock"].show(!has);
        row["Content"].text(getPredicateDesc(config().predicate[id])).color(has ? "ink" : "locked");
    });
    Vo_Equip_Suit suit = owner.store.Equip_Suit(piece);
    panel["Suit"].show(suit.max() > 0);
    panel["Suit/Name"].text(suit.Mo().name, "(", suit.cur, "/", suit.max(), ")");
    panel["Suit/Desc"].text(suit.Mo().desc, "：", suit.predicateDesc());
    panel["Suit/Icon"].pic(suit.Mo().icon);
}

void UI_EquipmentInfoWindow::created() {
    EquipInfoPanel = ui["Panel/EquipInfoPanel"], ItemPanel = ui["Panel/ItemPanel"];
}

void UI_EquipmentInfoWindow::Init(const ItemVo& item, Obj tapped) {
    if (EnumItemType::Equip == item.ItemType()) return Init(equipOf(item), tapped);
    EquipInfoPanel.hide();
    ItemPanel.show();
    Obj box = ItemPanel["MessageWindow/Parent"];
    box["NameText"].text(item.name());
    box["DescText"].text(describe(item));
    // Above the tapped cell, and below it where there is no room.
    constexpr float gap = 96, edge = 16;
    Point size = box.size(), at = tapped ? tapped.place() : canvas * 0.5f;
    float aside = edge + size.x / 2, up = gap + size.y / 2;
    box.moveTo({std::clamp(at.x, aside, canvas.x - aside), at.y - 2 * up > 0 ? at.y - up : at.y + up});
}

void UI_EquipmentInfoWindow::Init(const Ins_Equip& piece, Obj) {
    Obj panel = EquipInfoPanel.show();
    ItemPanel.hide();
    tellPiece(*this, panel, piece);
    tellEffects(panel, piece);

    const sm_gem_slotposition* slots = config().gem_slotposition.find(piece.qual);
    panel["Gem/Content"].clear();
    panel["Gem/StaticText"].show(!slots);
    if (!slots) return;
    panel["Gem"].add("GemPrefab")["Content"].text("初始槽位:", slots->initNum_slot, "个");
    panel["Gem"].add("GemPrefab")["Content"].text("可解锁槽位:", slots->buyNum_slot, "个").color("locked");
}
