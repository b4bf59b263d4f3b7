/*
 * Lets the player scroll through the gates and choose an open one. shown() fills the rows and
 * centres the current gate; arrows and tapped rows only move the list, whose centred callback
 * brings the texts and buttons up to date through SelectSomeIndex. Rows and gateList share one
 * index, so they have to be filled together.
 */
#include "config/battle/gate.hpp"
#include "kit/centerOnBig.hpp"
#include "ui/lobby/baseMain.hpp"

// All gates below one another, each with its story.
struct UI_SelectGateWindow : Window<UI_SelectGateWindow> {
    std::vector<FightProxy::GateInfoVo> gateList;
    CenterOnBig* list = nullptr;

    void created() override {
        list = &attach<CenterOnBig>("Panel/ScrollView");
        list->Dir = CenterOnBig::Vertical;
        list->centred = [this](int index) { SelectSomeIndex(index); };
        for (auto [button, by] : {std::pair("Panel/UpButton", -1), {"Panel/DownButton", 1}})
            onEveryTap(ui[button], [this, by] { list->SetCenterChildIndex(list->CurCenterChildIndex() + by, 0.3f); });
        onTap(ui["Panel/SelectButton"], [this] { select(); });
    }
    void shown() override {
        gateList = FightProxy::GetGateVo();
        int index = 0;
        ui.fill("Panel/ScrollView/Viewport/Prefab", gateList, [&](Obj row, const FightProxy::GateInfoVo& gate) {
            // Three looks: a gate without gateInfo() is grey and locked, an open one not yet
            // passed is tinted, a passed one keeps its own colours.
            bool dark = gate.gateInfo() && !gate.isPass();
            row["Icon"].pic(gate.gateMo().icon).grey(!gate.gateInfo()).color(dark ? "#8090d0" : "white");
            row["Lock"].show(!gate.gateInfo());
            // The inner lambda copies index before it is raised, so each row keeps its own number.
            onEveryTap(row["ClickImage"], [=, this] { list->SetCenterChildIndex(index, 0.3f); });
            index++;
        });
        int chosen = FightProxy::GateVo(me.gates.CurrentGateId);
        list->SetCenterChildIndex(chosen);
        SelectSomeIndex(chosen);
    }
    void SelectSomeIndex(int index) {
        Obj rows = ui["Panel/ScrollView/Viewport/Content"];
        for (int i = 0; i < rows.count(); i++) rows.child(i)["Select"].show(i == index);
        auto& gate = gateList[index];
        ui["Panel/GateName"].text(gate.gateMo().gateName);
        ui["Panel/GateDesc"].text(gate.gateMo().desc);
        ui["Panel/UnlockText"].text(gate.unlockDesc()).show(!gate.gateInfo());
        ui["Panel/SelectButton"].show(gate.gateInfo());
        // At either end the arrow that would leave the list is hidden: of three gates, index 2 has
        // no DownButton.
        ui["Panel/UpButton"].show(index > 0);
        ui["Panel/DownButton"].show(index + 1 < int(gateList.size()));
    }
    Routine select() {
        Busy busy(ui["Panel/SelectButton"]);
        // Read before the wait, so scrolling meanwhile cannot make the server and the lobby get
        // different gates.
        int gate = gateList[list->CurCenterChildIndex()].gateId;
        co_await FightProxy::selectGate(gate);
        tell(&UI_BaseMainWindow::SelectGateByGateId, gate);
        close();
    }
};
