#pragma once
// What the pictures of a fight share.
#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace lights {
inline constexpr Tone fire = "ff9a2a", ice = "7fdcff", gold = "ffd75e", violet = "b878ff";
}

void bullets(Pictures&);  // of heroes and monsters; their light doesn't cover anything yet
