/*
 * Shows how long a patrol has run and what it has earned, and collects the prizes. Type 1 claims
 * the ordinary ones, type 2 those of the quick panel. changed() fills in prizes and costs and ends
 * in refresh(), which redraws only the clock and the claim button.
 */
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "kit/kit.hpp"
#include "net/fightProxy.hpp"

using FightProxy::XunLuoDataUI;

// What a patrol earned while the player was away. No button of the lobby leads here.
struct UI_SaoDangWindow : Window<UI_SaoDangWindow> {
    void created() override {
        onTap(ui["Panel/GetButton"], [this] { claim(1, XunLuoDataUI().xunluoPrize); });
        onTap(ui["Panel/QuickButton"], [this] { ui["QuickPanel"].show(); });
        onTap(ui["QuickPanel/Panel/GetButton"], [this] { claim(2, quick().prize); });
    }
    // An empty default stands in when there is no quick patrol, so the callers need not test the
    // optional.
    static XunLuoDataUI::xunluoQuick quick() {
        return XunLuoDataUI().GetXunluoQuick.value_or(XunLuoDataUI::xunluoQuick());
    }
    // The prizes are taken by value before the request, so showRewards still has them when the
    // patrol's data has changed meanwhile.
    Routine claim(int type, Items prize) {
        co_await FightProxy::XunluoPrizeReceived(type);
        ui["QuickPanel"].hide();
        showRewards(prize);
        news();
    }
    void changed() override {
        XunLuoDataUI patrol;
        ui["Panel/GoldText"].text(patrol.bashGold());
        ui["Panel/ExpText"].text(patrol.bashExp);
        itemCells(*this, "Panel/Prizes/ItemPrefab", patrol.xunluoPrize);
        ui["Panel/QuickButton"].inert(!patrol.isCanFastXunLuo).grey(!patrol.isCanFastXunLuo);
        itemCells(*this, "QuickPanel/Panel/Prizes/ItemPrefab", quick().prize);
        ui["QuickPanel/Panel/CountText"].text("可使用次数:", quick().num);
        ui["QuickPanel/Panel/GetButton/CostText"].text('X', quick().costTili);
        refresh();
    }
    void refresh() override {
        constexpr int64_t least = 600;  // seconds
        int64_t passed = serverNow() - XunLuoDataUI().startTs;
        if (passed < 1) return;
        auto clock = [](int64_t seconds) {
            return join(two(int(seconds / 60 % 60)), "分", two(int(seconds % 60)), "秒");
        };
        // 3725 seconds give 1 hour here and 2 minutes 5 seconds from clock(). After only 400
        // seconds the button stays inert and counts down the missing 200 as 3 minutes 20.
        int hours = int(passed / 3600 % 24);
        ui["Panel/TimerText"].text("巡逻时间:", hours ? join(two(hours), "小时") : "", clock(passed));
        ui["Panel/GetButton"].inert(passed < least);
        ui["Panel/GetButton/ButtonText"].text(passed < least ? clock(least - passed) : "领取");
    }
};
