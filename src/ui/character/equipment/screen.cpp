/*
 * Draws the equipment window from the player's store: the six worn places, the totals, the list of
 * owned pieces and materials, and the panel of one opened piece. Taps set the uid in piece or gem,
 * and every drawing looks these up again, so nothing on display relies on an old copy. changed()
 * refreshes it all, including the panels that are open, while the order of the list is kept until
 * needCreate asks for a new sorting. created() has to come first, as it finds the panels that the
 * other methods use.
 */
#include "ui/character/equipment/screen.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/functions.hpp"
#include "kit/equipmentInfo.hpp"
#include "kit/kit.hpp"
#include "player/equipment.hpp"
#include "player/gemSet.hpp"
#include "player/heroView.hpp"

void UI_EquipmentNewWindow::created() {
    Obj panel = ui["Panel"];
    EquipInfoPanel = panel["EquipInfoPanel"], XilianPanel = panel["XilianPanel"], HuishouPanel = panel["HuishouPanel"];
    ReplaceGemPanel = EquipInfoPanel["ReplaceGem"], HechengPanel = EquipInfoPanel["HechengPanel"];
    ShuxingtongjiPanel = EquipInfoPanel["ShuxingtongjiPanel"];

    static constexpr Feature pets[] = {{"Panel/PetButton", E_FunUnlockType::Pet, "UI_PetMainWindow"}};
    showFeatures(*this, pets);
    onTap(panel["HechengButton"], [] { openWindow("UI_EquipmentComposeWindow"); });
    onTap(panel["SelectRoleButton"], [] { openWindow("UI_SwitchRoleWindow"); });
    onChange(panel["Shaixuan"], [this] { InitAnimation(); });
    bindTabs(*this, pages,
             {{"Panel/EquipInfoPanel/TAB/UpgradeButton", "Panel/EquipInfoPanel/UpgradePanel"},
              {"Panel/EquipInfoPanel/TAB/XiangqianButton", "Panel/EquipInfoPanel/XiangqianPanel"}},
             [this] {
                 // A gem chosen under one tab must not still be chosen when the tab changes.
                 gem = 0;
                 scrollTo(EquipInfoPanel["XiangqianPanel/Center/ScrollView"], Point{});
             });
    bindUpgradePage();
    bindGemPage();
    bindRefinePanel();
    bindResetPanel();
}

void UI_EquipmentNewWindow::shown() {  // who left a piece open comes for something else now, or is led here by a guide
    for (Obj panel : {EquipInfoPanel, ReplaceGemPanel, HechengPanel, ShuxingtongjiPanel, XilianPanel,
                      ui["Panel/XilianPropertPanel"], HuishouPanel})
        panel.hide();
    InitAnimation();
}
void UI_EquipmentNewWindow::InitAnimation() {
    // Only a request: list(), which changed() calls, does the sorting and takes the flag back.
    needCreate = true;
    scrollTo(ui["Panel/ScrollView"], Point{});
    news();
}

// Redraws everything from the store. The routines that send requests can thus leave most of the
// drawing to it.
void UI_EquipmentNewWindow::changed() {
    Obj panel = ui["Panel"];
    // Taken in order of quality, to find a piece that is worth offering for an empty place.
    std::vector<Ins_Equip> best = me.store.GetIns_Equips(E_EquipSelecType::Qual);
    for (int position = 1; position <= 6; position++) {
        Obj place = panel["EquipmentPanel"][join("EquipItem", position)], cell = place["ItemPrefab"];
        int uid = me.store.equipLocation.get(E_EquipPositionNew(position));
        const Ins_Equip* worn = me.store.equip.find(uid);
        auto* fitting = itemWith(best, E_EquipPositionNew(position), &Ins_Equip::posId);
        // An offer appears only where nothing is worn and some owned piece fits.
        Obj offer = place["Fitting"].show(!worn && fitting);
        // An active offer implies that fitting is not null, which makes reading its uid valid.
        if (offer.active()) onTap(offer, [this, id = number<int>(fitting->uid)] { ShowEquipInfoPanel(id); });
        cell.show(worn);
        if (!worn) continue;
        itemCell(*this, cell, *worn, [this, uid] { ShowEquipInfoPanel(uid); });
        cell["Tips"].show(isHadRedTip_equip(uid));
    }
    list();

    panel["HP/shengming/NumText"].text(me.Hp());
    panel["Attack/zhanli/NumText"].text(me.Atk());
    panel["IconImage"].pic(me.CurHero().Mo().imgBig);
    std::vector<Vo_Equip_Suit> suits = me.store.Equip_Suit_All();
    panel["NOSUIT"].show(suits.empty());
    if (Obj set = panel["Suit"].show(!suits.empty()); set.active()) {  // one at most: it takes all six places
        set["Icon"].pic(suits[0].Mo().icon);
        set["Desc"].text(suits[0].predicateDesc());
    }
    panel["None"].show(me.store.equip.empty());
    panel["HechengButton/Tips"].show(isCanCompose(me.store));
    panel["SelectRoleButton/Tips"].show(isHasRedTip_heroLock_strengthen(me));
    // Open panels show values that may just have changed. showPiece() also closes its panel if the
    // piece is gone.
    if (EquipInfoPanel.active()) showPiece();
    if (XilianPanel.active()) ShowXilianPanel();
}

// All pieces, whose cells are named by their uid, then the materials, with one cell for each unit. A piece that is
// raised stays where it is.
void UI_EquipmentNewWindow::list() {
    // The flag is read and cleared in one step, so one request sorts once. The choices count from
    // 0 and the sort orders from 1: choice 0 becomes order 1.
    if (std::exchange(needCreate, false))
        lstEquip = me.store.GetIns_Equips(E_EquipSelecType(int(ui["Panel/Shaixuan"].value()) + 1));
    std::vector<Ins_Equip> entries;
    // lstEquip gives only the order. Each piece is fetched anew by its uid, so a raised level
    // shows, a piece that is gone drops out, and a new one waits for the next sorting.
    for (const Ins_Equip& listed : lstEquip)
        if (const Ins_Equip* piece = me.store.equip.find(number<int>(listed.uid))) entries.push_back(*piece);
    std::ranges::move(me.store.GetEquip_ComposeMaterial_All(true), std::back_inserter(entries));
    // The handler owns a copy of the entries, so it can still fill cells after list() has
    // returned.
    fillLong(ui["Panel/ScrollView"], "Viewport/Prefab", int(entries.size()), [this, entries](Obj cell, int i) {
        const Ins_Equip& entry = entries[i];
        // A material reads as uid 0 here. This is what separates it from a piece in the lines
        // below.
        int uid = number<int>(entry.uid);
        cell.rename(uid ? entry.uid : "Prefab")["Already"].show(uid && me.store.Equip_isEquipped(uid));
        cell["Better"].show(uid && betterThanWorn(entry));
        if (uid)
            itemCell(*this, cell, entry, [this, uid] { ShowEquipInfoPanel(uid); });
        else
            itemCell(*this, cell, static_cast<const ItemVo&>(entry));
    });
}

void UI_EquipmentNewWindow::ShowEquipInfoPanel(int uid) {
    // Set first, because the drawing that follows looks the piece up by this uid.
    piece = uid;
    EquipInfoPanel.show();
    pages.choose(0);
}

void UI_EquipmentNewWindow::showPiece() {
    const Ins_Equip* shown = me.store.equip.find(piece);
    if (!shown) return void(EquipInfoPanel.hide());
    tellPiece(*this, EquipInfoPanel, *shown);
    quality(EquipInfoPanel["Border"], equipFrame(shown->qual));
    // Below quality 4 there are no tabs, and choosing page 0 on opening keeps such a piece on its
    // upgrade page.
    Obj tabs = EquipInfoPanel["TAB"].show(shown->qual >= 4);
    tabs["UpgradeTips"].show(Equip_levelUpGradeVo(*shown).isCanLevelUp());
    tabs["XiangqianTips"].show(RedTip_GemSet(*shown, me.store));
    for (auto value : {"ATK/Next", "HP/Next"}) EquipInfoPanel[value].hide();  // the page that raises it tells them
    // Tab 0 is upgrading, tab 1 the gems.
    pages.chosen ? XiangqianPanel(*shown) : UpgradePanel(*shown);
}
