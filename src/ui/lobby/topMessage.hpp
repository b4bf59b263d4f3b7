#pragma once
#include "foundation/eventManager.hpp"
#include "kit/rewards.hpp"
#include "kit/windows.hpp"

// The lobby's upper bar: the player's name, level and purse.
struct UI_TopMessageWindow : Window<UI_TopMessageWindow>, Subscriber {
    void created() override;
    void shown() override { showPurse(), refresh(); }
    void changed() override;
    void update(float) override;
    void refresh() override;
    void gained(const ItemsWon&);  // they fly to the purse or the bag

private:
    void showPurse();
    Timer flying;  // while coins are on their way
    void ShowPower(const FightPowerChangedEvent&);
};
