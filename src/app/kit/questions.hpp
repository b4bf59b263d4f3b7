#pragma once
// Questions that stop what goes on until they are answered.
#include <string>

#include "engine/scene/routine.hpp"

// As `ask`, but it waits for the question that stands there.
Answer<bool> mustAsk(std::string question, std::string title = "", std::string yes = "确定", std::string no = "取消");
Answer<> askToLeave();  // the game; arrives when the player stays
