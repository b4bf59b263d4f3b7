#pragma once
#include "app/kit/windows.hpp"
#include "foundation/enums.hpp"

// Activities as tabs of one window. It shows those of one function.
struct UI_AllActiveWindow : Window<UI_AllActiveWindow> {
    void created() override;
    void Init(E_FunUnlockType, E_SubFunUnlockType chosen);
    void SelectContent(E_SubFunUnlockType);
    void Close();

private:
    void RefreshTips();
    E_FunUnlockType activeType = E_FunUnlockType::ActiveTask;
};

// Its contents. They fill themselves whenever they are shown.
struct SignIn7Day : Behaviour {
    void shown() override;

private:
    void SetDay(int day);
    void SetHuoyuedu();
    Routine draw(Obj button, int day);
    Routine drawBox(int days);
};

struct UI_MissionWindow : Behaviour {  // daily and weekly tasks
    void created() override;
    void shown() override { Init(); }
    void refresh() override;
    void Init();

private:
    void choose(Enum_ActiveType);
    void SetOneTabData();
    void SetHuoyuedu();
    Routine claim(Obj button, int task);
    Routine claimAll();
    Routine claimBox(int points);
    Enum_ActiveType activeType = Enum_ActiveType::DailyTask;
};
