#pragma once
// News that the server has recorded and the player hasn't seen yet.
#include "engine/scene/routine.hpp"

// A new level, then heroes, functions and skills, then the guide that waits. Arrives when the last pop-up is closed; a
// second call waits for the same ones.
Answer<> showUnlocks();

// Holds back all news, and guides, for something that comes first. Whoever holds them shows them afterwards.
struct NewsWaits {
    NewsWaits() { holding++; }
    ~NewsWaits() { holding--; }
    NewsWaits(const NewsWaits&) = delete;
    static inline int holding = 0;
};

Answer<> showHero(int id);  // one that the player has just won, then all other news
