#pragma once
// Takes the player from one scene to the next, and covers the change: fights begin behind a curtain, the lobby behind
// the loading screen.
#include <string>

#include "engine/core/enum.hpp"
#include "engine/scene/routine.hpp"
#include "foundation/singleton.hpp"
#include "net/fightProxy.hpp"

ENUM(E_Level, int, HotUpdate, Login, Main, Battle, PvPBattle)

struct LevelManager : MonoSingleton<LevelManager> {
    // The lobby opens the window, if one is named. A new request replaces one that is still running.
    void LoadLevel(E_Level, std::string windowName = {});

    E_Level mCurLevel = E_Level::HotUpdate;
    std::string mWindowName;  // for the next lobby, which clears it

private:
    Routine change(E_Level);
    Routine changing;
};

Answer<> enterBattle(FightGate_StartInfo);  // once the server allows it
