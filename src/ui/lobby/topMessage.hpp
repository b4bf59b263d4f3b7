#pragma once
#include "app/kit/windows.hpp"
#include "foundation/eventManager.hpp"
#include "player/item.hpp"

// The lobby's upper bar: who plays, and what he owns.
struct UI_TopMessageWindow : Window<UI_TopMessageWindow>, Subscriber {
    void created() override;
    void shown() override { showPurse(), refresh(); }
    void changed() override;
    void refresh() override;
    void gained(const Items&);  // flies to where it is kept from now on

private:
    void showPurse();
    Timer flying;  // while coins are on their way
    void ShowPower(const FightPowerChangedEvent&);
};
