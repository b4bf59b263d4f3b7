// The first page of a piece of equipment: its effects, wearing it, and raising its level.
#include "config/store/store.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "kit/equipmentInfo.hpp"
#include "kit/kit.hpp"
#include "net/storeProxy.hpp"
#include "net/userProxy.hpp"
#include "player/equipment.hpp"
#include "player/gemSet.hpp"
#include "ui/character/equipment/screen.hpp"

void UI_EquipmentNewWindow::bindUpgradePage() {
    Obj buttons = EquipInfoPanel["UpgradePanel/ButtonPanel"];
    onTap(buttons["WearButton"], [this] { wear(true); });
    onTap(buttons["UnWearButton"], [this] { wear(false); });
    onEveryTap(buttons["UpgradeButton"], [this] { upgrade(false); });
    onTap(buttons["OnekeyButton"], [this] { upgrade(true); });
}

// What composing would bring to a piece at its highest level, and what it takes.
static std::string tellRise(const Ins_Equip& piece) {
    auto composed = Equip_NewCompose(piece);
    if (!composed) return nextRise(piece);
    Vo_Equip_AttrChange change = GetVo_Equip_AttrChange(piece, *composed);
    // Relies on the order of the list: the level limit first, the power second. In spite of its
    // name, lastVal is the value after composing: a val of 100 and a lastVal of 120 read as
    // 100→120.
    const AttrVo &limit = change.attrs[0], &power = change.attrs[1];
    return join("合成后", GetName(power.type), power.val, "→", power.lastVal, "，上限", limit.lastVal, "级\n",
                nextRise(piece));
}

void UI_EquipmentNewWindow::UpgradePanel(const Ins_Equip& shown) {
    Obj page = EquipInfoPanel["UpgradePanel"], buttons = page["ButtonPanel"];
    tellEffects(page, shown);
    bool isWorn = me.store.Equip_isEquipped(piece);
    buttons["WearButton"].show(!isWorn);
    buttons["UnWearButton"].show(isWorn);

    Vo_Equip_levelUpGrade next = Equip_levelUpGradeVo(shown);
    // At level 9 of 10 this is true; at 10 of 10 it is false, and the prices give way to the text
    // of tellRise().
    bool rises = next.level < next.maxLevel;
    // A copy is raised to read the coming attack and health from it; the piece in the store stays
    // as it is. The bool adds 1 or 0, so at the highest level nothing changes.
    Ins_Equip raised = shown;
    raised.level += rises;
    EquipInfoPanel["ATK/Next"].show(rises).text("→", raised.Atk());
    EquipInfoPanel["HP/Next"].show(rises).text("→", raised.Hp());
    for (auto name : {"UpgradeButton", "OnekeyButton"}) {
        // Two conditions: the buttons are there as long as a level is left, but inert until the
        // piece can really be raised.
        Obj button = buttons[name].show(rises).inert(!next.isCanLevelUp());
        button["Tips"].show(next.isCanLevelUp());
    }
    // Owning exactly what is needed counts as enough: 5 of 5 is green, 4 of 5 is red.
    auto price = [&](Obj row, int owned, int need) {
        row["MyNum"].text(owned).color(owned < need ? "#ff8a78" : "#8fe07a");
        row["NeedNum"].text("/", need);
    };
    page["Tuzhi"].parent().show(rises);
    page["NoTuzhi"].show(rises && next.self_ItemVo.count < next.need_ItemVo.count);
    buttons["Full"].show(!rises)["Rise"].text(rises ? "" : tellRise(shown));
    price(page["Tuzhi"], next.self_ItemVo.count, next.need_ItemVo.count);
    price(page["Gold"], next.self_Gold, next.need_Gold);
    page["Tuzhi/Icon"].pic(next.need_ItemVo.itemMo().icon);

    // The rows are added anew at each drawing, so the old ones have to go first or they would pile
    // up.
    page["Gem/Content"].clear();
    for (const GemSlotVo& slot : GetGemSlotVos(shown, me.store)) {
        if (!slot.ins_gem) continue;
        Obj row = page["Gem"].add("GemPrefab");
        quality(row["BG"], slot.ins_gem->qual());
        row["Content"].text(slot.ins_gem->predicateDesc());
    }
    // Counted after the loop: without a single set gem the whole block is hidden.
    page["Gem"].show(page["Gem/Content"].count());
}

Routine UI_EquipmentNewWindow::wear(bool on) {
    Busy busy(EquipInfoPanel);
    // Keeps its own copy of the uid, so both calls, before and after the request, ask about the
    // same piece even if another is opened meanwhile.
    auto suit = [id = piece] { return me.store.Equip_Suit(me.store.equip.get(id)); };
    int before = suit().cur;
    if (on)
        co_await StoreProxy::Equiped(piece);
    else
        co_await StoreProxy::RemoveEquiped(piece);
    EquipInfoPanel.hide();
    // Only the step that completes a suit is celebrated. With a full count of 6, going from 5 to 6
    // passes; staying at 6, or taking a piece off, does not.
    if (Vo_Equip_Suit now = suit(); now.cur > before && now.cur == now.max()) {
        toast(join(now.Mo().name, "集齐了！"));
        UIAudioManager::PlayUISound("dengjitisheng");
        play(ui["Panel/Rays"].show(), "flare");
    }
    if (on) UserProxy::CheckGuide();
}

Routine UI_EquipmentNewWindow::upgrade(bool asFarAsHeCan) {
    Busy busy(EquipInfoPanel);
    UIAudioManager::PlayUISound("shengji");
    // Sound and effect start at the tap and do not wait for the server.
    play(EquipInfoPanel["shengji"], "shengji");
    // Raising as far as possible is a single request, not one for each level.
    if (asFarAsHeCan)
        co_await StoreProxy::EquipLevelUpgrade_MaxLevel(piece);
    else
        co_await StoreProxy::EquipLevelUpgrade(piece);
}
