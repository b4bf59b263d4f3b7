#pragma once
#include "config/economy/task.hpp"
#include "player/player.hpp"

// Adds to all tasks that count this. `gate`: tasks that ask for a certain gate count only that one.
void happened(Player&, E_TaskCmd, int times = 1, int gate = 0);

void renewTasks(Player&, bool newWeek);  // of a new day. Whoever has none yet gets all
