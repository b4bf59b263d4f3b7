/*
 * Constants for angles in radians: multiplying degrees by `radiansPerDegree` gives radians.
 */
#pragma once
#include <cmath>

inline constexpr float fullTurn = 6.2831853f;  // in radians
inline constexpr float degreesPerRadian = 57.29578f, radiansPerDegree = 0.017453292f;
