#pragma once
#include "engine/scene/behaviour.hpp"
#include "net/activeProc.hpp"

// A row that sells a pack a few times.
void showPack(Behaviour&, Obj row, const ActiveProc::rewardVo&, Call buy);
