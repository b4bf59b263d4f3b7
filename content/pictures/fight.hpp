#pragma once
// What the pictures of a fight share.
#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace lights {
inline constexpr Tone fire = "ff9a2a", ice = "7fdcff", gold = "ffd75e", violet = "b878ff";
}

// So often around the middle, each of them whole: `around` would cut what reaches beyond its part of the circle.
Shape turned(const Shape&, int count);
// Fills what spreads: full at the border, clear in the middle, the steeper the clearer.
Paint wake(Tone, float full, float steep);
// What shines more than it covers is added to what lies below: one sees monsters through it.
Bitmap thin(Bitmap, float covers, float shines);

// Their light doesn't cover anything yet.
void bullets(Pictures&);  // of heroes and pets
void superForms(Pictures&);
void funnels(Pictures&);
void threats(Pictures&);  // of monsters

void hits(Pictures&);
