/*
 * Changes scenes behind a cover and leads into fights. LoadLevel() records the target, stops a
 * change that is still running and starts change(), which covers the screen, loads the scene and
 * uncovers it where this is its task. enterBattle() waits for the server before it calls
 * LoadLevel().
 */
#include "kit/levelManager.hpp"

#include "battle/controller/screen.hpp"
#include "engine/audio/sound.hpp"
#include "engine/scene/scenes.hpp"
#include "foundation/showFps.hpp"
#include "kit/covers.hpp"

namespace {
enum class Cover { none, loadingScreen, curtain };
struct Level {
    const char* scene;
    Cover cover;
    const char* music;
};
// Indexed by the value of E_Level, so the rows must keep the order of the enum: Battle is 3 and
// finds "3Battle".
constexpr Level levels[] = {
    {"UpdateRes", Cover::loadingScreen, "Lobby"}, {"1Login", Cover::none, "Lobby"},
    {"2Main", Cover::loadingScreen, "Lobby"},     {"3Battle", Cover::curtain, "Fight"},
    {"4PvPBattle", Cover::curtain, "Fight"},
};
}  // namespace

void LevelManager::LoadLevel(E_Level level, std::string windowName) {
    mCurLevel = level;
    mWindowName = std::move(windowName);
    changing.stop();
    changing = change(level);
}

Routine LevelManager::change(E_Level level) {
    const Level& to = levels[int(level)];
    playMusic(Track::scene, to.music);
    if (to.cover == Cover::loadingScreen) UI_LoadingWindow::Instance().Show();
    if (to.cover == Cover::curtain) {
        UI_SwitchSceneWindow::Instance().Show();
        // Outlasts the curtains' movement of 0.6 seconds, so that loading starts behind closed
        // ones.
        co_await wait(0.7f);
    } else {
        UI_SwitchSceneWindow::Instance().Hide();  // an earlier request may have closed it
    }
    co_await loadScene(to.scene);
    ::attach<ShowFPS>(makeRoot("ShowFPS"));
    // HotUpdate raises the loading screen too, but it isn't lowered here.
    if (level == E_Level::Main) {
        UI_LoadingWindow::Instance().SetProgress(100);
        co_await wait(0.5f);
        UI_LoadingWindow::Instance().Hide();
    }
    if (to.cover != Cover::curtain) co_return;
    co_await wait(1);
    UI_SwitchSceneWindow::Instance().Hide();
    co_await wait(0.5f);  // or a story would begin behind the curtain
    battleScreen->Init();
}

Answer<> enterBattle(FightGate_StartInfo fight) {
    auto& levels = LevelManager::Instance();
    const E_Level from = levels.mCurLevel;
    {
        // Lives only in this block, so the waiting sign is released before the level changes.
        Waiting noOtherFight;
        co_await FightProxy::StartFight(fight);
    }
    if (levels.mCurLevel == from) levels.LoadLevel(E_Level::Battle);  // else he has logged out
}
