#pragma once
#include <string>

#include "engine/scene/obj.hpp"
#include "engine/scene/routine.hpp"

// Arrives when the goods were delivered, before they are shown. If the player cancels, the waiting routine ends.
Answer<> payFor(int product, int yuan, std::string name, std::string desc, std::string coin = "砖石");
