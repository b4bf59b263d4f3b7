/*
 * Shows a pass: a long list of steps, each with a free prize and higher ones that are locked until
 * the pass is bought. changed() fills the rows and the purchase button from the pass, and
 * showRow() derives a row's controls from the state of its step. After opening and after a
 * purchase, the list scrolls to the step that next() finds.
 */
#include "config/store/store.hpp"
#include "foundation/functions.hpp"
#include "kit/kit.hpp"
#include "net/seasonPass.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/commerce/shop/pay.hpp"

namespace {
struct PassPanel : Behaviour {
    // A reference, so the panel reads the current state of the pass and not a copy from its
    // creation. The pass must outlive the panel.
    const ActiveProc::ZhangLing_UI& pass;

    explicit PassPanel(E_SubFunUnlockType type) : pass(ActiveProc::passOf(type)) {}
    void created() override {
        onTap(ui["BuyButton"], [this] { buy(); });
    }
    void changed() override {
        fillLong(ui["ScrollView"], "Viewport/Prefab", int(pass.rewards().size()),
                 [this](Obj row, int index) { showRow(row, index); });
        ui["NumText"].text(pass.zhanLingValue());
        ui["BuyButton/NumText"].text("¥", config().shop[int(pass.product)].price, ' ', pass.name);
        ui["BuyButton"].grey(pass.isHasBuy()).inert(pass.isHasBuy());
        ui["Hint"].text(pass.name, pass.isHasBuy() ? "已解锁右边的奖励" : "解锁右边的奖励，达成过的也能补领");
        if (pass.begun) countTo(ui["TimerText1"], pass.ts(), [](int64_t left) { return join("剩余:", daysOf(left)); });
        // Scrolls only on opening; otherwise each update would pull the list away from where the
        // player is.
        if (isOpening) showNext();
    }
    void showNext() { scrollTo(ui["ScrollView"], ui["ScrollView/Viewport/Content"].child(next()), 0); }
    // The first step that is left: its prize waits, or it is the next to reach.
    int next() const {
        // Draw means that the prize was taken. With the states Draw, Draw, Finish this gives 2. If
        // all are taken it stops at the last step, and an empty list gives 0.
        int step = 0, last = int(pass.rewards().size()) - 1;
        while (step < last && pass.stateOf(pass.rewards()[step]) == Enum_RewardReceiveType::Draw) step++;
        return step;
    }

    void showRow(Obj row, int index) {
        const sm_activity_battlepass& step = pass.rewards()[index];
        itemCell(*this, row["ItemBase"], firstOf(step.rewards_1));
        itemSlots(*this, row, "ItemHigh", ParsItemContentStr(step.rewards_2));
        Obj prizes = row["ItemHigh0"].parent();
        // Puts the lock on each high prize, whether or not the step is reached, since it depends
        // on the purchase alone.
        for (int i = 0; i < prizes.count(); i++) prizes.child(i)["LockImage"].show(!pass.isHasBuy());
        auto state = pass.stateOf(step);
        bool reached = state != Enum_RewardReceiveType::NotCompleted;
        if (pass.begun) {  // a way from step to step
            // The first step has no way up and the last none down.
            row["UP"].show(index > 0);
            row["Down"].show(index + 1 < int(pass.rewards().size()));
            for (auto part : {"UP/Active", "Down/Active", "Center/Active"}) row[part].show(reached);
            row["Num"].text(step.name);
        } else {
            row["BG/Active"].show(reached);
            for (auto part : {"BG/Name", "BG/Active/Name"}) row[part].text(step.name);
        }
        // The three controls match the three states: not reached, ready to claim, taken.
        row["GoButton"].show(!reached);
        row["Already"].show(state == Enum_RewardReceiveType::Draw);
        onAsk(*this, row["GetButton"].show(state == Enum_RewardReceiveType::Finish),
              [id = step.id] { return ActiveProc::BattlePass_DrawReward(id); });
    }
    Routine buy() {
        Busy busy(ui["BuyButton"]);
        co_await payFor(int(pass.product), config().shop[int(pass.product)].price, pass.name, "战令", "钻石");
        showNext();  // steps whose free prize was taken pay again
    }
};
}  // namespace
void attachPass(Obj part, E_SubFunUnlockType type) { attach<PassPanel>(part, type); }
