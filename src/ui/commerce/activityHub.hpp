#pragma once
#include "app/kit/windows.hpp"
#include "net/seasonPass.hpp"

// Activities as tabs of one window. It shows those of one function.
struct UI_AllActiveWindow : Window<UI_AllActiveWindow> {
    void created() override;
    void Init(E_FunUnlockType, E_SubFunUnlockType chosen);
    void SelectContent(E_SubFunUnlockType);

private:
    void RefreshTips();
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

struct TaskList : Behaviour {
    void shown() override { Init(); }
    virtual void Init() = 0;

protected:
    void showTask(Obj row, const Ins_TaskStep_Active&, std::initializer_list<std::string_view> cells);
    virtual void leave();  // for the place where a task is done

private:
    Routine claim(Obj button, int task);
};

// With the boxes that their points open.
struct TaskPage : TaskList {
    explicit TaskPage(Enum_ActiveType type) : activeType(type) {}
    void created() override;

protected:
    void SetHuoyuedu();
    void allowClaimAll(bool);
    Enum_ActiveType activeType;

private:
    Routine claimAll();
    Routine claimBox(int points);
};

struct UI_MissionWindow : TaskPage {  // daily and weekly ones
    UI_MissionWindow() : TaskPage(Enum_ActiveType::DailyTask) {}
    void created() override;
    void refresh() override;
    void Init() override;

private:
    void choose(Enum_ActiveType);
};

struct UI_7DayWindow : TaskPage {  // the carnival of a player's first seven days
    UI_7DayWindow() : TaskPage(Enum_ActiveType::happy_Day7) {}
    void shown() override;
    void refresh() override;
    void Init() override;

private:
    void SetOneTabData(int day);
    int ClickTabIndex = 1;  // the day whose tasks are shown
};

struct PassPanel : Behaviour {  // one of the season passes
    const ActiveProc::ZhangLing_UI& pass;
    explicit PassPanel(E_SubFunUnlockType type) : pass(ActiveProc::passOf(type)) {}
    void created() override;
    void shown() override;

private:
    void Refresh();
    void showRow(int index);
    Routine IECreateItem();
    Routine claim(Obj button, int id);
    Routine buy();
    Routine creating;
};

struct LimitedTimeShop : Behaviour {  // packs of today
    void shown() override;

private:
    Routine buy(Obj button, int pack);
};

struct AccumulateRecharge : Behaviour {  // rewards for all that was bought so far
    void shown() override;

private:
    Routine claim(Obj button, int yuanbao);
};
