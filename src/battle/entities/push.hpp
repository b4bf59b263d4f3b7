#pragma once
#include "engine/core/vec.hpp"

// What is thrown goes on with this velocity, and keeps its spin.
struct ApplyForceComponentData {
    Vec3 Force;
};
