/*
 * Draws a battle pass with one row per reward step, the price and the buy button. shown() empties
 * the list and starts IECreateItem, which adds rows over several frames, while Refresh redraws the
 * rows that exist. Claims and purchases wait for their reply and end in Refresh, so the rows are
 * not rebuilt. A row's place in the list is its index in pass.rewards(), so the children must stay
 * in that order.
 */
#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "ui/commerce/activityHub.hpp"
#include "ui/commerce/pay.hpp"

void PassPanel::created() {
    onTap(ui["BuyButton"], [this] { buy(); });
}
void PassPanel::shown() {
    ui["ScrollView/Viewport/Content"].clear();
    creating = IECreateItem();
    Refresh();
}
// A screenful at once, then one a frame.
Routine PassPanel::IECreateItem() {
    for (int i = 0; i < int(pass.rewards().size()); i++) {
        ui["ScrollView"].add("Viewport/Prefab");
        showRow(i);
        if (i >= 9) co_await nextFrame();
    }
}

void PassPanel::Refresh() {
    // Goes by the rows and not by the rewards, since IECreateItem may still be adding; rows that
    // come later read the state when they are made.
    for (int i = 0; i < ui["ScrollView/Viewport/Content"].count(); i++) showRow(i);
    ui["NumText"].text(pass.zhanLingValue());
    ui["BuyButton/NumText"].text("¥", config().shop[pass.rechargeTypeId].price, ' ', pass.name);
    ui["BuyButton"].grey(pass.isHasBuy()).inert(pass.isHasBuy());
    if (!pass.begun) return;
    int64_t left = std::max<int64_t>(0, pass.ts() - serverNow());
    ui["TimerText1"].text("剩余:", daysOf(left));
}

void PassPanel::showRow(int index) {
    const sm_activity_battlepass& step = pass.rewards()[index];
    Obj row = ui["ScrollView/Viewport/Content"].child(index);
    for (const ItemVo& item : ParsItemContentStr(step.rewards_1)) itemCell(*this, row["ItemBase"], item);
    itemSlots(*this, row, "ItemHigh", 2, ParsItemContentStr(step.rewards_2));
    for (auto cell : {"ItemHigh0", "ItemHigh1"}) row[cell]["LockImage"].show(!pass.isHasBuy());
    auto state = pass.stateOf(step);
    bool reached = state != Enum_RewardReceiveType::NotCompleted;
    if (pass.begun) {  // a way from step to step
        // The first row has nothing above it and the last nothing below: with 10 steps, row 0
        // hides UP and row 9 hides Down.
        row["UP"].show(index > 0);
        row["Down"].show(index + 1 < int(pass.rewards().size()));
        for (auto part : {"UP/Active", "Down/Active", "Center/Active"}) row[part].show(reached);
        row["Num"].text(step.name);
    } else {
        row["BG/Active"].show(reached);
        for (auto part : {"BG/Name", "BG/Active/Name"}) row[part].text(step.name);
    }
    row["GoButton"].show(!reached);
    row["Already"].show(state == Enum_RewardReceiveType::Draw);
    Obj button = row["GetButton"].show(state == Enum_RewardReceiveType::Finish);
    onTap(button, [=, this, id = step.id] { claim(button, id); });
}

Routine PassPanel::claim(Obj button, int id) {
    Busy busy(button);
    auto reply = co_await ActiveProc::BattlePass_DrawReward(id);
    showRewards(reply.items());
    Refresh();
}
Routine PassPanel::buy() {
    Busy busy(ui["BuyButton"]);
    // Refresh comes after the wait, so the button and the locks are drawn again once the goods are
    // delivered.
    co_await payFor(pass.rechargeTypeId, pass.name, "战令");
    Refresh();
}
