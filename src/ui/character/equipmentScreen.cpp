/*
 * Runs the equipment window, whose list of pieces is built over several frames. InitAnimation()
 * empties the list and starts the routine list(), which adds a cell for each piece and the
 * materials last. Init() refreshes the rest, and those cells that exist already, from the store.
 * The cells carry the uid of their piece as their name, which is how Init() finds what each one
 * shows. A tap on a piece stores its uid and opens the panel, which showPiece() draws for the
 * chosen page.
 */
#include "app/kit/UI_EquipmentInfoWindow.hpp"
#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "engine/scene/tween.hpp"
#include "player/equipment.hpp"
#include "player/gemSet.hpp"
#include "player/heroView.hpp"
#include "ui/character/UI_EquipmentNewWindow.hpp"

void UI_EquipmentNewWindow::created() {
    Obj panel = ui["Panel"];
    Content = panel["ScrollView/Viewport/Content"];
    EquipInfoPanel = panel["EquipInfoPanel"], XilianPanel = panel["XilianPanel"], HuishouPanel = panel["HuishouPanel"];
    ReplaceGemPanel = EquipInfoPanel["ReplaceGem"], HechengPanel = EquipInfoPanel["HechengPanel"];
    ShuxingtongjiPanel = EquipInfoPanel["ShuxingtongjiPanel"];

    static constexpr std::pair<std::string_view, std::string_view> links[] = {
        {"HechengButton", "UI_EquipmentComposeWindow"},
        {"SelectRoleButton", "UI_SwitchRoleWindow"},
    };
    static constexpr Feature pets[] = {{"Panel/PetButton", E_FunUnlockType::Pet, "UI_PetMainWindow"}};
    showFeatures(*this, pets);
    // A button whose window does not exist is hidden. The handlers may keep a reference to their
    // link because the array is static and outlives this call.
    for (auto& link : links)
        onTap(panel[link.first].show(hasWindow(link.second)), [&link] { openWindow(link.second); });
    onChange(panel["Shaixuan"], [this] { InitAnimation(); });
    onTap(EquipInfoPanel["TAB/UpgradeButton"], [this] { openPage(false); });
    onTap(EquipInfoPanel["TAB/XiangqianButton"], [this] { openPage(true); });
    bindUpgradePage();
    bindGemPage();
    bindRefinePanel();
    bindResetPanel();
}

void UI_EquipmentNewWindow::InitAnimation() {
    // Stopped before the cells are cleared: a routine still at work would go on adding pieces in
    // the old order to the new list.
    listing.stop();
    Content.clear();
    listing = list();
    Init();
}

// Refreshes in place, without sorting or making cells for pieces, so the list keeps its order and
// position.
void UI_EquipmentNewWindow::Init() {
    Obj panel = ui["Panel"];
    for (int position = 1; position <= 6; position++) {
        Obj cell = panel["EquipmentPanel"][join("EquipItem", position)]["ItemPrefab"];
        int uid = me.store.equipLocation.get(E_EquipPositionNew(position));
        const Ins_Equip* worn = me.store.equip.find(uid);
        cell.show(worn);
        if (!worn) continue;
        itemCell(*this, cell, *worn, [this, uid] { ShowEquipInfoPanel(uid); });
        cell["Tips"].show(isHadRedTip_equip(uid));
    }
    // The name is read as a uid. A material's cell gives 0 and is skipped, since listMaterials()
    // makes those anew.
    for (int i = 0; i < Content.count(); i++)
        if (int uid = number<int>(Content.child(i).name())) showListed(Content.child(i), uid);
    // While pieces are still being added, materials put in now would stand between them. list()
    // adds them itself when it is done.
    if (!listing.running()) listMaterials();

    panel["HP/shengming/NumText"].text(me.Hp());
    panel["Attack/zhanli/NumText"].text(me.Atk());
    panel["IconImage"].pic(me.CurHero().Mo().imgBig);
    std::vector<Vo_Equip_Suit> suits = me.store.Equip_Suit_All();
    panel["NOSUIT"].show(suits.empty());
    // All marks are hidden first, then the one named by the type id of each present suit is shown.
    Obj marks = panel["Suit"].only("");
    for (const Vo_Equip_Suit& suit : suits) marks[join(suit.typeId)].show();
    panel["None"].show(me.store.equip.empty());
    panel["HechengButton/Tips"].show(isCanCompose(me.store));
    panel["SelectRoleButton/Tips"].show(isHasRedTip_heroLock_strengthen(me));
    if (EquipInfoPanel.active()) showPiece();
}

// The first cells are there at once, the others come one a frame: a full bag would be a visible hitch.
Routine UI_EquipmentNewWindow::list() {
    constexpr int atOnce = 12;
    // The choices count from 0, the sort orders from 1.
    auto order = E_EquipSelecType(int(ui["Panel/Shaixuan"].value()) + 1);
    // A copy of its own, which stays valid over the frames that the routine waits, whatever
    // happens to the store.
    std::vector<Ins_Equip> pieces = me.store.GetIns_Equips(order);
    int made = 0;
    for (const Ins_Equip& each : pieces) {
        showListed(ui["Panel/ScrollView"].add("Viewport/Prefab").rename(each.uid), number<int>(each.uid));
        // The count is raised before the test, so cells 1 to 12 come without a pause. From the
        // twelfth on, a frame passes after each cell.
        if (++made >= atOnce) co_await nextFrame();
    }
    listMaterials();
}

// They follow the pieces, one cell for each unit.
void UI_EquipmentNewWindow::listMaterials() {
    // Runs from the last child to the first, so that removing one cannot shift those still to be
    // looked at. Cells with a uid for a name are pieces and stay.
    for (int i = Content.count(); i-- > 0;)
        if (!number<int>(Content.child(i).name())) Content.child(i).destroy();
    for (const Ins_Equip& unit : me.store.GetEquip_ComposeMaterial_All(true))
        itemCell(*this, ui["Panel/ScrollView"].add("Viewport/Prefab"), static_cast<const ItemVo&>(unit));
}

void UI_EquipmentNewWindow::showListed(Obj cell, int uid) {
    // Fetched by uid at each call, because list() may reach a piece some frames after it took its
    // copy.
    const Ins_Equip* owned = me.store.equip.find(uid);
    if (!owned) return;
    itemCell(*this, cell, *owned, [this, uid] { ShowEquipInfoPanel(uid); });
    cell["Already"].show(me.store.Equip_isEquipped(uid));
}

void UI_EquipmentNewWindow::ShowEquipInfoPanel(int uid) {
    // Has to come before openPage(), which draws whatever piece names.
    piece = uid;
    EquipInfoPanel.show();
    openPage(false);
    play(EquipInfoPanel, "open", Clock::real);
}

void UI_EquipmentNewWindow::openPage(bool gems) {
    // Every change of page, and every opening of a piece, starts without a chosen gem.
    isGemPage = gems, gem = 0;
    showPiece();
}

void UI_EquipmentNewWindow::showPiece() {
    const Ins_Equip* shown = me.store.equip.find(piece);
    // The opened piece may be gone from the store by now; then the panel closes instead of showing
    // old values.
    if (!shown) return void(EquipInfoPanel.hide());
    tellPiece(*this, EquipInfoPanel, *shown);
    quality(EquipInfoPanel["Border"], equipFrame(shown->qual));
    // The tabs exist from quality 4 on. A lesser piece stays on the upgrade page, with which
    // ShowEquipInfoPanel() opens.
    Obj tabs = EquipInfoPanel["TAB"].show(shown->qual >= 4);
    tabs["UpgradeActive"].show(!isGemPage);
    tabs["XiangqianActive"].show(isGemPage);
    tabs["UpgradeTips"].show(Equip_levelUpGradeVo(*shown).isCanLevelUp());
    tabs["XiangqianTips"].show(RedTip_GemSet(*shown, me.store));
    EquipInfoPanel["UpgradePanel"].show(!isGemPage);
    EquipInfoPanel["XiangqianPanel"].show(isGemPage);
    isGemPage ? XiangqianPanel(*shown) : UpgradePanel(*shown);
}
