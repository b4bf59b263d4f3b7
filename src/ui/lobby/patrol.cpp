#include "app/kit/kit.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "player/player.hpp"

// What a patrol earned while the player was away. The server has no patrols: nothing is earned, and no button of the
// lobby leads here.
struct UI_SaoDangWindow : Window<UI_SaoDangWindow> {
    void created() override {
        onTap(ui["Panel/GetButton"], [this] {
            showRewards({});
            shown();
        });
        ui["Panel/QuickButton"].inert();
    }
    void shown() override {
        const sm_gate* gate = config().gate.find(me.gates.UnlockedGatesMaxId);
        ui["Panel/GoldText"].text(gate ? gate->goldBujiBox : 0);
        ui["Panel/ExpText"].text(0);
        refresh();
    }
    void refresh() override {
        constexpr int64_t least = 600;  // seconds
        int64_t passed = serverNow() - me.gates.xunluo_StartTs;
        if (passed < 1) return;
        auto clock = [](int64_t seconds) {
            return join(two(int(seconds / 60 % 60)), "分", two(int(seconds % 60)), "秒");
        };
        int hours = int(passed / 3600 % 24);
        ui["Panel/TimerText"].text("巡逻时间:", hours ? join(two(hours), "小时") : "", clock(passed));
        ui["Panel/GetButton"].inert(passed < least);
        ui["Panel/GetButton/ButtonText"].text(passed < least ? clock(least - passed) : "领取");
    }
};
