/*
 * Ties the parts of the game together. startGame() registers the scenes, fills the hooks through
 * which other code opens the guide and the pass window, and then loads the first level. Each
 * scene's function opens what that scene needs; both battle scenes share one, and their fight
 * lasts as long as its BattleEntry object.
 */
#include "flow/game.hpp"

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/fight.hpp"
#include "engine/core/worker.hpp"
#include "engine/scene/scenes.hpp"
#include "flow/guide.hpp"
#include "flow/resources.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/functions.hpp"
#include "kit/kit.hpp"
#include "kit/levelManager.hpp"
#include "net/shell.hpp"
#include "net/systemProxy.hpp"
#include "sdk/sdkCallBack.hpp"
#include "sdk/standInHost.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/lobby/bottomTab.hpp"

namespace {
struct BattleEntry : Behaviour {
    void created() override {
        startBattle();
        if (mode(E_FightModel::PvP)) GateManager::findOpponent();  // while the curtain is down
    }
    void destroyed() override { endBattle(); }
};

Answer<> startUpdate() {
    // The login level is loaded only after the files are renewed, so it starts with the new ones.
    co_await renewFiles();
    LevelManager::Instance().LoadLevel(E_Level::Login);
}

void startLogin() {
    SystemProxy::stopHeartbeat();
    SharedStaticAudioControl::SetMusicVal(0.3f);
    UI_BottomTabWindow::chooseTab = tapGate;  // the last one may be another player's
    closeWindow("UI_GuidWindow", true);
    openWindow("UI_LoginWindow");
}

// Opens what the lobby shows at once, and makes two large windows now so that they open quickly later.
void startLobby() {
    for (auto window : {"UI_AllActiveWindow", "UI_EvolveWindow"}) {
        openWindow(window);
        closeWindow(window);
    }
    for (auto window : {"UI_EquipmentNewWindow", "UI_TopMessageWindow", "UI_BottomTabWindow", "UI_SystemMessageWindow"})
        openWindow(window);
    tell(&UI_BottomTabWindow::OpenTab);
    // The wish is emptied as it is read, so the window opens once and not at each return to the
    // lobby.
    if (auto wish = std::exchange(LevelManager::Instance().mWindowName, ""); !wish.empty()) openWindow(wish);
}

void startFight() {
    openWindow("UI_BattleMainWindow");
    // Attaching the entry is what starts the fight; its destruction ends it.
    attach<BattleEntry>(makeRoot("BattleEntry"));
}

const Scene scenes[] = {
    {"UpdateRes", [] { startUpdate(); }}, {"1Login", startLogin}, {"2Main", startLobby}, {"3Battle", startFight},
    {"4PvPBattle", startFight},
};
}  // namespace

Frame gameFrame() { return {.world = updateBattle}; }

void startGame() {
    // The table and the hooks must be in place before LoadLevel() below starts the first scene.
    useScenes(scenes);
    startKit();
    shell.startGuide = [](int guide) { UI_GuidWindow::Show(guide); };
    SDKCallBack::showPass = [](E_SubFunUnlockType pass) {
        open<UI_AllActiveWindow>(E_FunUnlockType::Experience, pass);
    };
    offerStandInHost();
    LevelManager::Instance().LoadLevel(E_Level::HotUpdate);
}

void endGame() {
    endBackground();
    endScenes();
}
