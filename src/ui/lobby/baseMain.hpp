#pragma once
#include "kit/kit.hpp"
#include "net/fightProxy.hpp"

// The lobby's gate tab: all gates side by side, the chosen one's prizes, and the way into its fight.
struct UI_BaseMainWindow : Window<UI_BaseMainWindow> {
    void created() override;
    void shown() override;
    void changed() override;
    void refresh() override;
    void update(float) override;
    void SelectGateByGateId(int gate);

private:
    void SetGateData();
    void showView(Obj, const FightProxy::GateInfoVo&);
    void SelectSomeIndex(int);
    void showName(int gate);  // by its index
    void SetGateBox();
    void SetTaskInfo();
    void RefreshUI();  // what may be done with the chosen gate at this moment
    Routine startFight();
    Routine sweep();
    Routine welcome();
    Answer<> lightLamp(int gate);

    std::vector<FightProxy::GateInfoVo> gates;
    int gateIndex = 0;
    int chosenGate = 0;  // the last open one that he looked at. The server is told when a fight starts
    bool isWelcomed = false;
    CenterOnBig* centerOnBig = nullptr;
};
