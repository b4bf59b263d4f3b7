/*
 * showRewards opens the window, waits until a tap closes it, and then waits for the unlocks that
 * came along. Init puts the items in a queue and reveal takes them out one by one, so both work on
 * `coming`. All callers during one showing wait for the same `closed`.
 */
#include "app/kit/rewards.hpp"

#include <deque>

#include "app/kit/buttons.hpp"
#include "app/kit/cells.hpp"
#include "app/kit/unlocks.hpp"
#include "app/kit/windows.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"

// Reveals one item after another. What is won while it is open comes on top.
struct UI_GetRewardWindow : Window<UI_GetRewardWindow> {
    std::deque<ItemVo> coming;
    Routine revealing;
    Answer<> closed;

    void created() override {
        closed.arrive();
        onTap(ui["ClickImage"], [this] {
            close();
            closed.arrive();
        });
    }
    Answer<> Init(const Items& items) {
        UIAudioManager::PlayUISound("gongxihuode");  // congratulations
        // Not open means that the last showing is over, or that none has begun: created lets
        // `closed` arrive for that. Only then are old cells cleared.
        if (!closed.open()) {
            closed = {};
            coming.clear();
            ui["Panel/ScrollView/Viewport/Content"].clear();
        }
        coming.insert(coming.end(), items.begin(), items.end());
        // A running reveal picks up the added items by itself.
        if (!revealing.running()) revealing = reveal();
        refreshRedDots();
        return closed;
    }
    Routine reveal() {
        ui["ClickImage"].hide();
        ui["Panel/Tips"].hide();
        co_await wait(0.2f, Clock::real);
        // Up to 20 items come 0.1 s apart, 50 items 0.04 s.
        float pause = 2 / std::max(20.f, float(coming.size()));  // a full bag takes no longer than two seconds
        while (!coming.empty()) {
            Obj cell = ui.add("Panel/ScrollView/Viewport/ItemPrefab");
            itemCell(*this, cell, coming.front());
            coming.pop_front();
            play(cell, "appear", Clock::real);
            co_await wait(pause, Clock::real);
        }
        ui["ClickImage"].show();
        ui["Panel/Tips"].show();
    }
};

Answer<> showRewards(Items items) {
    co_await open<UI_GetRewardWindow>(items);
    co_await showUnlocks();
}
