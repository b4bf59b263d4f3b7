#pragma once
#include <cmath>

inline constexpr float degreesPerRadian = 57.29578f, radiansPerDegree = 0.017453292f;
