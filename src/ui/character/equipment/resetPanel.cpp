// Resetting a piece of equipment (huishou) for a refund: its level (jiangji), or its quality too (jiangpin).
#include "kit/kit.hpp"
#include "net/storeProxy.hpp"
#include "player/equipment.hpp"
#include "ui/character/equipment/screen.hpp"

namespace {
// Indexed by ofQuality: false gives 0, the level page, and true gives 1, the quality page. The
// tabs in bindResetPanel() keep the same order.
constexpr const char* pageOf[] = {"JiangjiPanel", "JiangpinPanel"};
Vo_Equip_DownGrading preview(int piece, bool ofQuality) {
    return Equip_DownGrading_Vo(me.store.equip.get(piece),
                                ofQuality ? E_DownGradingType::DownGrading_Qual : E_DownGradingType::DownGrading_Level);
}
}  // namespace

void UI_EquipmentNewWindow::bindResetPanel() {
    onTap(EquipInfoPanel["HuishouButton"], [this] { ShowHuishouPanel(); });
    bindTabs(*this, resets,
             {{"Panel/HuishouPanel/TapJiangjiButton", "Panel/HuishouPanel/JiangjiPanel"},
              {"Panel/HuishouPanel/TapJiangpinButton", "Panel/HuishouPanel/JiangpinPanel"}});
    // The button has the same name on both pages; the page decides which reset it starts.
    for (bool ofQuality : {false, true})
        onTap(HuishouPanel[pageOf[ofQuality]]["JiangjiButton"], [=, this] { reset(ofQuality); });
}

// Fills both pages at once, so changing the tab needs no further work.
void UI_EquipmentNewWindow::ShowHuishouPanel() {
    HuishouPanel.show();
    resets.choose(0);
    for (bool ofQuality : {false, true}) {
        Obj page = HuishouPanel[pageOf[ofQuality]];
        Vo_Equip_DownGrading back = preview(piece, ofQuality);
        itemCell(*this, page["ItemPrefab"], me.store.equip.get(piece), [] {});
        page["WaringText"].show(back.isNotDownGrading);
        page["Refund"].show(!back.isNotDownGrading);
        page["JiangjiButton"].inert(back.isNotDownGrading);
        page["Content"].clear();
        // A piece that cannot be reset this way gets the warning and an inert button, but no list
        // of returns.
        if (back.isNotDownGrading) continue;
        // The slots have to suit the quality that the piece would have afterwards, not its present
        // one.
        back.equip.gemSetSlot = slotsAt(back.equip.qual, me.store.equip.get(piece));
        itemCell(*this, page.add("ContentItemPrefab"), back.equip, [] {});
        for (const ItemVo& item : back.refund()) itemCell(*this, page.add("ContentItemPrefab"), item, [] {});
    }
}

Routine UI_EquipmentNewWindow::reset(bool ofQuality) {
    Busy busy(HuishouPanel[pageOf[ofQuality]]["JiangjiButton"]);
    // Worked out before the request: afterwards the store may hold the lowered piece, whose
    // preview would be another.
    Items refund = preview(piece, ofQuality).refund();
    if (ofQuality)
        co_await StoreProxy::Equip_DownGradingQual(piece);
    else
        co_await StoreProxy::Equip_DownGradingLevel(piece);
    needCreate = true;  // but the list keeps its place: he may reset the pieces beside it, too
    // Unlike the refund, the piece is read after the answer, and it is put in front of the items.
    refund.insert(refund.begin(), me.store.equip.get(piece));
    HuishouPanel.hide();
    showRewards(refund, false);
}
