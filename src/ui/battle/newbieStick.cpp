#include "kit/tweenPath.hpp"

// Shows how to steer at the start of a player's first fight. While the fight is paused, its time stops too.
struct UI_NewbieStickWindow : Window<UI_NewbieStickWindow> {
    void created() override {
        after(
            3, [this] { close(); }, Clock::game);
        attach<TweenPath>("Hand", ui["Marks"]);
    }
    void update(float) override { ui.alpha(frameTime.speed); }  // it hides with the stick
};
