#pragma once
#include "player/player.hpp"

namespace TaskProc {

bool isOpenDay7_Happy(const Player& = me);  // the seven-day carnival

}  // namespace TaskProc
