#pragma once
#include "kit/buttons.hpp"

enum class E_FunUnlockType : int;
enum class E_SubFunUnlockType : int;

// Activities as tabs of one window. Init chooses the function whose activities are shown.
struct UI_AllActiveWindow : Window<UI_AllActiveWindow> {
    void created() override;
    void changed() override;
    void Init(E_FunUnlockType, E_SubFunUnlockType chosen);
    void SelectContent(E_SubFunUnlockType);

private:
    Tabs tabs;
};

// The activities: each fills its part of the window.
void attachSignIn(Obj part);
void attachNewPlayerSignIn(Obj part);
void attachTasks(Obj part);      // daily and weekly ones
void attachSevenDays(Obj part);  // the carnival of a player's first seven days
void attachPass(Obj part, E_SubFunUnlockType);
void attachTodaysPacks(Obj part);
void attachTopUpRewards(Obj part);  // for the sum of all purchases
