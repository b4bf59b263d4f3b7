#pragma once
#include "player/item.hpp"

void showMissing(const ItemVo&);  // the count is what is missing
