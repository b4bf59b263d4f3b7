#pragma once
#include "engine/core/enum.hpp"

// What a task counts, or the height that something must reach. The server knows; the client shows the numbers. It
// stands alone since a new one shouldn't build the whole game again.
ENUM(E_TaskCmd, int, Login = 1, FightGate = 2, PassGate = 3, KillMonster = 4, SpendTili = 5, Sweep = 6, Challenge = 7,
     Tower = 8, EquipUpgrade = 9, EquipCompose = 10, GemSet = 11, GemCompose = 12, Evolve = 13, HeroStar = 14,
     ShopBuy = 15, BoxOpen = 16, Lottery = 17, FlipCard = 18, OnlineGift = 19, PlayerLevel = 20)
