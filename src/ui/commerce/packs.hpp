#pragma once
#include "engine/scene/behaviour.hpp"
#include "net/activeProc.hpp"

// A row that sells a pack a few times. Its button is left to the window.
void showPack(Behaviour&, Obj row, const ActiveProc::rewardVo&);
