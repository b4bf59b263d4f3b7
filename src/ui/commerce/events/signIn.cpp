/*
 * Draws two sign-in calendars from ActiveProc, one for new players and one that adds boxes for
 * accumulated days. Both redraw in changed(), hand each day to showDay and then set the countdown
 * to their own end time. The accumulated days go through showBoxes, whose claim callbacks pass the
 * reply to receive.
 */
#include "net/signIn.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "kit/kit.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/commerce/events/pointBoxes.hpp"

namespace {
template <class Claim>
void showDay(Behaviour& page, const ActiveProc::SignInDay& day, const Claim& claim) {
    // The day's number is part of the path, so day 3 is drawn into Center/Day3.
    Obj block = page.ui[join("Center/Day", day.day)];
    int i = 0;
    for (const ItemVo& item : day.item) {
        Obj cell = block[join("Item", i++)].show();
        itemCell(page, cell, item);
        cell["Name"].text(item.name());
        cell["duigou"].show(day.isHasReceived);
    }
    block["Tips"].show(day.isWaiting());
    block["Already"].show(day.isHasReceived);
    block["Active"].show(day.isCurLogin);
    onAsk(page, block["ClickImage"], [&claim, day = day.day] { return claim(day); });
}

struct NewPlayerSignIn : Behaviour {
    void changed() override {
        for (auto& day : ActiveProc::newPlayerSignInDays()) showDay(*this, day, ActiveProc::Day7_DrawReward_NewPlayer);
        countTo(ui["TimerText"], ActiveProc::newPlayerSignInEnds(),
                [](int64_t left) { return join("剩余:", daysOf(left)); });
    }
};

struct SignIn7Day : Behaviour {
    void changed() override {
        for (auto& day : ActiveProc::signInDays()) showDay(*this, day, ActiveProc::Day7_DrawReward);
        // The target is a day boundary worked out from the present server time, so each redraw
        // computes it afresh.
        countTo(ui["TimerText"], chinaMidnight(serverNow(), 1),
                [](int64_t left) { return join("剩余:", hoursOf(left)); });
        SetHuoyuedu();
    }

    void SetHuoyuedu() {
        ui["Top/Huoyuedu/Num"].text(me.privateState.day7_accumulate, "天");
        // featured is left out of the entries and stays empty, so a box that is not reached shows
        // its holds when tapped.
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
void attachNewPlayerSignIn(Obj part) { attach<NewPlayerSignIn>(part); }
