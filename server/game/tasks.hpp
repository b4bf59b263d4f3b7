#pragma once
#include "config/economy/task.hpp"
#include "player/player.hpp"

// Counts for the tasks that it belongs to. A gate, where there is one, tells those apart that ask for a certain one.
void happened(Player&, E_TaskCmd, int times = 1, int gate = 0);

void renewTasks(Player&, bool newWeek);  // of a new day. Whoever has none yet gets all
