#include "config/battle/gate.hpp"
#include "ui/lobby/baseMain.hpp"

// All gates below one another, each with its story.
struct UI_SelectGateWindow : Window<UI_SelectGateWindow> {
    std::vector<FightProxy::GateInfoVo> gateList;
    int curGate = 0;

    void created() override {
        onTap(
            ui["Panel/UpButton"], [this] { SelectSomeIndex(curGate - 1, 0.3f); }, 0);
        onTap(
            ui["Panel/DownButton"], [this] { SelectSomeIndex(curGate + 1, 0.3f); }, 0);
        onTap(ui["Panel/SelectButton"], [this] { select(); });
    }
    void shown() override {
        gateList = FightProxy::GetGateVo();
        int index = 0;
        ui.fill("Panel/ScrollView/Viewport/Prefab", gateList, [&](Obj row, const FightProxy::GateInfoVo& gate) {
            row["Icon"].pic(gate.gateMo().icon).grey(!gate.gateInfo());
            row["Lock"].show(!gate.gateInfo());
            onTap(
                row["ClickImage"], [=, this] { SelectSomeIndex(index, 0.3f); }, 0);
            index++;
        });
        SelectSomeIndex(FightProxy::GateVo(me.gates.CurrentGateId), 0);
    }
    void SelectSomeIndex(int index, float seconds) {
        Obj list = ui["Panel/ScrollView"], rows = list["Viewport/Content"];
        curGate = index;
        for (int i = 0; i < rows.count(); i++) rows.child(i)["Select"].show(i == index);
        scrollTo(list, rows.child(index), seconds);
        auto& gate = gateList[index];
        ui["Panel/GateName"].text(gate.gateMo().gateName);
        ui["Panel/GateDesc"].text(gate.gateMo().desc);
        ui["Panel/UnlockText"].text(gate.unlockDesc()).show(!gate.gateInfo());
        ui["Panel/SelectButton"].show(gate.gateInfo());
        ui["Panel/UpButton"].show(index > 0);
        ui["Panel/DownButton"].show(index + 1 < int(gateList.size()));
    }
    Routine select() {
        Busy busy(ui["Panel/SelectButton"]);
        int gate = gateList[curGate].gateId;
        co_await FightProxy::selectGate(gate);
        tell(&UI_BaseMainWindow::SelectGateByGateId, gate);
        close();
    }
};
