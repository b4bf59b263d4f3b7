#pragma once
// Questions over everything, from any scene.
#include <string>

#include "engine/core/enum.hpp"
#include "engine/scene/routine.hpp"

// A notice when `no` is empty. While another question is open it is dropped, and the routine that waits for it ends.
Answer<bool> ask(std::string question, std::string title = "", std::string yes = "确定", std::string no = "取消");
// Like `ask`, but it waits until an open question is answered.
Answer<bool> mustAsk(std::string question, std::string title = "", std::string yes = "确定", std::string no = "取消");
// Like `ask`, but it replaces an open question, and the routine that waits for that one ends.
Answer<bool> OpenAndReplace(std::string question, std::string title = "", std::string yes = "确定",
                            std::string no = "取消");
void OpenIOSTIPS(std::string words, std::string title = "");  // nobody can close it: the game can't go on

// A network fault. Depending on its level, the player can only go on, or can also leave the game. Arrives when the
// player goes on.
ENUM(E_CueLevel, int, Low, Mid, High, Super)
Answer<> NetCue(std::string content, E_CueLevel = E_CueLevel::Low);

Answer<> askToLeave();  // the game; arrives when the player stays
