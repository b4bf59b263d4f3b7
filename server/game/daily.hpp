#pragma once
#include "player/player.hpp"

void countOnline(Player&);  // the time since he was heard last
void dealCards(Player&);    // the flip cards of another turn
void newDay(Player&);       // whatever begins anew at midnight in China, once a day

constexpr int sweepPause = 30;  // seconds from one sweep for an advert to the next
// At each sign-in: stamina that came back fills him up and no further, and no wait is longer than it can be.
void bookTime(Player&);
