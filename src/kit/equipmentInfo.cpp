/*
 * Fills the panels that explain an item. UI_EquipmentInfoWindow::Init() passes equipment on to its
 * second overload, which fills the large panel through tellPiece() and tellEffects(). Other items
 * get a small note that pointAt() places beside the tapped cell. showContents() uses the same
 * placement for what a gift holds.
 */
#include "kit/equipmentInfo.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "engine/ui/layout.hpp"
#include "foundation/enums.hpp"
#include "foundation/listTexts.hpp"
#include "kit/cells.hpp"
#include "player/equipment.hpp"

namespace {
// An owned gem is described by its own bonus, everything else by its kind.
std::string describe(const ItemVo& item) {
    // The uid is read as a number only when there is one. A gem that isn't found, or whose bonus
    // text is empty, falls back to the item's description.
    const Ins_Gem* gem = item.uid.empty() ? nullptr : me.store.gemStore.find(number<int>(item.uid));
    std::string effect = gem ? gem->predicateDesc() : "";
    return effect.empty() ? std::string(item.description()) : effect;
}

enum class Side { above, below };
// Puts a note beside the thing that it tells about, on the other side where there is no room. Its tail points there,
// also where the screen's edge keeps the note aside.
void pointAt(Obj note, Obj thing, Side side) {
    constexpr float edge = 16, tail = 35, corner = 76;
    Point size = note.size(), at = thing.place();
    // Positions are centres. For a thing 100 high and a note 200 high, `way` is 150 + 35 = 185,
    // which leaves 35 between them for the tail. A note 400 wide keeps its centre at least 16 +
    // 200 = 216 from the sides.
    float way = (thing.size().y + size.y) / 2 + tail, aside = edge + size.x / 2;
    // y grows downwards. That note fits above a thing at y 300, since 300 - 185 = 115 is more than
    // its half height of 100; at y 280 only 95 is left and it goes below. Side::below makes the
    // same test against the bottom edge.
    bool above = side == Side::above ? at.y - way > size.y / 2 : at.y + way > canvas.y - size.y / 2;
    // std::clamp needs its bounds in order, which std::max ensures when the note is too wide for
    // the canvas. `reach` keeps the tail 76 away from the note's ends.
    float x = std::clamp(at.x, aside, std::max(aside, canvas.x - aside)), reach = size.x / 2 - corner;
    note.moveTo({x, above ? at.y - way : at.y + way});
    note["Up"].show(!above).move({std::clamp(at.x - x, -reach, reach), 0});
    note["Down"].show(above).move(note["Up"].moved());
}
}  // namespace

void tellPiece(Behaviour& window, Obj panel, const Ins_Equip& piece, const Player& owner) {
    const sm_equip& kind = piece.Mo();
    panel["TitleText"].text(piece.qualName(), piece.name(), piece.qualAdd_num());
    panel["DescText"].text(piece.description());
    panel["LVText"].text("等级:", piece.level, "/", GetMaxLevel(kind.rarity, piece.qual, kind.position));
    // A piece that has both values shows only its health.
    panel["ATK"].show(piece.Atk() > 0 && piece.Hp() <= 0)["Num"].text(piece.Atk());
    panel["HP"].show(piece.Hp() > 0)["Num"].text(piece.Hp());
    itemCell(
        window, panel["ItemPrefab"], piece, [] {}, owner);
}

void tellEffects(Obj panel, const Ins_Equip& piece, const Player& owner) {
    qualityEffects(panel["Quality"], "SkillPrefab", panel["Quality/How"], piece.Mo().qual_predicateId, piece.qual,
                   [](int id) { return getPredicateDesc(config().predicate[id]); });
    Vo_Equip_Suit suit = owner.store.Equip_Suit(piece);
    panel["Suit"].show(suit.max() > 0);
    panel["Suit/Name"].text(suit.Mo().name, "(", suit.cur, "/", suit.max(), ")");
    panel["Suit/Desc"].text(suit.Mo().desc, "：", suit.predicateDesc());
    panel["Suit/Icon"].pic(suit.Mo().icon);
    int more = betterThanWorn(piece, owner);
    panel["Better"].show(more).text("同级时，", piece.Atk() ? "攻击" : "生命", "比已穿的高", more);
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
    // Comes after the texts, because pointAt() reads the size of the box.
    pointAt(box, tapped, Side::above);
}

void UI_EquipmentInfoWindow::Init(const Ins_Equip& piece, Obj) {
    Obj panel = EquipInfoPanel.show();
    ItemPanel.hide();
    tellPiece(*this, panel, piece);
    tellEffects(panel, piece);

    const sm_gem_slotposition* slots = config().gem_slotposition.find(piece.qual);
    // Lines are added below, so those of the piece shown before have to go first. A quality
    // without a row in the table gets only the static text.
    panel["Gem/Content"].clear();
    panel["Gem/StaticText"].show(!slots);
    if (!slots) return;
    panel["Gem"].add("GemPrefab")["Content"].text("初始槽位:", slots->initNum_slot, "个");
    panel["Gem"].add("GemPrefab")["Content"].text("可解锁槽位:", slots->buyNum_slot, "个").color("locked");
}

struct UI_IncludeItemsWindow : Window<UI_IncludeItemsWindow> {
    void Init(const Items& pack, Obj gift) {
        itemCells(*this, "CenterWindow/ItemPrefab", pack);
        pointAt(ui["CenterWindow"], gift, Side::below);
    }
};
void showContents(const Items& pack, Obj gift) { open<UI_IncludeItemsWindow>(pack, gift); }
