#pragma once
struct Player;

// Queues the guides for a new player whose moment has come.
void noteGuides(Player&);
