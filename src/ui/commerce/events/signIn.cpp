#include <algorithm>

#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "net/activeProc.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/commerce/events/pointBoxes.hpp"

namespace {
struct SignIn7Day : Behaviour {
    void changed() override {
        for (const sm_activity_day7& row : config().activity_day7) SetDay(row.day);
        countTo(ui["TimerText"], chinaMidnight(serverNow(), 1),
                [](int64_t left) { return join("剩余:", hoursOf(left)); });
        SetHuoyuedu();
    }

    void SetDay(int day) {
        const Info_PrivateState& state = me.privateState;
        Obj block = ui[join("Center/Day", day)];
        bool taken = contains(state.day7_drawed, day), here = contains(state.LoginDays, day);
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
        block["Active"].show(int(state.LoginDays.size()) == day);
        onAsk(*this, block["ClickImage"], [day] { return ActiveProc::Day7_DrawReward(day); });
    }

    void SetHuoyuedu() {
        ui["Top/Huoyuedu/Num"].text(me.privateState.day7_accumulate, "天");
        std::vector<PointBox> boxes;
        for (auto& box : ActiveProc::accumulateList())
            boxes.push_back(
                {join(box.day, "日"), box.progress, box.isCanReceived(), box.isReceived(), box.price(),
                 [top = ui["Top"], day = box.day] { receive(top, ActiveProc::Day7_AccumulateDrawReward(day)); }});
        showBoxes(*this, ui["Top"], boxes);
    }
};
}  // namespace

void attachSignIn(Obj part) { attach<SignIn7Day>(part); }
