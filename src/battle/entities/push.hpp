#pragma once
#include "engine/core/vec.hpp"

// Gives a thrown body this velocity. Its spin stays.
struct ApplyForceComponentData {
    Vec3 Force;
};
