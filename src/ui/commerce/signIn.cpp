/*
 * Shows the rewards for signing in: a block for each configured day, and boxes for the number of
 * days reached. shown() draws it all from me.privateState. draw() and drawBox() wait for the
 * reply, show the rewards and then redraw only their own part, so the state must be up to date by
 * then.
 */
#include <algorithm>

#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "net/activeProc.hpp"
#include "ui/commerce/activityHub.hpp"
#include "ui/commerce/pointBoxes.hpp"

void SignIn7Day::shown() {
    for (const sm_activity_day7& row : config().activity_day7) SetDay(row.day);
    // Midnight comes from the device's clock and the present from the server's. If they disagree,
    // the difference can be negative, and zero is shown instead.
    ui["TimerText"].text("剩余:", hoursOf(std::max<int64_t>(0, midnight(deviceNow(), 1) - serverNow())));
    SetHuoyuedu();
}

void SignIn7Day::SetDay(int day) {
    const Info_PrivateState& state = me.privateState;
    Obj block = ui[join("Center/Day", day)], button = block["ClickImage"];
    // Each count becomes a yes or no: whether the day is among those taken, and among those with a
    // login.
    bool taken = std::ranges::count(state.day7_drawed, day), here = std::ranges::count(state.LoginDays, day);
    int i = 0;
    for (const ItemVo& item : ParsItemContentStr(config().activity_day7[day].reward)) {
        Obj cell = block[join("Item", i++)];
        itemCell(*this, cell, item);
        cell["Name"].text(item.name());
        cell["zhedang"].show(taken);
        cell["duigou"].show(taken);
    }
    block["Tips"].show(here && !taken);
    block["Already"].show(taken);
    // Marks the block whose day equals the number of logins: after three logins, that of day 3.
    block["Active"].show(int(state.LoginDays.size()) == day);
    onTap(button, [=, this] { draw(button, day); });
}
Routine SignIn7Day::draw(Obj button, int day) {
    Busy busy(button);
    auto reply = co_await ActiveProc::Day7_DrawReward(day);
    showRewards(reply.items());
    SetDay(day);
}

void SignIn7Day::SetHuoyuedu() {
    ui["Top/Huoyuedu/Num"].text(me.privateState.day7_accumulate, "天");
    std::vector<PointBox> boxes;
    for (auto& box : ActiveProc::accumulateList())
        boxes.push_back({join(box.day, "日"), box.progress, box.isCanReceived(), box.isReceived(), box.price(),
                         [this, day = box.day] { drawBox(day); }});
    showBoxes(*this, ui["Top"], boxes);
}
Routine SignIn7Day::drawBox(int days) {
    // The whole top is held busy, not just one box, until the reply has been handled.
    Busy busy(ui["Top"]);
    auto reply = co_await ActiveProc::Day7_AccumulateDrawReward(days);
    showRewards(reply.items());
    SetHuoyuedu();
}
