// The second page of a piece of equipment: its gems.
#include "engine/core/text.hpp"
#include "kit/kit.hpp"
#include "net/storeProxy.hpp"
#include "player/gemSet.hpp"
#include "ui/character/equipment/screen.hpp"

// The handlers capture only the window, so each reads the uids piece and gem when it is tapped,
// not as they stood when it was bound.
void UI_EquipmentNewWindow::bindGemPage() {
    Obj page = EquipInfoPanel["XiangqianPanel"], chosen = page["Bottom"];
    onTap(page["Center/Zonglan"], [this] { ShowShuxingtongjiPanel(); });
    onTap(page["Center/OneKey"], [this] { ShowGemHechengPanel(); });
    onTap(chosen["Lock"], [this] { lockGem(); });
    onTap(chosen["XilianButton"], [this] {
        // The panel is shown first and then filled for the gem that is chosen at this moment.
        XilianPanel.show();
        ShowXilianPanel();
    });
    onTap(chosen["XiexiaButton"], [this] { removeGem(); });
    onTap(chosen["XiangqianButton"], [this] { insertGem(); });
    onTap(HechengPanel["Hecheng"], [this] { composeGems(); });
}

// Draws the slots, then the loose gems for this position, then the details of the chosen gem.
// showPiece() calls it whenever the gem tab is the open one, so it has to undo whatever the last
// drawing left behind.
void UI_EquipmentNewWindow::XiangqianPanel(const Ins_Equip& shown) {
    Obj page = EquipInfoPanel["XiangqianPanel"];
    // Hides all slots; the loop shows again just those that GetGemSlotVos() returns for this
    // piece.
    page["Top"].only("");
    for (const GemSlotVo& slot : GetGemSlotVos(shown, me.store)) {
        Obj place = page["Top"][join("Slot", slot.slotId)].show();
        place["ItemPrefab"].show(slot.ins_gem.has_value());
        // The handler takes a copy of the gem, since the slot belongs to a temporary list that
        // ends with the loop.
        if (slot.ins_gem)
            itemCell(*this, place["ItemPrefab"], *slot.ins_gem, [this, set = *slot.ins_gem] { chooseGem(set); });
        int price = slot.buySlot_Cost.count;
        Obj lock = place["Lock"].show(!slot.isUnlock);
        colorPrice(lock["Gold/Num"].text(price), me.baseInfo.cash >= price);
        place["Tips"].show(slot.isRedTip);
        onTap(lock, [this] { buySlot(); });
    }
    std::vector<gemVo> loose = me.store.GetIns_Gems(shown.posId());
    page["Center/None"].show(loose.empty());
    page["Center/ScrollView"].fill("Viewport/ItemPrefab", loose, [&](Obj cell, const gemVo& stack) {
        // One cell stands for a whole stack, and a tap chooses its first gem: locking, refining or
        // setting then concerns that single uid. A stack must therefore hold at least one gem.
        const Ins_Gem& first = stack.gem.front();
        itemCell(*this, cell, first, [this, first] { chooseGem(first); });
        cell["Num"].text(stack.num, "颗");
        cell["Lock"].show().only(first.isUnlock ? "Lock" : "UnLock");
    });
    page["Center/OneKey/Tips"].show(!gemComposeInfo(shown, me.store).ComposeGemParas.empty());
    // The choice is looked up anew at each drawing. If gem is 0 or its gem has left the store, the
    // details stay hidden.
    const Ins_Gem* chosen = me.store.gemStore.find(gem);
    page["Bottom"].show(chosen);
    if (chosen) ShowGemInfoPanel(*chosen);
}

void UI_EquipmentNewWindow::chooseGem(const Ins_Gem& chosen) {
    gem = number<int>(chosen.uid);
    // Drawing the whole piece again leads back to XiangqianPanel(), which now finds the gem and
    // shows its details.
    showPiece();
}

void UI_EquipmentNewWindow::ShowGemInfoPanel(const Ins_Gem& shown) {
    Obj panel = EquipInfoPanel["XiangqianPanel/Bottom"];
    itemCell(*this, panel["ItemPrefab"], shown, [] {});
    panel["NameText"].text(shown.name());
    panel["DescText"].text(shown.predicateDesc());
    panel["Lock"].only(shown.isUnlock ? "Lock" : "UnLock");
    // A gem that sits in a slot can only be taken out, a loose one only put in, so one of the two
    // buttons shows at a time.
    bool isSet = me.store.isGemSetd(shown);
    panel["XiangqianButton"].show(!isSet);
    panel["XiexiaButton"].show(isSet);
    panel["XilianButton"].show(shown.isOpenXilian());
}

// The server opens the slots in their order, no matter which one was tapped.
Routine UI_EquipmentNewWindow::buySlot() {
    // While it is 0, no price has been found. With one open slot and two locked ones at 100 and
    // 200, the loop settles on 100 and ignores the 200.
    int price = 0;
    for (const GemSlotVo& slot : GetGemSlotVos(me.store.equip.get(piece), me.store))
        if (!slot.isUnlock && !price) price = slot.buySlot_Cost.count;
    if (me.baseInfo.cash < price) co_return toast("开孔所需元宝不足");
    std::string question = join("是否花费<color=#00ff00>", price, "</color>元宝进行开孔?");
    bool yes = co_await ask(question);
    if (!yes) co_return;
    // Made only after the player has agreed, and kept in the coroutine until the server has
    // answered.
    Busy busy(EquipInfoPanel);
    co_await StoreProxy::Gem_BuySlot(piece);
    toast("开孔成功");
}

Routine UI_EquipmentNewWindow::lockGem() {
    Busy busy(EquipInfoPanel);
    co_await StoreProxy::gemLockState(gem);
}

Routine UI_EquipmentNewWindow::removeGem() {
    Busy busy(EquipInfoPanel);
    co_await StoreProxy::Equip_RemoveGem(gem);
    toast("卸下");
    // The choice ends once the request is through; 0 makes the next drawing hide the details.
    gem = 0;
}

void UI_EquipmentNewWindow::insertGem() {
    const Ins_Equip* into = me.store.equip.find(piece);
    const Ins_Gem* chosen = me.store.gemStore.find(gem);
    // Both are uids that were kept since the last drawing, so either may no longer be in the
    // store.
    if (!into || !chosen) return;
    // placeFor() decides what inserting means here: a slot to fill, a gem to replace, a question
    // to the player, or a refusal. The first two carry the slot with them.
    GemPlace place = placeFor(*chosen, *into, me.store);
    switch (place.type) {
        case GemSetType::fills:
            setGem(int(place.type), place.slotId, "镶嵌成功");
            break;
        case GemSetType::replaces:
            setGem(int(place.type), place.slotId, "替换成功");
            break;
        case GemSetType::asks:
            // Nothing is sent yet. The player picks a slot in that panel, and its tap calls
            // setGem().
            GemReplace(*into);
            break;
        case GemSetType::refused:
            toast("请先卸载上面的宝石留出空当");
    }
}

// The text is taken by value because the routine outlives the call: a reference could be dead
// after the first co_await.
Routine UI_EquipmentNewWindow::setGem(int type, int slotId, std::string done) {
    Busy busy(EquipInfoPanel);
    co_await StoreProxy::Equip_GemSet(piece, gem, type, slotId);
    toast(done);
    // Both ways of setting a gem end here, so this also runs when the panel was never opened.
    ReplaceGemPanel.hide();
    gem = 0;
}

void UI_EquipmentNewWindow::GemReplace(const Ins_Equip& shown) {
    Obj slots = ReplaceGemPanel.show()["Top"].only("");
    for (const GemSlotVo& slot : GetGemSlotVos(shown, me.store)) {
        Obj place = slots[join("Slot", slot.slotId)].show();
        place["ItemPrefab"].show(slot.ins_gem.has_value());
        if (slot.ins_gem) itemCell(*this, place["ItemPrefab"], *slot.ins_gem, [] {});
        place["Lock"].show(!slot.isUnlock);
        // Slot id and lock state are copied, as the slot is gone when the tap comes. A tap on a
        // locked slot does nothing.
        onTap(place["ClickImage"], [this, id = slot.slotId, open = slot.isUnlock] {
            if (open) setGem(int(GemSetType::asks), id, "替换成功");
        });
    }
}

void UI_EquipmentNewWindow::ShowGemHechengPanel() {
    GemComposeInfo plan = gemComposeInfo(me.store.equip.get(piece), me.store);
    // Kept so that composeGems() sends exactly the gems listed here, not a plan worked out again
    // later.
    ComposeGemParas = plan.ComposeGemParas;
    HechengPanel.show();
    // Without gems to use there is no button, so composeGems() cannot be started with an empty
    // plan.
    HechengPanel["Hecheng"].show(!plan.used.empty());
    HechengPanel["NONE"].show(plan.used.empty());
    HechengPanel["Made"].show(!plan.used.empty()).text("这些宝石将合成", plan.made, "颗更高品质的宝石");
    HechengPanel["ScrollView"].fill("Viewport/GemPrefab", plan.used, [&](Obj cell, const gemVo& stack) {
        itemCell(*this, cell, stack.gem.front());
        cell["Num"].text(stack.num, "颗");
    });
}

Routine UI_EquipmentNewWindow::composeGems() {
    Busy busy(HechengPanel["Hecheng"]);
    StoreProxy::GemCompose_ret reply = co_await StoreProxy::gemCompose(ComposeGemParas);
    HechengPanel.hide();
    toast("合成成功");
    gem = 0;
    // The reply brings only uids. Each is looked up in the store, and one that is not found there
    // is left out of the rewards.
    Items made;
    for (int uid : reply.composeGemIds)
        if (const Ins_Gem* each = me.store.gemStore.find(uid)) made.push_back(*each);
    showRewards(made);
}

void UI_EquipmentNewWindow::ShowShuxingtongjiPanel() {
    std::vector<std::string> lines = GetGemPredicate(me.store.equip.get(piece), me.store);
    ShuxingtongjiPanel.show()["NONE"].show(lines.empty());
    ShuxingtongjiPanel["ScrollView"].fill("Viewport/citiaoInfo", lines,
                                          [](Obj row, const std::string& line) { row["ContentText"].text(line); });
}
