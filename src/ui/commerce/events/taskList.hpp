#pragma once
// Lists of tasks, as the activities and the flip cards have them.
#include "kit/kit.hpp"
#include "player/task.hpp"

struct TaskList : Behaviour {
protected:
    void showTask(Obj row, const Ins_TaskStep_Active&);
};
void goTo(const Ins_TaskStep_Active&);  // where the player works on it
