#pragma once
#include "player/task.hpp"

void goTo(const Ins_TaskStep_Active&);  // where the player works on it
