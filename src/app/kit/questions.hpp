#pragma once
// Questions that stop what goes on until they are answered.
#include <string>

#include "engine/core/enum.hpp"
#include "engine/scene/routine.hpp"

// As `ask`, but it waits for the question that stands there.
Answer<bool> mustAsk(std::string question, std::string title = "", std::string yes = "确定", std::string no = "取消");
// As `ask`, but it takes the place of the question that stands there, whose asker ends.
Answer<bool> OpenAndReplace(std::string question, std::string title = "", std::string yes = "确定",
                            std::string no = "取消");
void OpenIOSTIPS(std::string words, std::string title = "");  // nobody can close it: the game can't go on

// What has gone wrong with the net: by its level the player can only go on, or leave the game instead. Arrives when he
// goes on.
ENUM(E_CueLevel, int, Low, Mid, High, Super)
Answer<> NetCue(std::string content, E_CueLevel = E_CueLevel::Low);

Answer<> askToLeave();  // the game; arrives when the player stays
