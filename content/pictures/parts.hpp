#pragma once
// Bellies, tails, tools: what figures are composed of and has no emoji, or none of this world.
#include <optional>

#include "content/pictures/art.hpp"

std::optional<Art> partOf(std::string_view what, Tone fur, int height);  // nothing if there is no such part
