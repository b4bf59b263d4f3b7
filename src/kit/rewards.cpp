#include "kit/rewards.hpp"

#include <algorithm>

#include "engine/scene/tween.hpp"
#include "engine/ui/scroll.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/eventManager.hpp"
#include "kit/buttons.hpp"
#include "kit/cells.hpp"
#include "kit/unlocks.hpp"
#include "kit/windows.hpp"
#include "player/heroView.hpp"

void takeFrom(Obj list, const Items& items) {
    ItemsWon seen;
    Obj view = list["Viewport"], cells = view["Content"];
    Point middle = view.place(), reach = view.size() * 0.5f;
    for (int i = 0; i < int(items.size()); i++) {
        Point at = cells.child(i).place(), away = at - middle;
        if (std::abs(away.x) < reach.x && std::abs(away.y) < reach.y) seen.prizes.push_back({items[i], at});
    }
    EventManager::Instance().FireNow(seen);
}

// Reveals one item after another. Items that are won while it is open are added. Rays burst from behind the best rare
// one as it appears.
struct UI_GetRewardWindow : PopUp<UI_GetRewardWindow> {
    Obj list, lit;  // the cell that the rays come from
    Items won;
    int revealed = 0;
    bool isNews = true;
    Routine revealing;

    void created() override { list = ui["Panel/ScrollView"]; }
    void shown() override {
        list["Viewport/Content"].clear();
        ui["Rays"].show(), ui["Burst"].hide();
        lit = {};
        revealed = 0;
        PopUp::shown();
    }
    void update(float) override {
        if (!lit) return;
        Point from = lit.place(), middle = list.place(), reach = list.size() * 0.5f;  // it may have scrolled away
        ui["Burst"].moveTo({from.x, std::clamp(from.y, middle.y - reach.y, middle.y + reach.y)});
    }
    void hidden() override {
        takeFrom(list, std::exchange(won, {}));
        PopUp::hidden();
    }
    Answer<> Init(const Items& items, bool areNew) {
        isNews = areNew;
        UIAudioManager::PlayUISound("gongxihuode");  // congratulations
        for (const ItemVo& item : items) {
            Obj cell = list.add("Viewport/ItemPrefab").alpha(0);
            itemCell(*this, cell, item);
            cell["Name"].text(item.name());
        }
        won.insert(won.end(), items.begin(), items.end());
        Obj cells = list["Viewport/Content"];
        for (int i = 0; i < cells.count(); i++) cells.child(i)["Name"].show(won.size() <= 5);
        // Five rows are seen, and half a gap. A few prizes are large.
        fitList(list, 966);
        list.scale(std::clamp(5 / float(won.size()), 1.f, 1.6f));
        if (!revealing.running()) revealing = reveal();
        return closed;
    }
    Routine reveal() {
        ui["ClickImage"].hide();
        ui["Panel/Nearer"].text("");
        co_await wait(0.2f);
        Obj cells = list["Viewport/Content"];
        float pause = 2 / std::max(20.f, float(cells.count()));  // a full bag takes no longer than two seconds
        while (revealed < cells.count()) {
            const ItemVo& item = won[revealed];
            Obj cell = cells.child(revealed++).alpha(1);
            scrollTo(list, cell);
            play(cell, "appear");
            if (isNews && &item == rarest(won)) burst(cell, item);
            co_await wait(pause);
        }
        play(ui["Panel/Nearer"].text(shardNews(won, true)), "appear");
        ui["ClickImage"].show();
    }
    void burst(Obj cell, const ItemVo& item) {
        lit = cell;
        ui["Rays"].hide();
        play(ui["Burst"].show().color(lightOf(item)), "flash");
        UIAudioManager::PlayUISound("jiesuo");
    }
};

Answer<bool> canSeeRewards() {
    while (isOpen("UI_BattleMainWindow")) co_await wait(0.5f);
    co_return !isOpen("UI_LoginWindow");  // they are his all the same, and another player may sign in
}

Answer<> showRewards(Items items, bool isNews) {
    if (!co_await canSeeRewards()) co_return;
    co_await open<UI_GetRewardWindow>(items, isNews);
    co_await showUnlocks();
}

struct UI_PowerUpWindow : Window<UI_PowerUpWindow> {
    Timer end;

    void Init(int old, int added) {
        constexpr float counting = 4 / 3.0f, shown = 3;
        Obj words = ui["Panel/ContentText"];
        stopTweens(words);
        tween(words, counting, [=](float part) {
            int so = int(float(added) * part);
            part < 1 ? words.text(old + so, "<color=#83F883><size=40>+", so, "</size></color>")
                     : words.text(old + added);
        });
        play(ui["Panel"], "shengxing");
        end.cancel();
        end = after(shown, [this] { close(); });
    }
    // The heroes' page has its way back where other pages have the player's name.
    void update(float) override { ui["Panel"].move({0, isOpen("UI_SwitchRoleWindow") ? 130.f : 0}); }
};
void showPower(int old, int added) { open<UI_PowerUpWindow>(old, added); }
