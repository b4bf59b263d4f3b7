/*
 * Sells packs a limited number of times, in a limited-time page and in a separate window. Both
 * draw their rows with showPack and hand it a tap that starts their own buy routine. That routine
 * sends the pack's typeId, shows the rewards and then draws from the lists again, so counts and
 * sold-out marks follow the purchase.
 */
#include "ui/commerce/packs.hpp"

#include "app/kit/kit.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "ui/commerce/activityHub.hpp"

void showPack(Behaviour& window, Obj row, const ActiveProc::rewardVo& pack, Call buy) {
    // A costNum of 0 means the pack is free: the button says so and has no cash icon, and Tips
    // marks the row while any are left.
    row["BuyButton/NumText"].text(pack.costNum ? join(pack.costNum) : "免费");
    row["BuyButton/Cash"].show(pack.costNum);
    if (!pack.reward.empty()) {
        itemCell(window, row["Item"], pack.reward.front());
        row["NameText"].text(pack.reward.front().name());
    }
    row["BuyNumText"].text("购买", pack.curBuyNum, '/', pack.maxBuyNum);
    row["Tips"].show(!pack.costNum && pack.isLeft());
    row["Yishouqing"].show(!pack.isLeft());
    window.onTap(row["BuyButton"].show(pack.isLeft()), std::move(buy));
}

void LimitedTimeShop::shown() {
    int64_t left = std::max<int64_t>(0, ActiveProc::LimitTsBuy_refershTs() - serverNow());
    ui["TimerText"].text("剩余:", daysOf(left));
    ui.fill("ScrollView/Viewport/Prefab", ActiveProc::LimitTsBuy(), [this](Obj row, auto& pack) {
        showPack(*this, row, pack, [=, this, id = pack.typeId] { buy(row["BuyButton"], id); });
    });
}
Routine LimitedTimeShop::buy(Obj button, int pack) {
    Busy busy(button);
    auto reply = co_await ActiveProc::LimitTsBuy_Drawreward(pack);
    showRewards(reply.items());
    shown();
}

// The same for cash, in a window of its own.
struct UI_YuanBaoShopWindow : Window<UI_YuanBaoShopWindow> {
    void shown() override {
        UpdateInfo();
        // shown() runs on opening and again from its own timer, so the former timer is cancelled
        // to keep a single one going.
        refreshing.cancel();
        refreshing = after(30, [this] { shown(); });
    }
    void UpdateInfo() {
        ui["Panel/shop/TimerText"].text("剩余:", hoursOf(chinaMidnight(serverNow(), 1) - serverNow()));
        Obj list = ui["Panel/shop/ScrollView"], rows = list["Viewport/Content"];
        int i = 0;
        for (auto& pack : ActiveProc::YanBaoBuyItemActive()) {
            // Rows from the last update are used again by position, and new ones are added only
            // when the list has grown.
            Obj row = i < rows.count() ? rows.child(i) : list.add("Viewport/Prefab");
            showPack(*this, row, pack, [=, this, id = pack.typeId] { buy(row["BuyButton"], id); });
            i++;
        }
    }
    Routine buy(Obj button, int pack) {
        Busy busy(button);
        auto reply = co_await ActiveProc::YanBaoBuyItemActive_DrawReward(pack);
        showRewards(reply.items());
        UpdateInfo();
    }
    Timer refreshing;
};
