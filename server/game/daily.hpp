#pragma once
#include "player/player.hpp"

void countOnline(Player&);  // the time since he was heard last
void dealCards(Player&);    // the flip cards of another turn
void newDay(Player&);       // whatever begins anew at midnight in China, once a day
