#pragma once
#include "engine/scene/behaviour.hpp"
#include "net/activeProc.hpp"

// Fills a row that sells a pack. The window itself decides what its button does.
void showPack(Behaviour&, Obj row, const ActiveProc::rewardVo&);
