#pragma once
#include <string>

#include "engine/scene/obj.hpp"
#include "engine/scene/routine.hpp"

// Arrives when the goods were delivered and shown; who waits ends when the player thinks better of it.
Answer<> payFor(int product, int yuan, std::string name, std::string desc, std::string coin = "砖石");
