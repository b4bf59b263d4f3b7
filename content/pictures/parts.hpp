#pragma once
// Bodies, tails, tools, roofs: what figures and places are composed of and has no emoji, or none of this world.
#include <optional>

#include "content/pictures/art.hpp"

Paint skin(Tone, float from = -0.8f, float to = 0.9f);  // of animals and spirits
// Large and white: what has them isn't what it seems. They look to the right.
Art& spiritEyes(Art&, float x, float y, float size);
// Nothing if there is no such body or part.
std::optional<Art> bodyOf(std::string_view what, Tone fur, int height);
std::optional<Art> partOf(std::string_view what, int height);
// One shape for all: raised corners, sides that are drawn in, a golden edge. Twice as wide as `wide`, standing on y.
void roof(Art&, float x, float y, float wide, float high, Material tiles);
Art unlit(std::string_view thing);  // its lantern is out, its windows are dark
