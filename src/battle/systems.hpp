#pragma once
// Every system of the fight in its order.
#include <span>

#include "engine/world/world.hpp"

std::span<const System> battleSystems();
