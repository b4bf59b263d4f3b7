#pragma once
// Prizes for seven days of signing in, within a player's first ten days.
#include "player/player.hpp"

namespace ActiveProc::Day7_SignUI_NewPlayer {
struct Day7 {
    int day = 0;
    Items item;
    bool isHasReceived = false, isCanReceive = false;
    bool isCurLogin = false;  // the latest day on which the player signed in
};
std::vector<Day7> priceList(const Player& = mine());
bool isExistCanReceive(const Player& = mine());
int64_t endTs(const Player& = mine());  // 0 before it has begun
}  // namespace ActiveProc::Day7_SignUI_NewPlayer
