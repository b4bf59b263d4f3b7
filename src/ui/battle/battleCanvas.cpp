#include <optional>

#include "battle/controller/gateManager.hpp"
#include "engine/scene/standstill.hpp"
#include "engine/ui/stick.hpp"
#include "kit/windows.hpp"

// The least that a fight needs over its ground: a stick, a count and a pause. No fight opens it.
struct UI_BattleCanvas : Window<UI_BattleCanvas> {
    std::optional<Standstill> bPause;
    Vec3 joystickMovement;

    void created() override {
        onTap(ui["TopLeftPanel/btn_Pause"], [this] {
            bPause ? bPause.reset() : void(bPause.emplace());
            ui["TopLeftPanel/btn_Pause"].text(bPause ? "继续" : "暂停");
        });
    }
    void update(float) override {
        ui["TopLeftPanel/Exp/TextExp"].text("怪物数量：", gate.self.killedMonsterNum);
        joystickMovement = steering(ui["BottomLeftPanel/Joystick"]);
    }
};
