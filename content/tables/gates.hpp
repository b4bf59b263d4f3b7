#pragma once

constexpr int tutorial = 11000, firstGate = 11001;  // further main gates follow
constexpr int towerGate = 940011999, worldBossGate = 710011001, duelGate = 830011999;  // the first digit is the mode
constexpr int nests = 4;  // of the world boss, a week each: their gates follow the first

// Stories of a gate: before the fight, after a won one, when a boss shows its true form, and around a fight with one.
constexpr int opening = 1, ending = 2, transformation = 3, meeting = 4, farewell = 5;
